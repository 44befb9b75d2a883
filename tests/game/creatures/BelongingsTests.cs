/*
 * Tests how items and gold move between a hero and a merchant: taking, stacking, sorting, buying,
 * selling and buying back. Meet runs before each test and gives it a fresh run of one room, a hero
 * and a merchant. An item goes through File first, because inventories list net IDs and the items
 * are looked up in the run's netIDDatabase; Take then hands it to a creature. The long random test
 * checks sums after each deal, the short ones a single rule each.
 */
namespace Cindervale.Tests;

/// <summary>What creatures take, buy and lose.</summary>
public class BelongingsTests : WithRegistry
{
    private GameStruct run = null!;
    private CreatureStruct hero = null!;
    private CreatureStruct merchant = null!;

    [SetUp]
    public void Meet()
    {
        run = SampleRun.With(rooms: 1);
        hero = run.Hero();
        // He is made here and not by SampleRun, so he has to be entered in the database by hand.
        merchant = new CreatureStruct { creatureBodyID = CreatureBodyID.Merchant };
        run.netIDDatabase.InsertNewStruct(merchant, NetIDType.Master);
    }

    /// <summary>
    /// All of these have the same intensity, so two of them can join in one stack.
    /// </summary>
    private SimpleItemStruct Potion(ushort quantity = 1) =>
        File(new SimpleItemStruct(new VesselStruct { intensity = VesselIntensity.Weak }) { quantity = quantity });

    private T File<T>(T item) where T : InventoryItemStruct
    {
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        return item;
    }

    /// <summary>
    /// Returns whether the creature got the item; a refusal, as for a thing reserved for somebody
    /// else, is false and not an exception.
    /// </summary>
    private static bool Take(CreatureStruct creature, InventoryItemStruct item, bool equip = false) =>
        creature.AcquireOrEquipInventoryItemStruct(item, equip, transferringFromOtherCreature: false);

    /// <summary>
    /// Looks the net ID up again, which tells a stack that was used up or merged from one that is
    /// merely in nobody's inventory.
    /// </summary>
    private bool IsFiled(InventoryItemStruct item) => run.netIDDatabase.GetInventoryItemStruct(item.netID) != null;

    /// <summary>Whatever he does, and at whatever discount: nobody gets richer by trading, and nothing vanishes.</summary>
    [Test]
    public void TenThousandDealsMakeNoGold()
    {
        run.highestRoomNumberReached = 40;
        MerchantItemGenerator.GenerateItemsForMerchant(merchant, run);
        hero.Gold = 20_000;
        // He needs a weapon and a shield from the start, since each turn below checks that he
        // still has one of both.
        Take(hero, File(new WeaponStruct(InventoryItemID.Weapon_Bow)), equip: true);
        Take(hero, File(InventoryItemStruct.New(InventoryItemID.Shield_Golden)), equip: true);
        // The fixed seed repeats the same random numbers, so a failing deal can be looked at
        // again.
        var random = new Random(7);
        var (things, wealth) = (Count(hero) + Count(merchant), Wealth());
        int deals = 0;
        for (int i = 0; i < 10_000; i++)
        {
            uint gold = hero.Gold;
            // With an empty shelf he sells instead, as there would be no item to pick. His own
            // list can't run empty while the last weapon and shield stay.
            bool buys = random.Next(2) == 0 && All(merchant).Count > 0;
            var items = All(buys ? merchant : hero);
            var item = items[random.Next(items.Count)];
            if (buys)
            {
                // The upper bound of Next is exclusive, so the discount runs from 0 to 100
                // percent, both included.
                uint price = item.GetGoldValue(InventoryActionIntention.Buying, item.IsForBuyback, (byte)random.Next(101));
                hero.PurchaseAndAcquireItemIfPossible(item, price, out bool bought, out _, out _);
                // A refused purchase must cost nothing, and a successful one exactly the price:
                // with 500 gold and a price of 30, 470 are left, or still 500.
                Assert.That(hero.Gold, Is.EqualTo(bought ? gold - price : gold));
                deals += bought ? 1 : 0;
            }
            else if (random.Next(50) == 0)
            {
                // One in fifty of the selling turns, so about a hundred in ten thousand.
                // Everything is marked, even the last weapon and shield, which must survive the
                // sale all the same.
                items.ForEach(static thing => thing.SetItemMark(ItemMark.Junk));
                // Arguments are evaluated from left to right, so the sale is over before hero.Gold
                // is read for the expected value.
                Assert.That(Action_SellAllJunkToMerchant.SellAllJunk(hero, merchant).Gold, Is.EqualTo(hero.Gold - gold));
            }
            else if (item.SellToMerchant(merchant, SellingMethod.Single, out uint gained))
            {
                Assert.That(hero.Gold, Is.EqualTo(gold + gained));
                deals++;
            }

            // Pieces are counted, not entries, so splitting or joining stacks leaves the sum as it
            // was.
            Assert.That(Count(hero) + Count(merchant), Is.EqualTo(things));
            Assert.That(Wealth(), Is.LessThanOrEqualTo(wealth));
            // The bar sinks with each loss. If wealth falls from 20,000 to 19,990, a later rise to
            // 19,995 fails, though it is still below the beginning.
            wealth = Wealth();
            Assert.That(All(hero).Any(static thing => thing.IsWeapon) && All(hero).Any(static thing => thing.IsShield), "the last ones stay");
        }

        // If nearly all deals were refused, the checks above would hold without having tested
        // anything.
        Assert.That(deals, Is.GreaterThan(1000));

        // Builds a new list at each call, so a deal may change the inventory while the caller
        // still holds the old list.
        static List<InventoryItemStruct> All(CreatureStruct owner) =>
            [.. owner.inventoryStruct.GetAllInventoryItemStructs(owner.parentNetIDDatabase).Select(static item => item!)];
        static int Amount(InventoryItemStruct item) => item is SimpleItemStruct stack ? stack.quantity : 1;
        static int Count(CreatureStruct owner) => All(owner).Sum(Amount);
        // His gold plus what his things would bring if sold without discount; the merchant's goods
        // don't count. With 100 gold and three potions worth 5 each it is 115, and still 115 after
        // one is sold for 5. The cast to long keeps the products from overflowing.
        long Wealth() => hero.Gold
            + All(hero).Sum(static item => (long)Amount(item) * item.GetGoldValue(InventoryActionIntention.Selling, isForBuyback: false, discount: 0));
    }

