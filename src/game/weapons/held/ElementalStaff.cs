namespace Cindervale;

/// <summary>Raised and brought down; at the end of the stroke it sends a wave to whom it points at.</summary>
public sealed partial class ElementalStaff : RangedWeapon
{
    private const int LaunchParticles = 10;
    private const float SeenToReach = 2.2f; // units, from the hand of a hero

    private Vector2? beginsIn; // the wave; null for its head

    public StaffModule module = null!;

    protected override bool LeavesHand => false;
    public override bool IsElementalStaff => true;
    public override bool IsReady => true; // its strokes remember a press themselves
    public override bool IsBusySwinging => module.IsBusySwinging;
    public override float WindUp => module.WindUp;
    public override float? SecondsUntilBlow => module.SecondsUntilBlow;
    public override bool ComesDown => module.ComesDown;
    public override float Turned => module.Turned;

    /// <summary>However far its owner bends over it: else it would end in the floor before him.</summary>
    internal override bool KeepsAim => IsOfGreatOne && ComesDown && !GoesIntoFloor;
    public override bool CanBeTakenBack => SecondsUntilBlow != null;

    /// <summary>Whoever steps back while he casts keeps his eyes on whom he means.</summary>
    public override bool CreatureCanFlip => !module.IsAimed;

    protected override bool _CreatureCanUseItem => creature?.CurrentState is { } state && (state.canUseItem || state.canStillUseStaff);

    /// <summary>Repeats of a held button wait for the cooldown; whoever really presses does not.</summary>
    public override bool CanHopAndAttack
    {
        get
        {
            if (CreatureBody is not { } body || HoldToAttackCooldown is not { } cooldown ||
                body is { requests: { attackIsDown_forHoldToAttackOption: true, attackIsDown_LEGIT: false } } && !cooldown.IsDone)
            {
                return false;
            }

            if (body.requests.attackIsDown)
                cooldown.SetNewDuration(row.heldDelay);
            return true;
        }
    }

    public override void ResetToDefaultState()
    {
        module.ResetPositionAndRotation();
        module.ResetAllStates();
    }

    public override void OnParentCreatureBecameStunned() => ResetToDefaultState();
    public override void OnDisabled() => module.ResetAllStates();

    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        attacked = sendNetworkActionState = module.OnCreatureAttackIsDown();
        if (attacked)
            StrikeInRow();
    }

    public override void OnWeaponUpdate()
    {
        module.OnWeaponUpdate();
        module.SlideThroughHand();
    }

    /// <param name="target">At whom it points.</param>
    /// <param name="touched">Where its head is in somebody already; null for nobody.</param>
    internal void LaunchNow(Creature? target, Vector2? touched)
    {
        beginsIn = touched ?? FindWhomItTouches(target);
        _ = DoesFeat ? LaunchFeat(seedFactory) : Launch(seedFactory);
    }

    /// <summary>
    /// An edge between a hero and whoever stands right below or above it leaves room for the head of his staff, but not for the wave, which would end there: so it begins in whom the head
    /// touches.
    /// </summary>
    private Vector2? FindWhomItTouches(Creature? target)
    {
        if (IsOfFoe || creature is not { body: { CenterPointPosition: var middle } } hero || target is not { IsAlive: true, body: { ColliderBounds: var victim } } || !target.Exists()
            || ProjectileTemplate is not { } wave || !victim.IsWithin(SeenToReach, containerToRotateForAutoAim.Position))
        {
            return null;
        }

        return Physics.CircleCast(middle, victim.Centre, wave.radius, Layer.Block_Bitmask).Any && LineOfSight.CreatureCanSeeCreature(hero, target) ? victim.Centre : null;
    }

    /// <summary>The crest of a hero's wave follows the head of his staff on its way down, and breaks where it ends.</summary>
    /// <param name="done">From 0 to 1, of that way.</param>
    internal void LeadCrest(float done)
    {
        if (done is > 0f and < 1f && CreatureBody is { motion.IsOffHisFeet: false }) // else it is not where his staff is seen
            ShowRelease(containerToRotateForAutoAim.ToWorld(Vector2.UnitX) - containerToRotateForAutoAim.Position, done);
    }

    protected override bool Launch(SeedFactory chance)
    {
        float angle = containerToRotateForAutoAim.LocalAngle;
        var launched = beginsIn is { } place
            ? Projectile.CreateProjectile(this, ProjectileTemplate, chance, place, CreatureBody is { IsFacingWest: true } ? -angle : angle)
            : Projectile.CreateProjectile(this, ProjectileTemplate, chance);
        if (launched is not { } wave)
            return false;
        wave.EmitLaunchParticles(LaunchParticles);
        ShowRelease(wave.Velocity);
        if (ShouldLaunchExtraProjectilesRightNow)
        {
            LaunchBeside(wave, MultishotAngle, chance);
            LaunchBeside(wave, -MultishotAngle, chance);
        }

        return true;
    }
}

