/*
 * Closes the quasi-modal canvas on entry, and when told to end hurries the transitioner, staying
 * on the stack while that still runs.
 */
namespace Cindervale;

/// <summary>The party is on its way into another room.</summary>
public sealed class GameState_TransitioningToDungeonRoom : GameState
{
    public override void OnAddedToStack()
    {
        game.quasiModalCanvas.CloseQuasiModalCanvas(hardReset: false, resetAndUndoCreatureBody: true);
    }

    public override void EndNow()
    {
        game.dungeonRoomTransitioner.FinishNow();
        if (!game.dungeonRoomTransitioner.IsActiveOrFading)
            base.EndNow();
    }
}
