namespace Cindervale;

// What is lobbed at a target, or a few steps ahead if there is none.

public sealed partial class GrenadeWeapon : RangedWeapon
{
    private const float AccuracyRange = 1f; // units by which a throw may miss, along each axis
    private const float AngularVelocityRange = 800f; // degrees a second

    // Seconds.
    private const float ShortestFlight = 0.65f;
    private const float LongestFlight = 1.25f;
    private const float GainOfFalling = 0.3f;

    private const float Deep = 1.5f; // units
    private const float FarFromHand = 2f;
    private const int StepsOfArc = 8;

    // Of heroes: units.
    private const float ClearOfOwner = Projectile.GrenadeExplosionRadius + 0.95f;
    private const float BehindTarget = 1.3f;
    private const float SteepestArc = 0.4f; // height for each unit ahead: what his arm draws would else lie behind his back

    // Of foes: units.
    private const float SameSpot = 0.3f;
    private const float RollsOn = 0.8f; // after it has come down, or back from whom it strikes
    private const float DeepestFall = 9f;
    private const float BeforeHim = 0.6f; // it bursts there, thrown by one of the great at arm's length
    private const float StepsAside = 0.7f; // whoever stands there, until it has passed him
    private static readonly float[] besideTarget = [0f, 0.6f, -0.6f, 1.2f, -1.2f, 1.6f, -1.6f]; // he is still in the blast

    private Vector2? spot;
    private Vector2 spotFor;
    private float spotFoundAt = float.NegativeInfinity; // game time

    /// <summary>Seconds from his last throw to its burst.</summary>
    internal float Fuse { get; private set; }

    public override bool CanHopAndAttack =>
        CreatureBody is { } body && WeaponStruct != null && (!body.requests.attackIsDown_forHoldToAttackOption || FakeProjectileIsFullSize);

    public override void EnableAppropriateElementContainer()
    {
        base.EnableAppropriateElementContainer();
        if (ProjectileTemplate is { } template && Magic.Dye is { } dye)
            Projectile_Grenade.PrepareBurst(template.projectileID, WeaponStruct?.ParentCreatureStruct is { factionID: FactionID.Light }, dye);
    }

    protected override bool Launch(SeedFactory chance)
    {
        if (creature is not { } wielder || ProjectileTemplate is not { } template || Projectile.CreateProjectile(this, template, chance) is not { } grenade)
            return false;
        var from = grenade.spawnPosition = grenade.Object.Position;
        var to = Ahead(wielder, from);
        if (TargetOf(wielder, index: 0) is { } target)
        {
            grenade.targetCreature = target;
            to = target.body!.CenterPointPosition;
        }

        spotFoundAt = float.NegativeInfinity; // friends may have moved since the last look
        Vector2 miss = new(chance.GetRandomFloat(-AccuracyRange, AccuracyRange), chance.GetRandomFloat(-AccuracyRange, AccuracyRange));
        if (wielder.Faction is { IsDark: true } && FindSpot(wielder, to) is { } place)
            to = SparesFriends(wielder, from, place + miss) && FindTime(from, place + miss, template) != null ? place + miss : place;
        else if (ClearOf(wielder, to, to + miss) is var clear && (grenade.targetCreature == null || FindTime(from, clear, template) != null))
            to = clear;
        float time = FindTime(from, to, template) ?? FlightTime(from, to, template.durationPerDistanceBlock);
        Fuse = template.maxTimeAlive;
        if (!StrikesAtArmsLength || !SendStraight(wielder, grenade.targetCreature, grenade, SpeedAtArmsLength)) // others have found a spot that spares them
            grenade.Velocity = Game.GetDesiredVelocity(from, to, time);
        else if (IsOfGreatOne && grenade is Projectile_Grenade bomb)
            bomb.BurstAtArmsLength(Fuse = (Vector2.Distance(from, to) - BeforeHim) / SpeedAtArmsLength);
        var way = grenade.Velocity;
        ShowRelease(way with { Y = MathF.Min(way.Y, MathF.Abs(way.X) * SteepestArc) });
        grenade.Spin = chance.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        if (grenade.targetCreature?.body is { profile.IsFlyer: true } && MathF.Abs(to.X - from.X) > FarFromHand)
            grenade.destroyTimer.SetNewDuration(time); // it would only fall past it
        if (ShouldLaunchExtraProjectilesRightNow && LaunchBeside(grenade, MultishotAngle, chance) is { } extra)
            extra.Spin = chance.GetRandomFloat(-AngularVelocityRange, AngularVelocityRange);
        return true;
    }

