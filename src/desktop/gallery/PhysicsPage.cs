/*
 * Builds a cellar from a character map and lets its inhabitants query the physics each frame.
 * Build reads the map cell by cell: blocks are gathered into one merged collider on the room,
 * while loose things, hero, chain and wheel stand outside it, so tilting the room moves just the
 * walls and the trigger zones. Hero walks in Frame and asks its questions in Late, as the wheel
 * does, and both draw through the shared PhysicsView. The layer masks must match the layer numbers
 * given to the objects.
 */
namespace Cindervale.Desktop;

/// <summary>A cellar full of loose things, seen as physics sees it, with every kind of query drawn between the hero and the pointer.</summary>
internal static class PhysicsPage
{
    /// <summary>
    /// Bits for layers 8, 14 and 9, as set on room, loose things and hero. The zones on 15 and the
    /// wheel on 0 are in none of them, so only a query with -1 takes those layers in.
    /// </summary>
    private const int Solid = 1 << 8, Loose = 1 << 14, Heroes = 1 << 9;

    // # block, h hero, o ball, b box, c a hanging chain, ~ a trigger, * a wheel that cuts through everything
    private static readonly string[] cellar =
    [
        "##################",
        "#    c      #    #",
        "#                #",
        "# o o       b    #",
        "####   *   ####  #",
        "#  o             #",
        "# h   b b  ~~  o #",
        "##################",
    ];

    public static void Build()
    {
        // All bits of -1 are set, so this lets every layer push every other.
        Physics.SetMeetings(-1, -1, Meeting.Push);
        Easel.Begin("physics", size: 9f, background: "#17262e");
        Camera.Main!.Object.Position = new Vector2(17f, 7f);
        var view = new SceneObject("view").Add(new PhysicsView());
        var room = new SceneObject("room") { Layer = 8 };
        var walls = room.Add(new MergedBlocks());
        for (int row = 0; row < cellar.Length; row++)
        {
            for (int column = 0; column < cellar[row].Length; column++)
            {
                // Cells are two units wide and the map is read from the top while Y grows upwards:
                // row 0 lies at 14, row 7 at 0. With columns from 0 to 34, the middle is (17, 7),
                // where the camera stands.
                var place = new Vector2(column, cellar.Length - 1 - row) * 2f;
                switch (cellar[row][column])
                {
                    case '#': walls.Add(Box.Around(place, new Vector2(2f))); break;
                    case 'h': AddHero(place, view, room); break;
                    case 'o': AddLoose("ball", place, new CircleCollider { Radius = 0.6f, Material = new PhysicsMaterial(0.4f, Bounce: 0.5f) }); break;
                    case 'b': AddLoose("box", place, new BoxCollider { Size = new Vector2(1.2f) }); break;
                    // One unit up from the centre of the cell is the underside of the block above,
                    // so the chain hangs from the ceiling.
                    case 'c': AddChain(place + Vector2.UnitY); break;
                    case '~': AddTrigger(place, room); break;
                    case '*': AddWheel(place, view); break;
                    default: break;
                }
            }
        }

        // Has to come after the loop, when all blocks have been added.
        walls.Build();
    }

    private static SceneObject AddLoose(string name, Vector2 place, Collider shape)
    {
        // Stays inactive until body and collider are both on it, so it never takes part half made.
        var thing = new SceneObject(name, active: false) { Layer = 14, Position = place };
        thing.Add(new Body { SpinDrag = 1f });
        thing.Add(shape);
        thing.Active = true;
        return thing;
    }

    private static void AddHero(Vector2 place, PhysicsView view, SceneObject room)
    {
        var hero = new SceneObject("hero", active: false) { Layer = 9, Position = place };
        hero.Add(new Body { LocksRotation = true });
        hero.Add(new BoxCollider { Size = new Vector2(1f, 1.8f), Material = new PhysicsMaterial(Friction: 0f, Bounce: 0f) });
        hero.Add(new Hero { view = view, room = room });
        hero.Active = true;
    }

