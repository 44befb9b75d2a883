/*
 * Moves a projectile by one step, looks for what it met on the way, and decides whether its flight
 * is over. Fixed drives UpdateProjectile, which moves it first and then sweeps a circle from
 * positionPreviousFrame to the new position, through LookAlongArc for what curves and
 * StrikeAlongWay for what checks for enemies. Only after the sweep is the previous position
 * replaced, so that consecutive sweeps join without a gap. Frame changes nothing but the scale and
 * angle of the picture.
 */
namespace Cindervale;

// One step of a flight. What is fast looks for victims along its whole way, or it would leap over them.
public partial class Projectile
{
    private const float LateInTheArc = 0.6f;
    private const float SmallestWhileGrowing = 0.4f;

    private const float FlickerStrength = 0.06f;
    private const float FlickersPerSecond = 12f;

    private readonly Timer growing = new();
    private bool isGrowing;

    public override void Fixed() => UpdateProjectile(UpdateType.FixedStep);

    /// <summary>Only looks: waves swell up, flames dance.</summary>
    public override void Frame()
    {
        if (!profile.flickers && !isGrowing)
            return;
        float size = isGrowing ? float.Lerp(SmallestWhileGrowing, 1f, growing.PercentageDone) : 1f;
        // Twelve waves a second, which stretch the height between 0.94 and 1.06 of its size and
        // leave the width alone.
        float flame = profile.flickers ? 1f + FlickerStrength * MathF.Sin(Clock.Time * FlickersPerSecond * MathF.Tau) : 1f;
        look.Object.LocalScale = new Vector2(size, size * flame);
        // A mirrored parent would flip the angle as well, so X is turned round first: a velocity
        // of (-6, 0) under a negative scale is measured as (6, 0).
        if (profile.looksAhead)
            look.Object.LocalAngle = Turn.AngleOf(Velocity with { X = Velocity.X * MathF.Sign(transformToScaleForSize.LocalScale.X) });
        // Cleared only after the scale is set, so the finished timer still gets one frame in which
        // to bring the picture to full size.
        isGrowing &= !growing.IsDone;
    }

    /// <summary>
    /// Without a previous position, which ReturnToPool marks with zero, the sweep has no length and
    /// starts at the current one.
    /// </summary>
    public Vector2 GetPositionPreviousFrame(Vector2 current) => positionPreviousFrame.LengthSquared() < 1e-10f ? current : positionPreviousFrame;

    public void UpdateProjectile(UpdateType updateType)
    {
        // A fixed step is never skipped here, as several may fall into one frame and each has its
        // own way to cover.
        if (updateType == UpdateType.Frame && frameLastUpdated == Clock.FrameNumber)
            return;
        frameLastUpdated = Clock.FrameNumber;
        // While time stands still nothing moves, strikes or goes back to the pool.
        if (Clock.Scale <= 0f)
            return;
        StepTrack();
        if (!isBeingDestroyed)
        {
            if (profile.rotateWhileInMotion)
                Object.LocalAngle += Clock.Delta * profile.rotationSpeed;
            // Move counts in FixedDelta, so a call from a frame must not run it; what has a
            // rigidbody isn't moved here.
            if (thisRigidbody == null && !IsBoomerang && updateType == UpdateType.FixedStep)
                Move();
            var position = PositionForSweep;
            if (CurvesThroughAir)
            {
                LookAlongArc(position);
                positionPreviousFrame = position;
            }
            else if (profile.checksForEnemyCollisionEveryFrame)
            {
                StrikeAlongWay(position);
                positionPreviousFrame = position;
            }
        }

        // Asked after the sweep, so whoever stood on this last bit of the way has still been
        // struck.
        if (IsCloseEnoughToBeAbsorbedByOwner)
        {
            ReturnToPool();
            return;
        }

        if (isBeingDestroyed)
        {
            // StartDestroying has set this timer anew, so it no longer tells the age of the
            // flight.
            if (destroyTimer.IsDone)
                ReturnToPool();
        }
        else if (profile.maxTimeAlive > 0f && destroyTimer.IsDone && !profile.onlyDestroyUponCollision)
        {
            StartDestroying();
        }
    }

