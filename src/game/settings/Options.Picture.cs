/*
 * Declares the video settings and keeps the screen mode the player has chosen. Most settings pass
 * their value to the screen or platform through Follow, and defaults that depend on the device are
 * given as functions, so they are looked up when needed. The screen mode is spread over three
 * numbers, which SetResolutionData writes together and StoredScreenMode turns back into a mode the
 * display offers.
 */
namespace Cindervale;

// The screen, and what stands in its corners.
public sealed partial class Options
{
    public const int ScreenBounds_Min = 95; // per cent
    public const int ScreenBounds_Max = 100;

    /// <summary>
    /// Shared by both bounds. The canvas is only told that something changed, so it does not matter
    /// which of the two it was or what its number is.
    /// </summary>
    private static readonly Action<int> followBounds = static _ => game.canvas_screenBounds.OnBoundsChanged();

    public readonly Option_Switch fullscreen = new(OptionID.Fullscreen, OptionGroup.Video, true)
    {
        // Start-up sets it together with the resolution, so that the screen changes once.
        Follow = static on =>
        {
            // HasFinishedImporting becomes true only after the first import has applied all
            // settings, so that import cannot switch the screen from here. The second test avoids
            // a needless switch when the screen is already in the wanted state.
            if (app.options.HasFinishedImporting && on != Screen.IsFullScreen)
                App.SetFullScreen(on);
        },
    };

    public readonly Option_Switch verticalSync = new(
        OptionID.VerticalSync, OptionGroup.Video, static () => platform.defaultVerticalSyncID == VerticalSyncState.On)
    {
        Works = static () => platform.supportsChangingVSync,
        Follow = static on => VerticalSync.SetState(on ? VerticalSyncState.On : VerticalSyncState.Off),
    };

    /// <summary>
    /// The range starts at 1, so -1 lies outside it and is let in only as the Special value. It
    /// stands last among the stops, after 120.
    /// </summary>
    public readonly Option_Number targetFramerate = new(
        OptionID.TargetFrameRate, OptionGroup.Video, static () => platform.defaultTargetFramerate, 1, int.MaxValue)
    {
        Special = -1, // as many as possible
        Stops = [30, 40, 50, 60, 120, -1],
        Follow = static rate => App.SetTargetFrameRate(rate, setFixedTimestep: true),
        TitleID = "Option_TargetFramerate",
        DescriptionIDs = ["Option_TargetFramerate_Description"],
        Wording = static rate => rate.ToTargetFrameRateAmountString(),
    };

    /// <summary>
    /// Dividing and multiplying whole numbers rounds down to an even count: 3 becomes 2 and 1
    /// becomes 0, should a value between the stops ever arrive.
    /// </summary>
    public readonly Option_Number antiAliasing = new(OptionID.AntiAliasing, OptionGroup.Video, static () => platform.DefaultAntiAliasingAmount, 0, 4)
    {
        Stops = [0, 2, 4],
        Follow = static samples => Screen.AntiAliasing = samples / 2 * 2,
        TitleID = "AntiAliasing_AntiAliasing",
        DescriptionIDs = ["AntiAliasing_AntiAliasing_Description"],
    };

    public readonly Option_UIScale uiScale = new();

    public readonly Option_Number screenBounds_horizontal =
        new(OptionID.ScreenBounds_Horizontal, OptionGroup.Video, static () => device.screen.DefaultBounds_Horizontal, ScreenBounds_Min, ScreenBounds_Max)
        {
            Follow = followBounds,
            Wording = perCent,
        };

    public readonly Option_Number screenBounds_vertical =
        new(OptionID.ScreenBounds_Vertical, OptionGroup.Video, 100, ScreenBounds_Min, ScreenBounds_Max) { Follow = followBounds, Wording = perCent };

    /// <summary>
    /// A field initialiser cannot use the instance being built, so both functions reach the counter
    /// through app.options when they run.
    /// </summary>
    public readonly Option_Switch showFPS = new(OptionID.ShowFPS, OptionGroup.Video, false)
    {
        Follow = static on => app.options.frameCounter.Enabled = on,
        DescriptionIDs = ["Option_ShowFramerate_Description"],
        DebugPanelString = static () => app.options.frameCounter.Text,
    };

    /// <summary>
    /// Has to be assigned before showFPS is applied or asked for its text, because neither checks
    /// for null.
    /// </summary>
    public FrameCounter frameCounter = null!;

    public readonly Option_Switch showPingBar = new(OptionID.ShowPingBar, OptionGroup.Video, true) { IsSyncable = true };
    /// <summary>
    /// A negative charge means the switch does not work on this machine; 0 still counts as a
    /// battery, if an empty one.
    /// </summary>
    public readonly Option_Switch showBattery = new(OptionID.ShowBattery, OptionGroup.Video, false) { Works = static () => Machine.BatteryCharge >= 0f };

    // In no group that can be reset: who resets the picture still wants to see it.
    public readonly Option_Number screenResolution_width = new(OptionID.ScreenResolution_Width, OptionGroup.General, 0, 0, int.MaxValue);
    public readonly Option_Number screenResolution_height = new(OptionID.ScreenResolution_Height, OptionGroup.General, 0, 0, int.MaxValue);
    public readonly Option_Number screenResolution_refreshRate = new(OptionID.ScreenResolution_RefreshRate, OptionGroup.General, 0, 0, int.MaxValue);

    /// <summary>
    /// The refresh rate is left out on purpose of this test: with a width and height but a rate of
    /// 0, a mode of the right size can still be found.
    /// </summary>
    public bool HasEnoughScreenResolutionData => screenResolution_width.IntAmount > 0 && screenResolution_height.IntAmount > 0;

    /// <summary>What the player has chosen, as long as the display still offers it.</summary>
    public ScreenMode? StoredScreenMode
    {
        get
        {
            if (!HasEnoughScreenResolutionData)
                return null;
            var stored = new ScreenMode(screenResolution_width.IntAmount, screenResolution_height.IntAmount, screenResolution_refreshRate.IntAmount);
            ScreenMode? nearest = null;
            foreach (var mode in platform.Resolutions)
            {
                // An exact match wins wherever it stands in the list; otherwise the first mode of
                // the same size stays. With 1920 x 1080 at 144 stored and 60, 120 and 144 on
                // offer, 60 is taken first and then replaced by 144. Without 144 it stays at 60,
                // and with no mode of that size the result is null.
                if (mode == stored || nearest == null && (mode.Width, mode.Height) == (stored.Width, stored.Height))
                    nearest = mode;
            }
            return nearest;
        }
    }

    public void SetResolutionData(ScreenMode mode)
    {
        // None of the three calls saves, so that a half-changed mode is not written; the caller or
        // a later change has to bring them to disk.
        screenResolution_width.SetInt(mode.Width, saveToDisk: false);
        screenResolution_height.SetInt(mode.Height, saveToDisk: false);
        screenResolution_refreshRate.SetInt(mode.RefreshRate, saveToDisk: false);
    }
}
