namespace Cindervale;

// Nobody just takes it: whoever has taken two blows or shots, and can't strike back from there, runs into cover at once or, where there is none beside him, leaps off to where he reaches the hero. His answer comes next.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float BetweenBreaks = 1.4f; // players may follow him
    private const float AnswersFromThereWithin = 2.5f;

    private const float RunsToCover = 6f; // units a second

    private float brokeAwayAt = float.NegativeInfinity; // game time

    /// <summary>It comes before all who only wait.</summary>
    private bool WaitsToAnswer => HasToAnswer && WaitsBecause == ReasonToWait.AnotherBurns;

    private bool CanAnswerFromHere => Body.tell is { IsShowing: true } || IsCloseEnoughToAttack && WaitsBecause is ReasonToWait.None or ReasonToWait.AnotherBurns;

    /// <returns>True if he leaps or runs.</returns>
    private bool BreaksAway()
    {
        if (BlowsInARow < MostWithoutAnswer || state != CreatureAIState.Pursuing || creature.IsElite || IsBloat || IsOpponent || !HasToAnswer || IsOutOfStep || CanAnswerFromHere || Clock.Time - brokeAwayAt < BetweenBreaks || !CanLeap
            || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body.CenterPointPosition: var hero })
        {
            return false;
        }

        if (!RunsIntoCover(hero))
        {
            if (FindSpot(Centre, hero, mayHide: true) is not { } place)
                return false;
            LeapToSpot(place);
        }

        brokeAwayAt = Clock.Time;
        rowTimer.SetNewDuration(AnswersFromThereWithin);
        return true;
    }

    /// <summary>Along his own floor, past friends.</summary>
    private bool RunsIntoCover(Vector2 hero)
    {
        var centre = Centre;
        foreach (float way in (ReadOnlySpan<float>)[ShortRun, -ShortRun, FarRun, -FarRun])
        {
            if (!IsGoodStep(way, hero, isInHaste: true) || game.TotalBlocksInPath(centre.PlusX(way), hero) == 0)
                continue;
            RunTo(centre.X + way, RunsToCover);
            return true;
        }

        return false;
    }
}
