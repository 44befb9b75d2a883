/*
 * Gives the waypoint's target, style and area their numbers in the record; the target is marked
 * Written.Always.
 */
namespace Cindervale;

public sealed partial class WaypointStruct
{
    private static readonly RecordFields<WaypointStruct> fields = new()
    {
        { 1, static it => ref it.targetWaypointNetID, Written.Always },
        { 2, static it => ref it.style },
        { 3, static it => ref it.sequenceID },
    };

    private protected override IRecordFields OwnFields => fields;
}
