namespace Cindervale.Engine;

/// <summary>
/// The world of bodies and colliders, and the questions that can be asked of it. Bodies move in fixed steps: first all
/// <see cref="Component.Fixed"/> steps, then forces and movement, then the notices of who touched whom.
/// </summary>
public static partial class Physics
{
    /// <summary>Units a second, gained in every second of a fall.</summary>
    public const float Gravity = 19.62f;

    /// <summary>Runs the fixed steps of one frame. The frame is cut evenly, so no time is carried over and nothing jitters.</summary>
    internal static void RunFrame(float duration)
    {
        int steps = Clock.FixedStepsIn(duration);
        for (int i = 0; i < steps; i++)
        {
            Clock.FixedDelta = duration / steps;
            Clock.IsFixed = true;
            Scene.RunFixed();
            Prepare(Clock.FixedDelta);
            Solve(Clock.FixedDelta);
            CarryObjects();
            TellTouches();
            Clock.IsFixed = false;
        }
    }

    /// <summary>An empty world in which all layers push each other.</summary>
    internal static void Reset()
    {
        ResetQueries();
        ResetSimulation();
        ResetMeetings();
        Scene.Rehung -= Rehang;
        Scene.Rehung += Rehang;
    }

    static Physics() => Reset();

    /// <summary>Whose body a collider moves with depends on where it hangs.</summary>
    private static void Rehang(SceneObject top)
    {
        var below = Lent<Collider>.Take();
        top.GetAllBelow(below);
        foreach (var collider in below)
        {
            if (collider.isAttached)
                collider.FindBody();
        }

        Lent<Collider>.Return(below);
        FindNesting(top);
    }

    /// <summary>Bodies that hang below others are carried after them.</summary>
    internal static void FindNesting(SceneObject top)
    {
        var bodies = Lent<Body>.Take();
        top.GetAllBelow(bodies);
        foreach (var body in bodies)
            body.FindBodyAbove();
        Lent<Body>.Return(bodies);
    }
}
