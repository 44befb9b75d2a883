/*
 * Drives a bloat from its first tap to its death in two timed steps. OnCreatureBecameAffected
 * starts the tell and a 0.5 second timer; when that is done, Frame begins 1.4 seconds of chirping,
 * and after those it slays the creature, about 1.9 seconds after the start. State and timer live
 * in creatureStruct, while this object keeps only the playing sound.
 */
namespace Cindervale;

/// <summary>A bloat taps, swells, chirps and bursts. How far it is stands in its record.</summary>
public sealed class CreatureState_DoingBloatSequence : CreatureState
{
    private const float TappingDuration = 0.5f; // seconds
    public const float ChirpingDuration = 1.4f;
    private const float NeckDuration = 0.4f;

    private SoundEffectInstance? chirpingSoundInstance;

    public override void OnCreatureBecameAffected()
    {
        var body = creature!.body!;
        body.tell?.StartTell(body.profile.tellProfile);
        creature.creatureStruct.bloatState = BloatState.Tapping;
        creature.creatureStruct.bloatTimer.SetNewDuration(TappingDuration);
    }

    public override void Frame()
    {
        if (creature is not { creatureStruct: { bloatTimer.IsDone: true } record, body: { } body })
            return;
        if (record.bloatState == BloatState.Tapping)
        {
            record.bloatState = BloatState.Chirping;
            // The state must not move on without a fresh duration: with the tapping timer still
            // done, the next frame would go straight to the burst.
            record.bloatTimer.SetNewDuration(ChirpingDuration);
            body.bloatModule?.StartEmittingParticles();
            chirpingSoundInstance = db.bloatChirpingSound.PlaySoundEffect();
            body.neckRotator?.DoRotation(NeckRotationMode.BloatChirping, NeckDuration);
        }
        else if (record.bloatState == BloatState.Chirping && !app.options.bullshotMode.IsEnabled) // pictures want it swollen
        {
            FallSilent();
            SlayCreature();
        }
    }

    public override void OnReturnedToPool() => FallSilent();

    private void FallSilent()
    {
        if (chirpingSoundInstance?.profile == db.bloatChirpingSound) // by now it may play something for somebody else
            chirpingSoundInstance.StopPlaying();
        // Forgotten at once, so a later call from OnReturnedToPool finds nothing left to stop.
        chirpingSoundInstance = null;
    }
}
