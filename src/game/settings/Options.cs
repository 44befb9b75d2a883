namespace Cindervale;

/// <summary>All settings, and the files that keep them.</summary>
public sealed partial class Options : CinderBehaviour
{
    public void OnAwake() => Unfinished.Note("settings");

    /// <summary>Bears being called several times; writes nothing.</summary>
    public void ImportValuesFromFileSystem() => Unfinished.Note("settings");

    public void GenerateIniFilesAndCommitToDisk(bool includeSyncedFile, byte customGamepadNumber = 0) => Unfinished.Note("settings");
}
