using static Cindervale.ItemModifierID;

namespace Cindervale;

// What heroes have: weapons and what they can do, shields, potions, gold, and what they are offered.
public sealed partial class DevCommand
{
    /// <summary>As strong as is useful for trying it out.</summary>
    private static readonly (ItemModifierID ID, int[] Amounts)[] itemModifiers =
    [
        (ExtraCritChance, [15, 100]), (ExtraCritDamage, [10, 100]), (ExtraDeathstrikeChance, [10, 100]), (ExtraDodgeChance, [15, 100]), (ExtraLuck, [10, 100]),
        (ExtraMaxHealth, [20, 1000]), (ExtraHealthRegenPerTick, [1, 100]), (HealthOnKill, [5, 100]), (LifestealChance, [20, 100]), (LifestealAmount, [1, 10]),
        (ExtraMovementSpeed, [-50, 10, 50]), (ExtraGoldFind, [10, 100]), (HeartFind, [10, 100]),
        (AllResist, [5, 100]), (PhysicalResist, [5, 100]), (ArcaneResist, [5, 100]), (FireResist, [5, 100]), (LightningResist, [5, 100]),
        (PoisonResist, [5, 100]), (ItemModifierID.Knockback, [1, 2, 3]), (Magnetism, [1, 2, 3]),
        (ModifyProjectileSize, [.. Enum.GetValues<ProjectileSizeID>().Where(static size => size != default).Select(static size => (int)size)]),
        (BouncyProjectiles, [0]), (PoisonImmunity, [0]), (StunImmunity, [0]),
    ];

