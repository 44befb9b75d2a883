namespace Cindervale;

/// <summary>One player chooses something at a statue, rack, mirror or terminal. The others can only look on.</summary>
public sealed class GameState_UsingQuasiModalCanvas : GameState
{
    private Player? chooser;

    public Player? Player => chooser;

    /// <summary>Before the state is pushed.</summary>
    public void SetQuasiModalVars(Player player) => chooser = player;

    public override bool InputIsAllowedFromPlayer(Player player) => player == chooser;
    public override bool OnlyAllowInputFromQuasiModalCanvas => true;

    /// <summary>Whoever plays alone chooses in peace at home and knows what he does elsewhere. With two, the dungeon waits, so that nobody dies while his friend reads.</summary>
    public override bool PauseGameIfPlayingOffline =>
        !device.isOnline && game.TotalHumanPlayers != 1 && game.currentGameStruct.CurrentDungeonRoomStruct is not { roomNumber: 0 };

    /// <summary>It still has to find the one who chooses.</summary>
    public override bool AllowCameraMovementDuringPause => PauseGameIfPlayingOffline;
}
