/*
 * Finds whom a blow strikes and deals out what follows. OnAttacked lowers the blade, lets the
 * weapon act on the start of its swing, and then searches either the area of hitDetectionCollider
 * or the path of the head. Whoever passes CanStrike goes to OnSwungAtCreature, which settles
 * between shield, wound and corpse. If nobody was struck, Miss looks for something solid; shields
 * and solid things both end in BeThrownBack. The methods for the AI only measure and cast lines,
 * and strike nothing.
 */
using System.Diagnostics.CodeAnalysis;

namespace Cindervale;

// Whom a blow strikes, and what comes of it.
public partial class MeleeWeapon
{
    protected const int HitSparks = 25;
    private const int BlockSparks = 60;
    private const float ImpactOfHardThings = 0.22f; // walls and shields, on whoever strikes them
    private const float LoudnessOfMiss = 0.6f;
    private const float SizeOfMagic = 0.6f; // of what bursts where a ball strikes
    private const float CorpseShake = 0.25f; // seconds
    private const float ShareOfLengthForAI = 0.9f; // it comes a little closer than it must
    private const float LengthsToTell = 2.75f;
    private const float ReachOfArc = 1.32f; // units from the hand

    /// <summary>Everything that the blade passes on its way down.</summary>
    public PolygonCollider? hitDetectionCollider;

    /// <summary>The head of the weapon: says where on a body it struck.</summary>
    public CircleCollider? circleCollider;

    /// <summary>Where it rings on walls and doors.</summary>
    public CircleCollider meleeHitBlockCollider = null!;