    /// <summary>
    /// Where a hero's bomb comes down at somebody beside him: behind that one, but near enough to reach him, so that its owner stands outside of the blast.
    /// </summary>
    private static Vector2 ClearOf(Creature thrower, Vector2 target, Vector2 place)
    {
        float ahead = thrower.body is { IsFacingWest: true } ? -1f : 1f, from = thrower.body!.CenterPointPosition.X;
        float least = MathF.Min(ClearOfOwner, (target.X - from) * ahead + BehindTarget);
        return place with { X = from + MathF.Max((place.X - from) * ahead, least) * ahead };
    }

    protected override float? FindTime(Vector2 from, Vector2 to, ProjectileProfile template) =>
        ThrownWay.FindTime(from, to, FlightTime(from, to, template.durationPerDistanceBlock), longest: LongestFlight, template.radius);

    protected override bool Arrives(Vector2 from, Vector2 to, ProjectileProfile template) => FindTime(from, to, template) != null;

    /// <summary>Where a foe's bomb reaches his target, but neither a friend nor himself; null if there is no such place.</summary>
    internal Vector2? FindSpot(Creature foe, Vector2 target)
    {
        if (Clock.Time - spotFoundAt < LooksEvery && Vector2.Distance(spotFor, target) < SameSpot)
            return spot;
        (spot, spotFor, spotFoundAt) = (null, target, Clock.Time);
        if (foe.IsElite && Vector2.Distance(foe.body!.CenterPointPosition, target) <= ArmsLength)
            return spot = target; // it bursts before his hand
        var from = foe.ProjectileSpawnPosition;
        foreach (float aside in besideTarget)
        {
            var place = target.PlusX(aside);
            if (aside != 0f && game.HasBlockOnPoint(place) || !SparesFriends(foe, from, place))
                continue;
            spot = place;
            break;
        }

        return spot;
    }

    private bool SparesFriends(Creature foe, Vector2 from, Vector2 to)
    {
        const float Blast = Projectile.GrenadeExplosionRadius + RollsOn;
        if (foe.body!.ColliderBounds.IsWithin(Blast, to) || foe.IsElite && FallsBackOn(foe.body, to, Blast) || ProjectileTemplate is not { } template)
            return false;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (IsFriend(friend) && !(foe.ai.IsDue && RunsFromBombs(friend)) && friend.body!.ColliderBounds.IsWithin(Blast, to))
                return false;
        }