    [Test]
    public void PotionsLieInStacks()
    {
        var (first, second) = (Potion(), Potion());
        second.parentInventoryNetID = run.netIDDatabase.dungeonRoomObjectStructs.At(0).Key; // out of a chest
        Take(hero, first);
        Take(hero, second);
        // The second potion raises the first one's quantity to 2, and its own struct leaves the
        // database.
        Assert.That((hero.inventoryStruct.itemNetIDs.Count, first.quantity, IsFiled(second)), Is.EqualTo((1, (ushort)2, false)), "nothing is left over");
    }

    [Test]
    public void EveryChangeIsSeenByItsVersion()
    {
        // The changes below build on each other and must stay in this order: the second potion
        // joins the first, and the bow is taken before it is equipped, marked and removed.
        var (potion, another, bow) = (Potion(), Potion(), File(new WeaponStruct(InventoryItemID.Weapon_Bow)));
        hero.Gold = 10_000;
        (string, Callback)[] changes =
        [
            ("a new stack", () => Take(hero, potion)),
            ("one more of it", () => Take(hero, another)),
            ("one less", () => potion.TakeOne(hero)),
            ("a weapon", () => Take(hero, bow)),
            ("in hand", () => Take(hero, bow, equip: true)),
            ("junk", () => bow.SetItemMark(ItemMark.Junk)),
            ("gone", () => hero.inventoryStruct.RemoveItemNetID(bow.netID, hero, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out _)),
        ];
        foreach (var (name, change) in changes)
        {
            // Read anew before each change, so that one which leaves the version alone can't hide
            // behind an earlier one.
            int before = hero.inventoryStruct.Version;
            change();
            Assert.That(hero.inventoryStruct.Version, Is.Not.EqualTo(before), name);
        }
    }

    [Test]
    public void ThingsWaitForTheirPlayer()
    {
        var bow = File(new WeaponStruct(InventoryItemID.Weapon_Bow) { reservedForPlayerNetID = hero.parentPlayerNetID });
        Assert.That(Take(merchant, bow, equip: true), Is.False);
        Assert.That(merchant.inventoryStruct.itemNetIDs, Is.Empty);
        Assert.That(Take(hero, bow, equip: true));
        // Once the right player has the bow, the reservation is cleared.
        Assert.That((hero.CurrentWeaponStruct, bow.reservedForPlayerNetID.HasValue), Is.EqualTo((bow, false)));
    }

