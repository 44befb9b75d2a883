namespace Cindervale;

// A flyer that doesn't cut is over the fight, with air between it and all heads. Of several, one at a time stops up there, burning, comes down to a hero in one line, and
// is up again, and only while nobody else threatens him. Whoever has cut him lets the others come first.
public sealed partial class CreatureAI
{
    // Units from a hero.
    private const float CirclesAbove = 3.2f, HalfWidthOfCircle = 3.2f;
    private const float HighCircle = 3.9f, HalfWidthOfHighCircle = 4.4f;
    private const float LiesInWait = 4.4f, BetweenThoseWhoLie = 1.9f, HeightInWait = 2.7f;
    private const float Scatters = 2.6f, FirstOfRow = 1.9f, BetweenThoseOfRow = 1.7f;
    private const float WaitsBeside = 5.2f, HeightBeside = 1.3f; // where the ceiling is low

    // Whoever isn't next flies around the fight, as wide as the picture is: low beside it, and high over it.
    private const float HalfWidthOfRound = 7.5f, HeightOfRound = 4.2f, RisesInRound = 0.9f, WayBackIsLower = 0.5f;

    private const float AirOverHeads = 1.7f; // units from its middle
    private const float Territory = 13f, AtBorder = 2f; // units: there it doesn't turn to and fro
    private const float Circles = 1.1f; // radians a second

    // Whoever waits never hangs in the air: it flies lying eights as wide and high as there is room around its place, in step with the others, or their saws would meet.
    private const float WidthOfEight = 6f, HeightOfEight = 3f; // units, away from the hero and up
    private const float NearerToHero = 0.8f, BelowPlace = 0.6f; // likewise, the other way
    private const float FliesEights = 1.9f; // radians a second

    // Seconds.
    private const float LetsOthersCut = 7f;
    private const float TriesFor = 1.6f; // to get to where it comes down from: then it comes from where it is
    private const float GivesUpAfter = 3.5f; // friends are in its way

    // On its way down. Units, units a second, and seconds.
    private const float LeastHeight = 1.2f, LeastAside = 1f, NearestFall = 2.8f, FarthestFall = 8f, FarthestCut = 13f;
    private const float SpeedOfFall = 9f;
    private const float HangsFor = 0.45f, GathersSpeedFor = 0.1f, LongestFall = 1.1f;
    private const float InPicture = 40f; // pixels: a warning that nobody sees is none
    private const float Brakes = 9f; // a second

    private bool seesPrey, isItsTurn, anotherIsAtHim, staysAtHome;
    private float cutHeroAt = float.NegativeInfinity; // game time; or his shield
    private float triesSince; // game time: it is its turn
    private float fallsAt = float.PositiveInfinity; // game time at which it lets itself fall
    private Vector2 fall; // units a second

    /// <summary>Null if it doesn't come down, or has lost sight of him meanwhile; no way at all while it still hangs in the air.</summary>
    internal Vector2? WayDown => float.IsPositiveInfinity(fallsAt) || Clock.Time > fallsAt + LongestFall ? null : Clock.Time < fallsAt ? Vector2.Zero : fall;

    private FlyerBrood Brood => Body.brood ?? FlyerBrood.All[0];

    /// <summary>Or was stopped by a shield.</summary>
    private bool HasJustCut => Clock.Time < outOfStepUntil + LetsOthersCut;

    /// <summary>Others fill its pause.</summary>
    private bool RestsAfterCut => Clock.Time < outOfStepUntil + Brood.restsBetweenCuts;

    private bool HasAnnouncedItself => !IsOutOfStep && Body.tell is { IsShowing: true };