        // Only now: whether there is rock in its way takes far longer.
        float time = FindTime(from, to, template) ?? FlightTime(from, to, template.durationPerDistanceBlock);
        var velocity = Game.GetDesiredVelocity(from, to, time);
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (!IsFriend(friend))
                continue;
            var bounds = friend.body!.ColliderBounds;
            Box inWay = new(bounds.Min.PlusX(-StepsAside), bounds.Max.PlusX(StepsAside));
            for (int i = 1; i < StepsOfArc; i++)
            {
                float seconds = time * i / StepsOfArc;
                if (inWay.IsWithin(template.radius, from + (velocity - new Vector2(0f, Physics.Gravity * seconds * 0.5f)) * seconds))
                    return false; // it would fall at his feet
            }
        }

        return true;

        bool IsFriend(Creature other) => other != foe && other.Exists() && other is { IsAlive: true, body: not null };

        // Somebody always fights beside the hero, or leaps at him: else whoever throws would only watch.
        static bool RunsFromBombs(Creature friend) => friend is { IsIncapacitated: false, body.profile.IsFlyer: false };
    }

    /// <summary>At somebody in the air above him: one of the great throws from elsewhere, and not at his own feet.</summary>
    private static bool FallsBackOn(CreatureBody thrower, Vector2 to, float blast) =>
        Physics.LineCast(to, to.PlusY(-DeepestFall), Layer.Block_Bitmask).First is { } floor && thrower.ColliderBounds.IsWithin(blast, floor.Point);

    /// <summary>Seconds.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock)
    {
        float time = Math.Clamp(Vector2.Distance(from, to) * durationPerDistanceBlock, ShortestFlight, LongestFlight);
        return from.Y - to.Y >= Deep ? time - GainOfFalling : time;
    }
}

public sealed partial class StunBombWeapon : RangedWeapon
{
    // Seconds.
    private const float ExtraTime = 0.5f;
    private const float ShortestFlight = 1f;

    private const float SlowFactor = 1.5f;
    private const float SecondBombFactor = 1.25f;

    // Out of a high arc it would come down on the head of a hero who walks on: so it flies faster than he does.
    private const float Near = 4f; // units
    private const float FasterThanHeroes = 5.5f; // units a second

    private const float Longer = 1.5f; // than usual, over an edge
    private const float Deep = 1.5f; // units

    public override int TotalCreaturesToGetWhenLaunchingExtraProjectiles => 2;
    public override bool CanHopAndAttack => CanHopAndAttack_WithMark();

    protected override bool Launch(SeedFactory chance)
    {
        bool launched = Throw(0, chance);
        return ShouldLaunchExtraProjectilesRightNow && Throw(1, chance) || launched;
    }

    /// <summary>Where nobody is in its reach, it flies a few steps ahead.</summary>
    private bool Throw(int index, SeedFactory chance)
    {
        var template = ProjectileProfile.Get(ProjectileID.StunBomb)!;
        if (creature is not { } wielder || TargetOf(wielder, index) is var target && target == null && index > 0
            || Projectile.CreateProjectile(this, template, chance) is not { } bomb)
        {
            return false;
        }

        var from = bomb.spawnPosition = bomb.Object.Position;
        bomb.targetCreature = target;
        var to = target?.body!.CenterPointPosition ?? Ahead(wielder, from);
        float usual = FlightTime(from, to, template.durationPerDistanceBlock, bomb.ProjectileStruct?.speed ?? ProjectileSpeed.Default, index);
        if (target != null && wielder.BelongsToAPlayer && Vector2.Distance(from, to) is < Near and var distance)
            usual = MathF.Min(usual, distance / FasterThanHeroes);
        if (!SendStraight(wielder, target, bomb, SpeedAtArmsLength))
            bomb.Velocity = Game.GetDesiredVelocity(from, to, FindTime(from, to, usual, template) ?? usual);
        return true;
    }

    protected override float? FindTime(Vector2 from, Vector2 to, ProjectileProfile template) =>
        FindTime(from, to, FlightTime(from, to, template.durationPerDistanceBlock, ProjectileSpeed.Default, index: 0), template);

    protected override bool Arrives(Vector2 from, Vector2 to, ProjectileProfile template) => FindTime(from, to, template) != null;

    /// <summary>Down a shaft it is there before its owner, if he leaps after it.</summary>
    private float? FindTime(Vector2 from, Vector2 to, float usual, ProjectileProfile template)
    {
        float depth = from.Y - to.Y, time = usual;
        if (depth >= Deep)
        {
            float speed = MathF.Max(0f, -(CreatureBody?.thisRigidbody.Velocity.Y ?? 0f));
            time = MathF.Min(usual, (MathF.Sqrt(speed * speed + 2f * Physics.Gravity * depth) - speed) / Physics.Gravity);
        }

        return ThrownWay.FindTime(from, to, time, longest: usual * Longer, template.radius);
    }

