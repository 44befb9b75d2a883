/*
 * Measures what it costs to submit 20,000 sprites, first without a graphics card and then against
 * SpriteBatch on one. Run builds the scene, times standing and moving sprites with a NoPainter,
 * and clears the scene. DesktopHost then opens a small window and calls CompareOnCard, which
 * builds the sprites again and takes the median of both ways of drawing. Both halves share the
 * sprites array, so Build has to run before ShowPages, Submit or the framework batch can use it.
 */
using System;
using Cindervale.Engine;
using Microsoft.Xna.Framework.Graphics;
using CardColor = Microsoft.Xna.Framework.Color;
using CardVector = Microsoft.Xna.Framework.Vector2;
using PixelBox = Microsoft.Xna.Framework.Rectangle;
using Vector2 = System.Numerics.Vector2;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Bench;

/// <summary>20,000 sprites in 40 sorting layers: our share of the work alone, then, where there is a display, beside the framework's own way.</summary>
public static class DrawingBench
{
    private const int Count = 20_000;
    private const int Steps = 40;

    private static readonly Sprite[] sprites = new Sprite[Count];

    public static void Run()
    {
        var painter = new NoPainter();
        Build();
        ShowPages(Engine.Texture.White); // without pixels nothing would be submitted
        Measure.Frames("20,000 standing sprites in 40 layers, submitted", () => Submit(painter));
        // The counter makes the offset alternate: -0.01 in frame 1, +0.01 in frame 2. Each sprite
        // thus has a new position in each frame, yet the crowd does not drift out of view however
        // long the measurement runs.
        int frame = 0;
        Measure.Frames("20,000 moving sprites in 40 layers, submitted", () =>
        {
            frame++;
            foreach (var sprite in sprites)
                sprite.Object.LocalPosition += new Vector2(frame % 2 == 0 ? 0.01f : -0.01f, 0f);
            Submit(painter);
        });
        // Takes the white page off the pictures again before the second half, which waits for real
        // ones.
        ShowPages(null);
        Scene.Reset();

        try
        {
            // So small that the software renderer has next to nothing to fill.
            DesktopHost.Run("Cindervale 2: benchmark", 64, 36, CompareOnCard, ["pickup/coin", "pickup/gem", "pickup/heart"]);
        }
        catch (Exception exception) when (exception is NoSuitableGraphicsDeviceException or InvalidOperationException or TypeInitializationException)
        {
            Console.WriteLine($"No display, so no comparison on the graphics card: {exception.Message}");
        }
    }

    private static void ShowPages(Engine.Texture? page)
    {
        foreach (var sprite in sprites)
            sprite.Picture!.Page = page;
    }

    private static void Submit(IPainter painter)
    {
        // Visibility comes first, so that Draw works with the positions of this frame. This is
        // part of the measured share.
        Stage.UpdateVisibility();
        Stage.Draw(painter);
    }

    private static void Build()
    {
        Camera.Main = new SceneObject("camera").Add(new Camera { Size = 10f, Background = Color.Black });
        var pictures = new[] { Pictures.Get("pickup/coin"), Pictures.Get("pickup/gem"), Pictures.Get("pickup/heart") };
        // Lays out 200 columns and 100 rows, 0.15 apart: x runs from -15 to 14.85, y from -7.5 to
        // 7.35. As 7 and 40 have no common divisor, 40 sprites in a row fall into 40 different
        // layers (0, 7, 14 and so on), which gives 500 sprites per layer and leaves the sorting
        // real work to do.
        for (int i = 0; i < Count; i++)
        {
            var thing = new SceneObject("sprite") { Position = new Vector2(i % 200 * 0.15f - 15f, i / 200 * 0.15f - 7.5f), LocalAngle = i % 7 * 10f };
            sprites[i] = thing.Add(new Sprite { Picture = pictures[i % 3], SortingLayer = new SortingLayer(i * 7 % Steps, "step"), SortingOrder = i % 5 });
        }
    }

    private static void CompareOnCard()
    {
        // Keeps drawing until the pictures are loaded. The framework batch reads each picture's
        // page and UV corners without a null check, so it must not start earlier.
        while (Pictures.Progress < 1f)
            Stage.Draw(Host.Painter);
        Build();
        // SpriteBatch has no such effects here; left on, they would be charged to our side only.
        ScreenEffects.Bloom.IsOn = ScreenEffects.Vignette.IsOn = false;
        double ours = Median(static () => Submit(Host.Painter));
        double theirs = Median(MakeFrameworkBatch());
        Measure.Print("the same with the graphics card", ours, "ms");
        // Above 1 means that ours is faster: 2 ms against 5 ms prints 2.5.
        Measure.Print("the framework's sprite batch takes that many times as long", theirs / ours, "x");
        Scene.Reset();
        Host.Window.Close();
    }

    private static double Median(System.Action frame)
    {
        // Indices -200 to -1 are warm-up frames that run without being recorded; the 400 after
        // them are kept. The result is element 200 after sorting, the upper of the two middle
        // ones.
        double[] times = new double[400];
        for (int i = -200; i < times.Length; i++)
        {
            long start = Watch.GetTimestamp();
            frame();
            if (i >= 0)
                times[i] = Watch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return times[times.Length / 2];
    }

    private static System.Action MakeFrameworkBatch()
    {
        // Made once, outside the returned closure, so that creating the batch is not part of the
        // timed frame.
        var device = ((GraphicsPainter)Host.Painter).Device;
        var batch = new SpriteBatch(device);
        return () =>
        {
            Host.Painter.Begin(null, Color.Black);
            batch.Begin(SpriteSortMode.FrontToBack, BlendState.AlphaBlend);
            foreach (var sprite in sprites)
            {
                var picture = sprite.Picture!;
                var page = (Texture2D)picture.Page!.Handle!;
                // SpriteBatch wants the source in whole pixels, while the picture holds fractions
                // of its page: a UvMin.X of 0.25 on a page 1024 wide becomes 256.
                var from = new PixelBox(
                    (int)(picture.UvMin.X * page.Width), (int)(picture.UvMin.Y * page.Height),
                    (int)((picture.UvMax.X - picture.UvMin.X) * page.Width), (int)((picture.UvMax.Y - picture.UvMin.Y) * page.Height));
                var place = Camera.Main!.ToPixel(sprite.Object.Position);
                // The angle goes from degrees to radians (60 / 57.3 is about 1.05), and the origin
                // at half the source size turns the sprite about its centre. Layers 0 to 39 become
                // depths 0 to 0.975, within the range of 0 to 1; FrontToBack draws small depths
                // first, so low layers end up beneath high ones.
                batch.Draw(page, new CardVector(place.X, place.Y), from, CardColor.White, sprite.Object.Angle / 57.3f,
                    new CardVector(from.Width / 2f, from.Height / 2f), 0.02f, SpriteEffects.None, sprite.SortingLayer.Index / 40f);
            }

            batch.End();
            Host.Painter.Show(); // or a software renderer would not have done the work yet that we wait for
        };
    }
}
