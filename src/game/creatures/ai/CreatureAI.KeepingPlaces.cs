namespace Cindervale;

// On each side of a hero one fights at arm's length, and the others wait some steps behind, where they can be seen and see him. Nobody waits for long: whoever
// has threatened no hero for a while comes next, past those who stand before him, and they step back. Nobody strikes through a friend.
// Two or three around a hero are a fight, and more are a heap in which nobody finds him: as many stand near him as players can tell apart, until one of them has fallen or others have waited
// for much longer.
public sealed partial class CreatureAI
{
    private const int OthersInRing = 2; // the great count as two, and only wait for each other

    // Units from middle to middle.
    private const float Ring = 5f, SecondRing = 6f;
    internal const float SecondLine = 3.6f;
    private const float Approach = 1.2f; // beyond it
    private const float EndOfLine = 7f; // from the hero: nobody waits for those who stand farther away
    private const float WidthOfBlow = 0.9f;
    private const float EndOfLeap = 1.5f; // a scythe mows all who stand there

    // Seconds.
    private const float LongestWait = 1.2f;
    private const float ElitesWait = 0.4f;
    private const float ElitesComeSooner = 3f; // than others who have waited for as long, and as much again for each second: however many small ones have never had a turn
    private const float FindsWayWithin = 1f;
    private const float KeepsPlaceFor = 4f; // so much longer must somebody have waited to take it from him

    private bool hasNoPlace, isBehindFriend; // in this decision
    private float threatenedAt; // game time; or it saw a hero then

    /// <summary>It has waited long enough.</summary>
    internal bool IsDue => WaitsTooLongFor > 0f;

    /// <summary>Seconds since it should have come next. The great wait behind nobody.</summary>
    private float WaitsTooLongFor => LooksOn ? float.NegativeInfinity : Clock.Time - threatenedAt - (creature.IsElite ? ElitesWait : LongestWait);

    /// <summary>Game time: whoever has stood there for the longest time comes next. Nobody great looks on while small ones do his work.</summary>
    private float InLineSince => LooksOn ? Clock.Time : threatenedAt - (creature.IsElite ? ElitesComeSooner * (1f + Clock.Time - threatenedAt) : 0f);

    /// <summary>How much sooner each second of waiting makes him come, in seconds of <see cref="InLineSince"/>.</summary>
    private float WorthOfSecond => creature.IsElite ? 1f + ElitesComeSooner : 1f;

    /// <summary>He holds other ground, or has long looked for a way: nobody waits for him.</summary>
    private bool MayNeverArrive => !IsCommitted && (ground != null || hasGivenWay || isOnDetour && WaitsTooLongFor > FindsWayWithin);

    /// <summary>It would strike if those before it let it.</summary>
    private bool WaitsForTurn => Enabled && state == CreatureAIState.Pursuing && ground == null && !hasGivenWay && IsDue && restTimer.IsDone && !FightsFromAfar && !creature.IsIncapacitated;

    /// <summary>It steps back from a hero at whom it has no place. Machines at which it has no will of its own see that as well, but for the ring around a duel.</summary>
    public bool HoldsBack => !creature.IsIncapacitated && (Enabled
        ? hasNoPlace && visiblePlayerCreature is { body: { } hero } && Vector2.Distance(Centre, hero.CenterPointPosition) < EndOfLine
        : HasNoPlaceAt(HeroInFront));

    /// <summary>It has begun something that players have seen: it comes close, and keeps its place.</summary>
    public bool IsCommitted => burstsDone > 0 || Body.tell is { IsSeen: true } || WaitingForWeaponToFinish;

    /// <summary>Whoever throws, shoots or lets a ball circle strikes from there as well.</summary>
    internal bool FightsFromAfar => Weapon is RangedWeapon or Flail;

    /// <summary>Whom it strikes at. Machines at which it has no will of its own see that as well.</summary>
    internal Creature? Victim => Enabled ? visiblePlayerCreature : HeroInFront;

    private Creature? HeroInFront => FindNearestHero(SecondLine + Approach, mustBeInFront: true);

    private void LookForPlace()
    {
        bool isFree = state == CreatureAIState.Pursuing && !IsCommitted;
        hasNoPlace = isFree && HasNoPlaceAt(visiblePlayerCreature);
        isBehindFriend = isFree && Weapon is MeleeWeapon and not Flail && visiblePlayerCreature?.body is { } hero && WouldStrikeFriend(hero.CenterPointPosition);
        StayInPassage();
    }

