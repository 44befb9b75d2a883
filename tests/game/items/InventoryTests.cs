/*
 * Checks the hero's bag: where a new weapon goes, how weapons are sorted, stepped through,
 * compared and replaced, and what counts as junk. Each test starts from a fresh run of one room,
 * with its hero and first player. Take fills the bag from a short text and Text turns items back
 * into the same form, so expectations can be read as plain lists. The bag holds only ids in order
 * while the items lie in the run's database, so both must be filled for an item to be found.
 */
namespace Cindervale.Tests;

public class InventoryTests : WithRegistry
{
    private GameStruct run = null!;
    private CreatureStruct hero = null!;
    private PlayerStruct player = null!;

    [SetUp]
    public void Begin()
    {
        run = SampleRun.With(rooms: 1);
        hero = run.Hero();
        player = run.netIDDatabase.GetFirstPlayerStruct()!;
    }

    private InventoryStruct Bag => hero.inventoryStruct;

    /// <summary>"axe 30, bow 5": weapons and the rooms from which they come, in the order of the bag.</summary>
    private void Take(string items, ItemMark mark = default)
    {
        // The first word must be the full name in InventoryItemID, with only its case free:
        // "weapon_axe 30" becomes a Weapon_Axe of room 30. An unknown name, or a room above 65535,
        // throws.
        foreach (string[] words in items.Split(", ").Select(static item => item.Split(' ')))
        {
            var item = InventoryItemStruct.New(Enum.Parse<InventoryItemID>(words[0], ignoreCase: true));
            (item.droppedFromRoomNumber, item.mark, item.parentInventoryNetID) = (ushort.Parse(words[1]), mark, hero.netID);
            item.rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1);
            // The item is filed before its id goes into the bag, as the id comes with the filing.
            // Ids are appended directly, so the bag keeps the order of the text.
            run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
            Bag.itemNetIDs.Add(item.netID);
        }

