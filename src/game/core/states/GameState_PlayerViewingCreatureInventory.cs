namespace Cindervale;

/// <summary>A player looks at what the creature carries. Whoever dies meanwhile has nothing left to look at.</summary>
public sealed class GameState_PlayerViewingCreatureInventory : GameState
{
    public void OnHumanPlayerDied(Player player)
    {
        if (!IsOnStack || canvasMenu.CurrentPlayer != player)
            return;
        canvasMenu.SlideDownIfActive();
        RemoveFromStack();
    }
}