/// <summary>The stroke of a staff.</summary>
public sealed class StaffModule(ElementalStaff weapon, SceneObject pose, Stroke stroke) : StrokeModule(weapon, pose, stroke)
{
    // Of what heroes are seen to do with it: units, and a size.
    private const float SlidesUp = 0.5f, SlidesOut = 0.34f, KicksBack = -0.16f;
    private const float SizeInStroke = 1.5f;
    private const float SizeOfTheGreat = 1.9f, GrowsFaster = 3f; // as it comes down: no smaller than it was wound up
    private const float SizeAtArmsLength = 1.25f; // likewise, right before a hero
    private const float Head = 1.25f; // units from the hand to where its fire ends
    private const float MostAhead = 0.5f; // units that its wave begins farther out than that of others
    private const float SizeInFloor = 1.7f, IntoFloor = 0.45f; // a size, units
    private const float StraightDown = -90f; // degrees
    private const float LongestStroke = 2f, LongestFall = 0.3f; // seconds
    private const float SpeedOfFall = 18f; // units a second
    private const float MaySlideBack = 0.7f, AirBeforeHero = 0.5f; // units: his ears and whiskers are outside of his collider

    private const float FromHead = 0.7f; // of its length, from the hand: there begins the head of a hero's

    private Creature? nearestCreature; // at whom it points at the end
    private Vector2? touched; // in somebody, on its way down
    private float fallsUntil; // game time

    internal Creature? Target => nearestCreature.Exists() && nearestCreature.body.Exists() ? nearestCreature : null;

    /// <summary>At somebody, and the wave is still to come.</summary>
    public bool IsAimed => SecondsUntilBlow != null && nearestCreature is { IsAlive: true } target && target.Exists();

    private CreatureState? instantiatedCreatureState;
    private Creature? wielderOfState;

    protected override (SceneObject, SceneObject, SceneObject) PointsOf(CreatureBody body) => (body.staff_idlePoint, body.staff_upPoint, body.staff_downPoint);

    protected override bool Begin(Creature wielder, CreatureBody body)
    {
        if (!weapon.CanHopAndAttack)
            return false;
        ReturnCreatureState();
        instantiatedCreatureState = CreatureState.AffectCreature(db.creatureState_usingStaff, wielder, duration: weapon.GoesIntoFloor ? LongestStroke : 1f);
        wielderOfState = wielder;
        if (instantiatedCreatureState == null)
            return false;
        body.motion.Play(weapon.GoesIntoFloor ? "ramsStaff" : "conjures", Pace);
        nearestCreature = FindTarget(wielder, body);
        weapon.MakeCreatureHop();
        weapon.UpdateSeedFactoryIfNeeded();
        return true;
    }

    /// <summary>
    /// A hero lifts it clear of his head, thrusts it out at whom he means, and the wave kicks it back. Foes hold theirs as they have wound up, and that of the great is
    /// as large until the wave has left it, but never touches whom he means. Only the look does that.
    /// </summary>
    internal void SlideThroughHand()
    {
        float done = timer.PercentageDoneSmoothStep;
        if (weapon.IsOfGreatOne)
        {
            var (thrust, large) = weapon.GoesIntoFloor ? StoodOnFloor() : PointedAtHero();
            PutInHand(State switch
            {
                StrokeState.GoingDown => (thrust * MathF.Min(1f, done * GrowsFaster), float.Lerp(1f, large, MathF.Min(1f, done * GrowsFaster))),
                StrokeState.Down => (thrust, large),
                StrokeState.ReturningToIdle => (thrust * (1f - done), float.Lerp(large, 1f, done)),
                _ => (0f, 1f),
            });
            return;
        }

        var (way, size) = weapon.IsOfFoe ? (0f, 0f) : State switch
        {
            StrokeState.GoingUp => (SlidesUp * done, done),
            StrokeState.GoingDown => (float.Lerp(SlidesUp, SlidesOut, done), 1f),
            StrokeState.Down => (float.Lerp(SlidesOut, KicksBack, done), 1f - done),
            StrokeState.ReturningToIdle => (KicksBack * (1f - done), 0f),
            _ => (0f, 0f),
        };
        PutInHand((way, float.Lerp(1f, SizeInStroke, size)));
    }

    private void PutInHand((float Way, float Size) held) => weapon.wrist.Parent!.SetLocalPlacement(new Vector2(held.Way, 0f), 0f, new Vector2(held.Size));

    /// <summary>How far the great thrust it out, and how large: its fire ends before the hero, for what touches him hurts him, and that is the wave.</summary>
    private (float Way, float Size) PointedAtHero()
    {
        if (nearestCreature is not { body: { ColliderBounds: var hero } } target || !target.Exists() || weapon.CreatureBody?.IsFacingX(hero.Centre.X) != true)
            return (SlidesOut, SizeOfTheGreat);
        var pose = weapon.containerToRotateForAutoAim;
        float room = (Vector2.Distance(pose.Position, Vector2.Clamp(pose.Position, hero.Min, hero.Max)) - AirBeforeHero) / MathF.Abs(pose.WorldScale.Y);
        float size = Math.Clamp((room + MaySlideBack) / Head, SizeAtArmsLength, SizeOfTheGreat);
        return (MathF.Min(SlidesOut, room - Head * size), size);
    }

