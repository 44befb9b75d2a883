namespace Cindervale;

/// <summary>The younger half of the registry.</summary>
public sealed partial class Database2 : CinderBehaviour
{
    /// <summary>Every version that was ever released, the newest last.</summary>
    public readonly List<Version> versions = [];
}
