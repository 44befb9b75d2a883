namespace Cindervale;

// How a creature gets its health back.
public partial class CreatureStruct
{
    public bool IsMissingHealth => CurrentHealth < MaxHealth;
    public float GetHealthPercentage => CurrentHealth / (float)Math.Max(1, MaxHealth);
    public float HealthPercentageMissing => 1f - GetHealthPercentage;

    /// <summary>"41 / 45". Whoever has more than the maximum shows it twice.</summary>
    public string HealthStringForHud => $"{NumberFormatter.FormatNumber(CurrentHealth)} / {NumberFormatter.FormatNumber(Math.Max(CurrentHealth, MaxHealth))}";

    public uint AmountOfHealthToRegainOnRevival => (uint)(MaxHealth * FloatConsts.HEALTH_PERCENTAGE_GAIN_ON_REVIVAL);

    /// <param name="amount">As much of it as there is room for.</param>
    /// <param name="showFloatingText">Above the creature.</param>
    /// <param name="tellServer">Not if it came from there.</param>
    /// <param name="type">Only a revival heals the dead.</param>
    public void ReceiveHealing(uint amount, bool showFloatingText, bool tellServer, HealingType type = HealingType.Default)
    {
        bool isRevival = type == HealingType.CreatureRevival;
        if (!IsAlive && !isRevival)
            return;
        if (tellServer)
            Others.Hear(Network.message_healCreature, new(netID, amount, (byte)type));

        uint before = CurrentHealth, after = before.Plus(amount);
        CurrentHealth = MaxHealth == 0 ? after : Math.Min(after, MaxHealth); // nobody knows it yet of whoever is healed while the room is built
        if (CurrentHealth > before && !isRevival && GameStruct is { } run)
            journal?.RecordEvent_RecoveredHealth(run.CurrentRoomNumber, CurrentHealth - before);
        if (!creature.Exists())
            return;

        UpdateEliteHealthbarIfNeeded();
        if (showFloatingText && creature.body.Exists())
            game.ShowFloatingNumber(creature.body.ExclamationPointPosition, db.floatingTextProfile_creatureReceivedHealing, '+', amount);
        RecalculateAlterantsForExtraDamage();
        if (HasFullHealth)
            AlterantTracker.OnGainedFullHealth();
    }

    public void RecoverPercentageOfHealth(float share, bool showFloatingText, bool tellServer, HealingType type = HealingType.Default)
    {
        if (type == HealingType.CreatureRevival && creature.Exists())
            creature.SetHasBeenSlain(false);
        ReceiveHealing(GetAmountOfHealthToRecover(share), showFloatingText, tellServer, type);
    }

    /// <summary>A new level or a reward fills the health of whoever stands. It may come a moment after he has fallen, and helps nobody up.</summary>
    public void FillHealth()
    {
        if (IsAlive)
            HealToFullHealth();
    }

    /// <summary>Also of the dead.</summary>
    public void HealToFullHealth()
    {
        bool wasMissingHealth = IsMissingHealth;
        CurrentHealth = MaxHealth;
        if (wasMissingHealth)
            AlterantTracker.OnGainedFullHealth();
        if (creature.Exists())
            HUD?.AnimateFullHealOverlay();
    }

    #region Potions

    public int TotalAvailableHealthPotions => inventoryStruct.GetTotalAvailableHealthPotions(parentNetIDDatabase);

    /// <summary>A player asks for the potion that wastes least.</summary>
    public void ConsumeBestAvailableVessel()
    {
        if (creature.Exists() && TotalAvailableHealthPotions == 0)
            game.ShowMiniWarning("Potion_NoPotionChargesAvailable");
        else if (HasFullHealth)
            game.ShowMiniWarning("Potion_Warning_HealthAlreadyFull");
        else if (creature.Exists() && !creature.CanUseItems)
            game.ShowMiniWarning("Potion_CantUsePotionsRightNow");
        else
            FindBestHealthPotion()?.ConsumeVessel();
    }

    /// <summary>The one that heals least beyond the maximum; among equals the first, but one that does more than heal comes before one that does not.</summary>
    public SimpleItemStruct? FindBestHealthPotion()
    {
        if (Ruleset is not { } ruleset)
            return null;
        uint missing = MaxHealth.Minus(CurrentHealth);
        (SimpleItemStruct? Potion, uint Waste) best = default;
        foreach (var itemNetID in inventoryStruct.itemNetIDs)
        {
            if (FindItem(itemNetID) is not SimpleItemStruct { quantity: > 0, vesselStruct: { } vessel } potion)
                continue;
            uint waste = ruleset.GetVesselHealingValue(vessel.intensity, vessel.extensionID).Minus(missing);
            bool doesMore = vessel.extensionID != VesselExtensionID.Null && best.Potion is { vesselStruct.extensionID: VesselExtensionID.Null };
            if (best.Potion == null || waste < best.Waste || waste == best.Waste && doesMore)
                best = (potion, waste);
        }

        return best.Potion;
    }

    #endregion
}
