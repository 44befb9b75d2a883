namespace Cindervale;

/// <summary>Lets a chain clink when it is touched; during a scene softly, and only now and then.</summary>
public sealed class SoundEffectMovementTrigger : CinderBehaviour
{
    private static readonly SoundEffectProfile chainLinkSounds = new("chain"), chainLinkSounds_quietForCutscene = new("chain_soft");
    private static readonly Between pauseInCutscene = new(1f, 2f); // seconds

    private readonly Timer timer = new();

    public void OnTouched()
    {
        if (!game.CanPlayMinorSoundEffects)
            return;
        if (!game.cutscene.IsActive)
        {
            chainLinkSounds.PlaySoundEffect();
        }
        else if (timer.IsDone)
        {
            timer.SetNewDuration(game.seedFactory_generic.GetRandomFloat(pauseInCutscene.From, pauseInCutscene.To));
            chainLinkSounds_quietForCutscene.PlaySoundEffect();
        }
    }
}
