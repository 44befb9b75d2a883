namespace Cindervale;

// The part of one foe in a phrase: he is called, leaps up, shouts, runs in and stands in full light from then on; he strikes once, and is open, if the hero reaches him, when all have struck.
public sealed partial class CreatureAI
{
    internal const float WorthOfOtherSideInPhrase = 4f; // seconds of waiting

    // Seconds.
    private const float IsCalledFor = 2.5f;
    private const float TakesOverAfter = 0.1f, ForgetsToTakeOverIn = 0.5f;
    private const float KnowsNoWayFor = 0.7f, LetsOthersComeFor = 0.1f;

    private const float RunsIn = 7f; // units a second

    private float takesOverAt = float.PositiveInfinity, calledUntil = float.NegativeInfinity, opensUntil = float.NegativeInfinity; // game time
    private float beganPhraseAt, knowsNoWayUntil; // likewise
    private float comesToSide; // -1 west, 1 east
    private bool strikesOnce; // others of its phrase come next

    /// <summary>Whom it means, on foot or in the air.</summary>
    internal Creature? Prey => prey ?? visiblePlayerCreature;

    /// <summary>Likewise, or whom it is after, though rock is between them.</summary>
    internal Creature? Opponent => Prey ?? (state == CreatureAIState.Pursuing ? opponent : Body.profile.IsFlyer && game.fightWatch.IsHeard ? FindNearestHero(Territory) : null);

    /// <summary>It has begun to burn in a phrase that still goes on.</summary>
    private bool IsInPhrase => Prey is { } hero && hero.Phrase.Holds(creature);

    /// <summary>It is its turn: it waits behind nobody.</summary>
    private bool IsCalled => Clock.Time < calledUntil && Opponent is not { IsInDuel: true };

    /// <summary>It is on its way to the hero, or burns.</summary>
    internal bool HasYetToStrike => IsAboutToStrike || IsCalled && beganBlowAt < calledUntil - IsCalledFor;

    internal bool MayBeCalled => !IsCalled && Clock.Time >= knowsNoWayUntil && !creature.IsElite && !IsBloat && !IsOffBalance
        && (Body.profile.IsFlyer ? !HasAnnouncedItself && !IsOutOfStep : state == CreatureAIState.Pursuing && !Flies && !IsCommitted && !HandIsEmpty && !Body.IsCrushed);

    /// <summary>Game time.</summary>
    internal float WaitsSince => InLineSince;

    /// <summary>Its blow is still to come, or on its way.</summary>
    internal bool IsAboutToStrike => Weapon is Flail { IsBusySwinging: true } ? false : Body.tell is { IsShowing: true, IsDark: false };

    /// <summary>A hit has stopped it, or it has thought better of it: another may come in its place.</summary>
    internal bool HasLeftPhrase => Body.tell is { IsBursting: true } || Body.tell is not { IsShowing: true } && beganBlowAt < beganPhraseAt && !Body.profile.IsFlyer;

    internal void BeginPhrase() => beganPhraseAt = Clock.Time;

    /// <summary>There is no room for it yet: the others are called first.</summary>
    internal void LetOthersCome() => knowsNoWayUntil = Clock.Time + LetsOthersComeFor;

    /// <param name="hero">Whose phrase it is.</param>
    /// <param name="side">Of the hero: -1 west, 1 east.</param>
    /// <returns>False if it has no way to him.</returns>
    internal bool ComesIn(Creature hero, float side)
    {
        if (!HasWayIn(hero.body!.CenterPointPosition))
        {
            knowsNoWayUntil = Clock.Time + KnowsNoWayFor;
            return false;
        }

        calledUntil = Clock.Time + IsCalledFor;
        if (Body.profile.IsFlyer)
        {
            if (state == CreatureAIState.Flying_LookingForTarget)
                GoOnInFlight(CreatureAIState.Flying_FlyingTowardsTarget);
            return true;
        }

        (takesOverAt, comesToSide) = (Clock.Time + TakesOverAfter, side);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        return true;
    }

