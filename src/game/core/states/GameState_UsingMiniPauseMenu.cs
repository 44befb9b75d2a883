namespace Cindervale;

public sealed class GameState_UsingMiniPauseMenu : GameState
{
    public override void OnAddedToStack() => game.miniPauseMenu?.ShowMiniPauseMenu();

    /// <summary>Also when a page that it opened is closed again.</summary>
    protected override void _OnBecameCurrentState()
    {
        if (game.miniPauseMenu.Exists())
            game.miniPauseMenu.Reappear();
    }
}
