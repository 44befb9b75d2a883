namespace Cindervale;

// Magic: it comes out of the hand and stays there.

public sealed partial class FireballWeapon : RangedWeapon
{
    private const float HighestTarget = 1f; // units above the hand
    private const float Nearby = 7f, OneJump = 3f; // units: there, a hero may soon be in its way
    private const int LaunchParticles = 20;

    protected override bool LeavesHand => false;
    public override bool CanHopAndAttack => CanHopAndAttack_WithCooldown();

    protected override bool Launch(SeedFactory chance)
    {
        if (Shoot(this, null, ProjectileTemplate, chance) is not { } ball)
            return true;
        if (StrikesAtArmsLength && creature is { } caster && ball.ProjectileStruct is { speed: var speed })
            SendStraight(caster, FindNearest(caster), ball, ball.profile.initialVelocity.X * speed.Factor);
        ShowRelease(ball.Velocity);
        if (ShouldLaunchExtraProjectilesRightNow)
            LaunchBeside(ball, MultishotAngle, chance);
        return true;
    }

    private static Creature? FindNearest(Creature caster) => Get.NearestCreature(
        caster, caster.body!.eyePoint.Position, caster.OpposingFaction, mustBeInFront: true, requiresLineOfSight: true, exclude: null, excludeKittens: true,
        CreatureList.Auto, checkUiObstruction: false);

    /// <summary>A ball of fire from a trap.</summary>
    public static Projectile? Shoot(Trap trap, SeedFactory chance) => Shoot(null, trap, ProjectileProfile.Get(ProjectileID.Fireball_Fire)!, chance);

    private static Projectile? Shoot(Weapon? weapon, Trap? trap, ProjectileProfile? template, SeedFactory chance)
    {
        var ball = Projectile.CreateProjectile(weapon, trap, template, chance);
        ball?.EmitLaunchParticles(LaunchParticles);
        return ball;
    }

    public override bool ReachesUp(float height) => height <= HighestTarget;

    /// <summary>Whoever has waited for long also shoots past a hero, rather than not at all.</summary>
    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition)
    {
        if (base.IsCloseEnoughToAttackAsAI(ai, lastKnownTargetPosition))
            return true;
        var way = lastKnownTargetPosition - CreatureBody!.CenterPointPosition;
        return ai.IsDue && ai.visiblePlayerCreature.Exists() && way.Y < OneJump && way.Length() < Nearby;
    }

    protected override bool Arrives(Vector2 from, Vector2 to, ProjectileProfile template) =>
        creature is { creatureStruct.AlterantTracker: { } tracker } && BouncingWay.PassesBy(to, from, template, tracker.projectileSpeed, tracker.hasBouncyProjectiles);
}

/// <summary>Strikes the nearest foe, and with luck a second one.</summary>
public sealed partial class LightningOrb : RangedWeapon
{
    private const int Seeds = 256;
    private const float WarnsUntil = LightningBoltGroup.BacklashRadius + 0.05f; // units: it doesn't flicker around whoever stands just there
    public const float LeastWarning = CreatureTell.LeastFlame; // whom a foe has only just run into could not hold back his finger
    private const float Heat = 0.6f; // of the jar, while the stroke would leap back

    private const float StandsStill = 0.3f; // seconds before a foe's stroke: whoever leaves that line isn't struck
    private const float HeardWithin = 0.1f; // seconds: another machine tells of the stroke after his flame has gone out

    private float warnsSince = float.PositiveInfinity; // game time
    private BlastRing? ring; // of the stroke that would leap back
    private int ringShownIn; // frame
    private Vector2 aim; // of a foe
    private Creature? meant;
    private float aimedAt = float.NegativeInfinity; // game time

    protected override bool LeavesHand => false;
    public override bool IsLightningOrb => true;
    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark();

    public override void OnWeaponUpdate()
    {
        PutFakeProjectileOnAppropriatePoint();
        if (creature is { creatureStruct.factionID: FactionID.Dark, ai: { } ai, body: { tell: { IsBurning: true, GivesWay: false } } body } foe)
            AnnounceStroke(foe, body, ai.SecondsUntilBlow);
        else if (creature is { BelongsToAPlayer: true } hero)
            WarnOfBacklash(hero);
    }

    /// <summary>Its owner could see that the stroke will leap back to him.</summary>
    public bool HasWarned => Clock.Time - warnsSince >= LeastWarning;

    private bool Warns => warnsSince < float.PositiveInfinity;

    /// <summary>
    /// What he holds burns, and so does the mark of whoever will be struck, exactly while that stroke would leap back, and a ring around that one shows how near is too near.
    /// </summary>
    private void WarnOfBacklash(Creature hero)
    {
        var other = IsTooNear(previousNearestCreature) ? previousNearestCreature
            : GuaranteedToLaunchExtraProjectilesThisFrame && IsTooNear(previousNearestCreature_secondary) ? previousNearestCreature_secondary : null;
        warnsSince = other == null ? float.PositiveInfinity : MathF.Min(warnsSince, Clock.Time);
        if (!hero.player.Exists())
            return;
        ShowBacklash(other != null);
        if (other == null)
            return;
        float secondsLeft = MathF.Max(0f, warnsSince + LeastWarning - Clock.Time);
        AimWarning.Show(Object, other.body!.ExclamationPointPosition, hero.ProjectileSpawnPosition, secondsLeft);
        ring ??= BlastRing.AroundFoe(Object, LightningBoltGroup.BacklashRadius, height: 0f);
        ring.Object.Position = other.body.CenterPointPosition;
        ring.Show(game.fightWatch.LoudnessAt(ring.Object.Position), BlastRing.UpToHim, ofHero: hero.body?.rim?.Color);
        ringShownIn = Clock.FrameNumber;
    }

