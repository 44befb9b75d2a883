/*
 * Plays through the inventory and merchant pages as a player would, with keys, a pad or clicks,
 * and then checks both the menu and the hero's belongings. A test builds a small hall with a
 * played hero, assigns the HUDs, opens a page and lets the game run until the menu has settled
 * before it presses anything. The menu, its pages and the global options are shared objects, so
 * setup has to come before the page is opened. VisitMerchant and OpenPageOfWheel do this for the
 * tests that trade and those that arrange the weapon wheel. Several tests press one key three
 * times in quick succession, to show that later presses don't spill over onto the neighbouring
 * row.
 */
namespace Cindervale.Tests;

public sealed class InventoryPageTests : GameTest
{
    [Test]
    public void WeaponsAreTakenInHandAndCalledJunkFromTheirPage()
    {
        var ground = TrainingGround.Hall("#h.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var (first, second) =
            (ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical), ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Fire));
        Game.AssignPlayerHUDs();
        Step(2);
        Press(KeyCode.I);
        Run(seconds: 1f);
        var page = Singletons.canvasMenu.CurrentCategory!;
        Assert.That(page.Items, Has.Count.EqualTo(2));
        RowOf(first).action.ExecuteAction();
        Run(seconds: 0.2f);
        Assert.That((first.IsEquipped, second.IsEquipped), Is.EqualTo((true, false)));
        // The flag set next acts on whichever row is selected, so the selection has to come first.
        page.SetSelectedItem(RowOf(second));
        Singletons.canvasMenu.confirmSmallB = true;
        Run(seconds: 0.2f);
        Assert.That(second.IsMarkedAsJunk);
        Assert.That(Engine.Texts, Has.Some.Contains("[Junk]"));

