/*
 * Checks drawing order, visibility events, bounds and the camera's pixel mapping without a
 * graphics card. Sprites carry a number in the red of their tint; a painter that only notes these
 * numbers receives what the stage draws, and the tests compare its list with the expected order.
 * Drawn runs one frame before it draws, so a change made in a test is looked at with the next
 * call. The camera is made anew before each test, at the origin, and its size of 10 sets the scale
 * for the distances used here.
 */
using System.Runtime.CompilerServices;

namespace Cindervale.Tests;

/// <summary>Who is drawn, in which order, and who counts as seen.</summary>
public sealed class StageTests : EngineTest
{
    private static readonly SortingLayer back = new(1, "back");
    private static readonly SortingLayer front = new(2, "front");
    /// <summary>
    /// One unit wide and high in the world at scale 1; the tests on view and bounds count on it.
    /// </summary>
    private static readonly Picture square = new("square", Texture.White, new Vector2(100f));

    private Camera camera = null!;

    [SetUp]
    public void LookAtTheWorld() => camera = Camera.Main = new SceneObject("camera").Add(new Camera { Size = 10f });

    /// <summary>The red of each sprite is its name.</summary>
    private static Sprite Show(int name, SceneObject? parent = null, SortingLayer? layer = null, int order = 0) =>
        new SceneObject($"sprite {name}", parent)
            .Add(new Sprite { Picture = square, SortingLayer = layer ?? back, SortingOrder = order, Tint = new Color(name / 255f, 0f, 0f) });

    /// <summary>Takes down what reaches the graphics card.</summary>
    private sealed class Witness : IPainter
    {
        public readonly List<int> Order = [];

        public void Draw(QuadBatch batch, in Matrix3x2 toView)
        {
            // A sprite arrives as four vertices of one colour, so the first of each four is
            // enough. The lowest byte is red: a tint of 110 / 255 comes back as 110, and numbers
            // above 255 would not survive.
            for (int i = 0; i < batch.Vertices.Length; i += 4)
                Order.Add((int)(batch.Vertices[i].Color & 0xff));
        }

        public void Write(Texture texture, int level, int x, int y, int width, int height, ReadOnlySpan<uint> pixels) { }
        public void Free(Texture texture) { }
        public void Begin(RenderTexture? target, Color? background) { }
        public void ApplyScreenEffects() { }
        public void Show() { }
        public void CopyFrame(RenderTexture into) { }
        public bool Read(RenderTexture texture, Span<uint> pixels) => false;
    }

    private static List<int> Drawn()
    {
        Loop.RunFrame(1 / 60f);
        // A new witness for each call, or the numbers of earlier drawings would pile up in the
        // list.
        var witness = new Witness();
        Stage.Draw(witness);
        return witness.Order;
    }

    /// <summary>
    /// Made out of turn, so that neither age nor order alone gives the result: 5 is the oldest but
    /// waits for the whole back layer, and 3 with order 0 stands between 2 with -1 and 4 with 1.
    /// Only 5 and 6 tie, and there the older goes first.
    /// </summary>
    [Test]
    public void LayerThenOrderThenAge()
    {
        Show(5, layer: front);
        Show(3);
        Show(4, order: 1);
        Show(6, layer: front);
        Show(1, order: -32768);
        Show(2, order: -1);
        Assert.That(Drawn(), Is.EqualTo(new[] { 1, 2, 3, 4, 5, 6 }));
    }

    [Test]
    public void NobodyPaintsBehindACover()
    {
        Show(1);
        camera.IsCovered = true;
        Assert.That(Drawn(), Is.Empty);
        // Lifting the cover shows that the sprite was only held back, not dropped.
        camera.IsCovered = false;
        Assert.That(Drawn(), Is.EqualTo(new[] { 1 }));
    }

