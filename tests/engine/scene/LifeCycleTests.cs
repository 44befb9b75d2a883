/*
 * Checks when components are created, enabled, called in a frame and destroyed, and in which
 * order. Each Teller writes its callbacks into one static list, and a Doer runs an action in the
 * middle of the frame pass. The tests build a few objects, run single frames with Loop.RunFrame
 * and mostly compare the whole list, so a missing, extra or misplaced call fails them. Objects are
 * called in the order of making unless a table says otherwise, so the order of the lines in a test
 * matters.
 */
namespace Cindervale.Tests;

public sealed class LifeCycleTests
{
    /// <summary>
    /// Static, so that the nested components can write to it without a reference; SetUp has to
    /// empty it, or notes of the previous test would remain.
    /// </summary>
    private static readonly List<string> told = [];

    [SetUp]
    public void SetUp()
    {
        Scene.Reset();
        Scene.LetExceptionsThrough = true;
        told.Clear();
    }

    private class Teller : Component
    {
        public string name = "";

        /// <summary>
        /// Needed by the derived classes below, which set their name in an initializer.
        /// </summary>
        public Teller() { }
        public Teller(string name) => this.name = name;

        public override void OnCreated() => told.Add($"{name} created");
        public override void OnEnabled() => told.Add($"{name} enabled");
        public override void OnDisabled() => told.Add($"{name} disabled");
        public override void OnDestroyed() => told.Add($"{name} destroyed");
        public override void FirstFrame() => told.Add($"{name} first");
        public override void Frame() => told.Add($"{name} frame");
        public override void Late() => told.Add($"{name} late");
    }

    /// <summary>Does something in its frame step.</summary>
    private sealed class Doer(Callback act) : Component
    {
        /// <summary>
        /// Runs again in each frame, so an action must bear repetition; the one in the pass test
        /// uses ??= to make its object just once.
        /// </summary>
        public override void Frame() => act();
    }

    /// <summary>
    /// Nothing is told while the top is inactive. Switching it on first creates each component of
    /// the tree and only then enables them, so an OnEnabled can rely on its neighbours being
    /// created. The disabled one is created but not enabled.
    /// </summary>
    [Test]
    public void AWholeTreeIsCreatedBeforeAnythingRuns()
    {
        var top = new SceneObject("top", active: false);
        top.Add(new Teller("top"));
        var child = new SceneObject("child", top);
        child.Add(new Teller("off") { Enabled = false });
        child.Add(new Teller("child"));
        Assert.That(told, Is.Empty);

        top.Active = true;
        Assert.That(told, Is.EqualTo(new[] { "top created", "off created", "child created", "top enabled", "child enabled" }));
    }

    /// <summary>Is needed only once.</summary>
    private sealed class Fleeting : Component
    {
        public override void OnEnabled() => Destroy();
    }

    /// <summary>
    /// The first component destroys itself in OnEnabled, while its object is still waking the rest.
    /// The one behind it must neither be skipped nor called twice.
    /// </summary>
    [Test]
    public void WhoGoesWhileTheOthersWakeHoldsNobodyUp()
    {
        var thing = new SceneObject("thing", active: false);
        thing.Add(new Fleeting());
        thing.Add(new Teller("next"));

        thing.Active = true;
        Assert.That(told, Is.EqualTo(new[] { "next created", "next enabled" }));
    }

    /// <summary>
    /// The maker comes first, so its child is born before the old one has had its frame call. The
    /// newcomer misses the running frame pass, and its FirstFrame comes just before its first Late.
    /// From the next frame on it takes part in both passes.
    /// </summary>
    [Test]
    public void WhoStartsInAPassJoinsOnlyTheLaterOnes()
    {
        Teller? born = null;
        new SceneObject("maker").Add(new Doer(() => born ??= new SceneObject("late").Add(new Teller("born"))));
        new SceneObject("restarted").Add(new Teller("old"));

        Loop.RunFrame(1 / 60f);
        Assert.That(told, Is.EqualTo(
            new[] { "old created", "old enabled", "born created", "born enabled", "old first", "old frame", "old late", "born first", "born late" }));

        told.Clear();
        Loop.RunFrame(1 / 60f);
        Assert.That(told, Is.EqualTo(new[] { "old frame", "born frame", "old late", "born late" }));
    }

