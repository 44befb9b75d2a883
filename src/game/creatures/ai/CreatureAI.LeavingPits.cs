namespace Cindervale;

// In a pit of two cells, one of the great is all that one sees. So he never goes in: from its brink he shoots down, or his roar throws the hero out of it. Wherever he has got into one all the same,
// he gets out as he does of a corner, before he threatens anybody, also if what he has thrown is still out there. The same holds for the inner end of a niche, where half of him would be in the rock,
// and for the mouth of a way into another room, where no hero can follow him.
public sealed partial class CreatureAI
{
    private const float BeforeBrink = 0.4f, Sways = 0.2f; // units from his middle; the second one more, once he stands there

    // Seconds.
    private const float RoarsIntoPitAgain = 3f;
    private const float WaitsOnBrink = 1.2f; // above a hero whom his roar doesn't reach
    private const float LooksForBrinkAgain = 1.5f;

    private float foundNoBrinkAt = float.NegativeInfinity; // game time

    private bool IsInPit => IsIn(niches: false);
    private bool IsInPitOrNiche => IsIn(niches: true);

    /// <param name="niches">They count, too.</param>
    private bool IsIn(bool niches) => creature.IsElite && game.dungeonRoom.astarGrid is { } grid && grid.FindFooting(grid.GetCellAt(Centre)) is { vector: var floor }
        && (grid.IsPit(floor) || niches && (grid.IsNiche(floor) || IsInNarrows || game.dungeonRoom.IsInMouth(Centre)));

    /// <summary>He would come down in one.</summary>
    private bool WouldFillPit(Vector2 place) => creature.IsElite && (game.dungeonRoom.IsOverPit(place) || game.dungeonRoom.IsInMouth(place)) || IsTooNarrow(place);

    /// <summary>His weapon would take him there.</summary>
    private bool WouldLeapIntoPit(Vector2 hero) => WouldFillPit(hero) && !IsInPit;

    /// <summary>From far above he goes down all the same: in there, he finds the brink on which the hero is in his reach.</summary>
    private void StayOnBrink()
    {
        if (!creature.IsElite || Body is not { pendingMovementDirection: not Direction.None and var way, HasAFootOnRock: true } || game.dungeonRoom.astarGrid is not { } grid)
            return;
        float toBrink = BeforeBrink + (stoodFor > 0f ? Sways : 0f);
        var ahead = Centre.PlusX(way == Direction.West ? -toBrink : toBrink);
        if (!grid.IsFloor(grid.GetCellAt(ahead)) && WouldFillPit(ahead) && !IsInPit && (stoodFor < WaitsOnBrink || (visiblePlayerCreature ?? opponent)?.body is { } hero && Body.ReachesWithRoar(hero)))
            Body.pendingMovementDirection = Direction.None;
    }

    /// <summary>In a pit or a niche. He gets out as he does of a corner, but for a while not if he has just found no way.</summary>
    private bool IsInTightPlace => creature.IsElite && !Body.IsBoss && state == CreatureAIState.Pursuing && !IsOutOfBreath && Clock.Time - foundNoBrinkAt >= LooksForBrinkAgain && IsInPitOrNiche;

    /// <summary>The hero is down there, and as near as the roar reaches.</summary>
    private bool RoarsIntoPit(CreatureBody hero) =>
        hero.CenterPointPosition.Y < Centre.Y - HeightOfStep && game.dungeonRoom.IsOverPit(hero.CenterPointPosition) && Body.ReachesWithRoar(hero) && RoarsForRoom(RoarsIntoPitAgain);
}
