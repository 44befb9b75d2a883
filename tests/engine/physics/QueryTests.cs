/*
 * Asks the physics queries for points, circles, boxes, shapes and casts, and compares the answers
 * with worked-out text or with a plain search over a list of balls. BuildWorld sets up the small
 * world before each test. The rows of the two tables are static and exist before that world does,
 * so they hold delegates that get the running fixture handed in by Finds and Hits. Names turns an
 * answer into one string, so that a single comparison covers contents and order. The later tests
 * change objects between two queries, or even inside one, without running a physics step.
 */
using System.Globalization;

namespace Cindervale.Tests;

/// <summary>
/// All questions are asked of the same little world, oldest things first:
/// a wall from x = 4 to 6 and y = -1 to 5, merged of three blocks; a ball of radius 1 at the origin with a body;
/// a trigger zone around it, 4 wide and high; and three things at the origin that nobody may find.
/// </summary>
public sealed class QueryTests : EngineTest
{
    /// <summary>
    /// In two's complement -1 has all 32 bits set, so as a layer mask it leaves no layer out.
    /// </summary>
    private const int All = -1;

    private SceneObject wall = null!;
    private SceneObject ball = null!;
    private SceneObject zone = null!;
    private SceneObject ghost = null!;

    /// <summary>
    /// The order of making matters here: overlaps come back oldest first, so the expected strings
    /// read wall, ball, zone, and later ghost.
    /// </summary>
    [SetUp]
    public void BuildWorld()
    {
        wall = Make("wall", new Vector2(5f, 0f), new MergedBlocks());
        // Needs the wall to exist already, since Build fetches the MergedBlocks from it. The
        // centres 0, 2 and 4 give blocks from -1 to 1, 1 to 3 and 3 to 5, which meet without a
        // gap.
        Build(0f, 2f, 4f);
        ball = Make("ball", default, new Body { GravityFactor = 0f }, new CircleCollider { Radius = 1f });
        zone = Make("zone", default, new BoxCollider { Size = new Vector2(4f), IsTrigger = true });
        // This and the next two drop out for a different reason each: a collider that is disabled,
        // an object that is destroyed, and a body that is not simulated. Only the ghost is kept in
        // a field, because a later test brings it to life.
        Make("off", default, new CircleCollider { Enabled = false });
        Make("destroyed", default, new CircleCollider()).Destroy();
        ghost = Make("ghost", default, new Body { Simulated = false }, new CircleCollider());
        // The mask 1 << 8 now picks the wall alone, which lets rows ask for it without the ball
        // and the zone in the answer.
        wall.Layer = 8;
    }

    private void Build(params ReadOnlySpan<float> heights)
    {
        var blocks = wall.Get<MergedBlocks>()!;
        // Makes Build replace the shape instead of adding to it; without this the old lower blocks
        // would still be found after a rebuild.
        blocks.Clear();
        // Heights are centres in the wall's own space, so the blocks follow when the wall is moved
        // or turned.
        foreach (float height in heights)
            blocks.Add(Box.Around(new Vector2(0f, height), new Vector2(2f)));
        blocks.Build();
    }

    /// <summary>
    /// Keeps the order in which the query yields its colliders, so comparing the string checks the
    /// order too. Nothing found gives an empty string.
    /// </summary>
    private static string Names(Overlaps found)
    {
        var names = new List<string>();
        foreach (var collider in found)
            names.Add(collider.Object.Name);
        return string.Join(' ', names);
    }

    private static string Names(Hits found)
    {
        var names = new List<string>();
        // The invariant culture keeps the decimal point; under a culture with decimal commas the
        // expected strings would not match.
        foreach (var hit in found)
            names.Add(string.Create(CultureInfo.InvariantCulture, $"{hit.Collider.Object.Name}@{hit.Distance:0.##}({hit.Point.X:0.##},{hit.Point.Y:0.##})"));
        return string.Join(' ', names);
    }

    /// <summary>
    /// The two overloads differ only in what the delegate returns, so the body of the lambda
    /// decides which one a row uses. The arguments are stored in the order in which the test
    /// methods take them.
    /// </summary>
    private static TestCaseData Row(string name, string expected, Func<QueryTests, Overlaps> ask) => new TestCaseData(ask, expected).SetName(name);
    private static TestCaseData Row(string name, string expected, Func<QueryTests, Hits> ask) => new TestCaseData(ask, expected).SetName(name);

