namespace Cindervale;

// Nobody stands about while his friends are slain: whoever hears a fight comes into it, if there is a way: one after the other, the nearest first, as
// long as there is room around the hero. The great wait for nobody.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float HearsBeforeHeComes = 0.8f, EliteHearsFor = 0.2f;
    private const float BetweenHelpers = 0.5f;
    private const float ThinksAgain = 0.3f;
    private const float StaysAfterwards = 4f; // if nothing came of it
    private const float LooksAgainWithin = 1f; // if the hero has gone elsewhere meanwhile
    private const float TimeForCell = 0.6f;
    private const float OpposesFor = 4f; // after his last threat
    private const float LooksOnFor = 2f; // while enough others fight

    private const int MostOpponents = 5; // of one hero
    private const int LongestWayToHelp = 40; // cells

    private readonly Timer helpTimer = new();
    private int wayToHelp; // cells; 0 if he knows none
    private bool comesToHelp;
    private float heardSince = float.PositiveInfinity; // game time; infinity if it hears nobody

    /// <summary>It hears somebody fight whom it can't see, and sets out.</summary>
    private bool ComesToHelp()
    {
        if (!HearsFight())
        {
            (wayToHelp, heardSince) = (0, float.PositiveInfinity);
            return false;
        }

        heardSince = MathF.Min(heardSince, Clock.Time); // it doesn't listen in each frame
        if (waitingForPathingJob && pathingJob.IsDone)
            TakePath();
        if (!helpTimer.HasDuration)
            helpTimer.SetNewDuration(creature.IsElite ? EliteHearsFor : HearsBeforeHeComes);
        var place = heard!.body!.CenterPointPosition;
        bool hasMoved = Vector2.Distance(place, parentCreaturePositionAtStartOfPathRequest) > MasterHasMoved;
        if (hasMoved && helpTimer.SecondsElapsed > LooksAgainWithin && helpTimer.SecondsRemaining > ThinksAgain)
            helpTimer.SetNewDuration(ThinksAgain); // where he is now, there may be a way to him
        if (!helpTimer.IsDone || waitingForPathingJob || !Body.IsGrounded || Body.RestsOnSomebody)
            return false;
        if (!HasPath || hasMoved)
        {
            RequestPath(Centre, place);
            return false;
        }

        wayToHelp = pathingJob is { IsOnFoot: true, bestPath.Count: <= LongestWayToHelp and var way } ? way : 0;
        helpTimer.SetNewDuration(wayToHelp > 0 ? ThinksAgain : StaysAfterwards);
        if (wayToHelp == 0)
            ForgetPath();

        if (wayToHelp == 0 || !creature.IsElite && (!heard.helperTimer.IsDone || AnotherComesFirst || Clock.Time - heardSince < LooksOnFor && CountOpponents(heard) >= MostOpponents))
            return false;
        heard.helperTimer.SetNewDuration(BetweenHelpers);
        helpTimer.SetNewDuration(StaysAfterwards);
        lastKnownPositionOfTarget = place;
        comesToHelp = true;
        Exclaim();
        return true;
    }

    private bool AnotherComesFirst
    {
        get
        {
            foreach (var friend in db.faction_dark.CreaturesInFight)
            {
                if (friend.Exists() && friend is { IsAlive: true, ai: { Enabled: true, IsListening: true, wayToHelp: > 0 and var way } } && way < wayToHelp)
                    return true;
            }

            return false;
        }
    }

    private void SetOutToHelp()
    {
        if (comesToHelp && visiblePlayerCreature == null)
        {
            isOnDetour = true;
            detourTimer.SetNewDuration(MathF.Max(LongestDetour, wayToHelp * TimeForCell));
        }

        comesToHelp = false;
        heardSince = float.PositiveInfinity;
        wayToHelp = 0; // or nobody would set out after it until it does so again
    }

    /// <summary>Who have threatened him of late, or have just set out. Whoever finds no way to him keeps nobody from coming.</summary>
    private static int CountOpponents(Creature hero)
    {
        int opponents = 0;
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe is { IsAlive: true, ai: { Enabled: true } ai } && ai.opponent == hero
                && Clock.Time - ai.threatenedAt < OpposesFor)
            {
                opponents++;
            }
        }

        return opponents;
    }
}

public sealed partial class Creature
{
    /// <summary>Runs after somebody has set out to help those who fight this hero; the next one waits for it.</summary>
    internal readonly Timer helperTimer = new();
}
