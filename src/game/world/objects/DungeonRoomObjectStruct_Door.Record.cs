namespace Cindervale;

public sealed partial class DungeonRoomObjectStruct_Door
{
    private const byte HeaderByte_Door_State = 1;
    private const byte HeaderByte_Door_TimerData = 2;
    private const byte HeaderByte_DoorType = 3;
    private const byte HeaderByte_ScriptedSequenceIDToExecuteOnOpen = 4;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Door_State);
        writer.Put(doorState);
        writer.PutFieldIfSet(HeaderByte_Door_TimerData, timer);
        writer.PutFieldIfSet(HeaderByte_DoorType, doorType);
        writer.PutFieldIfSet(HeaderByte_ScriptedSequenceIDToExecuteOnOpen, scriptedSequenceIDToExecuteOnOpen);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Door_State:
                    doorState = reader.GetKnown<DoorState>();
                    break;
                case HeaderByte_Door_TimerData:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_DoorType:
                    doorType = reader.GetKnown<DoorType>();
                    break;
                case HeaderByte_ScriptedSequenceIDToExecuteOnOpen:
                    scriptedSequenceIDToExecuteOnOpen = reader.GetKnown<ScriptedSequenceID>();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