    private static IEnumerable<DevCommand> ForItems()
    {
        foreach (uint amount in (int[])[100, 1000, 10000, 1000000])
            yield return InRun($"Give Gold {amount}", () => ForEach(hero => hero.IncreaseGold(amount)), With("DevCommand_GiveGold", amount));
        yield return InRun("Zero Gold", static () => ForEach(static hero => hero.Gold = 0));

        foreach (var row in WeaponRow.All)
        {
            foreach (var (elementID, _) in row.elements)
            {
                yield return InRun(
                    $"Give Weapon {row.itemID} {elementID}", () => ForEach(hero => Conjuring.Give(hero, NewGear(row.itemID, elementID), equip: true)),
                    () => GetString("DevCommand_GiveWeapon").Replace("[weapon_name]", NameOf(row.itemID, elementID), StringComparison.Ordinal));
            }
        }

        yield return InRun("Give All Weapons", GiveAllWeapons);
        foreach (var itemID in Database.shieldIDs)
        {
            yield return InRun($"Give Shield {itemID}", () => ForEach(hero => Conjuring.Give(hero, NewGear(itemID), equip: true)),
                () => GetString("DevCommand_GiveShield").Replace("[shield_name]", NameOf(itemID), StringComparison.Ordinal));
        }

        foreach (var extension in VesselExtension.All)
        {
            yield return InRun($"Give Potion {extension.id}", () => ForEach(hero => GivePotion(hero, extension.id)),
                With("DevCommand_GivePotion", () => extension.PotionName));
        }

        yield return InRun("Give All Potions (Regular)", static () => ForEach(static hero => GivePotions(hero, VesselExtensionID.Null)));
        yield return InRun("Give All Potions (Special)", static () => ForEach(static hero =>
        {
            foreach (var extension in VesselExtension.All)
                GivePotions(hero, extension.id);
        }));
        foreach (var itemID in Database.simpleItemIDs.Where(static itemID => itemID != InventoryItemID.Vessel))
        {
            yield return InRun(
                $"Give Simple Item {itemID}", () => ForEach(hero => Conjuring.Give(hero, new SimpleItemStruct(itemID) { quantity = 1 }, equip: false)),
                With("DevCommand_GiveSimpleItem", () => NameOf(itemID)));
        }

        yield return InRun("Spawn Treasure Chest", static () => SpawnChest(null, default), static () => GetString("DevCommand_SpawnTreasureChest"));
        foreach (var itemID in WeaponRow.All.Select(static row => row.itemID).Concat(Database.shieldIDs))
        {
            yield return InRun(
                $"Spawn Treasure Chest {itemID}", () => SpawnChest(itemID, default), With("DevCommand_SpawnTreasureChest", () => NameOf(itemID)));
        }

        foreach (var extension in VesselExtension.All)
        {
            yield return InRun($"Spawn Treasure Chest {extension.id}", () => SpawnChest(InventoryItemID.Vessel, extension.id),
                With("DevCommand_SpawnTreasureChest", () => extension.PotionName));
        }

        foreach (var (id, amounts) in itemModifiers)
        {
            foreach (int amount in amounts)
            {
                var modifier = ItemModifier.New(id, amount);
                yield return InRun($"Add Modifier {id} {amount}", () => AddModifierToFirstHero(modifier),
                    With("DevCommand_AddModifier", () => UIText.WithoutTags(modifier.ShortStringForInventoryItem)));
            }
        }

        yield return InRun("Multishot (Vanilla 0.2)", static () => AddModifierToFirstHero(ItemModifier.New(Multishot_VANILLA_0_2)));
        foreach (int chance in (int[])[25, 100])
            yield return InRun($"Multishot (New 0.3): {chance}%", () => AddModifierToFirstHero(ItemModifier.New(Multishot_NEW_0_3, chance)));

        foreach (var tier in ItemTier.All)
        {
            foreach (var rarity in Rarity.All)
            {
                var combo = RarityTierCombo.Of(tier.id, rarity.id).comboID;
                yield return Force($"Force Item Rarities {combo}", cheats.forceItemRarity, combo, With("DevCommand_ForceItemRarities", () =>
                    GetString("Rarity_TierXRarityX").Replace("[tier_number]", $"{tier.Number}", StringComparison.Ordinal)
                        .Replace("[rarity_number]", $"{rarity.level}", StringComparison.Ordinal)));
            }
        }

        foreach (var intensity in db.dict_vesselIntensityProfiles.Keys)
            yield return Force($"Force Potion Vessel Intensity: {(int)intensity} ({intensity})", cheats.forcePotionVesselIntensity, intensity);
        yield return SwitchOn("Force Merchants To Stock Everything", cheats.forceMerchantsToStockEverything);
        yield return Toggle("Force Player Reservation", cheats.forcePlayerReservation);

        foreach (var reward in db.demonStatueBonusRewards)
        {
            yield return Force(
                $"Force Bonus Reward {reward.RewardID}", cheats.forceBonusReward, reward.RewardID, With("DevCommand_ForceBonusReward", reward.RewardID));
        }

        foreach (var reward in db.demonStatueMysteryRewards)
        {
            yield return Force($"Force Mystery Reward {reward.RewardID}", cheats.forceMysteryReward, reward.RewardID,
                With("DevCommand_ForceMysteryReward", () => reward.RewardID.ToString().Replace("DemonStatueMystery_", "", StringComparison.Ordinal)));
        }

        yield return SwitchOn("Force Expose Mystery Reward", cheats.forceExposeMysteryReward);
    }
    #region What they do

    private static ushort DeepestRoom => Math.Max((ushort)1, Run.highestRoomNumberReached);

    private static string NameOf(InventoryItemID itemID, ElementID elementID = ElementID.Null) =>
        InventoryItemProfile.Get(itemID)?.GetGenericName(WeaponRow.Get(itemID) is { isLoot: false } row ? row.PlainElement : elementID) ?? $"{itemID}";

    /// <summary>A weapon or shield as plain as they come.</summary>
    private static InventoryItemStruct NewGear(InventoryItemID itemID, ElementID elementID = ElementID.Null)
    {
        var gear = CreatureStruct.NewPlainItem(itemID, elementID, game.seedFactory_generic)!;
        gear.droppedFromRoomNumber = DeepestRoom;
        return gear;
    }

