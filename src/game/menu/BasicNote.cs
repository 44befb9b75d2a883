namespace Cindervale;

/// <summary>An entry of the pages about the game.</summary>
public sealed partial class BasicNote : CinderClass
{
    public string title = "";

    /// <summary>Above its page, if it isn't the title.</summary>
    public string heading = "";
    public string description = "";

    /// <summary>At the right end of its row.</summary>
    public string versionText = "";
    public Picture? spriteAfterDescription;
}
