namespace Cindervale;

/// <summary>A weapon that launches something, and shows a copy of that in the hand.</summary>
public abstract partial class RangedWeapon : Weapon
{
    public const float MaxDegreesPerSecond_Aiming = 260f;
    public const float MaxDegreesPerSecond_Returning = 200f;

    /// <summary>Between two shots of the same cast, in degrees.</summary>
    public const float MultishotAngle = 20f;

    public const float ArmsLength = 2.5f; // units, from his middle to that of a foe

    /// <summary>Heroes and the great, who would else have no answer to whoever stands there.</summary>
    protected bool StrikesAtArmsLength => creature is { BelongsToAPlayer: true } || IsOfGreatOne;

    protected const float SpeedAtArmsLength = 10f; // units a second, of what is thrown
    protected const float LooksEvery = 0.1f; // seconds: whoever wants to shoot asks in each frame
    private const float ThrowAhead = 6f; // units
    private const float EmptyHand = 0.3f; // seconds: of two bombs beside a foe, nobody would know which one bursts

    private const float SizeOfUnlit = 0.8f;
    private static readonly Color unlit = Color.Hex("#8a7088");

    private float measuredAt = float.NegativeInfinity; // game time
    private bool isInReach;

    /// <summary>What is seen in the hand.</summary>
    public FakeProjectile? fakeProjectile;

    /// <summary>Turned to the target; shots fly off at its angle.</summary>
    public SceneObject containerToRotateForAutoAim = null!;

    /// <summary>Degrees to either side by which shots miss that angle.</summary>
    public float autoAimRotationVariance;

    /// <summary>Seconds in which it grows back after a launch.</summary>
    public float fakeProjectileScaleDuration = 0.2f;

    /// <summary>Grows back in place of the other one: the arrow on the bow.</summary>
    public FakeProjectile? secondaryFakeProjectileToScale;

    public override RangedWeapon ThisRangedWeapon => this;
    public override bool IsRangedWeapon => true;
    public override SceneObject Grip => castingHand?.Object ?? containerToRotateForAutoAim;
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { canUseItem: true };

    public override bool ShouldLaunchExtraProjectilesRightNow =>
        creature?.creatureStruct is { } record && record.AlterantTracker.LaunchExtraProjectilesRightNow(seedFactory);

    public bool FakeProjectileIsFullSize => fakeProjectile != null && Vector2.DistanceSquared(fakeProjectile.Object.LocalScale, Vector2.One) < 1e-10f;

    public override float PartInHand => LeavesHand && secondaryFakeProjectileToScale == null && fakeProjectile is { } held ? held.Object.LocalScale.X : 1f;

    /// <summary>Of magic that stays there.</summary>
    public CastingHand? castingHand;

    /// <summary>A foe's bomb is small and dark until it has left his hand: what glows flies, or lies there.</summary>
    public override void EnableAppropriateElementContainer()
    {
        base.EnableAppropriateElementContainer();
        bool isUnlit = IsLobbed && WeaponStruct?.ParentCreatureStruct is { factionID: FactionID.Dark };
        look.Tint = isUnlit ? unlit : Color.White;
        glow.Enabled &= !isUnlit;
        if (IsLobbed)
            wrist.Parent!.LocalScale = new Vector2(isUnlit ? SizeOfUnlit : 1f);
    }

    /// <summary>Where on the body it belongs.</summary>
    protected virtual SceneObject? SpawnPoint => CreatureBody?.fireballSpawnPoint;

    /// <summary>What it launches is gone from the hand, and has to grow back.</summary>
    protected virtual bool LeavesHand => true;

    /// <inheritdoc cref="ProjectileProfile.IsLobbed"/>
    public bool IsLobbed => ProjectileTemplate is { IsLobbed: true };

    /// <summary>Every press asks, also those that a held button repeats.</summary>
    public virtual bool CanHopAndAttack => true;

    /// <summary>Or else a press comes to nothing, now.</summary>
    public virtual bool IsReady => timer_canAttackAgain.IsDone;

    protected virtual void OnAimedAtCreature() { }

