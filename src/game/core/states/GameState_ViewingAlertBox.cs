namespace Cindervale;

/// <summary>An alert is on the screen. One that pauses the game stays on top whatever else opens.</summary>
public sealed class GameState_ViewingAlertBox : GameState
{
    public GameState_ViewingAlertBox() => Enabled = false;

    public override bool PauseGameIfPlayingOffline => alertBox.ShouldPauseGameIfPlayingOffline || pauseGameIfPlayingOffline;

    public override void OnAddedToStack() => Enabled = true;
    public override void OnRemovedFromStack() => Enabled = false;

    public override void Frame()
    {
        if (PauseGameIfPlayingOffline)
            game.MoveGameStateToTopOfStack(this);
    }
}
