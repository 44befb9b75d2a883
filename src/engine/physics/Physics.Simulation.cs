using System.Runtime.InteropServices;
using nkast.Aether.Physics2D;
using Solver = nkast.Aether.Physics2D.Dynamics;
using Xna = Microsoft.Xna.Framework;

namespace Cindervale.Engine;

// One fixed step. The solver knows bodies and the colliders that may meet something; what code changed waits in lists until the step begins.
public static partial class Physics
{
    private const float FastStep = 0.4f; // a body that moves further in one step could pass through something thin

    private static readonly List<Body> bodies = []; // all in the world
    private static readonly List<Body> changedBodies = [];
    private static readonly List<Collider> changedColliders = [];
    private static readonly List<HingeJoint> looseJoints = []; // wait for both bodies
    private static Solver.SolverIterations iterations = new()
    {
        // Steps are short, so few rounds do.
        VelocityIterations = 6,
        TOIVelocityIterations = 6,
        TOIPositionIterations = 10,
        AutoClearForces = true,
    };

    internal static Solver.World World { get; private set; } = null!;

    /// <summary>Stands still at the origin; what hangs on a point of the world hangs on it.</summary>
    internal static Solver.Body Ground { get; private set; } = null!;

    /// <summary>Joints that were pulled too hard in this step.</summary>
    internal static List<HingeJoint> Torn { get; } = [];

    /// <summary>The body whose object is just being moved by physics.</summary>
    internal static Body? Carried { get; set; }

    /// <summary>The last things before the solver's turn.</summary>
    internal static void Prepare(float seconds)
    {
        TakeOverChanges();
        bool anyFast = false;
        float fast = FastStep / seconds;
        foreach (var body in CollectionsMarshal.AsSpan(bodies))
        {
            if (body.Kind == BodyKind.Static || !body.IsAwake)
                continue;
            if (body.GravityFactor is not (0f or 1f))
                body.ApplyForce(new Vector2(0f, -Gravity * body.GravityFactor * body.Mass));
            anyFast |= body.Rigid.LinearVelocity.LengthSquared() > fast * fast;
        }

        Settings.ContinuousPhysics = anyFast;
    }

    internal static void Solve(float seconds)
    {
        bool solverTidies = AnyHingeMoves();
        iterations.PositionIterations = solverTidies ? 2 : 0;
        World.Step(seconds, ref iterations);
        if (solverTidies)
            return;
        PushApart();
        LetSleep(seconds);
    }

    /// <summary>Brings the objects to where their bodies went.</summary>
    internal static void CarryObjects()
    {
        foreach (var joint in Torn)
            joint.Destroy();
        Torn.Clear();

        bool anyNested = false;
        foreach (var body in CollectionsMarshal.AsSpan(bodies))
        {
            if (body.isNested)
                anyNested = true;
            else
                body.CarryObject();
        }

        if (!anyNested)
            return;
        foreach (var body in CollectionsMarshal.AsSpan(bodies))
        {
            if (body.isNested)
                body.CarryObject();
        }
    }

    #region What code changed

    internal static void Queue(Body body)
    {
        if (body.isQueued)
            return;
        body.isQueued = true;
        changedBodies.Add(body);
    }

    internal static void QueueForSimulation(Collider collider) => changedColliders.Add(collider);

    internal static void Queue(HingeJoint joint) => looseJoints.Add(joint);

    /// <summary>Tells the solver of everything that code did since it last looked.</summary>
    internal static void TakeOverChanges()
    {
        if (changedBodies.Count == 0 && changedColliders.Count == 0 && looseJoints.Count == 0)
            return;

        bool anyMoved = false;
        foreach (var body in CollectionsMarshal.AsSpan(changedBodies))
        {
            if (!body.isPlaced || !body.IsInWorld)
                continue;
            body.TakePlace();
            anyMoved = true;
        }

        for (int i = 0; i < changedColliders.Count; i++) // may make bodies change
            anyMoved |= changedColliders[i].TellSolver();
        changedColliders.Clear();

        for (int i = 0; i < changedBodies.Count; i++)
        {
            changedBodies[i].isQueued = false;
            if (changedBodies[i] is { isMisweighed: true, IsInWorld: true } body)
                body.Weigh();
        }

        changedBodies.Clear();

        if (looseJoints.Count > 0)
            looseJoints.RemoveAll(static joint => joint.TryTie());

        // The solver looks for new neighbours after a step; this makes it look now.
        if (anyMoved)
            Ground.SetTransform(Xna.Vector2.Zero, 0f);
    }

    internal static void Enter(Body body)
    {
        body.worldIndex = bodies.Count;
        bodies.Add(body);
        if (body.Rigid.World == null)
            World.Add(body.Rigid);
        body.TakePlace();
        body.Rigid.Enabled = true;
        body.isMisweighed = true;
        Queue(body);
    }

    internal static void Leave(Body body)
    {
        body.Rigid.Enabled = false;
        int index = body.worldIndex;
        body.worldIndex = -1;
        bodies[index] = bodies[^1];
        bodies[index].worldIndex = index == bodies.Count - 1 ? -1 : index;
        bodies.RemoveAt(bodies.Count - 1);
    }

    /// <summary>What lies on something that moves away has to notice.</summary>
    internal static void WakeTouching(Solver.Body rigid)
    {
        for (var edge = rigid.ContactList; edge != null; edge = edge.Next)
            edge.Other.Awake = true;
    }

    private static void MeetingsChanged()
    {
        foreach (var root in Scene.Roots)
        {
            var colliders = Lent<Collider>.Take();
            root.GetAllBelow(colliders, alsoInactive: false);
            foreach (var collider in colliders)
                collider.TellSimulation();
            Lent<Collider>.Return(colliders);
        }
    }

    #endregion

    private static void ResetSimulation()
    {
        bodies.Clear();
        changedBodies.Clear();
        changedColliders.Clear();
        looseJoints.Clear();
        Torn.Clear();
        touching.Clear();
        World = new Solver.World(new NeighbourSearch()) { Gravity = new Xna.Vector2(0f, -Gravity) };
        World.ContactManager.ContactFilter = static (a, b) => !((Collider)a.Tag).Ignores((Collider)b.Tag);
        World.ContactManager.PreSolve = static (Solver.Contacts.Contact contact, ref nkast.Aether.Physics2D.Collision.Manifold _) =>
        {
            if (((Collider)contact.FixtureA.Tag).OnlyNotices((Collider)contact.FixtureB.Tag))
                contact.Enabled = false;
        };
        Ground = World.CreateBody();
    }
}
