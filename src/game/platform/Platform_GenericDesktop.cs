namespace Cindervale;

/// <summary>The edition for computers: files on the disk, the display's own sizes, a window if the player wants one.</summary>
public class Platform_GenericDesktop : Platform
{
    private const int LowestHeight = 700; // below that, menus and panels lie on top of each other

    public Platform_GenericDesktop()
    {
        id = PlatformID.Itch_Desktop;
        userCanExitGame = true;
        supportsChangingVSync = supportsChangingScreenResolutions = supportsWindowedMode = true;
        AllowsShowingDebugLog = true;
    }

    public override string ClientPlatformIDForHeartbeats => "itch";

    public override bool ShowFeedbackButton => GameWebService.IsThere;
    public override bool UsesLeaderboards => GameWebService.IsThere;
    public override bool ShowLeaderboardTab => UsesLeaderboards;

    public override string AccountDisplayName => ""; // nobody signs in here

    public override void StartStartingForStartup() => hasFinishedStartingForStartup = true;

    protected override IEnumerable<ScreenMode> FindResolutions()
    {
        var modes = Screen.Modes.Where(static mode => mode.Height >= LowestHeight && mode.Width >= mode.Height).Reverse().ToList();
        // Some displays only know themselves. A window can still be smaller.
        return modes.Count > 1 ? modes : DeviceScreen.GetMobileResolutions(StartupInfo.Global.Resolution);
    }

    public override void PickAndSetBestResolution() => App.SetFullScreen(app.options.fullscreen.IsEnabled);
}
