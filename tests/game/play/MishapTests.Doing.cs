/*
 * Brings a running game to the middle of some action, disturbs it there, and writes down as text
 * what the heroes own. Enter prepares a quiet room first. Then one method begins an action and
 * returns while it may still be going on, and another lets a mishap happen. ComeToRest plays on
 * until all is quiet, and only then is Belongings fit to be compared. The pad and the two flags
 * about presses are shared: Tap and Hold read the flags, and whoever restarts the program or
 * detaches the pad must put a new one into the field.
 */
namespace Cindervale.Tests;

// What they do, what happens to them, and what they have in the end.
public sealed partial class MishapTests
{
    private FakePad pad = null!; // of the second player
    /// <summary>
    /// Both are set only while a moment begins. Tap obeys both, Hold only the second, and a direct
    /// call to Press neither.
    /// </summary>
    private bool pressesTwice, pressTogether;

    private static GameStruct Dungeon => Game.currentGameStruct;
    private static NetIDDatabase Records => Dungeon.netIDDatabase;
    /// <summary>
    /// Asked for anew at each use, in the order of the players, so index 0 is the first player's
    /// hero also after a run was loaded again.
    /// </summary>
    private static List<CreatureStruct> Heroes => Game.activeHumanPlayers.ConvertAll(static player => player.CreatureStruct!);
    private static bool IsPlaying => Game.GameState == Database.gameState_rompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading;
    /// <summary>
    /// True on the title screen too, where no hero can be asked any more, so Belongings counts the
    /// books instead.
    /// </summary>
    private static bool IsOver => Dungeon.PartyHasDiedOrTouchedKittenStatue || Game.GameState == Database.gameState_showingTitleScreen;

