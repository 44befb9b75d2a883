namespace Cindervale;

// What the game is doing: a stack of states, each on it at most once. Screens open by pushing their state and close by removing it.
// Hooks may push and remove further states; each such call is complete before the outer one goes on.
public sealed partial class Game
{
    private readonly List<GameState> gameStateStack = []; // the top is the last

    /// <summary>The top of the stack, if there is any.</summary>
    public GameState? GameState => gameStateStack.Count == 0 ? null : gameStateStack[^1];

    public int TotalGameStatesInStack => gameStateStack.Count;

    public bool GameStateStackContainsGameState(GameState? state) => state != null && gameStateStack.Contains(state);

    /// <summary>"GameStates: " and the names from bottom to top; empty without any.</summary>
    public string GameStatesAsString =>
        gameStateStack.Count == 0 ? "" : "GameStates: " + string.Join(", ", gameStateStack.Select(static state => state.Name));

    /// <summary>Is a run being played?</summary>
    public bool PlayerIsRompingThroughDungeon => GameStateStackContainsGameState(db?.gameState_rompingThroughDungeon);

    /// <summary>Also while the first room is still black.</summary>
    public bool IsInOrEnteringRun => PlayerIsRompingThroughDungeon || dungeonRoomTransitioner.IsActiveOrFading;

    public bool IsQuickLoading => GameStateStackContainsGameState(db?.gameState_quickLoading);

    /// <summary>The records of the run are about to change room.</summary>
    public bool IsLoadingRoom =>
        IsQuickLoading || GameStateStackContainsGameState(db?.gameState_creatingDungeonRoom) || GameStateStackContainsGameState(db?.gameState_quickRestart);

    public bool PlayerIsInvulnerable
    {
        get
        {
            foreach (var state in gameStateStack)
            {
                if (state.playerIsInvulnerable)
                    return true;
            }
            return false;
        }
    }

    public bool PlayerHudsShouldBeForcedDisabled
    {
        get
        {
            foreach (var state in gameStateStack)
            {
                if (state.Exists() && state.ForcePlayerHudsDisabled)
                    return true;
            }
            return false;
        }
    }

    public void AddGameStateToStack(GameState? newGameState)
    {
        if (newGameState == null)
        {
            Log.Error("ERROR: Game.AddGameStateToStack: Can't add newGameState to the stack because newGameState is null. " +
                "Does the gameState var need to be assigned in the Database?");
            return;
        }
        if (gameStateStack.Contains(newGameState))
            return;

        if (newGameState.BelongsOnBottomOfStack)
        {
            gameStateStack.Insert(0, newGameState);
            newGameState.OnAddedToStack();
            if (GameState != newGameState)
                return;
        }
        else
        {
            GameState?.OnStoppedBeingCurrentState();
            gameStateStack.Add(newGameState);
            newGameState.OnAddedToStack();
        }
        newGameState.OnBecameCurrentState();
    }

    public void RemoveGameStateFromStack(GameState? state)
    {
        if (state == null || !gameStateStack.Contains(state))
            return;
        if (GameState == state)
            state.OnStoppedBeingCurrentState();
        gameStateStack.Remove(state);
        state.OnRemovedFromStack();
        GameState?.OnBecameCurrentState();
    }

    public void RemoveTopMostGameStateFromStack() => RemoveGameStateFromStack(GameState);

    /// <summary>Puts a state that is on the stack on top of it, without telling anybody but the state itself that it is current.</summary>
    public void MoveGameStateToTopOfStack(GameState state)
    {
        if (GameState == state || !gameStateStack.Remove(state))
            return;
        gameStateStack.Add(state);
        state.OnBecameCurrentState();
    }

    private readonly List<GameState> endedStates = [];

    /// <summary>
    /// Scenes, questions, pages, a new try after a death, the way into the next room: all of it is over when this returns, as if the players had skipped it or
    /// had said no. Whoever ends a run, leaves it or keeps it for later calls this first, so that nothing is kept halfway.
    /// </summary>
    public void EndWhateverIsOpen()
    {
        endedStates.Clear();
        while (gameStateStack.FindLast(state => !state.outlastsWhatIsOpen && !endedStates.Contains(state)) is { } open) // what ends may open another
        {
            endedStates.Add(open);
            try
            {
                open.EndNow();
            }
            catch (Exception fault) when (!Scene.LetExceptionsThrough)
            {
                Log.Exception(fault, $"ending {open.Name}"); // ours: it must not cost the players their run as well
                if (gameStateStack.Remove(open)) // or it would keep every key from whoever plays on
                    GameState?.OnBecameCurrentState();
            }
        }
    }

    /// <summary>Removes all states from the top down; each gets its hooks.</summary>
    private void EmptyGameStateStack()
    {
        while (gameStateStack.Count > 0)
            RemoveTopMostGameStateFromStack();
    }

    /// <summary>Offline, during a run, and while any state on the stack asks for it.</summary>
    public bool ShouldBePaused
    {
        get
        {
            if (device.isOnline || !PlayerIsRompingThroughDungeon)
                return false;
            foreach (var state in gameStateStack)
            {
                if (state.PauseGameIfPlayingOffline)
                    return true;
            }
            return false;
        }
    }

    internal void FollowPauseRule()
    {
        float wanted = ShouldBePaused ? 0f : 1f;
        if (Clock.Scale == wanted)
            return;
        Clock.Scale = wanted;
        var stopwatch = currentGameStruct?.CurrentDungeonRoomStruct?.stopwatch;
        if (wanted == 0f)
            stopwatch?.StopStopwatch();
        else
            stopwatch?.StartStopwatch();
    }
}
