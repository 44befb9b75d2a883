namespace Cindervale;

/// <summary>One potion that is still healing.</summary>
public sealed class HealthPotionHeal
{
    private const byte HeaderByte_AmountPerTick = 2;
    private const byte HeaderByte_AmountHealedSoFar = 3;
    private const byte HeaderByte_TotalAmount = 4;

    public uint amountPerTick;
    public uint amountHealedSoFar;
    public uint totalAmount;

    public HealthPotionHeal() { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_AmountPerTick);
        writer.Put(amountPerTick);
        writer.PutFieldIfSet(HeaderByte_AmountHealedSoFar, amountHealedSoFar);
        writer.PutFieldIfSet(HeaderByte_TotalAmount, totalAmount);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public HealthPotionHeal(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_AmountPerTick:
                    amountPerTick = reader.GetUInt();
                    break;
                case HeaderByte_AmountHealedSoFar:
                    amountHealedSoFar = reader.GetUInt();
                    break;
                case HeaderByte_TotalAmount:
                    totalAmount = reader.GetUInt();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
