namespace Cindervale;

// One step of a flight. What is fast looks for victims along its whole way, or it would leap over them.
public partial class Projectile
{
    private const float SmallestWhileGrowing = 0.4f;
    private const float WaveOfHeroes = 1.2f, BallOfHeroes = 1.75f; // of their pictures: as much is seen of them as of a blow

    private const float FlickerStrength = 0.06f;
    private const float FlickersPerSecond = 12f;
    private const float SteepShot = 0.35f; // units down for each to the side
    private const float TooCloseToDuck = 4.2f; // units
    private const float BlinksPerSecond = 8f;
    protected const float LightOfBlink = 0.7f; // a bomb keeps its outline and its star

    private readonly Timer growing = new();
    private bool isGrowing;

    public override void Fixed() => UpdateProjectile(UpdateType.FixedStep);

    /// <summary>Only looks: waves swell up, flames dance, what comes back burns, and what is lobbed, slow and high, blinks like all bombs when it threatens a hero.</summary>
    public override void Frame()
    {
        if (MayTurnOnHeroes || burnsUntil > 0f && Clock.Time >= burnsUntil || isBehindSlain != WouldHideSlain)
        {
            burnsUntil = 0f;
            ShowDanger();
        }

        MakeWayForFight();
        if (profile.IsLobbed)
            SpareFaces();
        if (rim.Enabled && !ActsLikeGrenade)
            rim.Width = (StrikesAHeroWithin(StrikesWithin) ? WidthOfNext : WidthOfRim) * (CurvesThroughAir ? LinesOfLobbed : 1f);
        KeepOwnerWhite();
        WarnOfRain();
        if (stuckAt > 0f)
            Quiver();
        if (CurvesThroughAir)
        {
            bool isLit = (!FactionIsLight || rim.Enabled) && Clock.Time * BlinksPerSecond % 1f > 0.5f;
            look.Flash = isLit ? CreatureTellProfile.Red.eyeColor.WithAlpha(LightOfBlink) : default;
            look.Object.LocalScale = new Vector2(SizeOfLobbed * (FactionIsLight ? MathF.Sqrt(DamageBlob.BlowOfHero.weight) : 1f));
            WarnOfFall();
        }

        if (isBeingDestroyed && look.Enabled && HasBeenSeen && stuckAt == 0f)
            HideLook();
        if (!profile.flickers && !isGrowing)
            return;
        if (HasTongues)
            ShowMagic();
        float size = (isGrowing ? float.Lerp(SmallestWhileGrowing, 1f, growing.PercentageDone) : 1f) * Body;
        float flame = profile.flickers ? 1f + FlickerStrength * MathF.Sin(Clock.Time * FlickersPerSecond * MathF.Tau) : 1f;
        look.Object.LocalScale = new Vector2(size, size * flame);
        if (profile.looksAhead)
            look.Object.LocalAngle = Turn.AngleOf(Velocity with { X = Velocity.X * MathF.Sign(transformToScaleForSize.LocalScale.X) });
        isGrowing &= !growing.IsDone;
    }

    /// <summary>What hurts somebody is seen as large as it is, also in the frame of its launch.</summary>
    private void ShowWhole()
    {
        if (isGrowing)
            look.Object.LocalScale = new Vector2(Body);
        isGrowing = false;
    }

    private float Body => !profile.flickers || !FactionIsLight ? 1f
        : IsStray ? SizeOfStray
        : !Bounces || size.scale > 1f ? WaveOfHeroes
        : hasStrayed ? 1f : BallOfHeroes;

    public Vector2 GetPositionPreviousFrame(Vector2 current) => positionPreviousFrame.LengthSquared() < 1e-10f ? current : positionPreviousFrame;

    public void UpdateProjectile(UpdateType updateType)
    {
        if (updateType == UpdateType.Frame && frameLastUpdated == Clock.FrameNumber)
            return;
        frameLastUpdated = Clock.FrameNumber;
        if (Clock.Scale <= 0f)
            return;
        if (HangsInAir)
        {
            RiseAndTurn();
            return;
        }

        StepTrack();
        if (thisRigidbody != null)
            velocity = thisRigidbody.Velocity;
        if (!isBeingDestroyed)
        {
            if (profile.rotateWhileInMotion)
                Object.LocalAngle += Clock.Delta * profile.rotationSpeed;
            if (thisRigidbody == null && !IsBoomerang && updateType == UpdateType.FixedStep)
                Move();
            var position = Object.Position;
            if (CurvesThroughAir)
            {
                LookAlongArc(position);
                positionPreviousFrame = Object.Position; // it may have leapt off the floor
            }
            else if (profile.checksForEnemyCollisionEveryFrame)
            {
                StrikeAlongWay(position);
                positionPreviousFrame = position;
            }
            else
            {
                StrikeWhoIsTouched(GetPositionPreviousFrame(position), position);
                positionPreviousFrame = position;
            }
        }

        if (IsCloseEnoughToBeAbsorbedByOwner)
        {
            ReturnToPool();
            return;
        }

        if (isBeingDestroyed)
        {
            ThrowShard();
            if (destroyTimer.IsDone)
                ReturnToPool();
        }
        else if (profile.maxTimeAlive > 0f && destroyTimer.IsDone && (!profile.onlyDestroyUponCollision || endsInAir))
        {
            if (endsInAir)
                BreakOpen(Object.Position);
            StartDestroying();
        }
    }

