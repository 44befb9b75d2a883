namespace Cindervale;

/// <summary>Takes whoever swings it to one of his foes. Where it will take a foe is seen before; see <see cref="LeapWarning"/>.</summary>
public sealed partial class Katana : MeleeWeapon
{
    /// <summary>How far it leaps, in units.</summary>
    public const float Radius = 5.5f;

    private const float PositionOffset = 0.55f; // units; half the distance at which one lands beside a foe
    private const float FlyerOffset = -0.333f; // their middle hangs higher
    private const float MayTouch = 0.15f; // units; walls push out whoever is no deeper in them
    private const float AboveOrBelow = 1f; // units to the side, at most
    private const float FallsBy = 1.2f; // units, until he could leap again
    private const float BesideFoe = 0.4f; // units: he would stand before whoever burns there, and see nothing of it
    private const float Past = 0.9f; // units, of a hero's figure: at first it is seen beyond his foe, who is free to look at
    private const int Sparks = 25;
    private const int TeleportSparks = 14;
    private const float RemembersSide = 0.3f; // seconds, if his leap is put off
    private const float LoudnessOfWarning = 0.5f, PitchOfWarning = 1.4f;

    private bool teleportWestSide;
    private readonly Timer announcing = new();
    private float announcedSide; // of the hero at whom a foe will leap: -1 west, 1 east, 0 while nothing is announced
    private Creature? victim; // once he has flashed
    private float leastHeight; // to which he leaps at that one

    public override bool StandingOnEnemyIsConsideredInRangeForAttacking => true;

    /// <summary>It leaps up and down as well.</summary>
    protected override float WayLeft(Vector2 way, float step) => way.Length() - step;

    public override void OnAttacked()
    {
        if (CutThrough())
            return;
        base.OnAttacked();
        if (creature is { BelongsToAPlayer: true } && CreatureBody is { katana_teleportedThisFrame: true } body)
            body.motion.SlidePast(Past); // once it has struck
    }

    public override void OnMeleeWeaponStartedSwinging()
    {
        LeapToFoe();
        if (creature is { ai: var ai })
            ai.teleportBehindPlayerWithKatana = !ai.teleportBehindPlayerWithKatana;
    }

    public override void OnParentCreatureBecameStunned()
    {
        base.OnParentCreatureBecameStunned();
        isSheathing = seesCut = false;
    }

