/*
 * Opens a room drawn from a plan of signs on top of the running game, and furnishes one with a
 * hero, foes, a chest, a door and its key. Open starts the game and leaves an Opening behind,
 * which waits for the title screen, builds the ground and only then calls the furnish delegate.
 * Other pages use Open with plans and delegates of their own. Furnish adds Playing, which turns
 * key presses into events for the hero.
 */
namespace Cindervale.Desktop;

/// <summary>The real game's creatures in a small room: a hero to be played, and others to try things on.</summary>
internal static class TrainingPage
{
    // # rock, h the hero, d a dummy; c a chest; k the key for the door |; other letters are creatures that look on, capital ones elites
    private static readonly string[] plan =
    [
        "###################",
        "#.................#",
        "#...........f.l...#",
        "#.............##..#",
        "#...##.........##.#",
        "#............k.|..#",
        "#.d.h..c.#.aA######",
        "###################",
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

    public static void Build() => Open("training", plan, static (ground, page) => Furnish(ground, page));

    /// <summary>The plan of an empty hall, with somebody or something on its floor.</summary>
    public static string[] Hall(string floor)
    {
        // For the floor "h..d" the rock is six signs wide, two more than the floor, for the walls.
        // The nine rows are one of rock, four of air, the floor and three of rock.
        string rock = new('#', floor.Length + 2), air = $"#{new string('.', floor.Length)}#";
        return [rock, air, air, air, air, $"#{floor}#", rock, rock, rock];
    }

    /// <summary>Draws the ground as soon as the game has started, and lets it be furnished.</summary>
    public static void Open(string name, string[] plan, Action<TrainingGround, SceneObject> furnish, bool explainsBelow = true)
    {
        // Returns before there is any ground. What needs the ground or its creatures belongs in
        // furnish, which runs in a later frame.
        StartScene.Build();
        Game.Global.titleScreen.isBackground = true;
        Easel.Begin(name, size: 8.5f, explainsBelow: explainsBelow).Add(new Opening { plan = plan, furnish = furnish });
    }

    private static void Furnish(TrainingGround ground, SceneObject page)
    {
        var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var partners = page.Add(new SparringPartners { ground = ground });
        foreach (var (sign, cell) in ground.signs)
        {
            // Looked up in lower case, so 'A' finds the entry of 'a' and its capital makes an
            // elite of it. Signs without an entry, such as 'h' or 'c', are passed over here, as
            // other lines place them. Each creature also goes to partners, so that N can send it
            // away.
            if (creatures.TryGetValue(char.ToLowerInvariant(sign), out var templateID))
                // Those two would not leave him in peace.
                partners.Add(ground.AddCreature(templateID, cell, allowAI: sign is not ('l' or 'f'), isElite: char.IsUpper(sign)));
        }

        var loot = new LootRollParams(LootSource.RegularChest, 20, lovelyLootIsActive: false) { rollWeapons = true };
        var run = Game.Global.currentGameStruct;
        // The item may come out as null, and then no chest is placed.
        if (LootFactory.CreateAndInsertRandomItemStruct(Game.Global.seedFactory_generic, run.netIDDatabase, loot) is { } item)
            ground.AddChest(item, ground.CellOf('c'));

        ground.Add(new DungeonRoomObjectStruct_Door(ground.CellOf('|')));
        ground.Drop(GibID.Key_Yellow, SpawnVector.ToWorldPositionForDecalDoodad(ground.CellOf('k')));
        page.Add(new Armoury { hero = hero, ground = ground });
        page.Add(new Boons { hero = hero, ground = ground });
        // The view starts inactive and is switched by P. The recorder is put on the page first,
        // because Playing calls it at O.
        page.Add(new Playing
        {
            hero = hero,
            recorder = page.Add(new InputActionRecorder()),
            view = new SceneObject("view", page, active: false).Add(new PhysicsView()),
        });
    }

    /// <summary>Waits until the game has started.</summary>
    private sealed class Opening : Component
    {
        public string[] plan = null!;
        public Action<TrainingGround, SceneObject> furnish = null!;

        public override void Frame()
        {
            // Null is asked for first: two nulls would compare equal and let the room be built too
            // early.
            if (Game.Global.GameState == null || Game.Global.GameState != Database.Global.gameState_showingTitleScreen)
                return;
            // Switched off before the work begins, so that the room is built once and not again in
            // the next frame.
            Enabled = false;
            Game.Global.isTrialRun = true; // or closing the window would leave a damaged run among the player's own
            var ground = new TrainingGround(plan);
            foreach (var cell in ground.rock)
            {
                // The sum is taken before the &, so its lowest bit decides, and isOdd is true when
                // the sum is even. Cell (2, 4) gives 6 and block a, its neighbour (2, 3) gives 5
                // and block b, which makes a chequered wall.
                bool isOdd = ((int)cell.X + (int)cell.Y & 1) == 0;
                Easel.Show(Object, isOdd ? "tile/block_stone_a" : "tile/block_stone_b", cell * 2f + new Vector2(-1f, 1f), SortingLayers.Block);
            }

            furnish(ground, Object);
            // The displays are assigned after furnish, because that is what brings the hero in.
            Game.Global.AssignPlayerHUDs();
            Game.Global.UpdatePlayerHuds();
            // X follows the width of the plan: 19 signs give 18. The height is fixed, so a plan
            // with more or fewer rows does not move the camera up or down.
            Camera.Main!.Object.Position = new Vector2(plan[0].Length - 1f, 9.5f);
        }
    }

    /// <summary>What happens to a hero, at the press of a key; his player steers him as in the game.</summary>
    private sealed class Playing : Component
    {
        private static readonly Color red = Color.Hex("#ff4a4a"), blue = Color.Hex("#4ab8ff"), yellow = Color.Hex("#ffe14a");
        private static readonly CreatureBodyProfile[] bodies = CreatureBodyProfile.All;

        public Creature hero = null!;
        public PhysicsView view = null!;
        public InputActionRecorder recorder = null!;
        private int shown;

        public override void Frame()
        {
            // The body is fetched anew each frame, as Tab gives the hero another one. Without a
            // body no key does anything.
            if (!hero.Exists() || hero.body is not { } body)
                return;
            if (Keys.WentDown(KeyCode.H))
                BeHit(body);
            if (Keys.WentDown(KeyCode.L))
                hero.creatureStruct.LevelUp(Game.Global.currentGameStruct);
            if (Keys.WentDown(KeyCode.M))
                Game.Global.levelUpCanvas.BeginShowingForPlayer(hero.player!);
            if (Keys.WentDown(KeyCode.T))
                CreatureState.AffectCreature(Database.Global.creatureState_stunned, hero, duration: 2f);
            if (Keys.WentDown(KeyCode.K))
                Fall();
            if (Keys.WentDown(KeyCode.X))
                SlaySomebody(body.CenterPointPosition);
            if (Keys.WentDown(KeyCode.G))
                RainTreasure(body.CenterPointPosition + new Vector2(2f, 1f));
            if (Keys.WentDown(KeyCode.P))
                view.Object.Active = !view.Object.Active;
            if (view.IsRunning)
                ShowPlaces(body);
            // A toggle: anything slower than 1 goes back to 1, and otherwise time runs at a tenth.
            if (Keys.WentDown(KeyCode.S))
                Clock.Scale = Clock.Scale < 1f ? 1f : 0.1f;
            if (Keys.WentDown(KeyCode.O))
                recorder.RecordActionsForPlayer(hero.player!);
            // Reads the file that InputActionRecorder names, at each press, so a newer recording
            // is picked up without a restart.
            if (Keys.WentDown(KeyCode.U))
                hero.recordPlayer.PlayRecording(InputActionRecording.Read(InputActionRecorder.FileName));
            // Set in every frame and not only at U, so that the player leads again as soon as
            // recordPlayer is no longer enabled.
            hero.player!.Enabled = !hero.recordPlayer.Enabled; // one of them leads
            // The count rises before it is used, so the first Tab gives body 1, and body 0 comes
            // after the last.
            if (Keys.WentDown(KeyCode.Tab))
                hero.ApplyBody(bodies[++shown % bodies.Length].id, isMidGame: true, MethodCaller.Other);
        }

        /// <summary>Red: hands. Blue: senses. Yellow: what hangs above and in the middle.</summary>
        private void ShowPlaces(CreatureBody body)
        {
            // Positions are read from the body's points in each frame while the view runs, so the
            // circles go along with its movements.
            Show(red, body.axeUpPoint, body.axeDownPoint, body.bowSpawnPoint, body.fireballSpawnPoint, body.flailPoint,
                body.scythe_idlePoint, body.scythe_upPoint, body.scythe_downPoint, body.staff_idlePoint, body.staff_upPoint, body.staff_downPoint,
                body.temporaryItemPoint, body.projectileSpawnPoint);
            Show(blue, body.eyePoint, body.wallCheckPoint, body.floorCheckPoint, body.groundedCheckPoint, body.backWallClearancePoint,
                body.shieldPointFront, body.shieldPointBack);
            Show(yellow, body.centerPoint, body.exclamationPoint, body.nameLabelPoint, body.drinkingPotionMouthPoint, body.soulGroupPoint);

            void Show(Color color, params ReadOnlySpan<SceneObject> places)
            {
                foreach (var place in places)
                    view.Circle(place.Position, 0.05f, color);
            }
        }

        private void BeHit(CreatureBody body)
        {
            // A blow of 2 with a weak knockback. It names no attacker, and only the point in front
            // of the body tells where it comes from.
            var hit = new DamageBlob(2, InventoryItemID.Weapon_Axe);
            hit.ImportDamageProfile(DamageProfile.Knockback(KnockbackProfileID.Weak));
            var from = body.GetWorldPositionInFrontOfBody(Vector2.UnitX);
            hero.creatureStruct.ReceiveDamage(null, from, hit, null, default);
        }

        /// <summary>The nearest of the others, as if the hero had done it.</summary>
        private void SlaySomebody(Vector2 from)
        {
            // The hero, training dummies, the dead and records whose creature is gone are left
            // out. The last condition must hold before the distance is measured, since that reads
            // the creature's body. With nobody left MinBy gives null, and the key does nothing.
            var victim = Game.Global.currentGameStruct.netIDDatabase.creatureStructs.Values
                .Where(record => record != hero.creatureStruct && record.creatureTemplateID != CreatureTemplateID.Enemy_TrainingDummy && record.IsAlive
                    && record.creature.Exists())
                .MinBy(record => Vector2.Distance(from, record.creature!.body!.CenterPointPosition));
            // The damage equals the health the victim has left, so it adapts to every kind and
            // level.
            victim?.ReceiveDamage(hero, from, new DamageBlob(victim.CurrentHealth, InventoryItemID.Weapon_Axe), null, default);
        }

        private static void RainTreasure(Vector2 from)
        {
            var run = Game.Global.currentGameStruct;
            // The blob gathers all twelve treasures, and the import after the loop enters them
            // into the run's database in one go.
            var blob = new NetworkedRoomStructBlob(run.CurrentDungeonRoomStruct!);
            for (int i = 0; i < 12; i++)
                GibFactory.CreateTreasure(GibTreasureID.Random, from, from, blob);
            run.netIDDatabase.ImportRoomBlob(blob, out _);
        }

        private void Fall()
        {
            // One key for both ways: a living hero loses all health and falls, and a fallen one
            // stands up with nobody named as his reviver.
            if (hero.IsAlive)
            {
                hero.creatureStruct.CurrentHealth = 0;
                hero.FallOver();
            }
            else
            {
                hero.StandUp(revivingPlayer: null);
            }
        }
    }
}