    /// <summary>Also if its owner can't act any more.</summary>
    public override void Late()
    {
        base.Late();
        if (ringShownIn != Clock.FrameNumber)
            ring?.Hide();
    }

    /// <summary>What strikes him would also strike the owner.</summary>
    public bool IsTooNear(Creature? target) => creature is { SecondsSparedByHeroes: <= 0f } && target.Exists() && target.IsAlive && target.body is { } other && CreatureBody is { } body &&
        Vector2.Distance(other.CenterPointPosition, body.CenterPointPosition) <= (Warns ? WarnsUntil : LightningBoltGroup.BacklashRadius);

    protected override void __OnBecameUnequipped() => ShowBacklash(false);

    /// <summary>He holds what will strike him.</summary>
    private void ShowBacklash(bool threatens)
    {
        Threaten(threatens, burns: threatens);
        look.Flash = threatens ? CreatureTellProfile.Red.glowColor.WithAlpha(Heat) : default;
    }

    /// <summary>Nobody sees it fly: so he sees before that he is meant, and from where.</summary>
    private void AnnounceStroke(Creature foe, CreatureBody body, float secondsLeft)
    {
        if (secondsLeft > AimWarning.Duration)
            return;
        var from = foe.ProjectileSpawnPosition;
        if ((!HasAim || secondsLeft > StandsStill) && FindTarget(foe, from, index: 0, exclude: null) is { BelongsToAPlayer: true, body: { } target } hero)
            (meant, aim) = (hero, target.CenterPointPosition);
        else if (!HasAim) // else it strikes where he was last seen
            return;

        aimedAt = Clock.Time;
        if (DoesFeat)
            GatherStorm();
        else if (body.puppet is { } puppet)
            AimWarning.Show(puppet.Object, look.WorldBounds.Centre, aim, secondsLeft); // he has lifted it over his head
    }

    /// <summary>Players see where.</summary>
    private bool HasAim => Clock.Time - aimedAt <= HeardWithin;

    /// <summary>The cast is heard, whether or not there is anybody to strike.</summary>
    protected override bool Launch(SeedFactory chance)
    {
        if (creature is not { creatureStruct.AlterantTracker: { } tracker } caster)
            return false;
        var from = caster.ProjectileSpawnPosition;
        if ((HasAim ? meant : FindTarget(caster, from, index: 0, exclude: null)) is not { } first || !first.body.Exists())
        {
            ShowRelease(default);
            return true;
        }

        ShowRelease((HasAim ? aim : first.body.CenterPointPosition) - from);
        var firstBolt = Strike(this, null, from, first, tracker, chance, HasAim ? aim : null);
        if (!IsRemote(caster) && !tracker.LaunchExtraProjectilesRightNow(chance))
            return true;
        if (FindTarget(caster, from, index: 1, exclude: first) is not { } second || !second.body.Exists() || Creature2IsBehindCreature1(from, first, second))
            return true;
        var secondBolt = Strike(this, null, from, second, tracker, chance);
        firstBolt.creatureToExclude = second;
        secondBolt.creatureToExclude = first;
        return true;
    }

    /// <summary>A bolt from a trap.</summary>
    public static void Strike(Trap trap, Creature target, SeedFactory chance)
    {
        if (trap.trapStruct is { } record && target.body.Exists())
            Strike(null, trap, trap.projectileSpawnPoint?.Position ?? trap.Object.Position, target, record.AlterantTracker, chance);
    }

    private static LightningBoltGroup Strike(Weapon? weapon, Trap? trap, Vector2 from, Creature target, AlterantTracker tracker, SeedFactory chance, Vector2? aim = null)
    {
        var state = weapon?.creature is { } caster ? CreatureState.AffectCreature(db.creatureState_castLightning, caster, duration: -1f) : null;
        int seed = chance.GetRandomInt(0, Seeds);
        return LightningBoltGroup.CreateLightningBoltGroup(
            state, weapon, from, target.body!.eyePoint, seed, trap, null, tracker.projectileSize, DamageSource.Generic, aim);
    }

    private static bool IsRemote(Creature caster) => device.isOnline && !caster.IsControlledByDevice;

    private static Creature? FindTarget(Creature caster, Vector2 from, int index, Creature? exclude) => IsRemote(caster)
        ? caster.GetAimTarget_Creature(index, targetMustBeInFront: true, requiresLineOfSight: true)
        : Get.NearestCreature(
            caster, from, caster.OpposingFaction, mustBeInFront: true, requiresLineOfSight: true, exclude, excludeKittens: true, CreatureList.Auto,
            checkUiObstruction: index == 0);

    /// <summary>The stroke would pass through the first one.</summary>
    public static bool Creature2IsBehindCreature1(Vector2 from, Creature? first, Creature? second)
    {
        if (!first.Exists() || !second.Exists() || second.body is not { } body)
            return false;
        foreach (var hit in Physics.LineCast(from, body.CenterPointPosition, Layer.Creature_Bitmask))
        {
            if (hit.Collider.Creature == first)
                return true;
        }

        return false;
    }
}
