namespace Cindervale;

// Whoever leaps only to stand elsewhere flies where there is air: past nobody in whom he would disappear on his way.
public sealed partial class CreatureAI
{
    private const int LooksInFlight = 10;
    private const float AirInFlight = 1.8f; // units, from middle to middle

    /// <summary>By when he gets there: others leap as well. Nobody counts whom he only leaves.</summary>
    private bool WouldMeetFriend(Vector2 centre, Vector2 place, float leastLift)
    {
        float fall = Body.Fall, level = CrossingOf(centre, place), top = TopOf(centre, place, level);
        float lift = MathF.Max(leastLift * Body.Spring, MathF.Sqrt(2f * fall * (top - centre.Y))), seconds = SecondsUntilAt(level, centre.Y, lift);
        top = centre.Y + lift * lift / (2f * fall);
        var way = new Box(Vector2.Min(centre, place), Vector2.Max(centre, place) with { Y = top }).Enlarged(AirInFlight);
        foreach (var friend in db.faction_dark.InFightNear(way))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { } body, ai: { } ai } || !body.Exists())
                continue;
            float last = Vector2.DistanceSquared(centre, body.CenterPointPosition);
            for (int i = 1; i <= LooksInFlight; i++)
            {
                float share = (float)i / LooksInFlight, after = seconds * share;
                var there = new Vector2(float.Lerp(centre.X, place.X, share), centre.Y + (lift - fall * after * 0.5f) * after);
                float distance = Vector2.DistanceSquared(there, ai.PlaceAfter(after));
                if (distance < AirInFlight * AirInFlight && distance < last)
                    return true;
                last = distance;
            }
        }

        return false;
    }

    /// <summary>Where he stands, or will be in his leap.</summary>
    private Vector2 PlaceAfter(float seconds)
    {
        var centre = Centre;
        if (Landing is not { } place)
            return Runs ? centre with { X = runsTo } : centre;
        if (seconds >= SecondsUntilDown)
            return place;
        var velocity = Body.thisRigidbody.Velocity;
        return centre + new Vector2(velocity.X * seconds, (velocity.Y - Body.Fall * seconds * 0.5f) * seconds);
    }
}