    /// <summary>Seconds. The second bomb comes down after the first.</summary>
    public static float FlightTime(Vector2 from, Vector2 to, float durationPerDistanceBlock, ProjectileSpeed speed, int index)
    {
        float time = Vector2.Distance(from, to) * durationPerDistanceBlock + ExtraTime;
        if (speed == ProjectileSpeed.Slow)
            time *= SlowFactor;
        if (index == 1)
            time *= SecondBombFactor;
        return MathF.Max(time, ShortestFlight);
    }
}

/// <summary>The hand is empty until the boomerang is back.</summary>
public sealed partial class BoomerangWeapon : RangedWeapon
{
    private const int Sparks = 7;

    // Units.
    private const float WayIsShownWithin = 3f;
    private const float LengthOfWay = 1.26f; // as it is drawn
    private const float Behind = 0.4f; // whoever it strikes: there it turns
    private const float ShortestWay = 1.3f;
    private const float WidestWay = 1.5f; // of its size as it is drawn
    private const float BeforeHand = 0.3f; // the hero's face stays free

    /// <summary>Out and back.</summary>
    public Slash way = null!;

    private Vector2 struck;
    private bool leavesBelow;
    private bool threwNothing;
    private float pressedAt = float.NegativeInfinity; // game time, while it was on its way back

    public override SceneObject Grip => wrist.Parent!;
    public override bool IsReady => base.IsReady && WeaponStruct is not { waitingForBoomerangToReturn: true };

    /// <summary>Whoever presses while it is still out there may throw as soon as it is back.</summary>
    public override float AttackDelay => threwNothing ? 0f : base.AttackDelay;

    /// <summary>It is back from arm's length before anybody has seen it: so its way shines for a moment, before the hero and whoever it has struck.</summary>
    public void ShowWay(Vector2 place)
    {
        if (Vector2.Distance(Object.Position, place) > WayIsShownWithin)
            return;
        struck = place;
        PlaceWay();
        way.Color = row.LightOf(ElementID, creature);
        way.Show(rises: leavesBelow);
        leavesBelow = !leavesBelow;
    }

    /// <summary>From the hand, which may turn head over heels, to the same place.</summary>
    public override void Late()
    {
        if (way.IsShown)
            PlaceWay();
        if (IsOfGreatOne)
            ShowWheel();
    }

    private void PlaceWay()
    {
        var there = Object.ToLocal(struck);
        float angle = Turn.AngleOf(there), size = MathF.Max(there.Length() + Behind - BeforeHand, ShortestWay) / LengthOfWay;
        way.Object.SetLocalPlacement(Turn.Direction(angle) * BeforeHand, angle, new Vector2(size, MathF.Min(size, WidestWay)));
    }

    public override bool CanHopAndAttack => CreatureBody is { } body &&
        (!body.requests.attackIsDown_forHoldToAttackOption
            || WeaponStruct is { waitingForBoomerangToReturn: false, timer_holdToAttackOption_cooldown.IsDone: true });

    /// <summary>A hero whose hand is empty calls it back: no press of his is without an answer.</summary>
    public override void OnAttackIsDown(out bool attacked, out bool sendNetworkActionState)
    {
        if (creature is { BelongsToAPlayer: true } && CreatureBody is { requests.attackIsDown_LEGIT: true } body && Thrown is { } thrown)
        {
            attacked = sendNetworkActionState = false;
            if (thrown.ProjectileStruct is { IsReturningToOwner: true })
                pressedAt = Clock.Time;
            MakeCreatureHop();
            if (!body.motion.Plays(Blow.motion)) // first one sees him throw
                HoldOutHand();
            thrown.BeCalledBack();
            return;
        }

        base.OnAttackIsDown(out attacked, out sendNetworkActionState);
    }

