using System.Runtime.InteropServices;
using nkast.Aether.Physics2D;
using nkast.Aether.Physics2D.Collision;
using Solver = nkast.Aether.Physics2D.Dynamics;
using Xna = Microsoft.Xna.Framework;

namespace Cindervale.Engine;

// What a step leaves to be tidied: bodies that overlap are pushed apart, and those that lie still fall asleep. The solver can do both, but makes
// garbage whenever it does; so it only does it while a hinge moves, because hinges need the same care.
public static partial class Physics
{
    private const float Deep = -3f * Settings.LinearSlop; // what overlaps less needs no second round

    private static readonly List<Solver.Contacts.Contact> overlapping = [];

    /// <summary>Whether the solver has to tidy this step itself.</summary>
    private static bool AnyHingeMoves()
    {
        var joints = World.JointList;
        for (int i = 0; i < joints.Count; i++)
        {
            if (joints[i].BodyA.Awake && joints[i].BodyA != Ground || joints[i].BodyB.Awake)
                return true;
        }

        return false;
    }

    private static void PushApart()
    {
        overlapping.Clear();
        float deepest = 0f;
        for (var contact = World.ContactList.Next; contact != World.ContactList; contact = contact.Next)
        {
            if (contact.Manifold.PointCount == 0 || !contact.Enabled || !IsLoose(contact.FixtureA.Body) && !IsLoose(contact.FixtureB.Body))
                continue;
            float gap = PushApart(contact);
            if (gap < -Settings.LinearSlop)
                overlapping.Add(contact);
            deepest = MathF.Min(deepest, gap);
        }

        if (deepest > Deep)
            return;
        foreach (var contact in overlapping)
            PushApart(contact);
    }

    private static float PushApart(Solver.Contacts.Contact contact)
    {
        float radii = contact.FixtureA.Shape.Radius + contact.FixtureB.Shape.Radius;
        float gap = 0f;
        for (int i = 0; i < contact.Manifold.PointCount; i++)
            gap = MathF.Min(gap, PushApart(contact.FixtureA.Body, contact.FixtureB.Body, contact.Manifold, i, radii));
        return gap;
    }

    private static bool IsLoose(Solver.Body rigid) => rigid.BodyType == Solver.BodyType.Dynamic && rigid.Awake;

    /// <summary>Takes away a part of the overlap, so that nothing jumps; tells how wide the gap was.</summary>
    private static float PushApart(Solver.Body a, Solver.Body b, in Manifold manifold, int index, float radii)
    {
        a.GetTransform(out var placeA);
        b.GetTransform(out var placeB);
        Vector2 normal, at;
        float gap;
        var corner = index == 0 ? manifold.Points[0].LocalPoint : manifold.Points[1].LocalPoint;
        if (manifold.Type == ManifoldType.Circles)
        {
            var from = ToWorld(manifold.LocalPoint, placeA);
            var to = ToWorld(corner, placeB);
            float distance = Vector2.Distance(from, to);
            normal = distance > Settings.Epsilon ? (to - from) / distance : Vector2.UnitX;
            at = (from + to) / 2f;
            gap = distance - radii;
        }
        else
        {
            bool isSideOfA = manifold.Type == ManifoldType.FaceA;
            var (side, other) = isSideOfA ? (placeA, placeB) : (placeB, placeA);
            normal = Turned(manifold.LocalNormal, side);
            at = ToWorld(corner, other);
            gap = Vector2.Dot(at - ToWorld(manifold.LocalPoint, side), normal) - radii;
            if (!isSideOfA)
                normal = -normal;
        }

        float push = -Math.Clamp(Settings.Baumgarte * (gap + Settings.LinearSlop), -Settings.MaxLinearCorrection, 0f);
        if (push == 0f)
            return gap;
        var (armA, armB) = (at - a.WorldCenter.ToNumerics(), at - b.WorldCenter.ToNumerics());
        var (ofA, ofB) = (Yielding(a), Yielding(b));
        var (turnA, turnB) = (ofA.ToTurn * Cross(armA, normal), ofB.ToTurn * Cross(armB, normal));
        push /= ofA.ToMove + ofB.ToMove + turnA * Cross(armA, normal) + turnB * Cross(armB, normal);
        Shift(a, ofA.ToMove * -push * normal, turnA * -push);
        Shift(b, ofB.ToMove * push * normal, turnB * push);
        return gap;
    }

