/*
 * Turns touches into bounces, damage, debris or the projectile's end. Physics enters through
 * OnTouchBegan and OnTriggerBegan, while a sweep calls ProcessCollisionAndOrCollider directly,
 * which hands blocks, creatures and shields to a Touch method each. These share isBeingDestroyed,
 * which shuts out further contacts, the owner timer, which spares the thrower at first, and the
 * list of creatures already hit. On walls, gibs are thrown and marks left before StartDestroying.
 * Pinwheels come in separately through OnHitPinwheel, with a cooldown of their own.
 */
namespace Cindervale;

// What a contact does, by the layer of what was touched. Both the sweeps of the flight step and the physics come here.
public partial class Projectile
{
    private const float FallingSpin = 720f; // degrees a second, either way

    private const int SidesOfAShieldBursts = 2;
    private const float SizeOnBodies = 0.4f; // of sparks and chips, and of what bursts where it flies on: the mark of the weapon tells more

    private float ExplosionRadius => ActsLikeGrenade ? GrenadeExplosionRadius : TinyExplosionRadius;
    private static Ruleset Ruleset => game.CurrentRuleset;
    private float ExplosionForce => ActsLikeGrenade ? Ruleset.ExplosionForce_Grenade : Ruleset.ExplosionForce_Tiny;
    private float ExplosionYForce => ActsLikeGrenade ? Ruleset.ExplosionExtraYForce_Grenade : Ruleset.ExplosionExtraYForce_Tiny;

    public override void OnTouchBegan(in Contact contact)
    {
        if (!isBeingDestroyed)
        {
            // A contact without points falls back on the projectile's own place. Whether its own
            // shield was flown through matters to sweeps only, so physics discards it.
            ProcessCollisionAndOrCollider(contact, contact.Other, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: false, out _,
                contact.PointCount > 0 ? contact.Point0 : Object.Position);
        }
    }

    /// <summary>What looks for its victims itself only learns from physics of other shots and of loose things.</summary>
    public override void OnTriggerBegan(in Contact contact)
    {
        // Blocks, creatures and shields give 0 here and are dropped, so they have to be found by
        // the sweeps.
        if ((1 << contact.Other.Object.Layer & (Layer.Projectile_Bitmask | Layer.Gibs)) != 0)
            OnTouchBegan(contact);
    }

    /// <param name="collision">The contact that physics noticed; null for a sweep.</param>
    /// <param name="collider">What was touched.</param>
    /// <param name="collisionPhase">What it was doing.</param>
    /// <param name="useContactPoint">The contact decides which side of a shield was hit; else the projectile's own place.</param>
    /// <param name="hitParentCreatureShield">It flew through the shield of whoever launched it.</param>
    /// <param name="contactPoint">In the world.</param>
    public void ProcessCollisionAndOrCollider(
        Contact? collision, Collider? collider, ProjectileCollisionPhase collisionPhase, bool useContactPoint,
        out bool hitParentCreatureShield, Vector2 contactPoint)
    {
        hitParentCreatureShield = false;
        // Sweeps don't pass the check in OnTouchBegan, so it is repeated here: once something has
        // ended the projectile, further touches do nothing.
        if (isBeingDestroyed || collisionPhase == ProjectileCollisionPhase.Null || !collider.Exists())
            return;
        switch (collider.Object.Layer)
        {
            case Layer.Block:
                TouchBlock(collider, contactPoint);
                break;
            case Layer.Creature:
                // The pattern guarantees the body that TouchCreature and Hurt take for granted;
                // the one for shields below does the same for the holder.
                if (collider.Creature is { body: not null } creature && creature.Exists())
                    TouchCreature(creature, collision, useContactPoint, contactPoint);
                break;
            case Layer.Shield:
                if (collider.Owner is Shield { creature: not null } shield)
                    hitParentCreatureShield = TouchShield(shield, contactPoint);
                break;
            case Layer.Projectile:
                // Its own collider is skipped, and so is a shot that left the same hand at the
                // same moment. It is the other one that explodes, not this one.
                if (collider != circleCollider && collider.Owner is Projectile other && !LeavesHandWith(other))
                    other.Explode();
                break;
            case Layer.Gib_BodyPartOrDebris or Layer.Gib_Treasure or Layer.Gib_TemporaryItem:
                game.MakeGibFly(Object.Position, ExplosionRadius, collider, ExplosionForce);
                break;
            // Like a wall, but the owner timer keeps running, and a projectile that waits for its
            // timer to run out doesn't end here.
            case Layer.Trap:
                PlayBounceSound();
                EmitBounceParticles(contactPoint);
                if (profile.emitFinaleParticlesOnBlockHit)
                    EmitFinaleParticles(contactPoint);
                if (profile.destroyOnBlockCollision)
                    EndOnWall(collider, contactPoint);
                break;
        }
    }

