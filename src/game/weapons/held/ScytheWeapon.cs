namespace Cindervale;

/// <summary>Raised, it carries its owner in one leap to the nearest foe, and reaps whoever stands in the way.</summary>
public sealed class ScytheWeapon : MeleeWeapon
{
    private const float SizeOfGlint = 0.8f;
    private const float HeatOfEdge = 0.75f;

    public ScytheModule module = null!;

    private ThrownMoon? moon; // of one of the great

    internal override string WindUpOfFeat => "whirlsScythe";
    internal override GreatBlow BlowOfFeat => GreatBlow.letGo;
    internal bool ThrowsMoon => DoesFeat;
    internal bool IsThrown => moon is { Flies: true };

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) => Vector2.Distance(from, hero) <= FarthestOfFeat && ThrownMoon.HasRoom(from, hero);

    /// <summary>Runs over the blade before it comes down.</summary>
    public Sprite glint = null!;

    public override ScytheModule ScytheModule => module;
    public override bool IsScythe => true;
    public override bool IsBusySwinging => module.IsBusySwinging;
    public override bool CreatureCanSpin => !IsBusySwinging; // head over heels it would cut whoever is behind him
    public override float WindUp => module.WindUp;
    public override float? SecondsUntilBlow => module.SecondsUntilBlow;
    public override bool ComesDown => module.ComesDown;
    public override float Turned => module.Turned + hold.LocalAngle;
    public override bool CanBeTakenBack => module.HasStruckNobody; // also in the air
    protected override bool _CreatureCanUseItem => creature?.CurrentState is { } state && (state.canUseItem || state.canStillUseScythe);

    public override bool IsCloseEnoughToStartTellFromFarAway(CreatureAI ai, Vector2 lastKnownTargetPosition) => true;

    protected internal override void OnAwake() { }
    protected override void __OnBecameUnequipped() => module.ResetAllStates();

    public override void ResetToDefaultState()
    {
        module.ResetPositionAndRotation();
        module.ResetAllStates();
        (hold.LocalPosition, hold.LocalAngle) = (Vector2.Zero, 0f);
        glint.Enabled = false;
        look.Flash = default;
        moon?.End();
    }

    internal void LetGo(CreatureBody body)
    {
        (moon ??= ThrownMoon.Of(this)).Throw(body);
        trail.Hide();
    }

    /// <summary>Else the blow would go on as soon as he has come to.</summary>
    public override void OnParentCreatureBecameStunned()
    {
        base.OnParentCreatureBecameStunned();
        ResetToDefaultState();
    }

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        attacked = sendNetworkActionState = module.OnCreatureAttackIsDown();
        if (attacked)
            StrikeInRow();
    }

    /// <summary>Its module sees to everything.</summary>
    public override void OnAttacked() { }

    public override void OnWeaponUpdate()
    {
        PloughFloor();
        module.OnWeaponUpdate();
        module.ComeDown();
        hold.LocalAngle = module.DrawnFurther;
        hold.Position = module.Hand;
        look.Flash = module.StillCuts ? CoreOfBlow.WithAlpha(HeatOfEdge) : default; // its arc has gone by then
        ShowGlint();
        if (ThrowsMoon && !IsThrown && module.HasYetToStrike && CreatureBody is { tell: { Threatens: true } tell } body)
            (moon ??= ThrownMoon.Of(this)).Mark(body, tell);
    }

    private void ShowGlint()
    {
        glint.Enabled = module.Glint is > 0f and < 1f;
        if (!glint.Enabled)
            return;
        float done = module.Glint;
        glint.Object.LocalPosition = WeaponRow.EdgeOfScythe(done);
        glint.Object.LocalScale = new Vector2(SizeOfGlint * (0.5f + done));
    }
}

