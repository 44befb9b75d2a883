using static Cindervale.DialogueBoxState;

namespace Cindervale;

/// <summary>
/// What is said in a scene, at the lower edge of the screen. It types a line, lets its speaker be heard and nod, and waits until somebody wants to go on:
/// whoever leads the scene asks for <see cref="IsDoneAndUserWantsToProceed"/>, and then shows the next line or lets the box go. Online the captain's machine
/// hurries all others; if it says nothing, they go on without it.
/// </summary>
public sealed partial class DialogueBox : CinderBehaviour
{
    // Seconds.
    private const float RevealDuration = 0.4f;
    private const float PauseBeforeTyping = 0.14f;
    private const float SentenceFadeDuration = 0.8f;
    private const float BoxFadeDuration = 0.3f;
    private const float PatienceOnline = 2.5f;
    private const float PatienceWithCaptain = 6f;
    private const float Halt = 0.268f;

    private const float SmallScale = 0.95f;

    private readonly SoundEffectProfile sound_advance = new("menu_tab");
    private readonly SoundEffectProfile sound_advance_short = new("menu_move");

    private readonly Timer timer = new();
    private readonly Timer onlineHostTimer = new();
    private Typewriter typewriter = null!;
    private VoiceBox? voiceBox;
    private string characterName = "";

    /// <summary>The server says that the party goes on. It holds for one frame.</summary>
    public bool network_hurryUp;

    public DialogueBox() => Enabled = false;

    public DialogueBoxState state { get; private set; }
    public bool IsActive => canvas.Object.Active;

    /// <summary>The line was read: show the next one, or let it fade.</summary>
    public bool IsDoneAndUserWantsToProceed => state == DialogueBoxState.IsDoneAndUserWantsToProceed;
    public bool HasFinishedFadingSentence => state == FadingOutSentence && timer.IsDone;

    #region For scenes

    /// <param name="speaker">Nods and is heard while the letters appear.</param>
    /// <param name="sentence">[new_line] breaks it.</param>
    /// <param name="profile">Null for that of ordinary people.</param>
    public void ShowDialogue(Creature speaker, string sentence, DialogueBoxColorProfile? profile = null) =>
        ShowDialogue(speaker.body!.GetName(NameScope.Generic), sentence, speaker.VoiceBox, speaker.body.profile.squarePortrait, profile);

    /// <summary>Nobody says it.</summary>
    public void ShowDialogue(string sentence, DialogueBoxColorProfile? profile = null) => ShowDialogue("", sentence, null, null, profile);

    private void ShowDialogue(string name, string sentence, VoiceBox? voice, Picture? portrait, DialogueBoxColorProfile? profile)
    {
        ApplyColorProfile(profile ?? DialogueBoxColorProfile.Default);
        network_hurryUp = false;
        bool goesOn = (IsDoneAndUserWantsToProceed || HasFinishedFadingSentence) && name == characterName;
        ResetNeckToZero();
        (characterName, voiceBox) = (name, voice);
        canvas.Object.Active = Enabled = true;
        ShowSpeaker(name, portrait);
        sentenceCanvasGroup.Alpha = 1f;
        cornerArrow.Object.Active = false;
        ShowSentence(sentence.Replace("[new_line]", "\n", StringComparison.Ordinal));
        Enter(goesOn ? ShowingSentence : Revealing, goesOn ? PauseBeforeTyping : RevealDuration);
    }

    /// <summary>The words go, the box stays.</summary>
    public void FadeOutSentence() => Enter(FadingOutSentence, SentenceFadeDuration);

    public void FadeOutDialogueBox()
    {
        if (state == FadingOutCompletely || !IsActive)
            return;
        ResetNeckToZero();
        PlayAdvanceSound_Long();
        Enter(FadingOutCompletely, BoxFadeDuration);
    }

    /// <summary>The scene begins or is cut off.</summary>
    public void HideImmediately()
    {
        ResetNeckToZero();
        voiceBox = null;
        state = Null;
        canvas.Object.Active = Enabled = false;
    }

    public void PlayAdvanceSound_Long() => sound_advance.PlaySoundEffect();
    public void PlayAdvanceSound_Short() => sound_advance_short.PlaySoundEffect();

