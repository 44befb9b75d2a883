namespace Cindervale.Engine;

/// <summary>The picture on the player's display.</summary>
public static class Screen
{
    /// <summary>In pixels.</summary>
    public static int Width => Host.Window.Width;
    public static int Height => Host.Window.Height;

    public static Vector2 Size => new(Width, Height);

    /// <summary>The whole display, as the player had it when the program started.</summary>
    public static ScreenMode AtStart { get; internal set; }

    /// <summary>False until the player sees the first picture. What takes its time is better begun after it.</summary>
    public static bool HasShownPicture { get; internal set; } = true;

    public static bool IsFullScreen => Host.Window.IsFullScreen;
    public static int RefreshRate => Host.Window.RefreshRate;

    /// <summary>What the display offers, small ones first.</summary>
    public static IReadOnlyList<ScreenMode> Modes => Host.Window.Modes;

    /// <summary>Takes effect with the next frame; <see cref="Notice.ScreenSizeChanged"/> tells when.</summary>
    public static void Set(ScreenMode mode, bool fullScreen) => Host.Window.SetMode(mode, fullScreen);

    /// <summary>Samples for each pixel: 0, 2 or 4.</summary>
    public static int AntiAliasing
    {
        get => Host.Window.AntiAliasing;
        set => Host.Window.AntiAliasing = value;
    }
}