    [Test]
    public void StrongerThingsLieBeforeWeakerOnesOfTheirKind()
    {
        // Neither rising nor falling, so that neither the order of taking nor its reverse passes
        // by chance: 30, 15, 1 is expected, which is axes 1, 2, 0.
        int[] rooms = [1, 30, 15]; // later rooms hold better axes
        var axes = rooms.Select(room => File(new WeaponStruct(InventoryItemID.Weapon_Axe) { droppedFromRoomNumber = (ushort)room })).ToArray();
        foreach (var axe in axes)
            Take(hero, axe);
        Assert.That(hero.inventoryStruct.itemNetIDs, Is.EqualTo(new[] { axes[1].netID, axes[2].netID, axes[0].netID }));
    }

    /// <summary>
    /// Exactly the price is enough; one gold less changes nothing on either side.
    /// </summary>
    [TestCase(100u, true, 0u)]
    [TestCase(99u, false, 99u)]
    public void WhoHasEnoughGoldBuys(uint gold, bool buys, uint left)
    {
        var katana = File(new WeaponStruct(InventoryItemID.Weapon_Katana));
        Take(merchant, katana);
        hero.Gold = gold;
        hero.PurchaseAndAcquireItemIfPossible(katana, price: 100, out bool purchasedOkay, out _, out _);
        // A bought katana is also in his hand at once, and it is off the merchant's shelf.
        Assert.That((purchasedOkay, hero.Gold, hero.CurrentWeaponStruct == katana, merchant.inventoryStruct.itemNetIDs.Count),
            Is.EqualTo((buys, left, buys, buys ? 0 : 1)));
    }

    [Test]
    public void TheLastPotionEmptiesTheShelf()
    {
        var shelf = Potion(quantity: 2);
        Take(merchant, shelf);
        hero.Gold = 20;
        // The first purchase gives the hero a stack of his own, so nothing is joined; the second
        // adds to it and returns that same struct.
        hero.PurchaseAndAcquireItemIfPossible(shelf, price: 10, out _, out var mine, out bool firstJoins);
        hero.PurchaseAndAcquireItemIfPossible(shelf, price: 10, out _, out var same, out bool secondJoins);
        Assert.That((firstJoins, secondJoins, hero.Gold), Is.EqualTo((false, true, 0u)));
        Assert.That((same, ((SimpleItemStruct)mine!).quantity), Is.EqualTo((mine, (ushort)2)));
        // With its last potion the shelf's stack leaves both the merchant's inventory and the
        // database.
        Assert.That((merchant.inventoryStruct.itemNetIDs.Count, IsFiled(shelf)), Is.EqualTo((0, false)));
    }

    /// <summary>
    /// Only the bow names a previous owner. With false the axe alone goes, so one is kept and one
    /// removed; with true both go.
    /// </summary>
    [TestCase(false, 1)]
    [TestCase(true, 0)]
    public void AMerchantMayKeepWhatIsBoughtBack(bool removeBuybackItems, int kept)
    {
        Take(merchant, File(new WeaponStruct(InventoryItemID.Weapon_Axe)));
        Take(merchant, File(new WeaponStruct(InventoryItemID.Weapon_Bow) { previousOwnerCreatureNetIDForBuyback = hero.netID }));
        merchant.RemoveAllItemStructsFromInventoryAndNetIDDatabase(removeBuybackItems, out var removed);
        Assert.That((merchant.inventoryStruct.itemNetIDs.Count, removed.Count), Is.EqualTo((kept, 2 - kept)));
    }

    [Test]
    public void AHeroBeginsWithWeaponShieldAndPotions()
    {
        // Set before the starting items are handed out, as the bow expected below belongs to this
        // class.
        hero.characterClassID = CharacterClassID.BowMaster;
        hero.InsertAndAcquireStartingItemsForPlayer_AndSetSpawnPosition(run.currentDungeonRoomNetID, Seed(1), run.netIDDatabase);
        Assert.That((hero.CurrentWeaponStruct!.itemID, hero.CurrentShieldStruct != null, hero.TotalAvailableHealthPotions),
            Is.EqualTo((InventoryItemID.Weapon_Bow, true, (int)run.Ruleset.Player_InitialPotionQuantity)));
    }
}
