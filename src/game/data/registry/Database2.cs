namespace Cindervale;

/// <summary>The younger half of the registry.</summary>
public sealed partial class Database2 : CinderBehaviour
{
    /// <summary>The newest last.</summary>
    public readonly List<Version> versions = [];
}
