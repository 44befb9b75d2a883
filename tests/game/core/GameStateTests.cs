/*
 * Tests the stack of game states: who is told of what, what pauses the clock, and how open states
 * end when a run must close at once. Small states made here record their callbacks in a shared
 * list or throw on purpose. The other tests enter a real dungeon, wait until the player is in it,
 * and put the states of the Database on top. What counts afterwards is the stack, Clock.Scale and
 * the alert on show.
 */
namespace Cindervale.Tests;

public sealed class GameStateTests : GameTest
{
    private readonly List<string> told = [];

    /// <summary>
    /// Writes each callback into the list of the fixture, so that one list shows the order across
    /// several states.
    /// </summary>
    private sealed class Teller(List<string> told, string name, bool atBottom = false) : GameState
    {
        public override bool BelongsOnBottomOfStack => atBottom;
        public override void OnAddedToStack() => told.Add($"{name} added");
        public override void OnStoppedBeingCurrentState() => told.Add($"{name} covered");
        protected override void _OnBecameCurrentState() => told.Add($"{name} current");
        public override void OnRemovedFromStack() => told.Add($"{name} removed");
    }

    /// <summary>
    /// The object bears the same name as the teller, because GameStatesAsString lists states by the
    /// names of their objects.
    /// </summary>
    private Teller State(string name, bool atBottom = false, bool pauses = false) =>
        new SceneObject(name).Add(new Teller(told, name, atBottom) { pauseGameIfPlayingOffline = pauses });

    /// <summary>
    /// NUnit uses one instance of the fixture for its tests by default, so the list would otherwise
    /// still hold lines of the test before.
    /// </summary>
    [SetUp]
    public void Forget() => told.Clear();

    [Test]
    public void EveryStateLearnsWhatHappensToIt()
    {
        var (low, a, b) = (State("low", atBottom: true), State("a"), State("b"));
        a.AddToStack();
        // A state can be on the stack once. The second call returns false and leaves no line in
        // the list.
        Assert.That(a.AddToStack(), Is.False);
        // This one slips in below the title screen, so it is added without becoming current, and a
        // isn't covered.
        low.AddToStack();
        b.AddToStack();
        Assert.That(Game.GameStatesAsString, Is.EqualTo("GameStates: low, GameState_ShowingTitleScreen, a, b"));
        a.RemoveFromStack();
        b.RemoveFromStack();
        // The state on top is covered before the new one is added, and b is covered before it is
        // removed. When a goes from below b, b is told that it is current although it was so
        // already; a state must therefore bear being told twice.
        Assert.That(told, Is.EqualTo(new[]
        {
            "a added", "a current", "low added", "a covered", "b added", "b current",
            "a removed", "b current", // the top is told again, so that pauses are judged anew
            "b covered", "b removed",
        }));
    }

