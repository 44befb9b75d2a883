namespace Cindervale;

/// <summary>
/// "-play" leads from the start right into a run, for everybody who works on rooms, creatures or fights. It may be followed by the number of players; "-room
/// 12" goes on to that room, and "-seed" makes the run repeatable. Such a run is never saved. "-host address" begins a run on a server, and "-join address"
/// joins the one that is there, and "-join back" the one that was left last; "-password" may go with the first two.
/// </summary>
public sealed class QuickStart : CinderBehaviour
{
    private static Dictionary<string, string> Arguments => app.commandLineArgumentImporter.arguments;

    private bool hasBegun;

    public static void AddIfAsked()
    {
        if (Array.Exists(["-play", "-host", "-join"], static word => Application.Arguments.Contains(word)))
            new SceneObject(nameof(QuickStart)).Add<QuickStart>();
    }

    private static bool GoOnline()
    {
        bool isHost = Arguments.TryGetValue("host", out string? address);
        if (!isHost && !Arguments.TryGetValue("join", out address))
            return false;
        bool comesBack = address == "back" && app.options.LastOnlineGame != null;
        network.SetPendingServerStruct(
            comesBack ? app.options.LastOnlineGame : RelayServerStruct.FromText(address == StringConsts.True ? "127.0.0.1" : address!));
        network.lastPasswordSentToRelayServer = Arguments.GetValueOrDefault("password", "");
        network.customString_gameName.SetStringAndTrimIfNeeded(GetString("Network_DefaultDungeonName"));
        game.ConnectToRelayServer(isHost ? NetworkClientIntentionID.ConnectingAsHost : NetworkClientIntentionID.ConnectingAsClient);
        return true;
    }

    public override void Frame()
    {
        if (!hasBegun)
        {
            if (game.GameState == null || game.GameState != db.gameState_showingTitleScreen)
                return;
            hasBegun = true;
            if (GoOnline())
            {
                Object.Destroy();
                return;
            }

            int players = int.TryParse(Arguments["play"], out int wanted) ? Math.Clamp(wanted, 1, game.humanPlayers.Count) : 1;
            game.gameSetup.seed = Arguments.GetValueOrDefault("seed", "");
            game.gameSetup.EnterDungeonForTrial(players);
            game.HandOutInputDevices();
            return;
        }

        if (game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        if (ushort.TryParse(Arguments.GetValueOrDefault("room"), out ushort room))
        {
            GrowRoomsBefore(room);
            game.dungeonRoomTransitioner.BeginTransitioningToRoom(
                NetID.zero, room, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        }

        Object.Destroy();
    }

    /// <summary>All rooms are drawn from the same streams: only after those before it, a room is the one that this seed means.</summary>
    internal static void GrowRoomsBefore(ushort room)
    {
        var run = game.currentGameStruct;
        for (ushort number = 1; number < room; number++)
        {
            if (run.NeedsToLevelUpEnemyCreaturesBeforeLoadingRoomNumber(number))
                run.LevelUpEnemies(number);
            run.CreateRoomStructIfNeeded(number, out _, out _);
        }
    }
}
