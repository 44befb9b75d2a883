/*
 * Checks the panels that describe items, in the menu and above chests, and the small weapon panel
 * of the HUD. The menu tests use the hero made in SetUp: MakeItem creates an item, gives it to him
 * if asked, and Show feeds it to the modifier group and returns a row to inspect. The chest tests
 * build a second hall with OpenChests and act through Interact, then read the panel by PanelOf and
 * Tells. The tests of the weapon panel make their own halls and mostly wait, since the panel
 * changes its size over time.
 */
namespace Cindervale.Tests;

/// <summary>The panels that list what a thing does.</summary>
public sealed class InfoPanelTests : GameTest
{
    /// <summary>
    /// The room an item drops from is the one thing that differs between compared items, so these
    /// numbers decide which is stronger. MiddleRoom is used for what the hero owns, the others lie
    /// below and above it.
    /// </summary>
    private const ushort WeakRoom = 1, MiddleRoom = 30, StrongRoom = 90;

    private CreatureStruct hero = null!;

    [SetUp]
    public void MakeHero() => hero = TrainingGround.Hall("#h.#").AddHero(CreatureBodyID.Catbeast, new Vector2(1f, 1f)).creatureStruct;

    /// <summary>
    /// Tier and rarity are fixed so that only the room changes the strength. Weapons get fire,
    /// which the chest test later looks for as "fire damage". With isHis the item goes to the hero
    /// from SetUp, not to a hero that a test adds later.
    /// </summary>
    private InventoryItemStruct MakeItem(InventoryItemID itemID, ushort room, bool isHis)
    {
        var run = Game.currentGameStruct;
        var item = InventoryItemStruct.New(itemID);
        (item.droppedFromRoomNumber, item.rarityTierCombo) = (room, RarityTierCombo.Of(ItemTierID.Tier1_Stars, RarityID.Rarity1_Basic));
        if (item is WeaponStruct weapon)
            weapon.elementID = ElementID.Fire;
        // The item is entered in the run's database before it is handed over, so it is already
        // registered when the hero equips it.
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        if (isHis)
            hero.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
        return item;
    }

    /// <summary>
    /// A buyer is told of better and worse goods, and an equal item gets no sign. A seller is
    /// warned only of the weaker item, and someone looking through his own things sees no sign even
    /// for a stronger one.
    /// </summary>
    [TestCase(InventoryActionIntention.Buying, StrongRoom, "ui/better")]
    [TestCase(InventoryActionIntention.Buying, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.Buying, MiddleRoom, null)]
    [TestCase(InventoryActionIntention.Selling, StrongRoom, null)]
    [TestCase(InventoryActionIntention.Selling, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.SelfManaging, StrongRoom, null)]
    public void TradersSeeWhetherTheirsIsBetter(InventoryActionIntention intention, int room, string? sign)
    {
        // The hero still has his scythe when the shield's turn comes, so the expected difference
        // only comes out if the shield is compared with his shield.
        foreach (var itemID in new[] { InventoryItemID.Weapon_Scythe, InventoryItemID.Shield_Golden })
        {
            var own = MakeItem(itemID, MiddleRoom, isHis: true);
            var other = MakeItem(itemID, (ushort)room, isHis: false);
            var row = Show(other, intention);
            // Widening to long before subtracting keeps the difference right when the other item
            // is weaker; Math.Abs then drops the sign, as the icon tells the direction.
            string difference = NumberFormatter.FormatNumber(Math.Abs((long)other.Strength - own.Strength));
            // A hidden icon is read as null, because it may still hold a picture from an earlier
            // item.
            Assert.That(row.compareIcon.Object.Active ? row.compareIcon.Picture!.Name : null, Is.EqualTo(sign), $"{itemID}");
            if (sign != null)
                Assert.That(row.text_forComparison_rightSideNumber.Text, Is.EqualTo(difference));
        }
    }

