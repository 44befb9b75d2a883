using System.Diagnostics.CodeAnalysis;

namespace Cindervale;

/// <summary>The base of the plain data classes of the game: records, rules, timers, random streams.</summary>
/// <inheritdoc cref="CinderBehaviour" path="/remarks"/>
public abstract class CinderClass
{
    /// <summary>The tag that ends every tagged record.</summary>
    public const byte HeaderByte_Stop = 255;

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

    /// <inheritdoc cref="CinderBehaviour.GetString"/>
    protected static string GetString(string stringID) => Database.TextOf(stringID);

    /// <inheritdoc cref="CinderBehaviour.Exists"/>
    protected static bool Exists([NotNullWhen(true)] object? thing) => thing != null;

    /// <summary>The public fields in the order of their declaration, as one line of JSON.</summary>
    public string JsonString => JsonCodec.FieldsOf(this);
}
