namespace Cindervale;

// Of several of the great around a hero, one has a duel with him. The others are his seconds: they keep out of it where one sees them, with their weapons low, and one of them
// steps in with a roar as soon as he is beaten, driven off or slain, or has had his time. Whoever shoots does so meanwhile, now and then.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float LeastOfDuel = 3f, LongestDuel = 10f;
    private const float LosesSightFor = 2f, ThreatensWithin = 4f, ThreatensFromAfarWithin = 1.2f; // or he has been driven off
    private const float BetweenShotsOfSecond = 4f;
    private const float RoarsAtHeroFor = 0.45f;
    private const float LeavesHeroIn = 0.8f;
    private const float ChoosesAnotherAfter = 2.5f; // a hero who no longer strikes his opponent
    private const float BetweenWordsOfDuel = 0.5f; // to other machines

    // Units.
    private const float LineOfSeconds = 6.5f;
    private const float ClearlyNearer = 1.5f;

    private const int BlowsToChoose = 2; // in a row

    private bool leavesRing;
    private float besideHeroFor; // seconds: he has come to it, or it finds no way out
    private bool isKnownToLookOn; // on other machines
    private float toldOfDuelAt = float.NegativeInfinity; // game time

    /// <summary>Another of the great has the duel with the hero whom it sees.</summary>
    internal bool IsSecond { get; private set; }

    /// <summary>It has the duel, and others look on.</summary>
    internal bool HasSecond => Enabled && visiblePlayerCreature is { } hero && hero.duellist == creature && Clock.Time - hero.hasSecondAt < LosesSightFor;

    /// <summary>Whoever doesn't see the hero yet comes to where he does.</summary>
    private bool LooksOn => IsSecond && visiblePlayerCreature.Exists();

    private bool TakesPartInDuels => creature.IsElite && TakesTurns && state is not (CreatureAIState.Exclaiming or CreatureAIState.NavigatingToParentCreature) && !IsStrolling;

    /// <summary>It keeps quiet, but for a shot now and then.</summary>
    private bool LeavesDuelToOther => IsSecond && !(Weapon is RangedWeapon && Clock.Time - threatenedAt > BetweenShotsOfSecond);

    private void TakePartInDuel()
    {
        bool wasSecond = IsSecond;
        IsSecond = false;
        if (!TakesPartInDuels || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { CenterPointPosition: var there } } hero || !hero.Exists())
            return;
        bool sees = visiblePlayerCreature == hero;
        if (hero.duellist == creature)
        {
            if (sees)
                hero.duellistSeesAt = Clock.Time;
            if (IsCommitted || Body.tell is { IsShowing: true })
                (hero.duelHasBegun, hero.duellistThreatensAt) = (true, Clock.Time);
            return;
        }

        if (hero.duellist is not { IsAlive: true, body: { } body, ai: { } other } || !hero.duellist.Exists() || !body.Exists() || Clock.Time - hero.duellistSeesAt > LosesSightFor)
        {
            if (sees)
                BeginDuel(hero, stepsIn: wasSecond);
            return;
        }

        float distance = Vector2.Distance(Centre, there);
        besideHeroFor = wasSecond && sees && distance < SecondLine && !Body.IsHelpless ? besideHeroFor + Clock.FrameDelta : 0f;
        bool isNearer = distance < Vector2.Distance(body.CenterPointPosition, there) - ClearlyNearer && !other.IsCommitted && (!hero.duelHasBegun || besideHeroFor > LeavesHeroIn);
        if (sees && (isNearer || !Body.IsHelpless && !IsOutOfStep && other.HasHadItsDuel(hero, isDrivenOff: distance < EndOfLine && Vector2.Distance(body.CenterPointPosition, there) > EndOfLine) && hero.IsNextToDuel(creature.NetID, threatenedAt)))
        {
            other.comesOnAgain = true; // it gives way
            BeginDuel(hero, stepsIn: wasSecond && besideHeroFor == 0f);
            return;
        }

        (IsSecond, hero.hasSecondAt) = (true, Clock.Time);
        if (!wasSecond)
            leavesRing = true;
        if (IsCommitted || !IsInRing(Centre, there) || !leavesRing || Body.IsHelpless || IsOutOfStep || !CanLeap)
            return;
        leavesRing = false; // later he only steps back, and a hero who comes to him gets at him
        landingTimer.SetNewDuration(LooksForLandingAgain);
        if (FindLanding(Centre, Centre, least: FarthestDrop, lowest: -CellsBelow, awayFrom: there) is { } place)
            LeapTo(Centre, place);
    }

    private bool HasHadItsDuel(Creature hero, bool isDrivenOff)
    {
        float duel = Clock.Time - hero.duelSince;
        return !IsCommitted && Body.tell is not { IsShowing: true }
            && (duel > LongestDuel || duel > LeastOfDuel && Body.motion.WillRoar || MathF.Min(duel, Clock.Time - hero.duellistThreatensAt) > (isDrivenOff ? ThreatensFromAfarWithin : ThreatensWithin));
    }

    /// <summary>Whoever steps in is seen and heard to do so, and then comes at once.</summary>
    private void BeginDuel(Creature hero, bool stepsIn)
    {
        (IsSecond, hero.duellist, hero.duelSince, hero.duellistSeesAt, hero.duelHasBegun) = (false, creature, Clock.Time, Clock.Time, stepsIn || hero.duellist.Exists());
        if (!stepsIn || IsCommitted || Body.IsHelpless || !Body.IsGrounded)
            return;
        Body.motion.RoarAtHero();
        TellOfDuel(NetworkMessage_SetCreatureTellState.StepsIn);
        outOfStepUntil = MathF.Max(outOfStepUntil, Clock.Time + RoarsAtHeroFor);
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        FindBreath();
        comesOver = true;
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
        if (stepsIn)
            Body.motion.RoarAtHero();
    }

    /// <summary>Heroes choose, too: whomever one goes on striking, while he leaves his opponent alone, is his opponent.</summary>
    private void BeChosen()
    {
        if (IsSecond && BlowsInARow >= BlowsToChoose && visiblePlayerCreature is { duellist: { } other } hero && !other.ai.IsCommitted
            && Clock.Time - MathF.Max(other.ai.countedAt, hero.duelSince) > ChoosesAnotherAfter)
        {
            BeginDuel(hero, stepsIn: false);
        }
    }
}

public sealed partial class Creature
{
    /// <summary>The one of the great who fights this hero.</summary>
    internal Creature? duellist;

    internal float duelSince, duellistSeesAt, duellistThreatensAt, hasSecondAt = float.NegativeInfinity; // game time
    internal bool duelHasBegun; // he has threatened, or taken it from another: until then, it is that of the nearest

    private FirstOfFoes nextToDuel;

    /// <summary>Whoever asks would step in.</summary>
    internal bool IsNextToDuel(NetID foe, float threatenedAt) => nextToDuel.Is(foe, threatenedAt, orNobody: default);
}