    /// <summary>
    /// Some rows are close calls. The circle at (-2.8,-2.8) is 1.13 from the zone's corner (-2,-2),
    /// more than its radius 1.1, though their bounding boxes overlap. The box starting at (0.8,0.8)
    /// has its nearest corner 1.13 from the origin, outside the ball of radius 1 but inside its
    /// bounding box. The circle at (2.5,1) with radius 2 reaches the ball, since the centres are
    /// 2.69 apart and the radii add up to 3.
    /// </summary>
    private static readonly TestCaseData[] overlaps =
    [
        Row("solids are filled, triggers count, the oldest comes first", "ball zone", static _ => Physics.AtPoint(default, All)),
        Row("triggers can be left out", "ball", static _ => Physics.AtPoint(default, All, triggers: false)),
        Row("a body can be left out", "zone", static it => Physics.AtPoint(default, All, except: it.ball.Get<Body>())),
        Row("only wanted layers count", "wall", static _ => Physics.InCircle(default, 50f, 1 << 8)),
        Row("a circle counts all blocks as one", "wall ball zone", static _ => Physics.InCircle(new Vector2(2.5f, 1f), 2f, All)),
        Row("a circle stops at round corners", "", static _ => Physics.InCircle(new Vector2(-2.8f, -2.8f), 1.1f, All)),
        Row("a box reaches as far as its corners", "wall zone", static _ => Physics.InBox(new Box(new Vector2(1.5f, 1.5f), new Vector2(4.1f, 3f)), All)),
        Row("a box misses a ball between its corner and edges", "zone", static _ => Physics.InBox(new Box(new Vector2(0.8f), new Vector2(1.5f)), All)),
        Row("a shape finds all but itself", "ball", static it => Physics.InShape(it.zone.Get<Collider>()!, All)),
    ];

    /// <summary>
    /// Distance is how far the centre travels, and the point lies on the surface. Brushing the
    /// corner (4,5) from height 5.8 with radius 1 leaves 0.8 upwards and so 0.6 sideways: the
    /// centre stops at x = 3.4, which is 4.4 from -1. The direction UnitX * 9 still gives distance
    /// 3, so its length does not scale the result. What overlaps the start is hit at distance 0,
    /// and equal distances come oldest first, ball before zone.
    /// </summary>
    private static readonly TestCaseData[] casts =
    [
        Row("a line meets the nearest first", "zone@1(-2,0) ball@2(-1,0) wall@7(4,0)",
            static _ => Physics.LineCast(new Vector2(-3f, 0f), new Vector2(9f, 0f), All)),
        Row("a line ends where it ends", "zone@1(-2,0)", static _ => Physics.LineCast(new Vector2(-3f, 0f), new Vector2(-1.1f, 0f), All)),
        Row("what holds the start is hit there", "ball@0(0.5,0) zone@0(0.5,0) wall@3.5(4,0)",
            static _ => Physics.LineCast(new Vector2(0.5f, 0f), new Vector2(5f, 0f), All)),
        Row("a line through nothing", "", static _ => Physics.LineCast(new Vector2(-3f, 3f), new Vector2(3f, 9f), All)),
        Row("an endless line", "wall@96(4,4)", static _ => Physics.CircleCast(new Vector2(-92f, 4f), Vector2.UnitX, float.PositiveInfinity, 0f, 1 << 8)),
        Row("a circle hits the surface", "wall@3(4,3)", static _ => Physics.CircleCast(new Vector2(0f, 3f), Vector2.UnitX * 9f, 9f, 1f, 1 << 8)),
        Row("a circle brushes a corner", "wall@4.4(4,5)", static _ => Physics.CircleCast(new Vector2(-1f, 5.8f), Vector2.UnitX, 9f, 1f, 1 << 8)),
        Row("a circle touches at its start", "wall@0(4,3)", static _ => Physics.CircleCast(new Vector2(3.5f, 3f), -Vector2.UnitX, 9f, 1f, 1 << 8)),
        Row("a circle that stays where it is", "ball@0(-1,0) zone@0(-1.9,0)", static _ => Physics.CircleCast(new Vector2(-1.9f, 0f), default, 5f, 1f, All)),
    ];

    [TestCaseSource(nameof(overlaps))]
    public void Finds(Func<QueryTests, Overlaps> ask, string expected)
    {
        // The query is asked anew for each assertion, so that the full walk, Any and First are
        // each tested on a fresh answer.
        Assert.That(Names(ask(this)), Is.EqualTo(expected));
        Assert.That(ask(this).Any, Is.EqualTo(expected.Length > 0));
        // First is null when nothing is found. Splitting an empty string gives one empty string,
        // so the rows without a result compare "" with "".
        Assert.That(ask(this).First?.Object.Name ?? "", Is.EqualTo(expected.Split(' ')[0]));
    }

    [TestCaseSource(nameof(casts))]
    public void Hits(Func<QueryTests, Hits> ask, string expected) => Assert.That(Names(ask(this)), Is.EqualTo(expected));

