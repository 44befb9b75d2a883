/*
 * Lists what a chest adds to the common record, which reaches it through OwnFields.
 */
namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_TreasureChest
{
    /// <summary>
    /// A state that reads as Null becomes Closed. Entry 2 is written only if there is timer data to
    /// resume; reading it fills both timerAtRest and the timer.
    /// </summary>
    private static readonly RecordFields<DungeonRoomObjectStruct_TreasureChest> fields = new()
    {
        {
            1, static (it, to) => to.Put(it.chestState),
            static (it, from) => it.chestState = from.GetKnown<TreasureChestState>() is not TreasureChestState.Null and var state
                ? state
                : TreasureChestState.Closed
        },
        {
            2, static it => it.TimerDataToResume != null, static (it, to) => it.TimerDataToResume!.AddBytesToWriter(to),
            static (it, from) => it.timer.ImportTimerData(it.timerAtRest = from.GetTimerData())
        },
        { 3, static it => ref it.currentItemNetID },
        { 5, static it => ref it.eliteCreatureNetID },
    };

    private protected override IRecordFields OwnFields => fields;
}
