/*
 * Checks the names, prices and random finds of items. Make builds an item with a given rarity,
 * room and name, and File enters one into the database of the one-room run that is made afresh for
 * each test. The tables of names and prices examine single items built by hand, while the later
 * tests draw from LootFactory with fixed seeds, so that finds can be foretold to the letter or
 * compared between rolls. The last test looks at a whole dungeon instead, grown room by room.
 */
namespace Cindervale.Tests;

/// <summary>What items are called, what they cost, and what comes out of a seed.</summary>
public class ItemTests : WithRegistry
{
    private GameStruct run = null!;

    [SetUp]
    public void Begin() => run = SampleRun.With(rooms: 1);

    /// <summary>
    /// Returns the very object it was given, typed as it came, so that filing can be written inside
    /// a larger expression.
    /// </summary>
    private T File<T>(T item) where T : InventoryItemStruct
    {
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        return item;
    }

    /// <summary>
    /// The element is set on weapons only; for a shield the argument is passed over. The prices
    /// below rely on room 1 being the default. The item is not filed here.
    /// </summary>
    private static InventoryItemStruct Make(InventoryItemID itemID, ElementID elementID, RarityTierComboID comboID, ushort room = 1, byte nameIndex = 0)
    {
        var item = InventoryItemStruct.New(itemID);
        (item.rarityTierCombo, item.droppedFromRoomNumber, item.nameIndex) = (new(comboID), room, nameIndex);
        if (item is WeaponStruct weapon)
            weapon.elementID = elementID;
        return item;
    }

