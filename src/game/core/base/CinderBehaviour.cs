using System.Diagnostics.CodeAnalysis;

namespace Cindervale;

/// <summary>The base of every component of the game: a short way to everything that exists once, and to texts.</summary>
/// <remarks>The accessors give null until the thing itself has woken; records and rules must bear that, since they also run without a scene.</remarks>
public abstract class CinderBehaviour : Component
{
    protected static App app => App.Global;
    protected static Session session => Session.Global;
    protected static Device device => Device.Global;
    protected static Game game => Game.Global;
    protected static Database db => Database.Global;
    protected static Database2 db2 => Database.Global?.database2!;
    protected static Network network => Network.Global;
    protected static Platform platform => App.Global?.currentPlatform!;
    protected static TimeGetter time => TimeGetter.Global;
    protected static AlertBox alertBox => Game.Global?.alertBox!;
    protected static CanvasMenu canvasMenu => Game.Global?.canvasMenu!;
    protected static DungeonRoomEditor dungeonRoomEditor => Game.Global?.dungeonRoomEditor!;

    /// <summary>The text with that ID in the player's language.</summary>
    protected static string GetString(string stringID) => Database.TextOf(stringID);

    /// <summary>Not null. Does not ask whether a scene object has been destroyed; <see cref="ExistsTest"/> does.</summary>
    protected static bool Exists([NotNullWhen(true)] object? thing) => thing != null;

    /// <inheritdoc cref="Files.EmptyFolder"/>
    protected static void EmptyDirectory(string directory) => Files.EmptyFolder(directory);

    /// <summary>May be called every frame: an object in the wanted state is not touched.</summary>
    protected void SetActiveIfNeeded() => Object.Active = true;

    /// <inheritdoc cref="SetActiveIfNeeded"/>
    protected void SetInactiveIfNeeded()
    {
        if (HasObject && Object.Exists())
            Object.Active = false;
    }
}