    public override void ResetToDefaultState()
    {
        base.ResetToDefaultState();
        isSheathing = seesCut = false;
    }

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder)
    {
        creature?.ai.teleportBehindPlayerWithKatana = false;
        base.OnHitShield(hitPoint, shieldHolder);
    }

    public override void OnWeaponUpdate()
    {
        base.OnWeaponUpdate();
        if (creature is { creatureStruct.factionID: FactionID.Dark, ai: var ai, body: { } body } foe && !AnnounceCut(foe, body))
            AnnounceLeap(foe, body, ai);
    }

    /// <summary>He keeps to the side that he has shown: whoever turns there meets him with his shield.</summary>
    private void AnnounceLeap(Creature foe, CreatureBody body, CreatureAI ai)
    {
        float left = body.tell is { IsBurning: true } ? ai.SecondsUntilBlow : float.PositiveInfinity;
        if (left > LeapWarning.Duration || FindNearest(foe, body) is not { body: { } targetBody } target)
        {
            if (!announcing.IsRunning)
                announcedSide = 0f;
            return;
        }

        announcing.SetNewDuration(RemembersSide);
        var point = PointAt(target, targetBody);
        if (announcedSide == 0f)
        {
            announcedSide = SideOf(targetBody, ai);
            if (!HasRoomAt(body, point.PlusX(2f * PositionOffset * announcedSide)))
                announcedSide = -announcedSide;
            row.equipSound?.PlaySofter(LoudnessOfWarning, PitchOfWarning);
        }

        bool hasFlashed = body.tell is { HasFlashed: true };
        if (hasFlashed)
            point = HoldHeight(target, point);
        (victim, leastHeight) = (hasFlashed ? target : null, point.Y);
        if (FindPlaceBeside(targetBody, body, point) is { } place)
            LeapWarning.Show(body, place, targetBody, left);
    }

    /// <summary>From the flash on he follows nobody down: whoever falls away is gone when the blow comes where it was shown.</summary>
    private Vector2 HoldHeight(Creature target, Vector2 point) => target == victim ? point with { Y = MathF.Max(point.Y, leastHeight) } : point;

    private static float SideOf(CreatureBody target, CreatureAI ai) => target.IsFacingWest != ai.teleportBehindPlayerWithKatana ? -1f : 1f;

    private static Vector2 PointAt(Creature target, CreatureBody body)
    {
        var point = target.IsBoss ? body.CenterPointPosition : body.BottomPointPosition;
        return target.IsZavivu ? point.PlusY(FlyerOffset) : point;
    }

    private void LeapToFoe()
    {
        if (creature is not { } wielder || CreatureBody is not { } body)
            return;
        var from = body.BottomPointPosition;
        bool isLedByAI = wielder.ai.Enabled;
        if ((isLedByAI ? FindNearest(wielder, body) : hunterMarkAoeModule?.TakeTarget()) is not { body: { IsAway: false } targetBody } target)
            return;
        var point = PointAt(target, targetBody);
        float offset;
        if (isLedByAI && announcedSide != 0f)
        {
            if (FindPlaceBeside(targetBody, body, HoldHeight(target, point)) is { } shown)
                DoKatanaTeleport(wielder, shown, point.X);
            (announcedSide, victim) = (0f, null);
            return;
        }

        if (isLedByAI)
        {
            offset = PositionOffset * SideOf(targetBody, wielder.ai);
        }
        else if (wielder.player.Exists() && !target.IsBoss && target is not { IsElite: true, body.tell.Threatens: true }) // nobody gets past his blow
        {
            offset = teleportWestSide ? -PositionOffset : PositionOffset;
            teleportWestSide = !teleportWestSide;
        }
        else
        {
            offset = from.X < point.X ? -PositionOffset : PositionOffset;
        }

        if (FindPlace(target, wielder, body, point, offset) is { } place)
            DoKatanaTeleport(wielder, place, point.X);
    }

    /// <summary>
    /// On the side that he has shown, however his victim moves meanwhile: where there is less room he comes closer, but never to the other side, where no shield is.
    /// Nor does he leap past a shield that is held towards him, nor from above or below past any: there it stops him.
    /// </summary>
    private Vector2? FindPlaceBeside(CreatureBody target, CreatureBody body, Vector2 point)
    {
        float x = body.CenterPointPosition.X;
        bool isShielded = target.creature.CurrentShield is { IsRaised: true } && (target.IsFacingX(x) || MathF.Abs(x - target.CenterPointPosition.X) < AboveOrBelow);
        float side = !isShielded ? announcedSide : target.IsFacingWest ? -1f : 1f;
        foreach (float share in (ReadOnlySpan<float>)[1f, 0.75f, 0.5f, 0.25f, 0.02f])
        {
            var place = point.PlusX(2f * PositionOffset * side * share);
            if (HasRoomAt(body, place))
                return place;
        }

        return null;
    }

    private static bool HasRoomAt(CreatureBody body, Vector2 feet) => HasRoom(BoundsAt(body, feet));

    private static Box BoundsAt(CreatureBody body, Vector2 feet)
    {
        var way = feet - body.BottomPointPosition;
        return new Box(body.ColliderBounds.Min + way, body.ColliderBounds.Max + way);
    }

    private static bool HasRoom(in Box bounds) => !Physics.InBox(bounds.Enlarged(-MayTouch), Layer.Block_Bitmask, triggers: false).Any;

    /// <summary>
    /// On the other side if there is no room: nobody leaves in the middle of a fight, nor lands in a wall. A hero's blade takes the side that no trap ever reaches, and where
    /// no other foe is about to strike, else the one that none reaches soon; if both hurt at once, it strikes from where he is.
    /// </summary>
    private static Vector2? FindPlace(Creature target, Creature wielder, CreatureBody body, Vector2 point, float offset)
    {
        var (best, least) = ((Vector2?)null, 2);
        foreach (float side in (ReadOnlySpan<float>)[offset, -offset, 0f])
        {
            var place = point.PlusX(2f * side);
            var bounds = BoundsAt(body, place);
            if (wielder.BelongsToAPlayer && game.dungeonRoom.LeadsOut(place) || !HasRoom(bounds))
                continue;
            if (!wielder.BelongsToAPlayer)
                return place;
            int danger = Math.Max(DangerAt(wielder, bounds), SomebodyBurnsAt(bounds, target) ? 1 : 0);
            if (danger < least)
                (best, least) = (place, danger);
            if (least == 0 || side == -offset && best != null)
                break;
        }

        return best;
    }

    /// <summary>0 where no trap ever gets, 1 where one does, 2 where it hurts before he could step aside. In the air, he falls meanwhile.</summary>
    private static int DangerAt(Creature hero, in Box bounds)
    {
        var feet = new Vector2(bounds.Centre.X, bounds.Min.Y);
        float fall = Physics.LineCast(feet, feet.PlusY(-FallsBy), Layer.Block_Bitmask).First is { } floor ? feet.Y - floor.Point.Y : FallsBy;
        var all = new Box(bounds.Min.PlusY(-fall), bounds.Max);
        return game.dungeonRoom.WillSoonHurt(hero, all) ? 2 : game.dungeonRoom.Endangers(all) ? 1 : 0;
    }

    private static bool SomebodyBurnsAt(in Box bounds, Creature besides)
    {
        foreach (var collider in Physics.InBox(bounds.Enlarged(BesideFoe), Layer.Creature_Bitmask))
        {
            if (collider.Creature is { body.tell.IsBurning: true } other && other != besides)
                return true;
        }

        return false;
    }

    private static Creature? FindNearest(Creature wielder, CreatureBody body)
    {
        Creature? nearest = null;
        float smallest = float.PositiveInfinity;
        var centre = body.CenterPointPosition;
        var opposing = wielder.OpposingFaction;
        foreach (var collider in Physics.InCircle(centre, Katana.Radius, Layer.Creature_Bitmask))
        {
            if (collider.Creature is not { creatureStruct: { IsAlive: true, isGuardingKitten: false } record, body: { } otherBody } other || other == wielder ||
                record.factionID != opposing?.id || record.tagID == TagID.LockedAreaKitten)
            {
                continue;
            }

            float distance = Vector2.DistanceSquared(centre, otherBody.CenterPointPosition);
            if (distance < smallest)
                (nearest, smallest) = (other, distance);
        }

        return nearest;
    }

    /// <param name="creature">Who leaps.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="facePositionX">Where he looks then.</param>
    public static void DoKatanaTeleport(Creature creature, Vector2 to, float facePositionX)
    {
        if (creature.body is not { } body || !body.Exists())
            return;
        if (creature.IsControlledByDevice)
            Others.Hear(Network.message_makeCreatureDoKatanaTeleport, new(creature.NetID, to, to.X < facePositionX));
        if (creature.CurrentWeapon is MeleeWeapon blade)
            blade.trail.Clear();
        if (creature.BelongsToAPlayer)
            body.spinner.Spin(behindBlade: true);
        game.particles["katanaTeleport"].Emit(TeleportSparks, body.CenterPointPosition);
        game.particles["meleeWeaponHitBlockParticles"].Emit(Sparks, body.CenterPointPosition);
        var from = body.Object.Position;
        body.Object.Position = to;
        body.glider.Arrive(); // the blade hangs on the figure
        body.FacePositionXImmediately(facePositionX);
        body.thisRigidbody.Velocity = Vector2.Zero;
        game.particles["katanaTeleport"].Emit(TeleportSparks, body.CenterPointPosition);
        TeleportTrail.Show(body, to - from);
        body.katana_teleportedThisFrame = true;
        body.katana_facePositionX = facePositionX;
    }
}
