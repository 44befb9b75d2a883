using System.Runtime.CompilerServices;

namespace Cindervale.Server;

/// <summary>
/// What the server does when a machine tells something. Each row says for whom it may be told, keeps the record, and tells the others, or everybody.
/// </summary>
/// <remarks>
/// Two things must not be taken for each other. What no honest game can say (it speaks for somebody else's hero, it gives itself something) counts against the
/// machine: <see cref="ByHero"/> and <see cref="Pass"/> see to the first, <see cref="Never"/> to the second. But words take their time. Whatever comes too
/// late, twice, or from somebody who only looked on is no fault: a row has no other way to refuse it than to do nothing, or to answer with the truth if
/// somebody waits for it. Nor is what a game says because of others' words: somebody else would throw it out with them. And what no game says reaches nobody,
/// whatever it counts: those who play with a stranger rely on that.
/// </remarks>
internal static partial class Answers
{
    private delegate void Row(OnlineGame game, Seat from, DataReader reader);

    private static readonly Row?[] rows = new Row?[byte.MaxValue + 1];

    static Answers()
    {
        AnswerActions();
        AnswerFights();
        AnswerRequests();
        AnswerScenes();
        AnswerPlaces();
    }

    /// <exception cref="DamagedDataException">No honest game says that.</exception>
    public static void Answer(OnlineGame game, Seat from, NetworkMessageID messageID, DataReader reader)
    {
        if (rows[(byte)messageID] is not { } row)
            throw new DamagedDataException("Nobody tells a server that.");
        if (!from.IsElsewhere || IsAboutMachine(messageID))
            row(game, from, reader);
    }

    /// <summary>For who still stands in another run, the numbers of creatures mean others than here.</summary>
    private static bool IsAboutMachine(NetworkMessageID messageID) =>
        messageID is NetworkMessageID.DungeonRoomTransitionHelper or NetworkMessageID.SyncGameStruct or NetworkMessageID.CreateChatMessage
            or NetworkMessageID.SetWeaponSelectorPrefs or NetworkMessageID.SetWeaponSelectorSlotData;

    #region Who may say it

    /// <summary>Anybody may.</summary>
    private static void On<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, Action<OnlineGame, Seat, TSent> answer)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived> =>
        rows[message.HeaderByte] = (game, from, reader) =>
        {
            var it = Log.Silently(TSent.NewFromReader, reader); // what is wrong with it is noted beside his name
            reader.CheckTags();
            answer(game, from, it);
        };

    /// <summary>Everybody for his own hero. The row gets the hero.</summary>
    private static void ByHero<TSent, TReceived>(
        NetworkMessage<TSent, TReceived> message, Func<TSent, NetID> heroOf, Action<OnlineGame, Seat, CreatureStruct, TSent> answer)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived> =>
        On(message, (game, from, it) =>
        {
            var speaker = game.Creature(heroOf(it));
            Never(speaker != null && speaker.parentPlayerNetID != from.PlayerNetID);
            if (speaker != null)
                answer(game, from, speaker, it);
        });

    /// <summary>Only the captain, for the whole party. Whoever isn't the captain any more need not know it yet.</summary>
    private static void ByCaptain<TSent, TReceived>(NetworkMessage<TSent, TReceived> message, Action<OnlineGame, Seat, TSent> answer)
        where TSent : INetworkMessageStruct<TSent>
        where TReceived : INetworkMessageStruct<TReceived> =>
        On(message, (game, from, it) =>
        {
            if (from.IsCaptain)
                answer(game, from, it);
        });

    /// <summary>
    /// What a creature does is known where it is steered, and passed on as it is: everybody steers his own hero, and the captain's machine everybody who
    /// belongs to nobody.
    /// </summary>
    private static void Pass<T>(NetworkMessage<T> message, Func<T, NetID> creatureOf, Action<OnlineGame, CreatureStruct, T>? keep = null,
        Func<OnlineGame, CreatureStruct, T, bool>? happens = null) where T : INetworkMessageStruct<T> =>
            PassIf(message, Steers, creatureOf, keep, happens);

    /// <inheritdoc cref="Pass"/>
    /// <param name="message">What it does.</param>
    /// <param name="mayTell">Asked for creatures that belong to nobody.</param>
    /// <param name="creatureOf">Who does it.</param>
    /// <param name="keep">What the record knows of it.</param>
    /// <param name="happens">False if no such creature ever does it, or if something else came of it, which the others have heard. Null for always.</param>
    private static void PassIf<T>(NetworkMessage<T> message, Func<Seat, CreatureStruct, bool> mayTell, Func<T, NetID> creatureOf,
        Action<OnlineGame, CreatureStruct, T>? keep, Func<OnlineGame, CreatureStruct, T, bool>? happens = null) where T : INetworkMessageStruct<T> =>
        On(message, (game, from, it) =>
        {
            if (game.Creature(creatureOf(it)) is not { } creature)
                return;
            Never(creature.BelongsToAPlayer && creature.parentPlayerNetID != from.PlayerNetID);
            if (!creature.BelongsToAPlayer && !mayTell(from, creature) || happens?.Invoke(game, creature, it) == false)
                return;
            keep?.Invoke(game, creature, it);
            game.TellOthers(from, message, it);
        });

    /// <summary>
    /// Only for what cannot come from an honest game, however slow the lines are and whatever the others do meanwhile: it ends the row, and whoever goes on
    /// like that is let go.
    /// </summary>
    private static void Never(bool isSaid, [CallerArgumentExpression(nameof(isSaid))] string what = "")
    {
        if (isSaid)
            throw new DamagedDataException($"No game says that: {what}");
    }

    #endregion

    private static CreatureStruct? Creature(this OnlineGame game, NetID netID) => game.Run.netIDDatabase.GetCreatureStruct(netID);
}
