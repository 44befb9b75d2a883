namespace Cindervale;

/// <summary>One player chooses something at a statue, rack, mirror or terminal. The others can only look on.</summary>
public sealed class GameState_UsingQuasiModalCanvas : GameState
{
    private Player? chooser;
    private DungeonRoomObject? place;
    private QuasiModalMode mode;

    public Player? Player => chooser;
    public DungeonRoomObject? Place => place;

    /// <summary>His middle when he began to choose. The camera rests there, whatever happens to him meanwhile.</summary>
    public Vector2 CreatureCentre { get; private set; }

    /// <summary>Before the state is pushed.</summary>
    public void SetQuasiModalVars(Player player, DungeonRoomObject chosenAt, QuasiModalMode newMode) => (chooser, place, mode) = (player, chosenAt, newMode);

    public override bool InputIsAllowedFromPlayer(Player player) => player == chooser;
    public override bool OnlyAllowInputFromQuasiModalCanvas => true;
    public override bool ForcePlayerHudsDisabled => true;

    /// <summary>
    /// Whoever plays alone chooses in peace at home and knows what he does elsewhere. With two, the dungeon waits, so that nobody dies while his friend reads.
    /// </summary>
    public override bool PauseGameIfPlayingOffline =>
        !device.isOnline && game.TotalHumanPlayers != 1 && game.currentGameStruct.CurrentDungeonRoomStruct is not { roomNumber: 0 };

    /// <summary>It still has to find the one who chooses.</summary>
    public override bool AllowCameraMovementDuringPause => PauseGameIfPlayingOffline;

    public override void OnAddedToStack()
    {
        if (chooser?.creature is not { body: { } body } hero)
            return;
        CreatureCentre = body.CenterPointPosition;
        game.gameCamera.mode = GameCameraMode.UsingQuasiModalCanvas;
        game.gameCamera.SetTarget(body.centerPoint, hero);
    }

    public override void OnRemovedFromStack()
    {
        if (game.gameCamera.mode == GameCameraMode.UsingQuasiModalCanvas)
            game.gameCamera.mode = GameCameraMode.Default;
        bool warp = mode is QuasiModalMode.Reward or QuasiModalMode.Difficulty && game.TotalHumanPlayers == 1;
        if (place.Exists())
            game.SetAndWarpCameraToPlayer1CreatureOrCouchCoopCameraTarget(warp);
        place = null;
    }
}
