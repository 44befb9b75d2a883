namespace Cindervale;

// A hero's heavy blow breaks up a pack: whoever is struck flies into the next one, and all who stand behind go down, one after the other. So does what is left of the slain.
// Nobody is harmed by it, nor thrown into a trap, a heap, or a pit out of which no single leap leads.
public sealed partial class CreatureBody
{
    internal const float HeavyImpact = 0.5f; // as of a weapon: from there on, each blow does it, and not only one that throws him back anyway
    internal const float LastOfRow = 1.9f; // times that of the weapon
    private const float ReachOfImpact = 5f, FarthestInPack = 4.5f; // units for each of it, and at most
    private const float Farthest = 5f, ImpactOfSight = 0.3f; // units, and as of a weapon: so far behind the slain one starts back
    private const float HeightOfPack = 1.7f; // units, up or down
    private const float InHeap = 0.6f; // units: they stand in one place
    private const float ShareOfReach = 0.75f; // as far they fly
    private const float OneStep = 1.1f; // units: no farther flies whom a hero fights, or he would lose him before the last blow
    private const float WayOfBroken = 2.4f; // units: farther only if something breaks off him, through whoever stands there
    private const float SpeedOfFlung = 7.5f; // units a second: so the next one falls as he is reached
    private const float DeepestFall = 4.5f; // units: from there one leap leads back
    private const float AirAroundFallen = 2f; // units, from middle to middle
    private const float RoomBeforeWall = 0.6f, BehindHero = 2f; // units
    private const float WellInPicture = 0.7f; // units from its edge
    private const float FallsOnSpot = 2.4f; // units a second, up
    private const float FurtherInHeap = 0.2f; // times that way, for each who was struck with him and was nearer to the blow
    private const float LiesFor = 0.8f, StandsAtLeastFor = 3f; // seconds: nobody only falls
    private const float StruckItself = 0.4f; // seconds: by the same blow, and one sees how that throws him
    private const float LeavesFloorIn = 0.1f, LateBy = 0.15f; // seconds
    private const float PitchOfFall = 0.7f;

    private const float BombUp = 3.2f; // units a second: it is down again before it swells
    private const float ClearOfAll = 2f, BombBehindHero = 4f; // units: he can still step back from the wall
    private static readonly float[] waysOfBomb = [2.6f, 3.4f, 4.2f]; // units

    private static readonly float[] flungUp = [4.8f, 7.6f], offWallUp = [8f, 6.5f]; // units a second: an arc that one sees, or one over a step; and over a head

    private float flungAt = float.PositiveInfinity, lastFlungAt = float.NegativeInfinity; // game time
    private float comesDownAt = float.PositiveInfinity; // likewise
    private Vector2 flungTo; // its middle there
    private float wayToFly; // units, to the west if negative
    private bool isSwept; // whatever has struck it before

    /// <summary>A hero's blow has thrown or slain it.</summary>
    /// <param name="fromX">Where it came from.</param>
    /// <param name="impact">As of a weapon: an axe clears a space, a katana only parts two.</param>
    /// <param name="stop">Seconds for which it stands still first.</param>
    /// <param name="reels">The blow throws it itself: other heavy ones only those behind it.</param>
    /// <param name="isLast">It has slain him, and he flies into them himself: see <see cref="LastFlight"/>.</param>
    internal void FlyIntoPack(float fromX, float impact, float stop, bool reels = false, bool isLast = false)
    {
        if (profile.IsFlyer)
            return;
        var from = CenterPointPosition;
        float side = from.X < fromX ? -1f : 1f, reach = isLast ? LastFlight.Farthest : Math.Clamp(ReachOfImpact * impact, HasJustBroken ? WayOfBroken / ShareOfReach : 0f, FarthestInPack), speed = isLast ? LastFlight.Speed : SpeedOfFlung;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend.body is not { CanBeFlung: true, IsAboutToFly: false } other)
                continue;
            var way = other.CenterPointPosition - from;
            float ahead = way.X * side;
            if (ahead < (isLast ? -Farthest : -InHeap) || ahead > reach || MathF.Abs(way.Y) > HeightOfPack || Physics.LineCast(from, other.CenterPointPosition, Layer.Block_Bitmask).Any)
                continue;
            if (ahead < -InHeap || !other.MayBeFlung)
            {
                if (isLast && !other.IsFlung)
                    other.motion.Recoil(from.X, ImpactOfSight, "startles");
                continue;
            }