/// <summary>The leap and the blow of a scythe.</summary>
public sealed class ScytheModule(ScytheWeapon weapon, SceneObject pose, Stroke stroke) : StrokeModule(weapon, pose, stroke)
{
    private const float LeapDuration = 0.28f; // seconds
    private const float FarthestDrawnByFoes = 118f; // degrees: as they have shown it
    private const float DrawnByHeroes = 116f; // degrees: far behind his back, so that the blade has a long way
    private const float HandBehind = 0.4f; // units
    private const float EaseOfDrawing = 1.25f; // 1 is even: it never stands still before it comes down
    private const float EaseOfFalling = 1.6f; // it comes faster and faster
    private const float MeetsHalfway = 0.6f; // of that way: before whomever it strikes, one sees it come
    private const float FallsOnFor = 0.05f; // seconds, where it meets nobody
    private const float LastMoment = 0.02f; // likewise, of a foe's leap: as he lands it still strikes
    private const float MeetsAt = 0.55f; // of its way down, whoever stands close
    private const float MeetsWithin = 2.6f; // units from its owner
    private const float SoonestOfFoes = 0.05f, ReachInLeap = 2.2f; // seconds after it is up, and units from middle to middle
    private const float GlintDuration = 0.067f; // seconds, until halfway down
    private const float TooEarly = 0.05f; // seconds before its flash says so
    private const float FurtherThroughBody = 64f, ThrownBack = -104f; // degrees, after the stop, by whoever stands firm
    private const float TurnsToHim = 1.34f; // for each degree: at the end of its stroke it points down
    private const float SweepLasts = 0.07f; // seconds
    private const float GoesOnFor = 0.22f; // seconds: until it is taken back
    private const float DistanceToTarget = 1.25f, MoreToElite = 0.5f; // units at which it lands beside a foe

    private readonly Timer leapTimer = new();
    private readonly List<Creature> creaturesHitThisSwing = new(8);
    private bool leapingTowardsDestination;
    private bool isSweepShown;
    private bool hasEndedWarning;
    private float struckAt, sweptAt, meetsAt; // game time
    private float above; // degrees from straight ahead to whom it has struck, over its owner's head: 180 behind him
    private Vector2 destination;
    private Creature? victim; // to whom he leaps
    private float further; // degrees, after the stop where it has struck
    private float fallen; // 0 to 1: how far it is seen to have come down
    private float sinceUp; // seconds

    /// <summary>
    /// Degrees by which it is seen further back than it is: at once when he begins, so that the key is answered, and gone when it is down. Whomever it strikes, it is
    /// seen at him, and to go on through him.
    /// </summary>
    public float DrawnFurther => State switch
    {
        _ when weapon.ComesFromBelow is { } blow => State switch
        {
            StrokeState.GoingUp => float.Lerp(Stroke.idle, blow.back.angle + 360f, timer.PercentageDone) - float.Lerp(Stroke.idle, Stroke.up, timer.PercentageDoneSmoothStep),
            StrokeState.GoingDown => float.Lerp(blow.back.angle, blow.end.angle, Fallen) - AngleOnWayDown(timer.PercentageDoneSmoothStep),
            StrokeState.Down => float.Lerp(blow.back.angle, blow.end.angle, Fallen) - Stroke.down,
            StrokeState.ReturningToIdle => (blow.end.angle - Stroke.down) * timer.PercentageRemainingSmoothStep,
            _ => 0f,
        },
        StrokeState.GoingUp => float.Lerp(Stroke.idle, Drawn, 1f - MathF.Pow(timer.PercentageRemaining, EaseOfDrawing))
            - float.Lerp(Stroke.idle, Stroke.up, timer.PercentageDoneSmoothStep),
        StrokeState.GoingDown when creaturesHitThisSwing.Count > 0 => Stroke.down - AngleOnWayDown(timer.PercentageDoneSmoothStep) + BeforeEnd,
        StrokeState.GoingDown => float.Lerp(Drawn, Stroke.down, Fallen) - AngleOnWayDown(timer.PercentageDoneSmoothStep),
        StrokeState.Down when creaturesHitThisSwing.Count == 0 => (Drawn - Stroke.down) * (1f - Fallen),
        StrokeState.Down => BeforeEnd,
        StrokeState.ReturningToIdle => BeforeEnd * timer.PercentageRemainingSmoothStep,
        _ => 0f,
    };

