/*
 * Brings a run that was read from bytes up to present ways, judged by the gameStructVersion it was
 * saved with. The reading constructor calls it once the record has proved complete.
 */
namespace Cindervale;

public partial class GameStruct
{
    private const int LastVersionWithoutRules = 10;
    private const int LastVersionWithKeysInHand = 12;

    /// <summary>Runs of old versions go on by the ways of this one. Only for runs that were just read.</summary>
    internal void ConvertFromOldVersion()
    {
        // Version 0 is the initial value, so there is no saved version to judge by.
        if (gameStructVersion == 0)
            return;
        if (gameStructVersion <= LastVersionWithoutRules && rulesetID == RulesetID.Null)
            rulesetID = RulesetID.Version_0_2;
        // A null device counts as offline here, since null is not true.
        if (gameStructVersion <= LastVersionWithKeysInHand && device?.isOnline != true)
            TurnCarriedKeysIntoGibs();
    }

    private void TurnCarriedKeysIntoGibs()
    {
        foreach (var creature in netIDDatabase.creatureStructs.Values)
        {
            var gibID = creature.currentTemporaryItemID_DEPRECATED switch
            {
                TemporaryItemID.Key => GibID.Key_Yellow,
                TemporaryItemID.Key_White => GibID.Key_White,
                _ => GibID.Null,
            };
            if (gibID == GibID.Null)
                continue;

            var key = new GibStruct(gibID) { position = creature.CurrentBodyWorldPosition, beingHeldByCreatureNetID = creature.netID };
            netIDDatabase.ImportSingleGibStruct(key, creature.parentDungeonRoomNetID, out _);
            // Set after the import, so the creature points to a gib that the database already
            // holds.
            creature.holdingImportantGibNetID = key.netID;
        }
    }
}
