/*
 * Plays the title intro as a chain of states. HardResetAndBegin puts the picture back to its start
 * and chooses the first state; from then on Frame looks at the state, does its part and calls
 * Enter, which sets the next state and starts the shared timer anew. A press goes through
 * PlayerWantsToSkip, which jumps to the letters or to the end. Played out or cut short, the intro
 * passes through ShowBigTitle and finishes in OnDone.
 */
using static Cindervale.TitleScreenManagerState;

namespace Cindervale;

/// <summary>
/// Embers in the dark, the logo letter by letter before the vale, two ears, a flash, and then the way into a run. This part is the score: what comes when, and
/// how a press leaps ahead.
/// </summary>
public sealed partial class TitleScreen : CinderBehaviour
{
    // Seconds.
    private const float DelayBetweenLetters = 0.125f;
    /// <summary>
    /// How much longer each further part takes to sink, not how much later it starts: the three
    /// timers begin together and run 0.8, 1.0 and 1.2 seconds.
    /// </summary>
    private const float BetweenPartsFading = 0.2f;
    private const float WhiteOverlayDuration = 4.85f;

    private static readonly SoundEffectProfile keySound = new("title_ember");
    private static readonly SoundEffectProfile letterBounceSound = new("title_letter");
    private static readonly SoundEffectProfile earPopSound = new("title_ear");
    private static readonly SoundEffectProfile gongSound = new("title_gong");

    private TitleScreenManagerState state;
    private readonly Timer timer = new();
    private readonly Timer timer_earPop2 = new();
    /// <summary>
    /// Frame uses the same index for devParts, which therefore needs at least as many entries as
    /// there are timers here.
    /// </summary>
    private readonly Timer[] devTimers = [new(), new(), new()];
    /// <summary>
    /// RevealingEars outlasts the second ear's timer, so without this flag the ear would pop again
    /// in each remaining frame.
    /// </summary>
    private bool playedEarPop2Sound;

    /// <summary>Something else lies over it: it plays no intro and hears nobody.</summary>
    public bool isBackground;

    public TitleScreenManagerState State => state;
    public bool IsVisible => Object.Active;

    /// <summary>The intro is over.</summary>
    public bool IsShowingButtons => state == Showing_Done;

    /// <summary>In Chinese the whole logo appears at once.</summary>
    private static bool LogoIsAnimated => Language.Current.id != LanguageID.ChineseSimplified;

    public void HideTitleScreen()
    {
        SetInactiveIfNeeded();
        canvas_art?.Object.Destroy();
        canvas_art = null; // its large pictures are not needed in the dungeon
    }

    /// <summary>Plays the intro from its beginning.</summary>
    public void HardResetAndBegin()
    {
        if (db.gameState_showingTitleScreen.AddToStack())
            return; // it comes back here as soon as it is on top
        // Null has no case in Frame, and it keeps IsShowingButtons false while the buttons are set
        // up below.
        state = TitleScreenManagerState.Null;
        SetActiveIfNeeded();
        BuildArt();
        lastMiddleButton = null;
        UpdateButtonList();
        SetCurrentButton(playButton);
        UpdateStrings();
        newsContainer.HardReset();

        game.musicPlayer.StopImmediately();
        presents.Active = letterContainer.Object.Active = bigTitle.Active = whiteCircle.Object.Active = false;
        whiteOverlay.Alpha = 0f;
        night.Tint = Widgets.Night;
        // Zero done means full alpha and the part's own height, which undoes the sinking of an
        // earlier run.
        for (int i = 0; i < devParts.Length; i++)
            SinkPart(i, 0f);
        // Hide also forgets that a letter has grown; otherwise IsDue would stay false on a second
        // run and the letter would not pop.
        foreach (var letter in letters)
            letter.Hide();
        playedEarPop2Sound = false;
        ScaleLogoAndButtons();

        // Without an intro the end is set up at once. With one, a loading scene that still exists
        // has to go first.
        if (isBackground || !LoadingScene.IsWanted([.. Application.Arguments]))
            SetState_ShowingDone();
        else if (LoadingScene.Current != null)
            Enter(CleanUpLoadingScene, 0f);
        else
            Enter(DelayBeforeShowing, 0.1f);
    }

