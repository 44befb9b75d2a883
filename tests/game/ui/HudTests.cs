namespace Cindervale.Tests;

/// <summary>What players see of themselves while they play.</summary>
public sealed class HudTests : GameTest
{
    private TrainingGround ground = null!;

    private Creature[] Enter(int heroes)
    {
        ground = new TrainingGround("########", "#......#", "#.h.h..#", "########");
        Camera.Main = Make("camera", new Vector2(8f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var party = new Creature[heroes];
        for (int i = 0; i < heroes; i++)
            party[i] = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(2f + 2f * i, 1f));
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Step(3);
        return party;
    }

    private void SetHealth(Creature hero, float part)
    {
        hero.creatureStruct.CurrentHealth = (uint)MathF.Round(part * hero.creatureStruct.MaxHealth);
        Step(2);
    }

    private bool Reads(string words) => Engine.FindText(words) != null;

    [Test]
    public void EveryValueIsSeen()
    {
        var hero = Enter(heroes: 1)[0];
        var record = hero.creatureStruct;
        record.IncreaseGold(1234);
        record.keys = 7;
        Step(2);
        foreach (string words in new[] { "1,234", "7", $"{record.CurrentHealth} / {record.MaxHealth}", $"{record.Souls} / {record.MaxSouls}", "Lv 1" })
            Assert.That(Reads(words), words);
    }

    #region Health

    /// <summary>All but the figures of his health, at once. Before a foe only what can wait: his health is needed then.</summary>
    [TestCase(true, TestName = "the display gives way to a hero")]
    [TestCase(false, TestName = "counters give way to whoever rears up below them")]
    public void GivesWay(bool isHero)
    {
        var hero = Enter(heroes: 1)[0];
        var record = hero.creatureStruct;
        var (health, level) = (Engine.FindText($"{record.CurrentHealth} / {record.MaxHealth}")!, Engine.FindText("Lv 1")!);
        var (souls, bar) = (Engine.FindText($"{record.Souls} / {record.MaxSouls}")!, hero.HUD!.DamageBar!.Object);
        (float, bool, float, float) Seen() => (UIRect.AlphaAt(health.Object), UIRect.AlphaAt(bar) == 1f, UIRect.AlphaAt(level.Object), UIRect.AlphaAt(souls.Object));
        Assert.That(Seen(), Is.EqualTo((1f, true, 1f, 1f)));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(6f, 1f), allowAI: false);
        Step();
        Camera.Main!.Size = 6f; // only one of them is there
        var head = foe.body!.headRenderer!.WorldBounds;
        var (behind, display) = (isHero ? hero.body!.CenterPointPosition : head.Max - new Vector2(0.5f, 0.35f) * head.Size, hero.HUD!.obstructor!.Pixels);
        Camera.Main.Object.Position += behind - Camera.Main.ToWorld(
            health.Rect.PixelBox.Centre with { Y = float.Lerp(display.bottomLeft.Y, display.topRight.Y, isHero ? 0.5f : 0.2f) });
        Run(seconds: 0.15f);
        Assert.That(Seen(), Is.EqualTo(isHero ? (1f, false, 0f, 0f) : (1f, true, 1f, 0f)));
        Camera.Main.Object.Position = new Vector2(8f, -30f);
        Run(seconds: 1f);
        Assert.That(Seen(), Is.EqualTo((1f, true, 1f, 1f)));
    }

    [TestCase(0.6f, 0.8f, 0.5f, 0.3f, TestName = "a trail as long as what was lost")]
    [TestCase(0.9f, 0.4f, 0.9f, 0.1f, TestName = "no longer than what is missing")]
    public void Trail(float taken, float alsoTaken, float healedTo, float left)
    {
        var hud = Enter(heroes: 1)[0].HUD!;
        var bar = hud.DamageBar!;
        bar.OnDamageReceived(taken / 2f, creatureCurrentHealthPercentageMissing: taken / 2f);
        bar.OnDamageReceived(alsoTaken, creatureCurrentHealthPercentageMissing: 0.9f);
        Assert.That(bar.yellowBar.Rect.Width, Is.LessThanOrEqualTo(hud.healthbarMaxWidth * 0.9f));
        bar.OnHealingReceived(healedTo);
        Assert.That(bar.yellowBar.Rect.Width, Is.LessThanOrEqualTo(hud.healthbarMaxWidth * (1f - healedTo) + 1f));
        Assert.That(bar.yellowBar.Rect.Width, Is.GreaterThanOrEqualTo(hud.healthbarMaxWidth * left - 1f));
        Run(seconds: 3f);
        Assert.That(bar.State, Is.EqualTo(DamageBarState.Null));
    }

