namespace Cindervale.Tests;

// Lightning comes down where he stands: he goes on in one direction until it is over.
internal sealed partial class SteeredHero
{
    private const int SeesItAfter = 11, GoesOnFor = 22, SameStorm = 60; // frames

    private int stormSince = -SameStorm, stormSeenAt = -SameStorm; // frames
    private float wayThroughStorm; // direction

    private bool LeavesStorm(Creature hero, CreatureBody body)
    {
        if (hero.StandsInBlast)
        {
            if (frame - stormSeenAt > SameStorm)
                (stormSince, wayThroughStorm) = (frame, NextDefence() == Defence.Nothing ? 0f : WayOut(hero, body));
            stormSeenAt = frame;
        }

        if (frame - stormSeenAt > GoesOnFor || frame - stormSince < SeesItAfter || wayThroughStorm == 0f)
            return false;
        if (!IsFree(body.CenterPointPosition, body.CenterPointPosition.PlusX(wayThroughStorm)))
            Tap(KeyCode.Space, every: 12); // over a step
        Walk(wayThroughStorm);
        return true;
    }

    /// <summary>On, as he looks, but not against the foe before him; else the other way.</summary>
    private float WayOut(Creature hero, CreatureBody body)
    {
        float ahead = threat.Exists() && threat.body is { } foe && foe.Exists() && Vector2.Distance(foe.CenterPointPosition, body.CenterPointPosition) < ComesByHimself
            ? MathF.Sign(body.CenterPointPosition.X - foe.CenterPointPosition.X) : body.IsFacingWest ? -1f : 1f;
        return IsGoodGround(hero, body, ahead) ? ahead : -ahead;
    }
}
