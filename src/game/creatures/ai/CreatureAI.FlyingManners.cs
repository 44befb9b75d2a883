namespace Cindervale;

// The flyers of a room are of one mind, and those of the next room of another: one knows them by where they wait and how they come down, and answers each brood in
// its own way.
public sealed partial class CreatureAI
{
    private const float Territory = 13f, HangsAbout = 0.9f; // units

    // Units from a hero.
    private const float FirstOfRow = 2.8f, BetweenThoseOfRow = 1.7f, WindsBy = 0.9f, LeastLean = 0.2f, MostLean = 2f;
    private const float LiesInWait = 4.2f, BetweenThoseWhoLie = 2.4f, HeightOfSkimming = 0.65f, Feints = 0.9f, RisesFrom = 1.5f, RisesAbove = 1.3f;
    private const float FirstDown = 3f; // of that way
    private const float HighCircle = 3.7f, HalfWidthOfHighCircle = 4.4f;
    private const float Scatters = 2.6f, FleesTo = 6.5f, FleesAbove = 2.2f;

    // A dive. Units, units a second, and seconds.
    private const float DivesFrom = 4f, DivesFromAbove = 3f, LeastHeight = 1.8f, NearestDive = 3.4f, FarthestDive = 7f;
    private const float SpeedOfDive = 9f, TurnsUp = 5f;
    private const float HangsFor = 0.45f, LongestDive = 1.1f;
    private const float Brakes = 9f; // a second

    private const float WidthOfFlutter = 1.1f; // of its way

    private const float TriesFor = 1.6f; // seconds: whoever runs after it isn't safe from it

    private float triesSince; // game time: it is its turn
    private float divesAt = float.PositiveInfinity; // game time at which it lets itself fall
    private Vector2 dive; // units a second

    /// <summary>Null if it doesn't dive, or has lost sight of him meanwhile; no way at all while it still hangs in the air.</summary>
    internal Vector2? WayOfDive => float.IsPositiveInfinity(divesAt) || Clock.Time > divesAt + LongestDive ? null : Clock.Time < divesAt ? Vector2.Zero : dive;

    private FlyerBrood Brood => Body.brood ?? FlyerBrood.All[0];
    private FlyerManner Manner => Brood.Manner;

    private bool HasTriedForLong => Clock.Time >= triesSince + TriesFor;

    /// <summary>Some hunt heroes through the whole room; others only guard the place where they live, until one strikes them.</summary>
    private bool StaysAtHome(Vector2 hero)
    {
        home ??= Centre;
        return Brood.guardsHome && !waryTimer.IsRunning && Vector2.Distance(home.Value, hero) > Territory;
    }

    private Vector2 PlaceAtHome
    {
        get
        {
            if (!IsFree(Centre, home!.Value))
                return home.Value;
            var (sin, cos) = MathF.SinCos(Clock.Time * Circles + creature.NetID.ushortValue);
            return home.Value + new Vector2(cos, sin) * HangsAbout;
        }
    }

