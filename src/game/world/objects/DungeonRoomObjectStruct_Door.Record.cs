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

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportExtraDataFromReader(DataReader reader) => fields.Read(this, reader);
}
