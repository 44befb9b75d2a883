using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Cindervale.Engine;

/// <summary>The real window.</summary>
internal sealed class DesktopWindow(DesktopHost host, GraphicsDeviceManager graphics) : IWindow
{
    public int Width => host.GraphicsDevice.PresentationParameters.BackBufferWidth;
    public int Height => host.GraphicsDevice.PresentationParameters.BackBufferHeight;

    public string Title
    {
        get => host.Window.Title;
        set => host.Window.Title = value;
    }

    public bool IsFullScreen => graphics.IsFullScreen;
    public int RefreshRate { get; private set; } = 60;

    public int AntiAliasing
    {
        get => ((GraphicsPainter)Host.Painter).AntiAliasing;
        set => ((GraphicsPainter)Host.Painter).AntiAliasing = value;
    }

    public bool HasFocus => host.IsActive;
    public bool IsMinimised => false;

    public bool ShowsPointer
    {
        get => host.IsMouseVisible;
        set => host.IsMouseVisible = value;
    }

    public IReadOnlyList<ScreenMode> Modes =>
        field ??= [.. GraphicsAdapter.DefaultAdapter.SupportedDisplayModes.Select(mode => new ScreenMode(mode.Width, mode.Height, 60))];

    public void SetMode(ScreenMode mode, bool fullScreen)
    {
        graphics.PreferredBackBufferWidth = mode.Width;
        graphics.PreferredBackBufferHeight = mode.Height;
        graphics.IsFullScreen = fullScreen;
        RefreshRate = mode.RefreshRate;
        graphics.ApplyChanges();
    }

    public void Close() => host.Exit();
}