    protected virtual void _OnAttacked()
    {
        float after = IsLobbed && creature is { BelongsToAPlayer: false } ? EmptyHand : 0f;
        (secondaryFakeProjectileToScale ?? fakeProjectile)?.BeginScaling(fakeProjectileScaleDuration, after);
    }

    /// <summary>
    /// The shot itself. Whoever else has to hear of it is told afterwards: see <see cref="Alterant.OnProjectileSpawned"/>.
    /// </summary>
    /// <param name="chance">Gives the same numbers on every machine.</param>
    /// <returns>False if it came to nothing: there is nobody to throw at, or the boomerang is still under way.</returns>
    protected abstract bool Launch(SeedFactory chance);

    /// <summary>Likewise, what only the great can do.</summary>
    protected virtual bool LaunchFeat(SeedFactory chance) => Launch(chance);

    /// <summary>He looks now and then, until he has announced it: then it comes.</summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition)
    {
        if (CreatureBody is not { } body)
            return false;
        if (body.tell is { IsShowing: true })
            return true;
        if (Clock.Time >= measuredAt + LooksEvery)
            (measuredAt, isInReach) = (Clock.Time, Reaches(body.CenterPointPosition, lastKnownTargetPosition));
        return isInReach;
    }

    public override bool Reaches(Vector2 place, Vector2 target)
    {
        if (CreatureBody is not { } body || ProjectileTemplate is not { } template)
            return true; // lightning doesn't fly
        var hand = projectileSpawnPoint.Position - body.CenterPointPosition;
        return Arrives(place + hand with { X = MathF.CopySign(hand.X, target.X - place.X) }, target, template);
    }

    /// <summary>From the hand.</summary>
    protected virtual bool Arrives(Vector2 from, Vector2 to, ProjectileProfile template) => true;

    public void PutFakeProjectileOnAppropriatePoint()
    {
        if (SpawnPoint is { } point)
            Object.LocalPosition = point.LocalPosition;
    }

    public void RestoreFakeProjectileScale() => SetFakeProjectileScale(Vector2.One);
    public override void ScaleFakeProjectileToZero() => SetFakeProjectileScale(Vector2.Zero);

    private void SetFakeProjectileScale(Vector2 scale)
    {
        if (fakeProjectile == null)
            return;
        fakeProjectile.Enabled = false;
        fakeProjectile.Object.LocalScale = scale;
    }

