namespace Cindervale;

public sealed partial class App
{
    public static void SetTargetFrameRate(int framesPerSecond, bool setFixedTimestep)
    {
        Clock.TargetFrameRate = framesPerSecond;
        if (setFixedTimestep)
            FixedTimestep.OnTargetFramerateChanged();
    }

    public void SetScreenResolution(ScreenMode resolution, bool fullScreen, bool saveToDisk)
    {
        SetScreen(resolution, fullScreen);
        options.SetResolutionData(resolution);
        if (saveToDisk)
            options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
    }

    /// <summary>Changes nothing else: the way back finds the same resolution.</summary>
    public static void SetFullScreen(bool useFullScreen) => SetScreen(app.options.StoredScreenMode ?? StartupInfo.Global.Resolution, useFullScreen);

    private static void SetScreen(ScreenMode resolution, bool fullScreen) =>
        Screen.Set(FittingTo(StartupInfo.Global.Resolution, resolution, fullScreen), fullScreen);

    /// <summary>Nobody could grab the frame of a window that is as large as the display.</summary>
    internal static ScreenMode FittingTo(ScreenMode display, ScreenMode resolution, bool fullScreen) =>
        fullScreen || resolution.Width < display.Width && resolution.Height < display.Height
            ? resolution
            : resolution with { Width = display.Width * 3 / 4, Height = display.Height * 3 / 4 };
}

public static class VerticalSync
{
    public static bool IsOn => Clock.VerticalSync;

    public static void SetState(VerticalSyncState state)
    {
        Clock.VerticalSync = state == VerticalSyncState.On;
        FixedTimestep.OnTargetFramerateChanged();
    }
}

/// <summary>Physics takes a step for each picture, and never fewer than a hundred a second.</summary>
public static class FixedTimestep
{
    public const float MaximumFixedTimestep = 0.01f; // seconds

    public static void OnTargetFramerateChanged()
    {
        int rate = VerticalSync.IsOn ? Screen.RefreshRate
            : Clock.TargetFrameRate >= 0 ? Clock.TargetFrameRate
            : DeviceScreen.HighestPossibleRefreshRate;
        Clock.LongestFixedStep = rate <= 0 ? MaximumFixedTimestep : MathF.Min(1f / rate, MaximumFixedTimestep);
    }
}