    private ModifierUIDiv Show(InventoryItemStruct item, InventoryActionIntention intention)
    {
        Singletons.canvasMenu.modifierUIGroup.ProcessInventoryItemStruct(item, hero, intention, isForBuyback: false);
        return Singletons.canvasMenu.modifierUIGroup.Object.GetBelow<ModifierUIDiv>()!;
    }

    [Test]
    public void AWeaponInTheBagTellsWhichNumberKeyBringsIt()
    {
        // The panel names a key, so the player must have his input device before the item is
        // shown.
        Game.HandOutInputDevices();
        Show(MakeItem(InventoryItemID.Weapon_Scythe, MiddleRoom, isHis: true), InventoryActionIntention.SelfManaging);
        var words = new List<UIText>();
        Singletons.canvasMenu.modifierUIGroup.Object.GetAllBelow(words);
        // The text is compared with its colour tag, so a change of that colour in the panel also
        // has to be made here.
        Assert.That(words.Select(static text => text.Text), Has.Some.EqualTo("NUMBER KEY: <color=#E7AB64>1</color>"));
    }

    #region Over the room

    /// <summary>Each stands before a chest of his own, which is opened.</summary>
    private Creature[] OpenChests(int heroes)
    {
        var ground = TrainingGround.Hall("#.a....b.#", height: 3);
        Camera.Main = Make("camera", new Vector2(9f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var party = new Creature[heroes];
        for (int i = 0; i < heroes; i++)
        {
            // The index picks the letter on the map: 0 gives a, 1 gives b. The map has no c, so
            // two heroes are the most it can hold.
            var cell = ground.CellOf((char)('a' + i));
            party[i] = ground.AddHero(CreatureBodyID.Catbeast, cell);
            ground.AddChest(MakeItem(InventoryItemID.Weapon_Scythe, MiddleRoom, isHis: false), cell);
        }

        // Each opener needs his HUD before he interacts, since the chest's panel belongs to it.
        // The 2.5 seconds afterwards leave the chests time to open.
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Step(3);
        foreach (var opener in party)
            Interact(opener);
        Run(seconds: 2.5f);
        return party;
    }

    /// <summary>
    /// Sets the request on the body directly, without any key, and steps one frame so that it is
    /// acted on.
    /// </summary>
    private void Interact(Creature creature)
    {
        creature.body!.requests.interact = true;
        Step();
    }

    private static ModifierUI PanelOf(Creature creature) => creature.HUD!.ModifierUIForChest!;

    /// <summary>
    /// True only while the reader's panel is active, but the words are sought in every text on the
    /// screen, not just in that panel. Upper and lower case count as the same.
    /// </summary>
    private bool Tells(Creature reader, string words) =>
        PanelOf(reader) is { Object.ActiveInTree: true } panel && Engine.Texts.Any(text => text.Contains(words, StringComparison.OrdinalIgnoreCase));

    [Test]
    public void AChestTellsMoreToWhoeverLooksCloserAndNothingToWhoeverLeaves()
    {
        var reader = OpenChests(heroes: 1)[0];
        Assert.That(Tells(reader, "Look closer for more"));
        Assert.That(PanelOf(reader).Object.GetBelow<ComparisonIcon>()!.image.Picture!.Name, Is.EqualTo("ui/new"), "he has none of its kind");
        // The chest was opened by the first interaction in OpenChests; this second one asks for
        // the details.
        Interact(reader);
        Step(2);
        Assert.That(Tells(reader, "fire damage"));
        var panel = PanelOf(reader).CurrentGroup.panel.PixelBox;
        // Turns the hero's eye point into a pixel and requires it to lie outside the panel, so
        // that the panel does not cover his face.
        Assert.That(panel.Contains(Camera.Main!.ToPixel(reader.body!.eyePoint.Position)), Is.False, "the hero is seen");
        Assert.That(panel.Max.Y, Is.LessThanOrEqualTo(Screen.Size.Y), "and so is the panel");
        // One point of health would call up the warning, but it has to wait as long as the panel
        // is open. The health stays at 1, so once the hero walks away the same value must bring
        // the warning up.
        reader.creatureStruct.CurrentHealth = 1;
        Step(2);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.False, "the warning stands in the same place");
        reader.body.Object.Position += new Vector2(6f, 0f);
        Step(4);
        Assert.That((PanelOf(reader).Object.Active, Game.yourHealthIsLow.IsVisible), Is.EqualTo((false, true)));
    }

    [Test]
    public void OfTwoOpenChestsTheFirstOneSpeaks()
    {
        var party = OpenChests(heroes: 2);
        Assert.That((PanelOf(party[0]).Object.Active, PanelOf(party[1]).Object.Active), Is.EqualTo((true, false)));
        // Only the first hero moves. The second panel has to open by itself, without another
        // interaction at its chest.
        party[0].body!.Object.Position += new Vector2(4f, 0f);
        Step(4);
        Assert.That((PanelOf(party[0]).Object.Active, PanelOf(party[1]).Object.Active), Is.EqualTo((false, true)));
    }

    /// <summary>There is no room for it all the time.</summary>
    [Test]
    public void OnACouchEachSeesHisWeaponForAMomentInEveryNewRoom()
    {
        var ground = TrainingGround.Hall("#.a..b.#");
        Creature[] party = [ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('a')), ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('b'))];
        foreach (var fighter in party)
            ground.Arm(fighter, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Game.AssignPlayerHUDs();
        Run(seconds: 3f);
        Assert.That(party.Select(static fighter => fighter.HUD!.WeaponInfoIsHidden), Is.All.True);
        // This update plays the part of entering a new room. Both panels are open 2 seconds later;
        // one more second is enough to hide the second hero's again, while the toggled one stays.
        Game.UpdatePlayerHuds();
        Run(seconds: 2f);
        Assert.That(party.Select(static fighter => fighter.HUD!.WeaponInfoIsHidden), Is.All.False);
        party[0].HUD!.ToggleWeaponInfo();
        Run(seconds: 1f);
        Assert.That(party.Select(static fighter => fighter.HUD!.WeaponInfoIsHidden), Is.EqualTo([false, true]), "who makes it smaller wants to read it");
    }