    /// <summary>They would set each other off in it.</summary>
    private bool LeavesHandWith(Projectile other) =>
        timeLaunched == other.timeLaunched && parentCreature == other.parentCreature &&
        Clock.Time < timeLaunched + FloatConsts.ProjectileOwnerHitPreventionDuration;

    private void TouchBlock(Collider block, Vector2 contactPoint)
    {
        // From now on it may come back to whoever threw it.
        ProjectileStruct?.ownerTimer.Reset();
        PlayBounceSound();
        for (int i = 0; i < profile.onHitBlock_numberOfTimesToEmitBounceParticles; i++)
            EmitBounceParticles(contactPoint);
        if (profile.emitFinaleParticlesOnBlockHit)
            EmitFinaleParticles(contactPoint);
        block.Struck?.OnStruck();
        // With onlyDestroyUponCollision the timer alone doesn't end it here: if it lasts 3
        // seconds, a touch after 2 bounces, and the first one after 3 ends it.
        if (profile.destroyOnBlockCollision || profile.onlyDestroyUponCollision && destroyTimer.IsDone)
            EndOnWall(block, contactPoint);
    }

    /// <summary>
    /// StartDestroying comes last, so that gibs, mark and puddle are still placed by a projectile
    /// that is where it struck.
    /// </summary>
    private void EndOnWall(Collider block, Vector2 contactPoint)
    {
        MakeGibsFlyFromExplosion();
        LeaveMark(block, contactPoint);
        if (profile.onHitBlock_puddleDecalGroup is { } puddles)
            Decal.CreatePuddleAtPositionIfNeeded(puddles, Object.Position);
        StartDestroying();
    }

    /// <summary>An arrow stays as it has flown, and rises with the door that it has hit.</summary>
    private void LeaveMark(Collider block, Vector2 contactPoint)
    {
        if (profile.onHitBlock_decalGroup is not { } group)
            return;
        if (!profile.onHitBlock_decalGroup_matchRotationAndScale)
        {
            // The plain mark lies at the projectile's middle, takes no angle and is not tied to a
            // door.
            group.CreateDecal(Object.Position, out _);
            return;
        }

        // The group must hold at least one template, or the index fails.
        var id = group.templates[game.seedFactory_generic.GetRandomInt(0, group.templates.Length)].ID;
        // Sign keeps only which way the picture is mirrored, not its size: a scale of -0.8 gives
        // -1.
        if (group.CreateDecal(id, contactPoint, Object.Angle, MathF.Sign(transformToScaleForSize.LocalScale.X), out _) is { } stump
            && block.Owner is DungeonRoomObject_Door door)
        {
            stump.ParentOntoDungeonRoomObject(door);
        }
    }

    private void TouchCreature(Creature creature, Contact? collision, bool useContactPoint, Vector2 contactPoint)
    {
        bool isOwner = creature == Owner;
        // While the timer runs, its thrower isn't touched at all; afterwards his own shot can hurt
        // him.
        if (isOwner && ProjectileStruct is { ownerTimer.IsRunning: true })
            return;
        // A grenade only bounces off bodies: it returns before anything is marked as hit or hurt.
        if (ActsLikeGrenade)
        {
            PlayBounceSound();
            EmitBounceParticles(contactPoint);
            if (Ruleset.Grenade_DecreaseBouncinessAfterCreatureCollision)
                ApplyLessBouncyPhysicsMaterial();
            return;
        }

        var body = creature.body!;
        // Positive is east of the body. With the body at 10 and the shot at 9.4, side is -0.6: a
        // raised shield stops it if he faces west, but facing east he is hit from behind. Exactly
        // 0 counts as unshielded.
        float side = (useContactPoint ? contactPoint.X : Object.Position.X) - body.Object.Position.X;
        if (creature.ShieldIsRaised && (body.IsFacingEast ? side > 0f : side < 0f))
        {
            bool isNew = TryMarkAsHit(creature);
            if (isNew)
            {
                for (int i = 0; i < SidesOfAShieldBursts; i++)
                    EmitBounceParticles(contactPoint);
                StopAtShield(creature.CurrentShield!);
            }

            // A new hit on the shield also counts as one on the creature, so a shot that ends on
            // creatures ends here even if shields alone wouldn't end it.
            OnCreatureOrShieldCollision(hitCreature: isNew, hitShield: true);
        }
        else
        {
            // Heroes never hurt each other.
            if (ProjectileStruct is { BelongsToAPlayer: true } && creature.BelongsToAPlayer && !isOwner)
                return;
            // The mark is made first, so the creature is remembered even if this profile deals no
            // damage by touch.
            if (TryMarkAsHit(creature) && profile.dealDamageOnCreatureCollision)
                Hurt(creature, collision, contactPoint);
            EmitBounceParticles(contactPoint, SizeOnBodies);
            // Full size only for an elemental shot that ends on the creature; a physical one, or
            // one that flies on, gets 0.4.
            if (profile.dealDamageOnCreatureCollision)
                EmitFinaleParticles(contactPoint, profile.elementID != ElementID.Physical && profile.destroyOnCreatureCollision ? 1f : SizeOnBodies);
            OnCreatureOrShieldCollision(hitCreature: true, hitShield: false);
        }

        PlayBounceSound();
        EmitBounceParticles(contactPoint, SizeOnBodies);
    }

