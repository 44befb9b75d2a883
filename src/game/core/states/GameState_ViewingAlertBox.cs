namespace Cindervale;

/// <summary>
/// An alert is on the screen. One that pauses the game stays on top whatever else opens; every other one at least stays above the dungeon, since it takes all
/// input and its keys count only in menus: the party may have come into its room while the alert was up.
/// </summary>
public sealed class GameState_ViewingAlertBox : GameState
{
    public GameState_ViewingAlertBox() => Enabled = false;

    public override bool PauseGameIfPlayingOffline => alertBox.ShouldPauseGameIfPlayingOffline || pauseGameIfPlayingOffline;

    public override void OnAddedToStack() => Enabled = true;
    public override void OnRemovedFromStack() => Enabled = false;

    public override void Frame()
    {
        if (PauseGameIfPlayingOffline || game.GameState is { allowPlayerCreatureInput: true })
            game.MoveGameStateToTopOfStack(this);
    }
}
