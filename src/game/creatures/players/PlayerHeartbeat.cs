namespace Cindervale;

/// <summary>One player in the public list of online games.</summary>
public sealed class PlayerHeartbeat
{
    /// <summary>As it was typed: whoever shows it makes it harmless.</summary>
    public string name = "";
}
