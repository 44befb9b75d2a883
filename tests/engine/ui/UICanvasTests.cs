/*
 * Draws canvases into a QuadBatch and compares what comes out, mostly as the box that Drawn puts
 * around all vertices. SetUp makes a fresh canvas with its lower left corner at the origin, so
 * expected boxes follow from adding positions. In Place the first pair serves as anchor and pivot,
 * then come position and size. Several tests draw, change something and draw again, because a
 * result kept for too long shows only on the second draw.
 */
namespace Cindervale.Tests;

public sealed class UICanvasTests : EngineTest
{
    private UICanvas canvas = null!;

    [SetUp]
    public void SetUp()
    {
        canvas = new SceneObject("canvas").Add(new UICanvas()); // without any camera a unit is a pixel
    }

    [Test]
    public void NestedMasksShowOnlyWhatBothLeaveOpen()
    {
        // The outer mask leaves (110, 100) to (300, 300) open, 10 less at the left. The inner one
        // begins at (100 - 50, 100 + 150) and covers (50, 250) to (150, 350). The image reaches
        // 500 beyond that on all sides, so only the masks limit what is seen.
        var outer = UIRect.Make("outer", canvas.Object).Place(new(0, 0), new(100, 100), new(200, 200));
        outer.Object.Add(new UIMask { Padding = new(10, 0, 0, 0) });
        var inner = UIRect.Make("inner", outer).Place(new(0, 0), new(-50, 150), new(100, 100));
        var mask = inner.Object.Add(new UIMask());
        UIRect.Make("image", inner).Stretch(new UIEdges(-500)).Object.Add(new UIImage());

        Assert.That(Drawn(), Is.EqualTo(new Box(new(110, 250), new(150, 300))));
        mask.Enabled = false;
        Assert.That(Drawn(), Is.EqualTo(new Box(new(110, 100), new(300, 300))));
        inner.Object.LocalAngle = 45; // cut corners
        mask.Enabled = true;
        // An empty result would have 0 here, so this also shows that something is still drawn.
        Assert.That(Drawn().Min.X, Is.GreaterThan(109.99f));
        // The pivot is now at x = 100 - 200 = -100, and a turned square of 100 reaches at most
        // about 141 from it, well short of 110.
        inner.AnchoredPosition = new(-200, 0);
        Assert.That(Drawn(), Is.Default, "outside of the outer mask");
    }

    [Test]
    public void WhatItKeepsFollowsEveryChange()
    {
        var panel = UIRect.Make("panel", canvas.Object).Place(new(0, 0), new(10, 10), new(100, 100));
        var group = panel.Object.Add(new UIGroup());
        var image = UIRect.Make("image", panel).Place(new(0, 0), new(0, 0), new(20, 20)).Object.Add(new UIImage());
        Assert.That(Drawn(), Is.EqualTo(new Box(new(10, 10), new(30, 30))));

        panel.Object.LocalPosition += new Vector2(5, 0);
        Assert.That(Drawn(), Is.EqualTo(new Box(new(15, 10), new(35, 30))));
        // Two changes before one draw: the panel at 20 and the width of 30 give 20 to 50.
        panel.Object.LocalPosition += new Vector2(5, 0);
        image.Rect.Width = 30;
        Assert.That(Drawn(), Is.EqualTo(new Box(new(20, 10), new(50, 30))));
        group.Alpha = 0f;
        Assert.That(Drawn(), Is.Default);
        group.Enabled = false;
        Assert.That(Drawn(), Is.EqualTo(new Box(new(20, 10), new(50, 30))));
        image.Object.Active = false;
        Assert.That(Drawn(), Is.Default);
    }

