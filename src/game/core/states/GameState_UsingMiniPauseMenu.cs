namespace Cindervale;

public sealed class GameState_UsingMiniPauseMenu : GameState
{
    public override void OnAddedToStack() => game.miniPauseMenu?.ShowMiniPauseMenu();
}