    /// <summary>
    /// Five links hang one unit apart, each 0.9 high so that a gap of 0.1 remains. With the top at
    /// 13 their centres are at 12.5, 11.5 and so on down to 8.5.
    /// </summary>
    private static void AddChain(Vector2 top)
    {
        Body? above = null;
        for (int i = 0; i < 5; i++)
        {
            var link = AddLoose("link", top - new Vector2(0f, i + 0.5f), new BoxCollider { Size = new Vector2(0.25f, 0.9f) });
            var body = link.Get<Body>()!;
            (body.Drag, body.SpinDrag) = (1f, 2f);
            // Both anchors must name the same spot. The first link has no body above it, so its
            // second anchor is the point top in the world: 12.5 + 0.5 = 13. For the others it is
            // relative to the link above: 11.5 + 0.5 and 12.5 - 0.5 both give 12.
            link.Add(new HingeJoint { Connected = above, Anchor = new Vector2(0f, 0.5f), ConnectedAnchor = above == null ? top : new Vector2(0f, -0.5f) });
            above = body;
        }
    }

    private static void AddTrigger(Vector2 place, SceneObject room)
    {
        var zone = new SceneObject("zone", room) { Layer = 15, Position = place };
        zone.Add(new BoxCollider { Size = new Vector2(2f), IsTrigger = true });
        zone.Add(new Lift());
    }

    private static void AddWheel(Vector2 place, PhysicsView view)
    {
        var wheel = new SceneObject("wheel") { Layer = 0, Position = place };
        // A flat diamond, 5 by 1.2. Being disabled, it blocks nothing and serves merely as the
        // shape for the query in Wheel.Late.
        wheel.Add(new PolygonCollider { Corners = [new(2.5f, 0f), new(0f, 0.6f), new(-2.5f, 0f), new(0f, -0.6f)], Enabled = false });
        wheel.Add(new Wheel { view = view });
    }

    /// <summary>Throws up whoever comes in.</summary>
    private sealed class Lift : Component
    {
        public override void OnTriggerBegan(in Contact contact)
        {
            // Only the upward speed is replaced, so whoever runs in keeps going sideways. It
            // happens once on entering, and colliders without a body are left alone.
            if (contact.Other.Body is { } body)
                body.Velocity = body.Velocity with { Y = 12f };
        }
    }

    /// <summary>Its shape is switched off and only asks what it covers.</summary>
    private sealed class Wheel : Component
    {
        public PhysicsView view = null!;

        public override void Late()
        {
            Object.LocalAngle += 40f * Clock.Delta;
            var blade = Object.Get<Collider>()!;
            // Walls are not in the mask, so the blade turns red for loose things and heroes alone.
            bool cuts = Physics.InShape(blade, Loose | Heroes).Any;
            view.Shape(blade, cuts ? Color.Hex("#ff4a4a") : Color.Hex("#d8d8ff"));
        }
    }

    /// <summary>Walks, jumps, throws, and asks all kinds of questions about the way to the pointer.</summary>
    private sealed class Hero : Component
    {
        private const float FlightTime = 0.8f; // seconds from the hand to the pointer

        private static readonly Color asked = Color.Hex("#4ab8ff"), answer = Color.Hex("#ff6ad5"), hit = Color.Hex("#ffffff");

        public PhysicsView view = null!;
        public SceneObject room = null!;
        private float tilt;

