using System.Diagnostics.CodeAnalysis;

namespace Cindervale;

// Whom a blow strikes, and what comes of it.
public partial class MeleeWeapon
{
    protected const int HitSparks = 25;
    private const float ImpactOfHardThings = 0.22f, ImpactOfFirmOnes = 0.5f; // on whoever strikes them
    private const float KickOfFirmOnes = 0.14f; // units, at least, by which they throw the picture back
    private const float LoudnessOfMiss = 0.6f;
    private const float SizeOfMagic = 0.6f; // of what bursts where a ball strikes
    private const float DepthOfWound = 0.35f; // units
    private const float MarkBehindWound = 0.3f; // units, at most
    private const float HeadFromMiddle = 0.4f; // of his height
    private const float CorpseShake = 0.25f; // seconds
    private const float Slope = 0.7f; // of what comes down or rises
    private const float ShareAside = 0.3f; // of how far a flail throws the picture down
    private const float ShareOfLengthForAI = 0.9f; // it comes a little closer than it must
    private const float SameFloor = 0.5f; // units from the hand
    private const float HighestLeap = 2.5f; // likewise
    private const float StepToTell = 1.2f; // units that he can go until his blow comes
    private const float SizeOfLastArc = 1.25f;
    // As far as the arc of light: what looks like a hit of theirs is one, what looks like a near miss of their foes stays one.
    private const float SweepOfHeroes = 1.4f;
    private const float ReachOfArc = 1.32f; // units from the hand
    private const float SizeOfScythesArc = 1.5f;
    private const float ReachBelowFeet = 1.05f, ReachBeforeFeet = 0.8f, ReachOverHead = 1.05f; // units
    private const float OpenFor = 0.08f; // seconds

    /// <summary>Everything that the blade passes on its way down.</summary>
    public PolygonCollider? hitDetectionCollider;

    /// <summary>The head of the weapon: says where on a body it struck.</summary>
    public CircleCollider? circleCollider;

    /// <summary>Where it rings on walls and doors.</summary>
    public CircleCollider meleeHitBlockCollider = null!;

    private float overFriend; // units that this blow reaches further
    private bool isStillOpen; // it has met nobody yet
    private readonly List<Creature> struck = []; // in this frame

    private float Sweep => creature is { BelongsToAPlayer: true } ? SweepOfHeroes : creature is { IsElite: true } ? SizeOfGreatBlow : 1f;

    /// <summary>One sees how far it gets.</summary>
    private float SizeOfArc => SwingsPrimitively ? row.ReachOfSweep * Sweep / ReachOfArc : IsScythe ? SizeOfScythesArc : 1f;