    /// <summary>A press in the intro leads on to its next part.</summary>
    public void PlayerWantsToSkip()
    {
        // Relies on the numeric order of the states. Before the presents appear, and once the
        // intro is done, a press changes nothing.
        if (state is >= RevealingLetters and < Showing_Done)
            SetState_ShowingDone();
        else if (state is >= ShowingDeveloperPresents and < RevealingLetters)
            SetState_RevealingLetters();
    }

    public override void Frame()
    {
        switch (state)
        {
            case CleanUpLoadingScene when LoadingScene.Current == null:
                Enter(DelayBeforeShowing, 0.1f);
                break;
            // The 0.1 seconds are only the least wait: the intro holds here until the options have
            // been imported.
            case DelayBeforeShowing when timer.IsDone && app.options.HasFinishedImporting:
                presents.Active = true;
                keySound.PlaySoundEffect();
                presentsScaler.BeginScaling();
                Enter(ShowingDeveloperPresents, Language.Current.titlePresentsVisibleDuration);
                break;
            case ShowingDeveloperPresents when timer.IsDone:
                for (int i = 0; i < devTimers.Length; i++)
                {
                    devTimers[i].SetNewDuration(0.8f);
                    devTimers[i].ExtendDuration(BetweenPartsFading * i);
                }
                // Longer than the slowest part's 1.2 seconds, so all have sunk before the next
                // state.
                Enter(FadingOutDeveloperPresents, 1.55f);
                break;
            case FadingOutDeveloperPresents:
                for (int i = 0; i < devTimers.Length; i++)
                    SinkPart(i, devTimers[i].PercentageDone);
                if (timer.IsDone)
                    Enter(PauseBeforeShowingLetters, 0.15f);
                break;
            case PauseBeforeShowingLetters when timer.IsDone:
                SetState_RevealingLetters();
                break;
            case RevealingLetters:
                RevealLetters();
                break;
            case PauseAfterRevealingLetters when timer.IsDone:
                ears[0].Pop();
                earPopSound.PlaySoundEffect();
                timer_earPop2.SetNewDuration(0.14f);
                Enter(RevealingEars, 1f);
                break;
            case RevealingEars:
                if (timer_earPop2.IsDone && !playedEarPop2Sound)
                {
                    playedEarPop2Sound = true;
                    ears[1].Pop();
                    earPopSound.PlaySoundEffect(1.2f);
                }
                if (timer.IsDone)
                    Enter(PauseAfterEars, 0.6f);
                break;
            case PauseAfterEars when timer.IsDone:
                gongSound.PlaySoundEffect();
                whiteCircle.Object.Active = true;
                Enter(EnlargingWhiteCircle, 0.75f);
                // Sizes the circle in the frame it appears, not one frame later. It comes after
                // Enter because it reads the timer started there.
                EnlargeWhiteCircle();
                break;
            case EnlargingWhiteCircle:
                EnlargeWhiteCircle();
                break;
            case RemovingWhiteOverlay:
                whiteOverlay.Alpha = timer.PercentageRemainingSmoothStep;
                if (timer.IsDone)
                    OnDone();
                break;
        }
    }

    #region Parts of the intro

    /// <summary>
    /// Alpha follows a smooth step while the fall speeds up: at done 0.5 the part has alpha 0.5 and
    /// lies 15 units down, at 1 it is invisible and 60 down.
    /// </summary>
    private void SinkPart(int part, float done)
    {
        devParts[part].Alpha = 1f - done * done * (3f - 2f * done);
        devParts[part].Rect.AnchoredPosition = new Vector2(0f, devHeights[part] - 60f * done * done);
    }