    private void Move()
    {
        float fall = CurvesThroughAir ? Physics.Gravity * Clock.FixedDelta : 0f;
        Object.Position += (velocity - new Vector2(0f, fall * 0.5f)) * Clock.FixedDelta;
        velocity.Y -= fall;
    }

    /// <summary>It bursts on whatever it meets first: on its way up as well, and also behind somebody through whom it is just flying.</summary>
    private void LookAlongArc(Vector2 position)
    {
        var from = GetPositionPreviousFrame(position);
        int layers = Layer.Block_Bitmask | (CreaturesCanReceiveDamage ? Layer.Creature_Bitmask : 0);
        foreach (var hit in Physics.CircleCast(from, position, circleCollider.WorldRadius, layers))
        {
            if (isBeingDestroyed)
                return;
            ProcessCollisionAndOrCollider(null, hit.Collider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, hit.Point);
        }

        StrikeWhoIsTouched(from, position);
    }

    /// <summary>Foes are seen to be larger than their bodies: a hero's shot that is seen in one has struck him.</summary>
    /// <returns>Where.</returns>
    private Vector2? StrikeWhoIsTouched(Vector2 from, Vector2 position)
    {
        if (isBeingDestroyed || ActsLikeGrenade || !FactionIsLight || !CreaturesCanReceiveDamage)
            return null;
        foreach (var foe in CreatureBody.FoesSeenNear(new Box(Vector2.Min(from, position), Vector2.Max(from, position))))
        {
            if (!foe.Exists() || !foe.body.Exists() || foe.NetID == flownThrough || hitCreatureNetIDs.Contains(foe.NetID) || foe.body.TouchedBy(from, position) is not { } place
                || !CanStrikeOnWay(foe.body.MainCreatureCollider.thisCollider))
            {
                continue;
            }

            ProcessCollisionAndOrCollider(null, foe.body.MainCreatureCollider.thisCollider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, place);
            return place;
        }

        return null;
    }

    private void StrikeAlongWay(Vector2 position)
    {
        var from = GetPositionPreviousFrame(position);
        int layers = Layer.Shield_Bitmask | (profile.destroyOnBlockCollision
            ? Layer.BlocksOrTraps
            : 0) | (CreaturesCanReceiveDamage ? Layer.Creature_Bitmask : 0);
        bool hitSomebody = false, hitBlock = false, hitParentCreatureShield = false;
        var contact = position;
        foreach (var hit in Physics.CircleCast(from, position, circleCollider.WorldRadius, layers))
        {
            if (isBeingDestroyed)
                return;
            switch (hit.Collider.Object.Layer)
            {
                case Layer.Creature:
                    if (!CanStrikeOnWay(hit.Collider)) // also those through whom it is just flying
                        continue;
                    hitSomebody = true;
                    break;
                case Layer.Shield:
                    hitSomebody = true;
                    break;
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

        if (!hitSomebody && !hitBlock && StrikeWhoIsTouched(from, position) is { } place)
            (hitSomebody, contact) = (true, place);
        if (isBeingDestroyed)
            return;
        if (hitBlock && !hitSomebody)
        {
            EmitBounceParticles(contact);
            StartDestroying();
        }
        else if (hitSomebody && !(hitParentCreatureShield && ActsLikeBoomerangOrIsElementalStaffProjectile))
        {
            EmitBounceParticles(contact);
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

    /// <summary>What is thin and flies level, and neither rolls over the floor nor comes from above.</summary>
    private bool PassesOverDuckers => profile is { FliesStraight: true, isElementalStaffProjectile: false } && MathF.Abs(Velocity.Y) < SteepShot * MathF.Abs(Velocity.X);

    /// <summary>Nobody ducks in time for what a hero beside him shoots.</summary>
    public bool PassesOver(Creature ducker) => PassesOverDuckers
        && !(FactionIsLight && ducker.body is { CenterPointPosition: var place } && Owner?.body is { CenterPointPosition: var hero }
            && Vector2.Distance(hero, place) < TooCloseToDuck);

    protected bool CanStrikeOnWay(Collider collider) =>
        ProjectileStruct is { } record && collider.Creature is { IsAlive: true } other && other.Exists() && record.parentCreatureNetID != other.NetID &&
        !hitCreatureNetIDs.Contains(other.NetID) && !(other.IsDucking && PassesOver(other)) &&
        record.CanHitCreatureBasedOnFaction(other) && record.CanHitCreatureBasedOnCoop(other) && !FliesThrough(other);
}

/// <summary>Which step of the engine moves something.</summary>
public enum UpdateType : byte
{
    None = 0,
    Frame = 1,
    FixedStep = 2,
}
