namespace Cindervale;

// The screen, and what players hold in their hands.
public partial class Platform
{
    private readonly List<ScreenMode> _resolutions = [];

    public int defaultTargetFramerate = 60;
    public VerticalSyncState defaultVerticalSyncID = VerticalSyncState.On;

    public bool supportsChangingVSync;
    public bool supportsChangingScreenResolutions;
    public bool supportsWindowedMode;

    /// <summary>What players can choose from, the largest first. Never empty once start-up has begun.</summary>
    public IReadOnlyList<ScreenMode> Resolutions => _resolutions;

    public virtual int DefaultAntiAliasingAmount => 0;

    /// <summary>"-devicemodel fs8010" shows the game as on that phone.</summary>
    public void SetValuesForDeviceScreen(DeviceScreen screen)
    {
        if (DeviceScreenProfile.Find(app.commandLineArgumentImporter.arguments.GetValueOrDefault("devicemodel", Machine.Model)) is not { } profile)
            return;
        screen.profile = profile;
        Log.Info($"DeviceScreen: Style = {profile.screenStyle}. CornerRadius = {profile.cornerRadius}");
    }

    public void PopulateResolutions()
    {
        _resolutions.Clear();
        _resolutions.AddRange(FindResolutions());
    }

    protected abstract IEnumerable<ScreenMode> FindResolutions();

    /// <summary>For players who have not chosen yet. It is not remembered, so a new display is used to the full.</summary>
    public abstract void PickAndSetBestResolution();
}