    /// <summary>
    /// The index wraps round the list of names: 1 and 6 meet at the same name, as they would in a
    /// list of five, where 6 mod 5 is 1. A tier without names of its own borrows from the first.
    /// The buzzsaw has a single name, so index 3 leads to it as well.
    /// </summary>
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Physical, RarityTierComboID.Tier1_Rarity1, 1, "Blunt Axe")]
    [TestCase(
        InventoryItemID.Weapon_Axe, ElementID.Physical, RarityTierComboID.Tier1_Rarity1, 6, "Blunt Axe", TestName = "a list that was longer once begins again")]
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Fire, RarityTierComboID.Tier5_Rarity7, 0, "Falling Star's Tooth")]
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Fire, RarityTierComboID.Tier4_Rarity6, 2, "Hot Gossip",
        TestName = "what a tier has no names for is called as in the first")]
    [TestCase(InventoryItemID.Shield_Golden, ElementID.Null, RarityTierComboID.Tier2_Rarity5, 2, "Pay the Ferryman")]
    [TestCase(
        InventoryItemID.Weapon_Buzzsaw, ElementID.Physical, RarityTierComboID.Tier1_Rarity1, 3, "Bone Saw", TestName = "what nobody finds has only one name")]
    public void Names(InventoryItemID itemID, ElementID elementID, RarityTierComboID comboID, int nameIndex, string expected) =>
        Assert.That(Make(itemID, elementID, comboID, nameIndex: (byte)nameIndex).Name, Is.EqualTo(expected));

    [Test]
    public void NoWeaponIsCalledByTheWordForAnotherKind()
    {
        // Pairs each weapon that can be found as loot with the word for its kind, by trading the
        // prefix: Weapon_Axe leads to the text ItemType_Axe.
        var kinds = WeaponRow.All.Where(static row => row.isLoot)
            .ToDictionary(static row => row, static row => Database.TextOf(row.itemID.ToString().Replace("Weapon_", "ItemType_")));
        // Searches each kind's English names for another kind's word. The underscore after the
        // kind keeps its keys apart from those of a longer kind that begins alike. Names are split
        // at spaces and compared word by word, whatever the case, so a word that merely contains
        // another does not count. The query yields the offenders, so a failure lists them.
        var wrong = from kind in kinds
                    from text in Registry.dict_stringIDs_languageStrings
                    where text.Key.StartsWith(kind.Key.itemID.ToString().Replace("Weapon_", "Item_") + "_") && text.Key.Contains("_Names_")
                    from name in text.Value.english.Split(" | ")
                    where kinds.Values.Any(word => word != kind.Value && name.Split(' ').Contains(word, StringComparer.OrdinalIgnoreCase))
                    select $"{kind.Value}: {name}";
        Assert.That(wrong, Is.Empty);
    }

    /// <summary>
    /// Stars, level and the word for rarity follow the intensity: the combo set below is the same
    /// in all four cases, yet the stars run from one to seven. The extension replaces the "Health
    /// Potion" part of the name, and a weak potion then loses its adjective too: "Thin Health
    /// Potion", but plain "Ogre Port".
    /// </summary>
    [TestCase(VesselIntensity.Weak, VesselExtensionID.Null, "Thin Health Potion", "★", "Level 1 • Plain potion")]
    [TestCase(VesselIntensity.Weak, VesselExtensionID.OgresBlood_TempStunImmunity, "Ogre Port", "★", "Level 1 • Plain potion")]
    [TestCase(VesselIntensity.Creamy, VesselExtensionID.OgresBlood_TempStunImmunity, "Smoked Ogre Port", "★★★★", "Level 8 • Storied potion")]
    [TestCase(VesselIntensity.Divine, VesselExtensionID.Null, "Everburning Health Potion", "★★★★★★★", "Level 17 • Impossible potion")]
    public void Potions(VesselIntensity intensity, VesselExtensionID extensionID, string name, string stars, string subtitle)
    {
        var potion = File(new SimpleItemStruct(new VesselStruct { intensity = intensity, extensionID = extensionID })
        {
            rarityTierCombo = new(RarityTierComboID.Tier3_Rarity2),
        });
        Assert.That((potion.Name, potion.GetStarsString(false), potion.FancySubtitle), Is.EqualTo((name, stars, subtitle)));
    }

    // A weapon of room 1 is worth 80 and 20 for its level, one of the second rarity 150 + 30 - 20 more.
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Physical, RarityTierComboID.Tier1_Rarity1, 0, 100u, 50u)]
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Arcane, RarityTierComboID.Tier1_Rarity2, 0, 460u, 230u)]
    [TestCase(InventoryItemID.Weapon_Axe, ElementID.Physical, RarityTierComboID.Tier1_Rarity1, 33, 67u, 50u, TestName = "discounts are for buyers")]
    [TestCase(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning, RarityTierComboID.Tier1_Rarity2, 0, 286u, 143u, TestName = "some kinds are dearer")]
    [TestCase(InventoryItemID.Shield_Golden, ElementID.Null, RarityTierComboID.Tier2_Rarity1, 0, 1290u, 645u)]
    public void Prices(InventoryItemID itemID, ElementID elementID, RarityTierComboID comboID, int discount, uint buying, uint selling)
    {
        // By the sum above, a weapon of the second rarity comes to 100 + 160 = 260. The lightning
        // orb asks a tenth more, 286, and the Arcane axe 200 more, 460.
        var item = File(Make(itemID, elementID, comboID));
        Assert.That(item.GetGoldValue(InventoryActionIntention.Buying, isForBuyback: false, (byte)discount), Is.EqualTo(buying));
        // Selling brings half the full price. The discount is passed here too but must change
        // nothing: at 33 the buyer pays 67 instead of 100, while the seller still gets 50, and
        // buying back costs that same 50.
        Assert.That(item.GetGoldValue(InventoryActionIntention.Selling, isForBuyback: false, (byte)discount), Is.EqualTo(selling));
        Assert.That(item.GetGoldValue(InventoryActionIntention.Buying, isForBuyback: true, (byte)discount), Is.EqualTo(selling),
            "merchants give it back for what they paid");
    }

    [Test]
    public void MoltenGoldIsNeverCheaper()
    {
        // Files a new potion at each call, alike but for the extension, so that prices differ by
        // that and the discount alone.
        uint Price(VesselExtensionID extensionID, byte discount) =>
            File(new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Coarse, extensionID = extensionID }))
                .GetGoldValue(InventoryActionIntention.Buying, isForBuyback: false, discount);

        // Even at 50 off, the gold potion costs the other one's full price and 600 on top. The
        // next line shows that the other is truly halved.
        Assert.That(Price(VesselExtensionID.LiquidGold_InstantlyGainGold, 50), Is.EqualTo(Price(VesselExtensionID.OgresBlood_TempStunImmunity, 0) + 3 * 200));
        Assert.That(Price(VesselExtensionID.OgresBlood_TempStunImmunity, 50), Is.EqualTo(Price(VesselExtensionID.OgresBlood_TempStunImmunity, 0) / 2));
    }

    /// <summary>Whoever plays a seed again must find the same things.</summary>
    [Test]
    public void ASeedHidesTheSameThingsForEver()
    {
        // Set before the first draw, because the list below belongs to this set of rules.
        run.rulesetID = RulesetID.Version_0_3_6;
        var seed = Seed(2024);
        var loot = new LootRollParams(LootSource.RegularChest, 25, lovelyLootIsActive: false)
        {
            rollWeapons = true,
            rollShields = true,
            rollVessels = true,
            luckChance = 20,
        };
        // All eight draws share one seed, each going on from where the last one left it, so their
        // order matters and one draw more or less would shift the finds after it. The query is
        // lazy and runs once, in the Join below; going through it again would draw eight further
        // items.
        var finds = Enumerable.Range(0, 8).Select(_ => LootFactory.CreateAndInsertRandomItemStruct(seed, run.netIDDatabase, loot)!)
            .Select(static item => $"{item.Name} {item.ItemLevel.itemLevel} +{item.itemModifiers.Count}");
        // The raw text takes its line breaks from this source, which must therefore be saved with
        // bare line feeds to match the joined '\n'.
        Assert.That(string.Join('\n', finds), Is.EqualTo("""
            Pillow Bomb 10 +1
            Stout Health Potion 4 +0
            Grass-Snake Shield 11 +2
            Sticky Bent Stick 11 +1
            Ember Scythe 8 +1
            Rattling Jar 13 +2
            Full Health Potion 5 +0
            Last-Watch Shield 11 +2
            """));
    }

    [Test]
    public void EverythingThatIsFoundHasNameTextAndPriceAndOutlivesASave()
    {
        for (ushort room = 1; room <= 160; room++)
        {
            // Takes turns between the sources numbered 1 to 3: room 1 gives 2, room 2 gives 3 and
            // room 3 gives 1.
            var source = (LootSource)(1 + room % 3);
            var loot = new LootRollParams(source, room, lovelyLootIsActive: false)
            {
                rollWeapons = true,
                rollShields = true,
                rollVessels = source == LootSource.HomeMerchant,
            };
            for (int i = 0; i < 20; i++)
            {
                // No seed comes twice, as i stays below 100: room 1 uses 100 to 119, room 2 uses
                // 200 to 219.
                var item = LootFactory.CreateAndInsertRandomItemStruct(Seed(room * 100 + i), run.netIDDatabase, loot)!;
                string words = $"{item.Name} {item.FancySubtitle} {item.FlavourString}";
                // These marks would betray text that is missing or not filled in. A "<" is only
                // forbidden before a capital letter, so tags in lower case pass.
                Assert.That(words, Does.Not.Contain("???").And.Not.Contain("[").And.Not.Match("<[A-Z]"));
                Assert.That(item.GetGoldValue(InventoryActionIntention.Buying, false, 0),
                    Is.GreaterThan(item.GetGoldValue(InventoryActionIntention.Selling, false, 0)));
                // Binds the merchant's finds only; those of the other two sources pass either way.
                Assert.That(item.CanBeStockedByMerchant || source != LootSource.HomeMerchant);
                // The original leaves the database before its copy goes in, but the object can
                // still be read for the comparison. What outlives a save is judged by the copy:
                // name, strength and number of modifiers must come through.
                run.netIDDatabase.RemoveInventoryItemStruct(item.netID, out _);
                var copy = File(item.CreateCopy());
                Assert.That((copy.Name, copy.Strength, copy.itemModifiers.Count), Is.EqualTo((item.Name, item.Strength, item.itemModifiers.Count)));
            }
        }
    }

    [Test]
    public void WhatIsForcedSparesItsOwnDrawOnly()
    {
        // Rolls an axe from a Seed(5) made anew each time, so that all rolls start alike. A
        // default argument forces nothing, which gives the free roll that the others are measured
        // by.
        WeaponStruct Roll(ElementID elementID, RarityTierComboID comboID)
        {
            var loot = new LootRollParams(LootSource.RegularChest, 25, lovelyLootIsActive: false)
            {
                forceItemProfile = InventoryItemProfile.Get(InventoryItemID.Weapon_Axe),
                forceElementID = elementID,
                forceRarityTierComboID = comboID,
            };
            return (WeaponStruct)LootFactory.CreateAndInsertRandomItemStruct(Seed(5), run.netIDDatabase, loot)!;
        }

        var (free, poisonous, great) = (Roll(default, default), Roll(ElementID.Poison, default), Roll(default, RarityTierComboID.Tier3_Rarity7));
        Assert.That((poisonous.elementID, poisonous.droppedFromRoomNumber, poisonous.rarityTierCombo),
            Is.EqualTo((ElementID.Poison, free.droppedFromRoomNumber, free.rarityTierCombo)));
        // A forced rarity must leave the room as in the free roll. The modifiers are held to a
        // fixed 5 instead, since their number may go with the rarity.
        Assert.That((great.rarityTierCombo.comboID, great.droppedFromRoomNumber, great.itemModifiers.Count),
            Is.EqualTo((RarityTierComboID.Tier3_Rarity7, free.droppedFromRoomNumber, 5)));
    }

    [Test]
    public void ChestsHoldWhatTheyShow()
    {
        var dungeon = DungeonSurvey.NewRun(3, GameModeID.WeaponChallenge_Scythe);
        for (int number = 0; number <= 12; number++)
            dungeon.GrowRoom(number);
        var items = dungeon.netIDDatabase.dungeonRoomObjectStructs.Values.OfType<DungeonRoomObjectStruct_TreasureChest>()
            .Select(chest => (Chest: chest, Item: dungeon.netIDDatabase.GetInventoryItemStruct(chest.currentItemNetID))).ToList();
        // The count comes first because the rest would hold by itself for a dungeon without
        // chests. Each chest must lead to a filed item, and the item must name that chest as its
        // owner.
        Assert.That(items, Has.Count.GreaterThan(10).And.All.Matches<(DungeonRoomObjectStruct_TreasureChest Chest, InventoryItemStruct? Item)>(
            static pair => pair.Item != null && pair.Item.parentInventoryNetID == pair.Chest.netID));
        // OfType passes over other items, so a chest may hold something that is no weapon.
        // Not.Empty is needed because All is content with an empty list.
        Assert.That(items.Select(static pair => pair.Item).OfType<WeaponStruct>(),
            Is.Not.Empty.And.All.Matches<WeaponStruct>(static weapon => weapon!.itemID == InventoryItemID.Weapon_Scythe));
    }
}
