/*
 * Lets small scenes run through the physics and compares where things end up with values worked
 * out by hand. Under default gravity a fall from rest covers 9.81 * t * t units, which is an
 * acceleration of 19.62. Boxes and circles without a given size are one unit wide, so on a floor
 * at 0 they rest at 0.5. Where a position is compared without a tolerance, the physics must not
 * have moved it at all.
 */
namespace Cindervale.Tests;

public sealed class BodyTests : EngineTest
{
    /// <summary>
    /// Here y is the height of the surface: the box is 1 thick and its centre lies half a unit
    /// lower. It reaches from -20 to 20 in x.
    /// </summary>
    private static SceneObject MakeFloor(float y = 0f) => Make("floor", new Vector2(0f, y - 0.5f), new BoxCollider { Size = new Vector2(40f, 1f) });

    [Test]
    public void FallsAndComesToRestWithNoSpeedAtAll()
    {
        MakeFloor();
        var ball = Make("ball", new Vector2(0f, 3f), new Body(), new CircleCollider());
        // Falling 2.5 units takes about half a second, and the rest is for settling. The speed
        // must then be exactly zero, not merely small.
        Run(seconds: 2f);
        Assert.That(ball.Position.Y, Is.EqualTo(0.5f).Within(0.02f));
        Assert.That(ball.Get<Body>()!.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void AThrowLandsOnItsTarget()
    {
        var (target, seconds) = (new Vector2(7f, 2.5f), 0.9f);
        var bomb = Make("bomb", default, new Body());
        // The first part makes up for the fall, the second reaches the height: 0.9 * 9.81 + 2.5 /
        // 0.9 = 11.61 upwards. After 0.9 seconds that is 11.61 * 0.9 - 9.81 * 0.81 = 2.5.
        bomb.Get<Body>()!.Velocity = new Vector2(target.X / seconds, seconds * 9.81f + target.Y / seconds);
        Run(seconds);
        Assert.That(Vector2.Distance(bomb.Position, target), Is.LessThan(0.15f));
    }

    [TestCase(0f, 2f, TestName = "ABoxSlidesOverTheSeamsOfSingleBlocks")]
    [TestCase(20f, 2f, TestName = "ABoxSlidesOverTheSeamsOfATiltedFloor")]
    public void SlidesOverSeams(float tilt, float block)
    {
        var room = Make("room");
        // The tops lie level at 0 in the room, and the row reaches from -21 to 39, so the box
        // doesn't run out of floor.
        for (int i = -10; i < 20; i++)
            new SceneObject("block", room) { LocalPosition = new Vector2(i * block, -1f) }.Add(new BoxCollider { Size = new Vector2(block) });
        room.LocalAngle = -tilt;
        var box = Make(
            "box", room.ToWorld(new Vector2(0f, 0.6f)), new Body { LocksRotation = true }, new BoxCollider { Material = new PhysicsMaterial(0f, 0f) });
        box.Angle = -tilt;
        // The box starts at 0 along this direction, so the dot product below is the way it has
        // covered.
        var along = Turn.Direction(-tilt);
        box.Get<Body>()!.Velocity = along * 8f;

        Run(seconds: 2f);
        // 8 units a second make 16 in two seconds, so hardly any speed may be lost where two
        // blocks meet. On the tilted floor gravity adds to it.
        Assert.That(Vector2.Dot(box.Position, along), Is.GreaterThan(15.9f), "got stuck on the way");
        // Measured in the room, where the floor is level whatever its tilt; a box that hopped at a
        // seam would be higher.
        Assert.That(room.ToLocal(box.Position).Y, Is.EqualTo(0.5f).Within(0.05f), "jumped");
    }

    [Test]
    public void ABoxRightBelowTheEndOfALongCeilingJustFalls()
    {
        var ceiling = new MergedBlocks();
        ceiling.Add(new Box(new Vector2(-1f, 3f), new Vector2(35f, 5f)));
        ceiling.Build();
        Make("ceiling", default, ceiling);
        // Its top is at 2.95, only 0.05 below the ceiling. Such closeness may not push it
        // sideways, so x has to stay exactly 5.
        var box = Make("box", new Vector2(5f, 2.45f), new Body(), new BoxCollider());
        Run(seconds: 0.5f);
        Assert.That(box.Position.X, Is.EqualTo(5f));
        Assert.That(box.Position.Y, Is.EqualTo(2.45f - 9.81f * 0.25f).Within(0.1f));
    }

    [Test]
    public void WalkingWritesXWhileGravityWorksOnY()
    {
        MakeFloor();
        var hero = Make("hero", new Vector2(-5f, 4f), new Body { LocksRotation = true }, new BoxCollider { Size = new Vector2(1f, 2f) });
        for (int i = 0; i < 90; i++)
        {
            // This writes the old y back too, and the body must keep its falling speed all the
            // same. Nor may the steps count as velocity, which is zero in the end.
            hero.Position += new Vector2(0.07f, 0f);
            Step();
        }

        Assert.That(hero.Position.X, Is.EqualTo(-5f + 90 * 0.07f).Within(0.001f));
        Assert.That(hero.Position.Y, Is.EqualTo(1f).Within(0.03f));
        Assert.That(hero.Get<Body>()!.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void LootFallsWhenItsShelfMovesAway()
    {
        MakeFloor();
        var shelf = Make("shelf", new Vector2(0f, 3f), new BoxCollider());
        var coin = Make("coin", new Vector2(0f, 4f), new Body(), new CircleCollider { Radius = 0.2f });
        Run(seconds: 2f);
        // The top of the shelf at 3.5 plus the radius of 0.2.
        Assert.That(coin.Position.Y, Is.EqualTo(3.7f).Within(0.02f));

        // The coin has been lying still for a while, and moving what carries it must set it going
        // again. The 3.5 units down take about 0.6 seconds.
        shelf.Position = new Vector2(5f, 3f);
        Run(seconds: 1f);
        Assert.That(coin.Position.Y, Is.EqualTo(0.2f).Within(0.02f));
    }

    [Test]
    public void ColliderOfAChildMovesAndMirrorsWithTheBody()
    {
        MakeFloor();
        Make("step", new Vector2(-1f, 0.5f), new BoxCollider()); // under the arm once the hero looks west
        // Switched on only when the child has its collider, so that the body starts with its
        // shape.
        var hero = new SceneObject("hero", parent: null, active: false) { LocalPosition = new Vector2(0f, 3f) };
        hero.Add(new Body { LocksRotation = true });
        var flipper = new SceneObject("flipper", hero);
        flipper.Add(new BoxCollider { Offset = new Vector2(1f, 0f) });
        hero.Active = true;

        Run(seconds: 1.5f);
        Assert.That(hero.Position.Y, Is.EqualTo(0.5f).Within(0.03f), "looking east");
        hero.Position = new Vector2(0f, 3f);
        // The mirror takes the arm from 1 to -1, above the step whose top is at 1, so it rests at
        // 1 + 0.5. The hero has no other collider that could carry him.
        flipper.LocalScale = new Vector2(-1f, 1f);
        Run(seconds: 1.5f);
        Assert.That(hero.Position.Y, Is.EqualTo(1.5f).Within(0.03f), "looking west");
    }

    [Test]
    public void AColliderStandsStillWithoutABodyAndFallsWithOne()
    {
        var crate = Make("crate", new Vector2(0f, 5f), new BoxCollider());
        var shape = crate.Get<Collider>()!;
        Run(seconds: 0.5f);
        Assert.That((crate.Position.Y, shape.Body), Is.EqualTo((5f, (Body?)null)));

        // Half a second of falling takes 2.45 units off the 5, which leaves 2.55.
        var body = crate.Add<Body>();
        Run(seconds: 0.5f);
        Assert.That(crate.Position.Y, Is.LessThan(3f));
        Assert.That(shape.Body, Is.SameAs(body));

        // Without its body the crate must stay where it is. The ball starts 2 above its centre and
        // comes to rest 1 above, half a unit for each of them.
        body.Destroy();
        float y = crate.Position.Y;
        var ball = Make("ball", new Vector2(0f, y + 2f), new Body(), new CircleCollider());
        Run(seconds: 1f);
        Assert.That((crate.Position.Y, ball.Position.Y), Is.EqualTo((y, y + 1f)).Within(0.02f), "a wall again, on which others land");
    }

    [Test]
    public void ABodyThatLeftTheWorldKeepsItsSpeedForLater()
    {
        var arrow = Make("arrow", default, new Body { GravityFactor = 0f }, new CircleCollider());
        var body = arrow.Get<Body>()!;
        body.Velocity = new Vector2(6f, 0f);
        // Out of the simulation the body stands still, but the velocity is kept and carries it on
        // once it is back.
        body.Simulated = false;
        Run(seconds: 1f);
        Assert.That((arrow.Position.X, body.Velocity.X), Is.EqualTo((0f, 6f)));

        body.Simulated = true;
        Run(seconds: 1f);
        Assert.That(arrow.Position.X, Is.EqualTo(6f).Within(0.01f));
    }

    [Test]
    public void AHeavyHitAtTheRimTurnsAndPushes()
    {
        var plank = Make("plank", default, new Body { GravityFactor = 0f, Mass = 2f }, new BoxCollider { Size = new Vector2(4f, 0.5f) });
        var body = plank.Get<Body>()!;
        // The push of 2 on a mass of 2 gives a speed of 1. It acts 1.5 from the centre, which
        // turns an even plank of this size at about 1.1 radians or 63 degrees a second; Spin is in
        // degrees, so 20 is a low bar.
        body.ApplyImpulse(new Vector2(0f, 2f), at: new Vector2(1.5f, 0f));
        Assert.That(body.Velocity.Y, Is.EqualTo(1f).Within(0.001f));
        Assert.That(body.Spin, Is.GreaterThan(20f));
    }

    [Test]
    public void ForcesReachOnlyTheirLayersAndPlace()
    {
        // Without friction on the floor, even a weak force shows within 0.3 seconds.
        MakeFloor().Get<Collider>()!.Material = new PhysicsMaterial(0f, 0f);
        SceneObject Coin(float x, int layer)
        {
            var coin = Make("coin", new Vector2(x, 0.25f), new Body(), new CircleCollider { Radius = 0.2f });
            coin.Layer = layer;
            return coin;
        }

        var (near, far, other) = (Coin(1f, 14), Coin(8f, 14), Coin(-1f, 12));
        // The wind covers -2 to 2. The coin at 1 is inside and on layer 14; the one at 8 is too
        // far away, and the one at -1 is inside but on layer 12.
        Make("wind", default, new AreaForce { Layers = 1 << 14, Size = new Vector2(4f), Force = new Vector2(4f, 0f) });
        Run(seconds: 0.3f);
        Assert.That(near.Position.X, Is.GreaterThan(1.1f));
        Assert.That((far.Position.X, other.Position.X), Is.EqualTo((8f, -1f)));

        // Reaches from 3 to 9, so the coin at 8 is pulled back towards 6.
        Make("magnet", new Vector2(6f, 0f), new PointForce { Layers = 1 << 14, Radius = 3f, Strength = 10f });
        Run(seconds: 0.3f);
        Assert.That(far.Position.X, Is.LessThan(7.9f));
    }

    [Test]
    public void AChainHangsSwingsAndTears()
    {
        Body? above = null;
        var links = new List<SceneObject>();
        for (int i = 0; i < 5; i++)
        {
            var link = Make("link", new Vector2(i + 0.5f, 0f), new Body(), new BoxCollider { Size = new Vector2(1f, 0.2f) });
            // Each link hangs by its left end from the right end of the one before. The first has
            // no body to hang from, so its anchor (0, 0) is a point of the world.
            link.Add(new HingeJoint
            {
                Anchor = new Vector2(-0.5f, 0f),
                Connected = above,
                ConnectedAnchor = new Vector2(above == null ? 0f : 0.5f, 0f),
                BreakForce = 2000f,
            });
            links.Add(link);
            above = link.Get<Body>();
        }

        Run(seconds: 3f);
        // The centre of the last link can be 4.5 from the origin when the chain is stretched; the
        // rest up to 5.1 is slack for the joints.
        foreach (var link in links)
            Assert.That(link.Position.Length(), Is.LessThan(5.1f), "the chain holds together");
        Assert.That(links[^1].Position.Y, Is.LessThan(-1f), "and hangs");

        links[^1].Get<Body>()!.ApplyImpulse(new Vector2(0f, -300f));
        Run(seconds: 1f);
        // A torn joint is gone from its link, and one missing is enough.
        Assert.That(links.TrueForAll(static link => link.Get<HingeJoint>().Exists()), Is.False, "a joint was torn");
    }

    [Test]
    public void ALidOpensOnlyAsFarAsItsHingeAllows()
    {
        var lid = Make("lid", new Vector2(1f, 0f), new Body { SpinDrag = 1f }, new BoxCollider { Size = new Vector2(2f, 0.2f) });
        lid.Angle = 360f; // whole turns don't count
        // Added after the turn to 360, which the hinge has to take as 0. The lid then sinks to its
        // lower limit, and Angle reads -30 and not 330.
        lid.Add(new HingeJoint { Anchor = new Vector2(-1f, 0f), Limits = new Vector2(-30f, 30f) });
        Run(seconds: 3f);
        Assert.That(lid.Angle, Is.EqualTo(-30f).Within(3f));
    }

    [Test]
    public void APieceThatIsUsedAgainMakesNoGarbage()
    {
        var pieces = new Stack<SceneObject>();
        // UseNext takes a new piece with each call, so ten calls are the most; Pop throws on an
        // empty stack. Five units apart, the pieces don't touch.
        for (int i = 0; i < 10; i++)
            pieces.Push(Make("piece", new Vector2(i * 5f, 0f), new Body(), new BoxCollider()));
        // One step before measuring, so that what the pieces need when they first enter the world
        // is not counted.
        Step();
        Assert.That(Garbage.Of(UseNext), Is.Zero);

        void UseNext()
        {
            var piece = pieces.Pop();
            piece.Active = false;
            // The step after each switch is measured as well, so leaving the world and coming back
            // must both do without new memory.
            Step();
            piece.Active = true;
            Step();
        }
    }

    [Test]
    public void ABodyBelowAnotherKeepsItsOwnWay()
    {
        var ship = Make("ship", default, new Body { GravityFactor = 0f });
        var stone = new SceneObject("stone", ship) { LocalPosition = new Vector2(0f, 2f) };
        stone.Add(new Body());
        ship.Get<Body>()!.Velocity = new Vector2(5f, 0f);
        Run(seconds: 1f);
        // The ship has moved 5 units by now, but that motion came from the physics and is not
        // handed down to a child with a body of its own.
        Assert.That(stone.Position.X, Is.EqualTo(0f).Within(0.001f), "falls straight down");
        Assert.That(stone.Position.Y, Is.EqualTo(2f - 9.81f).Within(0.2f));

        ship.Position = new Vector2(100f, 0f);
        Step();
        // The ship went from 5 to 100, and the stone gets the same 95 on top of its 0.
        Assert.That(stone.Position.X, Is.EqualTo(95f).Within(0.1f), "but code that moves the one moves both");
    }
}