    [Test]
    public void AGroupIsOnePieceInEachLayer()
    {
        SceneObject Figure(int first)
        {
            var figure = new SceneObject("figure");
            figure.Add<SortGroup>();
            // Made first, this part becomes Child(0), which leaves its figure further down. Its
            // order of 5 counts only inside the group.
            Show(first + 1, figure, order: 5);
            Show(first, figure);
            Show(first + 100, figure, layer: front);
            return figure;
        }

        var older = Figure(10);
        var newer = Figure(20);
        // Without groups the order of 5 would put 11 after 20. Groups of equal order go by age, on
        // both layers.
        Assert.That(Drawn(), Is.EqualTo(new[] { 10, 11, 20, 21, 110, 120 }));

        older.Get<SortGroup>()!.SortingOrder = 1;
        Assert.That(Drawn(), Is.EqualTo(new[] { 20, 21, 10, 11, 120, 110 }), "after the group got another order");

        // Now 10, 11 and 110 stand for themselves and the group's order of 1 no longer counts,
        // while 21 takes its own order of 5 out of the newer figure. Orders 0, 0, 5, 5 give 10,
        // 20, 11, 21.
        older.Get<SortGroup>()!.Enabled = false;
        newer.Child(0).SetParent(null);
        Assert.That(Drawn(), Is.EqualTo(new[] { 10, 20, 11, 21, 110, 120 }), "after one group ended and a part left the other");
    }

    [Test]
    public void WhoChangesGoesAndComesFindsItsPlace()
    {
        RandomGenerator.Seed(1);
        // The number of a sprite is its index, which is why IndexOf below gives what the witness
        // notes.
        var sprites = Enumerable.Range(0, 60).Select(i => Show(i)).ToList();
        for (int round = 0; round < 40; round++)
        {
            for (int i = 0; i < 5; i++)
            {
                var sprite = sprites[RandomGenerator.Range(0, sprites.Count)];
                // Orders from -3 to 3 for sixty sprites make many ties, so age has to decide
                // often.
                sprite.SortingOrder = RandomGenerator.Range(-3, 4);
                if (RandomGenerator.Range(0, 3) == 0)
                    sprite.Object.Active = !sprite.Object.Active;
            }

            // OrderBy is stable: sprites of equal order stay as they were made, so one that was
            // switched off and on must return to its old place and not to the end. The query runs
            // only when the assertion reads it, after Drawn.
            var expected = sprites.Where(static sprite => sprite.IsRunning).OrderBy(static sprite => sprite.SortingOrder)
                .Select(sprite => sprites.IndexOf(sprite));
            Assert.That(Drawn(), Is.EqualTo(expected));
        }
    }

    private sealed class Observer : Component
    {
        /// <summary>
        /// One sign for each call, so a call too many shows as well as a missing one.
        /// </summary>
        public string told = "";
        public override void OnBecameVisible() => told += "+";
        public override void OnBecameInvisible() => told += "-";
    }

    [Test]
    public void SeenIsWhatSomeCameraDrawsAndHasInView()
    {
        var sprite = Show(1);
        var observer = sprite.Object.Add<Observer>();
        // The text expected is the whole history since the start, and its last sign must agree
        // with IsVisible.
        void Expect(string told, string why)
        {
            Drawn();
            Assert.That((observer.told, sprite.IsVisible), Is.EqualTo((told, told.EndsWith('+'))), why);
        }

        Expect("+", "in view");
        sprite.Object.Position = new Vector2(18.2f, 0f);
        Expect("+", "still inside with its left edge"); // 10 * 16 / 9 + 0.5 = 18.28
        // The left edge is at 17.9 now, beyond the 17.78 that the camera reaches.
        sprite.Object.Position = new Vector2(18.4f, 0f);
        Expect("+-", "gone to the right");
        // Turned by a quarter, the camera sees 10 units to each side in x and 17.78 in y; the
        // sprite is 0.4 from its middle.
        camera.Object.Angle = 90f;
        camera.Object.Position = new Vector2(18f, 0f);
        Expect("+-+", "the camera followed");
        camera.LayerMask = ~(1u << 5);
        sprite.Object.Layer = 5;
        Expect("+-+-", "on a layer that nobody draws");
        sprite.Object.Layer = 0;
        Expect("+-+-+", "back again");
        sprite.Picture = null;
        Expect("+-+-+-", "without a picture");
        sprite.Picture = square;
        Drawn();
        // Nothing is drawn after this, so the last minus has to come from the switching off
        // itself.
        sprite.Object.Active = false;
        Assert.That((observer.told, sprite.IsVisible), Is.EqualTo(("+-+-+-+-", false)), "at once when it is switched off");
    }

