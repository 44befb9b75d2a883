namespace Cindervale;

public sealed partial class TrapStruct
{
    private const byte HeaderByte_Trap_PositionID = 1;
    private const byte HeaderByte_Trap_Timer = 2;
    private const byte HeaderByte_Trap_WorldPositions = 3;
    private const byte HeaderByte_Trap_LerpPhase = 4;
    private const byte HeaderByte_Trap_LerpDuration = 5;
    private const byte HeaderByte_Trap_SpinningTrapZRotation = 6;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_Trap_PositionID, positionID);
        writer.PutFieldIfSet(HeaderByte_Trap_Timer, timer);
        if (UsesWorldPositions)
        {
            writer.Put(HeaderByte_Trap_WorldPositions);
            writer.Put(worldPositionA);
            writer.Put(worldPositionB);
        }

        writer.PutFieldIfSet(HeaderByte_Trap_LerpPhase, lerpPhase);
        if (lerpDuration > 0f)
        {
            writer.Put(HeaderByte_Trap_LerpDuration);
            writer.Put(lerpDuration);
        }

        writer.PutFieldIfSet(HeaderByte_Trap_SpinningTrapZRotation, spinningTrapZRotation);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Trap_PositionID:
                    positionID = reader.GetKnown<TrapPositionID>();
                    break;
                case HeaderByte_Trap_Timer:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                case HeaderByte_Trap_WorldPositions:
                    worldPositionA = reader.GetVector2();
                    worldPositionB = reader.GetVector2();
                    break;
                case HeaderByte_Trap_LerpPhase:
                    lerpPhase = reader.GetKnown<LerpPhase>();
                    break;
                case HeaderByte_Trap_LerpDuration:
                    lerpDuration = reader.GetFloat();
                    break;
                case HeaderByte_Trap_SpinningTrapZRotation:
                    spinningTrapZRotation = reader.GetFloat();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