    /// <summary>How easily a push moves and turns a body.</summary>
    private static (float ToMove, float ToTurn) Yielding(Solver.Body rigid)
    {
        if (rigid.BodyType != Solver.BodyType.Dynamic)
            return (0f, 0f);
        float inertia = rigid.FixedRotation ? 0f : rigid.Inertia - rigid.Mass * rigid.LocalCenter.LengthSquared();
        return (1f / rigid.Mass, inertia > 0f ? 1f / inertia : 0f);
    }

    private static void Shift(Solver.Body rigid, Vector2 way, float turn)
    {
        if (way == Vector2.Zero && turn == 0f)
            return;
        Xna.Vector2 place = rigid.Position + way;
        if (turn != 0f) // about the centre of its mass
        {
            var (sin, cos) = MathF.SinCos(turn);
            var arm = (rigid.Position - rigid.WorldCenter).ToNumerics();
            place = rigid.WorldCenter + way + new Vector2(cos * arm.X - sin * arm.Y, sin * arm.X + cos * arm.Y);
        }

        rigid.SetTransformIgnoreContacts(ref place, rigid.Rotation + turn);
    }

    /// <summary>Who lay still for long enough sleeps, but only together with all that it touches.</summary>
    private static void LetSleep(float seconds)
    {
        bool anyTired = false;
        foreach (var body in CollectionsMarshal.AsSpan(bodies))
        {
            var rigid = body.Rigid;
            bool isStill = rigid.Awake && rigid.LinearVelocity.LengthSquared() <= Settings.LinearSleepTolerance * Settings.LinearSleepTolerance
                && MathF.Abs(rigid.AngularVelocity) <= Settings.AngularSleepTolerance;
            body.rest = isStill && body.Kind != BodyKind.Static ? body.rest + seconds : 0f;
            anyTired |= body.rest >= Settings.TimeToSleep;
        }

        if (!anyTired)
            return;
        while (ShareRest())
        {
            // Each round brings the news of who still moves one neighbour further.
        }

        foreach (var body in CollectionsMarshal.AsSpan(bodies))
        {
            if (body.rest >= Settings.TimeToSleep)
                body.Rigid.Awake = false;
        }
    }

    /// <summary>Of two that touch, both have rested as long as the one that moved last. False if that was so everywhere.</summary>
    private static bool ShareRest()
    {
        bool anyChanged = false;
        for (var contact = World.ContactList.Next; contact != World.ContactList; contact = contact.Next)
        {
            if (contact.Manifold.PointCount == 0 || !contact.Enabled
                || contact.FixtureA.Body is not { Awake: true, Tag: Body { Kind: not BodyKind.Static } a }
                || contact.FixtureB.Body is not { Awake: true, Tag: Body { Kind: not BodyKind.Static } b } || a.rest == b.rest)
            {
                continue;
            }

            a.rest = b.rest = MathF.Min(a.rest, b.rest);
            anyChanged = true;
        }

        return anyChanged;
    }

    private static Vector2 ToWorld(Xna.Vector2 point, in nkast.Aether.Physics2D.Common.Transform place) => Turned(point, place) + place.p.ToNumerics();

    private static Vector2 Turned(Xna.Vector2 way, in nkast.Aether.Physics2D.Common.Transform place) =>
        new(way.X * place.q.R - way.Y * place.q.i, way.Y * place.q.R + way.X * place.q.i);

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
