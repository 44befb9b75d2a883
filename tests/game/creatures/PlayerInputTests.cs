namespace Cindervale.Tests;

/// <summary>Real keys, and what becomes of them.</summary>
public sealed class PlayerInputTests : GameTest
{
    private TrainingGround ground = null!;
    private Creature hero = null!;

    private static Player Player => Game.humanPlayers[0];

    [SetUp]
    public void EnterRoom()
    {
        ground = new TrainingGround(
            "############",
            "#..........#",
            "#..........#",
            "#....h.....#",
            "############");
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        Run(seconds: 0.5f);
    }

    private void Hold(KeyCode key, float seconds)
    {
        Engine.Devices.Hold(key);
        Run(seconds);
        Engine.Devices.Release(key);
    }

    [Test]
    public void KeysWalkAndJumpInTheFrameOfThePress()
    {
        float from = hero.body!.Object.Position.X;
        Hold(KeyCode.D, seconds: 0.5f);
        Step(2);
        float east = hero.body.Object.Position.X;
        Assert.That(east - from, Is.GreaterThan(1.5f));
        Run(seconds: 0.2f);
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(east).Within(0.05f), "he stops with the key");

        Engine.Devices.Hold(KeyCode.Space);
        Step();
        Assert.That(hero.body.thisRigidbody.Velocity.Y, Is.GreaterThan(8f));
    }

    [TestCase(-20f, false, TestName = "Who holds towards a ledge and jumps on gets out of a pit whose wall leans over him")]
    [TestCase(0f, true, TestName = "Likewise where spikes hang over the pit, and throw him back")]
    public void GetsOutOfPit(float angle, bool hasSpikes)
    {
        hero.ReturnCreatureToPool(reloadingScene: false);
        ground = new TrainingGround("#######", "#....##", "#...s##", "####h##", "#######");
        if (hasSpikes)
            ground.Add(TrapStruct.New(DungeonRoomObjectID.Trap_Spikes, ground.CellOf('s'), TrapPositionID.Ceiling, Game.seedFactory_generic));
        Game.dungeonRoom.SetRoomRotation(angle);
        Game.dungeonRoom.Object.Find("Blocks")!.LocalAngle = angle;
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        hero.body!.Object.Position = RoomTilt.TiltAboutRoom(ground.CellOf('h') * DungeonRoom.Scale, angle);
        Run(seconds: 0.5f);
        Engine.Devices.Hold(KeyCode.A);
        for (int i = 0; i < 6; i++)
        {
            Hold(KeyCode.Space, seconds: 0.1f);
            Run(seconds: 0.23f);
        }

        Assert.That(RoomTilt.TiltAboutRoom(hero.body.CenterPointPosition, -angle).X, Is.LessThan(3f * DungeonRoom.Scale));
    }

    [Test]
    public void WhoeverSeesStarsIsSeenToHearEachKey()
    {
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.8f);
        Step(10);
        var stars = hero.body!.Object.Find("StatusIndicator")!;
        float usual = stars.LocalScale.X;
        Hold(KeyCode.Space, seconds: 0.05f);
        Assert.That(stars.LocalScale.X, Is.GreaterThan(usual * 1.3f));
        Assert.That(hero.body.thisRigidbody.Velocity.Y, Is.LessThan(1f));
    }

    [Test]
    public void WhoeverSeesStarsGropesWhereHisPlayerWantsToGoAndCountsThemDown()
    {
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 1.8f);
        var (body, stars) = (hero.body!, new List<int>());
        Run(seconds: 0.3f);
        float place = body.Object.Position.X;
        Assert.That((WayOfFigure(KeyCode.D), WayOfFigure(KeyCode.A)), Is.EqualTo((1, -1)));
        Assert.That(body.Object.Position.X, Is.EqualTo(place).Within(0.01f), "he himself stays there");
        while (hero.IsIncapacitated)
        {
            int shining = 0;
            foreach (var star in body.Object.Find("StatusIndicator")!.Children)
                shining += star.LocalScale.X > 0f ? 1 : 0;
            stars.Add(shining);
            Step();
        }

        Assert.That(stars, Is.Ordered.Descending);
        Assert.That((stars[0], stars[^1]), Is.EqualTo((3, 1)));

        int WayOfFigure(KeyCode key)
        {
            Hold(key, seconds: 0.25f);
            return MathF.Sign(body.puppet!.Body.Position.X - body.Object.Position.X);
        }
    }

    [TestCase(KeyCode.D), TestCase(KeyCode.Right)]
    [TestCase(KeyCode.Space), TestCase(KeyCode.Space, 4)]
    [TestCase(KeyCode.Left), TestCase(KeyCode.Left, 4)]
    public void WhoeverComesToDoesInThatFrameWhatHeHolds(KeyCode key, int pressedFor = 60)
    {
        App.Global.options.holdToAttack.SetEnabled(false, saveToDisk: false); // whoever has to press each time, too
        App.Global.options.holdToJump.SetEnabled(false, saveToDisk: false);
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        Run(seconds: 0.5f);
        CreatureState.AffectCreature(Database.creatureState_stunned, hero, duration: 0.7f);
        Step(pressedFor == 4 ? 35 : 10);
        Engine.Devices.Hold(key);
        for (int held = 0; hero.IsIncapacitated; held++)
        {
            Assert.That(Acts(), Is.False);
            if (held == pressedFor)
                Engine.Devices.Release(key);
            Step();
        }

        Assert.That(Acts());

        bool Acts() => hero.ShieldIsRaised || hero.CurrentWeapon!.IsBusySwinging || hero.creatureStruct.movementDirection != Direction.None
            || hero.body!.thisRigidbody.Velocity.Y > 5f;
    }

    [Test]
    public void HeldAttackStrikesOnlyAfterANewPressOnceTheShieldIsDown()
    {
        Player.holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        int strikes = 0;
        var watcher = new SceneObject("Watcher").Add(new Watcher { Look = () => strikes += hero.body!.requests.attackIsDown ? 1 : 0 });
        Engine.Devices.Hold(KeyCode.Left);
        Step(3);
        Assert.That(strikes, Is.EqualTo(3), "held counts as pressed again and again");

        Player.holdToAttack_attackHasBeenPressedDownSinceShieldBecameLowered = false;
        strikes = 0;
        Step(3);
        Assert.That(strikes, Is.Zero);
        watcher.Object.Destroy();
    }

    [TestCase(5, ExpectedResult = true)]
    [TestCase(12, ExpectedResult = false)]
    public bool WhoStrikesAMomentBeforeHisShieldIsDownStrikes(int tooEarly)
    {
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        bool strikes = false;
        var watcher = new SceneObject("Watcher").Add(new Watcher { Look = () => strikes |= hero.body!.requests.attackIsDown });
        Engine.Devices.Hold(KeyCode.Right);
        Step(10);
        Engine.Devices.Press(KeyCode.Left);
        Step(tooEarly);
        Assert.That((hero.ShieldIsRaised, strikes), Is.EqualTo((true, false)));
        Engine.Devices.Release(KeyCode.Right);
        Step(10);
        watcher.Object.Destroy();
        return strikes;
    }

    /// <summary>A boomerang has to come back first.</summary>
    [TestCase(InventoryItemID.Weapon_Bow)]
    [TestCase(InventoryItemID.Weapon_Boomerang)]
    public void WhoPressesAMomentTooEarlyShootsAsSoonAsHeCan(InventoryItemID itemID)
    {
        Camera.Main = Make("camera", hero.body!.Object.Position).Add(new Camera { Size = 10f });
        ground.Arm(hero, itemID, ElementID.Physical);
        Run(seconds: 0.5f);
        var weapon = (RangedWeapon)hero.CurrentWeapon!;
        int frames = 0;
        for (Press(KeyCode.Left); !weapon.IsReady; frames++)
            Step();
        Assert.That(frames, Is.GreaterThan(8));
        Run(seconds: 0.5f);

        Press(KeyCode.Left);
        Step(frames - 5);
        Press(KeyCode.Left);
        Assert.That(weapon.IsReady, Is.False);
        Step(9);
        Assert.That(weapon.IsReady, Is.False, "the next one is on its way");
    }

    [TestCase(CreatureStateID.Flinching, 0.15f, 1)]
    [TestCase(CreatureStateID.Stunned, 0.5f, 24)]
    public void WhoeverPressesWhileHeCannotStrikeDoesSoAsSoonAsHeCan(CreatureStateID state, float seconds, int framesBefore)
    {
        Camera.Main = Make("camera", hero.body!.Object.Position).Add(new Camera { Size = 10f });
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        Run(seconds: 0.5f);
        CreatureState.AffectCreature(Database.dict_creatureStates[state], hero, seconds);
        Step(framesBefore);
        Press(KeyCode.Left);
        Assert.That(hero.CurrentWeapon!.IsBusySwinging, Is.False);
        for (int frame = 0; frame < 12 && !hero.CurrentWeapon.IsBusySwinging; frame++)
            Step();
        Assert.That(hero.CurrentWeapon.IsBusySwinging);
    }

    [Test]
    public void WhoWantsToDrinkBehindHisShieldReadsWhatToDo()
    {
        ground.Give(hero, new ShieldStruct(InventoryItemID.Shield_Golden) { rarityTierCombo = new RarityTierCombo(RarityTierComboID.Tier1_Rarity1) });
        Engine.Devices.Hold(KeyCode.Right);
        Step(10);
        Press(KeyCode.Q);
        Step(2);
        Assert.That(Engine.Texts, Does.Contain("Lower your shield first"));
    }

    [Test]
    public void NumbersAndArrowsChangeWeapons()
    {
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Bow, ElementID.Physical);
        Camera.Main = Make("camera", hero.body!.Object.Position).Add(new Camera());
        Step(2);

        var held = new HashSet<InventoryItemID>();
        foreach (var key in new[] { KeyCode.Digit1, KeyCode.Digit2 })
        {
            Press(key);
            Step();
            held.Add(hero.CurrentWeapon!.itemID);
        }

        Assert.That(held, Has.Count.EqualTo(2));
        var before = hero.CurrentWeapon!.itemID;
        Press(KeyCode.Down);
        Step();
        Assert.That(hero.CurrentWeapon!.itemID, Is.Not.EqualTo(before), "the next one");

        hero.CurrentWeapon.itemStruct!.SetItemMark(ItemMark.Junk);
        Press(KeyCode.Down);
        Step();
        Assert.That(hero.CurrentWeapon!.itemID, Is.EqualTo(before), "away from what has no place among the others");
    }

    [Test]
    public void APadSteersTheSecondPlayer()
    {
        var pad = Engine.Devices.AttachPad("Xbox Wireless Controller");
        Step(2);
        var friend = ground.AddHero(CreatureBodyID.Dog, ground.CellOf('h') + Vector2.UnitX, isPlayed: true);
        Run(seconds: 0.3f);
        float from = friend.body!.Object.Position.X, hisFrom = hero.body!.Object.Position.X;
        pad.Hold(PadControl.LeftStickRight);
        Run(seconds: 0.4f);
        Assert.That(friend.body.Object.Position.X - from, Is.GreaterThan(1f));
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(hisFrom).Within(0.05f));
    }

    [Test]
    public void AScreenKeepsInputFromTheHero()
    {
        var screen = new Screen { IsShown = true };
        Game.SetInputTaker(InputOrder.AlertBox, screen);
        float from = hero.body!.Object.Position.X;
        Hold(KeyCode.D, seconds: 0.3f);
        Assert.That(hero.body.Object.Position.X, Is.EqualTo(from).Within(0.05f));
        Assert.That(screen.Heard, Is.GreaterThan(0));

        screen.IsShown = false;
        Hold(KeyCode.Escape, seconds: 0.05f);
        Assert.That(Database.gameState_usingMiniPauseMenu.IsOnStack);
        Assert.That(Clock.Scale, Is.Zero);
    }

    /// <summary>Looks between the players and the bodies.</summary>
    private sealed class Watcher : Component
    {
        public Callback Look = null!;

        public override void Frame() => Look();
    }

    private sealed class Screen : ITakesInput
    {
        public bool IsShown;
        public int Heard;

        public bool TakesInputFrom(Player player) => IsShown;
        public void ProcessInputForPlayer(Player player) => Heard++;
    }
}
