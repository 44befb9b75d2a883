namespace Cindervale.Desktop;

/// <summary>The real game's creatures in a small room: a hero to be played, and others to try things on.</summary>
internal static class TrainingPage
{
    // # rock, h the hero, d a dummy; other letters are creatures that look on
    private static readonly string[] plan =
    [
        "###################",
        "#.................#",
        "#.................#",
        "#.......f.........#",
        "#.............##..#",
        "#...##............#",
        "#..............l..#",
        "#..h....d..a.######",
        "###################",
        "###################",
    ];

    private static readonly Dictionary<char, CreatureTemplateID> creatures = new()
    {
        ['d'] = CreatureTemplateID.Enemy_TrainingDummy,
        ['a'] = CreatureTemplateID.Enemy_CrescentWarrior,
        ['l'] = CreatureTemplateID.Enemy_Leaper,
        ['f'] = CreatureTemplateID.Enemy_Zavivu,
    };

    public static void Build()
    {
        StartScene.Build();
        var room = Easel.Begin("training", size: 8.5f);
        room.Add<Opening>();
    }

    /// <summary>Waits until the game has started.</summary>
    private sealed class Opening : Component
    {
        public override void Frame()
        {
            if (Game.Global.GameState == null || Game.Global.GameState != Database.Global.gameState_showingTitleScreen)
                return;
            Enabled = false;
            var ground = new TrainingGround(plan);
            Draw(ground);
            var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'));
            foreach (var (sign, cell) in ground.signs)
            {
                if (creatures.TryGetValue(sign, out var templateID))
                    ground.AddCreature(templateID, cell);
            }

            Camera.Main!.Object.Position = new Vector2(18f, 9.5f);
            Object.Add(new Playing { hero = hero });
        }

        private void Draw(TrainingGround ground)
        {
            foreach (var cell in ground.rock)
            {
                bool isOdd = ((int)cell.X + (int)cell.Y & 1) == 0;
                Easel.Show(Object, isOdd ? "tile/block_stone_a" : "tile/block_stone_b", cell * 2f + new Vector2(-1f, 1f), SortingLayers.Block);
            }
        }
    }

    /// <summary>Turns keys into what a body is asked to do.</summary>
    private sealed class Playing : Component
    {
        private static readonly CreatureBodyProfile[] bodies = CreatureBodyProfile.All;

        public Creature hero = null!;
        private int shown;

        // After the body has forgotten the requests of this frame: they are for the next one.
        public override void Late()
        {
            if (!hero.Exists() || hero.body is not { } body)
                return;
            bool west = Keys.IsHeld(KeyCode.A) || Keys.IsHeld(KeyCode.Left), east = Keys.IsHeld(KeyCode.D) || Keys.IsHeld(KeyCode.Right);
            body.pendingMovementDirection = west == east ? Direction.None : west ? Direction.West : Direction.East;
            if (Keys.WentDown(KeyCode.W) || Keys.WentDown(KeyCode.Up))
                body.SetJumpTrue();
            if (Keys.WentDown(KeyCode.H))
                BeHit(body);
            if (Keys.WentDown(KeyCode.T))
                CreatureState.AffectCreature(Database.Global.creatureState_stunned, hero, duration: 2f);
            if (Keys.WentDown(KeyCode.K))
                Fall();
            if (Keys.WentDown(KeyCode.S))
                Clock.Scale = Clock.Scale < 1f ? 1f : 0.1f;
            if (Keys.WentDown(KeyCode.Tab))
                hero.ApplyBody(bodies[++shown % bodies.Length].id, isMidGame: true, MethodCaller.Other);
        }

        private void BeHit(CreatureBody body)
        {
            body.spriteHitFlasher.FlashSprites_RedHit();
            body.motion.Play("struck");
            hero.Flinch(Creature.FlinchDuration_Default);
            body.thisRigidbody.Velocity = new Vector2(body.IsFacingWest ? 4f : -4f, 3f);
        }

        private void Fall()
        {
            if (hero.IsAlive)
            {
                hero.creatureStruct!.CurrentHealth = 0;
                hero.FallOver();
            }
            else
            {
                hero.StandUp(revivingPlayer: null);
            }
        }
    }
}
