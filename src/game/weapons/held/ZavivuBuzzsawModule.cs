/*
 * Lets a saw hurt what it touches and pushes its owner away. OnWeaponUpdate gathers the colliders
 * in the saw's circle, strikes creatures and shields whose cooldown is over, and only then bounces
 * the owner, at most once a call and for creatures and shields before walls. Cut and Block do the
 * damage and start the cooldowns; BounceAway changes the owner's velocity and tells whether the
 * bounce was hard. Without an owner and his body nothing happens.
 */
namespace Cindervale;

/// <summary>The saw on the arm of a flyer. It never stops, cuts whatever it touches, and throws its owner back from it.</summary>
public sealed class ZavivuBuzzsawModule(MeleeWeapon weapon) : CinderClass
{
    // Seconds.
    private const float CreatureHitDelay = 0.6f;
    private const float ShieldHitDelay = 0.6f;
    private const float WallHitDelay = 1.2f;

    private const float LookAhead = 2f; // units
    private const int HitSparks = 25;
    private const int WallSparks = 20;

    /// <summary>
    /// By the NetID of the creature, also for its shield: whoever has just blocked is not cut in
    /// the same delay either.
    /// </summary>
    private readonly HitCooldowns cooldowns = new();
    private readonly Timer wallTimer = new();

    public enum HitType : byte
    {
        CreatureOrShield = 0,
        Wall = 1,
    }

    private static Ruleset Ruleset => game.CurrentRuleset;

    public void OnWeaponUpdate()
    {
        if (weapon is not { creature: { } owner, CreatureBody: { } body })
            return;
        var saw = weapon.circleCollider!;
        var place = saw.Object.Position;
        // A mirrored object has a negative X scale, which would make the radius negative.
        float radius = saw.Radius * MathF.Abs(saw.Object.WorldScale.X);
        var from = body.CenterPointPosition;
        float? struckX = null;
        bool hitWall = false;
        foreach (var collider in Physics.InCircle(place, radius, Layer.Block_Bitmask | Layer.CreaturesAndShields))
        {
            // Asked again for each collider, as a strike earlier in the loop may have ended the
            // owner or taken the weapon from him.
            if (weapon.creature != owner || !owner.Exists() || !body.Exists())
                return;
            switch (collider.Object.Layer)
            {
                case Layer.Block:
                    // Only noted here. The timer starts after the loop, so a wall touched together
                    // with a creature does not use up its delay.
                    hitWall |= wallTimer.IsDone;
                    break;
                case Layer.Shield when collider.Owner is Shield { creature: { } holder } shield && holder.Exists() && holder.body.Exists()
                    && cooldowns.IsOver(holder.NetID):
                    struckX = holder.body.CenterPointPosition.X;
                    Block(owner, holder, shield);
                    break;
                case Layer.Creature when collider.Creature is { body: { } otherBody } other && other != owner && other.Exists() && otherBody.Exists()
                    && cooldowns.IsOver(other.NetID):
                    float x = otherBody.CenterPointPosition.X;
                    // X was read beforehand, since the body may be gone after the blow. With
                    // several struck, the last one decides the direction.
                    if (Cut(owner, other, otherBody, place, from))
                        struckX = x;
                    break;
            }
        }

        if (struckX is { } otherX)
        {
            BounceAway(body, from.X, otherX, HitType.CreatureOrShield, place);
        }
        else if (hitWall)
        {
            // Started before the bounce is judged, so grazing also waits 1.2 seconds, though it
            // returns below without sparks or sound.
            wallTimer.SetNewDuration(WallHitDelay);
            // A wall gives no X of its own, so a point on the facing side stands for it. From 10
            // with a reach of 1.5, facing west, it is 8.5, and the owner is thrown east.
            float reach = radius + Vector2.Distance(from, place);
            if (!BounceAway(body, from.X, from.X + (body.IsFacingWest ? -reach : reach), HitType.Wall, place))
                return;
            game.particles["meleeWeaponHitBlockParticles"].Emit(WallSparks, place);
        }
        else
        {
            return;
        }

        weapon.row.attackSound?.PlaySoundEffect();
    }

    private static DamageBlob CreateDamageBlob(Creature owner, MeleeWeapon weapon) =>
        new(owner.creatureStruct.AlterantTracker, weapon.itemID, weapon.ElementID, DamageSource.Generic);

    private void Block(Creature owner, Creature holder, Shield shield)
    {
        cooldowns.Start(holder.NetID, ShieldHitDelay);
        shield.OnBlockedDamage(CreateDamageBlob(owner, weapon).amount);
    }

    /// <summary>False if it does not count.</summary>
    private bool Cut(Creature owner, Creature other, CreatureBody otherBody, Vector2 place, Vector2 from)
    {
        // Judged from the owner's centre, not from the place of the saw.
        if (other.CanBlockDamageFromXPosition(from.X))
        {
            Block(owner, other, other.CurrentShield!);
            return true;
        }

        var (wound, bloodType) = ((place + otherBody.CenterPointPosition) * 0.5f, otherBody.bloodType);
        var lastHit = new LastHitInfo(InventoryItemID.Weapon_Buzzsaw, ElementID.Physical, FactionID.Dark);
        // Refused damage starts no cooldown and causes no bounce, so the next update tries again.
        if (!other.creatureStruct.ReceiveDamage(owner, from, CreateDamageBlob(owner, weapon), null, lastHit))
            return false;
        cooldowns.Start(other.NetID, CreatureHitDelay);
        game.SplashBloodAndCreateDecal(wound, bloodType);
        game.particles["yellowHitSparks"].Emit(HitSparks, wound);
        return true;
    }

    /// <returns>It bounced hard, and is heard.</returns>
    private static bool BounceAway(CreatureBody body, float attackerX, float otherX, HitType hitType, Vector2 place)
    {
        float force = Ruleset.Zavivu_SmallBounceForce;
        bool isLarge = true;
        float up = force;
        // Without a block two units ahead of the body, X keeps its speed and the push is only
        // vertical, away from the saw: down if the saw is above the centre.
        if (hitType == HitType.Wall && !game.HasBlockOnPoint(body.CenterPointPosition.PlusX(body.IsFacingWest ? -LookAhead : LookAhead)))
        {
            // It only grazes the floor or the ceiling.
            isLarge = false;
            up = place.Y > body.CenterPointPosition.Y ? -force : force;
        }

        var rigidbody = body.thisRigidbody;
        var velocity = rigidbody.Velocity;
        if (attackerX != otherX)
        {
            // The old speed is kept and turned away from the other. With a force of 4, an X of -3
            // becomes 7 if the other stands to the west.
            if (isLarge)
                velocity.X = (attackerX > otherX ? 1f : -1f) * (force + MathF.Abs(velocity.X));
            rigidbody.ApplyTurningImpulse(force);
        }

        if (isLarge)
        {
            // A slower X is replaced by this minimum, against the facing side. That also moves an
            // owner whose X equals the other's, for whom the step above is skipped.
            float least = hitType == HitType.Wall ? Ruleset.Zavivu_MinimumWallBounceForce : Ruleset.Zavivu_MinimumCreatureOrShieldBounceForce;
            if (MathF.Abs(velocity.X) < least)
                velocity.X = body.IsFacingWest ? least : -least;
        }

        // X is replaced, but the vertical push is added to the speed already there.
        rigidbody.Velocity = velocity + new Vector2(0f, up);
        if (device.HasAIAuthority)
            body.CreatureStruct.SendZavivuRotationToServerIfNeeded();
        return isLarge;
    }
}
