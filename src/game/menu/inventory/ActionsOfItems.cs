/*
 * Turns things in a bag into menu rows and carries out what is done with them. A shared base
 * builds the row's look and, depending on the item and the intention, holds a second action for
 * the junk mark and a third for comparing. The hero's own rows add equipping and drinking, and a
 * small page beside the row offers the mark and the weapon wheel. The actions work on the item
 * object itself and then tell the menu what to redraw or to leave in place.
 */
namespace Cindervale;

/// <summary>A thing that somebody has. What can be done with it depends on whose page it is.</summary>
public abstract class Action_ViewInventoryItem : Action
{
    private static readonly Color equippedColor = Color.Hex("#ffc000"), junkColor = Color.Hex("#b38337");

    private readonly InventoryItemStruct item;
    private readonly InventoryActionIntention intention;
    private readonly bool isForBuyback;
    /// <summary>
    /// Null where marking is not offered. The number of confirm buttons hangs on this alone.
    /// </summary>
    private readonly Action_ManageItem_SetMark? action_setMark;
    private readonly Action_ShowComparisonPopUp? action_compare;

    protected Action_ViewInventoryItem(InventoryItemStruct item, InventoryActionIntention intention, bool isForBuyback = false)
    {
        (this.item, this.intention, this.isForBuyback) = (item, intention, isForBuyback);
        // Simple items can be neither marked nor compared, so both actions stay null.
        if (item.IsSimpleItem)
            return;
        if (intention is InventoryActionIntention.SelfManaging or InventoryActionIntention.Selling)
            action_setMark = new Action_ManageItem_SetMark(item);
        // A weapon being sold gets both actions, one being chosen for the loadout gets neither,
        // and under the remaining intentions it can only be compared.
        if (intention != InventoryActionIntention.ChoosingForLoadout)
            action_compare = new Action_ShowComparisonPopUp(item);
    }

    public override string Title => item.Name; // in its colour, until the row is chosen
    public override InventoryItemStruct InventoryItemStruct => item;
    /// <summary>
    /// Null for weapons and shields; derived rows use that to tell the two sorts apart.
    /// </summary>
    public override SimpleItemStruct? SimpleItemStruct => item as SimpleItemStruct;
    public override InventoryActionIntention InventoryActionIntention => intention;
    public override float MenuItemHeight => 46f;
    public override bool ShowInventoryItemIcon => true;
    public override bool EnableItemTierContainer => !item.IsSimpleItem;
    public override bool ShowAttackPowerSwordIcon => item.IsWeapon;
    public override bool ShowHeartIcon => item.IsShield;
    public override bool ShowHealthPotionPlusCrossIcon => item.IsPotion;
    public override bool AnimateSelectedBorder => item.IsSimpleItem;
    public override bool CanBeDoubleClicked => !item.IsSimpleItem;
    public override bool ControlsScrollbarExclusively => true;
    public override bool UsesCompareIcon => !item.IsSimpleItem;
    public override ComparisonIconType GetComparisonIconType(Creature? creature, InventoryActionIntention intention) =>
        item.GetComparisonIconType(creature?.creatureStruct, intention);
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_InventoryItem(item, intention, isForBuyback);

    /// <summary>
    /// Only simple items that are not counted go without a second line.
    /// </summary>
    public override bool UsesSubtitle => item is not SimpleItemStruct { UsesQuantity: false };
    /// <summary>
    /// A material shows just its quantity. A potion shows healing value, stars and quantity; other
    /// things show strength, stars and State. An equipped weapon of strength 120 reads as 120, its
    /// stars and the equipped word, with two blanks between each.
    /// </summary>
    public override string Subtitle => item is SimpleItemStruct { IsPotion: false } material
        ? material.QuantityStringForSubtitle
        : $"{NumberFormatter.FormatNumber(item is SimpleItemStruct potion ? potion.HealingValue : item.Strength)}  " +
            $"{item.GetStarsString(addColorTags: true)}{State}";

