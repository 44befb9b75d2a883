/*
 * Writes a waypoint's target, style and room sequence, each behind a tag byte, and reads them back
 * by looping over the tags. The switch picks the field by its tag, so the reader does not depend
 * on the order in which the writer puts them.
 */
namespace Cindervale;

public sealed partial class WaypointStruct
{
    private const byte HeaderByte_TargetWaypointNetID = 1;
    private const byte HeaderByte_WaypointStyle = 2;
    private const byte HeaderByte_DungeonRoomSequenceID = 3;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        // The target goes out without a condition, while the two fields below go through
        // PutFieldIfSet.
        writer.Put(HeaderByte_TargetWaypointNetID);
        targetWaypointNetID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_WaypointStyle, style);
        writer.PutFieldIfSet(HeaderByte_DungeonRoomSequenceID, sequenceID);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        // A field whose tag does not come keeps the value it had before.
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_TargetWaypointNetID:
                    targetWaypointNetID = reader.GetNetID();
                    break;
                case HeaderByte_WaypointStyle:
                    style = reader.GetKnown<WaypointStyle>();
                    break;
                case HeaderByte_DungeonRoomSequenceID:
                    sequenceID = reader.GetKnown<DungeonRoomSequenceID>();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
