/*
 * Sets up a flight from the profile, the record and whoever launches it. _OnSpawned finds the
 * facing, sizes the projectile, works out velocity and angle, starts the timers that
 * UpdateProjectile and Frame read later, and last writes the result back to the record. The record
 * must exist before it runs. ApplySize keeps picture and collider in step, and the material
 * methods change how it bounces.
 */
namespace Cindervale;

// The first moment of a flight: where to, how fast, and which way up.
public partial class Projectile
{
    // Of an extra thing that is thrown beside the first one.
    private const float ExtraThrowSpeed = 1.175f;
    private const float ExtraThrowHeight = 3f;

    private const float LargestRadius = 0.45f; // or the largest waves would burst on the floor over which they roll

    private void _OnSpawned(float? zRotation)
    {
        // The owner decides the facing, and a trap is asked only where there is no owner.
        var record = ProjectileStruct!;
        bool isOnCeiling = false, isFacingWest = false;
        if (Owner is { } owner)
            isFacingWest = owner.body is { IsFacingWest: true };
        else if (parentTrap.Exists())
            (isFacingWest, isOnCeiling) = (parentTrap.IsFacingWest, parentTrap.IsOnCeiling);

        var velocity = profile.initialVelocity;
        // From a ceiling the forward speed becomes a fall: (6, 2) turns into (0, -6). What doesn't
        // bounce keeps its velocity.
        if (isOnCeiling)
            velocity = Bounces ? new Vector2(0f, -velocity.X) : velocity;
        else if (isFacingWest && Bounces)
            velocity.X = -velocity.X;
        ApplySize(isFacingWest && !isOnCeiling);
        velocity *= record.speed switch
        {
            ProjectileSpeed.Slow => 0.5f,
            ProjectileSpeed.Fast => 1.5f,
            _ => 1f,
        };

        if (Bounces)
        {
            var chance = record.seedFactory ?? game.seedFactory_generic;
            velocity.Y *= chance.GetRandomFloat(profile.velocityYVariance.X, profile.velocityYVariance.Y);
            // Added after the speed factor and the variance, so the thrower's own motion is
            // carried over unscaled.
            if (Owner?.body is { } body)
                velocity += body.thisRigidbody.Velocity;
            // For what bounces, a given angle marks the extra throw, which goes farther and higher
            // than the first: (8, 2) becomes (9.4, 5).
            if (zRotation != null)
                velocity = new Vector2(velocity.X * ExtraThrowSpeed, velocity.Y + ExtraThrowHeight);
            Velocity = velocity;
        }
        else if (!CurvesThroughAir)
        {
            // What curves without bouncing gets no velocity here.
            Velocity = velocity;
        }

        Object.LocalAngle = AngleOfLaunch(zRotation, isFacingWest, record);
        // Replaces the velocity set above: the direction leads to the carrot, velocity.X serves as
        // the speed, and Y is dropped.
        if (carrot != null)
            Velocity = GetDirection(Object.Position, carrot.Position) * velocity.X;

        profile.onSpawnSoundProfile?.PlaySoundEffect();
        if (!profile.ignoreCollisionWithParentCreature && Owner != null)
        {
            // Timer and enabler start together, and only where there is an owner whom the profile
            // doesn't ignore. TurnsOnHeroes reads the same timer to tell a fresh throw from one
            // that comes back.
            record.ownerTimer.SetNewDuration(FloatConsts.ProjectileOwnerHitPreventionDuration);
            parentCollisionEnabler.Enabled = true;
        }

        // Zero means no limit: no timer is set, and UpdateProjectile doesn't ask for one.
        if (profile.maxTimeAlive > 0f)
            destroyTimer.SetNewDuration(profile.maxTimeAlive);
        growing.SetNewDuration(profile.growingDuration);
        isGrowing = profile.growingDuration > 0f;
        (record.velocity, record.facingWest, record.zRotation) = (Velocity, isFacingWest, Object.LocalAngle);
    }

    /// <summary>What nobody aims flies level.</summary>
    private float AngleOfLaunch(float? zRotation, bool isFacingWest, ProjectileStruct record)
    {
        var weapon = Owner?.CurrentWeapon?.ThisRangedWeapon;
        bool isAimed = weapon is { UsesAutoAim: true } or { IsElementalStaff: true };
        // A bouncing thing that isn't aimed ignores the given angle, which only marked it as an
        // extra throw, and falls through to zero.
        if (zRotation is { } given && (isAimed || !Bounces))
            return given;
        if (!isAimed)
            return 0f;
        // An aimed weapon is never null here, as both patterns above need one. Facing west, 30
        // becomes -30, and a variance of 5 then spreads it from -35 to -25.
        float angle = weapon!.containerToRotateForAutoAim.LocalAngle;
        if (isFacingWest)
            angle = -angle;
        if (weapon.autoAimRotationVariance != 0f)
            angle += (record.seedFactory ?? game.seedFactory_generic).GetRandomFloat(-weapon.autoAimRotationVariance, weapon.autoAimRotationVariance);
        return angle;
    }

    /// <summary>A flash in the direction of the shot.</summary>
    public void EmitLaunchParticles(int number)
    {
        if (profile.onLaunchParticles is not { } recipe)
            return;
        bool isMirrored = Owner?.body is { IsFacingWest: true } || parentTrap is { IsFacingWest: true };
        var system = game.particles[recipe];
        // Written on each call, null included, so that the aim of a ceiling trap doesn't stay for
        // the next shot with this recipe.
        system.Aim = parentTrap is { IsOnCeiling: true } ? -90f : null;
        system.Color = profile.elementID == ElementID.Fire ? Color.White : profile.elementID.LightColor;
        system.Emit(number, Object.Position, isMirrored);
    }

    /// <summary>What looks larger also hits wider.</summary>
    internal void ApplySize(bool isFacingWest)
    {
        transformToScaleForSize.LocalScale = new Vector2(isFacingWest && !profile.isSymmetrical ? -size.scale : size.scale, size.scale);
        // Only the collider is capped: a radius of 0.3 at scale 2 would be 0.6 and stays at 0.45,
        // while the picture doubles.
        circleCollider.Radius = MathF.Min(profile.radius * size.scale, LargestRadius);
    }

    public void SetBounciness(bool isBouncy) => circleCollider.Material = isBouncy ? profile.physicsMaterial_bouncy : profile.physicsMaterial_default;

    /// <summary>Somebody soft took its swing.</summary>
    public void ApplyLessBouncyPhysicsMaterial()
    {
        // Only the two materials of the profile are exchanged for softer ones, but the speed is
        // halved on each call: 8, then 4, then 2.
        if (circleCollider.Material == profile.physicsMaterial_bouncy)
            circleCollider.Material = physicsMaterial_bouncy_afterCollidingWithCreature;
        else if (circleCollider.Material == profile.physicsMaterial_default)
            circleCollider.Material = physicsMaterial_default_afterCollidingWithCreature;
        Velocity *= 0.5f;
    }

    private static readonly PhysicsMaterial physicsMaterial_default_afterCollidingWithCreature = new(Friction: 0.4f, Bounce: 0.2f);
    private static readonly PhysicsMaterial physicsMaterial_bouncy_afterCollidingWithCreature = new(Friction: 0.2f, Bounce: 0.5f);
}