    public override void OnAttacked()
    {
        overFriend = CreatureBody is { } owner ? owner.WayOverFriend + owner.StandsBackBy : 0f;
        AimAtVictim();
        hitDetectionCollider?.Object.LocalScale = new Vector2(Sweep + overFriend / row.ReachOfSweep);
        var sweepOrigin = circleCollider?.Object.Position ?? default;
        if (!IsFlail)
            SetMeleeWeaponState(MeleeWeaponState.Down);
        MakeCreatureHop();
        UpdateSeedFactoryIfNeeded();
        if (creature?.creatureStruct is not { } record)
            return;
        OnMeleeWeaponStartedSwinging();
        bool strikes = !DoesFeat || StrikesInFeat;
        bool hitSomebody = strikes && (hitDetectionCollider != null ? StrikeSweptArea(sweepOrigin) : circleCollider != null && StrikeAlongSweep(sweepOrigin));
        isStillOpen = strikes && !hitSomebody && SwingsPrimitively && hitDetectionCollider != null
            && hunterMarkAoeModule == null; // a katana leaps to its victims
        row.attackSound?.PlaySofter(hitSomebody || !SwingsPrimitively ? 1f : LoudnessOfMiss, Blow.pitch);
        if (DoesFeat)
            BeginFeat();
        if (!IsFlail && !IsScythe && creature.Exists())
            record.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, this);
    }

    /// <summary>Whoever runs into a blade while it is still seen to come down is struck as well.</summary>
    private void StrikeWhoeverRunsIntoIt()
    {
        if (isStillOpen)
            isStillOpen = OkayToAttack && sinceBlow < OpenFor && !StrikeSweptArea(circleCollider!.Object.Position, isFirst: false);
    }

    private bool StrikeSweptArea(Vector2 sweepOrigin, bool isFirst = true)
    {
        struck.Clear();
        bool hitSomebody = circleCollider != null
            && (Strike(Physics.InShape(hitDetectionCollider!, Layer.Creature_Bitmask, triggers: false), sweepOrigin, isFirst)
                || BelowFeet is { } below && Strike(Physics.InBox(below, Layer.Creature_Bitmask, triggers: false), sweepOrigin, isFirst: false));
        hitSomebody |= StrikeWhoIsTouched(isFirst, hitSomebody);
        if (!hitSomebody && isFirst)
            Miss();
        return hitSomebody;
    }

    private bool Strike(Overlaps colliders, Vector2 sweepOrigin, bool isFirst)
    {
        bool hitSomebody = false;
        foreach (var collider in colliders)
        {
            if (CreatureBody is not { } body)
                return true;
            if (!CanStrike(collider, body, out var other) || !isFirst && !other.IsAlive)
                continue;
            if (!isFirst && !hitSomebody)
                ShowSwoosh(PRIMITIVE_DOWN_POSITION); // so far, its light is that of a miss
            hitSomebody |= other.IsAlive; // nobody is safe behind a corpse
            struck.Add(other);
            OnSwungAtCreature(other, body.CenterPointPosition, PointOfContact(collider, sweepOrigin, other.body!.CenterPointPosition));
        }

        return hitSomebody;
    }

    /// <summary>Foes are seen to be larger than their bodies: a hero's blade that is seen to pass through one strikes him.</summary>
    private bool StrikeWhoIsTouched(bool isFirst, bool hitSomebody)
    {
        if (circleCollider == null || IsOfFoe)
            return false;
        foreach (var foe in CreatureBody.FoesSeenNear(hitDetectionCollider!.Extent))
        {
            if (CreatureBody is not { } body)
                return true;
            if (!foe.Exists() || !foe.body.Exists() || struck.Contains(foe) || foe.body.TouchedBy(hitDetectionCollider, circleCollider.Object.Position) is not { } place
                || IsBehindRock(body.CenterPointPosition, foe))
            {
                continue;
            }

            if (!isFirst && !hitSomebody)
                ShowSwoosh(PRIMITIVE_DOWN_POSITION);
            hitSomebody = true;
            OnSwungAtCreature(foe, body.CenterPointPosition, place);
        }

        return hitSomebody;
    }

    /// <summary>A hero in the air comes down on whoever is there, and so does a foe's blow at a hero below him: none passes over the hat that it touches.</summary>
    protected internal Box? BelowFeet
    {
        get
        {
            if (CreatureBody is not { ColliderBounds: var own } body || !(body is { BelongsToAPlayer: true, IsGrounded: false } || aim < 0f))
                return null;
            var (min, max) = (own.Min.PlusY(-ReachBelowFeet), own.Max with { Y = own.Min.Y });
            return body.IsFacingWest ? new Box(min.PlusX(-ReachBeforeFeet), max) : new Box(min, max.PlusX(ReachBeforeFeet));
        }
    }

    /// <summary>A foe's scythe passes over his own head, and whoever stands or leaps there.</summary>
    protected internal Box? AboveHead => IsOfFoe && CreatureBody is { ColliderBounds: var own } ? new Box(own.Min with { Y = own.Max.Y }, own.Max.PlusY(ReachOverHead)) : null;

    /// <summary>It meets nothing, and its light is thin; or a wall, and no light goes on through that.</summary>
    private void Miss()
    {
        ShowSwoosh(PRIMITIVE_DOWN_POSITION, isMiss: true);
        if (HitSomethingSolidIfNeeded() && !IsOfFoe) // a foe's always tells how far he reaches
            swoosh.End();
        else if (CreatureBody is { } body)
            FallOn(body);
    }

    /// <summary>Where the head first touches a body; its middle if it passes by.</summary>
    private Vector2 PointOfContact(Collider collider, Vector2 from, Vector2 centre)
    {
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

    private float HeadRadius => circleCollider!.WorldRadius;

    private bool CanStrike(Collider collider, CreatureBody body, [NotNullWhen(true)] out Creature? other)
    {
        other = collider.Creature;
        return other.Exists() && other.body.Exists() && other.body != body && !(creature!.BelongsToAPlayer && other.BelongsToAPlayer)
            && !IsBehindRock(body.CenterPointPosition, other);
    }

    /// <summary>No blade reaches through a floor or a wall: there has to be a free line to his head, his middle or his feet. Bosses grow out of the rock.</summary>
    protected internal static bool IsBehindRock(Vector2 from, Creature other)
    {
        if (other.IsBoss || other.body is not { } body)
            return false;
        var (centre, up) = (body.CenterPointPosition, new Vector2(0f, body.ColliderBounds.Height * HeadFromMiddle));
        return Physics.LineCast(from, centre, Layer.Block_Bitmask).Any && Physics.LineCast(from, centre + up, Layer.Block_Bitmask).Any
            && Physics.LineCast(from, centre - up, Layer.Block_Bitmask).Any;
    }

    /// <summary>One blow for one creature.</summary>
    /// <param name="other">Whom it strikes.</param>
    /// <param name="attackerCenter">From which side it comes: a shield only covers one.</param>
    /// <param name="hitPoint">Where it strikes.</param>
    public void OnSwungAtCreature(Creature other, Vector2 attackerCenter, Vector2 hitPoint)
    {
        if (creature is not { } owner || owner.BelongsToAPlayer && other.BelongsToAPlayer)
            return;
        var (record, otherRecord) = (owner.creatureStruct, other.creatureStruct);
        var blob = new DamageBlob(record.AlterantTracker, itemID, ElementID, DamageSource.Generic) { blowInRow = (byte)BlowInRow };
        if (other.CanBlockDamageFromXPosition(attackerCenter.X))
        {
            EndAt(other.CurrentShield!.Object.Position);
            BeFlungUp(owner, hitPoint, Shield.StopOf(blob, owner));
            other.CurrentShield.StopBlade(blob, owner, this);
            OnHitShield(hitPoint, other);
            return;
        }

        var (body, bloodType) = (other.body!, other.body!.bloodType);
        hitPoint = Deeper(hitPoint, body.CenterPointPosition) + body.motion.WayToFigure(attackerCenter.X);
        if (otherRecord.ReceiveDamage(owner, attackerCenter, blob, null, new LastHitInfo(itemID, ElementID, record.factionID)))
        {
            bool isFirm = !IsOfFoe && body.IsFirm;
            game.SplashBloodAndCreateDecal(hitPoint, bloodType);
            if (isFirm)
                SpringOff(owner, hitPoint);
            else
                StickIn(hitPoint, StopIn(other, blob.isCrit), isLast: !other.IsAlive); // misses swing through

            ShowHit(hitPoint, other, blob.isCrit);
            FeelWeight(owner, other, hitPoint, blob.isCrit, isFirm);
            if (!IsFlail && !isFirm && owner is { BelongsToAPlayer: true, body: { } striker } && other.IsAlive)
            {
                if (!NeverRests)
                    body.motion.StandClearOf(striker);
                if (SwingsPrimitively)
                    striker.GiveGround(body.Object.Position.X, -row.GroundOf(Blow)); // he goes after his blow: the next one reaches, too
            }
        }
        else if (!otherRecord.IsAlive && body.Exists())
        {
            game._SplashBlood(body.CenterPointPosition, bloodType, BloodSplashIntensity.FallenCorpse);
            body.shaker.Shake(CorpseShake);
        }
        else if (other.IsSpared)
        {
            EndBefore(body);
            return;
        }

        game.ShowHitSparks(hitPoint, HitSparks);
    }

    /// <summary>Where a blow lands, whoever struck stands still for a moment, and longer where it was the last one. So does whoever was struck.</summary>
    protected void FeelWeight(Creature owner, Creature struck, Vector2 at, bool isCritical, bool isFirm = false)
    {
        if (zavivuBuzzsawModule != null || owner.body is not { } body)
            return; // it never rests
        bool isLast = !struck.IsAlive;
        var triumph = isLast ? Triumph.Over(struck) : Triumph.none;
        owner.player?.AddVibration_ClubHitCreature();
        if (owner.IsBeingStruck)
            return; // whoever bursts at his blow hurts him, and that is what one has to see
        if (!IsFlail) // whose ball goes on
            body.glider.Hold(isLast ? triumph.stop : isFirm ? StopAtFirmOnes : StopIn(struck, isCritical));
        if (isLast)
            Finish(owner, body, triumph);
        else if (!isFirm)
            BiteInto(body, StopIn(struck, isCritical));
        if (owner.BelongsToAPlayer && !isLast && !IsFlail && WeightOfHit.Of(struck, isCritical) != WeightOfHit.ordinary)
            swoosh.Swell(SizeOfHeavyArc);
        StoodStillFor = isLast ? triumph.stop : StopIn(struck, isCritical);
        float kick = row.KickOf(Blow, isLast);
        game.FeelBlow(owner, WayOfBlow(at.X - body.Object.Position.X) * (isFirm ? -MathF.Max(KickOfFirmOnes, kick) : kick));
    }

    /// <summary>Seconds, where the latest blow has landed.</summary>
    internal float StoodStillFor { get; private set; }

    /// <summary>Seconds for which both stand still.</summary>
    private float StopIn(Creature struck, bool isCritical) =>
        MathF.Max(IsOfFoe ? row.StopOf(Blow, isCritical) : row.StopOfHeroes(Blow, WeightOfHit.Of(struck, isCritical), isCritical), struck.body?.StopOfBreaking ?? 0f);

    /// <summary>A ball on a chain comes down on the floor, and the picture with it.</summary>
    private Vector2 WayOfBlow(float forward) =>
        IsFlail ? new Vector2(MathF.Sign(forward) * ShareAside, -1f) : new(MathF.Sign(forward), !SwingsPrimitively ? 0f : Blow.rises ? Slope : -Slope);

    /// <summary>With eyes or ears closed one knows the blow that slew somebody: it goes on through him, low and heavy, and takes its owner along.</summary>
    private void Finish(Creature owner, CreatureBody body, Triumph triumph)
    {
        hasSlain = true;
        row.hitSound?.PlaySofter(loudness: 1f, Blow.PitchOfLast * Blow.pitch);
        if (IsFlail)
            return;
        owner.OnHeldByLastBlow(triumph.stop); // whoever falls at his own blow has no weapon any more
        swoosh.Swell(SizeOfLastArc);
        flowsOn = false;
        if (SwingsPrimitively)
            GoThrough(triumph.stop, FinishingDuration);
        body.motion.Play(Blow.finish, pace: triumph.Pace);
        if (body.IsGrounded)
            game.EmitDustClouds(body.Object.Position, body);
    }

    /// <summary>Sparks and blood come out of whoever is struck, and not out of the air before him.</summary>
    private static Vector2 Deeper(Vector2 wound, Vector2 centre)
    {
        var way = centre - wound;
        float length = way.Length();
        return length <= DepthOfWound ? centre : wound + way * (DepthOfWound / length);
    }

    /// <summary>Heroes stand before their marks, and a blade stays in the wound: the mark stands behind it.</summary>
    private Vector2 PlaceOfMark(Vector2 wound)
    {
        if (!SwingsPrimitively || CreatureBody is not { } body)
            return wound;
        var way = wound - body.axeDownPoint.Position;
        return wound + way * MathF.Min(1f, MarkBehindWound / way.Length());
    }

    /// <summary>Magic bursts where it strikes, behind the mark of the blade.</summary>
    protected void ShowHit(Vector2 at, Creature struck, bool isCritical)
    {
        at = PlaceOfMark(at);
        if (ElementID is not (ElementID.Null or ElementID.Physical))
            game.particles.Play(IsOfFoe ? ElementID.Hit : ElementID.HitOfHeroes, at, size: SizeOfMagic, colors: Magic.Dye);
        var way = CreatureBody is not { } body ? Vector2.UnitX
            : struck.body is { IsFirm: true } rock ? rock.CenterPointPosition - body.CenterPointPosition
            : at.X < body.Object.Position.X ? -Vector2.UnitX : Vector2.UnitX;
        game.ShowImpact(at, Blow.mark ?? row.mark, ElementID, IsOfFoe, way, struck, isCritical);
    }

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);

    /// <summary>Shield and weapon throw each other back.</summary>
    private void DoOnHitShieldKnockback(Vector2 hitPoint, Creature shieldHolder)
    {
        if (CreatureBody is not { } body || !body.IsFacingX(hitPoint.X))
            return;
        if (!IsFlail)
            body.thisRigidbody.Velocity = new Vector2(body.IsFacingWest ? 0.75f : -0.75f, 3f) * row.weight;
        if (shieldHolder.body is { } holder && holder.Exists())
            holder.thisRigidbody.Velocity = new Vector2((holder.IsFacingWest ? 0.7f : -0.7f) * row.weight, holder.thisRigidbody.Velocity.Y + 1.7f * row.weight);
    }

    private void BeThrownBack(Creature owner, Vector2 from)
    {
        (further, flowsOn, meetsFloor) = (Grasp.Between(end, Blow.back, ThrownBack), false, false);
        owner.ShakeAndFlinchNeck();
        if (!IsFlail)
            owner.body?.motion.Recoil(from.X, ImpactOfHardThings);
    }

    /// <summary>Whoever strikes all the same throws the blade back further than stone, and its owner with it.</summary>
    private void SpringOff(Creature owner, Vector2 wound)
    {
        StickIn(wound, StopAtFirmOnes, isFirm: true);
        owner.ShakeAndFlinchNeck();
        if (!IsFlail)
            owner.body?.motion.Recoil(wound.X, ImpactOfFirmOnes, "springsOff");
    }

    /// <summary>A shield throws the blade high over its owner, who needs a moment to find his feet.</summary>
    /// <param name="stop">Seconds for which it is seen to rest on the shield first.</param>
    private void BeFlungUp(Creature owner, Vector2 from, float stop)
    {
        (further, flowsOn) = (Blow.back, false);
        stuck.SetNewDuration(stop);
        flungUp.SetNewDuration(FlungUpFor);
        owner.ShakeAndFlinchNeck();
        owner.body?.motion.BeParried(from.X);
    }

    /// <summary>Rings on a wall, a trap or a door. False if there is none.</summary>
    public bool HitSomethingSolidIfNeeded()
    {
        if (creature is not { } owner)
            return false;
        var probe = meleeHitBlockCollider.Object;
        bool isSolid = false;
        foreach (var collider in Physics.InCircle(probe.Position, meleeHitBlockCollider.WorldRadius, Layer.BlocksOrTraps))
        {
            isSolid = true;
            collider.Struck?.OnStruck();
        }

        if (!isSolid)
            return false;
        BeThrownBack(owner, probe.Position);
        game.particles.Play("blowHitsWall", probe.Position);
        db.meleeWeaponHitBlockSoundProfile.PlaySoundEffect();
        if (owner.player is { } player && player.Exists())
        {
            if (app.options.shakeCameraOnHit.IsEnabled && game.TotalHumanPlayers == 1)
                game.ShakeCamera();
            if (app.options.shakeUIOnHit.IsEnabled)
                player.hud?.ShakeAllPanels();
            player.AddVibration_MeleeWeaponHitSomething();
        }

        return true;
    }

    #region What the AI asks

    public bool AttackWouldHitEnemyCreature(Vector2 start, Vector2 target, float length)
    {
        var way = target - start;
        if (way.Length() > length)
            target = start + Vector2.Normalize(way) * length;
        var opposing = creature?.OpposingFaction;
        foreach (var hit in Physics.LineCast(start, target, Layer.Creature_Bitmask))
        {
            if (hit.Collider.Creature?.creatureStruct is { } other && other.factionID == opposing?.id)
                return true;
        }

        return false;
    }

    /// <summary>From the hand.</summary>
    public float ReachForAI => WeaponLength * ShareOfLengthForAI;

    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition)
    {
        if (CreatureBody is not { } body)
            return false;
        if (ScytheModule != null)
            return true;
        if (lastKnownTargetPosition.Y < body.BottomPointPosition.Y)
            return false;
        float length = ReachForAI;
        if (AttackWouldHitEnemyCreature(body.axeDownPoint.Position, lastKnownTargetPosition, length))
            return true;
        var centre = body.CenterPointPosition;
        return lastKnownTargetPosition.Y > centre.Y &&
            (AttackWouldHitEnemyCreature(body.axeUpPoint.Position, lastKnownTargetPosition, length)
                || AttackWouldHitEnemyCreature(centre, lastKnownTargetPosition, length));
    }

    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        ai.visiblePlayerCreature is { body: { } hero } && ReachesAfterStep(hero, StepToTell);

    /// <summary>Whoever is in the air comes down, but not soon from far above, nor to below the floor over which he leaps.</summary>
    /// <param name="hero">Who may stand higher or lower, where no step helps.</param>
    /// <param name="step">Units that its owner goes to him.</param>
    public bool ReachesAfterStep(CreatureBody hero, float step)
    {
        if (CreatureBody is not { } body)
            return false;
        var (hand, bounds) = (body.axeDownPoint.Position.PlusX(-body.glider.Aside), hero.ColliderBounds); // he stands aside to be seen, and comes back to strike
        var way = Vector2.Clamp(hand, bounds.Min, bounds.Max) - hand;
        if (!hero.IsGrounded && way.Y is > 0f and < HighestLeap)
            way.Y = Physics.LineCast(bounds.Centre, bounds.Centre.PlusY(-HighestLeap - bounds.Height), Layer.Block_Bitmask).First is { } floor ? Math.Clamp(floor.Point.Y - hand.Y, 0f, way.Y) : 0f;
        return WayLeft(way, step) <= ReachForAI;
    }

    protected virtual float WayLeft(Vector2 way, float step) => MathF.Abs(way.Y) > SameFloor ? way.Length() : MathF.Abs(way.X) - step;

    #endregion
}
