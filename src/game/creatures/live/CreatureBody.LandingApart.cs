namespace Cindervale;

// Two heroes whom one roar or one blast throws are two afterwards as well: one comes down nearer, the other farther, and nobody flies through his friend.
public sealed partial class CreatureBody
{
    /// <summary>Before the friend who stands or lands behind him, or else over that one's head.</summary>
    /// <returns>False if nobody is in his way, or there is no such place.</returns>
    private bool BeThrownApart(CreatureBody great, float away, float lowest)
    {
        if (FriendBehind(away, great) is not { } friend)
            return false;
        bool isBehind = (friend.CenterPointPosition.X - CenterPointPosition.X) * away >= 0f; // else both fly one behind the other
        float toFriend = isBehind ? MathF.Abs(friend.PlaceAfterHurl.X - CenterPointPosition.X) : float.PositiveInfinity;
        foreach (float up in (ReadOnlySpan<float>)[ThrownUp, ThrownFlat, ThrownOver])
        {
            foreach (float room in roomBeforeRoar)
            {
                if (up == ThrownFlat && !HasFloorAt(ColliderBounds, away * (room + SlidesOn)))
                    continue;
                var velocity = new Vector2(away * room * Physics.Gravity / (2f * up), up);
                if ((up == ThrownOver || room < toFriend) && FindSafeLanding(velocity, room, lowest) is { } landing && FriendWhoLandsAt(landing) == null)
                {
                    (hurledTo, thisRigidbody.Velocity) = (landing, velocity);
                    return true;
                }
            }
        }

        if (isBehind && !friend.IsHurled && great.MayThrowBack(friend.creature))
            friend.BeThrownByRoar(great); // below a low ceiling, both fly, one behind the other
        return false;
    }

    /// <summary>The nearest one into whom he would fly. Whoever is still to be thrown by the same roar makes room.</summary>
    /// <param name="roars">Whoever throws all around him, if somebody does.</param>
    private CreatureBody? FriendBehind(float away, CreatureBody? roars = null)
    {
        (CreatureBody? nearest, float least) = (null, roomBeforeRoar[0] + BetweenHeroes);
        foreach (var friend in db.faction_light.CreaturesInFight)
        {
            if (OtherHero(friend) is not { } other || !BelongsToAPlayer || !other.IsHurled && !friend.ShieldIsRaised && roars?.ReachesWithRoar(other) == true)
                continue;
            var way = other.PlaceAfterHurl - CenterPointPosition;
            if (way.X * away > 0f && MathF.Abs(way.X) < least && MathF.Abs(way.Y) < HeightOfFigure)
                (nearest, least) = (other, MathF.Abs(way.X));
        }

        return nearest;
    }

    /// <summary>A blow throws his figure back, but not into that of a friend.</summary>
    /// <param name="way">Units, to the west if negative.</param>
    internal float WayBeforeFriend(float way)
    {
        const float Beside = 1.3f; // units: bent as he is, one still sees both
        foreach (var friend in db.faction_light.CreaturesInFight)
        {
            if (!BelongsToAPlayer || OtherHero(friend) is not { } other || MathF.Abs(other.CenterPointPosition.Y - CenterPointPosition.Y) > HeightOfFigure)
                continue;
            float lead = other.CenterPointPosition.X + other.glider.Aside - CenterPointPosition.X - glider.Aside;
            if (lead * way > 0f)
                way = MathF.CopySign(MathF.Min(MathF.Abs(way), MathF.Max(0f, MathF.Abs(lead) - Beside)), way);
        }

        return way;
    }

    /// <summary>He fights with one on that side.</summary>
    private bool HasGreatAt(float side)
    {
        const float Near = 5f; // units
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe is { IsElite: true, IsAlive: true, body: { } great } && great.Exists() && great.CenterPointPosition - CenterPointPosition is var way
                && way.X * side is > 0f and < Near && MathF.Abs(way.Y) < HighestFigure)
            {
                return true;
            }
        }

        return false;
    }

    private CreatureBody? FriendWhoLandsAt(Vector2 landing)
    {
        foreach (var friend in db.faction_light.CreaturesInFight)
        {
            if (BelongsToAPlayer && OtherHero(friend) is { } other && other.PlaceAfterHurl - landing is var way && MathF.Abs(way.X) < BetweenHeroes && MathF.Abs(way.Y) < HeightOfFigure)
                return other;
        }

        return null;
    }

    private CreatureBody? OtherHero(Creature friend) =>
        friend != creature && friend.Exists() && friend is { IsAlive: true, body: { BelongsToAPlayer: true } other } && other.Exists() ? other : null;
}