    public override void OnAttacked()
    {
        // Must be read before the blade goes down: the sweep starts where the head was until now.
        var sweepOrigin = circleCollider?.Object.Position ?? default;
        if (!IsFlail)
            SetMeleeWeaponState(MeleeWeaponState.Down);
        MakeCreatureHop();
        UpdateSeedFactoryIfNeeded();
        if (creature?.creatureStruct is not { } record)
            return;
        // Before the search for victims, because a weapon may move its owner here, as the katana
        // does.
        OnMeleeWeaponStartedSwinging();
        // The area goes before the path of the head. A weapon with neither collider strikes
        // nobody, and doesn't ring on walls either.
        bool hitSomebody = hitDetectionCollider != null ? StrikeSweptArea(sweepOrigin) : circleCollider != null && StrikeAlongSweep(sweepOrigin);
        row.attackSound?.PlaySofter(hitSomebody || !SwingsPrimitively ? 1f : LoudnessOfMiss, Blow.pitch);
        // The record was taken before the blow, but the creature is asked for again, since he may
        // be gone by now.
        if (!IsFlail && !IsScythe && creature.Exists())
            record.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, this);
    }

    private bool StrikeSweptArea(Vector2 sweepOrigin)
    {
        bool hitSomebody = false;
        if (circleCollider != null)
        {
            foreach (var collider in Physics.InShape(hitDetectionCollider!, Layer.Creature_Bitmask, triggers: false))
            {
                // Asked anew for each collider, because a blow can cost the striker his own body.
                // True ends the search without a miss.
                if (CreatureBody is not { } body)
                    return true;
                if (!CanStrike(collider, body, out var other))
                    continue;
                // Two middles go on from here: the striker's tells a shield the side, the victim's
                // is where the cast for the point of contact aims.
                var centre = other.body!.CenterPointPosition;
                OnSwungAtCreature(other, body.CenterPointPosition, PointOfContact(collider, sweepOrigin, centre));
                hitSomebody = true;
            }
        }

        // Walls only ring if no creature was struck.
        if (!hitSomebody)
            Miss();
        return hitSomebody;
    }

    /// <summary>It meets a wall, or nothing: even its light is thin.</summary>
    private void Miss()
    {
        ShowSwoosh(PRIMITIVE_DOWN_POSITION, isMiss: true);
        HitSomethingSolidIfNeeded();
    }

    /// <summary>Where the head first touches a body; its middle if it passes by.</summary>
    private Vector2 PointOfContact(Collider collider, Vector2 from, Vector2 centre)
    {
        // The cast goes on through the middle without end and passes over other creatures in the
        // way, until it meets this very collider.
        foreach (var hit in Physics.CircleCast(from, centre - from, float.PositiveInfinity, HeadRadius, Layer.Creature_Bitmask, triggers: false))
        {
            if (hit.Collider == collider)
                return hit.Point;
        }

        return centre;
    }

    private bool StrikeAlongSweep(Vector2 sweepOrigin)
    {
        bool hitSomebody = false;
        // Here the cast itself finds the victims, between where the head was and where it is now,
        // and gives the point of each hit.
        foreach (var hit in Physics.CircleCast(sweepOrigin, circleCollider!.Object.Position, HeadRadius, Layer.Creature_Bitmask))
        {
            if (CreatureBody is not { } body)
                return true;
            if (!CanStrike(hit.Collider, body, out var other))
                continue;
            OnSwungAtCreature(other, body.CenterPointPosition, hit.Point);
            hitSomebody = true;
        }

        if (!hitSomebody)
            Miss();
        return hitSomebody;
    }

    /// <summary>
    /// The scale may be negative when the weapon is mirrored, a radius may not: 0.2 at a scale of
    /// -1.5 gives 0.3.
    /// </summary>
    private float HeadRadius => circleCollider!.Radius * MathF.Abs(circleCollider.Object.WorldScale.X);

    private bool CanStrike(Collider collider, CreatureBody body, [NotNullWhen(true)] out Creature? other)
    {
        other = collider.Creature;
        // Factions aren't asked here: only the striker himself and players among themselves are
        // left out.
        return other.Exists() && other.body.Exists() && other.body != body && !(creature!.BelongsToAPlayer && other.BelongsToAPlayer);
    }

    /// <summary>One blow for one creature.</summary>
    /// <param name="other">Whom it strikes.</param>
    /// <param name="attackerCenter">From which side it comes: a shield only covers one.</param>
    /// <param name="hitPoint">Where it strikes.</param>
    public void OnSwungAtCreature(Creature other, Vector2 attackerCenter, Vector2 hitPoint)
    {
        // Players are asked about again, because the cut of the katana comes here without
        // CanStrike.
        if (creature is not { } owner || owner.BelongsToAPlayer && other.BelongsToAPlayer)
            return;
        var (record, otherRecord) = (owner.creatureStruct, other.creatureStruct);
        // Made before the shield is asked, because a blocked blow hands its amount to the shield.
        var blob = new DamageBlob(record.AlterantTracker, itemID, ElementID, DamageSource.Generic) { blowInRow = (byte)blowInRow };
        // Only the X of attackerCenter decides. A blocked blow ends here, with no wound, no blood
        // and no hit sparks.
        if (other.CanBlockDamageFromXPosition(attackerCenter.X))
        {
            BeThrownBack(owner, hitPoint);
            other.CurrentShield!.OnBlockedDamage(blob.amount);
            OnHitShield(hitPoint, other);
            return;
        }

        // Both are read before the damage, which may take the body from the victim.
        var (body, bloodType) = (other.body!, other.body!.bloodType);
        if (otherRecord.ReceiveDamage(owner, attackerCenter, blob, null, new LastHitInfo(itemID, ElementID, record.factionID)))
        {
            game.SplashBloodAndCreateDecal(hitPoint, bloodType);
            ShowHit(hitPoint);
            ShowStuckIn(hitPoint);
        }
        else if (!otherRecord.IsAlive && body.Exists())
        {
            game._SplashBlood(body.CenterPointPosition, bloodType, BloodSplashIntensity.FallenCorpse);
            body.shaker.Shake(CorpseShake);
        }

        game.ShowHitSparks(hitPoint, HitSparks);
    }

    /// <summary>Magic bursts where it strikes, behind the mark of the blade.</summary>
    protected void ShowHit(Vector2 at)
    {
        if (ElementID is not (ElementID.Null or ElementID.Physical))
            game.particles.Play(ElementID.Hit, at, size: SizeOfMagic);
        // Without a body to compare with, the mark points east.
        bool isToTheWest = CreatureBody is { } body && at.X < body.Object.Position.X;
        game.ShowImpact(at, Blow.mark ?? row.mark, ElementID, isToTheWest ? -Vector2.UnitX : Vector2.UnitX);
    }

    /// <summary>
    /// The katana overrides this to reset its side, and then calls it for the knockback.
    /// </summary>
    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);

    /// <summary>Shield and weapon throw each other back.</summary>
    private void DoOnHitShieldKnockback(Vector2 hitPoint, Creature shieldHolder)
    {
        // A striker who has his back to the point throws nobody back, not even the holder of the
        // shield.
        if (CreatureBody is not { } body || !body.IsFacingX(hitPoint.X))
            return;
        if (!IsFlail)
            body.thisRigidbody.Velocity = new Vector2(body.IsFacingWest ? 0.75f : -0.75f, 3f);
        // The holder is pushed against the way he faces. His X is replaced, but his Y is added to:
        // falling at -1, he goes up at 0.7.
        if (shieldHolder.body is { } holder && holder.Exists())
            holder.thisRigidbody.Velocity = new Vector2(holder.IsFacingWest ? 0.7f : -0.7f, holder.thisRigidbody.Velocity.Y + 1.7f);
    }

    private void BeThrownBack(Creature owner, Vector2 from)
    {
        ShowThrownBack();
        owner.ShakeAndFlinchNeck();
        // A flail hangs loose from its owner, so he flinches but isn't pushed.
        if (!IsFlail)
            owner.body?.motion.Recoil(from.X, ImpactOfHardThings);
    }

    /// <summary>Rings on a wall, a trap or a door. False if there is none.</summary>
    public bool HitSomethingSolidIfNeeded()
    {
        if (creature is not { } owner)
            return false;
        var probe = meleeHitBlockCollider.Object;
        bool isSolid = false;
        // The loop doesn't stop at the first: each thing in the circle that can be struck is told,
        // while stars, sparks and sound come once for all of them.
        foreach (var collider in Physics.InCircle(probe.Position, meleeHitBlockCollider.Radius * MathF.Abs(probe.WorldScale.X), Layer.BlocksOrTraps))
        {
            isSolid = true;
            collider.Struck?.OnStruck();
        }

        if (!isSolid)
            return false;
        BeThrownBack(owner, probe.Position);
        game.particles["hitStar"].Emit(1, probe.Position);
        game.particles["meleeWeaponHitBlockParticles"].Emit(BlockSparks, probe.Position);
        db.meleeWeaponHitBlockSoundProfile.PlaySoundEffect();
        if (owner.player is { } player && player.Exists())
        {
            // The camera only shakes while a single human plays. The panels and the vibration are
            // the striker's own, so the number of players doesn't matter to them.
            if (app.options.shakeCameraOnHit.IsEnabled && game.TotalHumanPlayers == 1)
                game.ShakeCamera();
            if (app.options.shakeUIOnHit.IsEnabled)
                player.hud?.ShakeAllPanels();
            player.AddVibration_MeleeWeaponHitSomething();
        }

        return true;
    }

    #region What the AI asks

    /// <summary>-1 if nobody holds it.</summary>
    public float GetDistanceToTarget(Vector2 targetPosition) =>
        CreatureBody is { } body ? Vector2.Distance(body.axeDownPoint.Position, targetPosition) : -1f;

    public bool AttackWouldHitEnemyCreature(Vector2 start, Vector2 target, float length)
    {
        var way = target - start;
        // Cuts the line to the reach: with a length of 2, a target 5 away becomes a point 2 away.
        // A nearer one stays as it is, so a way of zero is never normalised.
        if (way.Length() > length)
            target = start + Vector2.Normalize(way) * length;
        var opposing = creature?.OpposingFaction;
        foreach (var hit in Physics.LineCast(start, target, Layer.Creature_Bitmask))
        {
            // Any creature of the opposing faction on the line will do, not just the one aimed at.
            // Rock between them isn't looked for.
            if (hit.Collider.Creature?.creatureStruct is { } other && other.factionID == opposing?.id)
                return true;
        }

        return false;
    }

    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition)
    {
        if (CreatureBody is not { } body)
            return false;
        if (ScytheModule != null)
            return true;
        // Targets below his feet are out of reach for everything but a scythe.
        if (lastKnownTargetPosition.Y < body.BottomPointPosition.Y)
            return false;
        float length = WeaponLength * ShareOfLengthForAI;
        if (AttackWouldHitEnemyCreature(body.axeDownPoint.Position, lastKnownTargetPosition, length))
            return true;
        var centre = body.CenterPointPosition;
        // The lines from the raised arm and from his middle only count for a target above that
        // middle.
        return lastKnownTargetPosition.Y > centre.Y &&
            (AttackWouldHitEnemyCreature(body.axeUpPoint.Position, lastKnownTargetPosition, length)
                || AttackWouldHitEnemyCreature(centre, lastKnownTargetPosition, length));
    }

    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        GetDistanceToTarget(lastKnownTargetPosition) is >= 0f and var distance && distance <= WeaponLength * LengthsToTell;

    #endregion
}
