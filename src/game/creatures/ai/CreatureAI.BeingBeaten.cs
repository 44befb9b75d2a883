namespace Cindervale;

// Something breaks off a foe now and then (CreatureBody.Breaking.cs). The great come on again from elsewhere, so that no fight repeats one exchange.
public sealed partial class CreatureAI
{
    // Units.
    private const float FarthestOverHero = 7.4f;

    private const int CellsBeyond = 2; // a hero

    // Seconds.
    private const float BeforeRow = 0.6f; // so long is it in the air
    private const float TakesRunFor = 0.42f; // likewise, away from the hero

    private bool comesOnAgain; // as soon as it is on its feet
    private bool comesOver; // as soon as it has rested

    /// <summary>An elite is on its knees: whatever it was about to do is over.</summary>
    public void OnBroken()
    {
        FindBreath(); // on all machines
        if (!Enabled)
            return;
        LoseTurn(BodyMotion.BeatenFor);
        comesOnAgain = true;
    }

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
    /// Each time in another way, however many blows it takes meanwhile: over the hero's head, so that he has to turn and the fight goes the other way, or out of his reach,
    /// and from there with a run.
    /// </summary>
    private void ComeOnAgain()
    {
        if (!comesOnAgain || Body.IsHelpless || !CanLeap)
            return;
        bool isCornered = IsCornered; // there it doesn't stay on its knees
        if (Body.IsOnItsKnees && !isCornered)
            return;
        comesOnAgain = false;
        justGotHitTimer.Reset(); // or it would fall back at once
        if ((isCornered || Body.PartsLost % 2 != 0) && LeapOverHero() || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
            return;
        if (Vector2.Distance(Centre, hero) < SecondLine)
            BreakLoose(hero.X);
    }

    /// <summary>
    /// Once it has lost a third of its health, it comes to each row from the other side, so that the hero has to turn, or takes a run for its leap. Who shoots would only have
    /// to walk away from there.
    /// </summary>
    private void ComeOver()
    {
        if (!comesOver || restTimer.SecondsRemaining > BeforeRow || IsOutOfStep || HasToAnswer || !CanLeap)
            return;
        comesOver = false;
        if (!Pounces || visiblePlayerCreature is not { body.CenterPointPosition: var hero })
        {
            LeapOverHero();
        }
        else if (Vector2.Distance(Centre, hero) < SecondLine)
        {
            BreakLoose(hero.X);
            outOfStepUntil = Clock.Time + TakesRunFor;
        }
    }

    private bool IsCornered => (visiblePlayerCreature ?? opponent)?.body is { CenterPointPosition: var hero }
        && !IsFree(Centre, Centre.PlusX(MathF.CopySign(RoomToLand, Centre.X - hero.X)));

    private bool LeapOverHero()
    {
        if (state != CreatureAIState.Pursuing || (visiblePlayerCreature ?? opponent) is not { IsAlive: true, body: { } hero } || !hero.Exists()
            || game.dungeonRoom.astarGrid is not { } grid)
        {
            return false;
        }

        var (centre, there) = (Centre, hero.CenterPointPosition);
        var cell = grid.GetCellAt(there);
        cell = FloorBelow(grid, cell, cell.Y - CellsBelow);
        for (int x = 1; x <= CellsBeyond; x++)
        {
            var next = FloorBelow(grid, cell + new Vector2(there.X < centre.X ? -x : x, 1f), cell.Y - 1f); // perhaps on a step
            if (!grid.IsFloor(next) || grid.IsPassage(next) || grid.GetNode(next) is not { } node)
                continue;
            var place = PlaceOn(grid, node);
            if (MathF.Abs(place.X - there.X) < LandsBesideHero || !CanLeapTo(centre, place, FarthestOverHero))
                continue;
            LeapTo(centre, place, CreatureBody.BaseJumpForce);
            return true;
        }

        return false;
    }
}