    private float Drawn => weapon.IsOfFoe ? FarthestDrawnByFoes : DrawnByHeroes;

    private float Fallen => creaturesHitThisSwing.Count > 0 ? 1f : fallen;

    /// <summary>It strikes until its owner has landed. It is seen to come all that time, and is halfway when it meets somebody, however far he leaps.</summary>
    public void ComeDown()
    {
        if (State is not (StrokeState.GoingDown or StrokeState.Down))
            return;
        sinceUp += Clock.FrameDelta;
        float left = SecondsUntilItMeets;
        fallen = left <= 0f ? MathF.Min(1f, fallen + (1f - MeetsHalfway) * Clock.FrameDelta / FallsOnFor)
            : MathF.Max(fallen, MeetsHalfway * MathF.Pow(sinceUp / (sinceUp + left), EaseOfFalling));
    }

    private float SecondsUntilItMeets
    {
        get
        {
            float left = Stroke.goingDown * MeetsAt - sinceUp;
            if (!leapingTowardsDestination || !victim.Exists() || victim.body is not { } other || weapon.CreatureBody is not { } body)
                return left;
            float way = Vector2.Distance(other.CenterPointPosition, body.CenterPointPosition) - (weapon.IsOfFoe ? ReachInLeap : MeetsWithin);
            float there = MathF.Min(way / MathF.Max(1f, body.thisRigidbody.Velocity.Length()), leapTimer.SecondsRemaining - (weapon.IsOfFoe ? LastMoment : FallsOnFor));
            return MathF.Max(left, MathF.Max(there, SecondsTooEarly(body)));
        }
    }

    /// <summary>A foe's blade spares heroes until its flash has lasted: one runs into it, or it has struck somebody else before.</summary>
    private static float SecondsTooEarly(CreatureBody body) => body.tell is { HasFlashed: true } tell ? tell.SecondsAfterFlash - TooEarly : 0f;

    /// <summary>Where it is seen to be held: behind a hero, before it comes down.</summary>
    public Vector2 Hand
    {
        get
        {
            var hand = weapon.transformForMeleeManipulation.Position;
            if (creaturesHitThisSwing.Count > 0 || weapon.CreatureBody is not { } body)
                return hand;
            float behind = weapon.IsOfFoe ? 0f : HandBehind * (body.IsFacingWest ? 1f : -1f);
            return State switch
            {
                StrokeState.GoingUp => hand.PlusX(behind * timer.PercentageDoneSmoothStep),
                StrokeState.GoingDown or StrokeState.Down =>
                    Vector2.Lerp(body.scythe_upPoint.Position, body.scythe_downPoint.Position, fallen).PlusX(behind * (1f - fallen)),
                _ => hand,
            };
        }
    }

    /// <summary>Degrees; less than 0 once it has gone on beyond the end of its stroke.</summary>
    private float BeforeEnd => creaturesHitThisSwing.Count == 0 ? 0f
        : float.Lerp(above * TurnsToHim, -further, MeleeWeapon.Slowing((Clock.Time - struckAt - weapon.StoodStillFor) / GoesOnFor));

    /// <summary>It is carried, or on its way up.</summary>
    internal bool HasYetToStrike => State is StrokeState.Idle or StrokeState.GoingUp;

    public bool HasStruckNobody => creaturesHitThisSwing.Count == 0;

    /// <summary>How far a glint has run over the blade: between 0 and 1 while it is seen.</summary>
    public float Glint => isSweepShown || base.SecondsUntilBlow is not { } left ? 0f : 1f - (left - Stroke.goingDown * 0.5f) / GlintDuration;

    /// <summary>It is down, but its owner is still on his way.</summary>
    public bool StillCuts => State == StrokeState.Down && leapingTowardsDestination && !hasEndedWarning;

