/*
 * Turns a mark into bytes and back, with the ID first and then the fields from one table that
 * serves both directions.
 */
namespace Cindervale;

public sealed partial class DecalStruct
{
    /// <summary>
    /// The numbers tell the fields apart in the bytes, so a changed number no longer fits what was
    /// written before.
    /// </summary>
    private static readonly RecordFields<DecalStruct> fields = new("ERROR: DecalStruct does not have case for headerByte", endsThere: true)
    {
        { 2, static it => ref it.position, Written.Always },
        { 3, static it => ref it.zRotation, Written.Always },
        { 4, static it => ref it.xScale, Written.Always },
        { 5, static it => ref it.parentDungeonRoomObjectNetID },
    };

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        fields.Write(this, writer);
    }

    public DecalStruct(DataReader reader)
    {
        // Must come before the fields, as AddBytesToWriter puts the ID first and without a number.
        id = reader.GetKey<DecalID>();
        fields.Read(this, reader);
    }
}
