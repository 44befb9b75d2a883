namespace Cindervale;

/// <summary>The controller of the game: holds the run that is being played, and the things that exist once.</summary>
public sealed partial class Game : CinderBehaviour
{
    public static Game Global { get; internal set; } = null!;

    public new AlertBox alertBox = null!;
    public new CanvasMenu canvasMenu = null!;
    public new DungeonRoomEditor dungeonRoomEditor = null!;
}
