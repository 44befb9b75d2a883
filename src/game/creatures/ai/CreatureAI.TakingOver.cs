namespace Cindervale;

// The part of one foe in a phrase: he is called, leaps up, shouts, runs in and stands in full light from then on; he strikes once, and is open when all have struck.
public sealed partial class CreatureAI
{
    internal const float WorthOfOtherSideInPhrase = 4f; // seconds of waiting

    // Seconds.
    private const float IsCalledFor = 2f;
    private const float TakesOverAfter = 0.1f, ForgetsToTakeOverIn = 0.5f;

    private const float RunsIn = 7f; // units a second

    private float takesOverAt = float.PositiveInfinity, calledUntil = float.NegativeInfinity, opensUntil = float.NegativeInfinity; // game time
    private float beganPhraseAt; // likewise
    private float comesToSide; // -1 west, 1 east
    private bool strikesOnce; // others of its phrase come next

    /// <summary>Whom it means, on foot or in the air.</summary>
    internal Creature? Prey => prey ?? visiblePlayerCreature;

    /// <summary>It has begun to burn in a phrase that still goes on.</summary>
    private bool IsInPhrase => Prey is { } hero && hero.Phrase.Holds(creature);

    /// <summary>It is its turn: it waits behind nobody.</summary>
    private bool IsCalled => Clock.Time < calledUntil;

    internal bool MayBeCalled => !IsCalled && state == CreatureAIState.Pursuing && !creature.IsElite && !IsBloat && !Body.profile.IsFlyer && !IsCommitted && !HandIsEmpty && !IsOffBalance && !Body.IsCrushed;

    /// <summary>Game time.</summary>
    internal float WaitsSince => InLineSince;

    /// <summary>Its blow is still to come, or on its way.</summary>
    internal bool IsAboutToStrike => Weapon is Flail { IsBusySwinging: true } ? false : Body.tell is { IsShowing: true, IsDark: false };

    /// <summary>A hit has stopped it, or it has thought better of it: another may come in its place.</summary>
    internal bool HasLeftPhrase => Body.tell is { IsBursting: true } || Body.tell is not { IsShowing: true } && beganBlowAt < beganPhraseAt && !Body.profile.IsFlyer;

    internal void BeginPhrase() => beganPhraseAt = Clock.Time;

    /// <param name="inSeconds">It begins to burn then, and is there by that time.</param>
    /// <param name="side">Of the hero: -1 west, 1 east.</param>
    internal void ComeIn(float inSeconds, float side)
    {
        calledUntil = Clock.Time + inSeconds + IsCalledFor;
        (takesOverAt, comesToSide) = (Clock.Time + TakesOverAfter, side);
        if (!restTimer.IsDone)
            restTimer.SetDurationAndPercentageDone(2f * MathF.Max(inSeconds, OneFrame), percentageDone: 0.5f); // in the second half it comes closer
        FindBreath();
    }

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
        if (isLate || IsCommitted || Body.tell is { IsShowing: true } || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
            return false;
        Body.inCrowd?.ComeForward();
        Body.motion.TakeOver();
        leavesSpotAt = Clock.Time + StaysOnSpot; // he doesn't leap off again
        var centre = Centre;
        bool isBeyond = (centre.X - hero.X) * comesToSide < 0f;
        if (FightsFromAfar || !isBeyond && !isBehindFriend && IsCloseEnoughToAttack)
            return false;
        return LeapBesideHero(isBeyond, FarthestOverHero) || !IsCloseEnoughToAttack && LeapBesideHero(!isBeyond, FarthestOverHero) || RunsAside(hero.X < centre.X ? -1f : 1f, hero, RunsIn);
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
        if (Body.profile.IsFlyer || creature.IsElite || !Body.IsGrounded || IsOutOfStep || Body.tell is { IsShowing: true })
            return;
        LoseBalance();
        SendTellState(NetworkMessage_SetCreatureTellState.LostBalance, sendNetworkMessage: true);
    }
}
