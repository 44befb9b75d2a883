namespace Cindervale;

/// <summary>
/// A flyer bounces off walls while it lives. Once slain it tumbles down and bursts where it falls. That spares whoever has slain it, wherever a wall has thrown it; a
/// thin ring shows all others how far it reaches.
/// </summary>
public sealed class ZavivuCorpse : CinderBehaviour
{
    // Units, and impulses.
    public const float ExplosionRadius = 1.6f;
    private const float ExplosionForce = 1.5f;
    private const float ExplosionYForce = 1f;
    private const float SeesRingWithin = ExplosionRadius + 1.5f; // it falls in the midst of a fight: all others have enough to look at

    // Seconds. Whoever has slain it is paid at once; anybody else near it, and the face of its slayer, need more time.
    private const float ShortestFall = 0.1f, ShortestFallOntoHeroes = 0.4f;
    private const float SparksPerSecond = 40f;

    private const float BounceSoundPause = 0.1f; // seconds
    private const float Harm = 0.4f; // of a bomb's
    private const int StopsFall = Layer.Block_Bitmask | Layer.Creature_Bitmask | Layer.Trap_Bitmask;

    public CreatureBody creatureBody = null!;

    /// <summary>Around all whom its burst will strike.</summary>
    public BlastRing ring = null!;

    [Own] public bool hasCollided;
    private readonly Timer bounceSoundTimer = new();
    [Own] private float fallsFor; // seconds
    [Own] private float untilSpark;
    [Own] private bool isSeenToFall; // by a hero whom it may still reach

    public override void Frame()
    {
        bool falls = !hasCollided && creatureBody is { creature.creatureStruct.IsAlive: false };
        if (!falls && fallsFor == 0f)
            return; // it lives
        fallsFor = falls ? fallsFor + Clock.FrameDelta : 0f;
        var slayer = falls ? creatureBody.creature.Slayer : null;
        var place = ring.Object.Position;
        isSeenToFall = falls && BlastRing.Nearness(place, slayer) > 0f;
        float light = falls ? BlastRing.Nearness(place, slayer, SeesRingWithin) : 0f;
        ring.Show(light, MathF.Max(ShortestFallOntoHeroes - fallsFor, BlastRing.AtAnyTime), Harm, slayer);
        if (!falls)
            return;
        for (untilSpark -= Clock.FrameDelta; untilSpark <= 0f; untilSpark += 1f / SparksPerSecond)
        {
            game.particles["grenadeSparkParticles"].Emit(1, creatureBody.CenterPointPosition);
            game.particles["wreckSmoke"].Emit(1, creatureBody.CenterPointPosition); // one sees where it comes from, and that it will burst
        }
    }

    public override void OnTouchBegan(in Contact contact)
    {
        if (Clock.Scale <= 0f || hasCollided)
            return;
        var record = creatureBody.CreatureStruct;
        int layer = 1 << contact.Other.Object.Layer;
        if (record.IsAlive)
        {
            if ((layer & Layer.Block_Bitmask) == 0 || !bounceSoundTimer.IsDone)
                return;
            bounceSoundTimer.SetNewDuration(BounceSoundPause);
            creatureBody.PlayJumpSound();
            game.particles["dustClouds"].Emit(5, Object.Position);
        }
        else
        {
            ExplodeAt(contact);
        }
    }

    /// <summary>Whoever is slain while he leans against something has nothing left to fall on.</summary>
    public override void OnTouchLasts(in Contact contact)
    {
        if (Clock.Scale > 0f && !hasCollided && !creatureBody.CreatureStruct.IsAlive)
            ExplodeAt(contact);
    }

    private void ExplodeAt(in Contact contact)
    {
        bool mayHurtHeroes = isSeenToFall || contact.Other.Creature is { BelongsToAPlayer: true };
        if (fallsFor < (mayHurtHeroes ? ShortestFallOntoHeroes : ShortestFall) || ((1 << contact.Other.Object.Layer) & StopsFall) == 0)
            return;
        hasCollided = true;
        var (creature, record) = (creatureBody.creature, creatureBody.CreatureStruct);
        var fromPosition = contact.PointCount > 0 ? contact.Point0 : Object.Position;
        var position = creatureBody.CenterPointPosition;
        game.particles.Play("machineExplodes", position);
        db.zavivuExplosionSound.PlaySoundEffect();
        var damage = new DamageBlob(record.AlterantTracker, InventoryItemID.Null, ElementID.Fire, DamageSource.Generic);
        creature.Slayer?.Spare(Clock.FixedDelta); // from this blast
        ExplosionFactory.CreateExplosion(position, ExplosionRadius, ExplosionForce, creature, projectile: null, damage, ExplosionYForce, ExplosionType.Generic);
        creature.SlayOrFallOver(fromPosition, forceZavivuExplosionNow: true);
    }
}
