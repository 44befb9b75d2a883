namespace Cindervale;

public partial class Database
{
    /// <summary>Every version that was ever released, the newest last.</summary>
    private static readonly Version[] releasedVersions =
    [
        new() { versionStruct = VersionStruct.Current, date = new Date(2026, Month.December, 22) },
    ];

    partial void Rebuild_Versions()
    {
        database2.versions.Clear();
        database2.versions.AddRange(releasedVersions);
    }
}