    /// <summary>
    /// Deals the damage first and shows blood and sparks only if it was accepted; bounce particles
    /// and the sound come either way.
    /// </summary>
    private void Hurt(Creature creature, Contact? collision, Vector2 contactPoint)
    {
        var body = creature.body!;
        var bloodType = body.bloodType;
        // False only for a physics contact without points. Damage is still dealt then, but no
        // impact, sparks or blood are shown. A sweep has no contact and counts as known.
        bool isKnown = collision is not { PointCount: 0 };
        var place = collision is { PointCount: > 0 } touch ? touch.Point0 : creature.IsBoss ? contactPoint : body.CenterPointPosition;
        var lastHit = new LastHitInfo(_damageBlobBackup.parentWeaponItemID, _damageBlobBackup.elementID, faction?.id ?? FactionID.Null);
        var damage = _damageBlobBackup;
        // A shot that stands still has no direction, so the impact then points from the contact to
        // the middle of the body.
        var way = Velocity != Vector2.Zero ? Velocity : body.CenterPointPosition - contactPoint;
        bool isAllowed = !parentTrap.Exists() || creature.CanReceiveDamageFromTrap(parentTrap);
        // The order matters: a trap's shot that isn't allowed never reaches ReceiveDamage, while
        // isKnown comes last so that it can't prevent the damage.
        if (isAllowed && creature.creatureStruct.ReceiveDamage(Owner, contactPoint, damage, null, lastHit) && isKnown)
        {
            game.ShowImpact(place, WeaponRow.Get(damage.parentWeaponItemID)?.mark ?? WeaponRow.AnyMark, damage.elementID, way);
            game.ShowHitSparks(place, profile.onDealDamage_yellowHitSparksCount);
            game.SplashBloodAndCreateDecal(place, bloodType);
        }

        EmitBounceParticles(contactPoint, SizeOnBodies);
        profile.onDealDamage_sound?.PlaySoundEffect();
    }

    /// <returns>It flies on: nobody is stopped by the shield from behind which he shoots.</returns>
    private bool TouchShield(Shield shield, Vector2 contactPoint)
    {
        var holder = shield.creature!;
        // Boomerangs and staff shots pass their launcher's shield at any time, others only if the
        // profile says so and the owner timer still runs. Nothing is marked, so the holder can
        // still be hit later.
        if (BelongsToParentCreatureNetID(holder.NetID) &&
            (ActsLikeBoomerangOrIsElementalStaffProjectile || profile.ignoreParentShieldForAMoment && ProjectileStruct is { ownerTimer.IsRunning: true }))
        {
            return true;
        }

        // The holder is marked, not the shield: where hits are tracked, a shot blocked here can't
        // hurt his body afterwards.
        if (!TryMarkAsHit(holder))
            return false;
        PlayBounceSound();
        EmitBounceParticles(contactPoint);
        if (!profile.dealDamageOnCreatureCollision)
            return false;
        EmitBounceParticles(contactPoint);
        StopAtShield(shield);
        // Unlike at a raised shield in TouchCreature, only destroyOnShieldCollision can end it
        // here.
        OnCreatureOrShieldCollision(hitCreature: false, hitShield: true);
        if (profile.emitFinaleParticlesOnShieldHit)
            EmitFinaleParticles(contactPoint);
        return false;
    }

    private void StopAtShield(Shield shield)
    {
        MakeBoomerangAboutFace(); // also one that would fly on to others
        shield.OnBlockedDamage(_damageBlobBackup.amount);
        // The blow may have done away with the shield, so it is checked again before its position
        // is read. If it is gone, no debris falls and the velocity stays.
        if (shield.Exists())
            OnHitSomethingSolidThatWasntABlock(shield.Object.Position, resetVelocity: true);
    }

