namespace Cindervale;

// Foes walk through each other, but nobody is thrown into a friend: as he is seen to reach the next one, that one stumbles back with him and takes along whoever stands behind,
// until the row is packed against a wall or an edge. Then he comes off them as he would off the wall. Nobody is harmed by it, and nobody falls anywhere.
public sealed partial class CreatureBody
{
    private const float ShovesFor = 0.4f; // seconds after a blow: then he stands again
    private const float AirInRow = 0.6f, AirOfGreatInRow = 0.35f; // units between two who are driven together; more beside each of the great
    private const float WiderThanBody = 0.25f; // units on each side: a figure with all that it holds
    private const float StepsClearBy = 0.3f; // units more, as far as there is room
    private const float FarthestShove = 2.5f, FarthestOfStriker = 0.4f; // units; his blow still reaches whom it is meant for
    private const float ComesOffBy = 0.4f, FliesOffWith = 1f; // units, and units a second
    private const float ImpactOfShove = 0.3f; // as of a weapon
    private const float StumblesAgainAfter = 0.25f; // seconds
    private const float StepInRow = 0.25f; // units

    private float shovesUntil = float.NegativeInfinity; // game time
    private float sideOfShove; // -1 to the west
    private float leastLead; // of those whom it takes along: of two in one place, the one who was struck stays
    private float stumblesFrom; // game time: until then one sees what it has taken itself

    /// <summary>A hero's blow throws it, and it takes its friends along.</summary>
    /// <param name="fromX">Where whoever struck stands.</param>
    internal void BeginToShove(float fromX)
    {
        (shovesUntil, sideOfShove, leastLead) = (Clock.Time + ShovesFor, Object.Position.X < fromX ? -1f : 1f, -SamePlace);
        stumblesFrom = shovesUntil;
    }

    /// <summary>How far a blow may throw its figure until those behind it, who can't give way any more, hold it like a wall.</summary>
    internal float WayBeforeRow(bool isEast, float way)
    {
        var own = ColliderBounds;
        float side = isEast ? 1f : -1f;
        if (!KeepsDistance || NextInRow(own, side, -SamePlace) is not { } next)
            return way;
        float gap = MathF.Max(0f, GapTo(next, own, side));
        return gap >= way ? way : gap + next.RoomToGive(side, way - gap, this);
    }

    /// <summary>Where it is seen: as long as a blow rests in it, nobody moves.</summary>
    private void ShoveFriends()
    {
        if (Clock.Time >= shovesUntil || !KeepsDistance || creature.ai.Flies) // of its own will, over those who stand there
            return;
        var own = ColliderBounds;
        float side = sideOfShove, left = WayLeft(side), tooFar = 0f;
        float seenAhead = MathF.Max(0f, (glider.Way.X + motion.WayNow) * side) + WiderThanBody;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (!IsInRow(friend, own, side, leastLead) || GapTo(friend.body!, own, side) is var gap && gap > seenAhead)
                continue;
            float given = friend.body!.BeShoved(side, MathF.Max(left, seenAhead) - gap + StepsClearBy, this);
            tooFar = MathF.Max(tooFar, left - gap - given);
        }

