namespace Cindervale;

// A hero fights one of the great at a time, and to the end. As soon as one has seen him, all others in the picture leave it in one leap, wherever they stand; the next one comes down beside the
// hero once the first is slain, with an entrance of his own. So three of them are three events of one room.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float RoarsAtHeroFor = 0.45f;
    private const float LongestWaitForDuel = 45f;
    private const float WaitsForHeroToLand = 1.5f; // who stands on something that is no rock never does

    // Units.
    private const float LineOfSeconds = 6.5f; // until they leave
    private const float StepTowardsHero = 0.5f, HeroGetsAway = 2f;
    private const float HalfWidthOfPicture = 13f, HalfHeightOfPicture = 7.5f, HalfAFigure = 1f;
    private const float FollowsWithin = 26f; // a hero who has gone on meanwhile

    private float cameWithin = float.PositiveInfinity; // units from the hero whom it fights
    private Vector2 keepsOutOf; // the hero whom another fights
    private float heroIsInAirSince; // game time

    /// <summary>Another of the great has the duel with the hero whom it sees.</summary>
    internal bool IsSecond { get; private set; }

    /// <summary>It has the duel, and others look on.</summary>
    internal bool HasSecond => Enabled && visiblePlayerCreature is { HasSecond: true } hero && hero.duellist == creature;

    private bool LooksOn => visiblePlayerCreature.Exists() && (IsSecond || IsKeptOut);

    private bool TakesPartInDuels => creature.IsElite && !Body.profile.IsFlyer && !Body.IsDoingBloatSequence && !IsLedByScene && state != CreatureAIState.NavigatingToParentCreature;

    /// <summary>On its patrol, it takes no notice of him, unless he strikes it.</summary>
    private bool LeavesToOther(Creature hero) => IsStrolling && BlowsInARow == 0 && TakesPartInDuels && hero.HasDuelWithOther(creature);

    private void TakePartInDuel()
    {
        bool wasSecond = IsSecond;
        IsSecond = false;
        if (!TakesPartInDuels || (visiblePlayerCreature ?? (IsStrolling ? null : opponent) ?? FindNearestHero(2f * HalfWidthOfPicture)) is not { IsAlive: true, body: { CenterPointPosition: var there } } hero
            || !hero.Exists())
        {
            return;
        }

        if (!hero.HasDuelWithOther(creature))
        {
            if (visiblePlayerCreature == hero || state == CreatureAIState.Pursuing)
                FightDuel(hero, stepsIn: wasSecond);
            return;
        }

        (IsSecond, keepsOutOf, hero.hasSecondAt) = (true, there, Clock.Time);
    }

    private void FightDuel(Creature hero, bool stepsIn)
    {
        opponent = hero;
        if (ComesCloserTo(hero) || IsCommitted || Body.tell is { IsShowing: true } || Body.IsHelpless || BlowsInARow > 0 || HasYetToBound)
            hero.duellistFightsAt = Clock.Time;
        hero.duellistSeesAt = Clock.Time;
        if (hero.duellist == creature && !stepsIn)
            return;
        (hero.duellist, hero.duellistFightsAt, hero.duelBeganAt) = (creature, Clock.Time, Clock.Time);
        LeaveGround();
        if (!stepsIn || IsBloat || IsCommitted || Body.IsHelpless || !Body.IsGrounded)
            return;
        Body.motion.RoarAtHero();
        SendTellState(NetworkMessage_SetCreatureTellState.StepsIn, sendNetworkMessage: true);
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

    /// <returns>0 beside the hero, 1 at the edge of his picture.</returns>
    private static float WayOut(Vector2 place, Vector2 hero) =>
        MathF.Max(MathF.Abs(place.X - hero.X) / HalfWidthOfPicture, MathF.Abs(place.Y - hero.Y) / HalfHeightOfPicture);

    /// <summary>On its patrol, it would come into the picture of the two.</summary>
    private bool WalksIntoDuel => IsSecond && WayOut(Centre, keepsOutOf) < 1f && Body.IsFacingWest == keepsOutOf.X < Centre.X;

    /// <summary>However far it may be from the two.</summary>
    private bool IsInPicture => device.isOnline ? WayOut(Centre, keepsOutOf) < 1f : CreatureTracker.IsSeen(Centre.PlusX(Centre.X < keepsOutOf.X ? HalfAFigure : -HalfAFigure));

    /// <summary>In one leap, as soon as its blow is over.</summary>
    private bool LeavesPicture()
    {
        if (!IsSecond || IsCommitted || Body.IsHelpless || HandIsEmpty || !(Body.IsGrounded || Body.RestsOnSomebody) || !IsInPicture)
            return false;
        changesGround = false;
        LeaveInOneLeap();
        return true;
    }

    private void LeaveInOneLeap()
    {
        leftAt = Clock.Time;
        StopTell(sendNetworkMessage: true);
        BeginPatrollingOrFollowing();
        if (Body.profile.IsFlyer)
            GoOnInFlight(state); // others would let it fly on up there
        visiblePlayerCreature = opponent = leavesRingOf = null;
        Body.pendingMovementDirection = Direction.None;
        SendTellState(NetworkMessage_SetCreatureTellState.LeavesPicture, sendNetworkMessage: true);
        Body.LeavePicture(comesBackAtOnce: changesGround, changesGround ? placeFound : null);
    }

    /// <summary>It is out of the picture, until a hero near there has no other of the great. Where nobody is left near there, it goes back to its floor.</summary>
    private void WaitForItsTurn()
    {
        if (!creature.IsElite)
        {
            if (leavesRingOf is { } fighter)
                ComeBackIntoRing(fighter);
            else
                ComeFromAbove();
            return;
        }

        if (!Body.IsOutOfPicture)
            return;
        (Creature? next, float nearest, bool isAnybodyThere, bool isFightBelow, bool isInAir) = (null, float.PositiveInfinity, false, false, false);
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, BelongsToAPlayer: true, body.CenterPointPosition: var there })
                continue;
            isAnybodyThere = true;
            float away = Vector2.Distance(there, Body.PlaceBelow);
            if (Clock.Time - leftAt < LongestWaitForDuel && hero.HasDuelWithOther(creature))
                isFightBelow |= away < FollowsWithin;
            else if (!hero.body.HasAFootOnRock && !changesGround && Clock.Time - heroIsInAirSince < WaitsForHeroToLand) // from a leap, he would come down elsewhere
                isInAir = true;
            else if (away < nearest)
                (next, nearest) = (hero, away);
        }

        if (!isInAir && next == null)
            heroIsInAirSince = Clock.Time;

        if (next == null ? isAnybodyThere : isFightBelow && nearest >= FollowsWithin)
            return;
        var place = Body.PlaceBelow;
        if (next is { body.CenterPointPosition: var target } && nearest < FollowsWithin)
        {
            (next.duellist, next.duellistSeesAt, next.duellistFightsAt, next.duelBeganAt) = (creature, Clock.Time, Clock.Time, Clock.Time); // the others go on waiting
            place = changesGround && placeFound is { } told && StrikesFrom(told, target) ? told : FindPlaceToComeDown(target) ?? placeFound ?? place;
        }

        (IsSecond, placeFound, standsAboutSince) = (false, null, Clock.Time + CreatureBody.FallsInFor);
        waryTimer.SetNewDuration(StaysWary);
        Body.ComeDownAt(place);
        if (next is { body.CenterPointPosition.X: var x })
            Body.FacePositionXImmediately(x); // as seen from there
        SendTellState(NetworkMessage_SetCreatureTellState.ComesDown, sendNetworkMessage: true);
        if (changesGround && next is { body.CenterPointPosition: var near } && Vector2.Distance(near, place) < FollowsWithin)
            ComeBackAt(next);
    }

    /// <summary>The hero may have gone on while he was out of the picture: then the mark goes with him.</summary>
    /// <param name="feet">Where a mark has said that he comes down.</param>
    /// <param name="hero">The middle of his body.</param>
    private bool StrikesFrom(Vector2 feet, Vector2 hero) =>
        Vector2.Distance(feet.PlusY(HalfABodyOnGround), hero) is var away && away >= LandsBesideHero && away <= (Weapon is RangedWeapon ? FarthestOfShooters : StrikesFromLanding);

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
    private const float BetweenDuels = 2.4f; // he has come down, and the victor has had his moment
    private const float ComeOnTogetherFor = 6f;

    private const float FriendsMeetWithin = 5f, FriendsPartBeyond = 10f; // units: nobody leaves and comes back with each of their steps

    /// <summary>The one of the great who fights this hero.</summary>
    internal Creature? duellist;

    internal float duellistSeesAt, duellistFightsAt, hasSecondAt = float.NegativeInfinity; // game time
    private float duelWonAt = float.NegativeInfinity; // likewise
    internal float duelBeganAt; // likewise

    internal bool HasDuel => IsAlive && body.Exists() && duellist is { IsAlive: true, body: { } other } && duellist.Exists() && other.Exists()
        && Clock.Time - duellistSeesAt < LosesSightFor && Clock.Time - duellistFightsAt < FightsWithin;

    internal bool HasSecond => Clock.Time - hasSecondAt < LosesSightFor;

    /// <summary>He has just slain one of the great: small ones come at him, all together.</summary>
    internal bool HasWonDuel => Clock.Time - duelWonAt < ComeOnTogetherFor;

    internal bool HasDuelWithOther(Creature foe) => duellist != foe && (HasDuel || Clock.Time - duelWonAt < BetweenDuels) || game.IsCouchCoop && SharesDuelOfFriend(foe);

    /// <summary>Friends in one place fight the same one of the great, or two of them would stand in each other: whoever came later leaves.</summary>
    private bool SharesDuelOfFriend(Creature foe)
    {
        if (!body.Exists())
            return false;
        float within = duellist == foe ? FriendsMeetWithin : FriendsPartBeyond;
        foreach (var friend in db.faction_light.CreaturesInFight)
        {
            if (friend != this && friend.Exists() && friend is { BelongsToAPlayer: true, HasDuel: true } && friend.duellist != foe && (!HasDuel || friend.duelBeganAt < duelBeganAt)
                && Vector2.Distance(friend.body!.CenterPointPosition, body.CenterPointPosition) < within)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Units.</summary>
    internal float ToDuellist => HasDuel ? Vector2.Distance(duellist!.body!.CenterPointPosition, body!.CenterPointPosition) : float.PositiveInfinity;

    /// <summary>Whoever fights him has been slain.</summary>
    internal void WinDuel(Creature foe)
    {
        if (duellist == foe)
            (duellist, duelWonAt) = (null, Clock.Time);
    }
}