    /// <summary>Until it is there. Whoever presses again and again would never be seen to do it if each press began it anew.</summary>
    internal void HoldOutHand()
    {
        const string Motion = "callsBack";
        if (CreatureBody is { motion: var motion } && !motion.Plays(Motion))
            motion.Play(Motion);
    }

    /// <summary>It is felt in the hand; and whoever has asked for it just before throws it at once.</summary>
    /// <param name="way">In which it came.</param>
    internal void Catch(Vector2 way)
    {
        const float Kick = 0.12f, Remembers = 0.35f; // units; seconds
        if (CreatureBody is not { } body)
            return;
        body.motion.Play("catches");
        GoOnWithRow(); // however far it has flown: out of the catch comes the next throw
        game.FeelBlow(creature, new Vector2(MathF.Sign(way.X) * Kick, 0f));
        body.attackAgain |= Clock.Time < pressedAt + Remembers;
        pressedAt = float.NegativeInfinity;
    }

    private Projectile_Boomerang? Thrown => WeaponStruct is { waitingForBoomerangToReturn: true } record
        ? game.currentGameStruct.netIDDatabase.GetProjectileStruct(record.waitingForBoomerangToReturn_projectileNetID)?.projectile as Projectile_Boomerang : null;

    protected override bool Launch(SeedFactory chance)
    {
        RestoreBoomerangIfNeeded();
        threwNothing = true;
        if (WeaponStruct is not { waitingForBoomerangToReturn: false } item || creature is not { } wielder ||
            Projectile.CreateProjectile(this, ProjectileTemplate, chance) is not { ProjectileStruct: { } record } boomerang)
        {
            return false;
        }

        threwNothing = false;
        boomerang.boomerang_multishot = ShouldLaunchExtraProjectilesRightNow;
        record.parentWeaponNetID = item.netID;
        var from = boomerang.spawnPosition = boomerang.Object.Position;
        item.SetWaitingForBoomerangToReturn_True(record.netID);
        game.particles[item.elementID == ElementID.Poison ? "boomerangReceiveParticlesGreen" : "boomerangReceiveParticlesBlue"].Emit(Sparks, from);
        record.boomerang_spawnPosition = from;
        record.boomerang_projectileState = BoomerangProjectileState.GoingToTarget;

        var aim = Ahead(wielder, from);
        SceneObject? point = null;
        if (previousNearestCreature is { body: { } body } target && body.Exists())
        {
            boomerang.targetCreature = target;
            record.boomerang_targetCreatureNetID = target.NetID;
            point = body.GetCenterPoint(snapToCenterBounds: true);
            aim = body.CenterPointPosition;
        }

        BoomerangTrack.CreateBoomerangTrack(from, point, aim, boomerang);
        if (IsOfGreatOne && wielder.ai.WayOfBlow == WayOfTheGreat.Row && boomerang is Projectile_Boomerang high)
            high.RiseHigh();
        if (wielder.BelongsToAPlayer && boomerang is Projectile_Boomerang thrown) // a foe who comes too near stands there without his
            thrown.TurnIfItHasStruck();
        return true;
    }

    protected override void _OnAttacked() => ScaleFakeProjectileToZero();
    protected override void ___OnBecameEquipped() => RestoreBoomerangIfNeeded();

    public override void RestoreBoomerangIfNeeded()
    {
        if (WeaponStruct is { waitingForBoomerangToReturn: true } record)
        {
            if (record.waitingForBoomerangToReturn_projectileNetID is { HasValue: true } netID
                && game.currentGameStruct.netIDDatabase.GetProjectileStruct(netID) != null)
            {
                ScaleFakeProjectileToZero();
                return;
            }

            record.SetWaitingForBoomerangToReturn_False();
        }

        RestoreFakeProjectileScale();
    }
}