    [Test]
    public void RowsShareTheirCallsAndWhatOverlapsKeepsItsOrder()
    {
        Texture frame = new(4, 4), mark = new(4, 4);
        for (int i = 0; i < 20; i++)
        {
            // Rows are 28 high and 30 apart, so they do not touch, and all frames can go into one
            // run before all marks: 2 runs and not 40.
            var row = UIRect.Make("row", canvas.Object).Place(new(0, 0), new(0, i * 30), new(200, 28));
            row.Object.Add(new UIImage { Texture = frame });
            UIRect.Make("mark", row).Place(new(0, 0), new(4, 4), new(20, 20)).Object.Add(new UIImage { Texture = mark });
        }

        Assert.That(Textures(), Is.EqualTo(new[] { frame, mark }));

        // It lies over the lowest marks, so it cannot join the first run of the same texture
        // without slipping below them.
        UIRect.Make("cover", canvas.Object).Place(new(0, 0), new(0, 0), new(50, 50)).Object.Add(new UIImage { Texture = frame });
        Assert.That(Textures(), Is.EqualTo(new[] { frame, mark, frame }));

        Texture[] Textures()
        {
            var batch = new QuadBatch();
            canvas.Draw(batch);
            return [.. batch.Runs.ToArray().Select(static run => run.Texture)];
        }
    }

    [Test]
    public void ACanvasThatIsAddedLaterDrawsForItself()
    {
        var panel = UIRect.Make("panel", canvas.Object).Place(new(0, 0), new(10, 10), new(100, 100));
        panel.Object.Add(new UIImage());
        Assert.That(Drawn(), Is.Not.Default);

        // The panel's image goes over to the new canvas at once, without a frame in between.
        var inner = panel.Object.Add(new UICanvas());
        Assert.That(Drawn(), Is.Default);
        Assert.That(Drawn(inner), Is.EqualTo(new Box(new(10, 10), new(110, 110))));
        panel.AnchoredPosition = new(20, 10);
        Assert.That(Drawn(inner), Is.EqualTo(new Box(new(20, 10), new(120, 110))));

        inner.Destroy();
        Assert.That(Drawn(), Is.EqualTo(new Box(new(20, 10), new(120, 110))));
    }

    [TestCase(100, 0, 0, 0, /* expected */ 1920, 1080, 1)]
    [TestCase(150, 0, 0, 0, /* expected */ 1280, 720, 1.5f)]
    [TestCase(150, 960, 1080, 0, /* expected */ 960, 540, 2)]
    [TestCase(100, 960, 1080, 1, /* expected */ 1920, 1080, 1)]
    public void TheScalerDecidesHowLargeAUnitIs(
        float uiScale, float referenceWidth, float referenceHeight, float match, float width, float height, float pixels)
    {
        // The camera stands away from the origin and leans, and neither may move the corner on the
        // screen.
        var camera = new SceneObject("HUD camera") { Position = new(1000, 500) }.Add(new Camera { Size = 5, Lean = new(24, 12) });
        canvas.Camera = camera;
        // On a screen of 1920 by 1080 without a reference size, a scale of 150 makes a unit 1.5
        // pixels, and 1920 / 1.5 = 1280. A reference size replaces that scale: Match 0 takes the
        // width, 1920 / 960 = 2 pixels, and Match 1 the height, 1080 / 1080 = 1.
        canvas.Object.Add(new UIScaler { ReferenceSize = new(referenceWidth, referenceHeight), Match = match });
        var corner = UIRect.Make("corner", canvas.Object).Place(new(1, 1), new(-10, -10), new(0, 0));
        UIScaler.UIScale = uiScale;

        Step();
        Assert.That(canvas.Rect.Size, Is.EqualTo(new Vector2(width, height)));
        Assert.That(Vector2.Distance(corner.ToPixel(new(0, 0)), new(1920 - 10 * pixels, 1080 - 10 * pixels)), Is.LessThan(0.01f));
    }

    /// <summary>The box around everything that the canvas shows.</summary>
    private Box Drawn(UICanvas? by = null)
    {
        var batch = new QuadBatch();
        (by ?? canvas).Draw(batch);
        // Without this, an empty batch would give the inverted box below, and the tests could not
        // ask for Is.Default.
        if (batch.IsEmpty)
            return default;
        // Starts inside out, so that the first corner sets both ends.
        var all = new Box(new(float.MaxValue), new(float.MinValue));
        foreach (var corner in batch.Vertices)
            all = new Box(Vector2.Min(all.Min, corner.Place), Vector2.Max(all.Max, corner.Place));
        return all;
    }
}