    /// <summary>What flies through everybody hurts each only once. False if it was here before.</summary>
    private bool TryMarkAsHit(Creature creature)
    {
        // Without tracking, each touch counts as new, and the same creature can be hurt again.
        if (!profile.tracksHitCreatureNetIDs)
            return true;
        if (hitCreatureNetIDs.Contains(creature.NetID))
            return false;
        hitCreatureNetIDs.Add(creature.NetID);
        return true;
    }

    /// <summary>
    /// One matching pair of hit and profile flag is enough to end it; otherwise it flies on.
    /// </summary>
    public void OnCreatureOrShieldCollision(bool hitCreature, bool hitShield)
    {
        if (!(hitCreature && profile.destroyOnCreatureCollision) && !(hitShield && profile.destroyOnShieldCollision))
            return;
        MakeGibsFlyFromExplosion();
        StartDestroying();
    }

    private void OnHitSomethingSolidThatWasntABlock(Vector2 impact, bool resetVelocity)
    {
        // Must precede the debris, which inherits Velocity: after a reset it gets none, after a
        // bounce the speed of the flight.
        if (resetVelocity)
            Velocity = Vector2.Zero;
        if (profile.onHitShield_gibToSpawn == GibID.Null)
            return;
        float spin = (ProjectileStruct?.seedFactory ?? game.seedFactory_generic).GetRandomFloat(-FallingSpin, FallingSpin);
        GibFactory.CreateDebris(profile.onHitShield_gibToSpawn, Object.Position, Object.Angle, impact, Velocity, spin);
    }

    /// <summary>Called by a pinwheel that it touches.</summary>
    public void OnHitPinwheel(Collider pinwheel, Vector2 contactPoint)
    {
        // The cooldown keeps a shot that still overlaps the pinwheel from being turned round again
        // at once.
        if (!pinwheelCooldownTimer.IsDone || isBeingDestroyed)
            return;
        PlayBounceSound();
        EmitBounceParticles(contactPoint);
        if (profile.onHitPinwheel_explosionProfile is { } burst)
            game.particles.Play(burst, Object.Position);
        switch (profile.pinwheelInteraction)
        {
            case ProjectilePinwheelInteraction.ProjectileGetsDestroyed:
                OnHitSomethingSolidThatWasntABlock(contactPoint, resetVelocity: true);
                StartDestroying();
                if (profile.emitFinaleParticlesOnShieldHit)
                    EmitFinaleParticles(contactPoint);
                break;
            case ProjectilePinwheelInteraction.ProjectileBounces:
                OnHitSomethingSolidThatWasntABlock(contactPoint, resetVelocity: false);
                var (velocity, way) = (Velocity, pinwheel.Object.Position - Object.Position);
                // X turns only if it flies towards the pinwheel's middle, Y only if it falls onto
                // one below it. With the middle at (1, -1) from it, a velocity of (8, -4) becomes
                // (-8, 4), and (-10, 5) after the speeding up.
                if (way.X * velocity.X > 0f)
                    velocity.X = -velocity.X;
                if (way.Y < 0f && velocity.Y < 0f)
                    velocity.Y = -velocity.Y;
                Velocity = velocity * 1.25f;
                pinwheelCooldownTimer.SetNewDuration(1f);
                break;
        }
    }

    private void MakeGibsFlyFromExplosion()
    {
        // Abs, because a mirrored projectile has a negative X scale, which would make the radius
        // negative.
        if (profile.makeGibsFlyOnDestroy)
            game.MakeGibsFly(Object.Position, ExplosionRadius * MathF.Abs(Object.WorldScale.X));
    }

    private void PlayBounceSound() => profile.onBounceSoundProfile?.PlaySoundEffect();

    private void EmitBounceParticles(Vector2 at, float size = 1f) =>
        game.particles[profile.bounceParticles].Emit(profile.numberOfBounceParticlesToEmit, at, size: size);

    private void EmitFinaleParticles(Vector2 at, float size = 1f) => game.particles.Play(profile.elementID.Hit, at, size: size);
}

public enum ProjectileCollisionPhase : byte
{
    /// <summary>
    /// The default of the enum, so a phase that was never set is ignored; the other two are handled
    /// alike by ProcessCollisionAndOrCollider.
    /// </summary>
    Null = 0,
    BouncingOrFlying = 1,
    Exploding = 2,
}
