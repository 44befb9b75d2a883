/*
 * Checks what a copy of an object tree takes over, what it leaves behind and where it stands. Part
 * offers one field for each case: plain values, references, arrays, lists, a dictionary and
 * private fields with and without an attribute. The first test fills them on a template, copies it
 * and compares both sides; the second gives the copy a place, an angle and a parent. The scene is
 * static and shared by the tests, so it is reset before each one.
 */
namespace Cindervale.Tests;

public sealed class CopyTests
{
    [SetUp]
    public void SetUp()
    {
        Scene.Reset();
        // Meant to let a fault inside a component reach the test and fail it, instead of ending in
        // the log.
        Scene.LetExceptionsThrough = true;
    }

    private sealed class Part : Component
    {
        public int number;
        public string text = "";
        public Vector2 place;
        public Curve? curve;
        public Part? friend;
        public SceneObject? thing;
        public Part?[] friends = [];
        public List<SceneObject?> things = [];
        public List<int> numbers = [];
        /// <summary>
        /// Readonly does not keep a list out: the copy has its own list with the same entries, and
        /// references into the tree are redirected.
        /// </summary>
        public readonly List<Part?> kept = [];
        /// <summary>
        /// Although public, a dictionary is not taken over; the copy starts with an empty one.
        /// </summary>
        public Dictionary<int, int> table = [];
        /// <summary>
        /// The attribute keeps a public field out of the copy: the template has 5, the copy 0.
        /// </summary>
        [Own] public int uses;
        /// <summary>
        /// The attribute brings a private field in, while the one below without it stays behind.
        /// </summary>
        [Copied] private float hidden;
        private float secret;

        /// <summary>
        /// Gives both private fields the same value, so a difference in the copy can come only from
        /// the attribute.
        /// </summary>
        public void Hide(float value) => (hidden, secret) = (value, value);
        public (float, float) Hidden => (hidden, secret);
    }

    [Test]
    public void ACopyTakesOverWhatWasAuthoredAndNothingOfWhatHappened()
    {
        // Stands outside the template's tree, so references to it must still lead to this same
        // part after copying.
        var outside = new SceneObject("outside").Add(new Part());
        var gone = new SceneObject("gone");
        var template = new SceneObject("template", active: false) { Tag = "Tagged", Layer = 9, LocalPosition = new(3, 4) };
        var child = new SceneObject("child", template, active: false) { LocalAngle = 30, LocalScale = new(-1, 1) };
        var inner = child.Add(new Part { Enabled = false });
        var part = template.Add(new Part
        {
            number = 7,
            text = "seven",
            place = new(1, 2),
            curve = Curve.Eased,
            friend = inner,
            thing = gone,
            friends = [outside, inner, null],
            things = [child, outside.Object, gone],
            numbers = [1, 2],
            uses = 5,
        });
        part.kept.AddRange([inner, outside]);
        part.table[1] = 1;
        part.Hide(3);
        // Destroyed only after the template refers to it, so the copy meets references to
        // something that no longer exists.
        gone.Destroy();

        // Called on a component, but the whole object with its child is copied; what comes back is
        // the matching component on the new object.
        var copy = part.Copy();
        // Changes the copy's list only; if both shared one list, the check of the template's
        // numbers would show the 3.
        copy.numbers.Add(3);

        Assert.Multiple(() =>
        {
            var copiedChild = copy.Object.Child(0);
            Assert.That(copy.Object.Active, Is.False);
            Assert.That(
                (copy.Object.Name, copy.Object.Tag, copy.Object.Layer, copy.Object.LocalPosition), Is.EqualTo(("template", "Tagged", 9, new Vector2(3, 4))));
            Assert.That((copiedChild.Active, copiedChild.LocalAngle, copiedChild.LocalScale), Is.EqualTo((false, 30f, new Vector2(-1, 1))));
            Assert.That((copy.number, copy.text, copy.place, copy.curve, copy.uses), Is.EqualTo((7, "seven", new Vector2(1, 2), Curve.Eased, 0)));
            // A reference to something within the tree leads to its counterpart in the copy, not
            // back to the template.
            Assert.That(copy.friend, Is.SameAs(copiedChild.Get<Part>()).And.Not.SameAs(inner));
            Assert.That(copy.friend!.Enabled, Is.False);
            Assert.That(copy.thing, Is.Null, "it was destroyed");
            // All three cases in one array: outside stays, inner is replaced by its counterpart,
            // and null stays null.
            Assert.That(copy.friends, Is.EqualTo(new[] { outside, copy.friend, null }));
            Assert.That(copy.kept, Is.EqualTo(new[] { copy.friend, outside }));
            // The destroyed entry becomes null but keeps its place, so the positions in the list
            // do not shift.
            Assert.That(copy.things, Is.EqualTo(new[] { copiedChild, outside.Object, null }));
            Assert.That(part.numbers, Is.EqualTo(new[] { 1, 2 }), "lists are the copy's own");
            Assert.That(copy.table, Is.Empty);
            Assert.That(copy.Hidden, Is.EqualTo((3f, 0f)));
        });
    }

    /// <summary>
    /// The room is turned, mirrored and scaled. A place and angle given to Copy count in the world,
    /// so the copy stands at (1,2) with 45 degrees in spite of its parent. Copying with only a
    /// parent keeps the local position (5,5) instead.
    /// </summary>
    [Test]
    public void ACopyStandsWhereItIsTold()
    {
        var room = new SceneObject("room") { Position = new(10, 0), Angle = 90, LocalScale = new(-2, 2) };
        var template = new SceneObject("template", active: false) { LocalPosition = new(5, 5) };

        var copy = template.Copy(new Vector2(1, 2), 45, room);
        Assert.That(Vector2.Distance(copy.Position, new(1, 2)), Is.LessThan(1e-4f));
        Assert.That(copy.Angle, Is.EqualTo(45).Within(1e-3));
        Assert.That(template.Copy(room).LocalPosition, Is.EqualTo(new Vector2(5, 5)));
    }
}
