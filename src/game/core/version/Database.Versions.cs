namespace Cindervale;

public partial class Database
{
    /// <summary>The one that is running; known before the registries are filled.</summary>
    internal static Version CurrentVersion => releasedVersions[^1];

    /// <summary>Every version that was ever released, the newest last.</summary>
    private static readonly Version[] releasedVersions =
    [
        new() { versionStruct = VersionStruct.Current, date = new Date(2026, Month.December, 22) },
    ];

    /// <inheritdoc cref="releasedVersions"/>
    public readonly List<Version> versions = [];

    private void Rebuild_Versions()
    {
        versions.Clear();
        versions.AddRange(releasedVersions);
    }
}
