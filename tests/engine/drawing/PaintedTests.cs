/*
 * Checks what really gets painted, by rendering one small scene once and reading colours from it.
 * PaintOneFrame runs the desktop host with Build, which lays out test squares side by side and
 * adds a Photographer last; that component copies the screen into an array and quits, whereupon
 * the run returns. The tests of colours, clips, letters and tiles only read this array through At,
 * in units from the lower left corner. A new case therefore needs a free place in Build as well as
 * a position to look at.
 */
namespace Cindervale.Tests;

/// <summary>One frame on a real graphics card, or its software stand-in, looked at pixel by pixel. Needs a display.</summary>
public sealed class PaintedTests
{
    /// <summary>
    /// 320 by 180 pixels at 20 to the unit show 16 by 9 units, which is all the room that Build
    /// has.
    /// </summary>
    private const int Width = 320, Height = 180, Unit = 20; // pixels
    private static readonly Picture square = new("square", Texture.White, new Vector2(100f));
    private static readonly SortingLayer layer = new(1, "layer");

    /// <summary>
    /// Row by row from the top, with red in the lowest byte. Filled once by the callback of the
    /// Photographer and only read afterwards.
    /// </summary>
    private uint[] pixels = [];

    [OneTimeSetUp]
    public void PaintOneFrame()
    {
        // On Linux one of the two variables is enough, and an empty one counts as missing.
        // Ignoring here, in the one-time setup, skips all tests of the class.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or ""
            && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null or "")
        {
            Assert.Ignore("There is no display.");
        }

