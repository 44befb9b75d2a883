/*
 * Adds to the record what only a soul remembers. The table is handed out through OwnFields, and
 * entry 7 of the common record writes and reads it there. Timer and places count only until the
 * soul sets out, so in other states they are left out.
 */
namespace Cindervale;

public sealed partial class GibStruct_Soul
{
    /// <summary>
    /// A pausing soul whose timer has run out writes entries 3 to 5, but not 2.
    /// </summary>
    private static readonly RecordFields<GibStruct_Soul> fields = new()
    {
        { 1, static it => ref it.soulState, Written.Always },
        {
            2, static it => it.IsOnItsWay && !it.timer.IsDone, static (it, to) => it.timer.TimerData.AddBytesToWriter(to),
            static (it, from) => it.timer.ImportTimerData(from.GetTimerData())
        },
        { 3, static it => it.IsOnItsWay, static (it, to) => to.Put(it.originalPosition), static (it, from) => it.originalPosition = from.GetVector2() },
        { 4, static it => it.IsOnItsWay, static (it, to) => to.Put(it.previousPosition), static (it, from) => it.previousPosition = from.GetVector2() },
        { 5, static it => it.IsOnItsWay, static (it, to) => to.Put(it.nearbyPosition), static (it, from) => it.nearbyPosition = from.GetVector2() },
        { 6, static it => ref it.currentMovementSpeed },
        { 7, static it => ref it.targetCreatureNetID },
    };

    private bool IsOnItsWay => soulState is GibSoulState.MovingToNearbyPosition or GibSoulState.Pausing;

    private protected override IRecordFields OwnFields => fields;
}