    public override void ResetToDefaultState()
    {
        PutFakeProjectileOnAppropriatePoint();
        ResetRotation();
        RestoreFakeProjectileScale();
    }

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        attacked = sendNetworkActionState = false;
        if (!timer_canAttackAgain.IsDone || !CanHopAndAttack)
            return;
        if (UsesAutoAim && creature is { BelongsToAPlayer: true } && previousNearestCreature.Exists())
            LookAt(previousNearestCreature, most: 360f); // whoever turns and shoots at once shoots at whom he has marked
        MakeCreatureHop();
        UpdateSeedFactoryIfNeeded();
        TakeNextBlow();
        bool launched = DoesFeat ? LaunchFeat(seedFactory) : Launch(seedFactory);
        attacked = sendNetworkActionState = creature.Exists();
        if (!attacked || !launched)
            return;
        if (LeavesHand)
            _OnAttacked();
        castingHand?.Cast(IsOfGreatOne ? WeightInGreatHand : Blow.weight, leapsBack: !IsOfFoe);
        GoOnWithRow();
        row.attackSound?.PlaySofter(loudness: 1f, PitchOfShot);
        CreatureBody?.motion.Play(Blow.motion);
        PushOwnerBack();
    }

    #region Over the rock

    private readonly List<Creature> behindRock = []; // whom it reaches all the same
    private float lookedAt = float.NegativeInfinity; // game time

    /// <summary>Seconds until something that is thrown comes down there; null if there is rock in every way, and for what is not thrown.</summary>
    protected virtual float? FindTime(Vector2 from, Vector2 to, ProjectileProfile template) => null;

    /// <summary>Whoever stands behind rock is aimed at only if there is a way over it.</summary>
    public bool GetsOverTo(Creature target)
    {
        if (Clock.Time != lookedAt)
        {
            if (Clock.Time < lookedAt + LooksEvery)
                return behindRock.Contains(target);
            lookedAt = Clock.Time;
            behindRock.Clear();
        }

        if (ProjectileTemplate is not { } template || FindTime(projectileSpawnPoint.Position, target.body!.CenterPointPosition, template) == null)
            return false;
        behindRock.Add(target);
        return true;
    }

    #endregion
    #region For those who launch

    /// <summary>An extra shot of the same cast.</summary>
    protected Projectile? LaunchBeside(Projectile first, float angle, SeedFactory chance)
    {
        var extra = Projectile.CreateProjectile(this, ProjectileTemplate, chance, first.Object.Position, first.Object.LocalAngle + angle);
        extra?.spawnPosition = first.spawnPosition;
        return extra;
    }

    /// <summary>At whom a thrown thing is aimed, wherever its owner is played.</summary>
    protected Creature? TargetOf(Creature wielder, int index)
    {
        if (device.isOnline && !wielder.IsControlledByDevice)
            return wielder.GetAimTarget_Creature(index, targetMustBeInFront: true, RequiresLineOfSightWhenAiming);
        var target = index == 0 ? previousNearestCreature : previousNearestCreature_secondary;
        return target.Exists() && target.body.Exists() ? target : null;
    }

    /// <summary>
    /// Whoever is at arm's length would be gone before it comes down out of an arc, or see it hang before his face, and what flies level would pass over or
    /// under him: so it is sent straight at him, out of the middle of its owner if his hand is over a ledge or below one.
    /// </summary>
    /// <returns>False if it flies as usual.</returns>
    protected static bool SendStraight(Creature wielder, Creature? target, Projectile shot, float speed)
    {
        if (wielder is not { body: { CenterPointPosition: var middle } } || target?.body is not { CenterPointPosition: var to } body
            || Vector2.Distance(middle, to) > ArmsLength)
        {
            return false;
        }

        var from = shot.Object.Position;
        if (body.ColliderBounds.Contains(from))
        {
            from = middle; // it strikes at once, and away from its owner
        }
        else if (!IsFree(from))
        {
            if (!IsFree(middle))
                return false;
            shot.Object.Position = shot.positionPreviousFrame = from = middle;
        }

        float time = Vector2.Distance(from, to) / speed;
        shot.Velocity = Game.GetDesiredVelocity(from, to + body.thisRigidbody.Velocity * time, time); // both may be falling
        shot.KeepOwnerWhite();
        return true;

        bool IsFree(Vector2 hand) => !Physics.CircleCast(hand, to, shot.profile.radius, Layer.Block_Bitmask).Any;
    }

    /// <summary>Where a thrown thing comes down if there is no target.</summary>
    protected static Vector2 Ahead(Creature wielder, Vector2 from) => from + new Vector2(wielder.body is { IsFacingWest: true } ? -ThrowAhead : ThrowAhead, 0f);

    #endregion

    public override void AutoAim_LookAtCreature(Creature target) => LookAt(target, MaxDegreesPerSecond_Aiming * Clock.FrameDelta);

    private void LookAt(Creature target, float most)
    {
        if (target.body is not { } body || !body.Exists())
            return;
        float elevation = ElevationOf((body.eyePoint.Position + body.CenterPointPosition) * 0.5f, containerToRotateForAutoAim.Position);
        containerToRotateForAutoAim.LocalAngle = Turn.Towards(containerToRotateForAutoAim.LocalAngle, elevation, most);
        OnAimedAtCreature();
    }

    /// <summary>
    /// Degrees from the way in which its owner looks; his body is mirrored, whichever way that is. Whoever is above or below him may be behind his hand, and whoever
    /// touches him is struck on the way out.
    /// </summary>
    internal float ElevationOf(Vector2 target, Vector2 from)
    {
        var way = target - from;
        float ahead = CreatureBody is { IsFacingWest: true } ? -way.X : way.X;
        return Turn.AngleOf(way with { X = MathF.Abs(way.Y) > MathF.Abs(ahead) ? ahead : MathF.Abs(ahead) });
    }

    #region Held buttons

    /// <summary>Of its record: a change of weapons in between does not make anybody faster.</summary>
    protected Timer? HoldToAttackCooldown => WeaponStruct?.timer_holdToAttackOption_cooldown;

    /// <summary>Repeats wait for the cooldown; whoever really presses may be faster.</summary>
    protected bool CanHopAndAttack_WithCooldown()
    {
        if (CreatureBody is not { } body || HoldToAttackCooldown is not { } timer || body.requests.attackIsDown_forHoldToAttackOption && !timer.IsDone)
            return false;
        if (body.requests.attackIsDown)
            timer.SetNewDuration(row.heldDelay);
        return true;
    }

    /// <summary>Repeats wait for the cooldown and for somebody to strike.</summary>
    protected bool CanHopAndAttack_WithMark()
    {
        if (CreatureBody is not { } body || HoldToAttackCooldown is not { } timer)
            return false;
        if (!body.requests.attackIsDown_LEGIT && body.requests.attackIsDown_forHoldToAttackOption
            && (!timer.IsDone || creature!.hunterMarkSystem is not { HasMarks: true }))
        {
            return false;
        }

        if (body.requests.attackIsDown_LEGIT || body.requests.attackIsDown && timer.IsDone)
            timer.SetNewDuration(row.heldDelay);
        return true;
    }

    #endregion
}

