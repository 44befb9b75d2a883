namespace Cindervale;

/// <summary>What differs between the editions of the game: storage, accounts, screens. The answers here are those of an edition that has nothing special.</summary>
public partial class Platform : CinderBehaviour
{
    public PlatformID id;
    public int defaultTargetFramerate = 60;

    /// <summary>Start-up waits for this.</summary>
    public bool hasFinishedStartingForStartup;

    public virtual bool StorageTypeHasChangedThisSession => false;
    public virtual bool IsReadyToCreateSavefileDirectory => true;

    /// <summary>Signing in takes long enough that players should see their own settings meanwhile.</summary>
    public virtual bool LoadsLocalOptionsBeforeSigningIn => false;

    /// <summary>Where files are kept; ends with a slash.</summary>
    public virtual string SavefileDirectory_Local => Files.DataFolder + "/";

    public virtual void SetValuesForDeviceScreen(DeviceScreen screen) { }
    public virtual void PopulateResolutions() { }
    public virtual void RebuildBannedTasks() { }
    public virtual void OnLocalOptionsFinishedImportingFromIniFile() { }
    public virtual void OnGameStateChanged(GameState newState) { }
    public virtual void OnGameImportedAccountFile() { }

    public virtual void PickAndSetBestResolution(bool writeIniFile) { }

    public virtual void StartStartingForStartup() => hasFinishedStartingForStartup = true;
}