    /// <summary>What is kept for the next one, a weapon for instance, keeps nobody in memory who had it before.</summary>
    [Test]
    public void AFigureIsForgottenWithWhoeverCarriedIt()
    {
        var shelf = new SceneObject("shelf") { Active = false };
        var weapon = Show(1).Object;
        // What is watched here is the SortGroup, not the scene object that carried it.
        var owner = LendToSomebody(weapon);
        weapon.SetParent(shelf);
        Step();
        GC.Collect();
        Assert.That(owner.IsAlive, Is.False);

        [MethodImpl(MethodImplOptions.NoInlining)] // or his last place on the stack would keep him
        static WeakReference LendToSomebody(SceneObject weapon)
        {
            var owner = new SceneObject("owner");
            var figure = owner.Add(new SortGroup());
            weapon.SetParent(owner);
            // Switched off before it leaves, the sprite is not running when it loses its group; a
            // reference kept from then on would hold the group in memory.
            weapon.Active = false;
            weapon.SetParent(null);
            owner.Destroy();
            return new WeakReference(figure);
        }
    }

    [Test]
    public void MirroredAndTurnedParentsMoveTheBounds()
    {
        var parent = new SceneObject("parent") { Position = new Vector2(5f, 0f), LocalScale = new Vector2(-2f, 1f) };
        var sprite = Show(1, parent);
        sprite.Object.LocalPosition = new Vector2(1f, 0f);
        // The child lies at 5 + 1 * -2 = 3 and is 2 wide, from 2 to 4. The smaller corner must
        // stay first although the scale is negative.
        Assert.That(sprite.WorldBounds, Is.EqualTo(new Box(new Vector2(2f, -0.5f), new Vector2(4f, 0.5f))));

        // A quarter turn takes the offset (-2, 0) to (0, -2) and swaps width and height. Turning
        // brings rounding, hence a small distance instead of equality.
        parent.Angle = 90f;
        var bounds = sprite.WorldBounds;
        Assert.That(Vector2.Distance(bounds.Centre, new Vector2(5f, -2f)) + Vector2.Distance(bounds.Size, new Vector2(1f, 2f)), Is.LessThan(1e-5f));
    }

    // The screen is 1920 by 1080 pixels; half of its height is 10 units.
    [TestCase(0f, 0f, 0f, 960f, 540f)]
    [TestCase(0f, 0f, 10f, 960f, 1080f)]
    [TestCase(0f, 5f, 0f, 1230f, 540f)]
    [TestCase(90f, 0f, 10f, 1500f, 540f)]
    public void WorldAndPixels(float cameraAngle, float x, float y, float pixelX, float pixelY)
    {
        // 540 pixels for 10 units make 54 for each, so 5 to the right gives 960 + 270 = 1230, and
        // pixel y grows upwards. For a camera turned by 90 degrees, what is above lies to its
        // right: 960 + 540 = 1500. Away from the origin, the camera's own place must be taken off
        // as well.
        camera.Object.Position = new Vector2(100f, -50f);
        camera.Object.Angle = cameraAngle;
        var point = new Vector2(100f + x, -50f + y);
        var pixel = camera.ToPixel(point);
        Assert.That(Vector2.Distance(pixel, new Vector2(pixelX, pixelY)), Is.LessThan(0.01f));
        Assert.That(Vector2.Distance(camera.ToWorld(pixel), point), Is.LessThan(0.001f));
    }
}