    /// <summary>
    /// The switch is made first and so acts before the two others are called. The victim gets no
    /// call after that, not even FirstFrame. Going off and on again counts as a new start: the
    /// flickering one misses this frame pass and joins at the late one.
    /// </summary>
    [Test]
    public void WhoIsSwitchedOffInAPassIsNotCalledAnyMore()
    {
        // Declared ahead because the action captures them; they are filled before the frame runs
        // it.
        SceneObject? victim = null;
        SceneObject? flickering = null;
        new SceneObject("switch").Add(new Doer(() =>
        {
            victim!.Active = false;
            flickering!.Active = false;
            flickering.Active = true;
        }));
        victim = new SceneObject("victim");
        victim.Add(new Teller("victim"));
        flickering = new SceneObject("flickering");
        flickering.Add(new Teller("flickering"));
        told.Clear();

        Loop.RunFrame(1 / 60f);
        Assert.That(told, Is.EqualTo(new[] { "victim disabled", "flickering disabled", "flickering enabled", "flickering first", "flickering late" }));
    }

    /// <summary>
    /// The hunter is made last, so the teller has its frame call before it is destroyed, and no
    /// late call follows. The one called never was inactive all along and so was not created; it
    /// ends without a word.
    /// </summary>
    [Test]
    public void DestroyedThingsAreGoneAtOnceAndEndWithTheFrame()
    {
        var parent = new SceneObject("parent");
        var thing = new SceneObject("thing", parent) { Tag = "Prey" };
        var teller = thing.Add(new Teller("teller"));
        var never = new SceneObject("never", thing, active: false).Add(new Teller("never"));
        new SceneObject("hunter").Add(new Doer(() => Scene.FindByTag("Prey")?.Destroy()));
        told.Clear();

        Loop.RunFrame(1 / 60f);
        Assert.Multiple(() =>
        {
            Assert.That(told, Is.EqualTo(new[] { "teller first", "teller frame", "teller disabled", "teller destroyed" }));
            Assert.That(teller.Exists(), Is.False);
            Assert.That(never.Exists(), Is.False);
            Assert.That(parent.ChildCount, Is.Zero);
            Assert.That(thing.Name, Is.EqualTo("thing"), "fields stay readable");
        });
    }

    [Test]
    public void OneFaultStopsNobodyElse()
    {
        // With this off, an exception in a component must be logged, naming the component's type
        // and its object, and the frame goes on with the next one.
        Scene.LetExceptionsThrough = false;
        var faults = new List<LogMessage>();
        Log.Written += faults.Add;
        new SceneObject("bad").Add(new Doer(() => throw new InvalidOperationException("ouch")));
        new SceneObject("good").Add(new Teller("good"));

        Loop.RunFrame(1 / 60f);
        // Log is static, so the handler has to go. Removing it works because two delegates for the
        // same method of the same list are equal.
        Log.Written -= faults.Add;
        Assert.That(told, Does.Contain("good frame"));
        Assert.That(faults.Single().Text, Does.Contain("ouch").And.Contain("Doer of bad"));
    }

    /// <summary>
    /// A and B behave alike and differ only in type, which is what the order table goes by.
    /// </summary>
    private sealed class A : Teller { }
    private sealed class B : Teller { }

    /// <summary>
    /// As the result shows, the rows 20 and 200 place B before and A after the unlisted type in the
    /// frame pass, and 310 and 340 place A before and B after it in the late pass. Components of
    /// the same type keep the order in which they were added.
    /// </summary>
    [Test]
    public void TheTableDecidesWhoActsFirst()
    {
        Scene.Order = new FrameOrder(
            new FrameOrderRow(20, typeof(B)),
            new FrameOrderRow(200, typeof(A)),
            new FrameOrderRow(310, typeof(A)),
            new FrameOrderRow(340, typeof(B)));
        var thing = new SceneObject("thing");
        thing.Add(new A { name = "a1" });
        thing.Add(new Teller("other"));
        thing.Add(new B { name = "b" });
        thing.Add(new A { name = "a2" });
        Loop.RunFrame(1 / 60f);
        // The first frame serves only to get creation and FirstFrame out of the way.
        told.Clear();

        Loop.RunFrame(1 / 60f);
        Assert.That(told, Is.EqualTo(new[] { "b frame", "other frame", "a1 frame", "a2 frame", "a1 late", "a2 late", "other late", "b late" }));
    }
}
