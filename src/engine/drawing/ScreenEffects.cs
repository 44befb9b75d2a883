namespace Cindervale.Engine;

/// <summary>One thing that can happen to the finished picture.</summary>
public sealed class ScreenEffect
{
    public bool IsOn { get; set; }

    /// <summary>From 0 to 1; more means 1.</summary>
    public float Strength
    {
        get;
        set => field = Math.Clamp(value, 0f, 1f);
    } = 1f;

    internal float Amount => IsOn ? Strength : 0f;
}

/// <summary>What happens to the picture of the main camera before the interface is drawn over it.</summary>
public static class ScreenEffects
{
    /// <summary>Bright parts shine beyond their edges. With <see cref="Vignette"/> it belongs to how the game looks.</summary>
    public static ScreenEffect Bloom { get; private set; } = new() { IsOn = true };

    /// <summary>The corners sink into the night.</summary>
    public static ScreenEffect Vignette { get; private set; } = new() { IsOn = true };

    /// <summary>One switch for the three below, which some players cannot bear.</summary>
    public static bool ExtrasAreOn { get; set; } = true;

    /// <summary>The colours part. A quarter is a hard hit.</summary>
    public static ScreenEffect Fringe { get; private set; } = new();

    public static ScreenEffect Blur { get; private set; } = new();
    public static ScreenEffect Grain { get; private set; } = new();

    internal static void Reset()
    {
        Bloom = new() { IsOn = true };
        Vignette = new() { IsOn = true };
        (Fringe, Blur, Grain) = (new(), new(), new());
        ExtrasAreOn = true;
    }
}
