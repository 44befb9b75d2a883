namespace Cindervale;

// What is seen and heard of what happens to it.
public sealed partial class Creature
{
    private const float NeckShakeDuration = 0.25f; // seconds

    public void Flinch(float seconds)
    {
        CreatureState.AffectCreature(db.creatureState_flinching, this, seconds);
        ShakeAndFlinchNeck();
    }

    public void ShakeAndFlinchNeck()
    {
        if (!body.Exists())
            return;
        body.shaker.Shake(NeckShakeDuration);
        if (!body.IsBoulder) // whose head is all of it
            body.neckRotator?.Flinch();
    }

    /// <summary>A hit has ended what he had announced: whoever sees only this picture knows it.</summary>
    public void ShowStopped()
    {
        if (!body.Exists())
            return;
        body.tell?.Burst();
        if (!body.profile.IsFlyer)
            body.motion.BeStopped();
        game.particles.Play("strikeBreaks", body.CenterPointPosition);
        db.strikeBreaksSound.PlaySoundEffect();
    }

    /// <summary>The machine that leads him has told it.</summary>
    public void BeStoppedElsewhere()
    {
        ai.TakeBlowBack();
        ShowStopped();
    }

    /// <summary>By which friends on one couch know what is whose.</summary>
    public CouchCoopPlayerProfile SoulColors => player.Exists() ? player.CouchCoopProfile : db.couchCoopPlayerProfile_singleplayer;

    public void EmitSoulSparkles(int particles) => game.ParticlesOf(SoulColors, "soulParticles_sparkles").Emit(particles, body!.CenterPointPosition);

    /// <summary>It leaps from one to the next: of that one sees less than of the blow itself.</summary>
    public void DoElectricDamageCosmeticEffects()
    {
        const float Size = 0.6f;
        var centre = body!.CenterPointPosition;
        ShowLightning(centre, MagicLight.OfHero(null, ElementID.Lightning), isLast: false, Size * body.motion.ShareOfBurst);
        game._CreateBloodDecalOnWall(centre, body.bloodType);
    }

    /// <param name="at">The middle of whomever it strikes.</param>
    /// <param name="magic">Of whoever has cast it.</param>
    /// <param name="isLast">It has slain him.</param>
    /// <param name="share">Less than 1 for whoever is struck together with others.</param>
    public static void ShowLightning(Vector2 at, MagicLight magic, bool isLast, float share = 1f)
    {
        const float SizeOfLast = 1.3f;
        game.particles.Play("lightningStrikes", at, size: isLast ? SizeOfLast : share, hasCore: !isLast && share == 1f, colors: magic.Dye);
        db.electricityHitSound.PlaySofter(loudness: 1f, isLast ? Blow.PitchOfLast : 1f);
    }

    public void OnHealedByHealthRegenTicker()
    {
        if (currentWispBehaviour.Exists())
            currentWispBehaviour.EmitHealParticles();
    }
}

public partial class Database
{
    public readonly SoundEffectProfile strikeBreaksSound = new("strike_breaks");
}
