namespace Cindervale;

// The pieces of a small flyer.

/// <summary>The arm of a body that tumbles through the air; it points at the target.</summary>
public sealed class ZavivuArm : CinderBehaviour
{
    private const float TurningSpeed = 260f; // degrees per second

    /// <summary>An arm at rest hangs down.</summary>
    private const float AngleOfArm = 90f;

    public void LookAtTarget(Vector2 targetPosition, bool rotateImmediately)
    {
        // Seen from the side to which the body looks: whoever is turned around has a mirrored arm.
        var way = targetPosition - Object.Position;
        if (way == Vector2.Zero)
            return;
        bool isMirrored = Object.Parent!.WorldScale.X < 0f;
        float wanted = MathF.Atan2(way.Y, isMirrored ? -way.X : way.X) * (180f / MathF.PI) + AngleOfArm;
        float left = MathF.IEEERemainder(wanted - Object.LocalAngle, 360f);
        float step = TurningSpeed * Clock.FrameDelta;
        Object.LocalAngle += rotateImmediately ? left : Math.Clamp(left, -step, step);
    }
}

/// <summary>A flyer bounces off walls while it lives. Once slain it tumbles down and bursts where it falls.</summary>
public sealed class ZavivuCorpse : CinderBehaviour
{
    // Units, and impulses.
    private const float ExplosionRadius = 1.6f;
    private const float ExplosionForce = 1.5f;
    private const float ExplosionYForce = 1f;

    private const float LiesStill = 0.5f; // units per second
    private const float BounceSoundPause = 0.1f; // seconds
    private const int StopsFall = Layer.Block_Bitmask | Layer.Creature_Bitmask | Layer.Trap_Bitmask;

    public CreatureBody creatureBody = null!;
    [Own] public bool hasCollided;
    private readonly Timer bounceSoundTimer = new();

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
        if (Clock.Scale > 0f && !hasCollided && !creatureBody.CreatureStruct.IsAlive && creatureBody.thisRigidbody.Velocity.Length() < LiesStill)
            ExplodeAt(contact);
    }

    private void ExplodeAt(in Contact contact)
    {
        if (((1 << contact.Other.Object.Layer) & StopsFall) == 0)
            return;
        hasCollided = true;
        var (creature, record) = (creatureBody.creature, creatureBody.CreatureStruct);
        var fromPosition = contact.PointCount > 0 ? contact.Point0 : Object.Position;
        var position = creatureBody.CenterPointPosition;
        game.particles.Play("machineExplodes", position);
        db.zavivuExplosionSound.PlaySoundEffect();
        var damage = new DamageBlob(record.AlterantTracker, InventoryItemID.Null, ElementID.Fire, DamageSource.Generic);
        ExplosionFactory.CreateExplosion(position, ExplosionRadius, ExplosionForce, creature, projectile: null, damage, ExplosionYForce, ExplosionType.Generic);
        creature.SlayOrFallOver(fromPosition, forceZavivuExplosionNow: true);
    }
}

/// <summary>Tells the server how a flyer tumbles.</summary>
public sealed class ZavivuCollisionHandler : CinderBehaviour
{
    private const float cooldown = 0.5f; // seconds

    public CreatureBody creatureBody = null!;
    private readonly Timer timer = new();

    public override void OnCreated()
    {
        if (device.IsOffline)
            Enabled = false;
        else
            timer.SetNewDuration(cooldown);
    }

    public override void OnTouchBegan(in Contact contact)
    {
        if (!Enabled || !timer.IsDone)
            return;
        timer.SetNewDuration(cooldown);
        if (device.HasAIAuthority)
            creatureBody.CreatureStruct.SendZavivuRotationToServerIfNeeded();
    }
}

/// <summary>Lets a flyer fly on where its machine does not decide.</summary>
public sealed class ZavivuOnlineFlyer : CinderBehaviour
{
    public CreatureBody creatureBody = null!;

    public override void FirstFrame()
    {
        if (device.IsOffline)
            Enabled = false;
    }

    public override void Frame()
    {
        if (creatureBody.creature is { creatureStruct.creatureAIState: CreatureAIState.Flying_FlyingTowardsTarget, IsControlledByDevice: false } creature)
            creature.ai.FlyTowardsClosestCreature();
    }
}
