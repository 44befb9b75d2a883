namespace Cindervale;

public partial class Debuff
{
    private const byte HeaderByte_TimerData = 1;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(DebuffID);
        writer.PutFieldIfSet(HeaderByte_TimerData, timer);
        writer.Put(HeaderByte_Stop);
        _AddBytesToWriter(writer);
    }

    /// <summary>What only this kind has; follows the end of the common fields.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    public static Debuff NewFromReader(DataReader reader)
    {
        var debuff = New(reader.GetKey<DebuffID>());
        debuff.ImportCommonFields(reader);
        debuff._ImportValuesFromReader(reader);
        return debuff;
    }

    private void ImportCommonFields(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_TimerData:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }

    protected virtual void _ImportValuesFromReader(DataReader reader) { }
}
