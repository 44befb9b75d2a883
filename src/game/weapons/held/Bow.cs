/*
 * Fires arrows, and eases the bow back to rest once its target is gone. What joins the three
 * classes is aimedAtEnemyThisFrame: OnAimedAtCreature sets it, BowRotator and BowPositioner read
 * it in Frame, and Late clears it, so aiming has to come before their frame step to hold them off.
 * ResetRotation switches the rotator on, and the rotator switches itself off when the angle is
 * back near 0. Its Enabled is thus also what makes the bow count as busy.
 */
namespace Cindervale;

/// <summary>Turns to its target by itself, and slowly back when there is none.</summary>
public sealed class Bow : RangedWeapon
{
    public BowRotator bowRotator = null!;

    /// <summary>Until the late steps.</summary>
    [Own] public bool aimedAtEnemyThisFrame;

    protected override SceneObject? SpawnPoint => CreatureBody?.bowSpawnPoint;
    public override bool UsesAutoAim => true;
    public override bool IsBusySwinging => bowRotator.IsBusy;
    public override bool SwingingIsLongAndIntense => false;
    public override bool CanHopAndAttack => CanHopAndAttack_WithCooldown();
    protected override void OnAimedAtCreature() => aimedAtEnemyThisFrame = true;

    /// <summary>
    /// Only the middle arrow decides the result: without it nothing else is launched, and whether
    /// the two beside it come about is not reported.
    /// </summary>
    protected override bool Launch(SeedFactory chance)
    {
        if (Projectile.CreateProjectile(this, ProjectileTemplate, chance) is not { } arrow)
            return false;
        if (ShouldLaunchExtraProjectilesRightNow)
        {
            LaunchBeside(arrow, MultishotAngle, chance);
            LaunchBeside(arrow, -MultishotAngle, chance);
        }

        return true;
    }

    public override void EnableAppropriateElementContainer()
    {
        base.EnableAppropriateElementContainer();
        if (ProjectileTemplate is { } arrow)
            secondaryFakeProjectileToScale!.Object.Get<Sprite>()!.Picture = Pictures.Get(arrow.picture);
    }

    public override void OnCreatureFellOver()
    {
        ResetRotationImmediately();
        bowRotator.CancelWaitingToMoveBeforeRotating();
    }

    public override void ResetRotation()
    {
        if (Object.ActiveInTree)
            bowRotator.BeginRotatingToNeutral();
        else
            ResetRotationImmediately();
        creature?.creatureStruct.SetAimTargets(null, null, sendToServerIfNeeded: true, out _);
    }

    private void ResetRotationImmediately() => containerToRotateForAutoAim.LocalAngle = 0f;

    public override void Late() => aimedAtEnemyThisFrame = false;
    public override void OnDisabled() => ResetRotationImmediately();
}

/// <summary>Turns a bow back to where it rests. Whoever has just lost his target keeps aiming until he walks on.</summary>
public sealed class BowRotator : CinderBehaviour
{
    /// <summary>
    /// Compared with a squared distance, so it stands for 0.00001 units.
    /// </summary>
    private const float Standing = 1e-10f;

    public Bow bow = null!;
    [Own] public bool waitingToMoveBeforeRotating;
    [Own] public Vector2 creatureBodyPositionLastFrame;

    public BowRotator() => Enabled = false;

    public bool IsBusy => Enabled;

    public void CancelWaitingToMoveBeforeRotating() => waitingToMoveBeforeRotating = false;

    /// <summary>
    /// Takes the first step at once. While it is already turning, further calls do nothing, so
    /// asking repeatedly does not make it turn faster.
    /// </summary>
    public void BeginRotatingToNeutral()
    {
        if (Enabled)
            return;
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f || bow.CreatureBody is not { } body)
            return;
        if (bow.aimedAtEnemyThisFrame)
        {
            waitingToMoveBeforeRotating = true;
            creatureBodyPositionLastFrame = body.Object.Position;
            return;
        }

        // Ends the waiting but leaves the angle alone and stays enabled; once he can use the bow
        // again, it turns back without waiting for a step.
        if (!bow.CreatureCanUseItem || bow.creature!.IsIncapacitated)
        {
            waitingToMoveBeforeRotating = false;
            return;
        }

        // The stored position stays as it was while waiting, so even a slow drift adds up until it
        // counts as walking.
        if (waitingToMoveBeforeRotating && Vector2.DistanceSquared(body.Object.Position, creatureBodyPositionLastFrame) < Standing)
            return;
        waitingToMoveBeforeRotating = false;
        Object.LocalAngle = Turn.Towards(Object.LocalAngle, 0f, RangedWeapon.MaxDegreesPerSecond_Returning * Clock.FrameDelta);
        if (MathF.Abs(Object.LocalAngle) < 0.1f)
            Enabled = false;
    }
}

/// <summary>Lifts a bow that is drawn upwards, and lowers one that is drawn downwards, so that it keeps clear of the body.</summary>
public sealed class BowPositioner : CinderBehaviour
{
    public Bow bow = null!;

    public void ApplyYPosition()
    {
        float angle = bow.containerToRotateForAutoAim.LocalAngle;
        if (angle < 0f)
            angle += 360f;
        // Within 5 degrees of level the height is 0. Otherwise 90 gives 0.25, 180 gives 0.075, and
        // -90, which has become 270 above, gives -0.1; the clamp keeps steeper or flatter angles
        // between these ends.
        float height = angle is >= 355f or <= 5f ? 0f : 0.25f - 0.35f * Math.Clamp((angle - 90f) / 180f, 0f, 1f);
        Object.LocalPosition = new Vector2(0f, height);
    }

    public override void Frame()
    {
        if (Clock.Scale > 0f && !bow.aimedAtEnemyThisFrame)
            ApplyYPosition();
    }
}