        // The list of ids was changed directly, so weapon lists cached earlier must be dropped or
        // they would miss the new items.
        Bag.ClearWeaponStructCache(clearAll: true, clearJunk: true);
    }

    private static string Text(IEnumerable<InventoryItemStruct?> items) =>
        string.Join(", ", items.Select(static item => $"{item!.itemID.ToString().ToLowerInvariant()} {item.droppedFromRoomNumber}"));

    private string Contents => Text(Bag.GetAllInventoryItemStructs(run.netIDDatabase));
    /// <summary>
    /// Junk is included, so an index keeps its meaning when a test marks a weapon as junk. It may
    /// shift once a weapon is removed.
    /// </summary>
    private WeaponStruct Weapon(int index) => Bag.GetWeaponStructs_UnsortedGeneric(run.netIDDatabase, includeJunk: true)[index];

    /// <summary>
    /// Rarity is the same throughout, so the room decides. An axe of room 60 beats those of 10 and
    /// 40 but not that of 90; the last one beaten is the 40, so it goes right before that and not
    /// to the front.
    /// </summary>
    [TestCase(60, "weapon_axe 10, weapon_axe 90, weapon_bow 5, weapon_axe 60, weapon_axe 40", TestName = "goes before the last one that it beats")]
    [TestCase(1, "weapon_axe 10, weapon_axe 90, weapon_bow 5, weapon_axe 40, weapon_axe 1", TestName = "beats none and goes to the end")]
    public void ANewWeapon(int room, string expected)
    {
        Take("weapon_axe 10, weapon_axe 90, weapon_bow 5, weapon_axe 40");
        var axe = new WeaponStruct(InventoryItemID.Weapon_Axe) { droppedFromRoomNumber = (ushort)room, rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) };
        run.netIDDatabase.InsertNewStruct(axe, NetIDType.Master);
        hero.AcquireOrEquipInventoryItemStruct(axe, equip: false, transferringFromOtherCreature: false);
        Assert.That(Contents, Is.EqualTo(expected));
    }

    /// <summary>
    /// The bag reads axe 5, bow 99, katana 40, bow 90, axe 40. Default goes by falling room, and at
    /// 40 the axe precedes the katana though it was taken later. WeaponType keeps each kind
    /// together, the axe of 40 before that of 5. Newest leaves the order of the bag. The junk bow
    /// has the highest room and still closes each list.
    /// </summary>
    [TestCase(InventorySortBy.Default, "weapon_bow 90, weapon_axe 40, weapon_katana 40, weapon_axe 5, weapon_bow 99")]
    [TestCase(InventorySortBy.WeaponType, "weapon_axe 40, weapon_axe 5, weapon_katana 40, weapon_bow 90, weapon_bow 99")]
    [TestCase(InventorySortBy.Newest, "weapon_axe 5, weapon_katana 40, weapon_bow 90, weapon_axe 40, weapon_bow 99")]
    public void JunkComesLastInEveryOrder(InventorySortBy sortBy, string expected)
    {
        Take("weapon_axe 5");
        Take("weapon_bow 99", ItemMark.Junk);
        Take("weapon_katana 40, weapon_bow 90, weapon_axe 40");
        Assert.That(Text(Bag.GetWeaponStructs_Sorted(run.netIDDatabase, sortBy, includeJunk: true)), Is.EqualTo(expected));
    }

    [Test]
    public void PlayersStepThroughAllButTheirJunk()
    {
        Take("weapon_axe 90, weapon_bow 40, weapon_katana 5");
        // This leaves a ring of axe and katana. The bow has no place in it, so a step that starts
        // from the bow gives null.
        Weapon(1).SetItemMark(ItemMark.Junk);
        Assert.That(Text([Bag.GetFirstWeaponStructFromLoadout(run.netIDDatabase, player)]), Is.EqualTo("weapon_axe 90"));
        Assert.That(Bag.Step(Weapon(0), run.netIDDatabase, player, by: 1), Is.EqualTo(Weapon(2)));
        Assert.That(Bag.Step(Weapon(2), run.netIDDatabase, player, by: 1), Is.EqualTo(Weapon(0)), "after the last comes the first");
        Assert.That(Bag.Step(Weapon(1), run.netIDDatabase, player, by: 1), Is.Null);

        // In this layout the filled places count and not the bag: the bow in place 1 now comes
        // first in spite of its junk mark, and the katana waits in place 6.
        player.weaponSelectorPrefs = new WeaponSelectorPrefs(WeaponSelectorLayoutID.Radial, 2, 4, default);
        (player.weaponSelectorData.radial_slotDatas[1].itemNetID, player.weaponSelectorData.radial_slotDatas[6].itemNetID) = (Weapon(1).netID, Weapon(2).netID);
        Assert.That(Bag.GetFirstWeaponStructFromLoadout(run.netIDDatabase, player), Is.EqualTo(Weapon(1)));
        Assert.That(Bag.Step(Weapon(1), run.netIDDatabase, player, by: -1), Is.EqualTo(Weapon(2)), "empty places are passed over");
    }

    /// <summary>
    /// Losing the last of three brings up the one before it, losing the first the one after it. In
    /// the middle, with only junk around, the one before is taken.
    /// </summary>
    [TestCase(2, 1)]
    [TestCase(0, 1)]
    [TestCase(1, 0, ItemMark.Junk, TestName = "junk comes to hand where there is nothing else")]
    public void TheNextWeaponComesToHand(int lost, int next, ItemMark others = default)
    {
        Take("weapon_axe 90, weapon_bow 40, weapon_katana 5", others);
        // Both are looked up before the removal, because the indexes may mean other weapons after
        // it.
        var (gone, expected) = (Weapon(lost), Weapon(next));
        // In the junk case Take marked all three. The one in hand loses its mark, so that just the
        // two others are junk.
        gone.SetItemMark(ItemMark.Null);
        Bag.currentMainItemNetID = gone.netID;
        Bag.RemoveItemNetID(gone.netID, hero, equipAdjacentItemIfNeeded: true, removeFromNetIDDatabase: true, out bool removed);
        Assert.That((removed, hero.CurrentWeaponStruct, Bag.GetTotalWeaponStructs(run.netIDDatabase, true)), Is.EqualTo((true, expected, 2)));
    }

    /// <summary>
    /// Junk can be sold as long as an unmarked weapon remains. In the second case the junk axe is
    /// the only weapon, as a shield does not count as one; in the third the junk is no weapon at
    /// all.
    /// </summary>
    [TestCase("weapon_axe 1", "weapon_axe 5", true)]
    [TestCase("shield_golden 1", "weapon_axe 5", false, TestName = "the last weapon is never sold as junk")]
    [TestCase("weapon_axe 1", "simpleitem_witheredbone 1", true)]
    public void SellableJunk(string kept, string junk, bool expected)
    {
        Take(kept);
        Take(junk, ItemMark.Junk);
        Assert.That(Bag.HasSellableJunk(run.netIDDatabase), Is.EqualTo(expected));
    }

    // What a shop shows beside an axe of room 40 that is not the hero's.
    [TestCase("weapon_bow 90", ComparisonIconType.New)]
    [TestCase("weapon_axe 5", ComparisonIconType.Better)]
    [TestCase("weapon_axe 5, weapon_axe 90", ComparisonIconType.Worse)]
    public void Comparison(string owned, ComparisonIconType expected)
    {
        // Only the same kind is weighed against the axe, so a bow of room 90 leaves it New. With
        // axes of 5 and 90 the better one decides, hence Worse.
        Take(owned);
        var axe = new WeaponStruct(InventoryItemID.Weapon_Axe) { droppedFromRoomNumber = 40, rarityTierCombo = new(RarityTierComboID.Tier1_Rarity1) };
        // Filed in the database but not put in the bag, so the hero does not own it.
        run.netIDDatabase.InsertNewStruct(axe, NetIDType.Master);
        Assert.That(axe.GetComparisonIconType(hero, InventoryActionIntention.Buying), Is.EqualTo(expected));
        Assert.That(axe.IsWorthEquippingFor(hero), Is.EqualTo(expected != ComparisonIconType.Worse));
    }

    [Test]
    public void EntriesThatLeadNowhereAreStruckOff()
    {
        Take("vessel 1, vessel 1");
        foreach (var potion in Bag.GetPotionStructs_UnsortedGeneric(run.netIDDatabase))
            potion.quantity = 3;
        // No item was filed under this id. The tuple is read from left to right, so the potions
        // are summed first, 3 + 3, and by the time the ids are counted only the two true entries
        // may be left.
        Bag.itemNetIDs.Insert(1, new NetID(NetIDType.Master, 999));
        Assert.That((hero.TotalAvailableHealthPotions, Bag.itemNetIDs.Count), Is.EqualTo((6, 2)));
    }
}
