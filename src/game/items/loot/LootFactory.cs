/*
 * Makes one item from a set of loot parameters and files it in the run's database.
 * CreateAndInsertRandomItemStruct draws a room number, settles on a profile and hands over to
 * RollGear or RollVessel, while a rune needs no further rolls.
 * CreateTreasureChestStructWithRandomItem wraps the result in a chest. The force fields of the
 * parameters replace single draws, so setting one can also change what the same seed factory
 * yields afterwards.
 */
namespace Cindervale;

/// <summary>Makes what is found. The order of the draws is part of what a seed means: room, kind, quality, element, name, bonuses.</summary>
public static class LootFactory
{
    /// <summary>A chest with something in it; null if nothing could be made. The item belongs to it as soon as the chest is filed, too.</summary>
    public static DungeonRoomObjectStruct_TreasureChest? CreateTreasureChestStructWithRandomItem(
        NetIDDatabase netIDDatabase, SeedFactory seedFactory, Vector2 cell, in LootRollParams loot)
    {
        if (CreateAndInsertRandomItemStruct(seedFactory, netIDDatabase, loot) is not { } item)
            return null;
        // The chest is given only the item's id, so the reservation is kept on the item.
        item.reservedForPlayerNetID = loot.playerNetIDReservation;
        return new DungeonRoomObjectStruct_TreasureChest(cell, item.netID);
    }

    /// <summary>Something new that belongs to nobody yet; null if nothing could be made.</summary>
    public static InventoryItemStruct? CreateAndInsertRandomItemStruct(SeedFactory seedFactory, NetIDDatabase netIDDatabase, in LootRollParams loot)
    {
        var run = netIDDatabase.parentGameStruct!;
        // Drawn before the profile is known, so even a forced profile or a failed attempt passes
        // through this step.
        ushort roomNumber = run.Ruleset.RollRoomNumber(seedFactory, loot);
        var profile = loot.forceItemProfile ?? RollProfile(seedFactory, run, loot);
        var item = profile switch
        {
            null => null,
            { IsForWeapon: true } or { IsForShield: true } => RollGear(profile, roomNumber, seedFactory, run, loot),
            { IsForVessel: true } => new SimpleItemStruct(RollVessel(roomNumber, seedFactory, run, loot)),
            { IsForRune: true } => new SimpleItemStruct(profile.itemID),
            _ => null,
        };
        // Reached if no kind was allowed, no profile was found, or the profile is neither gear,
        // potion nor rune. Nothing has been filed by then.
        if (item == null)
        {
            Log.Error($"ERROR: LootFactory.CreateAndInsertItemStruct is returning null for {profile?.itemID}");
            return null;
        }

        netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        return item;
    }

    private static InventoryItemProfile? RollProfile(SeedFactory seedFactory, GameStruct run, in LootRollParams loot)
    {
        // One place for each of the three flags, filled from the front; only the first total
        // places count. With shields and potions allowed, total is 2 and the draw picks place 0 or
        // 1.
        Span<InventoryItemType> allowed = stackalloc InventoryItemType[3];
        int total = 0;
        if (loot.rollWeapons)
            allowed[total++] = InventoryItemType.Weapon;
        if (loot.rollShields)
            allowed[total++] = InventoryItemType.Shield;
        if (loot.rollVessels)
            allowed[total++] = InventoryItemType.INTERNAL_POTION;
        if (total == 0)
            return null;

        // In a weapon challenge the random weapon is still drawn and only then exchanged for the
        // challenge's own. Shields and potions stay as drawn, and a forced profile does not come
        // through here.
        var profile = run.Ruleset.GetRandomItemProfile(allowed[seedFactory.GetRandomInt(0, total)], seedFactory);
        return profile is { IsForWeapon: true } && run.gameMode.IsWeaponChallenge
            ? InventoryItemProfile.Get(run.gameMode.WeaponChallenge_WeaponTemplateItemID)
            : profile;
    }

    private static InventoryItemStruct RollGear(
        InventoryItemProfile profile, ushort roomNumber, SeedFactory seedFactory, GameStruct run, in LootRollParams loot)
    {
        var item = InventoryItemStruct.New(profile.itemID);
        item.droppedFromRoomNumber = roomNumber;
        item.rarityTierCombo = RollQuality(roomNumber, seedFactory, run.Ruleset, loot);
        // Shields keep Null, and their name is chosen with that.
        var elementID = ElementID.Null;
        if (item is WeaponStruct weapon)
            weapon.elementID = elementID = loot.forceElementID != ElementID.Null ? loot.forceElementID : profile.GetRandomElementID(seedFactory);
        // The name depends on element and quality, so both must be settled first.
        item.nameIndex = profile.GetRandomNameIndex(elementID, item.rarityTierCombo.comboID, seedFactory);
        item.RollItemModifiers(seedFactory, run.Ruleset, run.gameMode);
        return item;
    }

    private static RarityTierCombo RollQuality(ushort roomNumber, SeedFactory seedFactory, Ruleset ruleset, in LootRollParams loot)
    {
        // What the caller forces beats the cheat, and the cheat beats the dice. So the merchant's
        // first weapon stays plain even while the cheat forces another rarity.
        if (loot.forceRarityTierComboID != RarityTierComboID.Null)
            return new(loot.forceRarityTierComboID);
        if (cheats.forceItemRarity.Decides(out var forced))
            return new(forced);
        // Tier and rarity are two separate rolls with the same luck and room, joined afterwards;
        // swapping them would change what a seed gives.
        var tier = ruleset.RollItemTier(seedFactory, loot.luckChance, roomNumber, loot.lootSource)!;
        var rarity = ruleset.RollRarity(seedFactory, loot.luckChance, roomNumber, loot.lootSource)!;
        return RarityTierCombo.Of(tier.id, rarity.id);
    }

    private static VesselStruct RollVessel(ushort roomNumber, SeedFactory seedFactory, GameStruct run, in LootRollParams loot)
    {
        // Without a forced extension, VesselStruct rolls the potion and is told whether extensions
        // are allowed and whether a merchant sells it.
        if (loot.forceVesselExtensionID == VesselExtensionID.Null)
        {
            return VesselStruct.RollNewVesselStruct(
                seedFactory, roomNumber, loot.forceVesselIntensity, isForMerchant: loot.lootSource == LootSource.HomeMerchant, run.Ruleset,
                loot.allowVesselExtensions, run.gameMode);
        }

        // A forced extension skips that roll and does not ask allowVesselExtensions. The intensity
        // must then be settled here: the forced one, or else the one that fits the room.
        var intensity = loot.forceVesselIntensity != VesselIntensity.Null ? loot.forceVesselIntensity : run.Ruleset.GetVesselIntensityForRoomNumber(roomNumber);
        return new VesselStruct(intensity, loot.forceVesselExtensionID, seedFactory);
    }
}
