namespace Cindervale;

// No fight stays in a doorway, a corridor or under a low ceiling while there is a stage near (Astar.Stages.cs): foes gather on it in sight of the hero, and take him on as soon as he comes out. If he
// stays in there, they come in after him, small ones one at a time.
public sealed partial class CreatureAI
{
    private const float WorthOfMouth = 1.5f; // of each unit that ground lies nearer to it
    private const float BeforeMouth = 4f, BarsMouth = 30f; // units: nearer to it he would stand in the hero's way, which counts as so much farther
    private const float WaitsForHeroToComeOut = 1f; // seconds

    private bool IsInNarrows => game.dungeonRoom.IsNarrow(Centre);

    /// <summary>Whoever is struck answers, and whoever has him between himself and the stage fights on, as do the great in their last third.</summary>
    private bool LetsHeroComeOut => (visiblePlayerCreature ?? opponent) is { IsInNarrows: true, body.CenterPointPosition: var there } hero && !(creature.IsElite && Weapon is RangedWeapon) && !IsCommitted && BlowsInARow == 0 && !Body.IsInLastChapter
        && hero.InNarrowsFor <= WaitsForHeroToComeOut && !(IsInNarrows && game.dungeonRoom.StepsToMouth(Centre) >= game.dungeonRoom.StepsToMouth(there));

    /// <summary>One of the great has no room there, and has some where he is.</summary>
    private bool IsTooNarrow(Vector2 place) => creature.IsElite && !((visiblePlayerCreature ?? opponent) is { InNarrowsFor: > WaitsForHeroToComeOut }) && game.dungeonRoom.IsNarrow(place) && !IsInNarrows;
}

public sealed partial class Creature
{
    private const float CountsAsOutAfter = 1f; // seconds, or he could peep out again and again

    private float inNarrowsSince = float.PositiveInfinity, lastInNarrowsAt = float.NegativeInfinity; // game time
    private int lookedForStageIn = -1; // frame

    /// <summary>A hero stands where nobody has room to fight, and a stage is near.</summary>
    internal bool IsInNarrows
    {
        get
        {
            if (lookedForStageIn == Clock.FrameNumber || body is not { CenterPointPosition: var place })
                return field;
            lookedForStageIn = Clock.FrameNumber;
            field = game.dungeonRoom.IsNarrow(place);
            if (Clock.Time - lastInNarrowsAt > CountsAsOutAfter)
                inNarrowsSince = float.PositiveInfinity;
            if (field)
                (inNarrowsSince, lastInNarrowsAt) = (MathF.Min(inNarrowsSince, Clock.Time), Clock.Time);
            return field;
        }
    }

    /// <summary>Seconds.</summary>
    internal float InNarrowsFor => Clock.Time - inNarrowsSince;
}

public sealed partial class DungeonRoom
{
    /// <summary>Whoever is there stands in no stage, nor would he come down in one, but there is one near.</summary>
    internal bool IsNarrow(Vector2 place)
    {
        if (astarGrid is not { } grid)
            return false;
        var cell = grid.GetCellAt(place);
        return grid.IsNarrow(cell) && grid.FindFooting(cell) is { } floor && grid.IsNarrow(floor.vector);
    }

    /// <summary>Where whoever comes out of there will stand.</summary>
    internal Vector2? FindMouth(Vector2 place) => astarGrid is { } grid && grid.GetNode(grid.GetCellAt(place)) is { mouth: { } mouth } ? grid.GetWorldPosition(mouth) : null;

    internal int StepsToMouth(Vector2 place) => astarGrid is { } grid && grid.GetNode(grid.GetCellAt(place)) is { } node ? node.toMouth : 0;
}
