namespace Cindervale;

/// <summary>Raised, it carries its owner in one leap to the nearest foe, and reaps whoever stands in the way.</summary>
public sealed class ScytheWeapon : MeleeWeapon
{
    public ScytheModule scytheModule = null!;

    public override ScytheModule ScytheModule => scytheModule;
    public override bool IsScythe => true;
    public override bool IsBusySwinging => scytheModule.IsBusySwinging;
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { } state && (state.canUseItem || state.canStillUseScythe);

    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => true;

    protected internal override void OnAwake() { }

    /// <summary>Whoever put it away in the middle of a leap would otherwise be thrown there as soon as he takes it again.</summary>
    public override void ResetToDefaultState()
    {
        scytheModule.ResetPositionAndRotation();
        scytheModule.ResetAllStates();
    }

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState) =>
        attacked = sendNetworkActionState = scytheModule.OnCreatureAttackIsDown();

    /// <summary>Its module sees to everything.</summary>
    public override void OnAttacked() { }

    public override void OnWeaponUpdate()
    {
        scytheModule.OnWeaponUpdate();
        hold.LocalAngle = scytheModule.DrawnFurther;
    }
}

/// <summary>The leap and the blow of a scythe.</summary>
public sealed class ScytheModule(ScytheWeapon weapon, SceneObject pose, Stroke stroke) : StrokeModule(weapon, pose, stroke)
{
    private const float LeapDuration = 0.28f; // seconds
    private const float FarthestDrawn = 48f; // degrees
    private const float DistanceToTarget = 1.25f; // units at which it lands beside a foe

    private readonly Timer leapTimer = new();
    private readonly List<Creature> creaturesHitThisSwing = new(8);
    private bool leapingTowardsDestination;
    private bool isSweepShown;
    private Vector2 destination;

    /// <summary>
    /// Degrees by which it is seen further back than it is: at once when he begins, so that the key is answered, and gone when it is down. In whomever it
    /// strikes it is seen to be down already.
    /// </summary>
    public float DrawnFurther => State switch
    {
        StrokeState.GoingUp => FarthestDrawn * (1f - MathF.Pow(timer.PercentageRemaining, 3f)),
        StrokeState.GoingDown when creaturesHitThisSwing.Count > 0 => Stroke.down - AngleOnWayDown(timer.PercentageDoneSmoothStep),
        StrokeState.GoingDown => FarthestDrawn * timer.PercentageRemaining,
        _ => 0f,
    };

    protected override (SceneObject, SceneObject, SceneObject) PointsOf(CreatureBody body) =>
        (body.scythe_idlePoint, body.scythe_upPoint, body.scythe_downPoint);

    protected override bool Begin(Creature wielder, CreatureBody body)
    {
        if (body.requests.attackIsDown_forHoldToAttackOption && weapon.WeaponStruct?.timer_holdToAttackOption_cooldown is { } cooldown)
        {
            if (!body.requests.attackIsDown_LEGIT && !cooldown.IsDone)
                return false;
            cooldown.SetNewDuration(Option_HoldToAttack.Delay_Scythe);
        }

        creaturesHitThisSwing.Clear();
        leapingTowardsDestination = isSweepShown = false;
        if (FindTarget(wielder, body, mustBeSeen: false) is { } target)
        {
            leapingTowardsDestination = true;
            destination = PlaceBefore(target, body);
            CreatureState.AffectCreature(db.creatureState_leapingTowardsTarget, wielder, Stroke.goingUp + LeapDuration);
        }

        weapon.MakeCreatureHop();
        weapon.UpdateSeedFactoryIfNeeded();
        body.motion.Play("reaps");
        return true;
    }

    /// <summary>On the side from which it comes, and never behind where it is.</summary>
    private static Vector2 PlaceBefore(Creature target, CreatureBody body)
    {
        var place = target.IsBoss ? target.body!.CenterPointPosition : target.body!.BottomPointPosition;
        float from = body.BottomPointPosition.X;
        place.X = body.IsFacingWest ? MathF.Min(place.X + DistanceToTarget, from) : MathF.Max(place.X - DistanceToTarget, from);
        return place;
    }

    protected override void OnIsUp(CreatureBody body)
    {
        weapon.ShowTrail();
        if (!leapingTowardsDestination)
            return;
        body.thisRigidbody.Velocity = Game.GetDesiredVelocity(body.Object.Position, destination, LeapDuration);
        leapTimer.SetNewDuration(LeapDuration);
    }

    protected override void OnIsComingDown(Creature wielder, CreatureBody body)
    {
        DealDamageToEnemies(wielder, body);
        if (timer.PercentageDone < 0.5f)
            return;
        ShowSweep(body, isMiss: true);
        weapon.HitSomethingSolidIfNeeded();
    }

    /// <summary>In the middle of its way, or as soon as it strikes somebody: nobody is hurt by a blade that still seems to be raised.</summary>
    private void ShowSweep(CreatureBody body, bool isMiss)
    {
        if (!isSweepShown)
            weapon.ShowSwoosh(body.scythe_downPoint.LocalPosition, isMiss);
        isSweepShown = true;
    }

    protected override void OnIsDown(Creature wielder) => wielder.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, weapon);

    protected override bool HasRested(Creature wielder, CreatureBody body)
    {
        if (leapingTowardsDestination)
            DealDamageToEnemies(wielder, body);
        if (!leapTimer.IsDone)
            return false;
        if (leapingTowardsDestination)
            body.thisRigidbody.Velocity = Vector2.Zero;
        leapingTowardsDestination = false;
        weapon.trail.Hide();
        return true;
    }

    /// <summary>Each whom the blade touches, once in a stroke; friends of its owner, too, unless both are heroes, but nobody outside of the picture.</summary>
    private void DealDamageToEnemies(Creature wielder, CreatureBody body)
    {
        foreach (var collider in Physics.InShape(weapon.hitDetectionCollider!, Layer.Creature_Bitmask))
        {
            if (!wielder.Exists() || !body.Exists())
                return;
            if (collider.Creature is { IsAlive: true, Faction: { } faction } other && other != wielder && other.Exists() && other.body.Exists()
                && (faction == wielder.OpposingFaction || faction == wielder.Faction) && faction.creaturesOnScreen.Contains(other)
                && !creaturesHitThisSwing.Contains(other))
            {
                creaturesHitThisSwing.Add(other);
                ShowSweep(body, isMiss: false);
                weapon.OnSwungAtCreature(other, body.CenterPointPosition, other.body.CenterPointPosition);
            }
        }
    }

    public override void ResetAllStates()
    {
        base.ResetAllStates();
        leapingTowardsDestination = false;
        creaturesHitThisSwing.Clear();
        leapTimer.Reset();
    }
}
