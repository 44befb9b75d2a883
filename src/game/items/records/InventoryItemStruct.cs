namespace Cindervale;

/// <summary>
/// An item in an inventory, a chest or a merchant's shop. Only what cannot be worked out again is kept: names, texts, strength and price follow from it.
/// </summary>
public abstract partial class InventoryItemStruct(InventoryItemID itemID) : NetworkedCinderClass
{
    public InventoryItemID itemID { get; } = itemID;

    /// <summary>Decides the item's level.</summary>
    public ushort droppedFromRoomNumber; // stands before the first struct, see FieldLayoutTests

    public RarityTierCombo rarityTierCombo;

    /// <summary>One of each kind at most.</summary>
    public readonly OrderedMap<ItemModifierID, ItemModifier> itemModifiers = new();

    /// <summary>The creature that owns it; zero for nobody.</summary>
    public NetID parentInventoryNetID;

    /// <summary>Which of the names that an item of this kind and rarity may have.</summary>
    public byte nameIndex;

    /// <summary>Who sold it to the merchant and may buy it back; zero for nobody.</summary>
    public NetID previousOwnerCreatureNetIDForBuyback;

    /// <summary>The player for whom it lies in a chest; zero for anyone.</summary>
    public NetID reservedForPlayerNetID;

    public ItemMark mark;

    public InventoryItemType ItemType => itemID.ItemType();

    public virtual WeaponStruct? ThisWeaponStruct => null;
    public virtual ShieldStruct? ThisShieldStruct => null;
    public virtual SimpleItemStruct? ThisSimpleItemStruct => null;

    public bool IsWeapon => ThisWeaponStruct != null;
    public bool IsShield => ThisShieldStruct != null;
    public bool IsSimpleItem => ThisSimpleItemStruct != null;
    public bool IsPotion => itemID == InventoryItemID.Vessel;
    public bool IsForBuyback => previousOwnerCreatureNetIDForBuyback.HasValue;
    public bool IsMarkedAsJunk => mark == ItemMark.Junk;

    public virtual bool UsesRarities => true;

    /// <summary>That of a potion follows from what is in it.</summary>
    public virtual RarityTierCombo RarityTierCombo => rarityTierCombo;

    /// <summary>Asks the rules of the run.</summary>
    public virtual ItemLevel ItemLevel => GameStruct?.Ruleset.GetItemLevel(droppedFromRoomNumber) ?? default;

    public CreatureStruct? ParentCreatureStruct =>
        parentNetIDDatabase != null && parentNetIDDatabase.creatureStructs.TryGetValue(parentInventoryNetID, out var owner) ? owner : null;

    /// <summary>Whether both records speak of the same item.</summary>
    public bool IsRoughlySameAs(InventoryItemStruct other) => netID == other.netID && itemID == other.itemID;

    public void AddOrReplaceItemModifier(ItemModifier modifier) => itemModifiers[modifier.ItemModifierID] = modifier;
}