    /// <summary>
    /// Ball and zone both hold the origin, but the buffer has one place: Into returns the number
    /// written, not the number found, and the older collider gets the place.
    /// </summary>
    [Test]
    public void ABufferTakesWhatFits()
    {
        var buffer = new Collider[1];
        Assert.That(Physics.AtPoint(default, All).Into(buffer), Is.EqualTo(1));
        Assert.That(buffer[0].Object, Is.SameAs(ball));
    }

    /// <summary>
    /// No step runs between a change and the query after it, so each change has to reach the
    /// queries by itself. The changes build on each other, so their order cannot be altered without
    /// new expectations.
    /// </summary>
    [Test]
    public void WhateverChangesIsSeenByTheVeryNextQuery()
    {
        string At(float x, float y) => Names(Physics.AtPoint(new Vector2(x, y), All));

        wall.Position = new Vector2(20f, 0f);
        Assert.That((At(5f, 0f), At(20f, 0f)), Is.EqualTo(("", "wall")), "moved");
        // Leaves a single block from y = 3 to 5, so the place (20,0) inside the wall becomes
        // empty.
        Build(4f);
        Assert.That((At(20f, 0f), At(20f, 4f)), Is.EqualTo(("", "wall")), "rebuilt");
        // A quarter turn takes the block's centre from (0,4) to (-4,0) in the wall's space, which
        // is (16,0) in the world.
        wall.Angle = 90f;
        Assert.That((At(20f, 4f), At(16f, 0f)), Is.EqualTo(("", "wall")), "turned");
        wall.Layer = 9;
        Assert.That(Physics.AtPoint(new Vector2(16f, 0f), 1 << 9).Any, Is.True, "on another layer");
        // The point (2.5,0) lies outside the zone, which ends at x = 2, so only the grown ball can
        // hold it.
        ball.Get<CircleCollider>()!.Radius = 3f;
        Assert.That(At(2.5f, 0f), Is.EqualTo("ball"), "grown");
        ball.Active = false;
        ghost.Get<Body>()!.Simulated = true;
        Assert.That(At(0f, 0f), Is.EqualTo("zone ghost"), "switched");
    }

    [Test]
    public void FindsTheSameAsASlowSearchHoweverThingsMove()
    {
        RandomGenerator.Seed(1); // of other numbers one in some thousands lets a line graze a ball, where both may be right
        var balls = new List<CircleCollider>();
        for (int i = 0; i < 200; i++)
        {
            var thing = Make("ball", default, new CircleCollider { Radius = RandomGenerator.Range(0.1f, 2f) });
            // The balls alternate between layers 20 and 21. The mask 3 << 20 has just these two
            // bits, which keeps the things from BuildWorld out of the answers.
            thing.Layer = 20 + i % 2;
            balls.Add(thing.Get<CircleCollider>()!);
        }

        for (int round = 0; round < 100; round++)
        {
            // Moves one third of the balls in each round and leaves the others where they are, so
            // moved and unmoved ones are searched together. Each ball has its turn again three
            // rounds later.
            for (int i = round % 3; i < balls.Count; i += 3)
            {
                balls[i].Object.Position = new Vector2(RandomGenerator.Range(-30f, 30f), RandomGenerator.Range(-10f, 10f));
                // Switches some of the moved balls off. At its next turn such a ball is on again,
                // because the round has grown by 3, which cannot give the same remainder by 7.
                balls[i].Object.Active = i % 7 != round % 7;
            }

            // The ends are 20 apart in y, so the line has a length and can be normalized.
            var (from, to) = (new Vector2(RandomGenerator.Range(-30f, 30f), -10f), new Vector2(RandomGenerator.Range(-30f, 30f), 10f));
            var way = Vector2.Normalize(to - from);
            // Two circles overlap when their centres are no further apart than the sum of the
            // radii. FindAll keeps the order of the list, which is the order of making.
            var near = balls.FindAll(ball => ball.IsRunning && Vector2.Distance(ball.Object.Position, from) <= ball.Radius + 4f);
            var crossed = balls.FindAll(ball => ball.IsRunning && Vector2.Distance(ball.Object.Position, Nearest(ball.Object.Position)) <= ball.Radius);
            // Projects the place onto the line and clamps it to the two ends. As the direction has
            // length 1, the dot product is directly the distance from the start.
            Vector2 Nearest(Vector2 place) => from + way * Math.Clamp(Vector2.Dot(place - from, way), 0f, Vector2.Distance(from, to));

            var found = new List<Collider>();
            Physics.InCircle(from, 4f, 3 << 20).Into(found);
            // Compares the order as well: both lists run from the oldest to the youngest.
            Assert.That(found, Is.EqualTo(near));
            var hits = new List<Hit>();
            Physics.LineCast(from, to, 3 << 20).Into(hits);
            // Here the order is left out, since the plain search goes by age and the cast by
            // distance; the next assertion checks the order by distance.
            Assert.That(hits.ConvertAll(static hit => hit.Collider), Is.EquivalentTo(crossed));
            Assert.That(hits, Is.Ordered.By(nameof(Hit.Distance)));
        }
    }