    [Test]
    public void AScratchShowsLessThanAGrievousHitAndDoesNotWipeItAway()
    {
        var hero = Enter(heroes: 1)[0];
        var record = hero.creatureStruct;
        (record.maxHealth_fromServer, record.CurrentHealth) = (100, 100);
        var rim = Game.screenHitFlasher.Object.Find("flash/colour")!.Get<UIImage>()!;
        (float Rim, float Body) Hit(uint amount, bool isPoison = false)
        {
            var blow = new DamageBlob(amount) { amountIsFromPoisonDebuff = isPoison };
            Assert.That(record.ReceiveDamage(null, hero.body!.CenterPointPosition, blow, trap: null, default));
            Step();
            return (rim.Tint.A, hero.body.puppet!.Sprites[0].Flash.A);
        }

        var scratch = Hit(2);
        Run(seconds: 1f);
        var grievous = Hit(30);
        Assert.That(scratch.Rim, Is.GreaterThan(0f).And.LessThan(0.5f * grievous.Rim));
        Assert.That(scratch.Body, Is.GreaterThan(0.5f).And.LessThan(0.9f * grievous.Body));
        Assert.That(Hit(2, isPoison: true).Rim, Is.GreaterThan(0.8f * grievous.Rim));
    }

    [TestCase(2u, 1f, ExpectedResult = "east")]
    [TestCase(2u, -1f, ExpectedResult = "west")]
    [TestCase(30u, 1f, ExpectedResult = "west east")]
    public string TheEdgeOfTheScreenLightsUpWhereAScratchCameFrom(uint amount, float side)
    {
        var hero = Enter(heroes: 1)[0];
        (hero.creatureStruct.maxHealth_fromServer, hero.creatureStruct.CurrentHealth) = (100, 100);
        hero.creatureStruct.ReceiveDamage(null, hero.body!.CenterPointPosition.PlusX(side), new DamageBlob(amount), trap: null, default);
        Step();
        const float Seen = 0.1f; // of the width of the screen, beyond its edge
        var rect = Game.screenHitFlasher.Object.Find("flash/colour")!.Get<UIImage>()!.Rect;
        return string.Join(' ', new[] { rect.AnchorMin.X > -Seen ? "west" : "", rect.AnchorMax.X < 1f + Seen ? "east" : "" }.Where(static edge => edge != ""));
    }

    /// <summary>Until they have drunk.</summary>
    [Test]
    public void NewcomersReadWhichKeyHeals()
    {
        var hero = Enter(heroes: 1)[0];
        SetHealth(hero, 0.4f);
        Assert.That(Reads("[Q] Heal"), Is.False, "there is no potion");
        ground.Give(hero, new SimpleItemStruct(new VesselStruct()) { quantity = 2 });
        Step(2);
        Assert.That(Reads("[Q] Heal"));
        hero.body!.requests.quickHealIsDown = true;
        Step(2);
        SetHealth(hero, 0.4f);
        Assert.That(Reads("[Q] Heal"), Is.False);
    }