        Loop.Reset();
        Scene.LetExceptionsThrough = true;
        DesktopHost.Run("Cindervale 2: test", Width, Height, Build);
        Loop.Reset();
    }

    /// <summary>Waits for the pictures, then takes the frame home.</summary>
    private sealed class Photographer(Action<uint[]> keep) : Component
    {
        private int frames;

        public override void Frame()
        {
            // The counter rises only while the pictures are complete, because || stops at the
            // first true. Five such frames pass and the sixth is taken.
            if (Pictures.Progress < 1f || ++frames < 6) // the first frames stay dark, until the window has found its size
                return;
            var photo = new uint[Width * Height];
            Host.Painter.Read((RenderTexture)ScreenCopy.Take(), photo);
            keep(photo);
            Application.Quit();
        }
    }

    /// <summary>A white square at 8 to 9, of which nested clips leave the upper right quarter.</summary>
    private sealed class Clipped : Drawable
    {
        public override Box WorldBounds => new(new Vector2(8f, 0.5f), new Vector2(9f, 1.5f));

        internal override void Draw(QuadBatch batch)
        {
            // Clips are given in pixels but the square in units, hence the factor. The first clip
            // leaves y from 1 and the second x from 8.5, so what remains is 8.5 to 9 by 1 to 1.5.
            batch.PushClip(new Box(new Vector2(0f, 1f) * Unit, new Vector2(Width, Height)));
            batch.PushClip(new Box(new Vector2(8.5f, 0f) * Unit, new Vector2(Width, Height)));
            batch.Add(Matrix3x2.Identity, WorldBounds, Texture.White, Vector2.Zero, Vector2.One, uint.MaxValue);
            batch.PopClip();
            batch.PopClip();
        }
    }

    /// <summary>A red square at 12 with a white edge that is painted over it, and then a black bar that ends in its middle.</summary>
    private sealed class Outlined : Drawable
    {
        public override Box WorldBounds => new(new Vector2(12f, 0.5f), new Vector2(14f, 1.5f));

        internal override void Draw(QuadBatch batch)
        {
            var figure = new Box(new Vector2(12.3f, 0.8f), new Vector2(12.7f, 1.2f));
            Fill(figure, new Color(1f, 0f, 0f));
            // The next fill only marks the figure, which stays red. The larger white box is then
            // kept out of the mark, and what shows of it is an edge 0.2 wide.
            batch.Use(Stencil.MarkFigure);
            Fill(figure, Color.White);
            batch.Use(Stencil.OutsideFigure);
            Fill(new Box(new Vector2(12.1f, 0.6f), new Vector2(12.9f, 1.4f)), Color.White);
            // Takes the mark away without painting. Otherwise the black bar would be kept out as
            // well, and 12.6 would stay red instead of turning black.
            batch.Use(Stencil.WipeFigure);
            Fill(figure, Color.White);
            batch.Use(Stencil.OutsideFigure);
            Fill(new Box(new Vector2(12.5f, 0.9f), new Vector2(13.5f, 1.1f)), Color.Black);
            // Whatever is drawn after this must not inherit the mode.
            batch.Use(Stencil.None);

            void Fill(in Box box, Color color) => batch.Add(Matrix3x2.Identity, box, Texture.White, Vector2.Zero, Vector2.One, color.Packed);
        }
    }

    private void Build()
    {
        // Both would alter the colours that the tests compare.
        ScreenEffects.Bloom.IsOn = ScreenEffects.Vignette.IsOn = false;
        // The lower left corner of the screen is 0 0, and a square of 1 unit has 20 pixels.
        var eye = new SceneObject("camera") { Position = new Vector2(Width, Height) / Unit / 2f };
        // Size is half of the visible height in units, 180 / 2 / 20 = 4.5, and the eye stands at 8
        // 4.5, the middle of the view.
        Camera.Main = eye.Add(new Camera { Size = Height / 2f / Unit, Background = new Color(0.2f, 0.4f, 0.6f) });

        // Over the background this gives 0.5 × 1 + 0.5 × 0.2 = 0.6 of red, while green and blue
        // are halved to 0.2 and 0.3.
        Show(1, new Sprite { Tint = new Color(1f, 0f, 0f, 0.5f) });
        // Adds half a red, 0.2 + 0.5 = 0.7, and takes nothing from green and blue.
        Show(2, new Sprite { Tint = new Color(1f, 0f, 0f, 0.5f), Blend = Blend.Additive });
        // Strengthens the red by half of itself, 0.2 + 0.2 × 0.5 = 0.3.
        Show(3, new Sprite { Tint = new Color(1f, 0f, 0f, 0.5f), Blend = Blend.Light });
        Show(4, new Sprite { Tint = Color.White, Flash = new Color(0f, 1f, 0f, 0.6f) });
        Show(9, new Sprite { Tint = Color.Black, Flash = new Color(0f, 1f, 0f, 0.6f) });
        Show(5, new Sprite { Tint = Color.White, OnlyInsideMasks = true });
        Show(6, new Sprite { Tint = Color.White, OnlyInsideMasks = true });
        new SceneObject("mask") { Position = new Vector2(6.5f, 1f) }.Add(new SpriteMask { Picture = square });
        var door = new Sprite { Tint = Color.Black };
        Show(10, door);
        // The door has its object only after Show. At half size it reaches from 10.25 to 10.75, so
        // 10.1 lies beside it.
        door.Object.LocalScale = new Vector2(0.5f);
        Show(10, new Sprite { Tint = Color.White, OnlyOn = door, SortingOrder = 1 });
        // Would blacken the white square below it if the door counted as a mask.
        Show(10, new Sprite { Tint = Color.Black, OnlyInsideMasks = true, SortingOrder = 2 });
        // Added before the white square that it must cover, so that the order of adding can't
        // bring about the right result.
        Show(7, new Sprite { Tint = Color.Black, SortingOrder = 1 });
        Show(7, new Sprite { Tint = Color.White });

        new SceneObject("clipped").Add(new Clipped { SortingLayer = layer });
        new SceneObject("outlined").Add(new Outlined { SortingLayer = layer });
        // Density is 1 along the left edge and 0 along the right. The pixel read at 11.5 has its
        // centre at 11.525, where 0.475 is left, and 0.2 × (1 - 0.475) = 0.105 of red.
        new SceneObject("shade") { Position = new Vector2(11.5f, 1f) }.Add(new ShadeField
        {
            SortingLayer = layer,
            Color = Color.Black,
            Area = Box.Around(Vector2.Zero, Vector2.One),
            DensityAt = static corner => corner is { X: 0f, Y: 0f or 1f } ? 1f : 0f,
        });

        // Two tiles at an odd size, meeting near pixel 160 before a green wall that must not shine through between them.
        var wall = new SceneObject("wall") { Position = new Vector2(8f, 5f), LocalScale = new Vector2(16f, 6f) };
        wall.Add(new Sprite { Picture = square, SortingLayer = layer, SortingOrder = -2, Tint = new Color(0f, 1f, 0f) });
        var tiles = new SceneObject("tiles") { Position = new Vector2(8.03f, 12.84f), LocalScale = new Vector2(5.17f) };
        for (int i = 0; i < 2; i++)
        {
            // The second tile is placed at 8.03 units, which is 160.6 pixels, so the seam runs
            // through a pixel instead of between two.
            var tile = new SceneObject("tile", tiles) { LocalPosition = new Vector2(i * 2f - 2f, 0f) };
            tile.Add(new Sprite { Picture = Pictures.Get("tile/wall_stone_a"), SortingLayer = layer, SortingOrder = -1 });
        }

        var canvas = new SceneObject("canvas").Add(new UICanvas { Camera = eye.Get<Camera>(), SortingLayer = layer });
        // The fraction in 200.3 puts the letter between two pixels, where its edges would blur if
        // the text were drawn just there.
        var column = UIRect.Make("column", canvas.Object).Place(Vector2.Zero, new Vector2(200.3f, 136f), new Vector2(40f, 40f));
        column.Object.Add(new UIText { Text = "I", FontSize = 40, Font = UIFont.Bold });

        new SceneObject("photographer").Add(new Photographer(photo => pixels = photo));
    }

    /// <summary>
    /// Centres the square on x + 0.5 and height 1, so it fills x to x + 1, and Colours meets it at
    /// height 1.
    /// </summary>
    private static void Show(int x, Sprite sprite)
    {
        sprite.Picture = square;
        sprite.SortingLayer = layer;
        new SceneObject("square") { Position = new Vector2(x + 0.5f, 1f) }.Add(sprite);
    }

    private Color At(float x, float y)
    {
        // Heights count from below but rows from above: At(0.5, 1) reads row 180 - 1 - 20 = 159
        // and column 10. The casts round down to the pixel that holds the point, which must lie
        // inside the 16 by 9 units.
        uint pixel = pixels[(Height - 1 - (int)(y * Unit)) * Width + (int)(x * Unit)];
        return new Color((pixel & 0xff) / 255f, (pixel >> 8 & 0xff) / 255f, (pixel >> 16 & 0xff) / 255f);
    }

    [TestCase(0.5f, 0.2f, 0.4f, 0.6f, TestName = "the background is as told")]
    [TestCase(1.5f, 0.6f, 0.2f, 0.3f, TestName = "half a red covers half of what is behind")]
    [TestCase(2.5f, 0.7f, 0.4f, 0.6f, TestName = "a glow only adds")]
    [TestCase(3.5f, 0.3f, 0.4f, 0.6f, TestName = "light only strengthens what is there")]
    [TestCase(4.5f, 0.4f, 1f, 0.4f, TestName = "a flash paints over as far as it is opaque")]
    [TestCase(9.5f, 0f, 0.078f, 0f, TestName = "and hardly touches the ink")]
    [TestCase(12.2f, 1f, 1f, 1f, TestName = "an outline lies before everything")]
    [TestCase(12.4f, 1f, 0f, 0f, TestName = "but for its own figure")]
    [TestCase(12.6f, 0f, 0f, 0f, TestName = "which is in nobody else's way")]
    [TestCase(5.5f, 0.2f, 0.4f, 0.6f, TestName = "outside of masks nothing shows")]
    [TestCase(6.5f, 1f, 1f, 1f, TestName = "inside a mask it does")]
    [TestCase(10.5f, 1f, 1f, 1f, TestName = "blood on a door shows there, and opens it for nothing else")]
    [TestCase(10.1f, 0.2f, 0.4f, 0.6f, TestName = "and ends where the door does")]
    [TestCase(7.5f, 0f, 0f, 0f, TestName = "a higher order covers a lower one")]
    [TestCase(11.5f, 0.105f, 0.21f, 0.315f, TestName = "a shade fades evenly from corner to corner")]
    public void Colours(float x, float red, float green, float blue)
    {
        var color = At(x, 1f);
        // The tolerance is about one and a half steps of 1/255, which leaves room for rounding.
        Assert.That(new[] { color.R, color.G, color.B }, Is.EqualTo(new[] { red, green, blue }).Within(0.006f));
    }

    /// <summary>Players have no other copy than ours, and a developer's machine hides its absence.</summary>
    [Test]
    public void ItsLibraryIsTheOneThatWeShip()
    {
        using var self = System.Diagnostics.Process.GetCurrentProcess();
        var libraries = self.Modules.Cast<System.Diagnostics.ProcessModule>().Select(static module => module.FileName)
            .Where(static file => Path.GetFileName(file).Contains("SDL2"));
        // Not.Empty keeps this from passing when no such library is loaded at all.
        Assert.That(libraries, Is.Not.Empty.And.All.StartsWith(AppContext.BaseDirectory));
    }

    [Test]
    public void LettersHaveSharpEdges()
    {
        // The row through the middle of a capital I: at most one pixel on either side may be half covered.
        var row = Enumerable.Range(190, 40).Select(x => At((x + 0.5f) / Unit, 156f / Unit).R).ToList();
        // The background has 0.2 of red, so above 0.21 a pixel is touched by the letter, and above
        // 0.99 it is filled.
        int inside = row.Count(static red => red > 0.99f), edges = row.Count(static red => red is > 0.21f and <= 0.99f);
        Assert.That(inside, Is.InRange(4, 8));
        Assert.That(edges, Is.LessThanOrEqualTo(2));
    }

    [TestCase(8.25f, 1.25f, false)]
    [TestCase(8.75f, 1.25f, true)]
    [TestCase(8.25f, 0.75f, false)]
    [TestCase(8.75f, 0.75f, false)]
    public void ClipsLeaveWhatAllOfThemShare(float x, float y, bool isSeen) => Assert.That(At(x, y) == Color.White, Is.EqualTo(isSeen));

    [Test]
    public void TilesCloseTightly()
    {
        // Its green is 83 / 255 = 0.325 and that of the wall is 1. Just 5 percent of wall in a
        // pixel would give 0.36, above the limit of 0.345.
        var greenest = Color.Hex("#255360"); // of the tile
        for (int x = 100; x < 195; x++)
        {
            for (int y = 60; y < 140; y++)
                Assert.That(At((x + 0.5f) / Unit, (y + 0.5f) / Unit).G, Is.LessThan(greenest.G + 0.02f), $"pixel {x} {y}");
        }
    }
}
