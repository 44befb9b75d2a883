/*
 * Runs a bubble through its states: Null, Appearing, DisplayingText, Idle, then
 * PauseBetweenSentences and DisplayingText again for each further sentence, and at last FadingOut
 * and back to the pool. Begin binds it to a voice box and must come before ShowSentence, which
 * lays out the text and picks the next state. From then on Late drives everything: it reads the
 * press, takes one Step and moves the bubble to its speaker.
 */
using static Cindervale.SpeechBubbleState;

namespace Cindervale;

/// <summary>
/// What somebody says, above his head, letter by letter. Whoever talks to him hurries him with one press and hears the next line with another; after the last
/// one the bubble goes back into its tail.
/// </summary>
public sealed partial class SpeechBubble : CinderBehaviour
{
    // Seconds.
    private const float AppearDuration = 0.14f;
    private const float FadeOutDuration = 0.22f;
    private const float PauseBetweenSentencesDuration = 0.0775f;
    private const float Halt = 0.0804f;

    private readonly Timer timer = new();

    /// <summary>What comes after the talk may stop time.</summary>
    private readonly Timer fadeTimer = new() { useUnscaledTime = true };

    private Typewriter typewriter = null!;
    private VoiceBox? voiceBox;
    /// <summary>
    /// Zero-based place in the conversation of the sentence that is shown.
    /// </summary>
    private int index;
    /// <summary>
    /// ShowSentence calls Late itself, so two steps can fall into one frame; this keeps Idle from
    /// going on in the frame that ended the typing.
    /// </summary>
    private int frameNumberFinishedDisplayingText;

    public SpeechBubbleState state { get; private set; }

    public void Begin(VoiceBox speaker)
    {
        (voiceBox, index, state) = (speaker, 0, Null);
        SetColorProfile(speaker.colorProfile);
        Object.Active = true;
    }

    public void ShowSentence(Sentence sentence)
    {
        Arrange(sentence.theString);
        // A fresh bubble grows first, one that has finished a line only pauses. In any other state
        // the new text replaces the old at once, and the timer runs on.
        switch (state)
        {
            case Idle:
                state = PauseBetweenSentences;
                timer.SetNewDuration(PauseBetweenSentencesDuration);
                break;
            case Null:
                state = Appearing;
                timer.SetNewDuration(AppearDuration);
                sparks.Clear();
                break;
            default:
                state = DisplayingText;
                break;
        }

        // Sets scale and place now, so that the new sentence isn't seen for a frame with the old
        // ones.
        Late();
    }

    public override void Late()
    {
        Step(IsHurried());
        // Step may just have returned the bubble to the pool, which clears voiceBox.
        if (voiceBox.Exists())
            FollowSpeaker();
    }

    /// <summary>
    /// Only the player who started the talk counts. A press is used up here, so call it once per
    /// step.
    /// </summary>
    private bool IsHurried()
    {
        var talk = db.gameState_performingConversation_restrictive;
        if (!talk.IsOnStack || state is Null or FadingOut || InputPreventer.IsOn
            || talk.creatureThatStartedConversation?.player is not { AnyMainButtonIsDown: true })
        {
            return false;
        }

        InputPreventer.PreventInput();
        return true;
    }

    private void Step(bool isHurried)
    {
        switch (state)
        {
            case Appearing:
                Grow(isHurried ? 1f : timer.PercentageDoneSmoothStep);
                if (!isHurried && !timer.IsDone)
                    break;
                state = DisplayingText;
                if (isHurried)
                    DisplayText(isHurried);
                break;
            // A press only ends the pause; letters begin with the next step.
            case PauseBetweenSentences when isHurried || timer.IsDone:
                state = DisplayingText;
                break;
            case DisplayingText when isHurried || timer.IsDone:
                DisplayText(isHurried);
                break;
            case Idle when isHurried && Clock.FrameNumber != frameNumberFinishedDisplayingText:
                // With three sentences, presses lead to index 1 and 2; the third makes it 3 and
                // fades the bubble out.
                if (++index < voiceBox!.conversation!.TotalSentences)
                    ShowSentence(voiceBox.conversation.GetSentence(index));
                else
                    FadeOut();
                break;
            case FadingOut:
                Grow(1f - fadeTimer.PercentageDoneSmoothStep);
                if (fadeTimer.IsDone)
                    ReturnToPool();
                break;
        }
    }

    private void DisplayText(bool isHurried)
    {
        // Types one letter, or all that are left if hurried. The check comes before Type, which
        // would read past the end of an empty sentence.
        do
        {
            if (typewriter.IsDone) // an empty sentence
                break;
            voiceBox!.Say(typewriter.Type());
        } while (isHurried);

        FitToText();
        if (!typewriter.IsDone)
        {
            timer.SetNewDuration(typewriter.Pause);
            return;
        }

        frameNumberFinishedDisplayingText = Clock.FrameNumber;
        state = Idle;
        arrow.Object.Active = true;
        voiceBox!.LookStraight();
    }

    /// <summary>The talk is over; what he does now is up to his <see cref="Conversation"/>.</summary>
    public void FadeOut()
    {
        // Keeps actionOnEnd from being executed twice.
        if (state == FadingOut)
            return;
        db.gameState_performingConversation_restrictive.RemoveFromStack();
        voiceBox!.LookStraight();
        state = FadingOut;
        fadeTimer.SetNewDuration(FadeOutDuration);
        voiceBox.conversation?.actionOnEnd?.ExecuteAction();
    }

    public void ReturnToPool()
    {
        if (voiceBox.Exists())
        {
            // The links are cut while voiceBox is still known; Return comes last, when the bubble
            // is ready to be lent again.
            voiceBox.LookStraight();
            (voiceBox.speechBubble, voiceBox.conversation) = (null, null);
        }

        voiceBox = null;
        state = Null;
        Object.Active = false;
        game.speechBubbleCanvas.Return(this);
    }
}
