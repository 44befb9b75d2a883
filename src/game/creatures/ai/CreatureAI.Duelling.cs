namespace Cindervale;

// A hero fights one of the great at a time, and to the end. As soon as one has seen him, the others leave the picture, or take no notice of him there; the next one comes with an entrance of
// his own once the first is slain, or when the hero comes to him. So three of them are three events of one room.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float RoarsAtHeroFor = 0.45f;
    private const float ComesToHimFor = 0.8f; // a hero, before he has the duel
    private const float ChoosesAnotherAfter = 2.5f; // a hero who no longer strikes his opponent
    private const float BetweenWordsOfDuel = 0.5f; // to other machines

    // Units.
    private const float LineOfSeconds = 6.5f; // who finds no way out of the picture
    private const float BesideSecond = 4.5f, ClearlyNearer = 1.5f;
    private const float StepTowardsHero = 0.5f, HeroGetsAway = 2f;
    private const float HalfWidthOfPicture = 13f, HalfHeightOfPicture = 7.5f, LeavesItWithin = 0.8f, LeastLeapOut = 0.2f; // of that

    private const int BlowsToChoose = 2; // in a row
    private const int MostWaysOut = 3; // that it tries
    private const int CellsOfLeapOut = 5;

    private Creature? leftHero; // to another, and nobody sees it since
    private int waysOutTried;
    private float hasHeroBesideItFor; // seconds
    private float cameWithin = float.PositiveInfinity; // units from the hero whom it fights
    private Vector2 keepsOutOf; // the hero whom another fights
    private bool isKnownToLookOn; // on other machines
    private float toldOfDuelAt = float.NegativeInfinity; // game time

    /// <summary>Another of the great has the duel with the hero whom it sees.</summary>
    internal bool IsSecond { get; private set; }

    /// <summary>It has the duel, and others look on.</summary>
    internal bool HasSecond => Enabled && visiblePlayerCreature is { HasSecond: true } hero && hero.duellist == creature;

    private bool LooksOn => visiblePlayerCreature.Exists() && (IsSecond || IsKeptOut);

    private bool TakesPartInDuels => creature.IsElite && !Body.profile.IsFlyer && !Body.IsDoingBloatSequence && !IsLedByScene && state != CreatureAIState.NavigatingToParentCreature;

    /// <summary>On its patrol, it takes no notice of him, unless he strikes it.</summary>
    private bool LeavesToOther(Creature hero) => IsStrolling && BlowsInARow == 0 && TakesPartInDuels && hero.HasDuelWithOther(creature) && !MayTakeDuelOver(hero);

    private void TakePartInDuel()
    {
        bool wasSecond = IsSecond;
        IsSecond = false;
        if (!TakesPartInDuels || (visiblePlayerCreature ?? (IsStrolling ? FindNearestHero(HalfWidthOfPicture) : opponent)) is not { IsAlive: true, body: { CenterPointPosition: var there } } hero
            || !hero.Exists())
        {
            return;
        }

        if (!hero.HasDuelWithOther(creature))
        {
            waysOutTried = 0;
            if (visiblePlayerCreature == hero)
                FightDuel(hero, stepsIn: wasSecond);
            else if (hero.duellist == creature && ComesCloserTo(hero))
                hero.duellistSeesAt = hero.duellistFightsAt = Clock.Time;
            return;
        }

        bool isBeside = Vector2.Distance(Centre, there) is var distance && distance < BesideSecond && distance < hero.ToDuellist - ClearlyNearer;
        hasHeroBesideItFor = isBeside && !Body.IsHelpless ? hasHeroBesideItFor + Clock.FrameDelta : 0f;
        if (visiblePlayerCreature == hero && MayTakeDuelOver(hero))
        {
            FightDuel(hero, stepsIn: true);
            return;
        }

        (IsSecond, keepsOutOf, hero.hasSecondAt) = (true, there, Clock.Time);
        if (!IsStrolling || waysOutTried > MostWaysOut || creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } || WayOut(Centre, there) > LeavesItWithin)
            return;
        (state, opponent, lastKnownPositionOfTarget) = (CreatureAIState.Pursuing, hero, there); // it only goes away
        LeaveGround();
    }

    /// <summary>A hero who comes to it, or who goes on striking it while he leaves his opponent alone, has chosen.</summary>
    private bool MayTakeDuelOver(Creature hero) => hero.duellist is { IsAlive: true, ai: { IsCommitted: false } other }
        && (hasHeroBesideItFor > ComesToHimFor || BlowsInARow >= BlowsToChoose && Clock.Time - MathF.Max(other.countedAt, hero.duelSince) > ChoosesAnotherAfter);

    private void FightDuel(Creature hero, bool stepsIn)
    {
        leftHero = null;
        if (ComesCloserTo(hero) || IsCommitted || Body.tell is { IsShowing: true } || Body.IsHelpless || BlowsInARow > 0 || HasYetToBound)
            hero.duellistFightsAt = Clock.Time;
        hero.duellistSeesAt = Clock.Time;
        if (hero.duellist == creature && !stepsIn)
            return;
        (hero.duellist, hero.duelSince, hero.duellistFightsAt, hasHeroBesideItFor) = (creature, Clock.Time, Clock.Time, 0f);
        LeaveGround();
        if (!stepsIn || IsBloat || IsCommitted || Body.IsHelpless || !Body.IsGrounded)
            return;
        Body.motion.RoarAtHero();
        TellOfDuel(NetworkMessage_SetCreatureTellState.StepsIn);
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + RoarsAtHeroFor);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        comesOver = true;
    }

    /// <summary>Whoever is still on his way to him, or goes after him, doesn't lose the duel.</summary>
    private bool ComesCloserTo(Creature hero)
    {
        float distance = Vector2.Distance(Centre, hero.body!.CenterPointPosition);
        if (distance > cameWithin + HeroGetsAway)
            cameWithin = distance;
        if (distance > cameWithin - StepTowardsHero)
            return false;
        cameWithin = distance;
        return true;
    }

    /// <summary>The hero whom it has left to another, once that one has been slain or has lost him: it comes back at once, wherever it waits.</summary>
    private Creature? HeroToComeBackTo => leftHero is { IsAlive: true } hero && hero.Exists() && hero.body.Exists() && TakesPartInDuels && !hero.HasDuel ? hero : null;

    /// <summary>One at a time: the others go on waiting.</summary>
    private void SetOutForDuel(Creature hero)
    {
        if (leftHero != hero)
            return;
        leftHero = null;
        (hero.duellist, hero.duelSince, hero.duellistSeesAt, hero.duellistFightsAt) = (creature, Clock.Time, Clock.Time, Clock.Time);
    }

    /// <returns>0 beside the hero, 1 at the edge of his picture.</returns>
    private static float WayOut(Vector2 place, Vector2 hero) =>
        MathF.Max(MathF.Abs(place.X - hero.X) / HalfWidthOfPicture, MathF.Abs(place.Y - hero.Y) / HalfHeightOfPicture);

    /// <summary>On its patrol, it would come into the picture of the two.</summary>
    private bool WalksIntoDuel => IsSecond && WayOut(Centre, keepsOutOf) < 1f && Body.IsFacingWest == keepsOutOf.X < Centre.X;

    /// <summary>In great leaps, or on foot to the nearest place where nobody sees it; there it patrols until the duel is over.</summary>
    /// <returns>False if it finds none: then it keeps out of the duel where it is.</returns>
    private bool LeavesPicture(Vector2 centre)
    {
        if (!IsSecond || IsCommitted || HasToAnswer)
            return false;
        bool isSeen = visiblePlayerCreature.Exists(), findsNoWay = waysOutTried > MostWaysOut;
        if (findsNoWay && isSeen)
            return false;
        var hero = keepsOutOf;
        bool isOut = WayOut(centre, hero) > 1f;
        if (isOut)
            waysOutTried = 0;
        if (isOut || findsNoWay)
        {
            leftHero = visiblePlayerCreature ?? opponent;
            Body.motion.ComeIntoFightAgain();
            BeginPatrollingOrFollowing();
            return true;
        }

        if (CanLeap && FindLeapOut(centre, hero) is { } landing)
        {
            LeaveGround();
            LeapTo(centre, landing);
            return true;
        }

        if (groundTimer.IsDone)
        {
            waysOutTried++;
            outOfReach = ground; // it had time enough
            ground = FindPlaceOutOfPicture(centre, hero);
            groundTimer.SetNewDuration(ground is { } place ? StaysOnGround + Vector2.Distance(place, centre) * TimeForUnit : LooksForGroundAgain);
        }

        if (ground == null)
            return !isSeen; // nor does it come to look for him
        EndDetour();
        GoToGround(centre);
        return true;
    }

    /// <summary>As far out as one leap takes it, but not past the hero.</summary>
    private Vector2? FindLeapOut(Vector2 centre, Vector2 hero)
    {
        landingTimer.SetNewDuration(LooksForLandingAgain);
        if (game.dungeonRoom.astarGrid is not { } grid)
            return null;
        var cell = grid.GetCellAt(centre);
        float farthest = WayOut(centre, hero) + LeastLeapOut;
        Vector2? found = null;
        for (int x = -CellsOfLeapOut; x <= CellsOfLeapOut; x++)
        {
            for (int y = -CellsOfLeapOut; y <= CellsOfLeapOut; y++)
            {
                if (!grid.IsFloor(cell + new Vector2(x, y)) || grid.GetNode(cell + new Vector2(x, y)) is not { } node)
                    continue;
                var place = PlaceOn(grid, node);
                if (WayOut(place, hero) is var way && way > farthest && (place.X - hero.X) * (centre.X - hero.X) > 0f && CanLeapTo(centre, place, FarthestLeapOfGreat, FarthestLeapOfGreat))
                    (found, farthest) = (place, way);
            }
        }

        return found;
    }

    private Vector2? FindPlaceOutOfPicture(Vector2 centre, Vector2 hero)
    {
        if (game.dungeonRoom.astarGrid is not { } grid || grid.GetNode(grid.GetCellAt(centre)) is not { } own)
            return null;
        Vector2? found = null;
        LookAround(grid, own, barred: grid.GetNode(grid.GetCellAt(hero)));
        foreach (var node in known)
        {
            if (!node.isFloor || PlaceOn(grid, node) is var place && (place == outOfReach || WayOut(place, hero) < 1f) || IsTaken(place, BetweenGrounds)
                || game.dungeonRoom.Endangers(Box.Around(place, Body.ColliderBounds.Size)))
            {
                continue;
            }

            found = place;
            break;
        }

        known.Clear();
        return found;
    }

    /// <summary>One also sees there who has the duel.</summary>
    private void TellWhetherItLooksOn()
    {
        if (IsSecond != isKnownToLookOn && Clock.Time - toldOfDuelAt > BetweenWordsOfDuel)
            TellOfDuel(IsSecond ? NetworkMessage_SetCreatureTellState.LooksOn : NetworkMessage_SetCreatureTellState.Duels);
    }

    private void TellOfDuel(byte word)
    {
        (isKnownToLookOn, toldOfDuelAt) = (IsSecond, Clock.Time);
        SendTellState(word, sendNetworkMessage: true);
    }

    /// <summary>The machine that leads it has said so.</summary>
    internal void HearOfDuel(bool looksOn, bool stepsIn)
    {
        if (Enabled || !creature.IsElite)
            return;
        IsSecond = looksOn;
        if (looksOn)
            Body.motion.ComeIntoFightAgain();
        if (stepsIn)
            Body.motion.RoarAtHero();
    }
}

