/*
 * Plays one real game against the server together with a scripted friend and checks that both
 * machines agree on what scenes, items, deaths and lost connections bring. Here is the run as the
 * player's game knows it, There the server's copy; Compare sets them against each other. A test
 * calls Meet first, usually GoOn to reach the first room, then acts through keys or through
 * messages in the friend's name, and lets time pass with Play or PlayUntil before it looks. Where
 * the leader matters, a test runs once with the player as captain and once with the friend.
 */
namespace Cindervale.Tests;

/// <summary>What scenes bring is decided once, and is the same for everybody, whether he saw them to their end or not.</summary>
public sealed class TogetherTests : PartyTest
{
    /// <summary>Every other one is seen to its end, the others are skipped.</summary>
    [TestCase(true), TestCase(false)]
    public void EveryBargainHolds(bool isCaptain)
    {
        Meet(isCaptain);
        // The last bloats are too much for somebody who never learned anything, and death ends what holds for one room.
        Game.cheats.nullifyAllDamage.isEnabled = true;
        GoOn();
        foreach (var (i, offering) in OfferingProfile.All.Index())
        {
            TestContext.Out.WriteLine($"Room {There.CurrentRoomNumber}: {offering.offeringID}");
            bool heals = offering.offeringID is OfferingID.HeartPiece_Small or OfferingID.HeartPiece_Large or OfferingID.Faerie;
            // Both heroes lose 2 health before an offering that heals, or there would be nothing
            // to see; for other offerings the array is empty and nobody is hurt.
            foreach (bool isFriend in heals ? [true, false] : Array.Empty<bool>())
                Say(isFriend, Network.message_dealDamageToCreature, new(isFriend ? friend.Hero.netID : hero, 2, 0f, Place));
            // Offerings and curses are paired by position, the first with the first, and once the
            // curses run out the remaining offerings come with the default.
            Watch(ScriptedSequenceID.ActivatePedestalOffering, Present(offering.offeringID, i < Curse.All.Length ? Curse.All[i].ID : default).netID);
            if (i % 2 == 0)
                ReadToEnd();
            else
                WatchScenes();
            if (offering.healPlayersUponAcceptance)
                friend.Say(Network.message_healCreature, new(friend.Hero.netID, 1000, (byte)HealingType.Default)); // each machine speaks for its own hero
            // An offering that skips rooms moves the party, so its outcome is compared only after
            // GoOn below.
            if (offering.NumberOfRoomsToSkip == 0)
                Compare();
            if (offering.debuffToGrant != DebuffID.Null)
            {
                // Noted before the line is lost: what he gets back from the server on his return
                // must be the same set of buffs.
                string promised = Buffs;
                LoseLine(5f);
                ComeBack();
                Assert.That(Buffs, Is.EqualTo(promised), "after he was away");
            }

            GoOn(); // nobody has taken the key along
            Compare();
        }

        // Agreement alone is not enough; the log must also show that nothing was refused or
        // damaged along the way.
        Assert.That(Engine.Messages.Select(static message => message.Text), Has.None.Contains("is refused").And.None.Contains("is damaged"));
    }