        // Looks the row up anew at each call, so it also works after the page has rebuilt its
        // rows; a weapon without a row makes First throw and fails the test.
        CategoryItem RowOf(WeaponStruct weapon) => page.Items.First(row => row.action.InventoryItemStruct == weapon);
    }

    /// <summary>The card goes with the rows, and comes back behind the one that would have stood beside itself.</summary>
    [Test]
    public void NothingIsComparedWithItself()
    {
        var ground = TrainingGround.Hall("#h.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Fire);
        var best = hero.creatureStruct.inventoryStruct.GetMostPowerfulWeaponStruct(hero.creatureStruct.parentNetIDDatabase);
        Game.AssignPlayerHUDs();
        Step(2);
        Press(KeyCode.I);
        Run(seconds: 1f);
        var menu = Singletons.canvasMenu;
        // Keeps the expected state of the card: R turns it on, except on the best weapon's row,
        // where there is nothing to compare. If the first row is the best, the first R does
        // nothing and the second counts; if it isn't, the first counts and the second does
        // nothing. Either way R counts once, so it's enough that this can turn true and not back.
        bool isWanted = false;
        foreach (var key in new[] { KeyCode.R, KeyCode.Down, KeyCode.R, KeyCode.Up, KeyCode.Down })
        {
            Press(key);
            Run(seconds: 0.2f);
            bool isBest = menu.CurrentCategory!.SelectedItem!.action.InventoryItemStruct == best;
            isWanted |= key == KeyCode.R && !isBest;
            Assert.That((menu.refreshButton.Object.ActiveInTree, menu.comparison_modifierUIGroupContainer.Object.ActiveInTree),
                Is.EqualTo((!isBest, isWanted && !isBest)), $"{key}");
        }

        // Without this the loop could pass with a card that was expected nowhere.
        Assert.That(isWanted);
    }

    [Test]
    public void WhoeverBuysSeesThePriceHoweverLargeTheLetters()
    {
        // Set before the visit, so that the menu is laid out with large letters from the start.
        App.Global.options.uiScale.SetInt(150, saveToDisk: false);
        VisitMerchant();
        var menu = Singletons.canvasMenu;
        var wares = menu.CurrentCategory!.Items.Select(static row => row.action.InventoryItemStruct!);
        ItemModifierID[] modifiers =
        [
            ItemModifierID.ExtraCritChance, ItemModifierID.ExtraCritDamage, ItemModifierID.ExtraLuck, ItemModifierID.ExtraGoldFind,
            ItemModifierID.ExtraMaxHealth,
        ];
        // Five different modifiers pile up on one weapon, none replacing another, which makes its
        // description long enough to push the price out of view. The query runs again at each turn
        // but finds the same first weapon.
        foreach (var id in modifiers)
            wares.First(static ware => ware.IsWeapon).AddOrReplaceItemModifier(ItemModifier.New(id, 5));
        // Records that at least one price really lay below the visible part; otherwise the check
        // in the loop would hold without testing the hard case.
        bool someAreLong = false;
        foreach (var row in menu.CurrentCategory!.Items.Where(static row => row.action.InventoryItemStruct is { IsPotion: false }).ToArray())
        {
            menu.PrepRightPanel_InventoryItem(row.action.InventoryItemStruct!, InventoryActionIntention.Buying, isForBuyback: false);
            Step(2);
            // Pixels count upwards, so the lower edge of the viewport is its Min.Y, and a text
            // whose own Min.Y is smaller reaches below it.
            float edge = menu.rightPanel_viewport.PixelBox.Min.Y;
            var prices = Engine.ShownTexts.Where(static text => text.Words.StartsWith("Buy for", StringComparison.Ordinal)).ToArray();
            // Several texts may name the price; one that ends above the edge is enough for the
            // buyer.
            Assert.That(prices.Any(text => text.Rect.PixelBox.Min.Y >= edge), row.action.Title);
            someAreLong |= prices.Any(text => text.Rect.PixelBox.Min.Y < edge);
        }

        Assert.That(someAreLong);
    }

    /// <summary>Its row stays under his hand until he leaves.</summary>
    [Test]
    public void HastyPressesBuyOneThing([Values] bool isPotion)
    {
        var (hero, merchant) = VisitMerchant();
        // Enough gold for several purchases, so that an empty purse can't be what stops the second
        // press.
        hero.Gold = 100_000;
        var page = Singletons.canvasMenu.CurrentCategory!;
        var row = page.Items.First(row => row.action.InventoryItemStruct!.IsPotion == isPotion);
        var wanted = row.action.InventoryItemStruct!;
        // A stack of one is used up by the first purchase; with more in it, further presses could
        // rightly buy again.
        if (wanted is SimpleItemStruct potion)
            potion.quantity = 1;
        page.SetSelectedItem(row);
        // Worked out before the purchase, with the hero's own discount, as the sum that may be
        // taken from him once.
        uint price = wanted.GetGoldValue(InventoryActionIntention.Buying, isForBuyback: false, hero.MerchantDiscount);
        for (int i = 0; i < 3; i++)
        {
            Press(KeyCode.Return);
            Run(seconds: 0.1f);
        }

        // Three purchases would leave 100,000 less three times the price. The selected row must
        // still hold the thing bought, for that is what catches the later presses.
        Assert.That((hero.Gold, page.SelectedItem!.action.InventoryItemStruct), Is.EqualTo((100_000 - price, wanted)));

        // Leaving and coming back is what clears the row away, so its absence is checked after the
        // second visit and not before.
        Press(KeyCode.Escape);
        Run(seconds: 1f);
        new Action_ShowMerchantMenu(Game.activeHumanPlayers[0], merchant).ExecuteAction();
        Run(seconds: 1f);
        Assert.That(page.Items.Select(static row => row.action.InventoryItemStruct), Has.None.EqualTo(wanted));
    }

    [Test]
    public void HastyPressesDrinkOneKindOfPotionOnly()
    {
        var ground = TrainingGround.Hall("#h.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        // Two strengths make two separate entries, each with a single potion, so an entry
        // disappears as soon as its potion is drunk.
        foreach (var intensity in new[] { VesselIntensity.Weak, VesselIntensity.Strong })
            ground.Give(hero, new SimpleItemStruct(new VesselStruct { intensity = intensity }) { quantity = 1 });
        // A wounded hero has a use for a potion, so full health can't be why one stays undrunk.
        hero.creatureStruct.CurrentHealth = 1;
        Game.AssignPlayerHUDs();
        Step(2);
        Singletons.canvasMenu.ShowPageTo(hero.player!, Game.GetCategory(CategoryID.Inventory_Potions)!, Database.gameState_playerViewingCreatureInventory);
        Run(seconds: 1f);
        for (int i = 0; i < 3; i++)
        {
            Press(KeyCode.Return);
            Run(seconds: 0.1f);
        }

        // Of two entries one is left: the first press empties its own, and the other two presses
        // don't reach the next kind.
        Assert.That(hero.creatureStruct.inventoryStruct.itemNetIDs, Has.Count.EqualTo(1));
    }

    /// <summary>A second press finds the thing sold, not the next one.</summary>
    [Test]
    public void HastyPressesSellOneThing()
    {
        var (hero, _) = VisitMerchant(InventoryItemID.Weapon_Axe, InventoryItemID.Weapon_Scythe, InventoryItemID.Weapon_Bow);
        var (menu, page) = (Singletons.canvasMenu, Game.GetCategory(CategoryID.Merchant_SellToMerchant)!);
        menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: false);
        Step(2);
        Assert.That(menu.refreshButton.VisibleText, Does.Contain("Sell junk").IgnoreCase, "the button says what it does");
        // With a twentieth of a second between them, the presses come while the first sale is
        // still fresh on the page.
        for (int i = 0; i < 3; i++)
        {
            Press(KeyCode.E);
            Run(seconds: 0.05f);
        }

        // Junk is counted too, so a weapon that was merely marked and not sold would still show
        // up: 3 - 1 = 2.
        Assert.That(hero.inventoryStruct.GetTotalWeaponStructs(hero.parentNetIDDatabase, includeJunk: true), Is.EqualTo(2));
        Assert.That(Engine.Texts, Has.Some.Contains("[Sold]"));
    }

    /// <summary>
    /// Opens the merchant's menu for a new hero who carries the given weapons, or none from here if
    /// the list is empty. The room number is set before the wares are generated, because the
    /// generator is handed the game's state, and the HUDs are assigned before the menu is asked
    /// for. The last second lets the menu come to rest, so callers can press keys at once.
    /// </summary>
    private (CreatureStruct Hero, CreatureStruct Merchant) VisitMerchant(params InventoryItemID[] weapons)
    {
        var ground = TrainingGround.Hall("#h..m#");
        var creature = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        foreach (var weapon in weapons)
            ground.Arm(creature, weapon, ElementID.Physical);
        var hero = creature.creatureStruct;
        Game.currentGameStruct.highestRoomNumberReached = 30;
        var merchant = ground.AddCreature(CreatureTemplateID.NPC_Merchant, ground.CellOf('m'), allowAI: false).creatureStruct;
        MerchantItemGenerator.GenerateItemsForMerchant(merchant, Game.currentGameStruct);
        Game.AssignPlayerHUDs();
        Step(2);
        new Action_ShowMerchantMenu(Game.activeHumanPlayers[0], merchant).ExecuteAction();
        Run(seconds: 1f);
        return (hero, merchant);
    }

    /// <summary>Attributes, blessings and the journal have no rows: the keys that choose rows elsewhere turn their text, at any frame rate.</summary>
    [Test]
    public void LongPagesAreReadToTheirEndAndOpenWhereTheyWereLeft(
        [Values(CategoryID.Inventory_CoreAttributes, CategoryID.Inventory_Journal)] CategoryID id, [Values(30, 120)] int framesPerSecond)
    {
        var ground = TrainingGround.Hall("#h.#");
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Game.AssignPlayerHUDs();
        // Two steps up in size make the text longer than its panel; the check of CanMove below
        // confirms that it is.
        App.Global.options.uiScale.Step(1, saveToDisk: false);
        App.Global.options.uiScale.Step(1, saveToDisk: false);
        Step(2);
        var (menu, page) = (Singletons.canvasMenu, Game.GetCategory(id)!);
        menu.ShowPageTo(Game.activeHumanPlayers[0], page, Database.gameState_playerViewingCreatureInventory);
        Run(seconds: 1f);
        var bar = menu.rightPanelScrollbar;
        Assert.That(bar.CanMove(1), "there is more to read");

        Engine.Devices.Hold(KeyCode.Down);
        float before = 0f;
        // A tenth of a second at either rate: 3 frames at 30 a second, 12 at 120.
        for (int i = 0; i < framesPerSecond / 10; i++)
        {
            Engine.Step(duration: 1f / framesPerSecond);
            // Reading on makes the offset more negative, so it may stay or fall from frame to
            // frame but not rise.
            Assert.That(bar.CurrentGripPixelOffset, Is.LessThanOrEqualTo(before));
            before = bar.CurrentGripPixelOffset;
        }

        Engine.Devices.Release(KeyCode.Down);
        Step(10);
        // 600 pixels a second for 0.1 seconds gives -60. At 30 frames a second one frame moves 20
        // pixels, so the tolerance of 21 allows for one frame more or less.
        Assert.That(before, Is.EqualTo(-60f).Within(21f), "600 a second");
        // A visit to another page and back must restore the offset. It is compared with the value
        // from the last held frame, so a text that crept on after the key was released would fail
        // as well.
        menu.SetCategoryAndUpdateAppearance(Game.GetCategory(CategoryID.Inventory_Weapons)!, forceRebuildMenuItems: false);
        Step(10);
        menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: false);
        Step(10);
        Assert.That(bar.CurrentGripPixelOffset, Is.EqualTo(before));

        Engine.Devices.Hold(KeyCode.Down);
        Run(seconds: 2f);
        Assert.That(bar.CanMove(1), Is.False);
    }

    /// <summary>
    /// Shows the loadout page with the wheel in the given layout. The layout is chosen before the
    /// page is opened, so that the page builds its slots for it.
    /// </summary>
    private (CanvasMenu Menu, Category_Inventory_Loadout Page) OpenPageOfWheel(WeaponSelectorLayoutID layout)
    {
        var ground = TrainingGround.Hall("#h.#");
        var player = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).player!;
        Game.AssignPlayerHUDs();
        player.playerStruct!.weaponSelectorPrefs.SetLayoutID(layout, tellServerIfNeeded: false);
        Step(2);
        var (menu, page) = (Singletons.canvasMenu, (Category_Inventory_Loadout)Game.GetCategory(CategoryID.Inventory_Loadout)!);
        menu.ShowPageTo(player, page, Database.gameState_playerViewingCreatureInventory);
        Run(seconds: 1f);
        return (menu, page);
    }

    [Test]
    public void TheRingOfTheWheelIsLeftOnlyUpwardsAndAStickPointsAtItsSlots()
    {
        var pad = Engine.Devices.AttachPad("Pad");
        var (menu, page) = OpenPageOfWheel(WeaponSelectorLayoutID.Radial);
        // The first press reaches the lowest slot, 4; the second must stay there, since the way
        // down doesn't lead out of the ring.
        foreach (int slot in new[] { 4, 4 })
        {
            Press(KeyCode.Down);
            Step(3);
            Assert.That((page.container!.CurrentSlotIndex, menu.HasCurrentMenuFilter), Is.EqualTo((slot, false)));
        }

        // The controls are held on top of each other: right alone points at slot 2, then right and
        // down together point at slot 3, which lies between 2 and the lowest slot, 4.
        foreach (var (control, slot) in new[] { (PadControl.LeftStickRight, 2), (PadControl.LeftStickDown, 3) })
        {
            pad.Hold(control);
            Step(3);
            Assert.That(page.container!.CurrentSlotIndex, Is.EqualTo(slot));
        }

        // Both directions have to be let go first, or they would mix with the upward push that
        // follows.
        pad.Release(PadControl.LeftStickRight);
        pad.Release(PadControl.LeftStickDown);
        Step(3);
        // The first push goes to the uppermost slot, the second leaves the ring from there.
        for (int i = 0; i < 2; i++)
        {
            pad.Press(PadControl.LeftStickUp);
            Step(3);
        }

        Assert.That(menu.HasCurrentMenuFilter, "from the uppermost slot the way leads on to the bars");
    }

    [Test]
    public void FromTheBarsTheWayLeadsBackToTheSlotsOfTheWheel()
    {
        var (menu, page) = OpenPageOfWheel(WeaponSelectorLayoutID.Grid);
        // Right stays among the slots, Up leaves them for the bars and Down comes back, so a
        // filter is current after Up alone.
        foreach (var key in new[] { KeyCode.Right, KeyCode.Up, KeyCode.Down })
        {
            Press(key);
            Run(seconds: 0.2f);
            Assert.That(menu.HasCurrentMenuFilter, Is.EqualTo(key == KeyCode.Up), $"{key}");
        }

        Assert.That(page.container!.CurrentSlotIndex, Is.Zero);
        Click(menu.currentMenuFilters[0].Object);
        Click(menu.currentMenuFilters[0].Object); // nothing else is chosen there
        var slots = new List<WeaponWheel2Slot>();
        page.container.Object.GetAllBelow(slots);
        Click(slots[0].Object); // the chosen one lies over the others
        Assert.That(page.container.CurrentSlotIndex, Is.Not.Zero);
        Assert.That(menu.HasCurrentMenuFilter, Is.False);

        // Takes the centre at the moment of the click, since things may have moved after the one
        // before, and then gives the menu time to respond.
        void Click(SceneObject thing)
        {
            Engine.Devices.Click(thing.Get<UIRect>()!.PixelBox.Centre);
            Run(seconds: 0.3f);
        }
    }

    [Test]
    public void TheKeyForMorePutsAWeaponOnTheWheelOfItsOwner()
    {
        var ground = TrainingGround.Hall("#h.#");
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var weapon = ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Game.AssignPlayerHUDs();
        var player = hero.player!.playerStruct!;
        player.weaponSelectorPrefs.SetLayoutID(WeaponSelectorLayoutID.Radial, tellServerIfNeeded: false);
        // Taken off first, so that finding it on the wheel at the end can be due to nothing but
        // the keys below.
        player.weaponSelectorData.RemoveWeapon(weapon.netID);
        Step(2);
        foreach (var key in new[] { KeyCode.I, KeyCode.T, KeyCode.Down, KeyCode.Return })
        {
            Press(key);
            Run(seconds: 0.5f);
        }

        Assert.That(player.weaponSelectorData.ContainsWeapon(WeaponSelectorLayoutID.Radial, weapon.netID));
        // The choice closes the small menu but leaves the inventory open beneath it.
        Assert.That(Singletons.canvasMenu.IsShowingAndNotSliding && !Database.gameState_usingContextMenu.IsOnStack);
    }
}