    #endregion

    private void Enter(DialogueBoxState next, float duration)
    {
        state = next;
        timer.SetNewDuration(duration);
        Step(isHurried: false);
    }

    public override void Frame()
    {
        bool isHurried = network_hurryUp;
        network_hurryUp = false;
        Step(isHurried);
    }

    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.ScreenSizeChanged && state != Revealing)
            box.Object.LocalScale = new Vector2(ScaleForScreen);
    }

    private void Step(bool isHurried)
    {
        if (Clock.Scale <= 0f)
            return;
        float progress = timer.PercentageDoneSmoothStep;
        switch (state)
        {
            case Revealing:
                canvasGroup.Alpha = progress;
                box.Object.LocalScale = new Vector2(ScaleForScreen * float.Lerp(SmallScale, 1f, progress));
                if (timer.IsDone)
                    Enter(ShowingSentence, PauseBeforeTyping);
                break;
            case ShowingSentence:
                TypeSentence(isHurried);
                break;
            case WaitingForUserInput:
                Wait(isHurried);
                break;
            case FadingOutSentence:
                sentenceCanvasGroup.Alpha = 1f - progress;
                break;
            case FadingOutCompletely:
                canvasGroup.Alpha = 1f - progress;
                if (timer.IsDone)
                {
                    HideImmediately();
                    game.cutscene.ResetTouchscreenDelayTimer();
                }

                break;
        }
    }

    private void TypeSentence(bool isHurried)
    {
        bool isPressed = APlayerIsPressingSomething;
        if (isPressed && device.isOnline && device.IsHostOrCaptain && !isHurried)
            SendNetworkMessage_HurryUp();
        else
            isHurried |= isPressed && !device.isOnline;
        if (!isHurried && !timer.IsDone)
            return;
        do
        {
            if (typewriter.IsDone) // an empty line
                break;
            char letter = typewriter.Type();
            if (voiceBox.Exists())
                voiceBox.Say(letter);
        } while (isHurried);

        if (!typewriter.IsDone)
        {
            timer.SetNewDuration(typewriter.Pause);
            return;
        }

        ResetNeckToZero();
        state = WaitingForUserInput;
        cornerArrow.Object.Active = !device.isOnline || device.IsHostOrCaptain;
        onlineHostTimer.SetNewDuration(PatienceOnline);
    }

    private void Wait(bool isHurried)
    {
        bool isTired = !isHurried && device.isOnline && !device.IsHostOrCaptain && onlineHostTimer.SecondsElapsed > PatienceWithCaptain;
        if (isTired)
            network.linesAheadOfCaptain++;
        if (isTired || (device.isOnline ? isHurried : APlayerIsPressingSomething))
            state = DialogueBoxState.IsDoneAndUserWantsToProceed;
        else if (device.isOnline && device.IsHostOrCaptain && (onlineHostTimer.IsDone || APlayerIsPressingSomething))
            SendNetworkMessage_HurryUp();
    }

    private void ResetNeckToZero()
    {
        if (voiceBox.Exists())
            voiceBox.LookStraight();
    }

    private static bool APlayerIsPressingSomething
    {
        get
        {
            if (InputPreventer.IsOn)
                return false;
            if (Keys.WentDown(KeyCode.MouseLeft) || Keys.WentDown(KeyCode.Return))
                return true;
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.inputDevice != null && (player.menusGoForward.InputWentDown || player.menusGoBack.InputWentDown || player.jump.InputWentDown))
                    return true;
            }

            foreach (var touch in Touches.All)
            {
                if (touch.Phase == TouchPhase.Began)
                    return true;
            }
            return false;
        }
    }

    /// <summary>One wish is enough until the server has answered, and its answer hurries this machine, too.</summary>
    private static void SendNetworkMessage_HurryUp()
    {
        if (network.waitingToHurryDialogue)
            return;
        Cutscene.TellServer(NetworkCutsceneAction.HurryDialogue);
        network.waitingToHurryDialogue = true;
    }
}

public sealed partial class Network
{
    public bool waitingToHurryDialogue;

    /// <summary>His machine was silent for too long. What it says about them comes too late.</summary>
    public int linesAheadOfCaptain;
}