    private void SetState_RevealingLetters()
    {
        presents.Active = false;
        night.Tint = Widgets.Night.WithAlpha(0.72f); // the vale can be guessed
        letterContainer.Object.Active = true;
        logoImage.Object.Active = false;
        // The ears, from FirstEar on, get no wait here, since Frame pops them itself. Letter 4
        // comes after 0.5 seconds.
        for (int i = 0; i < FirstEar; i++)
            letters[i].WaitFor(DelayBetweenLetters * i);
        Enter(RevealingLetters, 0f);
    }

    private void RevealLetters()
    {
        // With no letters to wait for, this goes straight to the gong and leaves out the ears as
        // well.
        if (!LogoIsAnimated)
        {
            Enter(PauseAfterEars, 0.01f);
            return;
        }
        bool allStand = true;
        for (int i = 0; i < FirstEar; i++)
        {
            var letter = letters[i];
            if (letter.IsDue)
            {
                // Pop ends IsDue, so each letter pops and sounds once.
                letter.Pop();
                letterBounceSound.PlaySoundEffect(1f + 0.1f * i);
            }
            // Stands turns true only when the growing is over, so the state waits for the last
            // letter to finish, not merely to appear.
            allStand &= letter.Stands;
        }

        if (allStand)
            Enter(PauseAfterRevealingLetters, 0.125f);
    }

    private void EnlargeWhiteCircle()
    {
        // Cubed, so it starts slowly and then rushes: scale 0.145 at half time, 1.02 at the end.
        float grown = timer.PercentageDone;
        whiteCircle.Object.LocalScale = new Vector2(0.02f + grown * grown * grown);
        if (!timer.IsDone)
            return;
        // The title is swapped in and the overlay turns fully white in the same frame, so the
        // change happens behind white.
        ShowBigTitle();
        whiteOverlay.Alpha = 1f;
        Enter(RemovingWhiteOverlay, WhiteOverlayDuration);
    }

    private void ShowBigTitle()
    {
        presents.Active = whiteCircle.Object.Active = false;
        letterContainer.Object.Active = bigTitle.Active = true;
        night.Tint = Color.Clear;
        bool isAnimated = LogoIsAnimated;
        logoImage.Object.Active = !isAnimated;
        foreach (var letter in letters)
        {
            // A skip can arrive before some letters or ears have popped, so each is switched on
            // and put at its final scale here.
            letter.Object.Active = isAnimated;
            if (isAnimated)
                letter.Stand();
        }

        game.musicPlayer.PlayMusicTrack(MusicTrackID.Title);
        ScaleLogoAndButtons();
    }

    /// <summary>To the end at once.</summary>
    private void SetState_ShowingDone()
    {
        // The skip may come in the middle of the white fade, whose remaining alpha would otherwise
        // stay: Showing_Done has no case in Frame to lower it.
        whiteOverlay.Alpha = 0f;
        ShowBigTitle();
        OnDone();
    }

    private void OnDone()
    {
        state = Showing_Done;
        if (app.options.useDevCommandServers.IsEnabled)
            game.cheatLinesCanvas.ShowCheatLines();
        game.playerHasSeenTitleScreenThisSession = true;
        whiteOverlay.Alpha = 0f;
        platform.PromptUserToWriteReview();
    }

    private void Enter(TitleScreenManagerState next, float seconds)
    {
        state = next;
        timer.SetNewDuration(seconds);
    }

    #endregion
}

/// <summary>
/// The order is part of the logic: PlayerWantsToSkip compares ranges, so a new state must be
/// numbered where it falls in the intro.
/// </summary>
public enum TitleScreenManagerState : byte
{
    Null = 0,
    CleanUpLoadingScene = 1,
    DelayBeforeShowing = 2,
    ShowingDeveloperPresents = 3,
    FadingOutDeveloperPresents = 4,
    PauseBeforeShowingLetters = 5,
    RevealingLetters = 6,
    PauseAfterRevealingLetters = 7,
    RevealingEars = 8,
    PauseAfterEars = 9,
    EnlargingWhiteCircle = 10,
    RemovingWhiteOverlay = 11,
    Showing_Done = 12,
}
