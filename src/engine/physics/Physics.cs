namespace Cindervale.Engine;

/// <summary>The world of bodies and colliders, and the questions that can be asked of it.</summary>
public static partial class Physics
{
    /// <summary>Runs the fixed steps of one frame.</summary>
    internal static void RunFrame(float duration)
    {
        int steps = Clock.FixedStepsIn(duration);
        for (int i = 0; i < steps; i++)
        {
            Clock.FixedDelta = duration / steps;
            Clock.IsFixed = true;
            Scene.RunFixed();
            Clock.IsFixed = false;
        }
    }
}