    /// <summary>So many others are after a hero already, and nearer: it stays where it lives.</summary>
    private bool IsNotNeeded(Creature hero)
    {
        int others = 0;
        var place = hero.body!.CenterPointPosition;
        float distance = Vector2.Distance(Centre, place);
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend.Exists() && friend is { IsAlive: true, ai: { state: CreatureAIState.Flying_FlyingTowardsTarget } other } && other != this
                && Clock.Time > other.cutHeroAt + LetsOthersCut && Vector2.Distance(other.Centre, place) < distance)
            {
                others++;
            }
        }

        return others >= Brood.mostAroundHero;
    }

    /// <summary>Where it waits for its turn.</summary>
    /// <param name="hero">Where he is.</param>
    /// <param name="first">Whose turn it is.</param>
    /// <param name="before">How many others come before it.</param>
    /// <param name="all">With itself.</param>
    private Vector2 PlaceInAir(Vector2 hero, CreatureAI first, int before, int all)
    {
        float side = before % 2 == 0 ? -1f : 1f, west = Centre.X < hero.X ? -1f : 1f;
        var (sin, cos) = MathF.SinCos(Clock.Time * Circles + MathF.Tau * before / all);
        if (first != this && before >= Brood.mostAroundHero)
            return PlaceAtHome;
        switch (Manner)
        {
            case FlyerManner.Dives:
                return hero + new Vector2(cos * HalfWidthOfHighCircle, HighCircle + sin * 0.5f);
            case FlyerManner.Skims:
                return hero + new Vector2(west * (LiesInWait + before * BetweenThoseWhoLie + cos * Feints), sin * 0.2f);
            case FlyerManner.Flutters when HasJustCut:
                return hero + new Vector2(west * FleesTo, FleesAbove);
            case FlyerManner.Flutters:
                var (flutter, sway) = MathF.SinCos(Clock.Time * 3.1f + before * 2f);
                return hero + new Vector2(side * (Scatters + before * 0.8f) + sway * 0.8f, CirclesAbove - 0.6f * before + flutter * 0.8f);
            case FlyerManner.Follows:
                // While he waits, too, the first one swings from over the hero's head down to his side and back, and the others with him.
                var away = first == this ? new Vector2(west * float.Lerp(LeastLean, MostLean, 0.5f + 0.5f * sin), 1f) : first.Centre - hero;
                away = Vector2.Normalize(new Vector2(away.X, MathF.Max(away.Y, MathF.Abs(away.X) * 0.4f + 0.1f)));
                float winds = WindsBy * MathF.Sin(Clock.Time * 3f - before);
                return hero + away * (FirstOfRow + before * BetweenThoseOfRow) + new Vector2(-away.Y, away.X) * winds;
            default:
                return hero + new Vector2(cos * HalfWidthOfCircle, CirclesAbove + sin * HalfHeightOfCircle);
        }
    }

    /// <summary>On which way it comes to cut him.</summary>
    /// <param name="hero">Nothing is between them.</param>
    /// <param name="way">Straight at him.</param>
    private Vector2 FindWayDown(CreatureBody hero, Vector2 way)
    {
        var (centre, place) = (Centre, hero.CenterPointPosition);
        if (HasTriedForLong)
            return way;
        float ahead = way.X < 0f ? -1f : 1f;
        switch (Manner)
        {
            case FlyerManner.Skims:
                if (MathF.Abs(way.X) < RisesFrom)
                    return way.PlusY(RisesAbove);
                var low = new Vector2(way.X, hero.ColliderBounds.Min.Y + HeightOfSkimming - centre.Y);
                return IsFree(centre, centre + low) ? low with { Y = low.Y * FirstDown } : way;
            case FlyerManner.Flutters when way.Length() > IsAtHim:
                return way + new Vector2(-way.Y, way.X) * (WidthOfFlutter * MathF.Sin(Clock.Time * 6f + creature.NetID.ushortValue));
            case FlyerManner.Dives when way.Length() < NearestDive || way.Y > -LeastHeight:
                var above = place + new Vector2(-ahead * DivesFrom, DivesFromAbove);
                return IsFree(centre, above) && IsFree(above, place) ? above - centre : way;
            default:
                return way;
        }
    }

    /// <summary>It stops high up, burning, and then comes down in one line, past him and up again: who leaves that line is safe.</summary>
    /// <param name="hero">Whom it sees.</param>
    /// <param name="mayBegin">It is its turn.</param>
    /// <returns>It does.</returns>
    private bool Dive(CreatureBody hero, bool mayBegin)
    {
        var rigidbody = Body.thisRigidbody;
        var way = hero.CenterPointPosition - Centre;
        float distance = way.Length();
        if (float.IsPositiveInfinity(divesAt))
        {
            if (!mayBegin || Manner != FlyerManner.Dives || IsOutOfStep || HasTriedForLong || way.Y > -LeastHeight || distance is < NearestDive or > FarthestDive || !seesPrey
                || hero.creature.IsAffectedByStunDebuff)
            {
                return false;
            }

            divesAt = Clock.Time + HangsFor;
            hero.creature.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
            StartTell(sendNetworkMessage: true);
        }

        float falls = Clock.Time - divesAt;
        bool isOver = IsOutOfStep || falls > LongestDive;
        if (isOver || Swerve())
        {
            divesAt = float.PositiveInfinity;
            if (isOver)
                outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time); // then it is another's turn
            else
                triesSince = Clock.Time - TriesFor; // something is in its way: it comes on another one
            StopTell(sendNetworkMessage: true);
            return false;
        }

        if (falls < 0f)
            dive = way / distance * SpeedOfDive;
        else if (Vector2.Dot(way, dive) < 0f)
            dive.Y += TurnsUp * SpeedOfDive * Clock.FrameDelta;
        rigidbody.Velocity += ((falls < 0f ? Vector2.Zero : dive) - rigidbody.Velocity) * MathF.Min(Brakes * Clock.FrameDelta, 1f);
        untilCut = Vector2.Dot(way, dive) < 0f ? float.PositiveInfinity : MathF.Max(-falls, 0f) + distance / SpeedOfDive;
        return true;
    }
}
