namespace Cindervale.Engine;

/// <summary>A size that the display can show, with the picture changes a second that it offers.</summary>
public readonly record struct ScreenMode(int Width, int Height, int RefreshRate);

/// <summary>The window on the player's desktop; without a display a <see cref="HeadlessWindow"/> takes its place.</summary>
internal interface IWindow
{
    /// <summary>The picture inside the window, in pixels.</summary>
    int Width { get; }
    int Height { get; }

    string Title { get; set; }
    bool IsFullScreen { get; }
    int RefreshRate { get; }

    /// <summary>Samples for each pixel: 0, 2 or 4.</summary>
    int AntiAliasing { get; set; }
    bool HasFocus { get; }
    bool IsMinimised { get; }
    bool ShowsPointer { get; set; }

    IReadOnlyList<ScreenMode> Modes { get; }

    /// <summary>Takes effect at the start of the next frame.</summary>
    void SetMode(ScreenMode mode, bool fullScreen);

    /// <summary>Whether new frames wait for the display.</summary>
    bool VerticalSync { set; }

    /// <summary>Carries out what was asked for during the last frame.</summary>
    void BeginFrame();

    /// <summary>Ends the program after this frame.</summary>
    void Close();
}

/// <summary>A window that only knows its size: tests and measurements run the same game without any display.</summary>
internal sealed class HeadlessWindow(int width = 1920, int height = 1080) : IWindow
{
    public int Width { get; private set; } = width;
    public int Height { get; private set; } = height;
    public string Title { get; set; } = "";
    public bool IsFullScreen { get; private set; }
    public int RefreshRate { get; private set; } = 60;
    public int AntiAliasing { get; set; }
    public bool HasFocus { get; set; } = true;
    public bool IsMinimised { get; set; }
    public bool ShowsPointer { get; set; } = true;
    public bool IsClosed { get; private set; }
    public IReadOnlyList<ScreenMode> Modes { get; } = [new(1280, 720, 60), new(1920, 1080, 60)];

    public bool VerticalSync { get; set; } = true;

    private (ScreenMode Mode, bool FullScreen)? wished;

    public void SetMode(ScreenMode mode, bool fullScreen) => wished = (mode, fullScreen);

    public void BeginFrame()
    {
        if (wished is var (mode, fullScreen))
            (Width, Height, RefreshRate, IsFullScreen) = (mode.Width, mode.Height, mode.RefreshRate, fullScreen);
        wished = null;
    }

    public void Close() => IsClosed = true;
}
