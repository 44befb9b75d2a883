/*
 * Closes a run and then plays its end screen. OnPartyDiedOrTouchedStatue does the bookkeeping in a
 * single call, fills the three stat panels and hands over to BeginShowingCanvas. From there Frame
 * moves State along with one shared timer: two delays, the letters, a pause, three stats in turn
 * and, for a record, a notice. The walk ends in Visible, the state in which ProcessInputForPlayer
 * accepts a press and swaps the game over screen for the way to the high scores. A respawn uses
 * the same canvas, but starts at the letters and stops after them.
 */
using static Cindervale.YouHaveDiedState;

namespace Cindervale;

/// <summary>
/// The end of a run: writes it into the books, says so in large letters, and counts what the party has done. A press leads on. The same letters are shown for a
/// moment when somebody gets another life.
/// </summary>
public sealed partial class YouHaveDied : CinderBehaviour, ITakesInput
{
    // Seconds.
    public const float RespawnDelay = 1.8f;
    private const float InitialDelayDuration = 1.15f;
    private const float InitialDelayDuration_PartyTouchedStatue = 0.1f;
    private const float SecondDelayDuration = 0.55f;
    private const float BecomingVisibleDuration = 1.8f;
    private const float PauseBeforeShowingStatsDuration = 1.15f;
    private const float NewRecordDuration = 0.3f;
    private const float MusicFadeOutDuration = 2.325f;

    private const float SmallScale = 0.9f;

    private readonly Timer timer = new();
    /// <summary>
    /// Set by each BeginShowingCanvas; OnVisible reads it to stop after the letters instead of
    /// going on to the stats.
    /// </summary>
    private bool respawning;
    private bool isNewRecord;
    /// <summary>
    /// May be null, and then the first delay ends without a sound.
    /// </summary>
    private SoundEffectProfile? runtime_gameOverSound;

    public YouHaveDied() => Enabled = false;

    public YouHaveDiedState State { get; private set; }
    public GameOverEvent CurrentGameOverEvent { get; private set; }

    #region The books

    /// <summary>What the server said about the end of an online run; empty while it goes on.</summary>
    [Own] public NetworkStruct_YouHaveDied online_youHaveDiedStruct;

    public void OnPartyDiedOrTouchedStatue(in NetworkStruct_YouHaveDied end) =>
        OnPartyDiedOrTouchedStatue(end.totalEnemiesSlain, end.totalRoomsCleared, end.totalSecondsPlayed, end.gameOverEvent);

