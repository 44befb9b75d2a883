/*
 * Measures the large menu with made-up pages of 5 and 500 rows and then with a hero's full bag.
 * Run opens the menu once against the clock, then passes small actions followed by Frame to
 * Measure.Frames. OpenFullBag closes that menu, creates a hero with about a hundred items, and
 * repeats the exercise on his inventory. The local functions share the menu, batch, canvas list
 * and start time of Run, and the order matters, since each step leaves the menu in the state that
 * the next one starts from.
 */
using System.Collections.Generic;
using Cindervale.Engine;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>The large menu: nothing at rest, at most 5 ms for another page, and a page of 500 rows as quick as one of five.</summary>
public static class MenuBench
{
    /// <summary>
    /// The row count is a constructor parameter that lives on in the object, so CreateItems can
    /// make the rows anew whenever the menu rebuilds the page.
    /// </summary>
    private sealed class Page(int rows) : Category
    {
        public override string Name => "Page";

        protected override void CreateItems()
        {
            for (int i = 0; i < rows; i++)
                CreateCategoryItem(new Row(i));
        }
    }

    private sealed class Row(int index) : Action
    {
        /// <summary>
        /// Built once with the row. As a computed property it would make a new string on each read,
        /// and that would appear in the allocation figures.
        /// </summary>
        public override string Title { get; } = $"Row {index}";
        public override string RightPanelTitle => Title;
        public override string Description => "A few words about it.";
        public override string ConfirmText => "Go";
    }

    public static void Run()
    {
        using var engine = new Headless();
        StartScene.Build();
        engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        var menu = Game.Global.canvasMenu;
        var canvases = new List<UICanvas>();
        var batch = new QuadBatch();
        var (few, many) = (new Page(5), new Page(500));
        // Timed by hand, as the first opening happens only once and a warm-up would hide its cost.
        long start = Watch.GetTimestamp();
        new Action_ShowCanvasMenuWithCategory(few).ExecuteAction();
        Frame();
        Measure.Print("the first opening", Watch.GetElapsedTime(start).TotalMilliseconds, "ms");
        engine.Run(2f);

        Measure.Frames("the menu at rest", Frame);
        foreach (var (name, page) in new[] { ("five", few), ("500", many) })
        {
            // Forces the rows to be built here, before the measurement, so that only the move to
            // the next row is timed.
            menu.SetCategoryAndUpdateAppearance(page, forceRebuildMenuItems: true);
            Measure.Frames($"one row further, of {name}", () =>
            {
                // Requests the move as if a key had been pressed; it is set before Frame so that
                // the engine's step finds it.
                menu.moveDown = true;
                Frame();
            });
        }

        bool turned = false;
        Measure.Frames("from page to page", () =>
        {
            // The flag flips before it is tested, so the first call shows the short page. The loop
            // above ended on the long one, so even that call changes the page.
            menu.SetCategoryAndUpdateAppearance((turned = !turned) ? few : many, forceRebuildMenuItems: false);
            Frame();
        });

        OpenFullBag();

        // A hundred things, half of them weapons.
        void OpenFullBag()
        {
            menu.SlideDown(playSoundEffect: false);
            engine.Run(1f);
            var ground = TrainingGround.Hall("#h.#");
            var hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
            var run = Game.Global.currentGameStruct;
            // Even numbers roll weapons (50), those with remainder 1 of 4 shields (25), those with
            // remainder 3 vessels (25). The room number rises from 1 to 100, which varies the
            // finds. A roll that yields nothing leaves the bag one item short.
            for (int i = 0; i < 100; i++)
            {
                var loot = new LootRollParams(LootSource.RegularChest, (ushort)(i + 1), lovelyLootIsActive: false)
                {
                    rollWeapons = i % 2 == 0,
                    rollShields = i % 4 == 1,
                    rollVessels = i % 4 == 3,
                };
                if (LootFactory.CreateAndInsertRandomItemStruct(run.seedFactory_itemRolling, run.netIDDatabase, loot) is { } item)
                    hero.creatureStruct.AcquireOrEquipInventoryItemStruct(item, equip: false, transferringFromOtherCreature: false);
            }

            Game.Global.AssignPlayerHUDs();
            engine.Run(1f);
            var player = hero.player!;
            // Three openings show what only the first one costs. The third skips the closing
            // below, because the measurements after the loop need the bag open.
            for (int i = 0; i < 3; i++)
            {
                start = Watch.GetTimestamp();
                menu.ShowInventoryOf(player);
                Frame();
                Measure.Print($"a full bag, opened {i + 1}", Watch.GetElapsedTime(start).TotalMilliseconds, "ms");
                engine.Run(1f);
                if (i == 2)
                    break;
                menu.SlideDown(playSoundEffect: false);
                engine.Run(1f);
            }

            Measure.Frames("a full bag at rest", Frame);
            Measure.Frames("one weapon further", () =>
            {
                menu.moveDown = true;
                Frame();
            });
            Measure.Frames("one tab further", () =>
            {
                menu.tabNext = true;
                Frame();
            });
        }

        void Frame()
        {
            engine.Step();
            batch.Clear(null);
            // Collected afresh in each frame, because changing the page or tab may change the
            // canvases below the menu. Clearing the list keeps its capacity, so once it has grown
            // it allocates nothing more.
            canvases.Clear();
            menu.Object.GetAllBelow(canvases);
            foreach (var canvas in canvases)
            {
                if (canvas.IsRunning)
                    canvas.Draw(batch);
            }
        }
    }
}
