using Microsoft.Xna.Framework;

namespace Cindervale.Engine;

/// <summary>The real window.</summary>
internal sealed class DesktopWindow(DesktopHost host, GraphicsDeviceManager graphics) : IWindow
{
    private (ScreenMode Mode, bool FullScreen)? wished, applied;

    public int Width => host.GraphicsDevice.PresentationParameters.BackBufferWidth;
    public int Height => host.GraphicsDevice.PresentationParameters.BackBufferHeight;

    public string Title
    {
        get => host.Window.Title;
        set => host.Window.Title = value;
    }

    public bool IsFullScreen => graphics.IsFullScreen;
    public int RefreshRate => Sdl.GetCurrentMode(Display, out var mode) == 0 && mode.RefreshRate > 0 ? mode.RefreshRate : 60;

    public int AntiAliasing
    {
        get => ((GraphicsPainter)Host.Painter).AntiAliasing;
        set => ((GraphicsPainter)Host.Painter).AntiAliasing = value;
    }

    public bool HasFocus => host.IsActive;
    public bool IsMinimised => (Sdl.GetWindowFlags(host.Window.Handle) & Sdl.MinimisedFlag) != 0;
    public bool VerticalSync { set => _ = Sdl.SetSwapInterval(value ? 1 : 0); }

    public bool ShowsPointer
    {
        get => host.IsMouseVisible;
        set => host.IsMouseVisible = value;
    }

    private int Display => Math.Max(0, Sdl.GetDisplayOf(host.Window.Handle));

    /// <summary>The display as the player's other programs see it.</summary>
    internal ScreenMode DesktopMode =>
        Sdl.GetDesktopMode(Display, out var mode) == 0
            ? new(mode.Width, mode.Height, mode.RefreshRate > 0 ? mode.RefreshRate : 60)
            : new(Width, Height, RefreshRate);

    public IReadOnlyList<ScreenMode> Modes
    {
        get
        {
            var modes = new SortedSet<(int, int, int)>(); // the display lists each once for every colour depth
            for (int i = 0; i < Sdl.CountModes(Display); i++)
            {
                if (Sdl.GetMode(Display, i, out var mode) == 0)
                    modes.Add((mode.Width, mode.Height, mode.RefreshRate > 0 ? mode.RefreshRate : 60));
            }

            return [.. modes.Select(static mode => new ScreenMode(mode.Item1, mode.Item2, mode.Item3))];
        }
    }

    public void SetMode(ScreenMode mode, bool fullScreen) => wished = (mode, fullScreen);

    public void BeginFrame()
    {
        if (wished is not var (mode, fullScreen))
            return;
        wished = null;
        if (fullScreen && !Modes.Any(known => (known.Width, known.Height) == (mode.Width, mode.Height)))
            mode = DesktopMode; // in a size that the display doesn't know, players would see a piece of the picture
        if (applied == (mode, fullScreen) && (Width, Height, IsFullScreen) == (mode.Width, mode.Height, fullScreen))
            return; // every change makes the screen flicker
        applied = (mode, fullScreen);

        // Whoever wants the display as it is gets a window without a frame, which other programs can cover without flicker.
        bool switches = fullScreen && mode != DesktopMode;
        if (fullScreen && !switches)
        {
            // The window manager does this as well, but not every session has one.
            int display = Display;
            Sdl.SetWindowSize(host.Window.Handle, mode.Width, mode.Height);
            Sdl.SetWindowPosition(host.Window.Handle, Sdl.CentredOn(display), Sdl.CentredOn(display));
        }
        graphics.PreferredBackBufferWidth = mode.Width;
        graphics.PreferredBackBufferHeight = mode.Height;
        graphics.HardwareModeSwitch = switches;
        graphics.IsFullScreen = fullScreen;
        graphics.ApplyChanges();
        if (switches)
        {
            var exact = new Sdl.DisplayMode { Width = mode.Width, Height = mode.Height, RefreshRate = mode.RefreshRate };
            _ = Sdl.SetWindowMode(host.Window.Handle, exact);
        }
        VerticalSync = Clock.VerticalSync; // a new surface starts with its own idea
    }

    public void Close() => host.Exit();
}
