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

    public static void Build()
    {
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        Easel.Begin("chooser", size: 8.5f, explainsBelow: true).Add<Opening>();
    }

    /// <summary>Waits until the game has started, then opens a window whenever none is open and a number is pressed.</summary>
    private sealed class Opening : Component
    {
        private Player? player;
        private DungeonRoomObject statue = null!;

        public override void Frame()
        {
            var game = Game.Global;
            if (player == null)
            {
                if (game.GameState != null && game.GameState == Database.Global.gameState_showingTitleScreen)
                    Begin();
                return;
            }

            if (game.quasiModalCanvas.IsVisible || player.creature?.creatureStruct is not { } hero)
                return;
            if (Keys.WentDown(KeyCode.Digit1) || Keys.WentDown(KeyCode.Digit2))
                game.quasiModalCanvas.BeginShowingForPlayer(player, statue, MakeRewards(hero, withBonus: Keys.WentDown(KeyCode.Digit2)));
            for (var mode = QuasiModalMode.StartingWeapon; mode <= QuasiModalMode.Difficulty; mode++)
            {
                if (Keys.WentDown(KeyCode.Digit2 + (int)mode))
                    game.quasiModalCanvas.BeginShowingForPlayer(player, statue, mode);
            }
        }

        private void Begin()
        {
            var ground = new TrainingGround(plan);
            foreach (var cell in ground.rock)
            {
                Easel.Show(Object, ((int)cell.X + (int)cell.Y & 1) == 0 ? "tile/block_stone_a" : "tile/block_stone_b",
                    cell * 2f + new Vector2(-1f, 1f), SortingLayers.Block);
            }

            player = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true).player;
            statue = DemonStatue.Build(new SceneObject("statue", Object) { Position = ground.CellOf('s') * DungeonRoom.Scale });
            Game.Global.AssignPlayerHUDs();
            Game.Global.UpdatePlayerHuds();
            Camera.Main!.Object.Position = new Vector2(18f, 9.5f);
        }

        private static RewardSet MakeRewards(CreatureStruct hero, bool withBonus)
        {
            var set = RewardSet.Roll(withBonus ? (ushort)8 : (ushort)3, null, luck: 0, hero.rewards, Game.Global.currentGameStruct, hero.pendingRewardSets);
            hero.pendingRewardSets.Insert(0, set);
            return set;
        }
    }
}
