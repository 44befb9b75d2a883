namespace Cindervale;

public sealed partial class WeaponStruct_Flail
{
    private const byte HeaderByte_TimerData = 1;
    private const byte HeaderByte_ChainLength = 2;
    private const byte HeaderByte_FlailState = 3;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        base._AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_TimerData, timer);
        if (chainLength > 0f)
        {
            writer.Put(HeaderByte_ChainLength);
            writer.Put(chainLength);
        }

        writer.PutFieldIfSet(HeaderByte_FlailState, state);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        base._ImportValuesFromReader(reader);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_TimerData:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_ChainLength:
                    chainLength = reader.GetFloat();
                    break;
                case HeaderByte_FlailState:
                    state = reader.GetKnown<FlailState>();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: WeaponStruct_Flail does not have case for byte {tag}");
                    break;
            }
        }
    }
}
