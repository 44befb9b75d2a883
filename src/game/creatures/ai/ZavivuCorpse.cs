namespace Cindervale;

/// <summary>
/// A flyer bounces off walls while it lives. Once slain it tumbles down and bursts where it lies. As soon as the flash of the kill is over, a ring goes with it that fills until then. The burst spares whoever has
/// slain it, wherever a wall has thrown it.
/// </summary>
public sealed class ZavivuCorpse : CinderBehaviour
{
    // Units, and impulses.
    public const float ExplosionRadius = 1.6f;
    private const float ExplosionForce = 1.5f;
    private const float ExplosionYForce = 1f;
    private const float SeesRingWithin = 9f; // it may still come down beside him
    private const float DeepestFall = 12f, Above = 0.1f;

    private const float Fuse = 0.5f; // seconds from its death: from then on it bursts at the first touch
    private const float Flash = 0.12f, RingComesIn = 0.04f; // seconds: of the kill, and after it
    private const float SparksPerSecond = 40f;

    private const float BounceSoundPause = 0.1f; // seconds
    private const int StopsFall = Layer.Block_Bitmask | Layer.Creature_Bitmask | Layer.Trap_Bitmask;

    public CreatureBody creatureBody = null!;

    /// <summary>Around all whom its burst will strike.</summary>
    public BlastRing ring = null!;

    [Own] public bool hasCollided;
    private readonly Timer bounceSoundTimer = new();
    [Own] private float fallsFor; // seconds
    [Own] private float untilSpark;

    public override void Frame()
    {
        if (hasCollided || creatureBody is not { creature: { creatureStruct.IsAlive: false } creature })
        {
            if (fallsFor > 0f)
                ring.Hide();
            fallsFor = 0f;
            return;
        }

        fallsFor += Clock.FrameDelta;
        if (game.greatEnd.SetsOff(creature))
        {
            Explode(Object.Position);
            return;
        }

        float light = game.greatEnd.IsFalling ? 0f : Math.Clamp((fallsFor - Flash) / RingComesIn, 0f, 1f);
        ring.Show(light * BlastRing.Nearness(ring.Object.Position, creature.Slayer, SeesRingWithin), SecondsLeft, spared: creature.Slayer, isOfSlain: true);
        if (game.greatEnd.HoldsBack(creature))
            return;
        for (untilSpark -= Clock.FrameDelta; untilSpark <= 0f; untilSpark += 1f / SparksPerSecond)
        {
            game.particles["grenadeSparkParticles"].Emit(1, creatureBody.CenterPointPosition);
            game.particles["wreckSmoke"].Emit(1, creatureBody.CenterPointPosition); // one sees where it comes from, and that it will burst
        }
    }

    /// <summary>Until it is down, and its time is up.</summary>
    private float SecondsLeft
    {
        get
        {
            var lowest = creatureBody.ColliderBottomWorldPosition;
            float speed = MathF.Max(0f, -creatureBody.thisRigidbody.Velocity.Y);
            float height = MathF.Max(0f, lowest.Y - (Physics.LineCast(lowest.PlusY(Above), lowest.PlusY(-DeepestFall), Layer.Block_Bitmask).First?.Point.Y ?? lowest.Y));
            return MathF.Max(Fuse - fallsFor, (MathF.Sqrt(speed * speed + 2f * Physics.Gravity * height) - speed) / Physics.Gravity);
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
        if (fallsFor >= Fuse && !game.greatEnd.HoldsBack(creatureBody.creature) && ((1 << contact.Other.Object.Layer) & StopsFall) != 0)
            Explode(contact.PointCount > 0 ? contact.Point0 : Object.Position);
    }

    private void Explode(Vector2 fromPosition)
    {
        hasCollided = true;
        var (creature, record) = (creatureBody.creature, creatureBody.CreatureStruct);
        var position = creatureBody.CenterPointPosition;
        game.particles.Play("machineExplodes", position);
        db.zavivuExplosionSound.PlaySoundEffect();
        var damage = new DamageBlob(record.AlterantTracker, InventoryItemID.Null, ElementID.Fire, DamageSource.Generic);
        var slayer = creature.Slayer;
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero == slayer || game.greatEnd.IsFalling)
                hero.Spare(Clock.FixedDelta); // from this blast
        }

        ExplosionFactory.CreateExplosion(position, ExplosionRadius, ExplosionForce, creature, projectile: null, damage, ExplosionYForce, ExplosionType.Generic);
        creature.SlayOrFallOver(fromPosition, forceZavivuExplosionNow: true);
    }
}