    /// <summary>
    /// The option chosen by the player decides how small the panel gets: IconOnly leads to
    /// Minimized, BasicInfo to Condensed.
    /// </summary>
    [TestCase(MinimizedMode.IconOnly, MinimizerState.Minimized), TestCase(MinimizedMode.BasicInfo, MinimizerState.Condensed)]
    public void TheWeaponsPanelIsSmallWhileOneFights(MinimizedMode mode, MinimizerState inFight)
    {
        var ground = TrainingGround.Hall("#.d..h.#", height: 2);
        Camera.Main = Make("camera", new Vector2(10f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var fighter = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Arm(fighter, InventoryItemID.Weapon_Axe, ElementID.Physical);
        // Without AI the foe stays where it is, and with WholeScreen it counts wherever it is
        // seen, so its distance does not matter.
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('d'), allowAI: false);
        Game.AssignPlayerHUDs();
        App.Global.options.weaponInfo_minimizedMode.SetValue(mode, saveToDisk: false);
        App.Global.options.weaponInfo_enemyChecking.SetValue(EnemyChecking.WholeScreen, saveToDisk: false);
        Run(seconds: 0.3f);
        var minimizer = fighter.HUD!.WeaponInfoMinimizer!;
        // The foe is there from the start, yet after 0.3 seconds the panel is still large. It has
        // to be small half a second after the press of Left.
        Assert.That(minimizer.state, Is.EqualTo(MinimizerState.Maximized));
        Press(KeyCode.Left);
        Run(seconds: 0.5f);
        Assert.That(minimizer.state, Is.EqualTo(inFight));
        // Taking away the only foe ends the fight, and the panel gets 2.6 seconds to grow back.
        foe.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 2.6f);
        Assert.That(minimizer.state, Is.EqualTo(MinimizerState.Maximized));
    }

    #endregion
}
