namespace Cindervale;

/// <summary>A weapon that launches something, and shows a copy of that in the hand.</summary>
public abstract class RangedWeapon : Weapon
{
    public const float MaxDegreesPerSecond_Aiming = 260f;
    public const float MaxDegreesPerSecond_Returning = 200f;

    /// <summary>Between two shots of the same cast, in degrees.</summary>
    public const float MultishotAngle = 20f;

    private const float ThrowAhead = 6f; // units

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
    public override SceneObject Grip => containerToRotateForAutoAim;
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { canUseItem: true };

    public override bool ShouldLaunchExtraProjectilesRightNow =>
        creature?.creatureStruct is { } record && record.AlterantTracker.LaunchExtraProjectilesRightNow(seedFactory);

    public bool FakeProjectileIsFullSize => fakeProjectile != null && Vector2.DistanceSquared(fakeProjectile.Object.LocalScale, Vector2.One) < 1e-10f;

    /// <summary>Where on the body it belongs.</summary>
    protected virtual SceneObject? SpawnPoint => CreatureBody?.fireballSpawnPoint;

    /// <summary>What it launches is gone from the hand, and has to grow back.</summary>
    protected virtual bool LeavesHand => true;

    /// <summary>Every press asks, also those that a held button repeats.</summary>
    public virtual bool CanHopAndAttack => true;

    protected virtual void OnAimedAtCreature() { }
    protected virtual void _OnAttacked() => (secondaryFakeProjectileToScale ?? fakeProjectile)?.BeginScaling(fakeProjectileScaleDuration);

    /// <summary>
    /// The shot itself. Whoever else has to hear of it is told afterwards: see <see cref="Alterant.OnProjectileSpawned"/>.
    /// </summary>
    /// <param name="chance">Gives the same numbers on every machine.</param>
    /// <returns>False if it came to nothing: there is nobody to throw at, or the boomerang is still under way.</returns>
    protected abstract bool Launch(SeedFactory chance);

    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) => creature.Exists();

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
        MakeCreatureHop();
        UpdateSeedFactoryIfNeeded();
        bool launched = Launch(seedFactory);
        attacked = sendNetworkActionState = creature.Exists();
        if (!attacked || !launched)
            return;
        if (LeavesHand)
            _OnAttacked();
        row.attackSound?.PlaySoundEffect();
        CreatureBody?.motion.Play(row.launch);
    }

    #region For those who launch

    /// <summary>An extra shot of the same cast.</summary>
    protected Projectile? LaunchBeside(Projectile first, float angle, SeedFactory chance) =>
        Projectile.CreateProjectile(this, ProjectileTemplate, chance, first.Object.Position, first.Object.LocalAngle + angle);

    /// <summary>At whom a thrown thing is aimed, wherever its owner is played.</summary>
    protected Creature? TargetOf(Creature wielder, int index)
    {
        if (device.isOnline && !wielder.IsControlledByDevice)
            return wielder.GetAimTarget_Creature(index, targetMustBeInFront: true, RequiresLineOfSightWhenAiming);
        var target = index == 0 ? previousNearestCreature : previousNearestCreature_secondary;
        return target.Exists() && target.body.Exists() ? target : null;
    }

    /// <summary>Where a thrown thing comes down if there is no target.</summary>
    protected static Vector2 Ahead(Creature wielder, Vector2 from) => from + new Vector2(wielder.body is { IsFacingWest: true } ? -ThrowAhead : ThrowAhead, 0f);

    #endregion

    public override void AutoAim_LookAtCreature(Creature target)
    {
        if (target.body is not { } body || !body.Exists())
            return;
        var way = (body.eyePoint.Position + body.CenterPointPosition) * 0.5f - containerToRotateForAutoAim.Position;
        float elevation = Turn.AngleOf(way with { X = MathF.Abs(way.X) }); // the body is mirrored, whichever way it looks
        containerToRotateForAutoAim.LocalAngle = Turn.Towards(containerToRotateForAutoAim.LocalAngle, elevation, MaxDegreesPerSecond_Aiming * Clock.FrameDelta);
        OnAimedAtCreature();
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

    public FakeProjectile() => Enabled = false;

    /// <summary>Grows from nothing.</summary>
    public void BeginScaling(float duration)
    {
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        Object.LocalScale = new Vector2(timer.IsDone ? 1f : timer.PercentageDoneSmoothStep);
        if (timer.IsDone)
            Enabled = false;
    }
}
