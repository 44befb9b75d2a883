namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_TreasureChest
{
    private const byte HeaderByte_Chest_State = 1;
    private const byte HeaderByte_Chest_Timer = 2;
    private const byte HeaderByte_Chest_InventoryItemNetID = 3;
    private const byte HeaderByte_Chest_EliteCreatureNetID = 5;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Chest_State);
        writer.Put(chestState);
        if (TimerDataToResume is { } timerData)
        {
            writer.Put(HeaderByte_Chest_Timer);
            timerData.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_Chest_InventoryItemNetID, currentItemNetID);
        writer.PutFieldIfSet(HeaderByte_Chest_EliteCreatureNetID, eliteCreatureNetID);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Chest_State:
                    chestState = reader.GetKnown<TreasureChestState>();
                    if (chestState == TreasureChestState.Null)
                        chestState = TreasureChestState.Closed;
                    break;
                case HeaderByte_Chest_Timer:
                    timerAtRest = reader.GetTimerData();
                    timer.ImportTimerData(timerAtRest);
                    break;
                case HeaderByte_Chest_InventoryItemNetID:
                    currentItemNetID = reader.GetNetID();
                    break;
                case HeaderByte_Chest_EliteCreatureNetID:
                    eliteCreatureNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
