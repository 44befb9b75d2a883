/*
 * Lists what a door adds to the common record, whose entry 2 writes and reads it through
 * OwnFields; the state is written whatever its value.
 */
namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_Door
{
    private static readonly RecordFields<DungeonRoomObjectStruct_Door> fields = new()
    {
        { 1, static it => ref it.doorState, Written.Always },
        { 2, static it => it.timer },
        { 3, static it => ref it.doorType },
        { 4, static it => ref it.scriptedSequenceIDToExecuteOnOpen },
    };

    private protected override IRecordFields OwnFields => fields;
}
