namespace Cindervale;

public sealed partial class Game
{
    /// <summary>The language chosen in the options.</summary>
    public Language? CurrentLanguage { get; set; }
}
