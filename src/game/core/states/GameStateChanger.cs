/*
 * Holds one pending swap of states and carries it out in Late, once the state to remove has come
 * to the top of the stack.
 */
namespace Cindervale;

/// <summary>Swaps one state for another as soon as the first one is on top.</summary>
public sealed class GameStateChanger : CinderBehaviour
{
    private readonly Timer timer = new();
    private GameState? gameStateToRemove;
    private GameState? gameStateToAdd;

    /// <summary>
    /// Starts switched off, as there is nothing to swap until ChangeGameStates is called.
    /// </summary>
    public GameStateChanger() => Enabled = false;

    /// <summary>
    /// Keeps a single request: a second call before the swap replaces the first.
    /// </summary>
    public void ChangeGameStates(GameState stateToRemove, GameState stateToAdd)
    {
        (gameStateToRemove, gameStateToAdd) = (stateToRemove, stateToAdd);
        Enabled = true;
    }

    public override void Late()
    {
        if (!timer.IsDone || game.GameState != gameStateToRemove)
            return;
        // Switched off before the swap, because hooks of the added state may request another one,
        // which switching off afterwards would cancel.
        Enabled = false;
        game.RemoveGameStateFromStack(gameStateToRemove);
        game.AddGameStateToStack(gameStateToAdd);
    }
}
