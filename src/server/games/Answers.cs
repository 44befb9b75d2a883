namespace Cindervale.Server;

/// <summary>
/// What the server does when a machine tells something. Each row checks whether that machine may say so, keeps the record, and tells the others, or everybody. A message
/// without a row is refused; so is one whose row answers false.
/// </summary>
internal static partial class Answers
{
    private delegate bool Row(OnlineGame game, Seat from, DataReader reader);

    private static readonly Row?[] rows = new Row?[byte.MaxValue + 1];

    static Answers()
    {
        AnswerActions();
        AnswerFights();
        AnswerRequests();
        AnswerScenes();
        AnswerPlaces();
    }

    private static void On<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, Func<OnlineGame, Seat, TSent, bool> answer)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived> =>
        rows[message.HeaderByte] = (game, from, reader) =>
        {
            var it = TSent.NewFromReader(reader);
            reader.CheckTags();
            return answer(game, from, it);
        };

    /// <summary>Passed on as it is, if that machine may speak for the creature.</summary>
    private static void Pass<T>(NetworkMessage<T> message, Func<T, NetID> creatureOf, Action<OnlineGame, CreatureStruct, T>? keep = null) where T : INetworkMessageStruct<T> =>
        On(message, (game, from, it) =>
        {
            if (game.Run.netIDDatabase.GetCreatureStruct(creatureOf(it)) is not { } creature)
                return true; // it has died on the way
            if (!Steers(from, creature))
                return false;
            keep?.Invoke(game, creature, it);
            game.TellOthers(from, message, it);
            return true;
        });

    public static bool Answer(OnlineGame game, Seat from, NetworkMessageID messageID, DataReader reader) => rows[(byte)messageID]?.Invoke(game, from, reader) == true;

    /// <summary>Everybody his own hero; the captain's machine everybody who belongs to nobody.</summary>
    private static bool Steers(Seat from, CreatureStruct creature) =>
        creature.BelongsToAPlayer ? creature.parentPlayerNetID == from.PlayerNetID : from.IsCaptain;

    private static CreatureStruct? Creature(this OnlineGame game, NetID netID) => game.Run.netIDDatabase.GetCreatureStruct(netID);
}