    /// <summary>Whoever strikes from afar needs none at arm's length.</summary>
    private bool HasNoPlaceAt(Creature? hero)
    {
        if (hero?.body is not { } target || IsCommitted || IsCalled || IsOpponent)
            return false;
        if (IsKeptOut)
            return true;
        if (IsBloat || FightsFromAfar && !IsSecond)
            return false;
        var there = target.CenterPointPosition;
        if (IsOutsideRing(there))
            return true;
        foreach (var other in db.faction_dark.CreaturesInFight)
        {
            if (other != creature && other.Exists() && other is { IsAlive: true, IsIncapacitated: false, Template.fliesTowardsTarget: false, body: { } body, ai: { } ai }
                && ComesBefore(ai, body.CenterPointPosition, there))
            {
                return true;
            }
        }

        return false;
    }

    private bool ComesBefore(CreatureAI other, Vector2 place, Vector2 hero)
    {
        float distance = Vector2.Distance(Centre, hero), others = Vector2.Distance(place, hero);
        bool isOnOtherSide = (place.X - hero.X) * (Centre.X - hero.X) < 0f;
        if (!IsDue && others < distance && (IsBetween(place, Centre, hero, WidthOfBlow) || Weapon is ScytheWeapon && others < EndOfLeap))
            return true;
        return !isOnOtherSide && !other.IsOutOfStep && !other.FightsFromAfar && !other.MayNeverArrive && others <= (other.WaitsForTurn ? EndOfLine : SecondLine + Approach)
            && IsNext() && game.TotalBlocksInPath(place, hero) == 0; // behind a wall he would keep the place for ever

        // Whoever has waited long enough comes up behind him who strikes.
        bool IsNext() => IsIdle && !other.creature.IsElite ? false
            : IsDue || other.IsDue ? other.InLineSince < InLineSince
            : other.IsCommitted || OwesAnswer != other.OwesAnswer ? other.IsCommitted || other.OwesAnswer
            : others != distance ? others < distance : other.creature.NetID.ushortValue < creature.NetID.ushortValue;
    }

    private bool WouldStrikeFriend(Vector2 hero)
    {
        float distance = Vector2.Distance(Centre, hero);
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, Template.fliesTowardsTarget: false, body.CenterPointPosition: var place }
                && Vector2.Distance(place, hero) is var others && others < distance
                && (IsBetween(place, Centre, hero, WidthOfBlow) || Weapon is ScytheWeapon && others < EndOfLeap))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whoever strikes or shoots from there would hit him before the target.</summary>
    private static bool IsBetween(Vector2 friend, Vector2 from, Vector2 target, float width)
    {
        var way = target - from;
        float length = way.Length();
        way /= length;
        float along = Vector2.Dot(friend - from, way);
        return along > 0f && along < length && Vector2.DistanceSquared(friend, from + way * along) < width * width;
    }

    /// <summary>Units from the middle of a hero at whom it has no place.</summary>
    internal float LineToWaitInAt(Creature hero) => IsSecond ? LineOfSeconds : hero.body is { CenterPointPosition: var place } && IsOutsideRing(place) ? SecondRing : SecondLine;

    /// <summary>Enough others are around him already.</summary>
    private bool IsOutsideRing(Vector2 hero)
    {
        if (IsCommitted || IsCalled || IsOpponent)
            return false;
        if (IsSecond || IsKeptOut)
            return true;
        if (IsBloat || opponent is { HasWonDuel: true }) // now they come on all together
            return false;
        float own = InRingSince(isThere: IsInRing(Centre, hero));
        int others = 0;
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend == creature || !friend.Exists() || friend is not { IsAlive: true, body: { profile.IsFlyer: false } body, ai: { IsBloat: false } ai }
                || creature.IsElite && !friend.IsElite || (ai.Landing ?? body.CenterPointPosition) is var its && (!IsInRing(its, hero) || ai.FightsFromAfar && Vector2.Distance(its, hero) > SecondLine))
            {
                continue;
            }

            float since = ai.InRingSince(isThere: true);
            if (since < own || since == own && friend.NetID.ushortValue < creature.NetID.ushortValue)
                others += PlacesFor(friend.creatureStruct);
        }

        return others >= OthersInRing;
    }

    /// <summary>Whoever is about to strike comes first, then who is there, unless others have waited for much longer.</summary>
    private float InRingSince(bool isThere) => IsCommitted || IsOpponent ? float.NegativeInfinity : InLineSince - (isThere ? KeepsPlaceFor * WorthOfSecond : 0f);

    private static bool IsInRing(Vector2 place, Vector2 hero) => Vector2.DistanceSquared(place, hero) < Ring * Ring;
}
