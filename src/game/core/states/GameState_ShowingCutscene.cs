namespace Cindervale;

/// <summary>A scene is played, and nobody is in its way.</summary>
public sealed class GameState_ShowingCutscene : GameState
{
    /// <summary>The scene is over and gives the room back; the players see their health again.</summary>
    public bool isRevealingRoom;

    public override bool ForcePlayerHudsDisabled => !isRevealingRoom;

    public override void OnAddedToStack()
    {
        isRevealingRoom = false;
        InputPreventer.PreventInput();
        game.speechBubbleCanvas.ReturnSpeechBubblesToPool();
        if (!device.isOnline)
            return;
        // Another player may have begun it while this one was busy.
        game.quasiModalCanvas.CancelAndClose();
        canvasMenu.SlideDown(playSoundEffect: false);
        alertBox.HardReset();
        if (game.miniPauseMenu.IsActive)
            game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: false);
    }

    /// <summary>Whoever was asked whether to skip it heard silence meanwhile.</summary>
    public override void OnRemovedFromStack() => game.soundEffectPlayer.ReturnPausedSoundEffectsToPool();
}