    /// <summary>Upside down, with its fire in the floor: it slides up through his hands.</summary>
    private (float Way, float Size) StoodOnFloor()
    {
        var pose = weapon.containerToRotateForAutoAim;
        float room = weapon.CreatureBody is { } body ? (pose.Position.Y - body.ColliderBottomWorldPosition.Y) / MathF.Abs(pose.WorldScale.Y) : 0f;
        return (room + IntoFloor - Head * SizeInFloor, SizeInFloor);
    }

    /// <summary>Where it ends right before a hero, its wave is there at once. From farther away it takes as long as any other: he has to see it come.</summary>
    private void LaunchFromHead()
    {
        var (way, size) = weapon.IsOfGreatOne ? PointedAtHero() : (SlidesOut, 0f);
        float ahead = way < SlidesOut ? Math.Clamp(way + Head * size - weapon.row.length, 0f, MostAhead) : 0f;
        weapon.projectileSpawnPoint.LocalPosition = new Vector2(weapon.row.length + ahead, 0f);
        weapon.LaunchNow(nearestCreature, touched);
        if (weapon.GoesIntoFloor)
            weapon.ShakeFloor();
        else
            weapon.PushOwnerBack();
        weapon.projectileSpawnPoint.LocalPosition = new Vector2(weapon.row.length, 0f);
    }

    protected override float AngleOnWayDown(float done)
    {
        if (weapon.GoesIntoFloor)
            return StraightDown;
        if (nearestCreature is not { body: { } target } || !target.Exists())
            return base.AngleOnWayDown(done);
        return float.Lerp(Stroke.up, weapon.ElevationOf(target.CenterPointPosition, weapon.containerToRotateForAutoAim.Position), done);
    }

    protected override void OnIsUp(CreatureBody body)
    {
        if (weapon.GoesIntoFloor)
            (weapon.containerToRotateForAutoAim.LocalAngle, fallsUntil) = (StraightDown, Clock.Time + LongestFall); // as it was wound up
    }

    /// <summary>Out of a leap he comes down with it, and its fire goes into the floor, and not into the air.</summary>
    private void FallOntoFloor(CreatureBody body)
    {
        if (body.IsGrounded || Clock.Time >= fallsUntil)
            return;
        body.thisRigidbody.Velocity = new Vector2(0f, -SpeedOfFall);
        if (timer.IsDone)
            timer.SetNewDuration(Clock.FrameDelta);
    }

    protected override void OnIsComingDown(Creature wielder, CreatureBody body)
    {
        if (weapon.GoesIntoFloor)
            FallOntoFloor(body);
        touched = weapon.IsOfFoe ? null : FindTouched(body.CenterPointPosition);
        if (touched != null)
            timer.SetNewDuration(0f); // the wave breaks in whom its head is seen to touch
        weapon.LeadCrest(timer.PercentageDone);
    }

    private Vector2? FindTouched(Vector2 middle)
    {
        var pose = weapon.containerToRotateForAutoAim;
        float end = SlidesOut + Head * SizeInStroke;
        Vector2 from = pose.ToWorld(new Vector2(end * FromHead, 0f)), to = pose.ToWorld(new Vector2(end, 0f));
        foreach (var foe in CreatureBody.FoesSeenNear(new Box(Vector2.Min(from, to), Vector2.Max(from, to))))
        {
            if ((foe == nearestCreature || foe.IsElite) && foe.Exists() && foe.body.Exists() && foe.body.TouchedBy(from, to) is { } place
                && !MeleeWeapon.IsBehindRock(middle, foe)) // its head is also seen before a closed door
            {
                return place;
            }
        }

        return null;
    }

    protected override void OnIsDown(Creature wielder)
    {
        wielder.body?.spinner.StandUp(atOnce: true); // who has leapt meanwhile would send it off behind his back
        weapon.containerToRotateForAutoAim.LocalAngle = AngleOnWayDown(done: 1f);
        LaunchFromHead();
        if (!weapon.IsOfFoe)
            wielder.body?.motion.Play("sendsWave");
        wielder.body?.tell?.GoDark();
        weapon.WeaponStruct?.timer_holdToAttackOption_cooldown.SetNewDuration(weapon.row.heldDelay);
        wielder.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, weapon);
    }

    protected override bool HasRested(Creature wielder, CreatureBody body)
    {
        if (!timer.IsDone || weapon.IsHeldInFloor(timer.SecondsElapsed))
            return false;
        ReturnCreatureState();
        return true;
    }

    public override void ResetPositionAndRotation()
    {
        base.ResetPositionAndRotation();
        nearestCreature = null;
    }

    public override void ResetAllStates()
    {
        base.ResetAllStates();
        ReturnCreatureState();
    }

    /// <summary>It may have gone back by itself, and serve somebody else by now.</summary>
    private void ReturnCreatureState()
    {
        if (instantiatedCreatureState is { creature: { } affected } && affected == wielderOfState)
            instantiatedCreatureState.ReturnCreatureStateToPool();
        (instantiatedCreatureState, wielderOfState) = (null, null);
    }
}