    /// <summary>What else there is to say behind the stars, each word after two blanks.</summary>
    protected virtual string State =>
        item is SimpleItemStruct stack ? "  " + stack.QuantityStringForSubtitle
        : intention is InventoryActionIntention.SelfManaging or InventoryActionIntention.Selling ? EquippedAndJunk
        : "";

    /// <summary>
    /// Each word brings two blanks in front. When both apply, the second loses one, so that a
    /// single blank parts the pair.
    /// </summary>
    private string EquippedAndJunk => (item.IsEquipped, item.IsMarkedAsJunk) switch
    {
        (true, true) => Word("COMMON_Equipped", equippedColor) + Word("Inventory_Junk", junkColor)[1..],
        (true, false) => Word("COMMON_Equipped", equippedColor),
        (false, true) => Word("Inventory_Junk", junkColor),
        _ => "",
    };

    /// <summary>
    /// The blanks stay outside the colour tags, so EquippedAndJunk can cut off the first character
    /// without harming a tag.
    /// </summary>
    protected static string Word(string stringID, Color color) => "  " + $"[{GetString(stringID)}]".WrapWithColor(color);

    #region Two buttons

    public override byte TotalConfirmButtonsToShow => action_setMark != null ? (byte)2 : (byte)1;
    /// <summary>
    /// The hero's own bag has its own pair of keys; all other intentions use those of the npc
    /// menus.
    /// </summary>
    public override (InputAction A, InputAction B) GetConfirmButtonInputActions(Player player) => intention == InventoryActionIntention.SelfManaging
        ? (player.menus_inventory_confirmMain, player.menus_inventory_confirmSecondary)
        : (player.menus_npc_confirmMain, player.menus_npc_confirmSecondary);

    public override Action? SecondaryAction => action_setMark;
    /// <summary>
    /// To be read only when there are two confirm buttons, as is ExecuteAction_Secondary: without
    /// the mark action both would fail on null.
    /// </summary>
    public override string ConfirmText_Secondary => action_setMark!.ConfirmText;
    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile_Secondary =>
        action_setMark?.ConfirmButtonTouchscreenGlyphProfile ?? DefaultButtonTouchscreenGlyphProfile;
    public override void ExecuteAction_Secondary() => action_setMark!.ExecuteAction();

    #endregion

    #region Beside what he has

    public override bool ShowRefreshButton => action_compare is { Own: not null }; // looks through the whole bag: asked once for each row
    /// <summary>
    /// The refresh button serves here to open and close the comparison.
    /// </summary>
    public override Action? RefreshButtonAction => action_compare;
    public override RefreshButtonPosition RefreshButtonPosition => RefreshButtonPosition.NearFilters;

    protected override void _OnBecameSelectedAction()
    {
        // Two buttons share the room of one, and how small they must be depends on the length of
        // the words in each language.
        if (TotalConfirmButtonsToShow == 2)
            canvasMenu.SetSmallConfirmButtonSize(Language.Current.ItemManagement_SmallConfirmButtonSize);
        // An open comparison follows the selection from row to row, without a sound.
        if (canvasMenu.itemComparisonPopUp_show)
            action_compare?.ShowComparison(playSoundEffect: false);
    }

    #endregion
}

