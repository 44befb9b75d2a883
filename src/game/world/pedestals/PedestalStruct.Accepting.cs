namespace Cindervale;

public sealed partial class PedestalStruct
{
    /// <param name="creatureStruct">Who asks.</param>
    /// <param name="failReason">For the log; empty if he may.</param>
    public bool CanBeActivatedByCreatureStruct(CreatureStruct? creatureStruct, out string failReason)
    {
        failReason = creatureStruct == null ? "creatureStruct is null" : offeringHasBeenAccepted ? "offering has already been accepted" : "";
        return failReason.Length == 0;
    }

    /// <summary>The party has the offering from now on, and its curse. False if somebody was faster.</summary>
    public bool Accept(GameStruct run)
    {
        if (offeringHasBeenAccepted)
            return false;
        offeringHasBeenAccepted = true;
        run.AcceptOffering(offeringStruct, addToDebugLog: true);
        return true;
    }
}
