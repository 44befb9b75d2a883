namespace Cindervale;

/// <summary>
/// Nobody can fight with the remote of a television: whoever takes it up in the dungeon finds himself in the pause menu, which asks for something better.
/// </summary>
public sealed class TvRemotePoller : CinderBehaviour
{
    public TvRemotePoller() => Enabled = false;

    public override void Frame()
    {
        if (!game.PlayerIsRompingThroughDungeon || game.miniPauseMenu.IsActive
            || game.GameState is not ({ letPlayerOpenMainMenu: true } or { allowMenuNavigation: true }))
        {
            return; // until the pause menu may open
        }

        Enabled = false;
        if (!game.activeHumanPlayers.Exists(static player => player.InputDeviceIsTvRemote))
            return;
        if (canvasMenu.IsActive && db.gameState_playerViewingCreatureInventory.IsOnStack)
        {
            db.gameState_playerViewingCreatureInventory.RemoveFromStack();
            canvasMenu.SlideDown(playSoundEffect: false);
        }

        db.gameState_usingMiniPauseMenu.AddToStack();
        InputPreventer.PreventInput();
    }
}