    private bool HasWayIn(Vector2 hero) => Body.profile.IsFlyer ? IsFree(Centre, hero)
        : CanStrikeFromHere || !FightsFromAfar && (visiblePlayerCreature.Exists() && MathF.Abs(hero.Y - Centre.Y) < HeightOfStep || HasLeapIn) || MayComeFromAbove(hero);

    private bool HasLeapIn => FindPlaceBesideHero(isBeyond: false, FarthestOverHero, nearest: 1) != null || FindPlaceBesideHero(isBeyond: true, FarthestOverHero, nearest: 1) != null;

    /// <summary>Over everybody's heads, or on foot: by his way one sees who comes next, and from where.</summary>
    /// <returns>True if it leaps.</returns>
    private bool TakesOver()
    {
        if (Clock.Time < takesOverAt)
            return false;
        bool isLate = Clock.Time > takesOverAt + ForgetsToTakeOverIn;
        if (!isLate && (!CanLeap || HasJustBeenHit || IsOutOfStep))
            return false;
        takesOverAt = float.PositiveInfinity;
        if (isLate || IsCommitted || Body.tell is { IsShowing: true } || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body.CenterPointPosition: var hero } prey || !prey.Exists())
            return false;
        Body.inCrowd?.ComeForward();
        Body.motion.TakeOver();
        leavesSpotAt = Clock.Time + StaysOnSpot; // he doesn't leap off again
        var centre = Centre;
        bool isBeyond = (centre.X - hero.X) * comesToSide < 0f && !IsOpponent;
        if (CanStrikeFromHere && (FightsFromAfar || !isBeyond && !isBehindFriend))
            return false;
        if (!FightsFromAfar && (LeapBesideHero(isBeyond, FarthestOverHero) || !CanStrikeFromHere && LeapBesideHero(!isBeyond, FarthestOverHero)))
            return true;
        if (!FightsFromAfar && RunsAside(hero.X < centre.X ? -1f : 1f, hero, RunsIn))
            return true;
        if (CanStrikeFromHere || !MayComeFromAbove(hero))
            return false;
        prey.Phrase.ComesFromAbove();
        LeaveInOneLeap();
        opponent = prey;
        return true;
    }

    private bool MayComeFromAbove(Vector2 hero) => Opponent is { Phrase.MayComeFromAbove: true } && Body.HasAFootOnRock && FindPlaceToComeDown(hero) != null;

    /// <summary>Neither a way nor a leap has led to him: it has gone straight up, like one of the great, and comes down beside him. There he begins to burn: a warning in the air, or behind a roof, would be none.</summary>
    private void ComeFromAbove()
    {
        if (!Body.IsOutOfPicture)
            return;
        var hero = opponent is { IsAlive: true } && opponent.Exists() ? opponent : null;
        var place = hero == null ? null : FindPlaceToComeDown(hero.body!.CenterPointPosition);
        Body.ComeDownAt(place ?? Body.PlaceBelow);
        if (hero != null)
            Body.FacePositionXImmediately(hero.body!.CenterPointPosition.X); // as seen from there
        SendTellState(NetworkMessage_SetCreatureTellState.ComesDown, sendNetworkMessage: true);
        if (place == null)
            return;
        visiblePlayerCreature = hero;
        BeginPursuing();
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
    }

    /// <summary>It has struck, and so have all others: as soon as its weapon rests, it is open.</summary>
    internal void BeOpenAfterPhrase()
    {
        calledUntil = float.NegativeInfinity;
        opensUntil = Clock.Time + Phrase.Harvest;
    }

    private void OpenAfterPhrase()
    {
        if (Clock.Time > opensUntil || WaitingForWeaponToFinish || Weapon is Flail)
            return;
        opensUntil = float.NegativeInfinity;
        if (Body.profile.IsFlyer || creature.IsElite || !Body.IsGrounded || IsOutOfStep || Body.tell is { IsShowing: true } || HeroIsFarOff)
            return;
        LoseBalance();
        SendTellState(NetworkMessage_SetCreatureTellState.LostBalance, sendNetworkMessage: true);
    }
}