/// <summary>A thing of the hero: he takes it in hand or drinks it.</summary>
public sealed class Action_ManageInventoryItem(InventoryItemStruct item, CreatureStruct hero)
    : Action_ViewInventoryItem(item, InventoryActionIntention.SelfManaging)
{
    /// <summary>
    /// A material can be neither equipped nor drunk, so it gets no button at all.
    /// </summary>
    public override byte TotalConfirmButtonsToShow => InventoryItemStruct is SimpleItemStruct { IsPotion: false } ? (byte)0 : base.TotalConfirmButtonsToShow;
    public override string ConfirmText => GetString(InventoryItemStruct.IsPotion ? "COMMON_Consume" : "COMMON_Equip");
    /// <summary>
    /// Dimmed for what is already in use and for potions that have run out.
    /// </summary>
    public override bool DimConfirmButton => InventoryItemStruct.IsEquipped || ShowAsSoldOut;

    /// <summary>Listed so that he learns what there is to find.</summary>
    public override bool ShowAsSoldOut => SimpleItemStruct is { UsesQuantity: true, quantity: 0 };

    /// <summary>
    /// Reading this already turns the one shared page to this item. Simple items have no such page.
    /// </summary>
    public override Category? PageOfWhatElse => InventoryItemStruct.IsSimpleItem ? null : game.category_inventory_manageItem.For(InventoryItemStruct);
    public override bool PlayConfirmSound => !InventoryItemStruct.IsPotion; // one hears how it goes down
    // Else the reason would be gone at once.
    public override bool UpdateCanvasMenuAppearanceAfterExecuting =>
        SimpleItemStruct?.CanBeConsumedRightNow(showErrorIfHealingIsNotAllowed: false, out _) ?? true;

    public override void ExecuteAction()
    {
        // Whatever is not a simple item is equipped; it is in the hero's bag already, so nothing
        // is transferred.
        if (SimpleItemStruct is not { } potion)
        {
            hero.AcquireOrEquipInventoryItemStruct(InventoryItemStruct, equip: true, transferringFromOtherCreature: false);
        }
        else if (potion.CanBeConsumedRightNow(showErrorIfHealingIsNotAllowed: true, out var availability))
        {
            potion.ConsumeVessel();
            canvasMenu.CurrentCategory?.LeaveRowsWhereTheyAre(); // else a hasty second press would drink another kind
            db.potionSounds_gulp.PlaySoundEffect();
        }
        else
        {
            // The check that refused the potion also filled in the reason shown here.
            canvasMenu.ShowPopUpMessage(availability.Message());
            db.potionSound_drinkError.PlaySoundEffect();
        }
    }
}

/// <summary>What else can be done with one thing: it pops up beside the row.</summary>
public sealed class Category_Inventory_ManageItem : Category
{
    /// <summary>
    /// Null until For has run; the page then has an empty name and no rows.
    /// </summary>
    private InventoryItemStruct? item;

    public override CategoryID ID => CategoryID.Inventory_ManageItem;
    public override string Name => item?.Name ?? "";
    public override bool IsForContextMenu => true;
    public override float ContextMenuWidth => 260f;

    /// <summary>
    /// One page object serves all rows. Marking it dirty makes it build its rows for the new item
    /// instead of keeping those of the last.
    /// </summary>
    public Category_Inventory_ManageItem For(InventoryItemStruct newItem)
    {
        (item, isDirty) = (newItem, true);
        return this;
    }

    protected override void CreateItems()
    {
        if (item == null)
            return;
        CreateCategoryItem(new Action_ManageItem_SetMark(item));
        // Shields get only the junk mark, since the wheel holds weapons.
        if (item is WeaponStruct weapon)
            CreateCategoryItem(new Action_ManageItem_AddToWeaponSelector(weapon));
    }
}

/// <summary>
/// Gives a weapon the first free place of the wheel. On a full one the player chooses what makes room. Wheels that arrange themselves leave out nothing but
/// junk.
/// </summary>
public sealed class Action_ManageItem_AddToWeaponSelector(WeaponStruct weapon) : Action
{
    private static PlayerStruct? Owner => canvasMenu.CurrentPlayer?.playerStruct;

    public override string Title => GetString("ItemGrid_AddToWeaponSelector");
    public override string ConfirmText => Title;
    /// <summary>
    /// Dimmed when there is nothing to add: a wheel that arranges itself already has each weapon
    /// not marked as junk, and a fixed one may hold this weapon in its present layout. Without a
    /// player it is dimmed too.
    /// </summary>
    public override bool DimConfirmButton => Owner is not { } player || (player.IsUsingDynamicLoadout
        ? !weapon.IsMarkedAsJunk
        : player.weaponSelectorData.ContainsWeapon(player.weaponSelectorPrefs.LayoutID, weapon.netID));