    /// <summary>Of a foe: the farther he leaps, the later it meets somebody.</summary>
    public override float WindUp => GoingUp + SecondsUntilFoesMeets(weapon.creature?.ai.visiblePlayerCreature);

    public override float? SecondsUntilBlow => hasEndedWarning || !IsBusySwinging ? null : MathF.Max(meetsAt - Clock.Time, 0f);

    private float SecondsUntilFoesMeets(Creature? target)
    {
        if (weapon.ThrowsMoon || target is not { body: { } other } || weapon.CreatureBody is not { } body)
            return SoonestOfFoes;
        float way = Vector2.Distance(other.CenterPointPosition, body.CenterPointPosition);
        return way <= ReachInLeap ? SoonestOfFoes : MathF.Max(SoonestOfFoes, LeapDuration * (way - ReachInLeap) / (way - DistanceToTarget));
    }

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
        leapingTowardsDestination = isSweepShown = hasEndedWarning = false;
        fallen = sinceUp = 0f;
        var target = weapon.ThrowsMoon ? null : FindTarget(wielder, body);
        meetsAt = Clock.Time + GoingUp + SecondsUntilFoesMeets(target);
        if (target != null && !(weapon.IsOfFoe && wielder.ai.WouldLeapIntoTrap)) // then it cuts where it stands
        {
            victim = target;
            leapingTowardsDestination = true;
            destination = PlaceBefore(target, body);
            CreatureState.AffectCreature(db.creatureState_leapingTowardsTarget, wielder, GoingUp + LeapDuration);
        }

