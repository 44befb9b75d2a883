namespace Cindervale;

/// <summary>A door that opens for a key and then stays open.</summary>
public sealed partial class DungeonRoomObjectStruct_Door(Vector2 spawnVector) : DungeonRoomObjectStruct(DungeonRoomObjectID.Door, spawnVector)
{
    public DoorState doorState = DoorState.Closed;

    /// <summary>While it unlocks or opens.</summary>
    public readonly Timer timer = new();

    public DoorType doorType;

    /// <summary>Begins when the door is unlocked.</summary>
    public ScriptedSequenceID scriptedSequenceIDToExecuteOnOpen;

    public override DungeonRoomObjectStruct_Door ThisDoorStruct => this;

    /// <summary>Opens for the yellow key.</summary>
    public bool IsRegularDoor => doorType == DoorType.Regular;

    /// <summary>Opens for the white key.</summary>
    public bool IsSpecialDoor => doorType == DoorType.Special;

    public override void Arrive()
    {
        if (doorState is DoorState.Unlocking or DoorState.Opening)
            doorState = DoorState.Open;
        timer.Reset();
    }
}