    /// <summary>
    /// Unlike the test before, the balls move only at the start of a round, and then a thousand
    /// small queries fall into the same area. Answers kept from an earlier query must still be
    /// right for the next one, and must be dropped when the next round moves the balls.
    /// </summary>
    [Test]
    public void WhatIsKnownOfAPlaceHoldsUntilSomethingMoves()
    {
        RandomGenerator.Seed(1);
        var balls = new List<CircleCollider>();
        for (int i = 0; i < 100; i++)
            balls.Add(Make("ball", default, new CircleCollider { Radius = RandomGenerator.Range(0.1f, 1f) }).Get<CircleCollider>()!);
        for (int round = 0; round < 3; round++)
        {
            foreach (var one in balls)
                (one.Object.Position, one.Object.Layer) = (new Vector2(RandomGenerator.Range(-40f, 40f), RandomGenerator.Range(-5f, 5f)), 20);
            for (int i = 0; i < 1000; i++) // most of them in a place that it knows
            {
                var from = new Vector2(RandomGenerator.Range(-40f, 40f), RandomGenerator.Range(-5f, 5f));
                var way = new Vector2(RandomGenerator.Range(-1.5f, 1.5f), RandomGenerator.Range(-1.5f, 1.5f));
                var found = new List<Collider>();
                Physics.InCircle(from, 0.9f, 1 << 20).Into(found);
                Assert.That(found, Is.EqualTo(balls.FindAll(ball => Vector2.Distance(ball.Object.Position, from) <= ball.Radius + 0.9f)));
                bool isInWay = balls.Exists(ball =>
                {
                    // The way is not normalized here, so dividing by its squared length gives the
                    // fraction of the way, clamped to 0 at the start and 1 at the end.
                    float along = Math.Clamp(Vector2.Dot(ball.Object.Position - from, way) / way.LengthSquared(), 0f, 1f);
                    return Vector2.Distance(ball.Object.Position, from + way * along) <= ball.Radius;
                });
                Assert.That(Physics.LineCast(from, from + way, 1 << 20).Any, Is.EqualTo(isInWay));
            }
        }
    }

    /// <summary>
    /// The shield's triangle has its right angle at (-19,0) and reaches 2 to the right and up, so
    /// it holds the east point. With the hero mirrored at x = -20 the right angle lies at (-21,0)
    /// and the triangle reaches left, over the west point. Mirroring also reverses the direction in
    /// which the corners run round the shape.
    /// </summary>
    [Test]
    public void AMirroredParentMirrorsColliders()
    {
        var hero = Make("hero", new Vector2(-20f, 0f));
        var shield = new SceneObject("shield", hero) { LocalPosition = new Vector2(1f, 0f) };
        shield.Add(new PolygonCollider { Corners = [default, new Vector2(2f, 0f), new Vector2(0f, 2f)] });
        var (east, west) = (new Vector2(-18.5f, 0.5f), new Vector2(-21.5f, 0.5f));

        Assert.That((Physics.AtPoint(east, All).Any, Physics.AtPoint(west, All).Any), Is.EqualTo((true, false)));
        hero.LocalScale = new Vector2(-1f, 1f);
        Assert.That((Physics.AtPoint(east, All).Any, Physics.AtPoint(west, All).Any), Is.EqualTo((false, true)));
    }

    /// <summary>
    /// Asks a second query while the first is still being walked; if the two shared their results,
    /// the outer walk would lose its place.
    /// </summary>
    [Test]
    public void AQueryInsideAWalkDisturbsNothing()
    {
        var seen = new List<string>();
        foreach (var collider in Physics.InCircle(default, 9f, All))
        {
            seen.Add(collider.Object.Name);
            Assert.That(Names(Physics.AtPoint(new Vector2(5f, 0f), All)), Is.EqualTo("wall"));
            // The wall is the oldest and comes first, so the ball is destroyed before the walk
            // reaches it and must be skipped, while the zone behind it is still found.
            if (collider.Object == wall)
                ball.Destroy();
        }

        Assert.That(seen, Is.EqualTo(new[] { "wall", "zone" }), "the ball was destroyed on the way");
    }
}
