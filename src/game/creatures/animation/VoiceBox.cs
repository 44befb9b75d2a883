namespace Cindervale;

/// <summary>Gives a body a voice: one blip for each letter that appears in its speech bubble.</summary>
public sealed partial class VoiceBox : CinderBehaviour
{
    private const string Silent = "\n\r !,.?。！，？";

    public SoundEffectProfile? speechSoundEffect;
    public CreatureBody creatureBody = null!;
    public SpeechBubbleColorProfile colorProfile = SpeechBubbleColorProfile.Resident;

    private readonly Timer neckTimer = new();

    // While he speaks.
    [Own] public SpeechBubble? speechBubble;
    [Own] public Conversation? conversation;

    /// <summary>Above the hair.</summary>
    public Vector2 PointOfSpeech => creatureBody.exclamationPoint.Position;

    public void CreateSpeechBubble(Conversation newConversation)
    {
        conversation = newConversation;
        speechBubble = game.speechBubbleCanvas.CreateSpeechBubble(this);
        speechBubble.ShowSentence(newConversation.GetSentence(0));
    }

    /// <summary>He nods along with his words.</summary>
    public void Say(char letter)
    {
        if (neckTimer.IsDone)
            creatureBody.neckRotator?.BobNeckForTalkingIfNeeded(neckTimer);
        PlaySoundEffectIfNeeded(letter);
    }

    public void LookStraight() => creatureBody.neckRotator?.MakeNeckLookStraight();

    public void PlaySoundEffectIfNeeded(char letter)
    {
        if (!Silent.Contains(letter, StringComparison.Ordinal))
            speechSoundEffect?.PlaySoundEffect();
    }
}
