/*
 * Checks what components are told about touches and triggers, and whether bodies then rest, fall
 * or pass through. A Listener on a ball writes down the name of what it met; MakeBall and
 * MakeFloor build the scene, and Step or Run lets time pass before a test reads the notes or the
 * ball's height. The floor's top is at y = 0, so a ball lying on it has its centre at 0.5. A
 * height far below zero means that nothing held it.
 */
namespace Cindervale.Tests;

public sealed class TouchTests : EngineTest
{
    /// <summary>Writes down what it is told, and may do something about it.</summary>
    private sealed class Listener : Component
    {
        public readonly List<string> Told = [];
        public int Lasted;
        /// <summary>
        /// Runs inside the callback itself, so whatever it destroys or makes happens in the middle
        /// of a physics step.
        /// </summary>
        public Action<Contact>? React;

        public override void OnTouchBegan(in Contact contact) => Hear("touch", contact);

        public override void OnTriggerBegan(in Contact contact) => Hear("trigger", contact);

        public override void OnTouchLasts(in Contact contact) => Lasted++;

        private void Hear(string what, in Contact contact)
        {
            // Both kinds of begin must arrive during a fixed step, not during the frame.
            Assert.That(Clock.IsFixed, Is.True);
            // Written before React runs, so the note is there even if the reaction destroys this
            // object.
            Told.Add($"{what} {contact.Other.Object.Name}");
            React?.Invoke(contact);
        }
    }

    /// <summary>
    /// Returns the listener and not the object, since tests read its notes; they reach the object
    /// through it.
    /// </summary>
    private static Listener MakeBall(Vector2 at, string name = "ball")
    {
        var ball = Make(name, at, new Body(), new CircleCollider(), new Listener());
        return ball.Get<Listener>()!;
    }

    private static Collider MakeFloor(string name = "floor")
    {
        // The centre is half the height below zero, which puts the upper face at y = 0.
        var floor = Make(name, new Vector2(0f, -0.5f), new BoxCollider { Size = new Vector2(40f, 1f) });
        return floor.Get<Collider>()!;
    }

    /// <summary>
    /// The ball starts just touching the floor. One begin must be noted even after seconds of rest,
    /// while the lasting touch is still told in each step: 10 frames of two steps give 20 calls.
    /// </summary>
    [Test]
    public void TellsOnceOfTheBeginAndInEveryStepWhileItLasts()
    {
        MakeFloor();
        var ball = MakeBall(new Vector2(0f, 0.5f));
        Run(seconds: 3f); // long asleep
        Assert.That(ball.Told, Is.EqualTo(new[] { "touch floor" }));
        int before = ball.Lasted;
        Step(10);
        Assert.That(ball.Lasted - before, Is.EqualTo(20), "two steps in each frame");
    }

    [Test]
    public void TriggersTellWhoeverIsPutIntoThem()
    {
        Make("zone", default, new BoxCollider { IsTrigger = true, Size = new Vector2(3f) });
        var ball = MakeBall(new Vector2(9f, 0f));
        Step();
        Assert.That(ball.Told, Is.Empty);
        // Sets the ball into the zone without any movement through its edge; the begin must still
        // be told in the next frame.
        ball.Object.Position = default;
        Step();
        Assert.That(ball.Told, Is.EqualTo(new[] { "trigger zone" }));
    }

    /// <summary>
    /// The first ball's reaction removes the floor, then its own object, and makes and moves a new
    /// ball, all while the step is still handing out contacts. The second ball shows that the world
    /// goes on working.
    /// </summary>
    [Test]
    public void AnythingMayBeDestroyedInATouch()
    {
        var floor = MakeFloor();
        var first = MakeBall(new Vector2(0f, 0.6f), "first");
        var second = MakeBall(new Vector2(3f, 0.6f), "second");
        first.React = contact =>
        {
            contact.Other.Object.Destroy();
            first.Object.Destroy();
            MakeBall(new Vector2(6f, 5f), "third").Object.Position = new Vector2(6f, 4f);
        };
        Run(seconds: 1f);
        Assert.That(floor.Exists() || first.Exists(), Is.False);
        Assert.That(second.Object.Position.Y, Is.LessThan(-3f), "falls, since the floor is gone");
    }

    /// <summary>
    /// The pair is ignored while the shape is disabled, and a step passes before it is enabled, so
    /// the agreement has to outlive the time in which the shape takes no part.
    /// </summary>
    [Test]
    public void AnIgnoredPairHoldsWhileOneOfThemIsOff()
    {
        var floor = MakeFloor();
        var ball = MakeBall(new Vector2(0f, 2f));
        var shape = ball.Object.Get<Collider>()!;
        shape.Enabled = false;
        shape.Ignore(floor);
        Step();
        shape.Enabled = true;
        Run(seconds: 1f);
        Assert.That(ball.Object.Position.Y, Is.LessThan(-2f), "fell through");

        shape.ForgetPairs();
        ball.Object.Position = new Vector2(0f, 2f);
        // The ball has been falling for a second; without clearing its speed it would start again
        // with that fall instead of from rest.
        ball.Object.Get<Body>()!.Velocity = default;
        Run(seconds: 1f);
        Assert.That(ball.Object.Position.Y, Is.EqualTo(0.5f).Within(0.03f), "and lands again");

        // The ball now touches the floor, so ignoring has to end a contact that already exists,
        // not just prevent a new one.
        shape.Ignore(floor);
        Run(seconds: 1f);
        Assert.That(ball.Object.Position.Y, Is.LessThan(-2f), "also when it already lies there");
    }

    /// <summary>
    /// Push tells once and holds the ball at 0.5. Notice tells once but lets it through, and
    /// Nothing does neither. The -8.9 is the starting height 1 less a free fall of about 9.9 in one
    /// second.
    /// </summary>
    [TestCase(Meeting.Push, 1, 0.5f)]
    [TestCase(Meeting.Notice, 1, -8.9f)]
    [TestCase(Meeting.Nothing, 0, -8.9f)]
    public void LayersMeetAsTheGameWants(Meeting meeting, int told, float y)
    {
        MakeFloor().Object.Layer = 8;
        // Both arguments are masks: the first is the floor's layer 8, the second layer 0, on which
        // the ball lies without being told.
        Physics.SetMeetings(1 << 8, 1 << 0, meeting);
        var ball = MakeBall(new Vector2(0f, 1f));
        Run(seconds: 1f);
        Assert.That(ball.Told, Has.Count.EqualTo(told));
        Assert.That(ball.Object.Position.Y, Is.EqualTo(y).Within(0.1f));
    }

    [Test]
    public void MergedBlocksTouchAsOne()
    {
        var walls = new MergedBlocks();
        // Seven squares of side 2 form a floor from x = -7 to 7 with its top at y = 0. The block
        // added after them is a step from x = 1 to 3 on top of it.
        for (int x = -3; x <= 3; x++)
            walls.Add(Box.Around(new Vector2(x * 2f, -1f), new Vector2(2f)));
        walls.Add(Box.Around(new Vector2(2f, 1f), new Vector2(2f)));
        walls.Build();
        Make("room", default, walls);
        // Two rectangles must remain, floor and step. Otherwise the ball could not touch two parts
        // at once, and the single touch noted below would prove nothing.
        Assert.That(walls.Rectangles, Has.Count.EqualTo(2));

        var ball = MakeBall(new Vector2(0.5f, 0.55f)); // in the corner of floor and step
        Run(seconds: 1f);
        Assert.That(ball.Told, Is.EqualTo(new[] { "touch room" }));
    }
}
