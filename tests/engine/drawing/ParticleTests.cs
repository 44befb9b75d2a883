/*
 * Tests the table of particle recipes, the systems that run them, and trails. Most tests let
 * Emitter parse a table of one row and put the resulting system into the scene, then emit, let
 * time pass and look at Count or WorldBounds. Counts are read after a Step or Run, when the engine
 * has had its turn at sharing and limiting. The canvas test goes further and examines the corners
 * that are drawn.
 */
namespace Cindervale.Tests;

public sealed class ParticleTests : EngineTest
{
    private const string Head = """
        | system | picture | emits | life | from | speed | way | pull | drag | turn | size | size over life | colour over life | how |
        |---|---|---|---|---|---|---|---|---|---|---|---|---|---|

        """;

    [Test]
    public void EveryRecipeOfTheGameCanBeRead()
    {
        var mistakes = new List<string>();
        var recipes = ParticleRecipe.Read(System.IO.File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "particles.md")), mistakes);
        Assert.That(mistakes, Is.Empty);
        // Rows that were skipped without a mistake would show here.
        Assert.That(recipes.Count, Is.GreaterThan(170));
    }

    [Test]
    public void AuthorsSeeAllMistakesAtOnce()
    {
        var mistakes = new List<string>();
        ParticleRecipe.Read(Head + """
            | `good` | ember×2, star | 5, 30/s | 0.3–0.6 | 2×0.5 | 1 | 90±20 | 0 | 0 | up±5 | 1–2 | 1 > 0 | #ffffff > #ffffff00 / #000000 | add front world sway0.4 |
            | `bad` | embre | many | 0.6–0.3 | r0.3 | 1 | 90±20 | 0 | 0 | upp | 1–2 | 1 > 0 | #fffff | add front word |
            | `short` | ember | 1 |
            | `good` | ember | 1 | 1 | 0 | 0 | all | 0 | 0 | up | 1 | 1 | #ffffff | add |
            """, mistakes);
        // Compared in order: by line, then by column. A faulty cell doesn't keep the rest of its
        // row from being read, but a row with too few cells gets only that one message.
        Assert.That(mistakes, Is.EqualTo(new[]
        {
            "line 4, bad, picture: there is no picture fx/embre",
            "line 4, bad, emits: 'many' is no number",
            "line 4, bad, life: in '0.6–0.3' the smaller number comes first",
            "line 4, bad, turn: 'upp' is none of along, face, up, any and spin",
            "line 4, bad, colour over life: '#fffff' is no colour such as #ff7a2e or #ff7a2e80",
            "line 4, bad, how: nobody knows the word 'word'",
            "line 5: 3 cells where the table has 14 columns",
            "line 6, good, system: this name stands in another row, too",
        }).AsCollection);
    }

    [Test]
    public void StoppingAndPausing()
    {
        // 10 births a second times a life of 1 second make 10 alive at once. The tolerance of 1
        // allows for a birth or death right at the moment of counting.
        var system = Emitter("10/s", life: "1");
        Run(seconds: 3f);
        Assert.That(system.Count, Is.EqualTo(10).Within(1), "as many as are born in a life");

        system.Pause();
        Run(seconds: 3f);
        Assert.That(system.Count, Is.EqualTo(10).Within(1), "paused ones stand in the air");

        system.Play();
        // Stop ends the births but not the lives. After 0.5 of 1 second half of the ten are left,
        // and after 0.5 + 0.6 = 1.1 seconds none.
        system.Stop();
        Run(seconds: 0.5f);
        Assert.That(system.Count, Is.EqualTo(5).Within(1), "the others finish their flight");
        Run(seconds: 0.6f);
        Assert.That(system.Count, Is.Zero);

        system.Emit(7, new Vector2(3f, 0f));
        Step();
        Assert.That(system.Count, Is.EqualTo(7), "bursts come from stopped systems, too");
    }

    [Test]
    public void OnlyLocalParticlesFollowTheirOwner()
    {
        var staying = Emitter("1", life: "9");
        var following = Emitter("1", life: "9", how: "add front local");
        foreach (var system in new[] { staying, following })
        {
            system.Emit(1);
            // The owner moves only after the birth. Moved before, both particles would start at 50
            // and the test could not tell them apart.
            system.Object.Position = new Vector2(50f, 0f);
        }

        Step();
        Assert.That(staying.WorldBounds.Centre.X, Is.EqualTo(0f).Within(0.01f));
        Assert.That(following.WorldBounds.Centre.X, Is.EqualTo(50f).Within(0.01f));
    }

    [Test]
    public void GameTimeStopsThemUnlessTheyAreUnscaled()
    {
        var scaled = Emitter("1", life: "1");
        var unscaled = Emitter("1", life: "1");
        unscaled.IsUnscaled = true;
        scaled.Emit(1);
        unscaled.Emit(1);
        Clock.Scale = 0f;
        Run(seconds: 2f);
        // Two seconds are twice the life, so the unscaled particle has died, while the other
        // hasn't aged at all.
        Assert.That((scaled.Count, unscaled.Count), Is.EqualTo((1, 0)));
    }

    [Test]
    public void SharedBurstsLeaveSomethingToSee()
    {
        var system = Emitter("10", life: "9", how: "add front world shared");
        // Ten bursts of 10 in the same frame would be 100 particles if they weren't thinned out.
        for (int i = 0; i < 10; i++)
            system.Emit(10, Vector2.Zero);
        Step();
        Assert.That(system.Count, Is.InRange(15, 40), "ten at once");
        system.Clear();
        // Puts time between the bursts, so that the next one counts as alone and keeps all of its
        // 10.
        Run(seconds: 0.5f);
        system.Emit(10, Vector2.Zero);
        Step();
        Assert.That(system.Count, Is.EqualTo(10), "one alone");
    }

    [Test]
    public void TooManyCostThoseBehindTheFiguresFirst()
    {
        var behind = Emitter("1", life: "9", how: "add behind world");
        var front = Emitter("1", life: "9");
        var single = Emitter("1", life: "9", how: "add behind world");
        single.Emit(1);
        // Emitted before those in front and still the ones to lose 200 of 300, so the layer
        // decides and not who came first. The lone mark shares their layer but belongs to a small
        // system and stays.
        behind.Emit(300);
        front.Emit(300);
        Step();
        Assert.That((behind.Count, front.Count), Is.EqualTo((100, 300)));
        Assert.That(single.Count, Is.EqualTo(1), "hundreds of sparks don't cost a single mark");
    }

    /// <summary>One unit of a recipe is 100 of the canvas, whatever the canvas measures on the screen.</summary>
    [TestCase(100f, "add front world")]
    [TestCase(150f, "add front world")]
    [TestCase(150f, "add front local")]
    public void OnACanvasTheyLieAmongItsPictures(float uiScale, string how)
    {
        var canvas = new SceneObject("canvas").Add(new UICanvas()); // without a camera its units are pixels
        canvas.Object.Add<UIScaler>();
        UIScaler.UIScale = uiScale;
        var place = UIRect.Make("place", canvas.Object).Place(Vector2.Zero, new Vector2(200f, 100f), Vector2.Zero);
        var system = Emitter("1", life: "9", how);
        // Gives the picture a texture to be drawn from, as the test doesn't wait for a real page.
        system.Recipe!.Pictures[0].Page = Texture.White;
        system.Object.SetParent(place.Object, keepWorldPlacement: false);
        system.Object.Add<UIParticles>();
        system.Emit(1);
        Step();

        var batch = new QuadBatch();
        canvas.Draw(batch);
        var corners = batch.Vertices.ToArray().Select(static corner => corner.Place).ToArray();
        // The page and the static scale are put back before the assertions, since a failing one
        // would skip whatever follows.
        system.Recipe.Pictures[0].Page = null;
        UIScaler.UIScale = 100f;
        var (least, most) = (corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max));
        var frame = system.Recipe.Pictures[0].Frame;
        float scale = uiScale / 100f;
        Assert.That(corners, Has.Length.EqualTo(4));
        // The place at 200 100 and the picture's own offset both grow with the scale: at 150 the
        // middle is expected at 300 150 plus 1.5 times the centre of the frame.
        Assert.That(Vector2.Distance((least + most) / 2f, (new Vector2(200f, 100f) + frame.Centre) * scale), Is.LessThan(0.1f));
        Assert.That(most.X - least.X, Is.EqualTo(frame.Width * scale).Within(0.1f));
    }

    [Test]
    public void ATrailIsAsLongAsTheWayOfItsLastMoments()
    {
        // Without width the bounds measure nothing but the way.
        var trail = new Trail { Seconds = 0.25f, Width = 0f };
        var runner = Make("runner", default, trail);
        for (int i = 0; i < 60; i++)
        {
            runner.Position += new Vector2(0.2f, 0f);
            Step();
        }

        // 0.25 seconds are 15 frames of 0.2 units, so 3 units. The tolerance is two frames' way
        // and a little more for rounding.
        Assert.That(trail.WorldBounds.Width, Is.EqualTo(0.25f * 60f * 0.2f).Within(0.41f));
        Run(seconds: 0.4f);
        Assert.That(trail.HasContent, Is.False, "who stands still has none");
    }

    /// <summary>
    /// Builds a system from one row whose particles neither move nor turn nor change, so that tests
    /// see only what they set. Only a rate such as "10/s" gives births by itself; with a plain
    /// number the tests call Emit. A mistyped argument fails here, at the assertion, before the
    /// recipe is used.
    /// </summary>
    private static ParticleSystem Emitter(string emits, string life, string how = "add front world")
    {
        var mistakes = new List<string>();
        var recipes = ParticleRecipe.Read($"{Head}| `test` | ember | {emits} | {life} | 0 | 0 | all | 0 | 0 | up | 1 | 1 | #ffffff | {how} |", mistakes);
        Assert.That(mistakes, Is.Empty);
        var system = new ParticleSystem { Recipe = recipes["test"] };
        Make("emitter", default, system);
        return system;
    }
}
