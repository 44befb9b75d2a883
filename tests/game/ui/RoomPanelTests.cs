namespace Cindervale.Tests;

/// <summary>What stands at the edges of the screen about a room, and about the keys.</summary>
public sealed class RoomPanelTests : GameTest
{
    private void GoTo(ushort roomNumber)
    {
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, roomNumber, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Arrive();
    }

    private void Arrive() => Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);

    [SetUp]
    public void BeginRun()
    {
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Game.HandOutInputDevices();
        Arrive();
    }

    [Test]
    public void TheRulesOfTheRoomStandInItsCorner()
    {
        var run = Game.currentGameStruct;
        var room = Game.dungeonRoom.CurrentDungeonRoomStruct!;
        run.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: false);
        room.roomModifierIDs.AddRange([RoomModifierID.Spiky, RoomModifierID.HugeProjectiles]);
        Game.bigRoomName.HideImmediately(); // the name is not written twice
        Step(2);
        float[] heights = [.. new[]
        {
            room.GetLocalisedRoomName(run).ToUpperInvariant(), run.difficultyMode.Name, RoomModifier.Get(RoomModifierID.Spiky)!.Name,
            RoomModifier.Get(RoomModifierID.HugeProjectiles)!.Name,
        }
            .Select(words => Engine.FindText(words)!.Rect.PixelBox.Centre.Y)];
        Assert.That(heights, Is.Ordered.Descending);
        Assert.That(heights[1] - heights[2], Is.GreaterThan(heights[2] - heights[3] + 1f), "what belongs to the room stands apart");
    }

    [Test]
    public void TheNameStandsInTheCornerOnceTheLargeOneIsGone()
    {
        string name = Game.dungeonRoom.CurrentDungeonRoomStruct!.GetLocalisedRoomName(Game.currentGameStruct).ToUpperInvariant();
        Game.bigRoomName.RevealWithRoomName("LARGE", Color.Black);
        Run(seconds: 0.5f);
        Game.bigRoomName.BeginFadingOutIfNeeded();
        while (Game.bigRoomName.Alpha > 0f)
        {
            Assert.That(Engine.FindText(name), Is.Null, $"{Game.bigRoomName.Alpha} of the other is still seen");
            Step();
        }

        Run(seconds: 0.5f);
        Assert.That(Engine.FindText(name), Is.Not.Null);
    }

    /// <summary>Half of a small screen is too narrow for some, and in these rooms foes stand wherever else there would be room.</summary>
    [Test]
    public void ALongNameLeavesTheHealthFree([Values(45, 60)] int room)
    {
        const string Name = "RAUM 25: DIE UNTEREN ZELLEN";
        Screen.Set(new ScreenMode(1280, 720, 60), fullScreen: false);
        Game.gameSetup.seed = "mangoldfrettchen" + room;
        Game.gameSetup.EnterDungeonForTrial(totalHumanPlayers: 1);
        Game.HandOutInputDevices();
        Arrive();
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, (ushort)room, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsRevealingRoom);
        Game.bigRoomName.RevealWithRoomName(Name, Color.Black);
        Step(20);
        var words = Engine.FindText(Name)!;
        var (letters, middle) = (GivesWay.LettersOf(words), words.Rect.PixelBox.Centre.Y);
        Assert.That(HUD_Singleplayer.AnyIsIn(
            new Box(new Vector2(words.Rect.ToPixel(letters.Min).X, middle - 1f), new Vector2(words.Rect.ToPixel(letters.Max).X, middle + 1f))), Is.False);
    }

    /// <summary>In large letters on the black, until foes may strike; then in the corner, unless foes are near.</summary>
    [Test]
    public void TheRulesAreReadFromTheFirstMomentOnAndInEachPause()
    {
        Game.dungeonRoom.CurrentDungeonRoomStruct!.roomModifierIDs.Add(RoomModifierID.Spiky);
        Game.dungeonRoomTransitioner.BeginTransitioningToRoom(
            NetID.zero, Game.currentGameStruct.CurrentRoomNumber, LoadingSpeed.Regular, true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsRevealingRoom);
        Step(2);
        Assert.That(Rule?.Rect.Canvas!.SortingLayer, Is.EqualTo(SortingLayers.RoomTransitioner));
        var hero = Game.activeHumanPlayers[0].creature!.body!;
        var foe = Conjuring.Summon(Conjuring.NewFoe(
            CreatureTemplate.Get(CreatureTemplateID.Enemy_Bandit)!, Game.GetClosestVectorToPosition(hero.Object.Position).PlusX(1f)), allowAI: false)!;
        foe.body!.FacePositionXImmediately(foe.body.Object.Position.X + 1f); // he hasn't noticed the hero
        for (int i = 0; i < 4; i++)
        {
            Run(seconds: 0.5f);
            Press(KeyCode.J);
            Assert.That(Rule, Is.Not.Null, $"{i}");
        }

        foe.body!.tell!.StartTell(null);
        Run(seconds: 1.5f);
        Assert.That((Game.fightWatch.IsOn, Rule != null), Is.EqualTo((true, false)), "in the fight");

        Game.gameCamera.Enabled = false;
        Camera.Main!.Object.Position += foe.body.CenterPointPosition - Camera.Main.ToWorld(Game.roomInfoPanel.PixelBox.Centre);
        foe.body.tell.FadeOut();
        foe.body.Object.Position += new Vector2(12f, 0f);
        Camera.Main.Object.Position += new Vector2(12f, 0f);
        Engine.RunUntil(static () => !Game.fightWatch.IsOn);
        Run(seconds: 1.5f);
        Assert.That(Rule, Is.Not.Null, "a pause, and he only waits there");
        Run(seconds: 4f);
        Assert.That(Rule, Is.Null, "it has been read");
    }

    private UIText? Rule => Engine.FindText(RoomModifier.Get(RoomModifierID.Spiky)!.Name);

    /// <summary>Below the name they would lie over the way.</summary>
    [Test]
    public void NewsStandWhereTheNameOfTheRoomWasAndAreSoonGoneWhereFoesAre()
    {
        var beside = Game.GetClosestVectorToPosition(Game.activeHumanPlayers[0].creature!.body!.Object.Position).PlusX(1f);
        var foe = Conjuring.Summon(Conjuring.NewFoe(CreatureTemplate.Get(CreatureTemplateID.Enemy_Bandit)!, beside), allowAI: false)!.body!;
        foe.FacePositionXImmediately(foe.Object.Position.X + 1f); // he hasn't noticed the hero: in a fight the picture would have something else in its corner
        Run(seconds: 5f);
        var name = Game.roomInfoPanel.PixelBox;
        NotificationSystem.CreateNotification(null, "Found", "Pear", NotificationSystem.colorProfile_default);
        Run(seconds: 1.5f);
        Assert.That(Engine.FindText("FOUND")!.Rect.PixelBox.Overlaps(name));
        Assert.That(Engine.FindText(Game.dungeonRoom.CurrentDungeonRoomStruct!.GetLocalisedRoomName(Game.currentGameStruct).ToUpperInvariant()), Is.Null);
        Run(seconds: 2f);
        Assert.That(Engine.FindText("FOUND"), Is.Null);
    }

    /// <summary>He reads them when he is back, except about what he has seen in his bag.</summary>
    [TestCase(/* isAboutWeapon */ false, CategoryID.Inventory_Weapons, /* comesBack */ true)]
    [TestCase(true, CategoryID.Inventory_Weapons, false)]
    [TestCase(true, CategoryID.Inventory_Potions, true)]
    public void NewsOfTheRoomNeverLieOverThePagesOfTheMenu(bool isAboutWeapon, CategoryID page, bool comesBack)
    {
        var player = Game.activeHumanPlayers[0];
        player.lastInventoryCategoryOpened = Game.GetCategory(page);
        var hero = player.CreatureStruct!;
        Run(seconds: 5f);
        if (isAboutWeapon)
            NotificationSystem.NotifyOfItem("Found", hero.inventoryStruct.GetMostPowerfulWeaponStruct(hero.parentNetIDDatabase)!, player);
        else
            NotificationSystem.CreateNotification(null, "Found", "Pear", NotificationSystem.colorProfile_default);
        Run(seconds: 0.5f);
        Assert.That(Engine.FindText("FOUND"), Is.Not.Null);

        Press(KeyCode.I);
        Step(2);
        for (int frame = 0; frame < 60; frame++, Step())
            Assert.That(Engine.FindText("FOUND"), Is.Null, $"frame {frame}");
        Press(KeyCode.I);
        Run(seconds: 1f);
        Assert.That(Engine.FindText("FOUND") != null, Is.EqualTo(comesBack));
    }

    /// <summary>It finds another place than above its pedestal, or whoever reads it dies of what is behind it.</summary>
    [Test]
    public void AnOfferHidesNoTrap()
    {
        var cell = Game.GetClosestVectorToPosition(Game.activeHumanPlayers[0].creature!.body!.Object.Position);
        var traps = new[] { -1f, 0f, 1f }
            .Select(x => (Trap)Conjuring.Place(new TrapStruct(DungeonRoomObjectID.Trap_FireTrap, cell + new Vector2(x, 2f)))!).ToArray();
        Conjuring.Place(new PedestalStruct(cell, new OfferingStruct(OfferingID.StoneOfDazoviz, CurseID.Null, false), default, maskCurse: false));
        Run(seconds: 1f);
        var offer = Engine.Find("Interface/OfferingPopup/canvas/place/popup")!.Get<UIRect>()!.PixelBox;
        foreach (var trap in traps)
            Assert.That(offer.Contains(Camera.Main!.ToPixel(trap.visibilitySprite.WorldBounds.Centre)), Is.False);
    }

    [Test]
    public void TheKeysAreThoseThatWorkNow()
    {
        var player = Game.activeHumanPlayers[0];
        Assert.That(Engine.Texts, Does.Contain("SPACE").And.Contain("Jump"));
        player.keyboardProfile!.GetKeyCodeBinding(InputActionID.Creature_Jump)!.mainKeyCodeCombo = new KeyCodeCombo(KeyCode.K);
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Press(KeyCode.Escape);
        Run(seconds: 0.5f);
        Assert.That(Engine.Texts, Does.Contain("K").And.Not.Contain("SPACE"));
        Game.SetLanguage(Database.GetLanguage(LanguageID.German)!);
        Step(2);
        Assert.That(Engine.Texts, Does.Not.Contain("Jump"));
    }

    /// <summary>Some televisions cut off the edges of the picture.</summary>
    [TestCase(1), TestCase(2)]
    public void EverythingStaysInsideTheEdgesThatThePlayerHasSet(int players)
    {
        Game.HardResetBackToTitleScreen();
        Game.gameSetup.EnterDungeonForTrial(players);
        Game.HandOutInputDevices();
        Arrive();
        if (players == 1)
            Game.controlsPanel.ShowControlsPanel(Game.activeHumanPlayers[0]);
        var options = App.Global.options;
        options.screenBounds_horizontal.SetInt(95, saveToDisk: false);
        options.screenBounds_vertical.SetInt(95, saveToDisk: false);
        Run(seconds: 4f);
        var edges = ExtensionMethods.UsableScreen(factorInScreenBoundOptions: true).Enlarged(1f);
        foreach (string words in new[]
        {
            Game.dungeonRoom.CurrentDungeonRoomStruct!.GetLocalisedRoomName(Game.currentGameStruct).ToUpperInvariant(),
            players == 1 ? "Jump" : "Player 2", "15 / 15", "0 / 10",
        })
        {
            var text = Engine.All<UIText>().Last(text => text.Words == words);
            var box = text.Rect.PixelBox;
            Assert.That(
                (edges.Contains(box.Min with { X = box.Centre.X }), edges.Contains(box.Max with { X = box.Centre.X })), Is.EqualTo((true, true)), words);
        }
    }

    [Test]
    public void TheKeyForPotionsIsOnlyOfferedWhereTheyHeal()
    {
        var player = Game.activeHumanPlayers[0];
        foreach (var known in new[] { player.GetInputAction(InputActionID.Creature_MoveEast), player.jump, player.attack, player.raiseShield })
        {
            Engine.Devices.Hold(known!.MainKeyCodeCombo.keyCode);
            Run(seconds: 1.5f);
            Engine.Devices.Release(known.MainKeyCodeCombo.keyCode);
        }

        player.CreatureStruct!.CurrentHealth = 1;
        Run(seconds: 1f);
        Assert.That(Engine.FindText(player.quickHeal.Name), Is.Not.Null);
        Game.dungeonRoom.CurrentDungeonRoomStruct!.roomModifierIDs.Add(RoomModifierID.NoHealing);
        Run(seconds: 1f);
        Assert.That(Engine.FindText(player.quickHeal.Name), Is.Null);
    }

    [Test]
    public void TheKeysAreShownUntilTheFirstFightIsOverAndWhenSomebodyAsks()
    {
        var panel = Game.controlsPanel;
        Assert.That(panel.IsActive, "in the home room");
        GoTo(1);
        Assert.That(panel.IsActive, "in the first room with foes");
        GoTo(2);
        Assert.That(panel.IsActive, Is.False);
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.state, Is.EqualTo(ControlsPanelState.Visible));
        Press(KeyCode.F1);
        Run(seconds: 0.4f);
        Assert.That(panel.IsActive, Is.False);
    }

    [Test]
    public void AKeyThatIsKnownMakesRoomEvenIfItIsHeldAgain()
    {
        var group = Engine.FindText("Jump")!.Object.Parent!.Get<UIGroup>()!;
        Press(KeyCode.Space);
        Engine.RunUntil(() => group.Alpha < 1f);
        Engine.Devices.Hold(KeyCode.Space);
        Run(seconds: 0.5f);
        Engine.Devices.Release(KeyCode.Space);
        Assert.That(group.IsRunning, Is.False);
    }
}