        weapon.MakeCreatureHop();
        weapon.UpdateSeedFactoryIfNeeded();
        body.spinner.StandUp();
        body.motion.Play(weapon.ThrowsMoon ? "throwsMoon" : "reaps", Pace);
        return true;
    }

    /// <summary>On the side from which it comes, and never behind where it is.</summary>
    internal static Vector2 PlaceBefore(Creature target, CreatureBody body)
    {
        var place = target.IsBoss ? target.body!.CenterPointPosition : target.body!.BottomPointPosition;
        float from = body.BottomPointPosition.X, distance = DistanceToTarget + (target.IsElite || body.creature.IsElite ? MoreToElite : 0f);
        place.X = body.IsFacingWest ? MathF.Min(place.X + distance, from) : MathF.Max(place.X - distance, from);
        return place;
    }

    protected override void OnIsUp(CreatureBody body)
    {
        if (weapon.ThrowsMoon)
        {
            weapon.LetGo(body);
            EndWarning(body);
            isSweepShown = true; // that light was another one
            return;
        }

        weapon.ShowTrail();
        if (!leapingTowardsDestination)
            return;
        body.thisRigidbody.Velocity = Game.GetDesiredVelocity(body.Object.Position, destination, LeapDuration)
            + new Vector2(0f, (body.Fall - Physics.Gravity) * LeapDuration * 0.5f);
        leapTimer.SetNewDuration(LeapDuration);
    }

    protected override void OnIsComingDown(Creature wielder, CreatureBody body)
    {
        if (weapon.IsThrown)
            return;
        DealDamageToEnemies(wielder, body);
        if (timer.PercentageDone < 0.5f)
            return;
        ShowMiss(body);
        weapon.HitSomethingSolidIfNeeded();
    }

    /// <summary>As it is seen to pass the middle of its way, where it would have met somebody: light and wound are one moment.</summary>
    private void ShowMiss(CreatureBody body)
    {
        if (!isSweepShown && fallen > MeetsHalfway)
            ShowSweep(body, isMiss: true);
    }

    /// <summary>As soon as it strikes somebody, and anew if the last one has gone by then: nobody is hurt by a blade that hangs still.</summary>
    private void ShowSweep(CreatureBody body, bool isMiss)
    {
        if (isSweepShown && Clock.Time - sweptAt < SweepLasts)
            return;
        weapon.ShowSwoosh(body.scythe_downPoint.LocalPosition, isMiss);
        if (!isMiss)
            weapon.swoosh.Object.LocalAngle = above;
        (isSweepShown, sweptAt) = (true, Clock.Time);
    }

    protected override void OnIsDown(Creature wielder) => wielder.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, weapon);

    protected override bool HasRested(Creature wielder, CreatureBody body)
    {
        if (weapon.IsThrown)
            return false;
        if (leapingTowardsDestination)
        {
            DealDamageToEnemies(wielder, body);
            ShowMiss(body);
        }

        if (!leapTimer.IsDone)
            return false;
        if (!isSweepShown)
            ShowSweep(body, isMiss: true);
        if (leapingTowardsDestination)
            body.thisRigidbody.Velocity = Vector2.Zero;
        leapingTowardsDestination = false;
        weapon.trail.Hide();
        EndWarning(body);
        return true;
    }

    /// <summary>Once in a stroke.</summary>
    private void EndWarning(CreatureBody body)
    {
        if (!hasEndedWarning)
            body.tell?.GoDark();
        hasEndedWarning = true;
    }

    /// <summary>Each whom the blade touches, once in a stroke; friends of its owner, too, unless both are heroes. A hero only while it is seen to burn.</summary>
    private void DealDamageToEnemies(Creature wielder, CreatureBody body)
    {
        var blade = weapon.hitDetectionCollider!;
        DealDamageTo(Physics.InShape(blade, Layer.Creature_Bitmask), wielder, body);
        if (!weapon.IsOfFoe)
        {
            foreach (var foe in CreatureBody.FoesSeenNear(blade.Extent))
            {
                if (wielder.Exists() && body.Exists() && foe.Exists() && foe.body.Exists() && !creaturesHitThisSwing.Contains(foe) && foe.body.TouchedBy(blade, body.CenterPointPosition) != null)
                    DealDamageTo(foe, body);
            }
        }

        if (fallen < MeetsHalfway)
            return;
        if (weapon.BelowFeet is { } below)
            DealDamageTo(Physics.InBox(below, Layer.Creature_Bitmask), wielder, body);
        if (weapon.AboveHead is { } above)
            DealDamageTo(Physics.InBox(above, Layer.Creature_Bitmask), wielder, body);
    }

    private void DealDamageTo(Overlaps colliders, Creature wielder, CreatureBody body)
    {
        bool sparesHeroes = hasEndedWarning || SecondsTooEarly(body) > 0f; // it strikes him in time, if he is still there
        foreach (var collider in colliders)
        {
            if (!wielder.Exists() || !body.Exists())
                return;
            if (collider.Creature is { IsAlive: true } other && other != wielder && other.Exists() && other.body.Exists()
                && !creaturesHitThisSwing.Contains(other) && !(sparesHeroes && other.BelongsToAPlayer))
            {
                DealDamageTo(other, body);
            }
        }
    }

    private void DealDamageTo(Creature other, CreatureBody body)
    {
        if (MeleeWeapon.IsBehindRock(body.CenterPointPosition, other))
            return;
        if (struckAt != Clock.Time)
            (struckAt, above) = (Clock.Time, AngleTo(other.body!, body));
        creaturesHitThisSwing.Add(other);
        ShowSweep(body, isMiss: false);
        if (other.BelongsToAPlayer)
            EndWarning(body);
        weapon.OnSwungAtCreature(other, body.CenterPointPosition, other.body!.CenterPointPosition);
        further = !weapon.IsOfFoe && other.body is { IsFirm: true } ? ThrownBack : FurtherThroughBody;
    }

    private static float AngleTo(CreatureBody other, CreatureBody body)
    {
        var way = other.CenterPointPosition - body.CenterPointPosition;
        float angle = Turn.AngleOf(body.IsFacingWest ? way with { X = -way.X } : way);
        return angle < -135f ? 180f : MathF.Max(0f, angle);
    }

    public override void ResetAllStates()
    {
        base.ResetAllStates();
        leapingTowardsDestination = false;
        creaturesHitThisSwing.Clear();
        leapTimer.Reset();
    }
}