    /// <summary>Null if it comes straight at him: it burns already, or there is no air over him.</summary>
    private Vector2? FindPlaceToHover(Creature target)
    {
        var (centre, hero) = (Centre, target.body!.CenterPointPosition);
        seesPrey = game.TotalBlocksInPath(centre, hero) == 0;
        isItsTurn = !seesPrey || HasAnnouncedItself;
        if (creature.Faction is not { IsDark: true } || HasAnnouncedItself)
            return null;
        if (!seesPrey)
            return FindAirOver(hero);
        if (!IsCalled && StaysAtHome(hero) || target.IsInDuel || target is { IsInNarrows: true, InNarrowsFor: < WaitsForHeroToComeOut })
        {
            seesPrey = false;
            return PlaceAtHome;
        }

        var first = this;
        int before = 0, others = 0;
        anotherIsAtHim = false;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, IsIncapacitated: false, ai: { seesPrey: true } other } || other.prey != target)
                continue;
            others++;
            anotherIsAtHim |= other.WayDown != null || Vector2.Distance(other.Centre, hero) < NearestFall; // they would meet
            if (HasJustCut != other.HasJustCut ? HasJustCut : friend.NetID.ushortValue < creature.NetID.ushortValue)
                before++;
            if (other.CutsBefore(first, hero))
                first = other;
        }

        if (Clock.Time > triesSince + GivesUpAfter)
            outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time); // then it is another's turn
        isItsTurn = first == this && !anotherIsAtHim && !Body.IsInGreat && !RestsAfterCut && target is { IsAffectedByStunDebuff: false, MayStrikeBack: false }
            && (target.Phrase.IsConducted || !IsThreatenedByOther(target)); // in a phrase, it takes its place over him before it may begin
        if (isItsTurn && !target.Phrase.IsConducted && Clock.Time >= triesSince + TriesFor)
            return null;
        if (before >= Brood.mostAroundHero && first != this)
            return PlaceAtHome;
        var place = FindPlaceOver(hero, before, others + 1, isNext: first == this);
        return isItsTurn && place.Y - hero.Y < LeastHeight ? null : place;
    }

    /// <summary>Where it waits for its turn, in the manner of its brood, or, where the ceiling is low, beyond the fight.</summary>
    private Vector2 FindPlaceOver(Vector2 hero, int before, int all, bool isNext)
    {
        float time = Clock.Time, west = Centre.X < hero.X ? -1f : 1f;
        var (sin, cos) = MathF.SinCos(time * Circles + MathF.Tau * before / all);
        if (!isNext)
        {
            var round = RoomTo(hero, new(cos * HalfWidthOfRound, HeightOfRound + RisesInRound * (sin * sin - cos * cos) + WayBackIsLower * sin));
            if (round.Y > LeastHeight)
                return OverHeads(hero + round);
        }

        var place = Brood.Manner switch
        {
            FlyerManner.Dives => new Vector2(cos * HalfWidthOfHighCircle, HighCircle),
            FlyerManner.Slants => new Vector2(west * (LiesInWait + before * BetweenThoseWhoLie + cos * 0.8f), HeightInWait),
            FlyerManner.Flutters => new Vector2((before % 2 == 0 ? -1f : 1f) * (Scatters + before * 0.8f) + MathF.Cos(time * 3.1f + before * 2f) * 0.8f, CirclesAbove),
            FlyerManner.Follows => new Vector2(west * (FirstOfRow + before * BetweenThoseOfRow), CirclesAbove + 0.4f * before),
            _ => new Vector2(cos * HalfWidthOfCircle, CirclesAbove),
        };
        place.Y += 0.4f * MathF.Sin(time * 3f - before);
        for (int i = 0; i < 4; i++)
        {
            var found = OverHeads(hero + (i % 2 == 0 ? place : place with { X = -place.X }));
            if (HasRoom(hero, found))
                return isItsTurn ? found : Swoop(found);
            if (i == 1)
                place = new Vector2(west * (WaitsBeside + before * BetweenThoseWhoLie), HeightBeside + 0.3f * sin);
        }

        return PlaceAtHome;
    }

    /// <summary>Whoever looks for a hero doesn't fly into the fight either, nor does whoever stays at home.</summary>
    private static Vector2 FindAirOver(Vector2 place) => HasRoom(place, place.PlusY(HeightInWait)) ? place.PlusY(HeightInWait) : place;

    /// <summary>Also for its wings.</summary>
    private static bool HasRoom(Vector2 hero, Vector2 place) => IsFree(hero, place.PlusY(HalfABody));

    /// <summary>There it hides nobody, and nobody gets into its saw.</summary>
    private static Vector2 OverHeads(Vector2 place)
    {
        const float Beside = 1.6f, Below = 2.5f; // units
        float y = place.Y;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend.Exists() && friend is { IsAlive: true, Template.fliesTowardsTarget: false, body: { } other } && other.ColliderBounds is var bounds
                && MathF.Abs(bounds.Centre.X - place.X) < Beside + bounds.Width * 0.5f && place.Y > bounds.Min.Y - Below)
            {
                y = MathF.Max(y, bounds.Max.Y + AirOverHeads);
            }
        }

        return place with { Y = y };
    }

    /// <summary>Some hunt heroes through the whole room; others only guard the place where they live, until one strikes them.</summary>
    private bool StaysAtHome(Vector2 hero)
    {
        home ??= Centre;
        return staysAtHome = Brood.guardsHome && !waryTimer.IsRunning && Vector2.Distance(home.Value, hero) > Territory + (staysAtHome ? -AtBorder : AtBorder);
    }

    private Vector2 PlaceAtHome
    {
        get
        {
            var place = FindAirOver(home!.Value);
            if (!IsFree(Centre, place))
                return place;
            return Swoop(place);
        }
    }

    /// <summary>Mostly away from the hero: it comes hardly nearer to the fight than its place is.</summary>
    private Vector2 Swoop(Vector2 place)
    {
        float away = FindNearestHero(Territory)?.body is { CenterPointPosition.X: var hero } && hero > place.X ? -1f : 1f;
        var (sin, cos) = MathF.SinCos(Clock.Time * FliesEights);
        var way = new Vector2(
            float.Lerp(RoomTo(place, new Vector2(-away * NearerToHero, 0f)).X, RoomTo(place, new Vector2(away * WidthOfEight, 0f)).X, (cos + 1f) * 0.5f),
            float.Lerp(RoomTo(place, new Vector2(0f, -BelowPlace)).Y, RoomTo(place, new Vector2(0f, HeightOfEight)).Y, sin * cos + 0.5f));
        return place + RoomTo(place, way);
    }

    /// <returns>As much of a way as is free.</returns>
    private static Vector2 RoomTo(Vector2 place, Vector2 way)
    {
        foreach (float share in (ReadOnlySpan<float>)[1f, 0.75f, 0.5f, 0.25f])
        {
            if (IsFree(place, place + way * share))
                return way * share;
        }

        return Vector2.Zero;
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

    /// <summary>Whoever burns already comes first, and whoever has cut him last, else whoever is nearest.</summary>
    private bool CutsBefore(CreatureAI other, Vector2 hero)
    {
        if (HasAnnouncedItself != other.HasAnnouncedItself)
            return HasAnnouncedItself;
        if (IsCalled != other.IsCalled)
            return IsCalled;
        if (HasJustCut != other.HasJustCut)
            return other.HasJustCut;
        if (HasJustCut)
            return outOfStepUntil < other.outOfStepUntil;
        float mine = Vector2.DistanceSquared(Centre, hero), others = Vector2.DistanceSquared(other.Centre, hero);
        return mine != others ? mine < others : creature.NetID.ushortValue < other.creature.NetID.ushortValue;
    }

    /// <summary>He is dead, out of its reach, or sees stars: nothing else takes back what players have seen, but a hit.</summary>
    private bool HasGotAway(Creature? hero) => !hero.Exists() || hero is not { IsAlive: true, body: { } body } || !HasFlashed && hero.IsAffectedByStunDebuff
        || Vector2.Distance(Centre, body.CenterPointPosition) > FarthestCut;

    /// <summary>It stops high up, burning, and then comes down to him. From its flash on it keeps to its line: who leaves that is safe.</summary>
    /// <returns>It does.</returns>
    private bool ComeDown(Creature hero)
    {
        var rigidbody = Body.thisRigidbody;
        var way = lastKnownPositionOfTarget - Centre;
        float distance = way.Length();
        if (float.IsPositiveInfinity(fallsAt))
        {
            if (!seesPrey || anotherIsAtHim || RestsAfterCut || HasAnnouncedItself || way.Y > 0f || MathF.Abs(way.X - rigidbody.Velocity.X / Brakes) < LeastAside || distance is < NearestFall or > FarthestFall
                || hero.IsAffectedByStunDebuff || hero.MayStrikeBack || !device.isOnline && !Body.IsWithinScreenMargin(InPicture, checkCentre: true) || !HasWayDown(way, distance))
            {
                return false;
            }

            StartTell(sendNetworkMessage: true);
            if (!HasAnnouncedItself)
                return false;
            fallsAt = Clock.Time + HangsFor;
            Body.tell!.Lasts = HangsFor + GathersSpeedFor + distance / SpeedOfFall; // its flame climbs all the way, and any hit ends it
            hero.attackAnnouncedTimer.SetNewDuration(BetweenAnnouncements);
        }

        float falls = Clock.Time - fallsAt;
        if (IsOutOfStep || falls > LongestFall)
        {
            fallsAt = float.PositiveInfinity;
            outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time); // then it is another's turn
            StopTell(sendNetworkMessage: true);
            return false;
        }

        untilCut = falls < 0f ? GathersSpeedFor + distance / SpeedOfFall - falls : untilCut - Clock.FrameDelta;
        if (HasAnnouncedItself && !HasFlashed)
            fall = way / distance * (falls < 0f ? SpeedOfFall : Math.Clamp(distance / MathF.Max(untilCut, Clock.FrameDelta), SpeedOfFall, FastestDart));
        if (!Swerve())
            rigidbody.Velocity += ((falls < 0f ? Vector2.Zero : fall) - rigidbody.Velocity) * MathF.Min(Brakes * Clock.FrameDelta, 1f);
        return true;
    }

    /// <summary>No trap, and no friend above whom it would come down: it is asked before it burns, and not later.</summary>
    private bool HasWayDown(Vector2 way, float distance)
    {
        const float Step = 0.5f, Berth = 0.3f, BesideHero = 1.2f; // units
        if (Weapon is not MeleeWeapon { circleCollider: { } saw } || DoesHarm(Body.ColliderBounds, way / distance * SpeedOfFall))
            return false;
        float reach = saw.WorldRadius + Berth;
        foreach (var friend in db.faction_dark.InFightNear(Box.Around(Centre + way * 0.5f, Vector2.Abs(way) + new Vector2(2f * reach))))
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body.ColliderBounds: var bounds })
                continue;
            for (float gone = 0f; gone < distance - BesideHero; gone += Step)
            {
                if (bounds.IsWithin(reach, Centre + way * (gone / distance)))
                    return false;
            }
        }

        return true;
    }
}
