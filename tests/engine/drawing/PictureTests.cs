/*
 * Tests the way of a picture from its SVG text to a place on a texture page: reading frame and
 * sockets, exchanging colours, drawing the raster with its smaller sizes, and packing into the
 * atlas. Pictures and the atlas both forget by places, so their tests call BeginPlace or TurnPages
 * to let places go by. Rasters are handed back with Return after their pixels have been read.
 */
namespace Cindervale.Tests;

public sealed class PictureTests : EngineTest
{
    [Test]
    public void TheTextTellsSizePivotAndSockets()
    {
        const string Svg = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -90.5 60,100">
              <g id="at-head" transform="translate(4 -42)"/><path d="M0 0H9"/>
              <g id="at-glow-fire" transform="translate(7)"/>
            </svg>
            """;
        var text = PictureText.Read(Svg);
        // SVG counts y downwards and the frame upwards, so -90.5 to 9.5 becomes -9.5 to 90.5. The
        // sockets are turned over likewise, -42 to 42, and a translate with one number leaves y at
        // 0.
        Assert.That(text.Frame, Is.EqualTo(new Box(new Vector2(-20f, -9.5f), new Vector2(40f, 90.5f))));
        Assert.That(text.Sockets, Is.EqualTo(new Dictionary<string, Vector2> { ["at-head"] = new(4f, 42f), ["at-glow-fire"] = new(7f, 0f) }));
    }

    [Test]
    public void ColoursMayChangePlaces()
    {
        // Both pairs must be applied in a single pass; one after the other would turn everything
        // into one colour. Case and a leading # don't matter, but the colour with eight digits and
        // the reference "#s" stay as they are.
        var swap = new Recolouring("swap", ("#ff0000", "00ff00"), ("00ff00", "#ff0000"));
        Assert.That(swap.Apply("""<use href="#s" fill="#ff0000"/><path fill="#00FF00" stroke="#00ff0033"/>"""),
            Is.EqualTo("""<use href="#s" fill="#00ff00"/><path fill="#ff0000" stroke="#00ff0033"/>"""));
    }

    [Test]
    public void WhoWearsOtherColoursCanLoseThem()
    {
        var hostile = new Recolouring("hostile", ("ffffff", "ff0000"));
        var lifeless = new Recolouring("lifeless", ("ff0000", "202020"));
        // The argument of After goes first: white becomes red by hostile, and that red then
        // becomes 202020 by lifeless.
        Assert.That(lifeless.After(hostile).Apply("<path fill='#ffffff'/>"), Is.EqualTo("<path fill='#202020'/>"));
    }

    [Test]
    public void CoatsOfFoesAreForgottenTwoPlacesLater()
    {
        var coat = new Recolouring("coat", ("ffffff", "ff0000"));
        var (foe, button) = (Pictures.Get("enemy/archer/head", coat), Pictures.Get("ui/alert", coat));
        Pictures.BeginPlace();
        Assert.That(Pictures.Get("enemy/archer/head", coat), Is.SameAs(foe), "still worn");
        Pictures.BeginPlace();
        // The second place in a row in which nobody asked for the head, so its coat is dropped and
        // the next Get makes a new picture. The one under ui/ is kept.
        Pictures.BeginPlace();
        Assert.That(Pictures.Get("enemy/archer/head", coat), Is.Not.SameAs(foe));
        Assert.That(Pictures.Get("ui/alert", coat), Is.SameAs(button));
    }

    [Test]
    public void EveryPictureCanBeDrawn()
    {
        Assert.That(Pictures.Names, Has.Count.GreaterThan(1000));
        // Exceptions are turned into texts, so one broken picture doesn't hide the others. The
        // query runs only when the assertion below goes through it.
        var faults = Pictures.Names.AsParallel().Select(name =>
        {
            try
            {
                var raster = PictureRaster.Draw(Pictures.Read(name), 0.25f);
                // Must be found out before Return, after which the pixels are no longer ours to
                // read.
                bool isEmpty = !raster.Level(0).ContainsAnyExcept(0u);
                raster.Return();
                return isEmpty ? $"{name}: nothing to see" : "";
            }
            catch (Exception exception)
            {
                return $"{name}: {exception.Message}";
            }
        }).Where(static fault => fault.Length > 0);
        Assert.That(faults, Is.Empty);
    }

    /// <summary>
    /// As ordinary drawing programs write it: colours with a name, measures with a percent sign, and gradients that take their colours from another one.
    /// </summary>
    [TestCase("red")]
    [TestCase("url(#own)")]
    [TestCase("url(#other)")]
    public void PicturesFromDrawingProgramsHaveTheirColours(string fill)
    {
        var raster = PictureRaster.Draw($"""
            <svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="-5 -5 10 10">
              <defs>
                <linearGradient id="own" x1="0%" x2="100%"><stop offset="0%" stop-color="#f00"/><stop offset="100%" stop-color="#f00"/></linearGradient>
                <linearGradient id="other" xlink:href="#own"/>
              </defs>
              <path fill="{fill}" d="M-5-5H5V5H-5Z"/>
            </svg>
            """, 1f);
        // Skips the rim and then 5 of the 10 pixels in both directions, to the middle of the
        // picture. The bytes are alpha, blue, green, red from the highest down.
        Assert.That(raster.Level(0)[(PictureRaster.Rim + 5) * raster.Width + PictureRaster.Rim + 5], Is.EqualTo(0xff0000ff), "red");
        raster.Return();
    }

    [Test]
    public void TilesReachBeyondTheirEdgeAndNothingElseDoes()
    {
        // Half of the frame is filled up to its right edge.
        var raster = PictureRaster.Draw("""<svg viewBox="-5 -5 10 10"><path fill="#ff8040" d="M0-5H5V5H0Z"/></svg>""", 1f);
        const int Rim = PictureRaster.Rim;
        const uint Filled = 0xff4080ff;
        for (int level = 0; level < PictureRaster.Levels; level++)
        {
            // Each level halves the sizes. The index is that of the first pixel in the middle row,
            // where the unfilled left half lies.
            int width = raster.Width >> level, middle = (raster.Height >> level) / 2 * width;
            Assert.That(raster.Level(level)[middle], Is.Zero, $"left edge, size {level}");
            // The sum comes before the shift: rim and frame together, halved once per level, give
            // the first column to the right of the frame.
            Assert.That(raster.Level(level)[middle + (Rim + 10 >> level)], Is.EqualTo(Filled), $"beyond the right edge, size {level}");
            // The last pixel of the first row lies in the rim both above and beside the frame, so
            // the colour has to spread around the corner too.
            Assert.That(raster.Level(level)[width - 1], Is.EqualTo(Filled), $"upper right corner, size {level}");
        }

        raster.Return();
    }

    [Test]
    public void PagesAreUsedAgainTwoPlacesLater()
    {
        var atlas = new Atlas(pageSize: 256, levels: 1);
        var first = atlas.Place(90, 90).Page;
        Assert.That(atlas.TurnPages(), Is.Empty, "somebody may go back there");
        // Goes to a page of its own, though the first has room left, since that one belongs to the
        // place before.
        var second = atlas.Place(90, 90).Page;
        Assert.That(atlas.TurnPages(), Is.EqualTo(new[] { first }));
        // The emptied page is filled again from its corner, which is why two pages are enough in
        // the end.
        Assert.That(atlas.Place(90, 90), Is.EqualTo((first, 0, 0)));
        Assert.That(atlas.TurnPages(), Is.EqualTo(new[] { second }));
        Assert.That(atlas.PageCount, Is.EqualTo(2));
    }

    [Test]
    public void NoPictureIsTooLargeForTheSmallPagesOfTheStart()
    {
        var atlas = new Atlas(pageSize: 4096, levels: 1);
        var small = atlas.Place(2000, 2000).Page;
        var (large, x, y) = atlas.Place(3000, 100);
        // 2000 fits on a starting page of 2048, but 3000 doesn't and gets a page of the full size
        // at once.
        Assert.That((small.Width, large.Width, x, y), Is.EqualTo((2048, 4096, 0, 0)));
    }

    [Test]
    public void PicturesNeverShareRoomOnAPage()
    {
        var atlas = new Atlas(pageSize: 256, levels: 1);
        // A fixed seed gives the same 300 sizes in each run, so a failure can be repeated.
        RandomGenerator.Seed(3);
        var placed = new List<(Texture Page, Box Box)>();
        for (int i = 0; i < 300; i++)
        {
            int width = RandomGenerator.Range(1, 90), height = RandomGenerator.Range(1, 90);
            var (page, x, y) = atlas.Place(width, height);
            placed.Add((page, new Box(new Vector2(x, y), new Vector2(x + width, y + height))));
        }

        Assert.That(placed.All(static one => one.Box.Max is { X: <= 256f, Y: <= 256f }));
        // Each box is compared with those placed before it on the same page. Both are shrunk by
        // 0.1, so that neighbours may touch without counting as overlapping.
        Assert.That(placed.Where(
            (one, i) => placed.Take(i).Any(other => other.Page == one.Page && other.Box.Enlarged(-0.1f).Overlaps(one.Box.Enlarged(-0.1f)))), Is.Empty);
        float used = placed.Sum(static one => one.Box.Width * one.Box.Height) / (placed.Select(static one => one.Page).Distinct().Count() * 256f * 256f);
        Assert.That(used, Is.GreaterThan(0.75f), "share of the pages that is in use");
    }
}