    /// <summary>Everybody lies on the floor, or all kittens that were to be had are home.</summary>
    public void OnPartyDiedOrTouchedStatue(uint totalEnemiesSlain, ushort totalRoomsCleared, float totalSecondsPlayed, GameOverEvent newGameOverEvent)
    {
        var run = game.currentGameStruct;
        bool hasTouchedStatue = newGameOverEvent == GameOverEvent.PartyTouchedStatue;
        CurrentGameOverEvent = newGameOverEvent;
        Log.Info(newGameOverEvent switch
        {
            GameOverEvent.PartyDied => $"YouHaveDied: All player creatures have died. Frame {Clock.FrameNumber}",
            GameOverEvent.PartyTouchedStatue => $"YouHaveDied: Party has touched the statue. Frame {Clock.FrameNumber}",
            _ => $"YouHaveDied: All player creatures have died. GameOverEvent not specified. Frame {Clock.FrameNumber}",
        });
        // The statue has its effect on the run before the score below is put together from that
        // run.
        if (hasTouchedStatue)
            run.OnPartyTouchedKittenStatue();
        if (device.IsOffline)
            session.LogAction(SessionActionID.AllPlayersDied);
        db.gameState_quickRestart.PopulateQuickRestartCreatureBlobs();
        game.musicPlayer.FadeOut(MusicFadeOutDuration);
        game.EndWhateverIsOpen();
        // The ended run can't be loaded from that file again. Online runs and runs with cheats
        // leave the file alone.
        if (device.IsOffline && !game.DevCheatsAreActive)
            game.DeleteLastSavedGameFileLoaded();
        if (!hasTouchedStatue && !game.DevCheatsAreActive)
            game.account.IncreaseTotalDeaths();

        // The room with the statue counts as cleared: with 12 rooms passed in, a death records 12
        // and the statue 13. Max needs at least one entry in playerStructs; a player without a
        // creature counts as level 0.
        var score = new HighScore
        {
            gameModeID = run.gameModeID,
            totalPlayers = (byte)run.netIDDatabase.playerStructs.Count,
            totalRoomsCleared = (ushort)(totalRoomsCleared + (hasTouchedStatue ? 1 : 0)),
            unixTimestamp_dateDied = (int)Clock.UnixSeconds,
            totalEnemiesSlain = totalEnemiesSlain,
            totalSecondsPlayed = totalSecondsPlayed,
            characterLevel = run.netIDDatabase.playerStructs.Values.Max(static player => player.CreatureStruct?.level ?? 0),
            rulesetID = run.rulesetID,
            difficultyID = run.difficultyID,
        };
        // Stays -1 when cheats are active, as no row is added then; the high score transition gets
        // it below either way.
        int greenRowIndex = -1;
        if (!game.DevCheatsAreActive)
            game.account.AddHighScore(score, out greenRowIndex);
        // Kept because the score is gone by the time OnStatShown has to decide about the record
        // notice.
        isNewRecord = score.IsBestScore;

        // The mode answers separately for the two endings, and for the statue it looks at the run
        // as well.
        bool isCompared = hasTouchedStatue ? run.gameMode.AllowsPartyTouchedStatueLeaderboardEntries(run) : run.gameMode.AllowsPartyDeathLeaderboardEntries;
        if (isCompared && run.gameSetupMode != GameSetupMode.NetworkCoop) // online the server says when
            platform.leaderboardEntrySubmitter.SubmitRoomAttackEntry(run, run.highestRoomNumberReached, (int)run.TotalSecondsPlayed);

        // Now, and not when the letters are there: the run is gone, and whoever leaves before them would lose what it has earned.
        game.account.OnGameOver(run.gameSetupMode, run.gameModeID, newGameOverEvent);
        app.fileSystem.CommitPendingTaskProgressToFileSystem();
        if (!game.DevCheatsAreActive)
            game.account.CommitAccountToDisk(alwaysWrite: true); // gentle runs have scores as well

        db.gameState_transitioningFromGameOverToHighScores.greenRowIndex = greenRowIndex;
        game.category_gameModeSetup_gameMode.isDirty = true;
        db.gameState_gameOverScreen.AddToStack();
        // The panels must exist before their texts are set. BeginShowingCanvas calls Build again,
        // so Build has to bear repeated calls.
        Build();
        // Taken from the score and not from the parameter, so that the statue's room is included.
        statPanels[0].SetAmountText(NumberFormatter.FormatNumber(score.totalRoomsCleared));
        statPanels[1].SetAmountText(NumberFormatter.FormatNumber(totalEnemiesSlain));
        statPanels[2].SetAmountText(NumberFormatter.ToHoursMinutesSeconds(totalSecondsPlayed));
        BeginShowingCanvas(BecomingVisibleDuration, newRespawning: false, newGameOverEvent);
    }

    #endregion

    #region The show

    /// <param name="duration">Seconds until the letters are there.</param>
    /// <param name="newRespawning">Only the letters, and whoever asked hides them again.</param>
    /// <param name="gameOverEvent">Why.</param>
    public void BeginShowingCanvas(float duration, bool newRespawning, GameOverEvent gameOverEvent)
    {
        Build();
        respawning = newRespawning;
        bottomContainer.Object.Active = !newRespawning;
        newRecordContainer.Object.Active = false;
        canvas.Object.Active = Enabled = true;
        // Takes back an earlier slide, which may have left the container moved up and inactive.
        SlideAway(0f);
        if (gameOverEvent == GameOverEvent.PartyTouchedStatue)
            ShowEndWithEverybodyAlive(game.currentGameStruct);
        else
            ShowDeath();

        // The canvas is active already, and Frame doesn't touch the alpha during the two delays,
        // so the letters have to be made invisible here.
        container.Alpha = 0f;
        // The given duration is used for a respawn only. Otherwise the event picks the first
        // delay, and Frame later takes BecomingVisibleDuration for the letters.
        if (newRespawning)
            Enter(BecomingVisible, duration);
        else
            Enter(InitialDelay, gameOverEvent == GameOverEvent.PartyTouchedStatue ? InitialDelayDuration_PartyTouchedStatue : InitialDelayDuration);
        // Runs once right away, so that a respawn starts with Show at its beginning and not with
        // the scale and night left from the last time.
        Frame();
    }

    /// <summary>Upwards; 1 is out of sight. The night stays, for whatever comes next.</summary>
    public void SlideAway(float part)
    {
        // On a canvas 1080 units high, a part of 0.5 moves the letters up by 540; from 1 on the
        // container is switched off too.
        container.Rect.AnchoredPosition = new Vector2(0f, part * canvas.Rect.Height);
        container.Object.Active = part < 1f;
    }

    public void HideImmediately()
    {
        db.gameState_gameOverScreen.RemoveFromStack();
        State = YouHaveDiedState.Null;
        Enabled = false;
        // The canvas may not have been built yet if nothing was ever shown.
        if (canvas.Exists())
            canvas.Object.Active = false;
    }

