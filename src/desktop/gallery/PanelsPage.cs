/*
 * Both entry points open a hall from the same plan and let Furnish fill it, with one hero or with
 * two. Furnish describes the chests, arms each hero with rolled weapons and then puts the rolled
 * items in place. Roll makes them all, from the global seed factory and the run's ID database.
 * Signs in the plan decide where everything stands, so plan and code must agree on them.
 */
namespace Cindervale.Desktop;

/// <summary>What players read while they play: chests with things of each kind, and a hero who owns enough to choose from.</summary>
internal static class PanelsPage
{
    private static readonly string[] plan = TrainingPage.Hall("..1...h2..g.3...4."); // h and g heroes, 1 to 4 chests
    private static readonly LootSource source = LootSource.RegularChest;

    public static void Build() => TrainingPage.Open("panels", plan, static (ground, _) => Furnish(ground, heroes: 1));
    public static void BuildForTwo() => TrainingPage.Open("couch", plan, static (ground, _) => Furnish(ground, heroes: 2), explainsBelow: false);

    private static void Furnish(TrainingGround ground, int heroes)
    {
        LootRollParams[] chests =
        [
            new(source, 20, lovelyLootIsActive: false) { rollWeapons = true },
            new(source, 60, lovelyLootIsActive: false) { rollWeapons = true },
            new(source, 40, lovelyLootIsActive: false) { rollShields = true },
            new(source, 40, lovelyLootIsActive: false) { rollVessels = true },
        ];
        if (heroes > 1)
            Game.Global.currentGameStruct.gameSetupMode = GameSetupMode.CouchCoop;
        for (int i = 0; i < heroes; i++)
        {
            var hero = ground.AddHero(i == 0 ? CreatureBodyID.Catbeast : CreatureBodyID.GoatLord, ground.CellOf(i == 0 ? 'h' : 'g'), isPlayed: true);
            // Seven rolls, for rooms 5, 10 and so on up to 35; one that gives null is passed over,
            // so a hero may end up with fewer weapons.
            for (ushort room = 5; room < 40; room += 5)
            {
                if (Roll(new(source, room, lovelyLootIsActive: false) { rollWeapons = true }) is { } weapon)
                    hero.creatureStruct.AcquireOrEquipInventoryItemStruct(weapon, equip: true, transferringFromOtherCreature: false);
            }
        }

        if (heroes > 1) // a friend on another machine, just out of view
            ground.AddHero(CreatureBodyID.Ghoul, ground.CellOf('4') + Vector2.UnitX);
        for (int i = 0; i < chests.Length; i++)
        {
            // Entry i belongs to the sign '1' + i, so the shields of chests[2] go to '3'. A roll
            // without a result leaves its cell bare. A fifth entry would need a '5' in the plan.
            if (Roll(chests[i]) is { } item)
                ground.AddChest(item, ground.CellOf((char)('1' + i)));
        }
    }

    private static InventoryItemStruct? Roll(in LootRollParams loot) =>
        LootFactory.CreateAndInsertRandomItemStruct(Game.Global.seedFactory_generic, Game.Global.currentGameStruct.netIDDatabase, loot);
}
