namespace Cindervale;

public sealed partial class GibStruct_Soul
{
    private const byte HeaderByte_Soul_State = 1;
    private const byte HeaderByte_Soul_TimerData = 2;
    private const byte HeaderByte_Soul_OriginalPosition = 3;
    private const byte HeaderByte_Soul_PreviousPosition = 4;
    private const byte HeaderByte_Soul_NearbyPosition = 5;
    private const byte HeaderByte_Soul_CurrentMovementSpeed = 6;
    private const byte HeaderByte_Soul_TargetCreatureNetID = 7;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Soul_State);
        writer.Put(soulState);
        if (soulState is GibSoulState.MovingToNearbyPosition or GibSoulState.Pausing)
        {
            writer.PutFieldIfSet(HeaderByte_Soul_TimerData, timer);
            writer.Put(HeaderByte_Soul_OriginalPosition);
            writer.Put(originalPosition);
            writer.Put(HeaderByte_Soul_PreviousPosition);
            writer.Put(previousPosition);
            writer.Put(HeaderByte_Soul_NearbyPosition);
            writer.Put(nearbyPosition);
        }

        writer.PutFieldIfSet(HeaderByte_Soul_CurrentMovementSpeed, currentMovementSpeed);
        writer.PutFieldIfSet(HeaderByte_Soul_TargetCreatureNetID, targetCreatureNetID);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Soul_State:
                    soulState = reader.GetKnown<GibSoulState>();
                    break;
                case HeaderByte_Soul_TimerData:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_Soul_OriginalPosition:
                    originalPosition = reader.GetVector2();
                    break;
                case HeaderByte_Soul_PreviousPosition:
                    previousPosition = reader.GetVector2();
                    break;
                case HeaderByte_Soul_NearbyPosition:
                    nearbyPosition = reader.GetVector2();
                    break;
                case HeaderByte_Soul_CurrentMovementSpeed:
                    currentMovementSpeed = reader.GetFloat();
                    break;
                case HeaderByte_Soul_TargetCreatureNetID:
                    targetCreatureNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
