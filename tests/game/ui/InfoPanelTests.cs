namespace Cindervale.Tests;

/// <summary>The panels that list what a thing does.</summary>
public sealed class InfoPanelTests : GameTest
{
    private const ushort WeakRoom = 1, MiddleRoom = 30, StrongRoom = 90;

    private CreatureStruct hero = null!;

    [SetUp]
    public void MakeHero() => hero = new TrainingGround("####", "#h.#", "####").AddHero(CreatureBodyID.Catbeast, new Vector2(1f, 1f)).creatureStruct;

    private InventoryItemStruct MakeItem(InventoryItemID itemID, ushort room, bool isHis)
    {
        var run = Game.currentGameStruct;
        var item = InventoryItemStruct.New(itemID);
        (item.droppedFromRoomNumber, item.rarityTierCombo) = (room, RarityTierCombo.Of(ItemTierID.Tier1_Stars, RarityID.Rarity1_Basic));
        run.netIDDatabase.InsertNewStruct(item, NetIDType.Master);
        if (isHis)
            hero.AcquireOrEquipInventoryItemStruct(item, equip: true, transferringFromOtherCreature: false);
        return item;
    }

    [TestCase(InventoryActionIntention.Buying, StrongRoom, "ui/better")]
    [TestCase(InventoryActionIntention.Buying, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.Buying, MiddleRoom, null)]
    [TestCase(InventoryActionIntention.Selling, StrongRoom, null)]
    [TestCase(InventoryActionIntention.Selling, WeakRoom, "ui/worse")]
    [TestCase(InventoryActionIntention.SelfManaging, StrongRoom, null)]
    public void TradersSeeWhetherTheirsIsBetter(InventoryActionIntention intention, int room, string? sign)
    {
        foreach (var itemID in new[] { InventoryItemID.Weapon_Scythe, InventoryItemID.Shield_Golden })
        {
            var own = MakeItem(itemID, MiddleRoom, isHis: true);
            var other = MakeItem(itemID, (ushort)room, isHis: false);
            var row = Show(other, intention);
            string difference = NumberFormatter.FormatNumber(Math.Abs((long)other.Strength - own.Strength));
            Assert.That(row.compareIcon.Object.Active ? row.compareIcon.Picture!.Name : null, Is.EqualTo(sign), $"{itemID}");
            if (sign != null)
                Assert.That(row.text_forComparison_rightSideNumber.Text, Is.EqualTo(difference));
        }
    }

    private ModifierUIDiv Show(InventoryItemStruct item, InventoryActionIntention intention)
    {
        Singletons.canvasMenu.modifierUIGroup.ProcessInventoryItemStruct(item, hero, intention, isForBuyback: false);
        return Singletons.canvasMenu.modifierUIGroup.Object.GetBelow<ModifierUIDiv>()!;
    }
}
