/*
 * Fills a hero's bags with rolled loot and lets the keys M, B and N try out trade, smithing and
 * wounds. Build does the giving once, when the page opens, and then stocks a merchant from the
 * same run. Visiting stays behind to listen for the keys.
 */
namespace Cindervale.Desktop;

/// <summary>A hero who never throws anything away, and those who trade with him.</summary>
internal static class BelongingsPage
{
    private const int Things = 100;

    public static void Build() => TrainingPage.Open("belongings", TrainingPage.Hall("........h....m...."), static (ground, page) =>
    {
        var run = Game.Global.currentGameStruct;
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        run.highestRoomNumberReached = 30;
        hero.creatureStruct.Gold = 5000;
        for (ushort i = 1; i <= Things; i++)
        {
            // Of three numbers in a row two roll weapons; the third rolls a shield if even, a
            // vessel if odd. So 3 and 4 give weapons, 5 a vessel and 8 a shield. The second
            // argument climbs from 0 to 50.
            var loot = new LootRollParams(LootSource.RegularChest, (ushort)(i / 2), lovelyLootIsActive: false)
            {
                rollWeapons = i % 3 < 2,
                rollShields = i % 3 == 2 && i % 2 == 0,
                rollVessels = i % 3 == 2 && i % 2 == 1,
            };
            // A roll may yield nothing, and then the hero simply gets one thing less.
            if (LootFactory.CreateAndInsertRandomItemStruct(Game.Global.seedFactory_generic, run.netIDDatabase, loot) is { } item)
                hero.creatureStruct.AcquireOrEquipInventoryItemStruct(item, equip: item.IsEquippable, transferringFromOtherCreature: false);
        }

        ground.Give(hero, new SimpleItemStruct(InventoryItemID.Rune_GiantToe) { quantity = 1 });
        ground.Give(hero, new SimpleItemStruct(InventoryItemID.SimpleItem_WitheredBone) { quantity = 3 });
        hero.creatureStruct.LearnOrUpgradeSkill(SkillID.Swiftness);

        var merchant = ground.AddCreature(CreatureTemplateID.NPC_Merchant, ground.CellOf('m'), allowAI: false);
        MerchantItemGenerator.GenerateItemsForMerchant(merchant.creatureStruct, run);
        page.Add(new Visiting { hero = hero, merchant = merchant });
    });

    private sealed class Visiting : Component
    {
        public Creature hero = null!, merchant = null!;

        public override void Frame()
        {
            // An open menu silences all three keys, so none opens a second menu over it or wounds
            // the hero meanwhile.
            if (Game.Global.canvasMenu.IsVisibleAtAll || !hero.Exists())
                return;
            if (Keys.WentDown(KeyCode.M))
                new Action_ShowMerchantMenu(hero.player!, merchant.creatureStruct).ExecuteAction();
            if (Keys.WentDown(KeyCode.B))
                new Action_ShowBlacksmithMenu(hero.player!).ExecuteAction();
            if (Keys.WentDown(KeyCode.N))
                hero.creatureStruct.ReceiveDamage(null, hero.body!.CenterPointPosition, new DamageBlob(2, InventoryItemID.Weapon_Axe), null, default);
        }
    }
}