    /// <summary>A room without foes, with something that was earned after the last save.</summary>
    private void Enter(ushort room, int players)
    {
        pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        // The seed is fixed because the same moment is played twice, and both dungeons must be
        // alike for their Belongings to be compared as text.
        Game.gameSetup.seed = "vale";
        Game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, Ruleset.Default.ID);
        Arrive(Home);
        if (room != Home)
        {
            // The heroes are taken out of the home room without opening its door, so the ritual
            // that belongs to it is marked as seen by hand.
            Dungeon.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
            QuickStart.GrowRoomsBefore(room);
            Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, room, LoadingSpeed.Quick, true, true, DungeonRoomLoadType.DevCommandWarp);
            Arrive(room);
            foreach (var foe in Records.GetCreatureStructsForDungeonRoom(Dungeon.currentDungeonRoomNetID).Where(static one => one.factionID == FactionID.Dark))
                foe.ReceiveDamage(null, foe.creature!.body!.CenterPointPosition, new DamageBlob(1_000_000), null, default);
            // Time for the foes to die and for what they drop to appear, else the search for souls
            // below would come too early.
            Run(seconds: 6f);
            // ToList copies the matches first, because removing a soul changes the very records
            // that are being searched.
            foreach (var soul in Records.gibStructs.Values.Where(static gib => gib.id == GibID.Soul).ToList())
                soul.gib!.RemoveFromNetIDDatabaseAndReturnToPool(); // or he meets it when he comes back
        }

        // This is what a mishap could lose: 1000 gold changes the hundreds that BelongingsOf
        // writes, so a return to an older save shows. Full health gives each case the same start.
        Heroes.ForEach(static hero => (hero.Gold, hero.CurrentHealth) = (hero.Gold + 1000, hero.MaxHealth));
        Run(seconds: 0.5f);
    }

    /// <summary>
    /// Waits until the room with this number is current and its opening is over; the number alone
    /// would be right too early, while the screen still fades. The devices are handed out first, so
    /// that the heroes can be steered on arrival.
    /// </summary>
    private void Arrive(ushort room)
    {
        Game.HandOutInputDevices();
        Engine.RunUntil(() => IsPlaying && Dungeon.CurrentRoomNumber == room, withinSeconds: 20f);
    }

    /// <summary>
    /// One text for all that must survive, so two states are the same exactly when the texts are
    /// equal. Whatever is added here must come out alike in two undisturbed runs, or cases fail
    /// without a loss.
    /// </summary>
    private static string Belongings
    {
        get
        {
            // Once the run is over, what counts is that it was entered in the books once: a run
            // booked twice gives more scores or steps, and one that was forgotten gives fewer.
            if (IsOver)
            {
                int steps = Game.account.dict_taskProgress.Values.Sum(static task => task.currentValue);
                int scores = Game.account.highScoreBoards.Values.Sum(static board => board.scores.Count);
                return $"{App.Global.fileSystem.SavedGameFiles.Count} runs, {scores} scores, {steps} steps towards achievements";
            }

            var room = Dungeon.currentDungeonRoomNetID;
            // Counts what lies in this room only, so a key that vanished or was doubled on the way
            // changes the number.
            int keys = Records.gibStructs.Values.Count(gib => gib.isImportant && gib.parentDungeonRoomNetID == room);
            var doors = Records.GetDungeonRoomObjectStructsForRoom(room).OfType<DungeonRoomObjectStruct_Door>().Select(static door => door.doorState);
            return $"""
                Room {Dungeon.CurrentRoomNumber}, {keys} keys, doors: {string.Join(' ', doors)}, {Dungeon.TotalKittensRescued} kittens
                {string.Join(' ', Dungeon.offeringStructs.Select(static offering => offering.offeringID))} {string.Join(' ', Dungeon.acquiredBlessings)}
                {string.Join('\n', Heroes.Select(BelongingsOf))}
                """;
        }
    }

    /// <summary>
    /// Writes one hero in two lines. Health is left out, and only alive or dead is told, since a
    /// blow or a drink may change it without anything being lost.
    /// </summary>
    private static string BelongingsOf(CreatureStruct hero)
    {
        // For an item that isn't a SimpleItemStruct the quantity is null and prints as nothing.
        var items = hero.inventoryStruct.GetAllInventoryItemStructs(Records).Select(static item => $"{item!.Name} {(item as SimpleItemStruct)?.quantity}");
        var effects = hero.debuffs.Keys.Where(static id => id != DebuffID.Healing); // which may be over by then
        // Whole hundreds, rounded down: 1234 becomes 12 and is written as 1200, the same as 1299,
        // whereas 1300 differs.
        uint gold = hero.Gold / 100; // a coin more or less lies on the way
        return $"""
            {hero.creatureBodyID}, {(hero.IsAlive ? "alive" : "dead")}, {gold}00 gold, level {hero.level}, {hero.pendingRewardSets.Count} choices
            {string.Join(' ', hero.rewards.Select(static reward => reward.RewardID))} {string.Join(' ', effects)} {string.Join(", ", items)}
            """;
    }

    /// <summary>He reads on, closes what is open, and waits until nothing happens any more.</summary>
    private void ComeToRest()
    {
        // Hold leaves its key down on purpose. These are the keys that the moments hold, so a
        // moment that holds another one must add it here, or the hero would go on doing it.
        foreach (var key in new[] { KeyCode.LeftShift, KeyCode.Right, KeyCode.E })
            Engine.Devices.Release(key);
        // The pad's counterparts of Right and E, as ButtonFor has them; LeftShift has none.
        foreach (var button in new[] { PadControl.RightTrigger, PadControl.North })
            pad.Release(button);
        // Twelve quiet turns of 0.25 s in a row, thus 3 s, count as rest. A finished run is at
        // rest as soon as its last screen is fully there or gone. Patience allows 400 turns, thus
        // 100 s, before the test fails.
        for (int quiet = 0, patience = 400; quiet < 12 && !(IsOver && Game.youHaveDied.State is YouHaveDiedState.Visible or YouHaveDiedState.Null); patience--)
        {
            Assert.That(patience, Is.GreaterThan(0), $"It never ends: {Game.GameStatesAsString}");
            Run(seconds: 0.25f);
            // Any scene or transition starts the count again from zero, so short pauses between
            // two events don't add up to rest.
            quiet = IsPlaying && !Game.cutscene.IsActive ? quiet + 1 : 0;
            // Nothing is pressed while it is quiet, because Escape would then open the pause menu.
            // Otherwise only every third turn presses, about every 0.75 s, so that a page has time
            // to react.
            if (quiet > 0 || patience % 3 != 0)
                continue;
            // Escape closes a box, a menu that stops time, or a page outside of scenes where
            // nobody speaks. In a scene or a conversation Return reads on instead, as Escape would
            // ask whether to skip.
            if (Game.alertBox.IsShowingFully || Clock.Scale == 0f || !Game.cutscene.IsActive && !Game.speechBubbleCanvas.SomebodySpeaks)
                Press(KeyCode.Escape);
            else
                Press(KeyCode.Return);
            pad.Press(PadControl.East); // whoever opened a page closes it
        }
    }

    /// <summary>
    /// Proves that the heroes still obey: a page left open unseen or a lost device would pass the
    /// comparison of Belongings, but not this. The dead are passed over.
    /// </summary>
    private void EverybodyWalks()
    {
        foreach (var hero in Heroes.Where(static hero => hero.IsAlive))
        {
            float start = hero.creature!.body!.Object.Position.X, farthest = 0f;
            // Both directions are tried, and the farther one counts, since a wall may stand on one
            // side.
            foreach (var (key, stick) in new[] { (KeyCode.D, PadControl.LeftStickRight), (KeyCode.A, PadControl.LeftStickLeft) })
            {
                // Key and stick are pushed together, so it doesn't matter which of the two devices
                // a hero has got.
                Engine.Devices.Hold(key);
                pad.Hold(stick);
                Run(seconds: 0.4f);
                Engine.Devices.Release(key);
                pad.Release(stick);
                farthest = MathF.Max(farthest, MathF.Abs(hero.creature.body.Object.Position.X - start));
            }

            Assert.That(farthest, Is.GreaterThan(0.1f), $"{hero.Name} can't walk.");
        }
    }

    #region What they do

    /// <summary>
    /// Presses a key as the flags demand, then lets the given time pass. A short time leaves the
    /// hero in the middle of what the key began.
    /// </summary>
    private void Tap(KeyCode key, float seconds = 0.5f)
    {
        for (int times = pressesTwice ? 2 : 1; times > 0; times--)
        {
            // The pad goes first and the key follows at once, with no Run between them. A key
            // without a counterpart is pressed on the keyboard alone.
            if (pressTogether && ButtonFor(key) is { } button)
                pad.Press(button);
            Press(key);
        }

        Run(seconds);
    }

    /// <summary>
    /// The key stays down when this returns, so that the mishap meets a hero who is still holding
    /// it. ComeToRest lets go.
    /// </summary>
    private void Hold(KeyCode key)
    {
        if (pressTogether && ButtonFor(key) is { } button)
            pad.Hold(button);
        Engine.Devices.Hold(key);
        Run(seconds: 0.5f);
    }

    private static PadControl? ButtonFor(KeyCode key) => key switch
    {
        KeyCode.E => PadControl.North,
        KeyCode.Left => PadControl.West,
        KeyCode.Space or KeyCode.Return => PadControl.South,
        KeyCode.Right => PadControl.RightTrigger,
        KeyCode.Q => PadControl.LeftTrigger,
        KeyCode.Escape => PadControl.Start,
        _ => null,
    };

    /// <summary>
    /// Puts all heroes on the same spot, also the second one, and gives them a moment to settle
    /// before anything is pressed.
    /// </summary>
    private void GoTo(Vector2 place)
    {
        Heroes.ForEach(hero => hero.creature!.body!.Object.Position = place);
        Run(seconds: 0.3f);
    }

    /// <summary>
    /// The first hero uses the thing by a direct call, so neither flag touches that step; only the
    /// key that may follow goes through Tap. The thing must be in the current room.
    /// </summary>
    private void Use(DungeonRoomObjectID id, KeyCode then = KeyCode.None)
    {
        var thing = Records.GetDungeonRoomObjectStructForRoom(Dungeon.currentDungeonRoomNetID, id)!.roomObject!;
        GoTo(thing.Object.Position);
        thing.OnCreaturePressedActionToInteract(Heroes[0].creature!);
        Run(seconds: 0.5f);
        if (then != KeyCode.None)
            Tap(then);
    }

    /// <summary>
    /// Opens the first chest that the first hero may open, waits until it is open, then looks into
    /// it with a key.
    /// </summary>
    private void LookIntoChest()
    {
        var chest = Records.GetDungeonRoomObjectStructsForRoom(Dungeon.currentDungeonRoomNetID).OfType<DungeonRoomObjectStruct_TreasureChest>()
            .First(static chest => chest.CanBeActivatedByCreatureStruct(Heroes[0], out _));
        GoTo(chest.roomObject!.Object.Position);
        chest.roomObject.OnCreaturePressedActionToInteract(Heroes[0].creature!);
        Run(seconds: 3f);
        GoTo(chest.roomObject.Object.Position); // a blade beside it may have driven him off
        Tap(KeyCode.E);
        // Without this the case could pass although nobody ever looked into the chest.
        Assert.That(Heroes[0].creature!.IsInspectingTreasureChest);
    }

    private void Talk(CreatureBodyID resident)
    {
        var body = Records.GetCreatureStructsForDungeonRoom(Dungeon.currentDungeonRoomNetID).First(one => one.creatureBodyID == resident).creature!.body!;
        GoTo(body.Object.Position);
        body.Object.GetBelow<ConversationStarter>()!.OnCreaturePressedActionToInteract(Heroes[0].creature!);
        Run(seconds: 0.5f);
    }

    /// <summary>Its soul is on the way, and the one that was missing for a reward.</summary>
    private void Slay()
    {
        // Brings each hero to one soul below his maximum: with 4 of 10 he gets 5 and has 9. The
        // foe's soul then completes the reward.
        Heroes.ForEach(static hero => hero.IncreaseSouls(hero.MaxSouls - hero.Souls - 1, Dungeon));
        var beside = Heroes[0].creature!.body!.Object.Position.PlusX(2f);
        // Without AI the foe can't strike before it falls.
        var foe = Conjuring.Summon(Conjuring.NewFoe(CreatureTemplate.Get(CreatureTemplateID.Enemy_Bandit)!, beside), allowAI: false)!;
        Step();
        foe.creatureStruct.ReceiveDamage(Heroes[0].creature, foe.body!.CenterPointPosition, new DamageBlob(1_000_000), null, default);
        // Three steps only, so that the mishap comes while the soul is still flying.
        Step(3);
    }

    private void Drink()
    {
        // Low health gives the drink something to heal, and the short wait below leaves him
        // drinking.
        Heroes[0].CurrentHealth = 3;
        Tap(KeyCode.Q, 0.2f);
    }

    private void DrinkInInventory()
    {
        var vessel = new VesselStruct(VesselIntensity.Weak, VesselExtensionID.WizardsBlood_TempDoubleDamage, SeedFactory.Chance!);
        // The quantity stands in Belongings, so a drink that was undone or taken twice would show.
        var potion = new SimpleItemStruct(vessel) { quantity = 2 };
        Conjuring.Give(Heroes[0], potion, equip: false);
        Tap(KeyCode.I);
        potion.ConsumeVessel();
        Run(seconds: 0.5f);
    }

    private void Buy()
    {
        var merchant = Records.GetCreatureStruct(TagID.HomeRoomMerchant)!;
        new Action_ShowMerchantMenu(Game.activeHumanPlayers[0], merchant).ExecuteAction();
        Run(seconds: 0.5f);
        // Takes whatever the menu has selected when it opens; the gold from Enter pays for it.
        Tap(KeyCode.Return);
    }

    private void ChooseKey()
    {
        // Returns while the game still waits for the new key.
        new Action_KeyboardProfile_PromptUserToPressKeyForKeyCodeBinding(Game.activeHumanPlayers[0].keyboardProfile!.keyCodeBindings[0]).ExecuteAction();
        Run(seconds: 0.5f);
    }

    private void TakeName()
    {
        Game.inputPrompt.ShowPromptForCustomString(
            Game.customString_couchCoopPlayerName, newActionOnConfirm: new Action_SetCouchCoopPlayerName(Game.activeHumanPlayers[0]));
        Run(seconds: 0.5f);
        // The name is typed but not confirmed, so the prompt is still open when the mishap comes.
        Engine.Devices.Type("Wolf");
        Step(2);
    }

    private void HandOutControllers()
    {
        Tap(KeyCode.Escape);
        new Action_ShowInputDeviceAssigner(Heroes.Count, InputDeviceAssignerIntention.ReassignDevicesMidRomp, finalAction: null).ExecuteAction();
        Run(seconds: 0.5f);
    }

    private void TakeKey()
    {
        var room = Dungeon.currentDungeonRoomNetID;
        var key = Records.GetGibStructForRoom(room, GibID.Key_Yellow)!.gib!.Object.Position;
        // The heroes stand on the side of the key that is away from the waypoint: with the key at
        // 3 and the waypoint at 5 they go to 2.1.
        float waypoint = Records.GetDungeonRoomObjectStructForRoom(room, DungeonRoomObjectID.Waypoint)!.roomObject!.Object.Position.X;
        GoTo(key.PlusX(key.X < waypoint ? -0.9f : 0.9f)); // whoever reaches for a key that a friend has just taken uses what is beside it
        Tap(KeyCode.E);
    }

    private void OpenDoor()
    {
        // The key comes first, because the door is opened with it.
        TakeKey();
        GoTo(Dungeon.CurrentDungeonRoomStruct!.GetEasternDoorStruct(Records)!.roomObject!.Object.Position - new Vector2(1.2f, 0.5f));
        Tap(KeyCode.E, 0.3f);
    }

    /// <summary>
    /// Goes through the eastern door and stops at the wanted stage of the transition.
    /// </summary>
    private void Leave(DungeonRoomTransitionerState upTo)
    {
        OpenDoor();
        Run(seconds: 3f);
        GoTo(Records.GetEasternCorridorStructForDungeonRoom(Dungeon.currentDungeonRoomNetID)!.roomObject!.Object.ToWorld(new Vector2(4f, 0f)));
        // Relies on the order in which the states are declared: a stage that was passed between
        // two looks still ends the wait.
        Engine.RunUntil(() => Game.dungeonRoomTransitioner.State >= upTo);
    }

    /// <summary>
    /// Does nothing to a hero who is down already, so a blow may also follow a moment in which he
    /// fell.
    /// </summary>
    private static void Fall(int player)
    {
        if (!Heroes[player].IsAlive)
            return;
        Heroes[player].CurrentHealth = 1; // no blow takes all of a hero's health
        Heroes[player].ReceiveDamage(null, Heroes[player].creature!.body!.CenterPointPosition, new DamageBlob(1000), null, default);
    }

    private void FallForGood()
    {
        for (int player = 0; player < Heroes.Count; player++)
            Fall(player);
        Run(seconds: 2f);
    }

    private void FallWithLivesLeft()
    {
        // The falls are the same as in FallForGood; this difficulty is what leaves the party
        // another try.
        Dungeon.SetDifficulty(DifficultyMode.Get(DifficultyID.Cuddly), showMessage: false, recalculateAlterants: true);
        FallForGood();
    }

    private void TouchGoldenKitten()
    {
        Game.youHaveDied.OnPartyDiedOrTouchedStatue(totalEnemiesSlain: 1, totalRoomsCleared: 1, totalSecondsPlayed: 60f, GameOverEvent.PartyTouchedStatue);
        Run(seconds: 1f);
    }

    private void ReadRecords()
    {
        // The records can be read only after the last screen is fully there; a key pressed earlier
        // might be lost.
        FallForGood();
        Engine.RunUntil(static () => Game.youHaveDied.State == YouHaveDiedState.Visible, withinSeconds: 20f);
        Tap(KeyCode.Return, 1f);
    }

    private void BeginAnew()
    {
        ReadRecords();
        // ReadRecords must have opened this page. It is exchanged for the quick restart by hand,
        // and the wait ends while the new room is only being revealed.
        Database.gameState_viewingHighScoreCanvas.RemoveFromStack();
        Database.gameState_quickRestart.AddToStack();
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsRevealingRoom, withinSeconds: 20f);
        Game.HandOutInputDevices();
    }

    private void Bargain(OfferingID thing)
    {
        GoTo(Records.GetGibStructForRoom(Dungeon.currentDungeonRoomNetID, GibID.Key_Yellow)!.gib!.Object.Position); // far from the way out
        var offering = new OfferingStruct(thing, CurseID.MagesSpawnInPairs, hasBeenUsed: false);
        // The pedestal is placed in the room's own units, hence the division by the scale. It
        // stands where the heroes are, so they must have moved before.
        Conjuring.Place(new PedestalStruct(Heroes[0].creature!.body!.Object.Position / DungeonRoom.Scale, offering, default, maskCurse: false));
        Use(DungeonRoomObjectID.Pedestal);
        Run(seconds: 3f);
    }

    private void ChooseReward()
    {
        // A whole maximum is added, which is enough for a reward however many souls a hero has.
        Heroes.ForEach(static hero => hero.IncreaseSouls(hero.MaxSouls, Dungeon));
        Run(seconds: 1f);
        Use(DungeonRoomObjectID.DemonStatue);
    }

    private void FreeKitten()
    {
        var kitten = Records.GetCreatureStructsForDungeonRoom(Dungeon.currentDungeonRoomNetID).First(static one => one.IsKitten);
        // The scene is begun directly, and after 2 s it is left running for the mishap.
        ScriptedSequenceStarter.Begin(kitten.creature!.body!, ScriptedSequenceID.RescueKittenAndReceiveBlessing);
        Run(seconds: 2f);
    }

    private void BeginLoading()
    {
        LeaveForTitle();
        Load();
    }

    #endregion
    #region What happens to them

    /// <summary>
    /// Single throws unless exactly one run is saved, so a lost or doubled save fails here. Callers
    /// must know that there is one.
    /// </summary>
    private static void Load()
    {
        Assert.That(Game.LoadSavedGameFromFile(App.Global.fileSystem.SavedGameFiles.Single(), LoadingSpeed.Regular, isQuickRestart: false));
        Game.HandOutInputDevices();
    }

    private void LeaveForTitle()
    {
        new Action_ReturnToTitleWithoutSaving().ExecuteAction();
        // The clock is compared exactly, so not even one frame of game time may pass on the way to
        // the title.
        float leftAt = Clock.Time;
        Engine.RunUntil(static () => Game.GameState == Database.gameState_showingTitleScreen);
        Assert.That(Clock.Time, Is.EqualTo(leftAt), "Nothing happens any more after it was saved.");
    }

    private void CloseWindow()
    {
        Assert.That(Application.CloseWindow());
        ComeBack();
    }

    /// <summary>
    /// Called alone this is the power failure: the program gets no chance to save. The old pad
    /// belongs to the ended program, so a new one is attached. A run that had ended has left
    /// nothing to load, and the title screen remains.
    /// </summary>
    private void ComeBack()
    {
        RestartProgram();
        pad = Engine.Devices.AttachPad("Loose cable");
        Step(2);
        if (App.Global.fileSystem.SavedGameFiles.Count > 0)
            Load();
    }

    /// <summary>What is going on must have ended before he gets to the pause menu.</summary>
    private void GoToTitle()
    {
        ComeToRest();
        // A run may have ended while it came to rest; then there is none to leave or load.
        if (IsOver)
            return;
        LeaveForTitle();
        Load();
    }

    private void StayBecauseDiskIsFull()
    {
        // A folder bearing the name of the temporary file keeps that file from being written,
        // which does for a full disk. It is removed afterwards, so that later saves work again.
        string blocked = Path.Combine(Files.DataFolder, "SavedGame.001.cv2.tmp");
        Directory.CreateDirectory(blocked);
        WantToLeave();
        Directory.Delete(blocked);
    }

    private void StayBecauseNothingIsSaved()
    {
        // The option is changed for the running program only, not on disk.
        App.Global.options.autoSave.SetEnabled(false, saveToDisk: false);
        WantToLeave();
    }

    /// <summary>
    /// The window may close only if no run is under way. Otherwise the request must be refused, and
    /// the game goes on.
    /// </summary>
    private static void WantToLeave() =>
        Assert.That(Application.CloseWindow(), Is.EqualTo(IsOver || !Game.PlayerIsRompingThroughDungeon), "He is asked if he would lose something.");

    private void LookAway()
    {
        foreach (bool looksAway in new[] { true, false })
        {
            (Engine.Window.IsMinimised, Engine.Window.HasFocus) = (looksAway, !looksAway);
            Run(seconds: 1f);
        }
    }

    private void LosePad()
    {
        // A single player would not miss a pad that nobody uses, so he is given the newest device
        // before it is pulled out.
        if (Game.activeHumanPlayers is [var alone]) // he has just taken it up
        {
            Game.SystemPlayer!.SetInputDevice(Game.inputDevices[^1]);
            alone.SetInputDevice(Game.inputDevices[^1]);
        }

        pad.Detach();
        Run(seconds: 1f);
        // The field must hold the new pad, because ComeToRest and EverybodyWalks steer through it.
        pad = Engine.Devices.AttachPad("Loose cable");
        Run(seconds: 1f);
    }

    #endregion
}