    /// <summary>
    /// Drinks the potions one by one, then receives the blessings one by one, and compares both
    /// machines after each.
    /// </summary>
    [TestCase(true), TestCase(false)]
    public void EveryPotionAndBlessingDoesTheSameForEverybody(bool isCaptain)
    {
        Meet(isCaptain);
        GoOn();
        // Chosen by the order of the enum: a value placed before MothersMilk_TempHealthRegen is
        // not tested.
        foreach (var what in Enum.GetValues<VesselExtensionID>().Where(static what => what >= VesselExtensionID.MothersMilk_TempHealthRegen))
        {
            TestContext.Out.WriteLine(what);
            // Done as the server: the potion enters its records, is told to the players and is
            // given to its copy of the hero. Both sides must own it before he drinks.
            OtherMachine.Do(() =>
            {
                var potion = new SimpleItemStruct(new VesselStruct(VesselIntensity.Strong, what, There.seedFactory_itemRolling));
                There.netIDDatabase.InsertNewStruct(potion, NetIDType.Master);
                server.Games.Single().Tell(Network.message_giveItemToCreature, new(hero, potion));
                There.netIDDatabase.GetCreatureStruct(hero)!.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
            });
            // After the potion has arrived and right before he drinks, so that no time is left for
            // the wound to close.
            BeHurt();
            ((SimpleItemStruct)Hero.inventoryStruct.GetAllInventoryItemStructs(
                Here.netIDDatabase).Find(item => item is SimpleItemStruct { vesselStruct: { } vessel } && vessel.extensionID == what)!).ConsumeVessel();
            Compare();
        }

        // One kitten serves for all blessings; the first that the server knows is taken, and First
        // throws if there is none.
        var kitten = There.netIDDatabase.creatureStructs.Values.First(static creature => creature.IsKitten).netID;
        foreach (var blessing in Blessing.All)
        {
            TestContext.Out.WriteLine(blessing.ID);
            // Written into both runs by hand, because no message tells the change; otherwise each
            // machine would grant a different blessing.
            foreach (var run in new[] { There, Here })
                run.netIDDatabase.GetCreatureStruct(kitten)!.blessingIDToGrant = blessing.ID;
            BeHurt();
            // Said by whoever leads, so the friend speaks when he is the captain.
            Say(FriendLeads, Network.message_grantBlessing, new(kitten));
            Compare();
        }

        void BeHurt()
        {
            Play(0.6f); // the server measures them now and then, and whoever is hale by its word is so at once
            // Each side reports its own wound of 3: the player's through his game, the friend's as
            // a message.
            Hero.ReceiveDamage(null, default, new DamageBlob(3, InventoryItemID.Weapon_Axe), null, default);
            friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, 3, 0f, friend.Hero.CurrentBodyWorldPosition));
            Play(0.5f);
            // Guards the test itself: with a hero at full health, a potion or blessing that heals
            // would prove nothing.
            Assert.That(new[] { Hero, friend.Hero }, Has.All.Matches<CreatureStruct>(static record => record!.IsMissingHealth));
        }
    }

    /// <summary>
    /// The second press comes before the server can have answered the first. It must neither throw
    /// again nor turn into a stroke.
    /// </summary>
    [Test]
    public void WhoeverPressesTwiceOnASlowLineThrowsTheKeyOnceAndStrikesNobody()
    {
        Meet(isCaptain: false);
        TakeKey(byFriend: false);
        // What the line picks up while it is cut is dropped, not delayed, so the key can fly on
        // the server only if the game repeats itself afterwards.
        line.IsCut = true;
        Tap(KeyCode.Left);
        Tap(KeyCode.Left);
        line.IsCut = false;
        PlayUntil(() => !There.netIDDatabase.GetCreatureStruct(hero)!.holdingImportantGibNetID.HasValue, "the key flies");
        Play(0.5f);
        // The friend would have heard of a stroke; an empty list shows that the second press was
        // not taken for one.
        Assert.That(friend.Heard(Network.message_setCreatureAttackState), Is.Empty);
    }

    /// <summary>A scythe takes him across half the screen within a quarter of a second.</summary>
    [Test]
    public void WhoeverJumpsInAFastLeapJumpsForEverybody()
    {
        Meet(isCaptain: false);
        // At 60 units a second he covers 15 in a quarter of a second, so he is far from where the
        // server last saw him when he jumps.
        Hero.creature!.body!.thisRigidbody.Velocity = new Vector2(60f, 0f);
        Tap(KeyCode.Space);
        // Exactly one: the jump is neither refused for the distance nor told twice.
        Assert.That(friend.Heard(Network.message_makeCreatureJump), Has.Count.EqualTo(1));
    }

    /// <summary>
    /// One stroke and one jump must still be counted once each after he was away: not lost, and not
    /// added a second time.
    /// </summary>
    [Test]
    public void HisJournalKnowsWhatHeDidBeforeHeWasAway()
    {
        Meet(isCaptain: false);
        GoOn();
        Tap(KeyCode.Left);
        Tap(KeyCode.Space);
        // Time for the journal to be passed on before the line goes.
        Play(3f);
        var (strokes, leaps) = Deeds();
        Assert.That((strokes, leaps), Is.EqualTo((1, 1)));
        LoseLine(5f);
        ComeBack();
        Assert.That(Deeds(), Is.EqualTo((strokes, leaps)));

        // The pattern "is var" matches whatever it gets; it only gives the page a name within the
        // expression.
        static (uint, uint) Deeds() => Hero.Journal.GetPage(Here.CurrentRoomNumber) is var page ? (page.attacksLaunched, page.jumpCount) : default;
    }

    /// <summary>
    /// Asks for the list twice through the game's own menu action: none before the first run, one
    /// after the player and his friend have both left it.
    /// </summary>
    [Test]
    public void TheListOfKeptRunsKnowsTheOneThatWasJustLeft()
    {
        var list = Database.gameState_retrievingOnlineCoopSavedGames;
        // Points the menu at the test's line, which passes everything on to the server.
        Network.Global.SetPendingServerStruct(RelayServerStruct.FromText($"127.0.0.1:{line.Port}"));
        Assert.That(Look(), Is.Zero);
        Meet(isCaptain: true);
        GoOn();
        friend.Leave();
        CloseGame();
        PlayUntil(static () => Game.GameState == Database.gameState_showingTitleScreen, "the title");
        Assert.That(Look(), Is.EqualTo(1));

        int Look()
        {
            // The action puts the retrieving state on the stack, and that state leaves it when the
            // answer is in; only then is the count read.
            new Action_OnlineCoop_EnterCategoryToSelectSavedGame().ExecuteAction();
            PlayUntil(() => !list.IsOnStack, "the list");
            return list.gameStructByteArrays.Count;
        }
    }

    /// <summary>
    /// The scene has begun but the blessing is not yet granted when the captain's game closes. The
    /// server has to finish it without him.
    /// </summary>
    [Test]
    public void AKittenGivesItsBlessingAlsoIfTheCaptainGoes()
    {
        Meet(isCaptain: true);
        // Walks on until the server counts room 5, where the test expects to find a kitten.
        while (There.CurrentRoomNumber < 5)
            GoOn();
        var blessing = There.netIDDatabase.GetCreatureStruct(Kitten)!.blessingIDToGrant;
        Watch(ScriptedSequenceID.RescueKittenAndReceiveBlessing, Kitten);
        // Checked before he goes, or the last assertion could pass on a blessing given earlier.
        Assert.That(There.PlayersHaveReceivedBlessing(blessing), Is.False);
        CloseGame();
        Play(1f);
        Assert.That(There.PlayersHaveReceivedBlessing(blessing));
    }

    /// <summary>Two friends press at the same moment, each at his pedestal.</summary>
    [Test]
    public void TwoBargainsAtOnceBothHold([Values] bool isCaptain)
    {
        Meet(isCaptain);
        GoOn();
        OfferingID[] offerings = [OfferingID.SpikedBoots, OfferingID.StoneOfDazoviz];
        // ToList sets up both pedestals before the first message. A lazy sequence would set up the
        // second only after the first scene had been asked for, and the requests would no longer
        // come together.
        foreach (var pedestal in offerings.Select(offering => Present(offering)).ToList())
        {
            friend.Say(Network.message_manageCutscene,
                new(friend.Player, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        }

        PlayUntil(static () => Game.cutscene.IsActive, "the scene begins");
        ReadToEnd();
        Compare();
        // Haste must be the only buff, and no foe may be left in the room: between them the two
        // checks show that both bargains took effect.
        Assert.That(Buffs, Is.EqualTo($"{DebuffID.Haste}"));
        Assert.That(Here.netIDDatabase.GetCreatureStructsForDungeonRoom(Here.currentDungeonRoomNetID),
            Has.None.Matches<CreatureStruct>(static foe => foe!.factionID == FactionID.Dark));
        // The party must also still be able to leave.
        GoOn();
    }

    /// <summary>His machine stood still for some seconds, and the others have gone on to the next line.</summary>
    [Test]
    public void WhatTheCaptainSaysTooLateHurriesNobody()
    {
        Meet(isCaptain: false);
        GoOn();
        Bargain(OfferingID.SpikedBoots);
        // The first line is fully shown, then the next begins without any word from the captain.
        PlayUntil(static () => Game.dialogueBox.state == DialogueBoxState.WaitingForUserInput, "the first line");
        PlayUntil(static () => Game.dialogueBox.state == DialogueBoxState.ShowingSentence, "the second line");
        // This one belongs to the first line, which is already over here, so the second goes on
        // being written. The next call is for the second line and completes it.
        Hurry();
        Assert.That(Game.dialogueBox.state, Is.EqualTo(DialogueBoxState.ShowingSentence));
        Hurry();
        Assert.That(Game.dialogueBox.state, Is.EqualTo(DialogueBoxState.WaitingForUserInput));
    }

    /// <summary>
    /// Speaks as the captain's machine does when he presses a key during a dialogue; the action
    /// needs no scene and no pedestal, so those stay at their defaults.
    /// </summary>
    private void Hurry() => Say(
        byFriend: true, Network.message_manageCutscene, new(friend.Player, (byte)NetworkCutsceneAction.HurryDialogue, default, default, default));

    /// <summary>He came in by it a moment ago, and gives way to a friend who always stands where he stands.</summary>
    [Test]
    public void NobodyIsCrowdedOutOfTheRoom()
    {
        Meet(isCaptain: true);
        GoOn();
        // Without foes, only the friend can push him.
        Slay();
        // For 100 * 0.1 = 10 seconds the friend is put on the spot where the player stands at that
        // moment, so giving way does not shake him off.
        for (int i = 0; i < 100; i++)
        {
            friend.Say(Network.message_setCreaturePosition, new(friend.Hero.netID, Place));
            Play(0.1f);
        }

        Assert.That((There.CurrentRoomNumber, IsPlaying), Is.EqualTo((First, true)));
        // Being in the room is not enough; he must not have come to rest on a spot that leads out.
        Assert.That(Game.dungeonRoom.LeadsOut(Place), Is.False);
    }

    /// <summary>The storm carried them past a closed door. Whoever comes back for what lies there finds himself behind it, without its key.</summary>
    [Test]
    public void WhoeverWalksBackFromWhereAConchLedMayGoOnAgain()
    {
        Meet(isCaptain: true);
        GoOn();
        Bargain(OfferingID.ConchShell_Rank1);
        WatchScenes();
        // The room is reached by the storm, so the first room's door was never opened with its
        // key.
        PlayUntil(() => There.CurrentRoomNumber == First + 1 && IsPlaying, "the storm carries them on");
        LeaveBy(There.netIDDatabase.GetDungeonRoomObjectStructForRoom(There.currentDungeonRoomNetID, DungeonRoomObjectID.CorridorWest)!);
        // Both copies must be back, since the server may change rooms before his game has
        // followed.
        PlayUntil(() => There.CurrentRoomNumber == First && Here.CurrentRoomNumber == First && IsPlaying, "they are back");
        // No key is fetched and no door opened before this: the way on must be free as it is.
        LeaveRoom();
        PlayUntil(() => There.CurrentRoomNumber == First + 1 && IsPlaying, "they go on");
    }

    /// <summary>The friend who sees it goes before its end, or has to see everything anew.</summary>
    [Test]
    public void AStormCarriesThePartyOnAlsoIfNobodySeesItsEnd([Values] bool isFriendGone)
    {
        Meet(isCaptain: false);
        GoOn();
        // He is cut off before the scene begins, so the friend is the only one who could report
        // its end.
        LoseLine(10f);
        var pedestal = Present(OfferingID.ConchShell_Rank1);
        friend.Say(Network.message_manageCutscene, new(
            friend.Player, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        ComeBack();
        // He is back in the old room and sees no scene, so his game will not report an end either.
        Assert.That((Here.CurrentRoomNumber, Game.cutscene.IsActive), Is.EqualTo((First, false)));
        // Either way nobody is left who watches: the friend goes, or asks for the whole run anew.
        // The server must move the party by itself.
        if (isFriendGone)
            friend.Leave();
        else
            friend.Say(Network.message_syncGameStruct, new(friend.Player));
        PlayUntil(static () => Here.CurrentRoomNumber == First + 1 && IsPlaying, "he is in the next room");
        Compare();
    }

    /// <summary>
    /// Ways to take the keys from him while he walks. The names become the test cases, and an
    /// action leaves its interruption in force when it returns.
    /// </summary>
    private static readonly Dictionary<string, Action<TogetherTests>> interruptions = new()
    {
        ["choosing a weapon"] = static it => it.Hold(KeyCode.LeftShift),
        ["in the menu"] = static it => it.Tap(KeyCode.Escape),
        ["in the chat"] = static it => it.Tap(KeyCode.Y),
        ["in another window"] = static it => { it.Engine.Window.HasFocus = false; it.Play(0.5f); },
        ["in a scene"] = static it => it.Bargain(OfferingID.SpikedBoots),
        ["stunned"] = static it =>
        {
            Hero.ApplyDebuff(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: true);
            it.Play(0.3f);
        },
    };

    private static IEnumerable<string> Interruptions => interruptions.Keys;

    /// <summary>Whatever comes between him and his keys, friends see him where he is and as he stands there: foes go for the place where he is seen.</summary>
    [TestCaseSource(nameof(Interruptions))]
    public void FriendsSeeWhatHeDoes(string interruption)
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        Hold(KeyCode.Right);
        Hold(KeyCode.D);
        // Makes sure that the interruption finds him walking and that his friend knows it.
        Assert.That(friend.Heard(Network.message_setCreatureMovementState)[^1].C, Is.EqualTo(Direction.East));
        interruptions[interruption](this);
        var place = Place;
        Play(0.3f);
        // Measured, not assumed: some interruptions may stop him and others not. If he moved less
        // than 0.01 in 0.3 seconds, the last direction told must be None; if he moved on, it must
        // be another.
        bool stands = Vector2.Distance(place, Place) < 0.01f;
        Assert.That(friend.Heard(Network.message_setCreatureMovementState)[^1].C == Direction.None, Is.EqualTo(stands), "walking");
        // The same rule for the shield: the last word that the friend heard must match how the
        // hero really stands.
        Assert.That(friend.Heard(Network.message_setShieldState)[^1].B == ShieldState.Raised, Is.EqualTo(Hero.creature!.ShieldIsRaised), "shield");
    }

    /// <summary>He jumped and let go of the key, and came down on another side of a corner than for his friends.</summary>
    [Test]
    public void FriendsLearnWhereHeCameToRest()
    {
        Meet(isCaptain: true);
        GoOn();
        Slay();
        // Shifts the body by one unit without key or message, so only a later report of his
        // position can bring it to the friend.
        Hero.creature!.body!.Object.Position += new Vector2(1f, 0f);
        Play(3f);
        // The last report counts; earlier ones may still name the old place.
        var told = friend.Heard(Network.message_setCreaturePosition)[^1].B;
        Assert.That(Vector2.Distance(told, Hero.creature.body.Object.Position), Is.LessThan(0.01f));
    }

    /// <summary>
    /// Things that open in front of the game and take the keys. They are opened directly, without
    /// the way through the menus.
    /// </summary>
    private static readonly Dictionary<string, System.Action> windows = new()
    {
        ["a page of the menu"] = static () => Game.canvasMenu.ShowInventoryOf(Game.activeHumanPlayers[0]),
        ["a report"] = static () => new Action_FeedbackWindow_Show().ExecuteAction(),
        ["the board of names"] =
            static () => Game.scrollableAlertBox.ShowSplashBox(playSoundEffect: false, newRevealSlowly: false, SplashBoxMode.BackerSignScrawl),
        ["a question for a key"] = static () =>
            new Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding(Game.activeHumanPlayers[0].keyboardProfile!.keyCodeBindings[0]).ExecuteAction(),
        ["a question for a button"] = static () => Database.gameState_listeningForControllerButton.PrepAndAddToStack(
            Game.activeHumanPlayers[0], Game.activeHumanPlayers[0].controllerProfile!.GetControllerButtonBinding(InputActionID.Creature_Attack)!),
        ["the controls for fingers"] = static () => Database.gameState_usingTouchscreenConfigurator.AddToStack(),
        ["a name"] = static () => Game.inputPrompt.ShowPromptForCustomString(Game.customString_couchCoopPlayerName),
    };

    private static IEnumerable<string> Windows => windows.Keys;

    /// <summary>Friends begin a scene, or are dead, while he is busy with something that takes all keys.</summary>
    [TestCaseSource(nameof(Windows))]
    public void NothingStandsBeforeAScene(string window)
    {
        // One of the windows reads the player's controller profile, so a pad is there before the
        // game begins.
        Engine.Devices.AttachPad("Pad");
        Meet(isCaptain: true);
        GoOn();
        Open(inFrontOf: Database.gameState_rompingThroughDungeon);
        Bargain(OfferingID.HeartPiece_Small);
        // Two states are left, the scene on top of one other: the window has been closed, not just
        // covered.
        Assert.That((Game.GameState, Game.TotalGameStatesInStack), Is.EqualTo((Database.gameState_showingCutscene, 2)), Game.GameStatesAsString);
        ReadToEnd();
        // Opened a second time, since the scene has closed the first, now to see the end of the
        // run clear it away.
        Open(inFrontOf: Database.gameState_rompingThroughDungeon);
        Fall(friendToo: true);
        Assert.That((Game.GameState, Game.canvasMenu.IsActive), Is.EqualTo((Database.gameState_gameOverScreen, false)), Game.GameStatesAsString);

        void Open(GameState inFrontOf)
        {
            // Checks that something really took the top of the stack; otherwise the test would
            // pass without a window.
            windows[window]();
            Play(1f);
            Assert.That(Game.GameState, Is.Not.EqualTo(inFrontOf));
        }
    }

    /// <summary>Low on health he presses for the offering that heals, and falls before its scene has begun.</summary>
    [Test]
    public void ASceneEndsWithTheRun([Values] bool isCaptain)
    {
        Meet(isCaptain);
        GoOn();
        Slay();
        var pedestal = Present(OfferingID.HeartPiece_Small);
        // With the friend down already, the player's own fall ends the run.
        friend.Fall();
        Play(1f);
        // Asks the server directly, so that the request is on its way before he falls and the
        // answer comes to a dead hero.
        Network.message_manageCutscene.SendToServer(new(
            Hero.parentPlayerNetID, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        Fall(friendToo: false);
        // Long enough for a scene that was still to come to show itself over the final screen.
        Play(4f);
        Assert.That((Game.GameState, Game.cutscene.IsActive), Is.EqualTo((Database.gameState_gameOverScreen, false)), Game.GameStatesAsString);
        BeginAgainIfOver();
        PlayUntil(static () => IsPlaying, "the next run");
        // Being in the next run is not enough: he must also be able to move, which a leftover
        // scene would prevent.
        Walk();
    }

    /// <summary>Whoever leads may have come too late to see it, or somebody begins it as the others leave.</summary>
    [Test]
    public void NoSceneOutlastsItsRoom([Values] bool byWaypoint, [Values] bool isLate)
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        OpenDoor();
        var pedestal = Present(OfferingID.Mushroom_Green);
        // Looked up while the party is still in the first room, since the corridor is found
        // through the current room.
        DungeonRoomObjectStruct gate = byWaypoint ? There.netIDDatabase.GetWaypointStructForRoomNumber(First)!
            : There.netIDDatabase.GetEasternCorridorStructForDungeonRoom(There.currentDungeonRoomNetID)!;
        // If late, the party is leaving when the scene is asked for; otherwise the scene is asked
        // for first and the party leaves during it.
        if (isLate)
            LeaveBy(gate);
        friend.Say(Network.message_manageCutscene, new(
            friend.Player, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        if (!isLate)
            LeaveBy(gate);
        // The waypoint and the corridor need not lead to the same room, so the test only wants
        // both machines in one that is not the first.
        PlayUntil(() => Here.CurrentRoomNumber != First && Here.CurrentRoomNumber == There.CurrentRoomNumber && IsPlaying, "they are there");
        Walk();
        Compare();
    }

    /// <summary>The server has filled his health a moment before it hears of the blow that took the last of it here.</summary>
    [Test]
    public void WhoeverIsStruckDownAsHeReachesALevelStands(
        [Values("", "a friend falls", "a friend has just fallen", "the party goes on")] string meanwhile)
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        OpenDoor();
        // Set in both copies: one more soul brings the next level, and a blow of 3 takes exactly
        // the health that is left.
        foreach (var record in new[] { There.netIDDatabase.GetCreatureStruct(hero)!, Hero })
            (record.CurrentHealth, record.Souls) = (3, record.MaxSouls - 1);
        Play(1f);
        // The friend falls only after he has been given the whole run anew, so his own copy still
        // shows the friend alive when he himself is struck.
        if (meanwhile == "a friend has just fallen")
        {
            Database.gameState_resyncOnlineGameStruct.BeginIfPossible(); // since then, the server has told nobody's health
            Play(1f);
            PlayUntil(static () => IsPlaying, "he sees the room");
            friend.Fall();
            PlayUntil(() => !friend.Hero.IsAlive, "only the server knows it");
        }

        // The order makes the case: the soul goes to the server, which raises his level, while his
        // own game takes the blow and lets him fall.
        Network.message_increaseSoulsForCreature.SendToServer(new(hero, 1));
        Hero.ReceiveDamage(null, default, new DamageBlob(3, InventoryItemID.Weapon_Axe), null, default);
        // He must really be down here first, or standing up later would mean nothing.
        Assert.That(Hero.IsAlive, Is.False);
        if (meanwhile == "a friend falls")
            friend.Fall();
        else if (meanwhile == "the party goes on")
            LeaveRoom();
        Play(1.5f);
        PlayUntil(static () => IsPlaying, "he sees the room");
        // The angle is checked too, because a hero can be alive in the records while his body
        // still lies on the ground.
        Assert.That((Hero.IsAlive, Hero.creature!.body!.Object.LocalAngle), Is.EqualTo((true, 0f)));
        Assert.That(Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!.creature.Exists(), "Somebody must be there to be helped up.");
    }

    /// <summary>He reaches for it as the captain leads on.</summary>
    [Test]
    public void NobodyTakesAKeyAlong()
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        // Taken from the server's records, because the server decides who holds the key.
        var key = There.netIDDatabase.GetGibStructForRoom(There.currentDungeonRoomNetID, GibID.Key_Yellow)!;
        // The journey has begun when he reaches for the key, so his message meets a party that is
        // already leaving.
        Travel();
        Say(byFriend: false, Network.message_pickUpTemporaryItem, new(hero, key.netID));
        PlayUntil(static () => Here.CurrentRoomNumber == Home && IsPlaying, "they are at home");
        Assert.That(key.IsBeingHeld, Is.False);
        Compare();
    }

    /// <summary>The party went on by itself while the scene began. Back in that room, it may strike other bargains.</summary>
    [Test]
    public void AConchIsSilentOnceThePartyHasLeftIt()
    {
        Meet(isCaptain: false);
        GoOn();
        Slay();
        // The party must be able to leave on foot, before the storm would carry it.
        OpenDoor();
        var pedestal = Present(OfferingID.ConchShell_Rank1);
        friend.Say(Network.message_manageCutscene, new(
            friend.Player, (byte)NetworkCutsceneAction.StartCutscene, (ushort)ScriptedSequenceID.ActivatePedestalOffering, pedestal.netID, default));
        LeaveBy(There.netIDDatabase.GetEasternCorridorStructForDungeonRoom(There.currentDungeonRoomNetID)!);
        PlayUntil(() => Here.CurrentRoomNumber == First + 1 && IsPlaying, "they are there");
        // Back through the corridor that does not head east, into the room where the scene was
        // begun.
        LeaveBy(There.netIDDatabase.GetDungeonRoomObjectStructsForRoom(There.currentDungeonRoomNetID)
            .OfType<CorridorStruct>().First(static way => !way.HeadsEast));
        PlayUntil(() => Here.CurrentRoomNumber == First && IsPlaying, "they are back");
        // If the server still waited for the conch here, the old scene would stand in the way of
        // another bargain.
        Assert.That(server.Games.Single().HearsConch, Is.False);
    }

    /// <summary>The server may hear of the last blow when the party is already between two rooms.</summary>
    [Test]
    public void NobodyIsAskedBackIntoARunThatEndedOnTheWay()
    {
        Meet(isCaptain: true);
        GoOn();
        // The run is first remembered, so that finding nothing at the end means it was forgotten
        // and was not missing from the start.
        Assert.That(App.Global.options.LastOnlineGame, Is.Not.Null);
        Slay();
        // Stops halfway: the old room is left and the new one not yet loaded when both fall.
        LeaveRoom(upTo: DungeonRoomTransitionerState.WaitingForRoomToLoad);
        Fall(friendToo: true);
        PlayUntil(static () => Game.GameState == Database.gameState_gameOverScreen, "the end");
        Assert.That(App.Global.options.LastOnlineGame, Is.Null);
    }

    /// <summary>The best times are those of reaching a room, not of the end of the run in it.</summary>
    [Test]
    public void TheWayToTheSixtiethRoomIsTimed()
    {
        (Makers.WebService, Engine.Network.Answer) = ("http://127.0.0.1:1", static (_, _) => throw new System.Net.Http.HttpRequestException());
        Meet(isCaptain: true);
        GoOn();
        // Puts both copies one room before the goal, so that the next GoOn reaches it without
        // playing all the others.
        foreach (var run in new[] { There, Here })
            run.CurrentDungeonRoomStruct!.roomNumber = LeaderboardEntrySubmitter.SpeedrunRoom - 1;
        Play(5f);
        GoOn();
        // Read on arrival. The five seconds played after it separate this time from that of the
        // run's end.
        float seconds = There.TotalSecondsPlayed;
        Play(5f);
        Fall(friendToo: true);
        Makers.WebService = "";
        // Requests to the web service throw, so the entries are still pending and can be read. The
        // race comes first, then the entry for the run as a whole, which has no target room.
        Assert.That(
            Game.account.pendingLeaderboardSubmissions.Select(static entry => (entry.leaderboard.attackMode, (int)entry.leaderboard.roomTarget)),
            Is.EqualTo(new[] { (LeaderboardAttackMode.TimeAttack, LeaderboardEntrySubmitter.SpeedrunRoom), (LeaderboardAttackMode.RoomAttack, 0) }));
        var race = Game.account.pendingLeaderboardSubmissions[0];
        // The tolerance of 2 seconds is less than the 5 played since, so the time of the end would
        // fail here.
        Assert.That(race.score, Is.EqualTo(seconds).Within(2f));
        Assert.That(GameStruct.NewFromUncompressedBytes(race.savedGameBytes)!.highestRoomNumberReached, Is.EqualTo(LeaderboardEntrySubmitter.SpeedrunRoom),
            "Or nobody believes it.");
    }

    [Test]
    public void HeChoosesWeaponsAsHeLikesInEveryRun()
    {
        // Set before the run begins, since a new run takes its first layout from the options;
        // nothing is written to disk.
        App.Global.options.weaponSelector_layout.SetValue(WeaponSelectorLayoutID.Radial, saveToDisk: false);
        Meet(isCaptain: false);
        GoOn();
        Assert.That(Layouts, Is.EqualTo((WeaponSelectorLayoutID.Radial, WeaponSelectorLayoutID.Radial)));
        // From here the run differs from the options, which still say Radial. After his return
        // Grid must stand on both sides, or the options have overwritten his choice.
        Hero.ParentPlayerStruct!.weaponSelectorPrefs.SetLayoutID(WeaponSelectorLayoutID.Grid, tellServerIfNeeded: true);
        Play(0.5f);
        LoseLine(5f);
        ComeBack();
        Assert.That(Layouts, Is.EqualTo((WeaponSelectorLayoutID.Grid, WeaponSelectorLayoutID.Grid)));
    }

    /// <summary>Here, and on the server.</summary>
    private (WeaponSelectorLayoutID Here, WeaponSelectorLayoutID There) Layouts =>
        (Hero.ParentPlayerStruct!.weaponSelectorPrefs.LayoutID, There.netIDDatabase.GetCreatureStruct(hero)!.ParentPlayerStruct!.weaponSelectorPrefs.LayoutID);

    /// <summary>On the small panel of a friend one sees from the corner of one's eye what is being done to him.</summary>
    [Test]
    public void AFriendsPanelShowsWhatHappensToHim()
    {
        Meet(isCaptain: true);
        GoOn();
        // The friend as the player's game knows him; the panel under test hangs on this record.
        var friendHere = Here.netIDDatabase.GetCreatureStruct(friend.Hero.netID)!;
        friend.Say(Network.message_dealDamageToCreature, new(friend.Hero.netID, 4, 0f, friend.Hero.CurrentBodyWorldPosition));
        Play(0.2f);
        Assert.That((Lit(), friendHere.HUD!.DamageBar!.Enabled), Is.EqualTo(("red", true)));
        // Lets the red light go out, so that it does not appear in the next list.
        Play(3f);
        friendHere.HUD!.AnimateFullHealOverlay();
        friend.Say(Network.message_applyDebuff,
            new(friend.Hero.netID, new PendingDebuffData(DamageProfile_Debuff.Stun, beingAppliedForFirstTime: true, InventoryItemID.Null)));
        Play(0.2f);
        // Both lights are on at once: the stun must not put out the sign of healing. The order is
        // that in which the objects are found on the panel.
        Assert.That(Lit(), Is.EqualTo("healed, purple"));
        friend.Say(Network.message_applyDebuff, new(friend.Hero.netID,
            new PendingDebuffData(DamageProfile_Debuff.CreateDamageProfileForPoison(1), beingAppliedForFirstTime: true, InventoryItemID.Weapon_Axe)));
        Play(0.2f);
        Assert.That(IsGreen);
        friend.Say(Network.message_countHealFromCindervale, default);
        Play(0.2f);
        Assert.That(IsGreen, Is.False, "she cures everybody, whoever has talked to her");

        // True if any visible image on the panel has the tint of poison, whichever image that is.
        bool IsGreen()
        {
            List<UIImage> images = [];
            friendHere.HUD!.Object.GetAllBelow(images, alsoInactive: false);
            return images.Exists(static image => image.Tint == HealthLiquid.poison);
        }

        // Names the objects on the panel with an active ColorLerper, joined by commas; with none
        // lit the text is empty.
        string Lit()
        {
            List<ColorLerper> colours = [];
            friendHere.HUD!.Object.GetAllBelow(colours, alsoInactive: false);
            return string.Join(", ", colours.Select(static colour => colour.Object.Name));
        }
    }

    /// <summary>
    /// Sorted, so that two sets are equal whatever order they were gained in. Only the kinds are
    /// compared, not how long they last.
    /// </summary>
    private static string Buffs => string.Join(", ", Hero.debuffs.Keys.Order());

    private void ReadToEnd()
    {
        // At most 600 rounds of 0.3 seconds, about three minutes of play; a scene that is still
        // active then fails the test instead of hanging it.
        for (int patience = 600; Game.cutscene.IsActive; patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), "The scene never ends.");
            // The key is pressed only while a dialogue is open, since a scene also has stretches
            // without words.
            if (Game.dialogueBox.IsActive)
                Press(KeyCode.Return);
            // When the friend is captain, the dialogue also needs his word to move on, and no real
            // game is there to give it.
            if (FriendLeads)
                Hurry();
            Play(0.3f);
        }
    }
}
