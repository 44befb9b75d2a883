namespace Cindervale.Tests;

/// <summary>The panels that list what a thing does.</summary>
public sealed class InfoPanelTests : GameTest
{
    private const ushort WeakRoom = 1, MiddleRoom = 30, StrongRoom = 90;

    private CreatureStruct hero = null!;

    [SetUp]
    public void MakeHero() => hero = new TrainingGround("####", "#h.#", "####").AddHero(CreatureBodyID.Catbeast, new Vector2(1f, 1f)).creatureStruct;

    private InventoryItemStruct MakeItem(InventoryItemID itemID, ushort room, bool isHis)
    {
        var run = Game.currentGameStruct;
        var item = InventoryItemStruct.New(itemID);
        (item.droppedFromRoomNumber, item.rarityTierCombo) = (room, RarityTierCombo.Of(ItemTierID.Tier1_Stars, RarityID.Rarity1_Basic));
        if (item is WeaponStruct weapon)
            weapon.elementID = ElementID.Fire;
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        if (isHis)
            hero.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
        return item;
    }

    [TestCase(InventoryActionIntention.Buying, StrongRoom, "ui/better")]
    [TestCase(InventoryActionIntention.Buying, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.Buying, MiddleRoom, null)]
    [TestCase(InventoryActionIntention.Selling, StrongRoom, null)]
    [TestCase(InventoryActionIntention.Selling, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.SelfManaging, StrongRoom, null)]
    public void TradersSeeWhetherTheirsIsBetter(InventoryActionIntention intention, int room, string? sign)
    {
        foreach (var itemID in new[] { InventoryItemID.Weapon_Scythe, InventoryItemID.Shield_Golden })
        {
            var own = MakeItem(itemID, MiddleRoom, isHis: true);
            var other = MakeItem(itemID, (ushort)room, isHis: false);
            var row = Show(other, intention);
            string difference = (other.Strength > own.Strength ? "+" : "−") + NumberFormatter.FormatNumber(Math.Abs((long)other.Strength - own.Strength));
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

    #region Over the room

    /// <summary>Each stands before a chest of his own, which is opened.</summary>
    private Creature[] OpenChests(int heroes)
    {
        var ground = new TrainingGround("##########", "#........#", "#........#", "#.a....b.#", "##########");
        Camera.Main = Make("camera", new Vector2(9f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var party = new Creature[heroes];
        for (int i = 0; i < heroes; i++)
        {
            var cell = ground.CellOf((char)('a' + i));
            party[i] = ground.AddHero(CreatureBodyID.Catbeast, cell);
            ground.AddChest(MakeItem(InventoryItemID.Weapon_Scythe, MiddleRoom, isHis: false), cell);
        }

        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Step(3);
        foreach (var opener in party)
            Interact(opener);
        Run(seconds: 2.5f);
        return party;
    }

    private void Interact(Creature creature)
    {
        creature.body!.requests.interact = true;
        Step();
    }

    private static ModifierUI PanelOf(Creature creature) => creature.HUD!.ModifierUIForChest!;

    private bool Tells(Creature reader, string words) =>
        PanelOf(reader) is { Object.ActiveInTree: true } panel && Engine.Texts.Any(text => text.Contains(words, StringComparison.OrdinalIgnoreCase));

    [Test]
    public void AChestTellsMoreToWhoeverLooksCloserAndNothingToWhoeverLeaves()
    {
        var reader = OpenChests(heroes: 1)[0];
        Assert.That(Tells(reader, "Look closer for more"));
        Interact(reader);
        Step(2);
        Assert.That(Tells(reader, "fire damage"));
        var panel = PanelOf(reader).CurrentGroup.panel.PixelBox;
        Assert.That(panel.Contains(Camera.Main!.ToPixel(reader.body!.eyePoint.Position)), Is.False, "the hero is seen");
        Assert.That(panel.Max.Y, Is.LessThanOrEqualTo(Screen.Size.Y), "and so is the panel");
        reader.creatureStruct.CurrentHealth = 1;
        Step(2);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.False, "the warning stands in the same place");
        reader.body.Object.Position += new Vector2(6f, 0f);
        Step(4);
        Assert.That((PanelOf(reader).Object.Active, Game.yourHealthIsLow.IsVisible), Is.EqualTo((false, true)));
    }

    [Test]
    public void WordsWaitForTheEndOfAFightOrForWhoeverLooksCloser()
    {
        var fighter = OpenChests(heroes: 1)[0];
        float SeenOfPrompt() => fighter.HUD!.interactableTooltip!.Object.Get<UIGroup>()!.Alpha;
        Assert.That(SeenOfPrompt(), Is.EqualTo(1f));
        fighter.HUD!.SplashBlood();
        Run(seconds: 0.5f);
        Assert.That(SeenOfPrompt(), Is.Zero);
        Run(seconds: 1f);
        Assert.That(SeenOfPrompt(), Is.EqualTo(1f));
        fighter.HUD.SplashBlood();
        Run(seconds: 0.5f);
        Interact(fighter);
        Assert.That(fighter.IsInspectingTreasureChest);
        Run(seconds: 0.5f);
        Assert.That(SeenOfPrompt(), Is.EqualTo(1f));
        fighter.HUD.SplashBlood();
        Run(seconds: 0.5f);
        Assert.That(SeenOfPrompt(), Is.Zero, "the next blow matters more");
    }

    [Test]
    public void TwoReadAboutTheirChestsBesideTheirDisplaysAndWithoutRoomOneAfterTheOther()
    {
        var party = OpenChests(heroes: 2);
        foreach (var reader in party)
        {
            var (panel, display) = (PanelOf(reader).CurrentGroup.panel.PixelBox, (HUD_Singleplayer)reader.HUD!);
            Assert.That(PanelOf(reader).Object.Active);
            Assert.That(panel.Max.X < display.LeftPixel, Is.EqualTo(reader == party[0]));
            Assert.That(panel.Min.X > display.RightPixel, Is.EqualTo(reader == party[1]));
        }

        Screen.Set(new ScreenMode(1024, 768, 60), fullScreen: false);
        Step(4);
        Assert.That((PanelOf(party[0]).Object.Active, PanelOf(party[1]).Object.Active), Is.EqualTo((true, false)));
        party[0].body!.Object.Position += new Vector2(4f, 0f);
        Step(4);
        Assert.That((PanelOf(party[0]).Object.Active, PanelOf(party[1]).Object.Active), Is.EqualTo((false, true)));
    }

    [Test]
    public void FriendsAtOneThingReadAboveItSideBySide()
    {
        var party = OpenChests(heroes: 2);
        party[1].body!.Object.Position = party[0].body!.Object.Position;
        Step(4);
        var (first, second) = (PromptOf(party[0]), PromptOf(party[1]));
        Assert.That(first.Overlaps(second), Is.False);
        var both = first.With(second);
        var hero = Camera.Main!.ToPixel(party[0].body!.CenterPointPosition);
        Assert.That(hero.X, Is.InRange(both.Min.X, both.Max.X), "it is read where one stands");
        Assert.That(both.Min.Y, Is.InRange(hero.Y, hero.Y + 150f));

        static Box PromptOf(Creature reader) => reader.HUD!.interactableTooltip!.panel.PixelBox;
    }

    [TestCase(MinimizedMode.IconOnly, MinimizerState.Minimized), TestCase(MinimizedMode.BasicInfo, MinimizerState.Condensed)]
    public void TheWeaponsPanelIsSmallWhileOneFights(MinimizedMode mode, MinimizerState inFight)
    {
        var ground = new TrainingGround("########", "#......#", "#.h..d.#", "########"); // a foe to the right is fought as well
        Camera.Main = Make("camera", new Vector2(8f, 4f), new Camera { Size = 10f }).Get<Camera>();
        var fighter = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        ground.Arm(fighter, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_CrescentWarrior, ground.CellOf('d'), allowAI: false);
        Game.AssignPlayerHUDs();
        App.Global.options.weaponInfo_minimizedMode.SetValue(mode, saveToDisk: false);
        Run(seconds: 0.3f);
        var minimizer = fighter.HUD!.WeaponInfoMinimizer!;
        Assert.That(minimizer.state, Is.EqualTo(MinimizerState.Maximized));
        var group = minimizer.parentUIGroup;
        var onPanel = group.panel.PixelBox.Centre;
        Assert.That(group.touchArea.PositionIsInside(onPanel));
        Press(KeyCode.Left);
        Run(seconds: 0.5f);
        Assert.That(minimizer.state, Is.EqualTo(inFight));
        if (inFight == MinimizerState.Minimized)
            Assert.That(group.touchArea.PositionIsInside(onPanel), Is.False, "a finger there means the room");
        foe.ReturnCreatureToPool(reloadingScene: false);
        Run(seconds: 2.6f);
        Assert.That(minimizer.state, Is.EqualTo(MinimizerState.Maximized));
    }

    #endregion
}
