namespace Cindervale;

// Something breaks off a foe now and then (CreatureBody.Breaking.cs). The great come on again from elsewhere, so that no fight repeats one exchange.
public sealed partial class CreatureAI
{
    private const float StrikesFirstFor = 0.8f; // seconds from his roar on, which takes half of them

    private bool comesOnAgain; // as soon as it is on its feet
    private float strikesFirstUntil = float.NegativeInfinity; // game time
    private bool cameOver; // the hero's head, the last time

    /// <summary>An elite is on its knees: whatever it was about to do is over.</summary>
    public void OnBroken()
    {
        FindBreath(); // on all machines
        if (!Enabled)
            return;
        LoseTurn(BodyMotion.BeatenFor);
        flightTimer.Reset(); // he falls out of his leap
        comesOnAgain = true;
    }

    /// <summary>He has risen, and whoever struck him is out of his arms: what is new in this third comes now.</summary>
    internal void OnRoared()
    {
        if (!Enabled)
            return;
        FindBalance();
        FindBreath();
        strikesFirstUntil = Clock.Time + StrikesFirstFor;
        comesOnAgain &= Way != WayOfTheGreat.Rush || DigsIn; // which needs the ground
    }

    /// <summary>After his roar comes his blow: if he can strike from there, and stands in no corner, he goes elsewhere only after that.</summary>
    private bool StrikesFirst => Clock.Time < strikesFirstUntil && visiblePlayerCreature is { body: not null } && !HandIsEmpty
        && (BurnsOverRoar || IsCloseEnoughToAttack || IsCloseEnoughToStartTellFromFarAway) && !HasFriendInLineOfFire;

    /// <summary>It was driven back, and has to come on again: it rests less for that, so that it strikes as often as if it had stood.</summary>
    /// <param name="seconds">For the way.</param>
    internal void MakeUpFor(float seconds)
    {
        if (restTimer.IsRunning)
            restTimer.ExtendDuration(-seconds);
        else
            waited += seconds;
    }

    /// <summary>
    /// After each of its openings, however many blows it takes meanwhile, and in turn: over the hero's head, so that he has to turn and the fight goes the other way, or out of
    /// his reach, and from there with a run.
    /// </summary>
    private void ComeOnAgain()
    {
        if (!comesOnAgain || Body.IsHelpless || Body.motion.HasYetToRoar || StrikesFirst || !CanLeap || visiblePlayerCreature is { body.IsHurled: true }) // he still flies, and comes down elsewhere
            return;
        comesOnAgain = false;
        justGotHitTimer.Reset(); // or it would fall back at once
        if (LeapBackToDigIn())
            return;
        cameOver = !IsSecond && (IsCornered || !cameOver) && PassHero();
        if (cameOver || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
            return;
        if (Vector2.Distance(Centre, hero) < SecondLine)
            BreakLoose(hero.X);
        ThreatenOnWay(Centre, TakesRunFor, takesRun: true);
    }

    private bool IsCornered => (visiblePlayerCreature ?? opponent)?.body is { CenterPointPosition: var hero }
        && !IsFree(Centre, Centre.PlusX(MathF.CopySign(RoomToLand, Centre.X - hero.X)));
}
