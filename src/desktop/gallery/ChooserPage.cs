/*
 * Opens the game's choice windows from the number keys, in a small room with a hero and a statue.
 * Build places both and hands them to Choosing, which passes them to the one shared canvas with
 * either a fresh set of rewards or a mode.
 */
namespace Cindervale.Desktop;

/// <summary>Everything that is chosen in a window of its own: rewards, weapons, bodies, difficulty.</summary>
internal static class ChooserPage
{
    private static readonly string[] plan =
    [
        "###################",
        "#.................#",
        "#.................#",
        "#.................#",
        "#.................#",
        "#.................#",
        "#.......s.h.......#",
        "###################",
        "###################",
    ];

    public static void Build() => TrainingPage.Open("chooser", plan, static (ground, page) => page.Add(new Choosing
    {
        player = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).player!,
        statue = DemonStatue.Build(new SceneObject("statue", page) { Position = ground.CellOf('s') * DungeonRoom.Scale }),
    }));

    /// <summary>Opens a window whenever none is open and a number is pressed.</summary>
    private sealed class Choosing : Component
    {
        public Player player = null!;
        public DungeonRoomObject statue = null!;

        public override void Frame()
        {
            var game = Game.Global;
            if (game.quasiModalCanvas.IsVisible || player.creature?.creatureStruct is not { } hero)
                return;
            if (Keys.WentDown(KeyCode.Digit1) || Keys.WentDown(KeyCode.Digit2))
                game.quasiModalCanvas.BeginShowingForPlayer(player, statue, MakeRewards(hero, withBonus: Keys.WentDown(KeyCode.Digit2)));
            for (var mode = QuasiModalMode.StartingWeapon; mode <= QuasiModalMode.Difficulty; mode++)
            {
                // The key follows from the number behind the mode, counted on from Digit2: number
                // 1 answers to the key after it. Whoever reorders the modes moves their keys as
                // well.
                if (Keys.WentDown(KeyCode.Digit2 + (int)mode))
                    game.quasiModalCanvas.BeginShowingForPlayer(player, statue, mode);
            }
        }

        private static RewardSet MakeRewards(CreatureStruct hero, bool withBonus)
        {
            // Rolled while the hero's pending sets are still without it; only then is the new one
            // put in front of them.
            var set = RewardSet.Roll(withBonus ? (ushort)8 : (ushort)3, null, luck: 0, hero.rewards, Game.Global.currentGameStruct, hero.pendingRewardSets);
            hero.pendingRewardSets.Insert(0, set);
            return set;
        }
    }
}
