namespace Cindervale;

public sealed partial class WaypointStruct
{
    private static readonly RecordFields<WaypointStruct> fields = new()
    {
        { 1, static it => ref it.targetWaypointNetID, Written.Always },
        { 2, static it => ref it.style },
        { 3, static it => ref it.sequenceID },
    };

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportExtraDataFromReader(DataReader reader) => fields.Read(this, reader);
}