        public override void Frame()
        {
            float way = (Keys.IsHeld(KeyCode.D) || Keys.IsHeld(KeyCode.Right) ? 1f : 0f) - (Keys.IsHeld(KeyCode.A) || Keys.IsHeld(KeyCode.Left) ? 1f : 0f);
            var (place, body) = (Object.Position, Object.Get<Body>()!);
            // A strip from 0.5 to 0.6 beside the centre, just outside the hero's half width of
            // 0.5. It reaches from 0.75 below to 0.85 above, while the feet are at 0.9, so the
            // floor underfoot doesn't count as a wall.
            var reach = Box.Around(place + new Vector2(way * 0.55f, 0.05f), new Vector2(0.1f, 1.6f));
            // Walking shifts the position and leaves the velocity to jumps and falls. Loose things
            // are not asked about, so they don't stop the step.
            if (way != 0f && !Physics.InBox(reach, Solid).Any)
                Object.Position += new Vector2(way * 5f * Clock.Delta, 0f);
            // A small circle at the soles must touch something to jump from. The hero's own layer
            // is left out, or he would find himself and could jump in mid-air.
            if ((Keys.WentDown(KeyCode.W) || Keys.WentDown(KeyCode.Up)) && Physics.InCircle(place - new Vector2(0f, 0.9f), 0.2f, Solid | Loose).Any)
                body.Velocity = new Vector2(0f, 9.4f);
            if (Keys.WentDown(KeyCode.T))
                tilt = tilt == 0f ? 8f : 0f;
            // Turns by at most 10 a second, so the way to a tilt of 8 or back takes 0.8 seconds.
            // The walls are never set at an angle in one jump.
            room.LocalAngle = Turn.Towards(room.LocalAngle, tilt, 10f * Clock.Delta);
        }

        public override void Late()
        {
            var target = Camera.Main!.ToWorld(Pointer.Position);
            if (Keys.WentDown(KeyCode.Space) || Keys.WentDown(KeyCode.MouseLeft))
                Throw(target);
            ShowQueries(Object.Position, target);
        }

        /// <summary>
        /// Solves the throw for a fixed flight time: sideways speed is distance over time, and
        /// upwards half of gravity times the time is added to make up for the fall. A target 4
        /// units to the right at the same height gives 4 / 0.8 = 5 sideways and 0.4 times gravity
        /// upwards. This takes Gravity as a positive number.
        /// </summary>
        private void Throw(Vector2 target)
        {
            // Starts clear of the head: the ball's lower edge is at 1.1, the hero's top at 0.9.
            var start = Object.Position + new Vector2(0f, 1.4f);
            var ball = AddLoose("bomb", start, new CircleCollider { Radius = 0.3f });
            var way = target - start;
            ball.Get<Body>()!.Velocity = new Vector2(way.X / FlightTime, way.Y / FlightTime + Physics.Gravity * 0.5f * FlightTime);
        }

        private void ShowQueries(Vector2 from, Vector2 to)
        {
            // Around the pointer: a point, a circle and a box, and what they find.
            view.Circle(to, 1.5f, asked);
            foreach (var collider in Physics.InCircle(to, 1.5f, Loose | Heroes))
                view.Shape(collider, answer);
            var box = Box.Around(to + new Vector2(0f, 3f), new Vector2(3f, 1f));
            view.Rectangle(box, Physics.InBox(box, -1, triggers: false).Any ? answer : asked);
            view.Circle(to, 0.08f, Physics.AtPoint(to, -1).Any ? answer : asked);

            // On the way there: all that a line crosses, and where a ball would stop.
            var body = Object.Get<Body>();
            view.Line(from, to, asked);
            // The line begins inside the hero, so his own body is excepted or it would be among
            // the finds.
            foreach (var found in Physics.LineCast(from, to, -1, except: body))
            {
                view.Circle(found.Point, 0.1f, hit);
                view.Line(found.Point, found.Point + found.Normal * 0.6f, hit);
            }

            // Distance is how far the ball's centre gets before it touches, so the circle is drawn
            // there along the way. Without a hit nothing is drawn.
            if (Physics.CircleCast(from, to, 0.4f, Solid | Loose, except: body).First is { } stop)
                view.Circle(from + Vector2.Normalize(to - from) * stop.Distance, 0.4f, answer);
        }
    }
}
