namespace Cindervale.Server;

// What the keep gives to the whole party: kittens, special runs, an end with everybody alive.
internal static partial class Answers
{
    private static void AnswerPlaces()
    {
        On(Network.message_grantBlessing, static (game, from, it) =>
        {
            if (from.IsCaptain)
                game.ReceiveBlessingOf(it.A);
            return from.IsCaptain;
        });

        On(Network.message_rescueBackerKitten, static (game, from, it) =>
        {
            // Everybody hears of each kitten once; whoever was too late sees it go.
            if (from.Hero is { IsAlive: true } && game.Creature(it.A) is { backerKittenNumber: not 0 and var number } kitten && game.Run.backerKittenData is { } data && !data.KittenHasBeenRescued(number))
            {
                game.Reward(() => data.Rescue(number, game.Run));
                game.Run.netIDDatabase.RemoveCreatureStruct(kitten.netID, removeInventoryItemStructsToo: true, out _);
                game.Tell(Network.message_rescueBackerKitten, it);
            }

            return true;
        });

        On(Network.message_startGameModeFromPortal, static (game, from, it) =>
        {
            var run = game.Run;
            if (!from.IsCaptain || GameMode.Get((GameModeID)it.A) is not { } mode)
                return false;
            if (run.DungeonHasBegun || run.TotalPlayers < 2)
                return true;
            run.SetGameMode(mode.id);
            mode.InitGameModeForGameStruct(run);
            run.ManipulateHomeRoom_HomeRoomRitualHappened();
            game.Tell(Network.message_startGameModeFromPortal, it);
            return true;
        });
    }
}
