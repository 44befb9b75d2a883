using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace Cindervale.Engine;

/// <summary>Opens the real window and runs the frames of the <see cref="Loop"/> in it until the game ends.</summary>
public sealed class DesktopHost : Microsoft.Xna.Framework.Game
{
    private const string IconPicture = "title/badge";
    private const float IconSize = 128f; // pixels

    private readonly GraphicsDeviceManager graphics;
    private readonly System.Action begin;
    private readonly Stopwatch sinceFrame = new();
    private Func<ScreenMode, (ScreenMode Mode, bool IsFullScreen)>? firstMode;
    private GraphicsPainter? painter;
    private DesktopDevices? devices;
    private Task<PictureRaster?>? icon;
    private int darkFrames = 3;
    private bool rendersSounds;
    private float standsStillSince; // seconds since the last painted frame

    private DesktopHost(string title, int width, int height, System.Action begin)
    {
        this.begin = begin;
        graphics = new GraphicsDeviceManager(this)
        {
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            PreferredDepthStencilFormat = DepthFormat.None, // the frame has its own
            HardwareModeSwitch = false,
        };
        Window.Title = title;
        Window.AllowUserResizing = IsMouseVisible = true;
        IsFixedTimeStep = false; // we cut frames into fixed steps ourselves
        InactiveSleepTime = TimeSpan.Zero; // the others play on while one of them looks elsewhere
    }

    /// <summary>Returns when the window is closed. The game is set up by the call given, which finds window and graphics card ready.</summary>
    /// <param name="title">Of the window.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="begin">Sets up the game.</param>
    /// <param name="firstPictures">Are drawn by the other cores while the window opens.</param>
    /// <param name="firstMode">Knows how the window shall open on a display, in place of the size given.</param>
    public static void Run(
        string title, int width, int height, System.Action begin, IEnumerable<string>? firstPictures = null,
        Func<ScreenMode, (ScreenMode Mode, bool IsFullScreen)>? firstMode = null)
    {
        FindLibraries();
        Host.Speaker = new DesktopSpeaker();
        Sounds.BeginReading();
        Host.Network = new DesktopNetwork();
        Pictures.AreDrawn = true;
        Pictures.Load(firstPictures ?? []);
        try
        {
            using var host = new DesktopHost(title, width, height, begin) { firstMode = firstMode };
            if (!Sdl.HasDisplay && Environment.GetEnvironmentVariable("SDL_VIDEODRIVER") == null) // whoever names one knows what he does
            {
                Log.Info("There is no display to play on.");
                Console.Error.WriteLine("There is no display to play on.");
                Environment.ExitCode = 1;
                return;
            }
            host.Run();
            Environment.ExitCode = Application.ExitCode;
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "the program ends"); // players send us the log, not what a terminal has shown
            Scene.Tell(Notice.Quitting); // who has something to save can still do it
            throw;
        }
        finally
        {
            Pictures.Forget();
            Host.Reset();
        }
    }

    /// <summary>Throws if one is missing that draws pictures or letters: no window could say so later.</summary>
    private static void FindLibraries()
    {
        NativeLibrary.Load("libSkiaSharp", typeof(SkiaSharp.SKObject).Assembly, null);
        NativeLibrary.Load("libHarfBuzzSharp", typeof(HarfBuzzSharp.NativeObject).Assembly, null);
    }

    protected override void Initialize()
    {
        base.Initialize();
        Screen.HasShownPicture = false;
        Host.Painter = painter = new GraphicsPainter(GraphicsDevice);
        var window = new DesktopWindow(this, graphics);
        Host.Window = window;
        Host.Devices = devices = new DesktopDevices(() => (Window.ClientBounds.Width, Window.ClientBounds.Height));
        Host.System = new DesktopSystem(GraphicsDevice.Adapter.Description);
        Screen.AtStart = window.DesktopMode;
        if (firstMode?.Invoke(Screen.AtStart) is var (mode, isFullScreen)) // before anybody sees it
        {
            window.SetMode(mode, isFullScreen);
            window.BeginFrame();
        }

        // Below that, nobody can read or hit anything.
        Sdl.SetLeastWindowSize(Window.Handle, Math.Min(graphics.PreferredBackBufferWidth, 640), Math.Min(graphics.PreferredBackBufferHeight, 360));
        begin();
        sinceFrame.Start();
    }

    protected override void Update(GameTime gameTime)
    {
        float duration = (float)sinceFrame.Elapsed.TotalSeconds;
        sinceFrame.Restart();
        Loop.RunFrame(duration);
    }

    protected override void OnExiting(object sender, ExitingEventArgs args)
    {
        args.Cancel = !Application.CloseWindow();
        base.OnExiting(sender, args);
    }

    /// <summary>A picture that stands still is only painted again now and then, in case another window has left its traces.</summary>
    protected override bool BeginDraw()
    {
        const float Pause = 0.5f, Nap = 0.03f; // seconds
        if (Application.StandsStill && Screen.HasShownPicture && (standsStillSince += Nap) < Pause)
        {
            Thread.Sleep((int)(Nap * 1000f));
            return false;
        }
        standsStillSince = 0f;
        return base.BeginDraw();
    }

    protected override void Draw(GameTime gameTime)
    {
        if (darkFrames > 0)
        {
            GraphicsDevice.Clear(Microsoft.Xna.Framework.Color.Black); // the window manager still fits the window, and would show a picture in its corner
            return;
        }

        Pictures.FitTo(UICanvas.FinestScale);
        Stage.Draw(Host.Painter);
    }

    protected override void EndDraw()
    {
        base.EndDraw();
        if (darkFrames > 0)
        {
            darkFrames--;
        }
        else if (!Screen.HasShownPicture)
        {
            Screen.HasShownPicture = true;
            icon = Task.Run(static () => Pictures.Draw(IconPicture, IconSize));
        }

        if (Screen.HasShownPicture && !Sounds.CanWait && !rendersSounds) // until now all cores were busy with the first pictures
        {
            rendersSounds = true;
            Sounds.BeginRendering();
        }

        if (icon is { IsCompletedSuccessfully: true, Result: { } drawn })
        {
            Sdl.SetWindowIcon(Window.Handle, drawn.Level(0)[(PictureRaster.Rim * (drawn.Width + 1))..], drawn.InnerWidth, drawn.InnerHeight, drawn.Width);
            drawn.Return();
            icon = null;
        }

        WaitForNextFrame();
    }

    /// <summary>Keeps to the wished frame rate. Sleeping is too coarse for the last part of the way.</summary>
    private void WaitForNextFrame()
    {
        if (Clock.TargetFrameRate <= 0)
            return;
        double length = 1.0 / Clock.TargetFrameRate;
        if (Clock.VerticalSync)
            length -= 0.001; // the display sets the beat; we only keep faster ones at bay
        while (length - sinceFrame.Elapsed.TotalSeconds is var left and > 0.0)
        {
            if (left > 0.002)
                Thread.Sleep(1);
            else
                Thread.SpinWait(50);
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            painter?.Dispose();
            devices?.Dispose();
        }
        base.Dispose(disposing);
    }
}
