namespace Cindervale.Engine;

/// <summary>
/// What happens to the picture of the main camera before the interface is drawn over it. Strengths count from 0 to 1; more means 1.
/// </summary>
public static class ScreenEffects
{
    /// <summary>Switches all of them off at once.</summary>
    public static bool AreOn { get; set; } = true;

    /// <summary>Bright parts shine beyond their edges.</summary>
    public static float Bloom { get; set; } = 1f;

    /// <summary>The corners sink into the night.</summary>
    public static float Vignette { get; set; } = 1f;

    /// <summary>The colours part at the edges of things.</summary>
    public static float Fringe { get; set; }

    public static float Blur { get; set; }
    public static float Grain { get; set; }
}