    /// <summary>Everything that can be found in this run, in every element and rarity.</summary>
    private static void GiveAllWeapons()
    {
        foreach (var hero in Heroes)
        {
            foreach (var rarity in Rarity.All)
            {
                foreach (var profile in Run.Ruleset.WeaponPool_ItemProfiles)
                {
                    foreach (var pair in profile.itemNameElementPairs)
                    {
                        var weapon = NewGear(profile.itemID, pair.elementID);
                        weapon.rarityTierCombo = RarityTierCombo.Of(ItemTierID.Tier1_Stars, rarity.id);
                        weapon.nameIndex = profile.GetRandomNameIndex(pair.elementID, weapon.rarityTierCombo.comboID, game.seedFactory_generic);
                        Conjuring.Give(hero, weapon, equip: false);
                    }
                }
            }
        }
    }

    private static void GivePotion(CreatureStruct hero, VesselExtensionID extensionID)
    {
        var intensity = cheats.forcePotionVesselIntensity.Decides(out var forced) ? forced : VesselIntensity.Weak;
        var potion = GivePotion(hero, intensity, extensionID);
        NotificationSystem.CreateNotification(potion.Picture, GetString("COMMON_ItemAcquired"), potion.Name, NotificationSystem.colorProfile_green);
    }

    /// <summary>One of each strength.</summary>
    private static void GivePotions(CreatureStruct hero, VesselExtensionID extensionID)
    {
        foreach (var intensity in db.dict_vesselIntensityProfiles.Keys)
            GivePotion(hero, intensity, extensionID);
    }

    private static SimpleItemStruct GivePotion(CreatureStruct hero, VesselIntensity intensity, VesselExtensionID extensionID)
    {
        var potion = new SimpleItemStruct(new VesselStruct(intensity, extensionID, game.seedFactory_generic)) { quantity = 1 };
        Conjuring.Give(hero, potion, equip: false);
        return potion;
    }

    /// <summary>To what the first player holds in his hand.</summary>
    private static bool AddModifierToFirstHero(ItemModifier modifier)
    {
        if (game.GetFirstActiveHumanPlayer()?.CreatureStruct is not { MainItemStruct: { } item } hero)
            return false;
        item.AddOrReplaceItemModifier(modifier);
        return hero.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
    }

    /// <param name="itemID">Null for whatever chance brings.</param>
    /// <param name="extensionID">Of a potion.</param>
    private static bool SpawnChest(InventoryItemID? itemID, VesselExtensionID extensionID)
    {
        var loot = new LootRollParams(LootSource.RegularChest, DeepestRoom, Room.HasModifier(static rule => rule.LovelyLoot))
        {
            forceItemProfile = itemID is { } id ? InventoryItemProfile.Get(id) : null,
            forceVesselExtensionID = extensionID,
            rollWeapons = itemID != InventoryItemID.Vessel,
            rollShields = itemID != InventoryItemID.Vessel,
            rollVessels = true,
            forceRarityTierComboID = cheats.forceItemRarity.Decides(out var quality) ? quality : RarityTierComboID.Null,
            forceVesselIntensity = cheats.forcePotionVesselIntensity.Decides(out var intensity)
                ? intensity
                : Run.Ruleset.GetVesselIntensityForRoomNumber(DeepestRoom),
        };
        Log.Info($"DevCommand_SpawnTreasureChest: Spawning chest...\nrarityTierComboID: {loot.forceRarityTierComboID}");
        if (LootFactory.CreateTreasureChestStructWithRandomItem(Run.netIDDatabase, game.seedFactory_generic, CellOfFirstHero, loot) is not { } chest)
            return false;
        Conjuring.Place(chest)?.FaceEastIfNeeded();
        return true;
    }

    #endregion
}
