namespace Cindervale;

/// <summary>
/// "-play" leads from the start right into a run, for everybody who works on rooms, creatures or fights. It may be followed by the number of players; "-room 12" goes on to
/// that room, and "-seed" makes the run repeatable.
/// </summary>
public sealed class QuickStart : CinderBehaviour
{
    private static Dictionary<string, string> Arguments => app.commandLineArgumentImporter.arguments;

    private bool hasBegun;

    public static void AddIfAsked()
    {
        if (Application.Arguments.Contains("-play"))
            new SceneObject(nameof(QuickStart)).Add<QuickStart>();
    }

    public override void Frame()
    {
        if (!hasBegun)
        {
            if (game.GameState == null || game.GameState != db.gameState_showingTitleScreen)
                return;
            hasBegun = true;
            int players = int.TryParse(Arguments["play"], out int wanted) ? Math.Clamp(wanted, 1, game.humanPlayers.Count) : 1;
            game.gameSetup.seed = Arguments.GetValueOrDefault("seed", "");
            game.gameSetup.EnterDungeonAsNewGame(players == 1 ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, players, db.DefaultRuleset.ID);
            game.HandOutInputDevices();
            return;
        }

        if (game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        if (ushort.TryParse(Arguments.GetValueOrDefault("room"), out ushort room))
            game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, room, LoadingSpeed.Regular, repositionPlayerCreatures: true, saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);
        Object.Destroy();
    }
}