    [TestCase(1f, 1f, null, TestName = "both are well")]
    [TestCase(0.4f, 1f, "LOW HEALTH", TestName = "one is hurt")]
    [TestCase(0.4f, 0.2f, "ALMOST DEAD", TestName = "both are hurt")]
    [TestCase(1f, 0f, "FALLEN", TestName = "one has fallen")]
    [TestCase(0f, 0f, null, TestName = "nobody is left to be warned")]
    public void Warning(float first, float second, string? words)
    {
        var party = Enter(heroes: 2);
        SetHealth(party[0], first);
        SetHealth(party[1], second);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.EqualTo(words != null));
        if (words != null)
            Assert.That(Reads(words));
        SetHealth(party[0], 1f);
        SetHealth(party[1], 1f);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.False);
    }

    [Test]
    public void WordsAboutHealthAreAsLoudAsTheDanger()
    {
        var hero = Enter(heroes: 1)[0];
        ground.Give(hero, new SimpleItemStruct(new VesselStruct()) { quantity = 2 });
        SetHealth(hero, 0.4f);
        var words = MenuFitsTests.LettersOf(Engine.FindText("LOW HEALTH")!);
        float small = Engine.FindText("LOW HEALTH")!.Rect.PixelBox.Height;
        var health = MenuFitsTests.LettersOf(Engine.FindText($"{hero.creatureStruct.CurrentHealth} / {hero.creatureStruct.MaxHealth}")!);
        Assert.That((words.Min.X > health.Max.X, words.Min.Y < health.Max.Y, words.Max.Y > health.Min.Y), Is.EqualTo((true, true, true)), "beside it");
        Assert.That(Reads("[Q] Heal"));
        Run(seconds: 2.5f);
        Assert.That((Reads("LOW HEALTH"), Reads("[Q] Heal")), Is.EqualTo((true, true)), "as long as it is true");
        float quiet = Engine.FindText("LOW HEALTH")!.Rect.PixelBox.Height;
        SetHealth(hero, 0.2f);
        Step(2);
        Assert.That((Engine.FindText("ALMOST DEAD")!.Rect.PixelBox.Height > 1.2f * small, Reads("[Q] Heal")), Is.EqualTo((true, true)));
        Run(seconds: 2.5f);
        Assert.That(Engine.FindText("ALMOST DEAD")!.Rect.PixelBox.Height, Is.EqualTo(quiet).Within(1f), "two beats, then it is quiet");
        SetHealth(hero, 1f);
        Assert.That(Reads("LOW HEALTH"), Is.False, "he recovers");
    }

    [Test]
    public void WhoFightsOnAfterAGreatFallReadsThatHisHealthIsLow()
    {
        var hero = Enter(heroes: 1)[0];
        SetHealth(hero, 0.4f);
        Game.nameOfFallen.Show("THE GREAT ONE");
        Step(2);
        Assert.That((Reads("THE GREAT ONE"), Reads("LOW HEALTH")), Is.EqualTo((true, false)));
        for (int i = 0; i < 20; i++)
        {
            Game.fightWatch.SeeFlame(hero.body!.CenterPointPosition);
            Step();
        }

        Assert.That(Reads("LOW HEALTH"));
    }

    /// <summary>Whoever has earned something still reads that he is dying, and which key helps.</summary>
    [Test]
    public void NewsAtTheUpperEdgeStandOneBelowTheOther()
    {
        var hero = Enter(heroes: 1)[0];
        ground.Give(hero, new SimpleItemStruct(new VesselStruct()) { quantity = 2 });
        SetHealth(hero, 0.2f);
        Game.achievementBannerCanvas.ShowBannerForTask(Database.list_tasks[0]);
        Run(seconds: 1f);
        Game.bigRoomName.RevealWithRoomName("THE GILT CHAPEL", Color.Black);
        Run(seconds: 0.5f);
        Look("ALMOST DEAD", "THE GILT CHAPEL");
        Assert.That(Reads("[Q] Heal"));
        Game.overlay_stunned.BeginShowingOverlay(timerLineDuration: 5f);
        Run(seconds: 0.5f);
        Look("STUNNED");
        Assert.That(Reads("[Q] Heal"), Is.False, "one alarm at a time");
        Game.overlay_stunned.BeginHidingOverlay();
        Run(seconds: 0.5f);
        Assert.That(Reads("[Q] Heal"));

        void Look(params string[] below)
        {
            var places = below.Prepend(Database.list_tasks[0].Name).Select(words => MenuFitsTests.LettersOf(Engine.FindText(words)!)).ToArray();
            for (int i = 1; i < places.Length; i++)
                Assert.That(places[i].Max.Y, Is.LessThan(places[i - 1].Min.Y), below[i - 1]);
        }
    }

    /// <summary>In a fight it lets him through. Behind a menu nobody moves.</summary>
    [Test]
    public void WhatIsToldBeforeAFoeIsReadInThePause()
    {
        Enter(heroes: 1);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(6f, 1f), allowAI: false);
        Camera.Main!.Object.Position = foe.body!.CenterPointPosition.PlusY(-13f);
        Game.achievementBannerCanvas.ShowBannerForTask(Database.list_tasks[0]);
        Run(seconds: 1f);
        Assert.That(Reads(Database.list_tasks[0].Name), Is.False);
        Database.gameState_usingMiniPauseMenu.AddToStack();
        Run(seconds: 0.5f);
        Assert.That(Reads(Database.list_tasks[0].Name));
    }

    /// <summary>Otherwise it is no news to whoever faces a foe.</summary>
    [Test]
    public void WhoeverChoosesAWeaponReadsAboutItThoughAFoeIsBehind([Values(1, 2)] int heroes)
    {
        Screen.Set(new ScreenMode(1024, 768, 60), fullScreen: false); // beside the displays of two is no room for it
        var hero = Enter(heroes)[0];
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(6f, 1f), allowAI: false);
        hero.HUD!.SetInventoryItem(hero, ForceBool.ForceFalse);
        Step(2);
        var panel = hero.HUD.modifierUIGroup!;
        Camera.Main!.Size = 6f; // no hero stands behind it, too
        Camera.Main.Object.Position += foe.body!.CenterPointPosition - Camera.Main.ToWorld(panel.panel.PixelBox.Centre);
        Run(seconds: 0.5f);
        Assert.That(AlphaOfPanel(), Is.LessThan(0.5f));
        hero.WeaponWheel2.ShowWeaponWheel();
        Run(seconds: 0.5f);
        Assert.That(AlphaOfPanel(), Is.EqualTo(1f));

        float AlphaOfPanel() => panel.Object.Parent!.Get<UIGroup>()!.Alpha;
    }

    [Test]
    public void APanelKnowsItsNumberKeyAfterAnotherWeaponWasSold()
    {
        var hero = Enter(heroes: 1)[0];
        ground.Arm(hero, InventoryItemID.Weapon_Axe, ElementID.Physical);
        ground.Arm(hero, InventoryItemID.Weapon_Scythe, ElementID.Fire);
        var record = hero.creatureStruct;
        var weapons = record.inventoryStruct.GetWeaponStructs_Sorted(
            record.parentNetIDDatabase, hero.player!.playerStruct!.weaponSelectorPrefs.Dynamic_InventorySortBy).ToArray();
        record.AcquireOrEquipInventoryItemStruct(weapons[1], equip: true, transferringFromOtherCreature: false);
        hero.HUD!.SetInventoryItem(hero, ForceBool.ForceFalse);
        Step(2);
        Assert.That(Engine.Texts, Has.Some.Matches("(?i)number key.*2"));
        record.inventoryStruct.RemoveItemNetID(weapons[0].netID, record, equipAdjacentItemIfNeeded: true, removeFromNetIDDatabase: false, out _);
        Step(2);
        Assert.That(Engine.Texts, Has.Some.Matches("(?i)number key.*1"));
    }

    /// <summary>It finds another place than before him. If he comes there, it goes: the corner tells it, too.</summary>
    [Test]
    public void TheNameOfTheRoomAndItsRulesHideNoFoe()
    {
        Enter(heroes: 1);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(6f, 1f), allowAI: false);
        Camera.Main!.Object.Position = foe.body!.CenterPointPosition.PlusY(-11.3f);
        Game.bigRoomName.RevealWithRoomName("THE GILT CHAPEL", Color.Black, [RoomModifierID.Spiky]);
        Run(seconds: 0.5f);
        var letters = MenuFitsTests.LettersOf(Engine.FindText("THE GILT CHAPEL")!);
        var rule = MenuFitsTests.LettersOf(Engine.FindText(RoomModifier.Get(RoomModifierID.Spiky)!.Name)!);
        var behind = Camera.Main.ToPixel(foe.body.CenterPointPosition);
        Assert.That((letters.Contains(behind), rule.Contains(behind)), Is.EqualTo((false, false)));
        Camera.Main.Object.Position += foe.body.CenterPointPosition - Camera.Main.ToWorld(letters.Centre);
        Run(seconds: 2.5f);
        Assert.That(Reads("THE GILT CHAPEL"), Is.False);
    }

    [Test]
    public void TheNameOfTheRoomIsGoneBeforeTheFirstBlow()
    {
        Enter(heroes: 1);
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(6f, 1f), allowAI: false);
        Game.bigRoomName.RevealWithRoomName("THE GILT CHAPEL", Color.Black);
        Run(seconds: 0.2f);
        Assert.That(Reads("THE GILT CHAPEL"));
        foe.ai.StartTell(sendNetworkMessage: false);
        Run(seconds: 0.3f);
        Assert.That(Reads("THE GILT CHAPEL"), Is.False);
    }

    [Test]
    public void WhoeverFightsBeforeAnOfferLeavesThePanelToHisFriend()
    {
        ground = new TrainingGround("####################", "#..................#", "#.h.e............h.#", "####################");
        Camera.Main = Make("camera", new Vector2(18f, 4f), new Camera { Size = 16f }).Get<Camera>();
        foreach (float x in new[] { 2f, 17f })
        {
            ground.AddHero(CreatureBodyID.Catbeast, new Vector2(x, 1f));
            Conjuring.Place(new PedestalStruct(
                new Vector2(x, 1f), new OfferingStruct(x < 9f ? OfferingID.StoneOfDazoviz : OfferingID.ConchShell_Rank1, CurseID.Null, false), default, maskCurse: false));
        }

        ground.AddCreature(CreatureTemplateID.Enemy_Bandit, new Vector2(3f, 1f), allowAI: false);
        Game.AssignPlayerHUDs();
        Run(seconds: 1f);
        Assert.That(Reads(OfferingProfile.Get(OfferingID.ConchShell_Rank1)!.Name));
    }

    [Test]
    public void AnOfferHidesNoFoeWhoWaitsElsewhere()
    {
        ground = new TrainingGround(
            "########################", "#......................#", "#......................#", "#......................#", "#...........e..........#",
            "#...........##.........#", "#..........h...........#", "########################");
        Camera.Main = Make("camera", new Vector2(22f, 4f), new Camera { Size = 9f }).Get<Camera>();
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
        var foe = ground.AddCreature(CreatureTemplateID.Enemy_Bandit, ground.CellOf('e'), allowAI: false);
        Conjuring.Place(new PedestalStruct(ground.CellOf('h'), new OfferingStruct(OfferingID.StoneOfDazoviz, CurseID.Null, false), default, maskCurse: false));
        Game.AssignPlayerHUDs();
        Run(seconds: 1f);
        var offer = Engine.Find("Interface/OfferingPopup/canvas/place/popup")!;
        Assert.That(offer.ActiveInTree);
        Assert.That(offer.Get<UIRect>()!.PixelBox.Contains(Camera.Main!.ToPixel(foe.body!.CenterPointPosition)), Is.False);
    }

    [Test]
    public void ThePauseOfTwoLiesOverNoDisplay()
    {
        Engine.Devices.AttachPad("Anybody's Pad");
        var party = Enter(heroes: 2);
        Game.HandOutInputDevices();
        Game.SystemPlayer!.SetInputDevice(Game.humanPlayers[1].inputDevice); // its keys stand below the menu
        Database.gameState_usingMiniPauseMenu.AddToStack();
        Run(seconds: 0.5f);
        Assert.That(Engine.FindText("Confirm")!.Rect.PixelBox.Min.Y, Is.GreaterThan(((HUD_Singleplayer)party[0].HUD!).TopPixel));
    }

    [Test]
    public void ThePauseOffersToGoOnWhateverWasChosenInTheLastOne()
    {
        Enter(heroes: 1);
        var pause = Game.miniPauseMenu;
        for (int i = 0; i < 2; i++)
        {
            Database.gameState_usingMiniPauseMenu.AddToStack();
            Assert.That(pause.currentButton, Is.SameAs(pause.buttons[0]));
            pause.SetCurrentButton(pause.buttons[^1]);
            pause.CloseMiniPauseMenu(playSoundEffect: false);
        }
    }

    /// <summary>Between the display and the name of the room there may be exactly as much room as it needs.</summary>
    [Test]
    public void TheWarningFindsItsPlaceHoweverTightItIs()
    {
        var banner = new Banner(Game.canvas_room.Rect, Vector2.UnitY, Vector2.Zero, fontSize: 30, height: 58f) { Text = "Player with a long name has fallen" };
        for (float moved = 0f; moved < 200f; moved += 0.37f)
            banner.TryMoveBetween(300f + moved, right: 1103.1f + moved / 7f, below: 56f, largest: 1.22f);
    }

    #endregion

    #region Several players

    [Test]
    public void TwoPlayersHaveTheirDisplaysSideBySide()
    {
        var party = Enter(heroes: 2);
        var huds = party.Select(static hero => (HUD_Singleplayer)hero.HUD!).ToArray();
        Assert.That(huds.Select(static hud => hud.LeftPixel), Is.EqualTo((float[])[588f, 986f]).Within(2f));
        Game.AssignPlayerHUDs(); // the next room
        Assert.That(party.Select(static hero => hero.HUD), Is.EqualTo(huds));
        Assert.That(Game.hud_singleplayer.Object.Active, Is.False);
    }

    [TestCase(1920, 100)]
    [TestCase(1920, 150)]
    [TestCase(1024, 100)]
    [TestCase(1024, 150)]
    [TestCase(3840, 150)]
    public void TheyFitOnEveryScreen(int width, int uiScale)
    {
        var party = Enter(heroes: 2);
        Screen.Set(new ScreenMode(width, width * 3 / 4, 60), fullScreen: false);
        Step(2);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        Step(2);
        var (left, right) = (((HUD_Singleplayer)party[0].HUD!).LeftPixel, ((HUD_Singleplayer)party[1].HUD!).RightPixel);
        Assert.That((left >= 0f, right <= width), Is.EqualTo((true, true)), $"{left} to {right}");
        Assert.That(left, Is.EqualTo(width - right).Within(width * 0.06f));
    }

    [Test]
    public void TheyAreAsLargeOnScreensWithMorePixels()
    {
        var display = (HUD_Singleplayer)Enter(heroes: 2)[0].HUD!;
        var places = new List<Vector2>();
        for (int times = 1; times <= 2; times++)
        {
            Screen.Set(new ScreenMode(1920 * times, 1080 * times, 60), fullScreen: false);
            Step(3);
            places.Add(new Vector2(display.LeftPixel, display.RightPixel) / Screen.Width);
        }

        Assert.That(Vector2.Distance(places[0], places[1]), Is.LessThan(0.002f));
    }

    [Test]
    public void NobodyPaintsOnTheScreensOfOthers()
    {
        var party = Enter(heroes: 2);
        party[1].creatureStruct.ParentPlayerStruct!.name = "<size=900>Ha";
        Step(2);
        Game.canvas_miniWarnings.ShowWarning(MiniWarningType.PlayerWantsToAdvance, party[1].creatureStruct.ParentPlayerStruct!);
        SetHealth(party[1], 0f);
        Assert.That(Engine.All<UIText>()
            .Where(static text => text.Text.Contains("Ha", StringComparison.Ordinal) && text.Text.Contains("size", StringComparison.Ordinal)),
                Has.All.Matches<UIText>(static text => !text!.Text.Contains('<')));
    }

    #endregion

    #region Over the screen

    [Test]
    public void WhatWasCutShortIsShownAgain()
    {
        Enter(heroes: 1);
        var overlay = Game.overlay_stunned;
        overlay.BeginShowingOverlay(timerLineDuration: 5f);
        Run(seconds: 1f);
        Assert.That(overlay.State, Is.EqualTo(OverlayState.Visible));
        overlay.HardResetOverlay();
        overlay.BeginShowingOverlay(timerLineDuration: 5f);
        Run(seconds: 0.2f);
        Assert.That((overlay.State, Reads("STUNNED")), Is.EqualTo((OverlayState.BecomingVisible, true)));
        overlay.BeginHidingOverlay();
        Run(seconds: 1f);
        Assert.That((overlay.State, overlay.Object.Active), Is.EqualTo((OverlayState.Hidden, false)));
    }

    [Test]
    public void WhatAilsAHeroIsSaidOnce([Values(1, 2)] int heroes)
    {
        var hero = Enter(heroes)[0];
        foreach (var debuffID in new[] { DebuffID.Stunned, DebuffID.Poisoned })
            hero.creatureStruct.ApplyDebuff(new DamageProfile_Debuff(debuffID, 3f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
        Run(seconds: 1f);
        var told = Engine.Texts.Select(static text => text.ToUpperInvariant())
            .Where(static text => text.Contains("STUNNED", StringComparison.Ordinal) || text.Contains("POISONED", StringComparison.Ordinal));
        Assert.That(told, Is.EquivalentTo(heroes == 1 ? ["STUNNED", "POISONED"] : new[] { "STUNNED" }), "of two, each has a display with little room");
    }

    /// <summary>Twenty blows a second fall on and around them, while they jump about.</summary>
    [TestCase(1), TestCase(2)]
    public void NothingIsWrittenOnHeroes(int heroes)
    {
        var party = Enter(heroes);
        Screen.Set(new ScreenMode(1280, 720, 60), fullScreen: false);
        int written = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            var body = party[frame / 3 % heroes].body!;
            if (frame % 3 == 0)
            {
                var blow = body.CenterPointPosition + new Vector2(frame % 7 - 3f, frame % 5 - 2f) * 0.5f;
                if (frame % 2 == 0)
                    Game.ShowFloatingNumber(blow, "creatureReceivedHealing", '+', (uint)frame);
                else
                    Game.ShowFloatingNumber(blow, "heroReceivedDamage", '-', (uint)frame, body.CreatureNetID, body);
            }

            if (frame % 40 == 0)
                body.thisRigidbody.Velocity = new Vector2(frame % 3 * 4f - 4f, 9f);
            Step();
            foreach (var text in Game.floatingTextFactory.currentFloatingTexts)
            {
                written++;
                var words = text.Object.Get<UIText>()!;
                var half = new Vector2(words.PreferredWidth, words.FontSize * 0.7f) * 0.5f * text.Object.LocalScale.X;
                foreach (var hero in party)
                {
                    var bounds = hero.body!.ColliderBounds;
                    bool isHidden = text.Object.Get<UIGroup>()!.Alpha > 0.9f &&
                        new Box(text.Object.Position - half, text.Object.Position + half)
                            .Overlaps(new Box(Camera.Main!.ToPixel(bounds.Min), Camera.Main.ToPixel(bounds.Max)));
                    Assert.That(isHidden, Is.False, $"by {words.Text} in frame {frame}");
                }
            }
        }

        Assert.That(written / 600f, Is.GreaterThan(2f), "and yet it can be read");
    }

    [Test]
    public void WhatHelpsAHeroIsNamedUntilItEnds()
    {
        var hero = Enter(heroes: 1)[0];
        Give(DebuffID.Haste, seconds: 2f);
        Give(DebuffID.DoubleDamage, seconds: -1f);
        Assert.That((Reads("Haste"), Reads("Double Damage")), Is.EqualTo((true, true)));
        Run(seconds: 2.5f);
        Assert.That((Reads("Haste"), Reads("Double Damage")), Is.EqualTo((false, true)));
        hero.HUD!.SoftReset(); // the next run
        Assert.That(Reads("Double Damage"), Is.False);

        void Give(DebuffID debuffID, float seconds)
        {
            hero.creatureStruct.ApplyDebuff(
                new DamageProfile_Debuff(debuffID, seconds), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
            Step(2);
        }
    }

    [Test]
    public void PoisonIsSeenForAsLongAsItLasts([Values(1, 2)] int heroes)
    {
        var hero = Enter(heroes)[0];
        var record = hero.creatureStruct;
        record.ApplyDebuff(DamageProfile_Debuff.CreateDamageProfileForPoison(1), beingAppliedForFirstTime: true, InventoryItemID.Weapon_Axe, tellServer: false);
        Step(2);
        uint before = record.CurrentHealth;
        float Lost() => hero.HUD!.HealthLiquid!.lost.Width / hero.HUD.healthbarMaxWidth * record.MaxHealth;
        Assert.That(Lost(), Is.EqualTo(4f).Within(0.1f), "all that it will take");
        Engine.RunUntil(() => record.CurrentHealth < before, withinSeconds: 3f);
        Assert.That(Lost(), Is.EqualTo(3f).Within(0.1f));
        Assert.That((hero.HUD!.HealthLiquid!.IsPoison, hero.player!.PoisonOverlay!.IsHidden), Is.EqualTo((true, false)));
        Engine.RunUntil(() => hero.creatureStruct.debuffs.Count == 0, withinSeconds: 60f);
        Run(seconds: 1f);
        Assert.That((hero.HUD.HealthLiquid.IsPoison, hero.player.PoisonOverlay.IsHidden), Is.EqualTo((false, true)));
    }

    #endregion
}
