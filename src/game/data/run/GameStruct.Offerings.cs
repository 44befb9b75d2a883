namespace Cindervale;

// What the party accepted from pedestals, and the curses that came with it.
public partial class GameStruct
{
    /// <summary>In the order in which they came. Made anew from the offerings when the run is read.</summary>
    [NotSaved] public readonly List<Curse> curses = [];

    private List<Curse>? curseTemplatesAvailableForRolling;

    /// <summary>Pedestals draw from these by index. Who came over the run once is no longer among them.</summary>
    private List<Curse> CurseTemplatesAvailableForRolling => curseTemplatesAvailableForRolling ??=
        [.. Curse.All.Where(curse => curse.ID <= Ruleset.NewestCurse)];

    public bool HasCursesAvailableToRoll => CurseTemplatesAvailableForRolling.Count > 0;
    public int TotalCursesAdded => curses.Count;

    public void AcceptOffering(OfferingStruct offering, bool addToDebugLog)
    {
        if (addToDebugLog && game is { PlayerIsRompingThroughDungeon: true })
            Log.Info($"GameStruct.AcceptOffering: Accepting offeringID {offering.offeringID} ... Timestamp {Clock.UnixSeconds}");
        offeringStructs.Add(offering);
        AddCurse(Curse.Get(offering.curseID));
        RecalculatePlayers(AlterantRebuildFilter.empty);
    }

    public bool OfferingHasBeenAccepted(OfferingID offeringID) => GetAcceptedOfferingStruct(offeringID).offeringID != OfferingID.Null;

    /// <summary>The first of that kind, or an empty one.</summary>
    public OfferingStruct GetAcceptedOfferingStruct(OfferingID offeringID)
    {
        foreach (var offering in offeringStructs)
        {
            if (offering.offeringID == offeringID)
                return offering;
        }

        return default;
    }

    /// <summary>Most curses come over a run only once.</summary>
    public void AddCurse(Curse? curse)
    {
        if (curse == null || curse.IsUnique && CurseHasBeenAdded(curse.ID))
            return;
        curses.Add(curse);
        if (curse.IsUnique)
            CurseTemplatesAvailableForRolling.Remove(curse);
    }

    public bool CurseHasBeenAdded(CurseID curseID) => curses.Exists(curse => curse.IsUnique && curse.ID == curseID);

    /// <summary>Null, and no draw, if none is left. It stays available until somebody accepts it.</summary>
    public Curse? RollRandomCurseForPedestal(SeedFactory seedFactory) =>
        HasCursesAvailableToRoll ? CurseTemplatesAvailableForRolling[seedFactory.GetRandomInt(0, CurseTemplatesAvailableForRolling.Count)] : null;

    public bool EnemyShouldSpawnInPairs(EnemyType enemyType)
    {
        foreach (var curse in curses)
        {
            if (curse.EnemyShouldSpawnInPairs(enemyType))
                return true;
        }

        return false;
    }
}
