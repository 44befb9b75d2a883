namespace Cindervale.Server;

// What the keep gives to the whole party: kittens, special runs, an end with everybody alive.
internal static partial class Answers
{
    private static void AnswerPlaces()
    {
        ByCaptain(Network.message_grantBlessing, static (game, _, it) => game.ReceiveBlessingOf(it.A));

        On(Network.message_rescueBackerKitten, static (game, from, it) =>
        {
            // Everybody hears of each kitten once; whoever was too late sees it go.
            if (from.Hero is not { IsAlive: true } || game.Creature(it.A) is not { backerKittenNumber: not 0 and var number } kitten
                || game.Run.backerKittenData is not { } data || data.KittenHasBeenRescued(number))
            {
                return;
            }

            game.Reward(() => data.Rescue(number, game.Run));
            game.Run.netIDDatabase.RemoveCreatureStruct(kitten.netID, removeInventoryItemStructsToo: true, out _);
            game.Tell(Network.message_rescueBackerKitten, it);
        });

        ByCaptain(Network.message_startGameModeFromPortal, static (game, _, it) =>
        {
            if (GameMode.Get((GameModeID)it.A) is { } mode)
                game.EnterPortal(mode);
        });
    }
}
