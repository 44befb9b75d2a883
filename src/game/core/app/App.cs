namespace Cindervale;

/// <summary>The program itself: its platform, its settings, its beginning and its end.</summary>
public sealed partial class App : CinderBehaviour
{
    public static App Global { get; internal set; } = null!;

    public readonly CommandLineArgumentImporter commandLineArgumentImporter = new();

    public Platform currentPlatform = null!;
}