        if (tooFar > Patience)
            ComeOffRow(side, left - tooFar, own);
    }

    /// <summary>Units that the blow will still move its body.</summary>
    private float WayLeft(float side)
    {
        var velocity = thisRigidbody.Velocity;
        return MathF.Max(0f, isGrounded ? ground * side : velocity.X * side * 2f * MathF.Max(0f, velocity.Y) / Physics.Gravity);
    }

    private void ComeOffRow(float side, float way, in Box own)
    {
        if (!creature.IsControlledByDevice)
            return;
        if (isGrounded)
            ground = KeepOffHeroes(side * MathF.Max(way, -ComesOffBy), own, LeastAirToHeroes);
        else if (thisRigidbody.Velocity.X * side > 0f)
            thisRigidbody.Velocity = thisRigidbody.Velocity with { X = -side * FliesOffWith };
    }

    /// <summary>It stumbles back. Whoever is about to strike only slides, a little, and loses nothing by it.</summary>
    /// <returns>Units that it gives way, at most as many as are wished.</returns>
    private float BeShoved(float side, float wished, CreatureBody friend)
    {
        if (wished <= Patience || ground * side >= wished)
            return wished;
        float way = RoomToGive(side, wished, friend);
        if (way <= Patience)
            return 0f;
        (shovesUntil, sideOfShove, leastLead) = (Clock.Time + ShovesFor, side, SamePlace);
        if (Clock.Time >= stumblesFrom)
        {
            stumblesFrom = Clock.Time + StumblesAgainAfter;
            game.EmitDustClouds(Object.Position, this);
            if (!IsAboutToStrike)
            {
                motion.Recoil(friend.Object.Position.X, ImpactOfShove);
                neckRotator?.Flinch();
            }
        }

        if (!creature.IsControlledByDevice) // whoever leads it moves it
            return way;
        if (way > ground * side)
        {
            creature.ai.MakeUpFor((way - MathF.Max(0f, ground * side)) / MovementSpeed);
            ground = way * side;
        }

        return way;
    }

    private bool IsAboutToStrike => tell is { Threatens: true } || creature.ai.IsCommitted;

    /// <summary>Nobody small moves one of the great, and nobody whoever has aimed from there.</summary>
    private bool StandsBefore(CreatureBody friend) => IsGreat && (!friend.IsGreat || IsAboutToStrike) || motion.Gathers || creature.ai.GetsOut
        || creature.CurrentWeapon is Flail { IsOnItsWay: true } || creature.Template is { usesAI: false };

    /// <summary>Up to a wall, an edge, a trap, a hero, or others who have no more room.</summary>
    private float RoomToGive(float side, float wished, CreatureBody friend)
    {
        if (StandsBefore(friend))
            return 0f;
        var own = ColliderBounds;
        float most = MathF.Min(wished, IsAboutToStrike ? FarthestOfStriker : FarthestShove), room = 0f;
        while (room < most && IsFreeInRow(own, side * (room + StepInRow)))
            room += StepInRow;
        room = MathF.Abs(KeepOffHeroes(side * MathF.Min(room, most), own, LeastAirToHeroes));
        if (room > 0f && NextInRow(own, side, SamePlace) is { } next && GapTo(next, own, side) is var gap && gap < room)
            room = MathF.Max(0f, gap) + next.RoomToGive(side, room - MathF.Max(0f, gap), this);
        return room;
    }

    private bool IsFreeInRow(in Box own, float way)
    {
        float side = MathF.Sign(way);
        return !IsWallBeside(own, own.Centre.X + way + side * own.Width * 0.5f) && HasFloorAt(own, way + side * Foothold)
            && !WouldStepIntoTrap(new Box(own.Min.PlusX(way), own.Max.PlusX(way)), own);
    }

    private CreatureBody? NextInRow(in Box own, float side, float least)
    {
        CreatureBody? next = null;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (IsInRow(friend, own, side, least) && (next == null || GapTo(friend.body!, own, side) < GapTo(next, own, side)))
                next = friend.body;
        }

        return next;
    }

    /// <summary>It stands behind it, on the same floor.</summary>
    /// <param name="least">Units from middle to middle.</param>
    private bool IsInRow(Creature friend, in Box own, float side, float least)
    {
        if (friend == creature || !friend.Exists() || friend.body is not { KeepsDistance: true, wasGroundedPreviousFrame: true } other || !other.CreatureStruct.IsAlive)
            return false;
        var its = other.ColliderBounds;
        return (its.Centre.X - own.Centre.X) * side > least && its.Min.Y < own.Max.Y && its.Max.Y > own.Min.Y;
    }

    /// <summary>Units until the two are side by side; below 0 if they are closer.</summary>
    private float GapTo(CreatureBody friend, in Box own, float side)
    {
        var its = friend.ColliderBounds;
        return (its.Centre.X - own.Centre.X) * side - (own.Width + its.Width) * 0.5f - AirInRow - (IsGreat ? AirOfGreatInRow : 0f) - (friend.IsGreat ? AirOfGreatInRow : 0f);
    }
}
