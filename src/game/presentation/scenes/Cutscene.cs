using static Cindervale.CutsceneState;

namespace Cindervale;

/// <summary>
/// The frame of every <see cref="ScriptedSequence"/>: black bars come in, the sequence leads the camera, and at the end the screen turns black, the sequence
/// tidies up unseen, and the room comes back with the camera on the players. Whoever has seen enough is asked whether to skip the rest.
/// </summary>
public sealed partial class Cutscene : CinderBehaviour
{
    // Seconds.
    private const float BlackBarDuration = 0.9f;
    private const float TouchscreenDelay = 0.5f;

    private readonly Timer blackBarTimer = new();
    private readonly Timer blackBarTimer_unscaled = new() { useUnscaledTime = true };
    private readonly Timer touchscreenDelayTimer = new();

    /// <summary>While the question whether to skip is up, time stands still, and the fade goes on all the same.</summary>
    private bool endsWhilePaused;

    private bool hasVotedToSkip;

    public Cutscene() => Enabled = false;

    public CutsceneState state { get; private set; }
    public CutsceneFinishType currentFinishType { get; private set; }
    public bool IsActive => state != Null;
    public bool IsFadingToBlack => state is Ending or BlackPause;
    public bool IsRevealingRoom => state == RevealingRoomBeforeEnding;

    /// <summary>A scene may end in another room: nobody shall see the old one once more.</summary>
    private static bool IsLeavingRoom => db.gameState_transitioningToDungeonRoom.IsOnStack && !game.dungeonRoomTransitioner.IsHidingTheRoomCompletelyBlack;

    private Timer FadeTimer => endsWhilePaused ? blackBarTimer_unscaled : blackBarTimer;
    public float EndingDuration => currentFinishType == CutsceneFinishType.Skip ? 0.3f : 0.6f;
    private float BlackPauseDuration => EndingDuration * 0.5f;

    #region Beginning and ending

    public void Begin(bool hasBlackBars)
    {
        currentFinishType = CutsceneFinishType.Natural;
        endsWhilePaused = hasVotedToSkip = false;
        game.currentGameStruct.ResetOnlineCutsceneInfo();
        foreach (var player in game.activeHumanPlayers)
            player.creature?.CurrentWeapon?.OnCutsceneStarted();
        (network.waitingToHurryDialogue, network.linesAheadOfCaptain) = (false, 0);
        if (device.IsHostOrCaptain)
            TellServer(NetworkCutsceneAction.StartCutscene);

        UpdatePlayersWantToSkipText();
        game.bigRoomName.HideImmediately();
        game.dialogueBox.HideImmediately();
        ShowOverlay(0f);
        canvas.Object.Active = Enabled = true;
        Enter(hasBlackBars ? RevealingBlackBars : PlayingScriptedSequence, BlackBarDuration);
        game.gameCamera.mode = GameCameraMode.Cutscene;
        game.gameCamera.ZoomInCameraForCutscene(BlackBarDuration);
        Frame();
    }

    /// <summary>Whatever was reached: the sequences tidy up as soon as nobody sees it. A scene ends only once.</summary>
    public void BeginFadingToBlack(CutsceneFinishType finishType)
    {
        if (state is Ending or BlackPause or RevealingRoomBeforeEnding)
            return;
        currentFinishType = finishType;
        if (device.IsHostOrCaptain)
            TellServer(NetworkCutsceneAction.EndCutscene);
        endsWhilePaused = db.gameState_promptingToSkipCutscene.IsOnStack;
        Enter(Ending, EndingDuration);
        Frame();
    }

    /// <summary>Nobody can wait for the rest: the party stands in its room again, and has whatever the scene brings.</summary>
    public void EndNow()
    {
        currentFinishType = CutsceneFinishType.Skip;
        TidyUpBehindBlack();
        ReturnToRoom();
        HardResetCutscene();
    }

    /// <summary>The run is over; nobody will tidy up.</summary>
    public void HardResetCutscene()
    {
        state = Null;
        StopMovingCamera();
        ShowOverlay(0f);
        ShowBlackBars(0f);
        MusicPlayer.ComeBack(duration: 1f);
        canvas.Object.Active = Enabled = false;
    }

    private void Enter(CutsceneState next, float duration)
    {
        state = next;
        FadeTimer.SetNewDuration(duration);
    }

    #endregion

    public override void Frame()
    {
        switch (state)
        {
            case RevealingBlackBars or PlayingScriptedSequence when Clock.Scale > 0f && !ShowPromptToSkipIfNeeded():
                if (state == RevealingBlackBars)
                    RevealBlackBars();
                MoveCamera();
                break;

            case Ending:
                ShowOverlay(FadeTimer.PercentageDoneSmoothStep);
                if (FadeTimer.IsDone)
                    TidyUpBehindBlack();
                break;

            case BlackPause when FadeTimer.IsDone && !IsLeavingRoom:
                ReturnToRoom();
                break;

            case RevealingRoomBeforeEnding:
                ShowOverlay(1f - FadeTimer.PercentageDoneSmoothStep);
                game.EnsurePlayerHudsAreVisible();
                if (FadeTimer.IsDone)
                {
                    db.gameState_showingCutscene.RemoveFromStack();
                    HardResetCutscene();
                }

                break;
        }
    }

