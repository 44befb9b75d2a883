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

    public virtual void SetValuesForDeviceScreen(DeviceScreen screen) { }

    public void PopulateResolutions()
    {
        _resolutions.Clear();
        _resolutions.AddRange(FindResolutions());
    }

    protected abstract IEnumerable<ScreenMode> FindResolutions();

    /// <summary>For players who have not chosen yet. It is not remembered, so a new display is used to the full.</summary>
    public abstract void PickAndSetBestResolution();
}
