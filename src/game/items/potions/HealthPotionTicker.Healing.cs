namespace Cindervale;

public sealed partial class HealthPotionTicker
{
    private const int MostHeals = byte.MaxValue; // their number is saved in a byte

    /// <summary>The creature is marked as long as any potion heals it.</summary>
    public void AddHeal(HealthPotionHeal heal, CreatureStruct record)
    {
        if (heals.Count < MostHeals)
            heals.Add(heal);
        else
            heals[^1].Join(heal);
        record.ApplyDebuff(new DamageProfile_Debuff(DebuffID.Healing, -1f), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
    }

    /// <summary>Each frame, also for the dead, whose potions run out.</summary>
    public void UpdateHealthPotionTicker(CreatureStruct record)
    {
        if (heals.Count == 0 || !timer.IsDone || !record.IsControlledByDevice)
            return;
        uint amount = Tick(canHeal: record.IsAlive && record.IsMissingHealth);
        if (amount > 0)
            record.ReceiveHealing(amount, showFloatingText: true, tellServer: device is { isOnline: true });
        if (heals.Count > 0)
            timer.SetNewDuration(FloatConsts.HealthPotionTickDuration);
        else
            record.RemoveDebuff(DebuffID.Healing);
    }

    /// <summary>Whoever is dead or unhurt loses what was still to come.</summary>
    internal uint Tick(bool canHeal)
    {
        if (!canHeal)
        {
            heals.Clear();
            return 0;
        }

        uint amount = 0;
        for (int i = heals.Count - 1; i >= 0; i--)
        {
            var heal = heals[i];
            amount += heal.amountPerTick;
            heal.amountHealedSoFar += heal.amountPerTick;
            if (heal.amountHealedSoFar >= heal.totalAmount)
                heals.RemoveAt(i);
        }

        return amount;
    }
}