    /// <summary>Closing windows and deaths don't wait: not for those states either that somebody adds tomorrow.</summary>
    [Test]
    public void WhateverIsOpenInARunCanEndAtOnce()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        var player = Game.activeHumanPlayers[0];
        // The two listening states need a binding before they can be opened. The loop below opens
        // states with a bare AddToStack, so they get theirs here.
        Database.gameState_listeningForKeyCode.keyCodeBinding = player.keyboardProfile!.keyCodeBindings[0];
        Database.gameState_listeningForControllerButton.PrepAndAddToStack(
            player, player.controllerProfile!.GetControllerButtonBinding(InputActionID.Creature_Attack)!);
        // Reflection finds the states in the public fields of the Database, so a state added there
        // is tested with no change here. OfType also drops fields that are null.
        foreach (var state in typeof(Database).GetFields().Select(static field => field.GetValue(Database)).OfType<GameState>())
        {
            if (state.outlastsWhatIsOpen)
                continue;
            // Two steps let the state begin its work before it is ended, and thirty let whatever
            // it left running show itself. Each round must end with the dungeon alone on the stack
            // and the clock at 1, which is where the next round starts.
            state.AddToStack();
            Step(2);
            Game.EndWhateverIsOpen();
            Step(30);
            Assert.That((Game.GameStatesAsString, Clock.Scale), Is.EqualTo(("GameStates: GameState_RompingThroughDungeon", 1f)), state.Name);
        }
    }

    private sealed class Faulty : GameState
    {
        public override void EndNow() => throw new InvalidOperationException("This state is broken.");
    }

    [Test]
    public void AFaultInWhateverIsOpenCostsNobodyHisRun()
    {
        const uint Gold = 777;

        // The exception has to be caught and logged, as ExpectError below awaits, instead of
        // ending the test.
        Scene.LetExceptionsThrough = false; // as for players
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        Game.activeHumanPlayers[0].CreatureStruct!.Gold = Gold;
        var faulty = new SceneObject("faulty").Add(new Faulty());
        faulty.AddToStack();
        ExpectError("This state is broken.");
        // Closing goes ahead although EndNow throws. The faulty state must be off the stack and
        // the gold in the save, so neither may depend on EndNow returning.
        Assert.That(Application.CloseWindow());
        Assert.That(faulty.IsOnStack, Is.False, "whoever plays on can play");
        var kept = GameStruct.NewFromUncompressedBytes(App.Global.fileSystem.SavedGameFiles.Single().bytes)!;
        Assert.That(kept.netIDDatabase.playerStructs.At(0).Value.CreatureStruct!.Gold, Is.EqualTo(Gold));
    }

    /// <summary>It would take every key there, and nobody would see it.</summary>
    [Test]
    public void NoQuestionFollowsFromARunToTheTitle()
    {
        Engine.Devices.AttachPad("Pad");
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        var player = Game.activeHumanPlayers[0];
        Database.gameState_listeningForControllerButton.PrepAndAddToStack(
            player, player.controllerProfile!.GetControllerButtonBinding(InputActionID.Creature_Attack)!);
        // The question has to be on show before the run is left, or its absence at the end would
        // prove nothing.
        Run(seconds: 0.5f);
        Assert.That(Game.alertBox.currentAlert?.id, Is.EqualTo(AlertID.ListeningForControllerButton));
        Database.gameState_returningToTitleScreen.AddToStack();
        Engine.RunUntil(static () => Game.TotalGameStatesInStack == 1);
        Assert.That((Game.GameState, Game.alertBox.currentAlert), Is.EqualTo(((GameState)Database.gameState_showingTitleScreen, (Alert?)null)));
    }

    [Test]
    public void ARoomGoesOnOpeningBehindThePauseMenu()
    {
        Game.gameSetup.EnterDungeonAsNewGame(GameSetupMode.Singleplayer, 1, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        // The menu must open while the room is still being revealed; once that is over there would
        // be nothing left to go on.
        Engine.RunUntil(static () => Game.dungeonRoomTransitioner.IsRevealingRoom && Game.GameState == Database.gameState_rompingThroughDungeon);
        Database.gameState_usingMiniPauseMenu.AddToStack();
        // This menu sets Clock.Scale to zero in an offline run, so the reveal can't depend on
        // scaled time.
        Run(seconds: 2f);
        Assert.That((Game.GameState, Game.dungeonRoomTransitioner.IsActiveOrFading), Is.EqualTo(((GameState)Database.gameState_usingMiniPauseMenu, false)));
    }

    [Test]
    public void OnlyARunOfflineIsPaused()
    {
        // The same state is tried in three settings: over the title, together with an offline run,
        // and online. It stops the clock in the second alone.
        var pausing = State("pausing", pauses: true);
        pausing.AddToStack();
        Assert.That(Clock.Scale, Is.EqualTo(1f), "the title goes on");

        Database.gameState_rompingThroughDungeon.AddToStack();
        Assert.That(Clock.Scale, Is.Zero, "it counts from anywhere on the stack");
        pausing.RemoveFromStack();
        Assert.That(Clock.Scale, Is.EqualTo(1f));

        // The run is still on the stack here, so isOnline is all that differs from the case that
        // paused.
        Device.Global.isOnline = true;
        pausing.AddToStack();
        Assert.That(Clock.Scale, Is.EqualTo(1f), "others play on");
    }
}
