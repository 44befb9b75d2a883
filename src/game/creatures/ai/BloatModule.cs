namespace Cindervale;

/// <summary>
/// Shows what a bloat is: a bomb on legs, however it ends. It swells with each wound, and before it bursts. Once two blows may slay it, near heroes see how far its
/// burst will reach. The last one throws it away, and lights its fuse: from then on its ring fills and blinks like that of a bomb.
/// </summary>
public sealed class BloatModule : CinderBehaviour
{
    public const float Reach = 2f; // units, of its burst
    public const float Fuse = 0.6f; // seconds from its death to its burst: whoever slays it before a wall can still walk away

    // Units per second, where there is no room to throw it clear of all.
    private const float ThrownAway = 3.5f, ThrownUp = 3f;

    private const float SwollenScale = 1.5f, LastScaleOfGreat = 2.4f;
    private const float PuffsUpIn = 0.12f, FirstPuff = 0.6f; // seconds, and how much of its swelling is there by then: a still picture has to tell it
    private const float FliesFor = 0.25f; // seconds from its death: one sees it leave the fight, and then swell
    private const float ScaleOfWounds = 1.2f;
    private const float SparksPerSecond = 30f;

    // Its throbbing, in turns per second, and how much of its size that is.
    private const float CalmPulse = 0.8f, LastPulse = 5f;
    private const float Throb = 0.03f;

    private const float HeroIsNear = 5f; // units
    private const int BlowsAhead = 2; // a ring around whoever still bears many would be a false alarm
    private const float HalfAHero = 0.4f; // units
    private const float LightAtRest = 0.3f, LightAtEnd = 0.7f; // of the ring
    private const float FadeDuration = 0.25f; // seconds

    /// <summary>The tip of its head.</summary>
    public SceneObject tuftPoint = null!;

    /// <summary>The part that swells.</summary>
    public SceneObject scaler = null!;

    /// <summary>Around all whom the burst will strike.</summary>
    public BlastRing ring = null!;

    public CreatureBody body = null!;

    /// <summary>It is about to, or will at the next blow of a hero who would stand in its blast.</summary>
    [field: Own] public bool MayBurst { get; private set; }

    /// <summary>What is left of it blinks, as bombs do, and so does whoever another's burst has set off.</summary>
    [field: Own] public bool IsLit { get; private set; }

    /// <summary>Two blows of a hero who is near may slay it.</summary>
    [field: Own] public bool MayFallSoon { get; private set; }

    private readonly Timer timer = new();
    private bool isBursting;
    private float swellsAfter; // seconds
    private float untilSpark;
    private float pulse;
    private float nearness;

    /// <summary>Nobody stops it any more.</summary>
    public static void AffectCreatureAndBeginSequence(Creature creature)
    {
        if (!creature.StateStackContains(CreatureStateID.DoingBloatSequence))
            CreatureState.AffectCreature(db.creatureState_doingBloatSequence, creature, duration: -1f);
    }

    /// <param name="seconds">Until it bursts.</param>
    public void StartEmittingParticles(float seconds)
    {
        timer.SetNewDuration(seconds);
        isBursting = true;
    }

    /// <summary>Unless it was about to burst sooner anyway. One of the great takes its time: all stand still, and see it grow once more.</summary>
    /// <param name="slainFrom">X of whoever slew it; 0 if nobody knows.</param>
    public void SwellForTheLastTime(float slainFrom)
    {
        if (!isBursting || timer.SecondsRemaining > Fuse || body.IsGreat)
        {
            swellsAfter = isBursting ? 0f : FliesFor;
            StartEmittingParticles(Fuse);
            body.CreatureStruct.bloatState = BloatState.Chirping;
            body.CreatureStruct.bloatTimer.SetNewDuration(Fuse);
        }

        foreach (var faction in (ReadOnlySpan<Faction>)[db.faction_light, db.faction_dark])
        {
            foreach (var one in faction.CreaturesInFight)
            {
                if (one != body.creature && one.Exists() && one.body is { } other && other.Exists())
                    body.PassThrough(other, true); // it bars nobody's way out, and nobody stops it
            }
        }

        float way = slainFrom == 0f ? 0f : MathF.Sign(body.CenterPointPosition.X - slainFrom);
        var rigidbody = body.thisRigidbody;
        rigidbody.Kind = BodyKind.Dynamic;
        rigidbody.Velocity = (way == 0f || body.IsGreat ? null : body.FindThrowClearOfAll(slainFrom)) ?? new Vector2(way * ThrownAway, ThrownUp);
        body.tell?.StartTell(body.profile.tellProfile);
        body.tell?.IsOfSlain = true;
    }