            other.FlyIn(stop + MathF.Max(ahead, 0f) / speed, side * MathF.Min(reach, FarthestInPack) * ShareOfReach);
        }

        if (reels && (HasJustBroken || Clock.Time - lastFlungAt > StandsAtLeastFor))
            FlyIn(stop, side * (creature.ai.IsOpponent ? MathF.Min(reach * ShareOfReach, HasJustBroken ? WayOfBroken : OneStep) : reach * ShareOfReach));
    }

    /// <summary>One of the great falls beside it.</summary>
    /// <param name="seconds">Until it feels that.</param>
    /// <param name="way">Units, to the west if negative.</param>
    internal void BeSweptAway(float seconds, float way)
    {
        isSwept = true; // if he then still can be
        FlyIn(seconds, way);
    }

    /// <summary>What bursts after its death flies through everybody to where nobody stands, or as near to that as there is floor. A wall throws it back, far behind whoever has slain it.</summary>
    /// <param name="slainFrom">X of that one.</param>
    /// <returns>Units a second; null if there is no room.</returns>
    internal Vector2? FindThrowClearOfAll(float slainFrom)
    {
        float away = CenterPointPosition.X - slainFrom, side = MathF.Sign(away);
        Vector2? best = null;
        float mostAir = 0f;
        foreach (float way in waysOfBomb)
        {
            if (Throw(side * way) is not { } thrown || thrown.Air <= mostAir)
                continue;
            (best, mostAir) = (thrown.Velocity, thrown.Air);
            if (mostAir >= ClearOfAll)
                break;
        }

        return best ?? Throw(-away - side * BombBehindHero)?.Velocity;

        (Vector2 Velocity, float Air)? Throw(float way)
        {
            var velocity = new Vector2(way * Physics.Gravity / (2f * BombUp), BombUp);
            return FindSafeLanding(velocity, MathF.Abs(way), ColliderBounds.Min.Y - DeepestFall) is { } landing ? (velocity, AirAround(landing)) : null;
        }
    }

    /// <summary>Units to the next of the living.</summary>
    private float AirAround(Vector2 place)
    {
        float air = float.PositiveInfinity;
        foreach (var faction in (ReadOnlySpan<Faction>)[db.faction_light, db.faction_dark])
        {
            foreach (var one in faction.CreaturesInFight)
            {
                if (one != creature && one.Exists() && one.body is { CreatureStruct.IsAlive: true } other)
                    air = MathF.Min(air, Vector2.Distance(other.CenterPointPosition, place));
            }
        }

        return air;
    }

    /// <summary>Whatever else strikes him on his way, he flies on.</summary>
    internal bool IsFlung => !float.IsPositiveInfinity(comesDownAt);

    private bool IsAboutToFly => !float.IsPositiveInfinity(flungAt);

    private bool MayBeFlung => CanBeFlung && !IsAboutToFly && Clock.Time - lastFlungAt > StandsAtLeastFor;

    /// <summary>Neither one of the great, nor whoever strikes in a moment, or leaps.</summary>
    private bool CanBeFlung => (KeepsDistance || profile.IsFlyer && IsFoe) && CreatureStruct.IsAlive && !IsGreat && !IsDoingBloatSequence && !creature.ai.Flies
        && tell is not { Threatens: true } && !creature.ai.IsCommitted && creature.CurrentWeapon is not Flail { IsOnItsWay: true } && creature.Template is not { usesAI: false };

    private void FlyIn(float seconds, float way) => (flungAt, wayToFly) = (Clock.Time + seconds, way);

    private void BeFlung()
    {
        if (pendingMovementDirection != Direction.None && Clock.Time - lastFlungAt < LiesFor && isGrounded && motion.IsOffHisFeet)
            motion.HurryToHisFeet(); // nobody walks on his back
        if (Clock.Time >= comesDownAt || IsFlung && isGrounded && Clock.Time - lastFlungAt > LeavesFloorIn)
            LandOnBack();
        if (Clock.Time < flungAt)
            return;
        flungAt = float.PositiveInfinity;
        bool hasReeled = Clock.Time - reeledAt < LiesFor, fliesAnyway = hasReeled || isSwept;
        isSwept = false;
        if (!CanBeFlung || !fliesAnyway && Clock.Time - struckAt < StruckItself)
            return;
        lastFlungAt = Clock.Time;
        float side = MathF.Sign(wayToFly);
        game.EmitDustClouds(Object.Position, this);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfFall);
        motion.Recoil(Object.Position.X - side, impact: 0f, profile.IsFlyer ? "tumbles" : "bowledOver");
        wayToFly *= 1f + FurtherInHeap * motion.PlaceInHeap;
        if (!hasReeled) // or he has lost his turn by it already, and owes an answer
            creature.ai.BeBowledOver(LiesFor);
        if (creature.IsControlledByDevice)
            Fly(side);
    }

    /// <summary>As far as there is a safe floor that one sees, perhaps on a step or below an edge. Else a wall throws him back over the hero's head, or he falls where he stands.</summary>
    private void Fly(float side)
    {
        ground = 0f;
        if (!FliesTo(side, MathF.Abs(wayToFly), flungUp) && !ComesOffWall(side) && isGrounded)
            Hop(new Vector2(0f, FallsOnSpot));
    }

    private bool ComesOffWall(float side)
    {
        var own = ColliderBounds;
        float back = own.Centre.X + side * own.Width * 0.5f;
        if (Clock.Time - reeledAt > LiesFor || !IsWallBeside(own, back + side * RoomBeforeWall) || creature.Slayer?.body is not { } hero || !hero.Exists()
            || !FliesTo(-side, MathF.Max(0f, (own.Centre.X - hero.CenterPointPosition.X) * side) + BehindHero, offWallUp))
        {
            return false;
        }

        game.particles.Play("wallIsStruck", own.Centre with { X = back });
        if (!Passes(hero.MainCreatureCollider.thisCollider))
            SlipPast(hero);
        return true;
    }

    /// <summary>Rather to where nobody else stands or comes down.</summary>
    /// <param name="wished">Units.</param>
    private bool FliesTo(float side, float wished, float[] speedsUp)
    {
        (Vector2 Velocity, Vector2 Landing, float Seconds)? best = null;
        foreach (float up in speedsUp)
        {
            foreach (float share in (ReadOnlySpan<float>)[1f, 0.75f, 0.5f, 1.4f])
            {
                float way = wished * share;
                var velocity = new Vector2(side * way * Physics.Gravity / (2f * up), up);
                if (FindFlight(velocity, way) is not { } flight)
                    continue;
                if (!HasAirAt(flight.Landing))
                {
                    best ??= (velocity, flight.Landing, flight.Seconds);
                    continue;
                }

                FlyOff(velocity, flight.Landing, flight.Seconds);
                return true;
            }
        }

        if (best is not { } crowded)
            return false;
        FlyOff(crowded.Velocity, crowded.Landing, crowded.Seconds);
        return true;
    }

    private void FlyOff(Vector2 velocity, Vector2 landing, float seconds)
    {
        Hop(velocity);
        motion.TurnOverIn(seconds);
        (flungTo, comesDownAt) = (landing, Clock.Time + seconds + LateBy);
    }

    private bool HasAirAt(Vector2 landing)
    {
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(landing, new(2f * (AirAroundFallen + FarthestInPack)))))
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, body: { IsAboutToFly: false } other } && other.Exists()
                && Vector2.Distance(friend.ai.Landing ?? (other.IsFlung ? other.flungTo : other.CenterPointPosition), landing) < AirAroundFallen)
            {
                return false;
            }
        }

        return true;
    }

    private void LandOnBack()
    {
        comesDownAt = float.PositiveInfinity;
        if (profile.IsFlyer)
            return; // it has only tumbled through the air
        motion.ComeDownOnBack();
        game.EmitDustClouds(Object.Position, this);
        db.landingSoundProfile.PlaySofter(loudness: 1f, PitchOfFall);
    }

    /// <returns>Null if there is no such place.</returns>
    private (Vector2 Landing, float Seconds)? FindFlight(Vector2 velocity, float way)
    {
        var own = ColliderBounds;
        if (profile.IsFlyer)
            return Moved(own, new Vector2(MathF.CopySign(way, velocity.X), 0f)) is var there && game.dungeonRoom.FindTrapInWay(there) == null ? (there.Centre, 0f) : null;
        float lowest = isGrounded ? own.Min.Y - DeepestFall : float.NegativeInfinity; // whoever is in the air falls anyway
        return FindSafeLanding(velocity, way, lowest) is { } landing && !creature.ai.IsFull(landing) && (!FigureIsSeen || Camera.AnyShows(landing, Object.Layer, -WellInPicture))
            ? (landing, (landing.X - own.Centre.X) / velocity.X) : null;
    }
}
