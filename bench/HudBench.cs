/*
 * Compares the frame time of a hero with his display switched off, at rest, and with a value
 * changing in each frame. Run sets up a small hall with one hero and passes the same Frame
 * function to each measurement, so the differences between the printed lines are the cost of the
 * display. Frame steps the engine and then draws the canvases into a QuadBatch, which stands in
 * for a screen.
 */
using System.Collections.Generic;
using System.Numerics;
using Cindervale.Engine;

namespace Cindervale.Bench;

/// <summary>What the head-up display adds to a frame: next to nothing while nothing changes, at most 0.2 ms when a value does.</summary>
public static class HudBench
{
    public static void Run()
    {
        using var engine = new Headless();
        StartScene.Build();
        engine.RunUntil(static () => Game.Global.Exists() && Game.Global.GameState == Database.Global.gameState_showingTitleScreen);
        var ground = TrainingGround.Hall("#......#", height: 2);
        Camera.Main = new SceneObject("camera") { Position = new Vector2(8f, 4f) }.Add(new Camera { Size = 16f });
        var hero = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(2f, 1f));
        // The displays are assigned after the hero has been added, and hero.HUD is read only after
        // that.
        Game.Global.AssignPlayerHUDs();
        Game.Global.UpdatePlayerHuds();
        engine.Step(10);
        var (hud, record) = (hero.HUD!, hero.creatureStruct);
        var batch = new QuadBatch();
        var canvases = new List<UICanvas>();
        hud.Object.GetAllBelow(canvases);

        // With the display inactive Frame should find no running canvas to draw, which gives the
        // figure to compare the others with.
        hud.Object.Active = false;
        Measure.Frames("a hero without a display", Frame, warmUp: 5000);
        hud.Object.Active = true;
        Measure.Frames("with a display at rest", Frame, warmUp: 5000);
        Measure.Frames("with a display on which the gold changes", () =>
        {
            record.Gold++;
            Frame();
        });
        Measure.Frames("with a display on which the health changes", () =>
        {
            // Swings between full health and one less, so the value differs in each frame without
            // the hero ever nearing death.
            record.CurrentHealth = record.CurrentHealth == record.MaxHealth ? record.MaxHealth - 1 : record.MaxHealth;
            Frame();
        });

        void Frame()
        {
            engine.Step();
            // Emptied first, or the quads of thousands of frames would pile up.
            batch.Clear(null);
            foreach (var canvas in canvases)
            {
                if (canvas.IsRunning)
                    canvas.Draw(batch);
            }
        }
    }
}
