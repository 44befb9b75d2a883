namespace Cindervale;

/// <summary>Gives a body a voice: one blip for each letter that appears in its speech bubble.</summary>
public sealed partial class VoiceBox : CinderBehaviour
{
    private const string Silent = "\n\r !,.?。！，？";

    public SoundEffectProfile? speechSoundEffect;
    public CreatureBody creatureBody = null!;

    public void PlaySoundEffectIfNeeded(char letter)
    {
        if (!Silent.Contains(letter, StringComparison.Ordinal))
            speechSoundEffect?.PlaySoundEffect();
    }
}