    private void Move()
    {
        float fall = CurvesThroughAir ? Physics.Gravity * Clock.FixedDelta : 0f;
        // Half the fall of this step is taken off, which keeps the arc the same whatever the step
        // length. With gravity 10, a step of 0.02 and 5 upwards, fall is 0.2: it rises 4.9 * 0.02
        // = 0.098 and goes on at 4.8.
        Object.Position += (velocity - new Vector2(0f, fall * 0.5f)) * Clock.FixedDelta;
        velocity.Y -= fall;
    }

    /// <summary>On its way up something lobbed flies over walls; only on its way down it comes to rest on them.</summary>
    private void LookAlongArc(Vector2 position)
    {
        // Past 0.6 of the timer it must also be below the target height before blocks count; once
        // the timer is done they count at any height.
        bool isLate = timer.IsDone || timer.PercentageDone > LateInTheArc && position.Y < stunBomb_targetYPosition;
        int layers = (isLate ? Layer.Block_Bitmask : 0) | (CreaturesCanReceiveDamage ? Layer.Creature_Bitmask : 0);
        if (layers == 0)
            return;
        var from = GetPositionPreviousFrame(position);
        if (Physics.CircleCast(from, position, GetRadius(circleCollider), layers).First is not { } hit)
            return;
        // The circle touches earlier than its middle would, so a line towards that point looks for
        // the surface itself; if it finds none, the circle's own point serves.
        var contact = Physics.LineCast(from, hit.Point, layers).First?.Point ?? hit.Point;
        ProcessCollisionAndOrCollider(null, hit.Collider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, contact);
    }

    private void StrikeAlongWay(Vector2 position)
    {
        var from = GetPositionPreviousFrame(position);
        int layers = Layer.Shield_Bitmask | (profile.destroyOnBlockCollision
            ? Layer.BlocksOrTraps
            : 0) | (CreaturesCanReceiveDamage ? Layer.Creature_Bitmask : 0);
        // The loop handles all hits of the sweep and only notes what they were; the end of the
        // flight is decided once, after it.
        bool hitSomebody = false, hitBlock = false, hitParentCreatureShield = false;
        var contact = position;
        foreach (var hit in Physics.CircleCast(from, position, GetRadius(circleCollider), layers))
        {
            switch (hit.Collider.Object.Layer)
            {
                case Layer.Creature:
                    if (!CanStrikeOnWay(hit.Collider))
                        continue;
                    hitSomebody = true;
                    break;
                case Layer.Shield:
                    hitSomebody = true;
                    break;
                // A trap that stops shots falls in with the blocks; any other trap ends in the
                // default case and is ignored.
                case Layer.Trap when profile.destroyOnBlockCollision && hit.Collider.Struck is { StopsShots: true }:
                case Layer.Block:
                    hitBlock = true;
                    break;
                default:
                    continue;
            }

            contact = hit.Point;
            ProcessCollisionAndOrCollider(null, hit.Collider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out bool passed, hit.Point);
            hitParentCreatureShield |= passed;
        }

        // A block alone ends the flight. If somebody was hit too, the next branch decides, where a
        // boomerang may turn round instead.
        if (hitBlock && !hitSomebody)
        {
            EmitBounceParticles(contact);
            StartDestroying();
        }
        else if (hitSomebody && !(hitParentCreatureShield && ActsLikeBoomerangOrIsElementalStaffProjectile))
        {
            EmitBounceParticles(contact);
            // Others end here at a block, or at a creature if the profile says so; a shield that
            // let it pass doesn't count as one.
            if (IsBoomerang)
                MakeBoomerangAboutFaceOrKeepGoingForMultishot(contact);
            else if (hitBlock || profile.destroyOnCreatureCollision && !hitParentCreatureShield)
                StartDestroying();
        }
        else if (!hitSomebody)
        {
            OnMetNobody(from, position);
        }
    }

    /// <summary>
    /// Without a record nobody can be struck: if an earlier hit of the same sweep has ended the
    /// flight, the creatures behind it are spared.
    /// </summary>
    private bool CanStrikeOnWay(Collider collider) =>
        ProjectileStruct is { } record && collider.Creature is { IsAlive: true } other && other.Exists() && record.parentCreatureNetID != other.NetID &&
        record.CanHitCreatureBasedOnFaction(other) && record.CanHitCreatureBasedOnCoop(other);
}

/// <summary>Which step of the engine moves something.</summary>
public enum UpdateType : byte
{
    None = 0,
    Frame = 1,
    FixedStep = 2,
}
