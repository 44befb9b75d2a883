namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_Door
{
    /// <summary>Why a creature cannot open it; null if it can.</summary>
    public string? WhyNotOpenedBy(CreatureStruct? creatureStruct)
    {
        if (creatureStruct == null)
            return "creatureStruct is null";
        if (doorState != DoorState.Closed)
            return "doorState != DoorState.Closed";
        var wanted = IsSpecialDoor ? GibID.Key_White : GibID.Key_Yellow;
        if (parentNetIDDatabase?.GetGibStruct(creatureStruct.holdingImportantGibNetID) is not { } held)
            return "importantGibStruct is null";
        return held.id == wanted ? null : $"importantGibStruct.id ({held.id}) != GibID.{wanted}";
    }

    /// <summary>Begins to open, and takes the key if asked to.</summary>
    public void DoOpeningSequence(CreatureStruct? creatureStruct, bool consumeTempItem)
    {
        if (creatureStruct == null)
        {
            Log.Warn("WARNING: DungeonRoomObjectStruct_Door.DoOpeningSequence: creatureStruct is null.");
            return;
        }
        if (roomObject is not DungeonRoomObject_Door door)
        {
            Log.Warn("WARNING: DungeonRoomObjectStruct_Door.DoOpeningSequence: roomObject is null.");
            return;
        }

        door.BeginUnlocking(creatureStruct.creature);
        if (!consumeTempItem)
            return;
        var keyNetID = creatureStruct.holdingImportantGibNetID;
        creatureStruct.holdingImportantGibNetID = NetID.zero;
        parentNetIDDatabase?.RemoveGibStruct(keyNetID);
        creatureStruct.UnassignTemporaryItem(showMainItem: true);
    }
}
