/*
 * Keeps the count of one drunk potion: how much each tick gives, how much has been given and where
 * it ends. HealthPotionTicker holds these in a list, adds amountPerTick to amountHealedSoFar on
 * each tick, and drops the entry once that reaches totalAmount. The writer and the reading
 * constructor must agree on the tags.
 */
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

    /// <summary>In equal parts, rounded up: it may heal up to one part more than it should.</summary>
    public HealthPotionHeal(float seconds, float total)
    {
        // Rounding the share up lets the sum reach the total in no more ticks than planned. If a
        // tick took half a second, 20 health in 6 seconds would be 20 / 12, so 2 a tick, done
        // after 10 ticks.
        totalAmount = (uint)MathF.Ceiling(total);
        amountPerTick = (uint)MathF.Ceiling(totalAmount / (seconds / FloatConsts.HealthPotionTickDuration));
    }

    /// <summary>Takes another potion along.</summary>
    internal void Join(HealthPotionHeal other)
    {
        // Total and rate grow together, while amountHealedSoFar stays as it is: 20 at 2 a tick
        // joined by 30 at 3 makes 50 at 5.
        totalAmount = totalAmount.Plus(other.totalAmount);
        amountPerTick = amountPerTick.Plus(other.amountPerTick);
    }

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