    /// <summary>
    /// Restarts the shared timer for each timed state. The stat states are set without it, because
    /// their panels tell when they are over.
    /// </summary>
    private void Enter(YouHaveDiedState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
        Enabled = true;
    }

    public override void Frame()
    {
        // The state is looked at once per call, so a call makes one step at most. Cases with an
        // unmet condition simply do nothing.
        switch (State)
        {
            case InitialDelay when timer.IsDone:
                runtime_gameOverSound?.PlaySoundEffect();
                Enter(SecondDelay, SecondDelayDuration);
                break;
            case SecondDelay when timer.IsDone:
                Enter(BecomingVisible, BecomingVisibleDuration);
                break;
            // Has no condition on the timer, as the letters must be drawn in each frame; drawing
            // comes before the test, so the last call still shows the final part.
            case BecomingVisible:
                Show(timer.PercentageDoneSmoothStepDouble);
                if (timer.IsDone)
                    OnVisible();
                break;
            case PauseBeforeShowingStats when timer.IsDone:
                game.musicPlayer.PlayMusicTrack(MusicTrackID.GameOverSadHarp);
                State = AnimatingStat1;
                statPanels[0].BeginLerping();
                break;
            // The state picks the panel: AnimatingStat2 is 7, and 7 - 6 gives panel 1. A panel
            // back in Null counts as finished, so BeginLerping has to leave Null at once or its
            // stat would be passed over.
            case AnimatingStat1 or AnimatingStat2 or AnimatingStat3 when statPanels[State - AnimatingStat1].State == GameOverTextPanelState.Null:
                OnStatShown();
                break;
            case ShowingHighScoreNotification:
                newRecordContainer.Object.LocalScale = new Vector2(timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Finish();
                break;
        }
    }

    private void Show(float part)
    {
        container.Alpha = part;
        embers.Active = part > 0f;
        // Grows from 0.9 over 0.95 at half time to 1, while the night darkens to 0.43 and then
        // 0.86.
        container.Object.LocalScale = new Vector2(SmallScale + (1f - SmallScale) * part);
        night.Tint = Widgets.Night.WithAlpha(0.86f * part);
    }

    private void OnVisible()
    {
        if (respawning)
        {
            Finish();
            return;
        }

        Enter(PauseBeforeShowingStats, PauseBeforeShowingStatsDuration);
    }

    private void OnStatShown()
    {
        if (State != AnimatingStat3)
        {
            // Relies on the three stat states having consecutive numbers.
            State++;
            statPanels[State - AnimatingStat1].BeginLerping();
            return;
        }

        highScoreTransitionSound.PlaySoundEffect();
        if (!isNewRecord)
        {
            Finish();
            return;
        }

        highScoreSound.PlaySoundEffect();
        newRecordText.WriteToFit(GetString("HighScore_NewRecord").InCapitals(), NewRecordSize, WidthOfNewRecord);
        newRecordContainer.Object.Active = true;
        Enter(ShowingHighScoreNotification, NewRecordDuration);
        // Sets the scale for the start of the animation now; otherwise the notice could appear for
        // a moment at the size it had before.
        Frame();
    }

    private void Finish()
    {
        // Nothing moves any more, so Frame isn't needed, and from here on a press is accepted.
        State = Visible;
        Enabled = false;
    }

    #endregion

    #region Onwards

    /// <summary>
    /// Any player may lead on. A respawn doesn't put the game over state on the stack, so its
    /// letters don't take input by themselves.
    /// </summary>
    public bool TakesInputFrom(Player player) => game.GameState == db.gameState_gameOverScreen;

    public void ProcessInputForPlayer(Player player)
    {
        // Presses during the animation are dropped, not remembered.
        if (State != Visible || !player.AnyMainButtonIsDown)
            return;
        InputPreventer.PreventInput();
        State = YouHaveDiedState.Null; // one press is enough
        db.gameState_gameOverScreen.RemoveFromStack();
        db.gameState_transitioningFromGameOverToHighScores.AddToStack();
    }

    #endregion
}

/// <summary>
/// The numbers don't follow the order of the show: Visible is 4 but comes last. The three
/// AnimatingStat values must stay adjacent and in panel order, because Frame and OnStatShown
/// calculate with them.
/// </summary>
public enum YouHaveDiedState : byte
{
    Null = 0,
    InitialDelay = 1,
    SecondDelay = 2,
    BecomingVisible = 3,
    Visible = 4,
    PauseBeforeShowingStats = 5,
    AnimatingStat1 = 6,
    AnimatingStat2 = 7,
    AnimatingStat3 = 8,
    ShowingHighScoreNotification = 9,
    BecomingHidden = 10,
}
