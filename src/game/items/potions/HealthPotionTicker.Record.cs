namespace Cindervale;

public sealed partial class HealthPotionTicker
{
    private const byte HeaderByte_Heals = 1;
    private const byte HeaderByte_Timer = 2;

    public bool IsWorthAddingToWriter => HasActiveHeals;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (heals.Count > 0)
        {
            writer.Put(HeaderByte_Heals);
            writer.Put(checked((byte)heals.Count));
            foreach (var heal in heals)
                heal.AddBytesToWriter(writer);
            writer.Put(HeaderByte_Timer);
            timer.TimerData.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    public HealthPotionTicker(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Heals:
                    heals.Clear();
                    for (int left = reader.CheckCount(reader.GetByte()); left > 0; left--)
                        heals.Add(new HealthPotionHeal(reader));
                    break;
                case HeaderByte_Timer:
                    timer.ImportTimerData(reader.GetTimerData());
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
