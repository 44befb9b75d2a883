namespace Cindervale;

// What it costs. Prices are reckoned in whole gold and 32-bit floats, so that all machines agree.
public abstract partial class InventoryItemStruct
{
    /// <param name="intention">Only buyers pay the full price.</param>
    /// <param name="isForBuyback">Merchants give it back for what they paid.</param>
    /// <param name="discount">Of the buyer, in percent.</param>
    public uint GetGoldValue(InventoryActionIntention intention, bool isForBuyback, byte discount)
    {
        if (GameStruct?.Ruleset is not { } ruleset)
            return 0;
        uint value = GetFullGoldValue(ruleset);
        uint sellingValue = (uint)MathF.Ceiling(value * ruleset.SellToMerchant_GoldValueMultiplier);
        if (isForBuyback || intention is InventoryActionIntention.SelfManaging or InventoryActionIntention.Selling)
            return sellingValue;
        // However large the discount, nobody gets rich by buying and selling in a circle.
        return intention == InventoryActionIntention.Buying && discount > 0 && !IsPaidInGoldItself
            ? Math.Max(sellingValue, (uint)MathF.Ceiling(value * (discount / -100f + 1f)))
            : value;
    }

    private uint GetFullGoldValue(Ruleset ruleset)
    {
        if (IsSimpleItem && !IsPotion)
            return 0;
        uint value = GetBaseGoldValue(ruleset);
        foreach (var modifier in itemModifiers.Values)
            value += modifier.GoldValue;
        float multiplier = InventoryItemProfile?.GetGoldValueMultiplier(ruleset) ?? 1f;
        return multiplier == 1f ? value : (uint)MathF.Round(value * multiplier);
    }

    private protected abstract uint GetBaseGoldValue(Ruleset ruleset);

    /// <summary>A discount on gold would make gold.</summary>
    private protected virtual bool IsPaidInGoldItself => false;

    /// <summary>Nobody may sell his last weapon or his last shield.</summary>
    public virtual bool CanBeSoldByPlayer
    {
        get
        {
            int total = 0;
            foreach (var itemNetID in ParentCreatureStruct?.inventoryStruct.itemNetIDs ?? [])
                total += parentNetIDDatabase!.GetInventoryItemStruct(itemNetID)?.ItemType == ItemType ? 1 : 0;
            return total > 1;
        }
    }
}

public partial class WeaponStruct
{
    private protected override uint GetBaseGoldValue(Ruleset ruleset) => rarityTierCombo.GetGoldValue(ruleset) + ruleset.Weapon_BaseGoldValue +
        (uint)ItemLevel.itemLevel * ruleset.Weapon_GoldValueMultiplierAgainstItemLevel + ruleset.GetElementGoldValue(elementID);
}

public sealed partial class ShieldStruct
{
    private protected override uint GetBaseGoldValue(Ruleset ruleset) => rarityTierCombo.GetGoldValue(ruleset) + ruleset.Shield_BaseGoldValue +
        (uint)ItemLevel.itemLevel * ruleset.Shield_GoldValueMultiplierAgainstItemLevel;
}

public sealed partial class SimpleItemStruct
{
    private protected override bool IsPaidInGoldItself => vesselStruct is { extensionID: VesselExtensionID.LiquidGold_InstantlyGainGold };

    public override bool CanBeSoldByPlayer => true;

    private protected override uint GetBaseGoldValue(Ruleset ruleset)
    {
        if (vesselStruct is not { } vessel)
            return 0;
        uint value = ruleset.Potion_BaseGoldValue + vessel.GetHealingValue(ruleset) * ruleset.Potion_GoldValueMultiplierAgainstHealingValue;
        if (vessel.VesselExtension is { } extension)
            value += (uint)vessel.intensity * ruleset.Potion_GoldValueMultiplierAgainstIntensity + extension.GetLiquidGoldAmount(vessel.intensity, ruleset);
        return value;
    }
}
