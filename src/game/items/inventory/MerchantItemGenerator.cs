/*
 * Refills a merchant for the highest room that the run has reached. The old stock goes first, then
 * weapons, shields and potions are made in that order, or one long series if the cheat is on. The
 * local functions share one seed factory, so adding, removing or moving a draw changes what is
 * rolled after it. Gear comes from LootFactory through Take, while potions are built and filed
 * here.
 */
namespace Cindervale;

/// <summary>What the merchant at home offers. It is new whenever the run gets a new room, but for what somebody may want to buy back.</summary>
public static class MerchantItemGenerator
{
    private const byte WeaponsInWeaponChallenges = 3;
    private const ushort TotalOfEverything = 150;

    public static void GenerateItemsForMerchant(CreatureStruct merchant, GameStruct run)
    {
        merchant.RemoveAllItemStructsFromInventoryAndNetIDDatabase(removeBuybackItems: false, out _);
        // A run that has reached no room yet is treated as being in room 1.
        ushort room = Math.Max((ushort)1, run.highestRoomNumberReached);
        // A stream of its own, another one for each new room: what lies in the next rooms must not depend on shops.
        var seedFactory = new SeedFactory();
        seedFactory.InitSeedFactory($"{run.seedFactory_itemRolling.initialSeed_int} merchant {room} {run.netIDDatabase.dungeonRoomStructs.Count}");
        byte luck = run.AverageLuckForParty;
        if (cheats.forceMerchantsToStockEverything.isEnabled)
        {
            StockEverything();
            return;
        }

        // A room that cannot be found counts as not lovely.
        bool isLovely = run.netIDDatabase.GetDungeonRoomStruct(merchant.parentDungeonRoomNetID)?.HasModifier(static modifier => modifier.LovelyLoot) == true;
        var loot = new LootRollParams(LootSource.HomeMerchant, room, isLovely) { luckChance = luck };

        Stock(run.gameMode.IsWeaponChallenge ? WeaponsInWeaponChallenges : run.Ruleset.HomeMerchant_NumberOfWeaponsToStock, loot with { rollWeapons = true });
        // There is at least one shield for each player: if the rules say 2 and there are 4
        // players, 4 are made.
        Stock(Math.Max(run.Ruleset.HomeMerchant_NumberOfShieldsToStock, run.netIDDatabase.playerStructs.Count), loot with { rollShields = true });
        StockPotions();

        // For developers: as many things as a page can hold, better and better.
        void StockEverything()
        {
            for (ushort deeper = 1; deeper <= TotalOfEverything; deeper++)
            {
                var quality = cheats.forceItemRarity.Decides(out var forced)
                    ? forced
                    : run.Ruleset.GetDesiredRarityTierComboForRoomNumber_GRADUAL(deeper).comboID;
                Take(new LootRollParams(LootSource.HomeMerchant, deeper, lovelyLootIsActive: false)
                {
                    rollWeapons = true,
                    rollVessels = true,
                    forceRarityTierComboID = quality,
                });
            }
        }

        void Take(in LootRollParams wanted)
        {
            // If the factory makes nothing, the merchant simply has one thing less.
            if (LootFactory.CreateAndInsertRandomItemStruct(seedFactory, run.netIDDatabase, wanted) is { } item)
                merchant.AcquireOrEquipInventoryItemStruct(item, equip: false, transferringFromOtherCreature: false);
        }

        // The first is plain, so that everybody can afford something; one is as good as the deepest room.
        void Stock(int count, LootRollParams wanted)
        {
            // The upper bound is exclusive, so a count of 3 gives 0, 1 or 2. At 0, the plain first
            // item is also the one from the deepest room.
            int high = seedFactory.GetRandomInt(0, count);
            for (int i = 0; i < count; i++)
            {
                // Both fields are set on each pass because the same parameters are used again;
                // otherwise the first item's plain quality would stick to the rest.
                wanted.forceRarityTierComboID = i == 0 ? RarityTierComboID.Tier1_Rarity1 : default;
                wanted.forceFinalRoomNumber = i == high ? room : (ushort)0;
                Take(wanted);
            }
        }

        void StockPotions()
        {
            var strongest = run.Ruleset.GetVesselIntensityForRoomNumber(room);
            // Reaches two steps below the strongest, but not below Weak: 5 gives 3 to 5, 2 gives 1
            // to 2, and 1 gives a single potion.
            var weakest = (VesselIntensity)(Math.Max((int)strongest, 3) - 2);
            for (var intensity = weakest; intensity <= strongest; intensity++)
            {
                // The weakest potion may carry no extension, so a plain one is on offer.
                var vessel = VesselStruct.RollNewVesselStruct(
                    seedFactory, room, intensity, isForMerchant: true, run.Ruleset, allowVesselExtensions: intensity > weakest, run.gameMode);
                var potion = new SimpleItemStruct(vessel) { quantity = vessel.HasVesselExtension ? CountOfSpecialPotions() : CountOfPlainPotions() };
                // An inventory holds only ids, so the potion must be in the database before the
                // merchant takes it.
                run.netIDDatabase.InsertNewStruct(potion, NetIDType.Master);
                merchant.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
            }
        }

        ushort CountOfSpecialPotions()
        {
            ushort count = 1;
            // Each lucky roll adds one until the first miss or the limit. With a limit of 3 there
            // are at most two rolls.
            while (count < run.Ruleset.Merchant_SpecialPotionMaxStockCount && seedFactory.LuckyRoll(luck))
                count++;
            return count;
        }

        ushort CountOfPlainPotions()
        {
            var range = run.Ruleset.Merchant_BasicPotionStockRange;
            // One is added because the upper bound is exclusive: a range of 2 to 4 draws from 2 up
            // to, but not including, 5. A draw of 3 with 2 players stocks 6.
            return (ushort)(seedFactory.GetRandomInt(range.min, range.max + 1) * Math.Max(1, run.TotalPlayers));
        }
    }
}
