using System;
using System.Numerics;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>
/// The largest fight that a room can hold: 40 enemies awake, 60 shots in flight, four heroes. Everything that the game does in a frame should take at
/// most 3 ms, in one of a hundred frames 5 ms.
/// </summary>
/// <remarks>
/// No frame makes garbage once all pools and lists have their size, which takes some minutes of fighting; until then one frame in fifty does.
/// Nobody steers the heroes, so each is put back when blows have driven him off. Else they can end in one heap, sooner or later or never, and that costs up
/// to a quarter less than four fights.
/// </remarks>
public static class FightBench
{
    private const int Enemies = 40;
    private const int Shots = 60;
    private const float DrivenOff = 4f; // units

    private static readonly CreatureTemplateID[] kinds =
    [
        CreatureTemplateID.Enemy_CrescentWarrior, CreatureTemplateID.Enemy_Archer, CreatureTemplateID.Enemy_Bushido, CreatureTemplateID.Enemy_FireSpitter,
        CreatureTemplateID.Enemy_Bandit,
    ];

    private static readonly string[] plan =
    [
        "########################",
        "#......................#",
        "#......................#",
        "#......................#",
        "#...####..####..####...#",
        "#......................#",
        "#......................#",
        "#.###..............###.#",
        "#......................#",
        "#......................#",
        "########################",
    ];

    public static void Run()
    {
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(1); // the same fight each time
        using var engine = new Headless();
        StartScene.Build();
        engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        var ground = new TrainingGround(plan);
        Camera.Main = new SceneObject("camera") { Position = new Vector2(23f, 10f) }.Add(new Camera { Size = 24f });

        var heroes = new Creature[4];
        for (int i = 0; i < heroes.Length; i++)
        {
            heroes[i] = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(3f + i * 5f, 1f));
            ground.Arm(heroes[i], InventoryItemID.Weapon_Bow, ElementID.Physical);
        }

        for (int i = 0; i < Enemies; i++)
            ground.AddCreature(kinds[i % kinds.Length], new Vector2(2f + i % 20, i < 20 ? 1f : 7f), faceWest: i % 2 == 0);

        var places = Array.ConvertAll(heroes, static hero => hero.body!.Object.Position);
        void KeepFighting()
        {
            for (int i = 0; i < heroes.Length; i++)
            {
                heroes[i].creatureStruct.CurrentHealth = heroes[i].creatureStruct.MaxHealth;
                var body = heroes[i].body!.Object;
                if (MathF.Abs(body.Position.X - places[i].X) > DrivenOff)
                    body.Position = places[i];
            }

            foreach (var thing in Game.Global.dungeonRoom.creatureContainer.Children)
            {
                if (thing.Get<Creature>()!.creatureStruct is { } record)
                    record.CurrentHealth = record.MaxHealth;
            }

            for (int i = CountFlying(); i < Shots; i++)
            {
                Projectile.CreateProjectile(heroes[i % 4].CurrentWeapon, ProjectileProfile.Get(ProjectileID.ArrowBlade), Game.Global.seedFactory_generic,
                    new Vector2(4f + i % 20 * 2f, 18f), 0f);
            }

            engine.SoundsPlayed.Clear(); // notes for tests, not part of the game
            engine.Step();
        }

        // Those whose last sparks are still in the air do not count.
        static int CountFlying()
        {
            int flying = 0;
            foreach (var projectile in Game.Global.dungeonRoom.projectiles)
                flying += projectile.isBeingDestroyed ? 0 : 1;
            return flying;
        }

        Measure.Frames("fight of 40 enemies, 60 shots, 4 heroes", KeepFighting, warmUp: 30_000);

        // Everything that a run can bring, at once: leaves, clouds, wisps, beams, bolts from the dead.
        foreach (var blessing in Blessing.All)
            Game.Global.currentGameStruct.ReceiveBlessing(blessing, out _);
        foreach (var hero in heroes)
        {
            foreach (var runeID in (InventoryItemID[])[InventoryItemID.Rune_FlashOfLight, InventoryItemID.Rune_BerserkerSkull, InventoryItemID.Rune_GiantToe])
                ground.Give(hero, new SimpleItemStruct(runeID) { quantity = 1 });
        }

        Measure.Frames("the same with all blessings and runes", KeepFighting, warmUp: 20_000);
        int awake = 0;
        foreach (var thing in Game.Global.dungeonRoom.creatureContainer.Children)
        {
            awake += thing.Get<CreatureAI>()!.state is CreatureAIState.Pursuing or CreatureAIState.WaitingToAttackAgain
                or CreatureAIState.HoldingMeleeWeaponDown ? 1 : 0;
        }

        Measure.Print("of them pursuing somebody at the end", awake, "enemies");
    }
}
