namespace Cindervale;

/// <summary>A short way to everything that exists once, and to texts. All code of the game can use these names as they stand.</summary>
/// <remarks>They give null until the thing itself has woken; records and rules must bear that, since they also run without a scene.</remarks>
public static class Singletons
{
    public static App app => App.Global;
    public static Session session => Session.Global;
    public static Device device => Device.Global;
    public static Game game => Game.Global;
    public static Database db => Database.Global;
    public static Network network => Network.Global;
    public static Platform platform => App.Global?.currentPlatform!;
    public static AlertBox alertBox => Game.Global?.alertBox!;
    public static CanvasMenu canvasMenu => Game.Global?.canvasMenu!;
    public static DungeonRoomEditor dungeonRoomEditor => Game.Global?.dungeonRoomEditor!;

    private static readonly Cheats cheatsWithoutGame = new();

    /// <summary>Servers have no game, but their rooms grow by the same code.</summary>
    public static Cheats cheats => Game.Global?.cheats ?? cheatsWithoutGame;

    /// <summary>The text with that ID in the player's language.</summary>
    public static string GetString(string stringID) => Database.TextOf(stringID);
}
