using nkast.Aether.Physics2D.Collision.Shapes;
using nkast.Aether.Physics2D.Common;
using Solver = nkast.Aether.Physics2D.Dynamics;
using Xna = Microsoft.Xna.Framework;

namespace Cindervale.Engine;

// The collider as the solver knows it: fixtures on the body's rigid twin, or on one of its own if it stands still.
public abstract partial class Collider
{
    private const float ToRadians = MathF.PI / 180f;
    private const float SameShape = 5e-4f; // far from the origin rounding makes things tremble by less

    private static readonly Outline drawn = new();

    private readonly List<Solver.Fixture> fixtures = [];
    private Solver.Body? host;
    private Solver.Body? ground; // its own, while it has no body
    private Matrix3x2 placeInHost;
    private int formVersion; // counts changes of the shape itself
    private int knownVersion = -1;
    private int metLayers;
    private int solverLayer;
    private bool isSimulationQueued;
    private bool wasTrigger;

    // The solver knows triggers, too, but it makes garbage as long as something is near one.
    internal bool OnlyNotices(Collider other) => IsTrigger || other.IsTrigger || Physics.MeetingOf(solverLayer, other.solverLayer) == Meeting.Notice;

    /// <summary>Something changed that the solver has to know before the next step.</summary>
    internal void TellSimulation()
    {
        if (isSimulationQueued || !isAttached)
            return;
        isSimulationQueued = true;
        Physics.QueueForSimulation(this);
    }

    /// <summary>Brings the solver up to date; tells whether anything is somewhere else now.</summary>
    internal bool TellSolver()
    {
        isSimulationQueued = false;
        int layer = Object.Layer;
        int meets = isListed ? Physics.MetBy(layer) : 0;
        if (meets == 0 && fixtures.Count == 0)
            return false;

        var wanted = body != null ? body.Rigid : ground ??= new Solver.Body { Tag = this };
        if (host != wanted)
        {
            TakeOffFixtures();
            host = wanted;
            if (wanted.World == null)
                Physics.World.Add(wanted);
        }

        bool moved = body == null && PlaceGround();
        bool reshaped = isListed && ShapeFixtures();
        if (meets != 0 || metLayers != 0)
            SetRules(layer, meets);
        return moved | reshaped;
    }

    /// <summary>Brings the twin of a collider without a body to where its object is.</summary>
    private bool PlaceGround()
    {
        Xna.Vector2 place = Object.Position;
        float turn = Object.Angle * ToRadians;
        if (place == ground!.Position && turn == ground.Rotation)
            return false;
        ground.SetTransformIgnoreContacts(ref place, turn);
        Physics.WakeTouching(ground);
        return true;
    }

    /// <summary>Its object as seen from the twin, which knows neither scale nor mirrors.</summary>
    private Matrix3x2 FindPlaceInHost()
    {
        var carrier = body != null ? body.Object : Object;
        if (carrier == Object)
            return Matrix3x2.CreateScale(Object.WorldScale);
        var upright = Matrix3x2.CreateRotation(carrier.Angle * ToRadians) * Matrix3x2.CreateTranslation(carrier.Position);
        Matrix3x2.Invert(upright, out var inverse);
        return Object.WorldMatrix * inverse;
    }

    private bool ShapeFixtures()
    {
        var place = FindPlaceInHost();
        if (knownVersion == formVersion && IsSame(place, placeInHost))
            return false;
        if (fixtures.Count != PartCount)
            TakeOffFixtures();
        (knownVersion, placeInHost) = (formVersion, place);
        for (int i = 0; i < PartCount; i++)
        {
            Trace(drawn, i, place);
            if (i == fixtures.Count)
                fixtures.Add(NewFixture());
            else
                Reshape(fixtures[i].Shape);
        }

        var position = host!.Position;
        host.SetTransformIgnoreContacts(ref position, host.Rotation);
        host.Awake = true;
        Physics.WakeTouching(host);
        Misweigh();
        return true;
    }

