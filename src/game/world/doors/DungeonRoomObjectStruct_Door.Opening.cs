namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_Door
{
    /// <summary>What opens it.</summary>
    public GibID KeyID => IsSpecialDoor ? GibID.Key_White : GibID.Key_Yellow;

    /// <param name="creatureStruct">Who asks.</param>
    /// <param name="failReason">For the log; empty if he may.</param>
    public bool CanBeActivatedByCreatureStruct(CreatureStruct? creatureStruct, out string failReason)
    {
        failReason = creatureStruct == null ? "creatureStruct is null"
            : doorState != DoorState.Closed ? "doorState != DoorState.Closed"
            : creatureStruct.CurrentImportantGibStructBeingHeld is not { } held ? "importantGibStruct is null"
            : held.id != KeyID ? $"importantGibStruct.id ({held.id}) != GibID.{KeyID}"
            : "";
        return failReason.Length == 0;
    }

    /// <summary>Begins to open, and takes the key if asked to.</summary>
    public void DoOpeningSequence(CreatureStruct? creatureStruct, bool consumeTempItem)
    {
        if (creatureStruct == null)
        {
            Log.Warn("WARNING: DungeonRoomObjectStruct_Door.DoOpeningSequence: creatureStruct is null.");
            return;
        }

        if (roomObject is DungeonRoomObject_Door door && door.Exists())
            door.BeginUnlocking(creatureStruct.creature);
        else
            OpenUnseen(); // its room is still being built here
        if (!consumeTempItem)
            return;
        var keyNetID = creatureStruct.holdingImportantGibNetID;
        creatureStruct.holdingImportantGibNetID = NetID.zero;
        parentNetIDDatabase?.RemoveGibStruct(keyNetID);
        creatureStruct.UnassignTemporaryItem(showMainItem: true);
    }

    /// <summary>What stands behind the first door has happened, whoever sees its scene.</summary>
    public void OpenUnseen()
    {
        doorState = DoorState.Open;
        if (scriptedSequenceIDToExecuteOnOpen == ScriptedSequenceID.HomeRoomIntro_v2)
            parentNetIDDatabase?.parentGameStruct?.SetWorldEvent(new WorldEvent(WorldEventID.HomeRoomRitual, true, 0));
    }
}