public sealed partial class Creature
{
    // Seconds.
    private const float LosesSightFor = 4f, FightsWithin = 6f; // else the duel is over
    private const float BetweenDuels = 1.5f, ComeOnTogetherFor = 3.5f;

    /// <summary>The one of the great who fights this hero.</summary>
    internal Creature? duellist;

    internal float duelSince, duellistSeesAt, duellistFightsAt, hasSecondAt = float.NegativeInfinity; // game time
    private float duelWonAt = float.NegativeInfinity; // likewise

    internal bool HasDuel => IsAlive && body.Exists() && duellist is { IsAlive: true, body: { } other } && duellist.Exists() && other.Exists()
        && Clock.Time - duellistSeesAt < LosesSightFor && Clock.Time - duellistFightsAt < FightsWithin;

    internal bool HasSecond => Clock.Time - hasSecondAt < LosesSightFor;

    /// <summary>He has just slain one of the great: small ones come at him, all together.</summary>
    internal bool HasWonDuel => Clock.Time - duelWonAt < ComeOnTogetherFor;

    internal bool HasDuelWithOther(Creature foe) => duellist != foe && (HasDuel || Clock.Time - duelWonAt < BetweenDuels);

    /// <summary>Units.</summary>
    internal float ToDuellist => HasDuel ? Vector2.Distance(duellist!.body!.CenterPointPosition, body!.CenterPointPosition) : float.PositiveInfinity;

    /// <summary>Whoever fights him has been slain.</summary>
    internal void WinDuel(Creature foe)
    {
        if (duellist == foe)
            (duellist, duelWonAt) = (null, Clock.Time);
    }
}
