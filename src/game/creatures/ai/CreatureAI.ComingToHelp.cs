namespace Cindervale;

// Nobody stands about while his friends are slain a few steps away: whoever hears it comes, if he can and is needed, one after the other.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float HearsBeforeHeComes = 0.8f;
    private const float BetweenHelpers = 0.5f;
    private const float ThinksAgain = 0.5f;
    private const float StaysAfterwards = 8f; // if nothing came of it

    private const int EnoughOpponents = 2; // in a fight
    private const int LongestWayToHelp = 16; // cells
    private const float HighestStep = 2f; // cells

    private readonly Timer helpTimer = new();
    private bool comesToHelp;

    /// <param name="hero">Who fights nearby. It can't see him.</param>
    private void ComeToHelp(Creature hero)
    {
        if (waitingForPathingJob && pathingJob!.IsDone)
            TakePath();
        if (!helpTimer.HasDuration)
            helpTimer.SetNewDuration(HearsBeforeHeComes);
        if (!helpTimer.IsDone || waitingForPathingJob)
            return;
        var place = hero.body!.CenterPointPosition;
        if (!HasPath)
        {
            RequestPath(Centre, place);
            return;
        }

        helpTimer.SetNewDuration(ThinksAgain);
        if (!CanWalk(pathingJob!.bestPath))
        {
            ForgetPath();
            helpTimer.SetNewDuration(StaysAfterwards);
            return;
        }

        if (!hero.helperTimer.IsDone || HasEnoughOpponents())
            return;
        hero.helperTimer.SetNewDuration(BetweenHelpers);
        helpTimer.SetNewDuration(StaysAfterwards);
        LastKnownPositionOfTarget = place;
        comesToHelp = true;
        Exclaim();
    }

    private void SetOutToHelp()
    {
        if (comesToHelp && visiblePlayerCreature == null)
        {
            isOnDetour = true;
            detourTimer.SetNewDuration(LongestDetour);
        }

        comesToHelp = false;
    }

    private static bool CanWalk(List<Astar.Node> way)
    {
        if (way.Count > LongestWayToHelp || game.dungeonRoom.astarGrid is not { } grid)
            return false;
        float floor = way[0].vector.Y;
        foreach (var node in way)
        {
            float height = node.vector.Y;
            if (height > floor + HighestStep)
                return false;
            if (height < floor || grid.IsFloor(node.vector))
                floor = height;
        }

        return true;
    }

    /// <summary>Those who only hold the room don't count.</summary>
    private static bool HasEnoughOpponents()
    {
        int opponents = 0;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe is { IsAlive: true, ai: { Enabled: true, ground: null, state: CreatureAIState.Exclaiming or CreatureAIState.Pursuing } })
                opponents++;
        }

        return opponents >= EnoughOpponents;
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after somebody has set out to help those who fight this hero; the next one waits for it.</summary>
    internal readonly Timer helperTimer = new();
}
