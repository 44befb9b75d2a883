/*
 * Shows and sounds what happens to a creature: flinching, soul sparkles, electric hits and
 * healing. These methods change no health; they pass the work on to the body, the particles and
 * the decals.
 */
namespace Cindervale;

// What is seen and heard of what happens to it.
public sealed partial class Creature
{
    private const float NeckShakeDuration = 0.25f; // seconds

    /// <summary>
    /// The given time is for the state only; the shake of the neck keeps its own length.
    /// </summary>
    public void Flinch(float seconds)
    {
        CreatureState.AffectCreature(db.creatureState_flinching, this, seconds);
        ShakeAndFlinchNeck();
    }

    /// <summary>
    /// Does nothing without a body, and a body without a neck rotator is still shaken.
    /// </summary>
    public void ShakeAndFlinchNeck()
    {
        if (!body.Exists())
            return;
        body.shaker.Shake(NeckShakeDuration);
        body.neckRotator?.Flinch();
    }

    /// <summary>By which friends on one couch know what is whose.</summary>
    public CouchCoopPlayerProfile SoulColors => player.Exists() ? player.CouchCoopProfile : db.couchCoopPlayerProfile_singleplayer;

    /// <summary>
    /// Needs a body, as its centre is where they appear.
    /// </summary>
    public void EmitSoulSparkles(int particles) => game.ParticlesOf(SoulColors, "soulParticles_sparkles").Emit(particles, body!.CenterPointPosition);

    public void DoElectricDamageCosmeticEffects(bool createBloodDecal, bool createScorchMark)
    {
        var centre = body!.CenterPointPosition;
        game.particles.Play("lightningStrikes", centre);
        if (createBloodDecal)
            game._CreateBloodDecalOnWall(centre, body.bloodType);
        if (createScorchMark)
            db.decalGroup_scorchMarks.CreateDecal(centre, out _);
        db.electricityHitSound.PlaySoundEffect();
    }

    /// <summary>
    /// Only a creature with a wisp shows this.
    /// </summary>
    public void OnHealedByHealthRegenTicker()
    {
        if (currentWispBehaviour.Exists())
            currentWispBehaviour.EmitHealParticles();
    }
}