    public override void ExecuteAction()
    {
        if (Owner is not { } player)
            return;
        // Taking the junk mark off is what brings a weapon back into such a wheel. The mark action
        // also closes the context menu, hence the early return.
        if (player.IsUsingDynamicLoadout)
        {
            new Action_ManageItem_SetMark(weapon).ExecuteAction();
            return;
        }

        canvasMenu.HideContextMenu(playSoundEffect: false);
        // When TryAdd finds no place, the loadout page opens so that the player can make room.
        if (!player.weaponSelectorData.TryAdd(player.weaponSelectorPrefs.LayoutID, weapon))
            canvasMenu.SetCategoryAndUpdateAppearance(game.FindCategory(CategoryID.Inventory_Loadout)!, forceRebuildMenuItems: false);
    }
}

/// <summary>Calls it junk, or takes that back.</summary>
public sealed class Action_ManageItem_SetMark(InventoryItemStruct item) : Action
{
    /// <summary>
    /// Worked out from the present mark on each reading, so it turns round as soon as the mark is
    /// set.
    /// </summary>
    private ItemMark NextMark => item.IsMarkedAsJunk ? ItemMark.Null : ItemMark.Junk;

    public override string Title => GetString(item.IsMarkedAsJunk ? "Inventory_Unmark" : "Inventory_MarkAsJunk");
    public override string ConfirmText => Title;
    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_TagLabel);
    public override SoundEffectProfile? SoundEffectProfile_Secondary => item.IsMarkedAsJunk ? canvasMenu.increaseSoundProfile : canvasMenu.sound_markAsJunk;
    /// <summary>
    /// The mark alters only this row, the right panel and the buttons, so the other rows need no
    /// redrawing.
    /// </summary>
    public override CanvasMenuParts CanvasMenuAppearancePartsToUpdateAfterExecuting =>
        new(leftPanel_allItems: false, leftPanel_currentItemOnly: true, rightPanel: true, buttons: true);

    public override void ExecuteAction()
    {
        item.SetItemMark(NextMark);
        // Sent after the mark is set, because the message carries the item's new mark, not the old
        // one.
        Others.Hear(Network.message_setItemMark, new(item.netID, (byte)item.mark));
        canvasMenu.HideContextMenu(playSoundEffect: false);
        // Keeps the marked row in its place under the player's hand.
        canvasMenu.CurrentCategory?.LeaveRowsWhereTheyAre();
    }
}

/// <summary>Shows what the hero has of that kind beside whatever is chosen, until he asks again.</summary>
public sealed class Action_ShowComparisonPopUp(InventoryItemStruct item) : Action
{
    public override string ConfirmText => GetString("COMMON_Compare");
    public override InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Inspect);

    public override void ExecuteAction()
    {
        // The same button opens and closes; null tells the menu to close.
        if (canvasMenu.itemComparisonPopUp_show)
            canvasMenu.ShowItemComparison(null, playSoundEffect: true);
        else
            ShowComparison(playSoundEffect: true);
    }

    /// <summary>His strongest weapon, or the shield on his arm. Null if that is the thing itself: nothing is to be learned from two equal lists.</summary>
    public InventoryItemStruct? Own
    {
        get
        {
            // Null as well when there is no hero to compare with.
            if (canvasMenu.CurrentPlayer?.CreatureStruct is not { } hero)
                return null;
            // Whatever is not a shield is measured against the strongest weapon. Rows of simple
            // items never get here, as they have no comparison action.
            InventoryItemStruct? own = item.IsShield ? hero.CurrentShieldStruct : hero.inventoryStruct.GetMostPowerfulWeaponStruct(hero.parentNetIDDatabase);
            return own == item ? null : own;
        }
    }

    public void ShowComparison(bool playSoundEffect)
    {
        // With nothing to compare, the pop-up is neither opened nor closed.
        if (Own is { } own)
            canvasMenu.ShowItemComparison(own, playSoundEffect);
    }
}
