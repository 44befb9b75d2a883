using System.Net;

namespace Cindervale.Server;

// Nobody takes so much that nothing is left for the others.
internal sealed partial class RelayServer
{
    private readonly Allowance beginnings = new(most: 50, perSecond: 1.0 / 600.0); // each may end as a file that is kept for months

    // A room, a new run or the whole record takes some milliseconds, and so does a hero's new body on the machines of his friends. Twenty parties that hurry
    // ask for half as many.
    private readonly Allowance work = new(most: 500, perSecond: 10.0);

    // Bytes that are sent there. Eighty players in the thick of a fight get that many a second, and thirty who come into long runs as many at once.
    private readonly Allowance line = new(most: 10_000_000, perSecond: 500_000.0);

    private readonly Allowance letters = Allowance.OfLog();

    /// <summary>What nobody answers is not missed: no party is that fast.</summary>
    private bool MayAsk(Seat seat, NetworkMessageID messageID) =>
        messageID is not (NetworkMessageID.DungeonRoomTransitionHelper or NetworkMessageID.RestartGame or NetworkMessageID.SyncGameStruct
            or NetworkMessageID.SetCreatureBody2) || work.Take(seat.Place);

    private int RunsPerNetwork => Math.Max(4, settings.MaximumGames / 10);

    bool INetworkPortListener.LetsIn(IPEndPoint caller)
    {
        string place = PlaceOf(caller);
        return seats.Count(seat => seat.Place == place) < RunsPerNetwork * MostSeatsPerGame;
    }

    private string PlaceOf(IPEndPoint caller) => TcpDoor.NetworkOf(Door.Games?.Behind(caller) ?? caller.Address);

    /// <summary>A run whose players have all left makes room if need be: it is on the disk, and whoever comes back wakes it.</summary>
    private bool HasPlaceFor(string network)
    {
        bool isFull = games.Count >= settings.MaximumGames;
        bool hasEnough = games.Values.Count(game => game.BegunFrom == network) >= RunsPerNetwork;
        if (!isFull && !hasEnough)
            return true;
        if (games.Values.Where(game => game.Seats.Count == 0 && (!hasEnough || game.BegunFrom == network))
            .MinBy(static game => game.EmptySince) is not { } empty)
        {
            return false;
        }

        store.Save(empty);
        games.Remove(empty.Run.netID.ushortValue);
        Log.Info($"{empty} makes room.");
        return true;
    }
}
