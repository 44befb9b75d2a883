namespace Cindervale;

// What the party accepted from pedestals, and the curses that came with it.
public partial class GameStruct
{
    /// <summary>In the order in which they came. Made anew from the offerings when the run is read.</summary>
    [NotSaved] public readonly List<Curse> curses = [];

    private List<Curse>? curseTemplatesAvailableForRolling;

    /// <summary>Pedestals draw from these by index. Who came over the run once is no longer among them.</summary>
    private List<Curse> CurseTemplatesAvailableForRolling => curseTemplatesAvailableForRolling ??=
        [.. Curse.All.Where(curse => curse.ID <= Ruleset.NewestCurse && !CurseHasBeenAdded(curse.ID))];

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

    /// <summary>What an offering gives at once, beside the effect that it has for the whole run. Its scene calls this when it is over.</summary>
    public void GrantGiftsOfOffering(OfferingProfile profile)
    {
        GrantDebuffOfOffering(profile);
        if (profile.healPlayersUponAcceptance)
            HealParty(removeBadDebuffs: true, emitHearts: false, happensEverywhere: true);
    }

    /// <summary>To every hero who does not have it yet.</summary>
    public void GrantDebuffOfOffering(OfferingProfile profile)
    {
        foreach (var player in netIDDatabase.playerStructs.Values)
            player.CreatureStruct?.ReceiveDebuffOfOffering(profile);
    }

    /// <summary>The server keeps no debuffs: whoever comes into the run finds everybody as the offerings made them.</summary>
    public void RenewDebuffsOfOfferings()
    {
        foreach (var player in netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { IsAlive: true } hero)
                hero.RegainDebuffsOfOfferings();
        }
    }

    internal bool WasAcceptedInThisRoom(OfferingID offeringID) => netIDDatabase.GetDungeonRoomObjectStructsForRoom(currentDungeonRoomNetID)
        .Exists(thing => thing is PedestalStruct { offeringHasBeenAccepted: true } pedestal && pedestal.offeringStruct.offeringID == offeringID);

    /// <summary>An accepted Ankh is good for one death of the whole party.</summary>
    public bool HasUnusedAnkh => IndexOfUnusedAnkh >= 0;

    private int IndexOfUnusedAnkh => offeringStructs.FindIndex(static offering => offering.offeringID == OfferingID.Ankh && !offering.hasBeenUsed);

    public void UseAnkh() => offeringStructs[IndexOfUnusedAnkh] = offeringStructs[IndexOfUnusedAnkh] with { hasBeenUsed = true };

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
            curseTemplatesAvailableForRolling?.Remove(curse); // while a run is read, its rules are not yet known: the list is made when somebody asks for it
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

public partial class CreatureStruct
{
    internal void ReceiveDebuffOfOffering(OfferingProfile profile)
    {
        if (profile.debuffToGrant != DebuffID.Null)
            ApplyDebuff(new DamageProfile_Debuff(profile.debuffToGrant, -1f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
    }

    /// <summary>What ends with the room, only if it was accepted here.</summary>
    internal void RegainDebuffsOfOfferings()
    {
        if (GameStruct is not { } run)
            return;
        foreach (var offering in run.offeringStructs)
        {
            if (OfferingProfile.Get(offering.offeringID) is { } profile && Debuff.Get(profile.debuffToGrant) is { } debuff &&
                (!debuff.ShouldBeRemovedOnRoomTransition || run.WasAcceptedInThisRoom(offering.offeringID)))
            {
                ReceiveDebuffOfOffering(profile);
            }
        }
    }
}