    public override void Frame()
    {
        bool isHeldBack = game.greatEnd.HoldsBack(body.creature);
        if (body.creature.IsAboutToBurst && (timer.IsDone && !isHeldBack || game.greatEnd.SetsOff(body.creature)))
        {
            body.creature.SlayOrFallOver(body.CenterPointPosition, forceZavivuExplosionNow: true);
            return;
        }

        bool sparesHeroes = body.IsGreat && body.creature.IsAboutToBurst; // his fall belongs to them
        if (body.creature.IsAboutToBurst && !isHeldBack && !sparesHeroes)
            BlastRing.TellWhoStandsIn(body.CenterPointPosition, Reach, timer.SecondsRemaining);
        float swelling = isBursting ? timer.PercentageDoneSmoothStep : 0f;
        float wounds = 1f - Math.Clamp(body.CreatureStruct.GetHealthPercentage, 0f, 1f);
        LookForHeroes(out bool mayBurstNearThem, out bool willHurt);
        willHurt |= isBursting;
        (MayBurst, MayFallSoon) = (willHurt, mayBurstNearThem);
        float danger = willHurt ? 1f : MathF.Max(swelling, wounds);
        pulse = (pulse + Clock.FrameDelta * float.Lerp(CalmPulse, LastPulse, danger)) % 1f;
        float beat = MathF.Sin(pulse * MathF.Tau);
        IsLit = (body.creature.IsAboutToBurst || body.creature.StateStackContains(CreatureStateID.DeathCountdown)) && !isHeldBack && (beat > 0f || timer.SecondsRemaining < CreatureTell.FlashBefore);
        float puffed = isBursting ? Math.Clamp((timer.SecondsElapsed - swellsAfter) / PuffsUpIn, 0f, 1f) * float.Lerp(FirstPuff, 1f, swelling) : 0f;
        float scale = MathF.Max(float.Lerp(1f, SwollenScale, puffed), float.Lerp(1f, ScaleOfWounds, wounds));
        if (body.IsGreat && body.creature.IsAboutToBurst)
            scale = float.Lerp(SwollenScale, LastScaleOfGreat, Math.Clamp((timer.SecondsElapsed - GreatEnd.HoldsBreathFor) / (Fuse - GreatEnd.HoldsBreathFor), 0f, 1f));
        scaler.LocalScale = new Vector2(scale + Throb * beat * danger);

        float step = Clock.FrameDelta / FadeDuration;
        nearness = willHurt ? 1f : Math.Clamp(mayBurstNearThem ? 1f : 0f, nearness - step, nearness + step);
        ring.Show(isHeldBack || sparesHeroes ? 0f : willHurt ? nearness : nearness * float.Lerp(LightAtRest, LightAtEnd, danger), isBursting ? timer.SecondsRemaining : float.PositiveInfinity,
            isOfSlain: body.creature.IsAboutToBurst);

        if (!isBursting || isHeldBack)
            return;
        for (untilSpark -= Clock.FrameDelta * (1f + swelling); untilSpark <= 0f; untilSpark += 1f / SparksPerSecond)
            game.particles["grenadeSparkParticles"].Emit(1, tuftPoint.Position);
    }

    private void LookForHeroes(out bool mayBurstNearThem, out bool nextBlowHurtsThem)
    {
        mayBurstNearThem = nextBlowHurtsThem = false;
        long health = body.CreatureStruct.CurrentHealth;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || !hero.body.Exists())
                continue;
            float distance = Vector2.Distance(hero.body.CenterPointPosition, body.CenterPointPosition);
            long damage = hero.creatureStruct.AlterantTracker.MaxDamage;
            mayBurstNearThem |= distance < HeroIsNear && damage * BlowsAhead >= health;
            float struckFrom = hero.CurrentWeapon is Katana ? Katana.Radius : Reach + HalfAHero; // it takes him there
            nextBlowHurtsThem |= distance < struckFrom && hero.BelongsToAPlayer && damage >= health;
        }
    }
}