    private Solver.Fixture NewFixture()
    {
        // The solver only knows the centre of what has a density, and needs it to tell the sides of a polygon apart.
        // What is scaled to nothing gets a speck of a shape; it meets nobody until it grows.
        Shape shape = drawn.IsCircle || drawn.IsNothing
            ? new CircleShape(MathF.Max(drawn.Radius, 0.001f), 1f) { Position = drawn.Centre }
            : new PolygonShape(CornersOf(drawn), 1f);
        var fixture = new Solver.Fixture(shape) { Tag = this };
        host!.Add(fixture);
        fixture.CollisionCategories = Solver.Category.None;
        metLayers = 0;
        return fixture;
    }

    private static void Reshape(Shape shape)
    {
        if (shape is CircleShape circle)
        {
            circle.Position = drawn.Centre;
            circle.Radius = MathF.Max(drawn.Radius, 0.001f);
        }
        else if (!drawn.IsNothing)
        {
            ((PolygonShape)shape).Vertices = CornersOf(drawn);
        }
    }

    private static Vertices CornersOf(Outline outline)
    {
        var corners = new Vertices(outline.Corners.Length);
        foreach (var corner in outline.Corners)
            corners.Add(corner);
        return corners;
    }

    private void SetRules(int layer, int meets)
    {
        var material = Material ?? PhysicsMaterial.Usual;
        bool sameMaterial = true;
        bool sameWeight = (metLayers != 0) == (meets != 0) && wasTrigger == IsTrigger;
        wasTrigger = IsTrigger;
        metLayers = meets;
        solverLayer = layer;
        foreach (var fixture in fixtures)
        {
            fixture.CollisionCategories = meets == 0 ? Solver.Category.None : (Solver.Category)(1 << layer);
            fixture.CollidesWith = (Solver.Category)meets;
            sameMaterial &= fixture.Friction == material.Friction && fixture.Restitution == material.Bounce;
            fixture.Friction = material.Friction;
            fixture.Restitution = material.Bounce;
        }

        if (!sameWeight)
            Misweigh();
        if (sameMaterial)
            return;
        for (var edge = host!.ContactList; edge != null; edge = edge.Next)
        {
            edge.Contact.ResetFriction();
            edge.Contact.ResetRestitution();
        }
    }

    private void Misweigh()
    {
        if (body == null)
            return;
        body.isMisweighed = true;
        Physics.Queue(body);
    }

    /// <summary>The area that gives weight to its body.</summary>
    internal float WeighingArea
    {
        get
        {
            float area = 0f;
            if (metLayers == 0 || IsTrigger)
                return area;
            foreach (var outline in Outlines)
                area += outline.Area;
            return area;
        }
    }

    internal void SetDensity(float density)
    {
        bool weighs = metLayers != 0 && !IsTrigger;
        foreach (var fixture in fixtures)
            fixture.Shape.Density = weighs ? density : 0f;
    }

    /// <summary>Makes the solver ask again whom it ignores.</summary>
    private void Refilter()
    {
        foreach (var fixture in fixtures)
        {
            fixture.CollisionGroup = 1;
            fixture.CollisionGroup = 0;
        }
    }

    private void TakeOffFixtures()
    {
        foreach (var fixture in fixtures)
        {
            if (host is { World: not null })
                host.Remove(fixture);
        }

        fixtures.Clear();
        metLayers = 0;
        knownVersion = -1;
    }

    private void LeaveSimulation()
    {
        TakeOffFixtures();
        if (ground is { World: { } world })
            world.Remove(ground);
        host = ground = null;
    }

    private static bool IsSame(in Matrix3x2 a, in Matrix3x2 b) =>
        MathF.Abs(a.M11 - b.M11) < SameShape && MathF.Abs(a.M12 - b.M12) < SameShape
        && MathF.Abs(a.M21 - b.M21) < SameShape && MathF.Abs(a.M22 - b.M22) < SameShape
        && MathF.Abs(a.M31 - b.M31) < SameShape && MathF.Abs(a.M32 - b.M32) < SameShape;
}
