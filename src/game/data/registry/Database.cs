namespace Cindervale;

/// <summary>The registry in which everything that the game knows is filed by its ID.</summary>
public partial class Database : CinderBehaviour
{
    public static Database Global { get; internal set; } = null!;

    public Database2 database2 = null!;
}
