/*
 * Decides whether a stack can be drunk and carries the drinking out. ConsumeVessel asks
 * CanBeConsumedRightNow, starts the heal, tells the other machines, takes one off the stack and
 * runs the extra effect; OnConsumedElsewhere repeats the drink without the heal for a drinker on
 * another machine. Both go through TakeOne, which lowers quantity and removes the item at zero, so
 * both refuse an empty stack first.
 */
namespace Cindervale;

public sealed partial class SimpleItemStruct
{
    /// <summary>Runes are either there or not.</summary>
    public bool UsesQuantity => !IsRune;

    /// <summary>How much a potion heals; 0 for everything else.</summary>
    public uint HealingValue => vesselStruct != null && GameStruct?.Ruleset is { } ruleset ? vesselStruct.GetHealingValue(ruleset) : 0;

    /// <summary>
    /// A potion takes the rarity of its intensity profile; without a vessel, or with a Null combo
    /// there, the stored field counts.
    /// </summary>
    public override RarityTierCombo RarityTierCombo =>
        vesselStruct is { IntensityProfile.comboID: not RarityTierComboID.Null and var comboID } ? new(comboID) : rarityTierCombo;
    public override ItemLevel ItemLevel => vesselStruct != null ? new ItemLevel(vesselStruct.intensity) : base.ItemLevel;

    public override bool CanBeStockedByMerchant => vesselStruct?.VesselExtension is not { canBeStockedByMerchant: false };

    /// <summary>The attributes of its new owner follow.</summary>
    public void OnAcquiredByCreatureStruct(CreatureStruct owner)
    {
        if (IsRune)
            owner.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }

    #region Drinking

    /// <param name="showErrorIfHealingIsNotAllowed">Tells the player if it is because of the room.</param>
    /// <param name="consumptionAvailability">Why not.</param>
    public bool CanBeConsumedRightNow(bool showErrorIfHealingIsNotAllowed, out ConsumptionAvailability consumptionAvailability)
    {
        consumptionAvailability = GetConsumptionAvailability();
        if (consumptionAvailability == ConsumptionAvailability.RoomDoesNotAllowHealing && showErrorIfHealingIsNotAllowed)
            game.ShowMiniWarning("HUD_NoHealingAllowed");
        return consumptionAvailability == ConsumptionAvailability.AbleToConsume;
    }

    private ConsumptionAvailability GetConsumptionAvailability()
    {
        if (vesselStruct == null)
            return ConsumptionAvailability.NotAPotion;

        // What else is in it works everywhere, and is wanted by the unhurt, too.
        var drinker = ParentCreatureStruct;
        bool isWorthItUnhurt = vesselStruct.HasVesselExtension;
        // A forbidden room stops whoever could be healed: a hurt drinker is refused even with an
        // extension, an unhurt one with an extension goes on. An unknown drinker is refused here,
        // before the check for null below.
        if (GameStruct?.CurrentDungeonRoomStruct is { HealingIsAllowed: false } && !(isWorthItUnhurt && drinker is { HasFullHealth: true }))
            return ConsumptionAvailability.RoomDoesNotAllowHealing;
        if (drinker == null || !drinker.creature.Exists())
            return ConsumptionAvailability.CreatureIsNull;
        if (drinker.creature.IsDrinkingPotion)
            return ConsumptionAvailability.CreatureIsBusyDrinking;
        if (!drinker.IsAlive)
            return ConsumptionAvailability.CreatureNotAlive;
        return drinker.IsMissingHealth || isWorthItUnhurt ? ConsumptionAvailability.AbleToConsume : ConsumptionAvailability.CreatureHasFullHealth;
    }

    /// <summary>Its owner drinks one of them, if he can.</summary>
    public void ConsumeVessel()
    {
        // The warning about the room may show even for an empty stack, since quantity is looked at
        // only afterwards.
        if (!CanBeConsumedRightNow(true, out _) || quantity == 0 || vesselStruct is not { } vessel || ParentCreatureStruct is not { } drinker
            || GameStruct is not { } run)
        {
            return;
        }

        drinker.healthPotionTicker.AddHeal(new HealthPotionHeal(VesselStruct.HealingDuration, vessel.GetHealingValue(run.Ruleset)), drinker);
        BeSeenDrinking(vessel, drinker.creature!);
        // Only the machine that controls the drinker announces the drink.
        if (drinker.IsControlledByDevice)
            Others.Hear(Network.message_makeCreatureDrinkPotion, new(drinker.netID, netID));
        TakeOne(drinker);
        drinker.journal?.RecordEvent_ConsumedPotion(run.CurrentRoomNumber);
        vessel.VesselExtension?.ExecuteExtensionBuffOrEffect(drinker, vessel.intensity, vessel.mysteryMixtureSeedInt);
    }

    /// <summary>Somebody on another machine has drunk one. His health comes from there.</summary>
    public void OnConsumedElsewhere(CreatureStruct drinker)
    {
        // A stack that is empty here or belongs to someone else is left alone, so quantity cannot
        // go below zero.
        if (vesselStruct is not { } vessel || quantity == 0 || parentInventoryNetID != drinker.netID)
            return;
        vessel.VesselExtension?.ExecuteExtensionBuffOrEffect(drinker, vessel.intensity, vessel.mysteryMixtureSeedInt);
        if (drinker.creature.Exists())
            BeSeenDrinking(vessel, drinker.creature);
        TakeOne(drinker);
    }

    /// <summary>In the menu, one drinks behind the page.</summary>
    private static void BeSeenDrinking(VesselStruct vessel, Creature drinker)
    {
        // Skipped only for a player whose menu is open and at rest; creatures without a player are
        // always shown.
        if (!drinker.player.Exists() || !canvasMenu.IsShowingAndNotSliding)
            CreatureState.AffectCreature(db.creatureState_drinkingPotion, drinker, duration: 0f, PotionObject.TemplateFor(vessel));
    }

    internal void TakeOne(CreatureStruct owner)
    {
        // An unsigned number: from 0 it would wrap to 65535, so callers check for an empty stack
        // first. From 3 it goes to 2 and the item stays, from 1 to 0 and it is removed.
        quantity--;
        owner.inventoryStruct.OnChanged();
        if (quantity == 0)
            owner.inventoryStruct.RemoveItemNetID(netID, owner, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _);
    }

    #endregion
}
