/*
 * Looks for a player's body in a box around the object each frame while time runs, and starts the
 * scripted sequence when it finds one. Whether it may still do so is kept in the record, which the
 * object reads when its values arrive.
 */
namespace Cindervale;

/// <summary>The first player who walks into it begins a scene. It remembers that in its record, and never does so again.</summary>
public sealed class DungeonRoomObject_GenericTrigger : DungeonRoomObject
{
    public ScriptedSequenceID sequenceID;

    private DungeonRoomObjectStruct_GenericTrigger TriggerStruct => (DungeonRoomObjectStruct_GenericTrigger)objectStruct!;

    public override void OnInstantiatedAfterReceivingStructValues() => Enabled = TriggerStruct.enabled;

    public override void Frame()
    {
        if (Clock.Scale <= 0f || Trigger.GetPlayerIn(Box.Around(Object.Position, new Vector2(DungeonRoom.Scale))) == null)
            return;
        // Both flags go down before the scene starts; the record's is the one that a later object
        // reads.
        Enabled = TriggerStruct.enabled = false;
        ScriptedSequence.StartScriptedSequence(sequenceID);
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind trigger_HomeRoomKittenSnatching = new(
        DungeonRoomObjectID.Trigger_HomeRoomKittenSnatching_RozeraduEntrance,
        static thing => thing.Add(new DungeonRoomObject_GenericTrigger { sequenceID = ScriptedSequenceID.HomeRoomKittenSnatching }),
        static (id, cell) => new DungeonRoomObjectStruct_GenericTrigger(id, cell, enableTrigger: true));
}
