namespace Cindervale;

/// <summary>The party is on its way into another room.</summary>
public sealed class GameState_TransitioningToDungeonRoom : GameState
{
    public override void OnAddedToStack()
    {
        if (db2.gameState_usingQuasiModalCanvas.IsOnStack)
            db2.gameState_usingQuasiModalCanvas.RemoveFromStack();
    }
}