/// <summary>Something in the hand that looks like what will fly.</summary>
public sealed class FakeProjectile : CinderBehaviour
{
    public readonly Timer timer = new();
    private float pause; // share of its time

    public FakeProjectile() => Enabled = false;

    /// <summary>Grows from nothing.</summary>
    /// <param name="duration">Seconds.</param>
    /// <param name="after">Seconds in which nothing is there.</param>
    public void BeginScaling(float duration, float after = 0f)
    {
        timer.SetNewDuration(after + duration);
        pause = after / (after + duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        Object.LocalScale = new Vector2(timer.IsDone ? 1f : Timer.SmoothStep(Math.Clamp((timer.PercentageDone - pause) / (1f - pause), 0f, 1f)));
        if (timer.IsDone)
            Enabled = false;
    }
}

/// <summary>The hand is thrust out with what it casts, and what stays in it flares up. What heroes cast is heavy: then it throws their hand back over the shoulder.</summary>
public sealed class CastingHand : CinderBehaviour
{
    private const float Duration = 0.13f; // seconds
    private const float Reach = 0.13f; // units
    private const float Flares = 0.3f; // of its size

    // Of heroes.
    private const float LeapDuration = 0.2f; // seconds
    private const float IsOutUntil = 0.2f, IsBackAt = 0.45f; // shares of them
    private static readonly Vector2 thrustOut = new(0.3f, 0f), thrownBack = new(-0.5f, 0.3f); // units

    private readonly Timer timer = new();
    private float strength;
    private bool leaps;

    public CastingHand() => Enabled = false;

    /// <param name="weight">Of the blow.</param>
    /// <param name="leapsBack">As that of a hero.</param>
    public void Cast(float weight, bool leapsBack)
    {
        (strength, leaps) = (MathF.Sqrt(weight), leapsBack);
        timer.SetNewDuration(leaps ? LeapDuration : Duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float done = timer.PercentageDone, left = strength * (1f - done * done);
        Object.SetLocalPlacement(leaps ? strength * Leap(done) : new Vector2(Reach * left, 0f), 0f, new Vector2(1f + Flares * left));
        if (timer.IsDone)
            Enabled = false;
    }

    private static Vector2 Leap(float done) => done < IsOutUntil ? thrustOut
        : done < IsBackAt ? Vector2.Lerp(thrustOut, thrownBack, (done - IsOutUntil) / (IsBackAt - IsOutUntil))
        : thrownBack * (1f - Timer.SmoothStep((done - IsBackAt) / (1f - IsBackAt)));
}
