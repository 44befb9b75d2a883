namespace Cindervale;

/// <summary>A scene is played, and nobody is in its way.</summary>
public sealed class GameState_ShowingCutscene : GameState
{
    public override bool ForcePlayerHudsDisabled => !game.cutscene.IsRevealingRoom;

    public override void OnAddedToStack()
    {
        InputPreventer.PreventInput();
        game.speechBubbleCanvas.ReturnSpeechBubblesToPool();
    }

    /// <summary>Whoever was asked whether to skip it heard silence meanwhile.</summary>
    public override void OnRemovedFromStack() => game.soundEffectPlayer.ReturnPausedSoundEffectsToPool();
}