    private void RevealBlackBars()
    {
        ShowBlackBars(blackBarTimer.PercentageDoneSmoothStep);
        if (blackBarTimer.IsDone)
            state = PlayingScriptedSequence;
    }

    private void TidyUpBehindBlack()
    {
        while (game.CurrentScriptedSequence is { } sequence)
            sequence.OnCutsceneFinishedFadingToBlack(currentFinishType);
        StopMovingCamera();
        db.gameState_promptingToSkipCutscene.RemoveFromStack();
        alertBox.ClearAlertsWithID(AlertID.PromptToSkipCutscene);
        game.currentGameStruct.ResetOnlineCutsceneInfo();
        UpdatePlayersWantToSkipText();
        Enter(BlackPause, BlackPauseDuration);
    }

    private void ReturnToRoom()
    {
        ShowBlackBars(0f);
        game.dialogueBox.HideImmediately();
        endsWhilePaused = false;
        Enter(RevealingRoomBeforeEnding, EndingDuration);
        game.gameCamera.ResetSizeAndMode();
        game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp: true);
        game.UpdatePlayerHuds();
        game.ResetAllCreatureNeckPositions();
    }

    #region Camera

    private readonly Timer cameraTimer = new();
    private Vector2 cameraPositionA, cameraPositionB;
    private SceneObject? transformToFollow;

    public bool IsMovingCamera { get; private set; }

    public void LerpCamera(Vector2 position, float duration)
    {
        (IsMovingCamera, transformToFollow) = (true, null);
        (cameraPositionA, cameraPositionB) = (game.gameCamera.Position, position);
        cameraTimer.SetNewDuration(duration);
    }

    /// <inheritdoc cref="LerpCamera(Vector2, float)"/>
    /// <param name="target">May move on meanwhile.</param>
    public void LerpCamera(SceneObject target, float duration)
    {
        LerpCamera(target.Position, duration);
        transformToFollow = target;
    }

    private void MoveCamera()
    {
        if (!IsMovingCamera)
            return;
        if (transformToFollow.Exists())
            cameraPositionB = transformToFollow.Position;
        game.gameCamera.LerpCameraPosition(cameraPositionA, cameraPositionB, cameraTimer.PercentageDoneSmoothStep);
        IsMovingCamera = !cameraTimer.IsDone;
    }

    private void StopMovingCamera() => (IsMovingCamera, transformToFollow) = (false, null);

    #endregion

    #region Skipping

    /// <summary>A finger that only wanted to read on does not skip.</summary>
    public void ResetTouchscreenDelayTimer() => touchscreenDelayTimer.SetNewDuration(TouchscreenDelay);

    private bool ShowPromptToSkipIfNeeded()
    {
        if (InputPreventer.IsOn || game.dialogueBox.IsActive || game.speechBubbleCanvas.SomebodySpeaks
            || db.gameState_viewingSplashBox.IsOnStack || !SomebodyPresses())
        {
            return false;
        }

        InputPreventer.PreventInput();
        if (hasVotedToSkip)
            return false;
        db.gameState_promptingToSkipCutscene.AddToStack();
        string question = GetString(device.isOnline ? "Cutscene_VoteToSkip_Question" : "Cutscene_SkipCutscene_Question");
        Action skip = device.isOnline ? new Action_VoteToSkipCutscene() : new Action_SkipCutscene();
        new Alert("", question, new Action_ResumeCutscene(), skip) { id = AlertID.PromptToSkipCutscene, style = AlertStyle.Corner }.ShowAlert();
        return true;
    }

    private bool SomebodyPresses()
    {
        if (Keys.WentDown(KeyCode.Escape))
            return true;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.inputDevice is { AnyMainButtonIsDown: true } pressed && (!pressed.IsTouchscreen || touchscreenDelayTimer.IsDone) && !WalksOn(player))
                return true;
        }

        return false;
    }

    /// <summary>Whoever has opened a door goes through it, and a scene may begin just then. His keys ask for no more than the stick of a pad does.</summary>
    private static bool WalksOn(Player player) => player.moveWest.InputWentDown || player.moveEast.InputWentDown;

    /// <summary>Online, a scene goes on until everybody has seen enough.</summary>
    public void VoteToSkip()
    {
        hasVotedToSkip = true;
        TellServer(NetworkCutsceneAction.VoteToSkip);
    }

    /// <summary>The server has counted.</summary>
    public void OnVotesToSkipChanged()
    {
        var run = game.currentGameStruct;
        UpdatePlayersWantToSkipText();
        if (run.playerNetIDsThatWantToSkipCutscene.Count >= run.TotalPlayers && db.gameState_showingCutscene.IsOnStack)
            BeginFadingToBlack(CutsceneFinishType.Skip);
    }

    internal static void TellServer(NetworkCutsceneAction action)
    {
        if (game.GetFirstActiveHumanPlayer()?.playerStruct is { } player)
        {
            Others.Hear(Network.message_manageCutscene,
                new(player.netID, (byte)action, (ushort)(game.CurrentScriptedSequence?.id ?? ScriptedSequenceID.Null), NetID.zero, NetID.zero));
        }
    }

    #endregion
}
