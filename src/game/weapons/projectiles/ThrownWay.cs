namespace Cindervale;

/// <summary>
/// The way of what is thrown. It leaves the hand as its weapon throws it; in a passage it would strike the ceiling and fall at the feet of whoever has thrown it,
/// so there it flies as flat as it must, and over an edge as high.
/// </summary>
public static class ThrownWay
{
    private const float Flattest = 0.3f; // seconds
    private const float Flatter = 0.82f, Higher = 1.2f; // than the try before
    private const int Steps = 8;
    private const float WayThatCounts = 0.85f; // at its end it may touch the floor

    /// <summary>Null if there is rock in every way.</summary>
    /// <param name="from">The hand.</param>
    /// <param name="to">Where it comes down.</param>
    /// <param name="usual">Seconds that it takes where there is room.</param>
    /// <param name="longest">Seconds that it may take over an edge.</param>
    /// <param name="radius">Of what flies.</param>
    public static float? FindTime(Vector2 from, Vector2 to, float usual, float longest, float radius)
    {
        for (float time = usual; time >= Flattest; time *= Flatter)
        {
            if (IsFree(from, to, time, radius))
                return time;
        }

        for (float time = usual * Higher; time <= longest; time *= Higher)
        {
            if (IsFree(from, to, time, radius))
                return time;
        }

        return null;
    }

    private static bool IsFree(Vector2 from, Vector2 to, float time, float radius)
    {
        var velocity = Game.GetDesiredVelocity(from, to, time);
        float step = time * WayThatCounts / Steps;
        for (int i = 0; i < Steps; i++)
        {
            var next = from + (velocity - new Vector2(0f, Physics.Gravity * step * 0.5f)) * step;
            if (Physics.CircleCast(from, next, radius, Layer.Block_Bitmask).Any)
                return false;
            (from, velocity.Y) = (next, velocity.Y - Physics.Gravity * step);
        }

        return true;
    }
}
