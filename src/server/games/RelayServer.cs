/*
 * Runs the relay's online games on one frame loop. A link becomes a Seat in OnConnected, its first
 * packet must be a hello, and Welcome queues what that hello asks for in atTheDoor. LetIn works
 * the queue off a little each Frame, through Begin, Load, Join or LookForRuns, and Admit puts the
 * seat into a game. From then on OnReceived passes its packets to Answer. Start must succeed
 * before Frame is called, since it sets the port that Frame polls.
 */
using System.Text;
using Watch = System.Diagnostics.Stopwatch;

namespace Cindervale.Server;

/// <summary>The door: lets machines in, finds their run, and hands it what they say.</summary>
internal sealed partial class RelayServer(ServerSettings settings) : IServerPart, INetworkPortListener
{
    private const int MostSeatsPerGame = 4;
    private const int MostPacketsWaiting = 2000; // for somebody who asks and asks, but takes nothing; the longest run is a quarter of that
    private const float PatienceWithSilence = 10f; // seconds until it has said hello
    /// <summary>
    /// Saved runs are looked up by so many jobs at once; further seats go back into the queue until
    /// one is done.
    /// </summary>
    private const int MostReaders = 2;

    /// <summary>
    /// The key is the run's netID.ushortValue, and whoever removes a game must use the same one.
    /// </summary>
    private readonly Dictionary<ushort, OnlineGame> games = [];
    private readonly List<Seat> seats = [];
    /// <summary>
    /// A seat may hang up while it stands here. It is not taken out then, but skipped when its turn
    /// comes.
    /// </summary>
    private readonly Queue<Seat> atTheDoor = [];
    /// <summary>
    /// One reader serves all packets, so nothing may lean on it after OnReceived returns. What
    /// waits at the door keeps the hello that was read from it, not the reader.
    /// </summary>
    private readonly DataReader reader = new(default);
    private readonly GameStore store = new();
    private readonly List<Job> readers = [];
    /// <summary>
    /// Null until Start has opened it, which is why Dispose asks first.
    /// </summary>
    private NetworkPort port = null!;

    public IReadOnlyCollection<OnlineGame> Games => games.Values;
    public int Port => port.Number;

    /// <summary>The same port over TCP.</summary>
    public TcpDoor Door { get; } = new();
    private int tcpPort;

    public bool Start()
    {
        byte[] wordsForOtherVersions =
        [
            (byte)DisconnectReason.VersionMismatch, .. Encoding.ASCII.GetBytes(Database.CurrentVersion.GetString_XXX(appendLetter: false)),
        ];
        // One run more than the maximum is counted in, so with 10 games there are 44 links: four
        // are left for those at the door when each run has its four seats.
        if (NetworkPort.Open(this, settings.Port, Network.RelayServerConnectionKey, (settings.MaximumGames + 1) * MostSeatsPerGame, wordsForOtherVersions,
            [(byte)DisconnectReason.RelayServerIsFull]) is not { } opened)
        {
            Log.Error($"Port {settings.Port} is taken. Choose another one with -port.");
            return false;
        }

        port = opened;
        Door.Games = UdpNetWrapper.ToGames(port.Number);
        tcpPort = Door.Open(port.Number);
        Log.Info($"{settings.Name} is open: port {port.Number}{(tcpPort == 0 ? ", UDP only: no game finds it in its lists" : "")}, " +
            $"version {Database.CurrentVersion.GetString_XXX(appendLetter: false)}.");
        return true;
    }

    public void Frame()
    {
        port.Poll();
        foreach (var game in games.Values)
        {
            try
            {
                game.Frame();
                if (game.WantsToBeSaved)
                    store.Save(game);
                game.WantsToBeSaved = false;
            }
            catch (Exception fault)
            {
                // This removes the game from the dictionary that is being walked. .NET allows
                // removal there, but adding a game inside this loop would throw.
                GiveUp(game, fault);
            }
        }

        WriteLists();
        store.Frame();
        LetIn();
        // Backwards, so that a seat which drops out of the list while it is handled shifts none
        // that is still to be looked at.
        for (int i = seats.Count - 1; i >= 0; i--)
        {
            if (seats[i].SavedRuns is { IsDone: true } found)
            {
                // Cleared first, so that the runs are sent once and not again in the next frame. A
                // job without a result sends an empty list, which still ends with the last word.
                seats[i].SavedRuns = null;
                seats[i].SendSavedRuns(found.Result ?? []);
            }

            // The clock runs from the connection until the seat has a game. Time spent in the
            // queue or on reading saved runs counts too, so a hello alone does not stop it.
            bool isSilent = seats[i].Game == null && Clock.Uptime - seats[i].ConnectedSince > PatienceWithSilence;
            if (isSilent || seats[i].Link.PacketsWaiting > MostPacketsWaiting)
                seats[i].LetGo(DisconnectReason.TimedOut);
        }

        foreach (var game in games.Values.Where(static game => game.IsOver).ToList())
        {
            games.Remove(game.Run.netID.ushortValue);
            Log.Info($"{game} is over.");
        }
    }

    public void Dispose()
    {
        foreach (var game in games.Values)
            store.Save(game);
        store.Write();
        Door.Dispose();
        port?.Dispose();
    }

    #region What the port tells

    void INetworkPortListener.OnConnected(NetworkLink link)
    {
        var seat = new Seat(link, PlaceOf(link.Address), letters);
        // The other callbacks get only the link, and find the seat again through this tag.
        link.Tag = seat;
        seats.Add(seat);
    }

    void INetworkPortListener.OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords)
    {
        if (link.Tag is not Seat seat)
            return;
        // Comes before anything else, because LetIn asks this list whether a waiting seat is still
        // there.
        seats.Remove(seat);
        if (seat.Game is not { } game)
            return;
        try
        {
            // Only a close from the other side counts as leaving for good; after any other cause,
            // such as a lost line, the game is told that he may be back.
            game.OnSeatLeft(seat, hasLeftForGood: cause == NetworkEnd.RemoteConnectionClose);
            if (game.Seats.Count == 0)
                store.Save(game);
        }
        catch (Exception fault)
        {
            GiveUp(game, fault);
        }
    }

    /// <summary>The fault is ours, and the other runs go on. Whoever was in this one finds it as it was when it was last saved.</summary>
    private void GiveUp(OnlineGame game, Exception fault)
    {
        Log.Exception(fault, $"{game}, which is given up");
        games.Remove(game.Run.netID.ushortValue);
        foreach (var seat in game.Seats)
        {
            // Must come before LetGo: OnDisconnected then finds no game, so it neither changes the
            // Seats that are walked here nor saves the broken run over the last good one.
            seat.Game = null;
            seat.LetGo(DisconnectReason.TimedOut);
        }
    }

    void INetworkPortListener.OnPing(NetworkLink link)
    {
        if (link.Tag is not Seat seat)
            return;
        seat.HeardAt = Clock.Uptime;
        // Charges the network for what was sent since the last ping: with 12,000 bytes sent and
        // 9,000 counted, that is 3,000. Once the allowance is used up the link repeats rarely,
        // until a later ping finds enough again.
        link.RepeatsRarely = !line.Take(seat.Place, link.BytesSent - seat.BytesCounted, isGone: true);
        seat.BytesCounted = link.BytesSent;
    }

    void INetworkPortListener.OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet)
    {
        if (link.Tag is not Seat seat)
            return;
        seat.HeardAt = Clock.Uptime;
        if (!seat.MaySpeak(packet.Length))
        {
            seat.LetGo(DisconnectReason.MessageNotAllowed);
            return;
        }

        // An empty packet is a sign of life and has cost its share in MaySpeak, but holds no
        // message ID to read.
        if (packet.IsEmpty)
            return;
        reader.SetSource(packet);
        reader.GameStruct = seat.Game?.Run;
        var messageID = reader.Get<NetworkMessageID>();
        try
        {
            if (seat.Game == null)
            {
                // Anything but a hello throws here, and the catch below lets the seat go at once,
                // as it has no game yet.
                Welcome(seat, messageID == NetworkMessageID.HandshakeWithRelayServer
                    ? NetworkHandshakeStruct.NewFromReader(reader)
                    : throw new DamagedDataException("It said no hello."));
            }
            else if (MayAsk(seat, messageID))
            {
                Answer(seat, seat.Game, messageID);
            }
        }
        catch (DamagedDataException damage)
        {
            // IsForgivenFor stands first because it also logs and counts the fault. Inside a game,
            // 20 faults in one moment are forgiven and the 21st is not; without a game, none is.
            if (!seat.IsForgivenFor($"{messageID} is refused. {damage.Message}") || seat.Game == null)
                seat.LetGo(DisconnectReason.MessageNotAllowed);
        }
        catch (Exception fault)
        {
            // Ours. The other runs go on.
            if (letters.Take(seat.Place, fault.ToString().Length))
                Log.Exception(fault, $"answering {messageID} in {seat.Game}");
        }
    }

    private void Answer(Seat seat, OnlineGame game, NetworkMessageID messageID)
    {
        Answers.Answer(game, seat, messageID, reader);
        // Reached only if the answer did not throw, so a refused message asks for no save.
        game.SaveWithin(ChangesBelongings(messageID) ? OnlineGame.PatienceWithLoot : OnlineGame.PatienceWithRest);
    }

    /// <summary>What nobody wants to earn again if the machine stops now.</summary>
    private static bool ChangesBelongings(NetworkMessageID messageID) =>
        messageID is NetworkMessageID.InteractWithDungeonRoomObject or NetworkMessageID.PurchaseItemFromMerchant
            or NetworkMessageID.SellItemToMerchant or NetworkMessageID.SellAllJunk or NetworkMessageID.GrantDemonStatueRewardToCreature
            or NetworkMessageID.ManageCutscene
            or NetworkMessageID.GrantBlessing or NetworkMessageID.RescueBackerKitten;

    #endregion

    #region Who comes in

    private void Welcome(Seat seat, NetworkHandshakeStruct hello)
    {
        if (seat.HasSaidHello)
            return;
        // Set before anything is decided, so a second hello from a waiting seat is ignored and
        // cannot queue it twice.
        seat.HasSaidHello = true;
        seat.Note($"{hello}");
        if (!work.Take(seat.Place))
            seat.LetGo(DisconnectReason.RelayServerIsFull);
        else if (hello.versionString != Database.CurrentVersion.GetString_XXX(appendLetter: false))
            seat.LetGo(DisconnectReason.VersionMismatch);
        else if (hello.clientIntentionID == NetworkClientIntentionID.ConnectingAsHost)
            Wait(seat, () => Begin(seat, hello));
        else if (hello.clientIntentionID == NetworkClientIntentionID.ConnectingAsClient)
            Wait(seat, () => Join(seat, hello));
        else if (hello.clientIntentionID == NetworkClientIntentionID.GettingOnlineCoopSavedGames)
            Wait(seat, () => LookForRuns(seat, hello));
        else
            seat.LetGo(DisconnectReason.InvalidClientIntention);
    }

    private void Wait(Seat seat, Callback comesIn)
    {
        // A seat has room for one errand. LetIn empties it before the call, so that the errand
        // itself may call Wait again.
        seat.Waits = comesIn;
        atTheDoor.Enqueue(seat);
    }

    /// <summary>
    /// A new run and the look at a password take some milliseconds each, which those who play must not feel: a crowd comes in over several frames.
    /// </summary>
    private void LetIn()
    {
        const double MostMilliseconds = 4.0;
        long start = Watch.GetTimestamp();
        // The count is taken once, so whoever queues again during this pass waits for the next
        // frame instead of going round until the time is up. The time is looked at between seats
        // only: one slow errand can overrun it.
        for (int left = atTheDoor.Count; left > 0 && Watch.GetElapsedTime(start).TotalMilliseconds < MostMilliseconds; left--)
        {
            var seat = atTheDoor.Dequeue();
            if (!seats.Contains(seat) || seat.Waits is not { } comesIn)
                continue;
            seat.Waits = null;
            try
            {
                comesIn();
            }
            catch (Exception fault)
            {
                Log.Exception(fault, $"letting {seat.Link.Address} in"); // ours; the other runs go on
            }
        }
    }

    /// <summary>They are read beside the runs that are played, but not by all processors at once.</summary>
    private void LookForRuns(Seat seat, NetworkHandshakeStruct hello)
    {
        readers.RemoveAll(static reader => reader.IsDone);
        // Nothing is lost by waiting: the same hello is tried again next frame. The finished job
        // is picked up by Frame through SavedRuns.
        if (readers.Count >= MostReaders)
            Wait(seat, () => LookForRuns(seat, hello));
        else
            readers.Add(seat.SavedRuns = store.SummariesFor(hello.ownRuns, seat.Place));
    }

    private void Begin(Seat seat, NetworkHandshakeStruct hello)
    {
        if (hello.desiredOnlineGameID.Length > 0)
        {
            Load(seat, hello);
            return;
        }

        // The order matters: a network that finds no place does not use up one of its beginnings.
        if (!HasPlaceFor(seat.Place) || !beginnings.Take(seat.Place))
        {
            seat.LetGo(DisconnectReason.RelayServerIsFull);
            return;
        }

        var game = OnlineGame.Begin(store.NewNetID(games.ContainsKey), hello.gameName, hello.password, store.NewOnlineGameID());
        Admit(seat, game, hello);
    }

    private void Load(Seat seat, NetworkHandshakeStruct hello)
    {
        // Two copies of one run in memory would drift apart and save over each other.
        if (games.Values.Any(game => game.Run.onlineGameID == hello.desiredOnlineGameID))
        {
            seat.LetGo(DisconnectReason.GameIsAlreadyLoaded);
            return;
        }

        if (store.Load(hello.desiredOnlineGameID, out var reason) is not { } saved)
        {
            seat.LetGo(reason);
            return;
        }

        var game = new OnlineGame(saved);
        reason = game.Awaits(hello) ? game.RefusalFor(hello) : DisconnectReason.InvalidGameID; // to strangers it does not exist
        // Asked last, because HasPlaceFor may push an empty run out of memory, which must not
        // happen for somebody who is refused anyway.
        if (reason == DisconnectReason.Null && !HasPlaceFor(seat.Place))
            reason = DisconnectReason.RelayServerIsFull;
        if (reason == DisconnectReason.Null)
            Admit(seat, game, hello);
        else
            seat.LetGo(reason);
    }

    private void Join(Seat seat, NetworkHandshakeStruct hello)
    {
        // Three ways to a run: by its online ID among those loaded; by its net ID, loaded or woken
        // from the disk; or, if neither is given, the one run with players in it. With two such
        // runs the answer is null, and the seat hears that the game does not exist.
        var game = hello.desiredOnlineGameID.Length > 0 ? games.Values.FirstOrDefault(game => game.Run.onlineGameID == hello.desiredOnlineGameID)
            : hello.existingGameNetID.HasValue ? games.GetValueOrDefault(hello.existingGameNetID.ushortValue) ?? Wake(hello)
            : games.Values.Where(static game => game.Seats.Count > 0).ToList() is [var only] ? only // friends on their own server need not say which
            : null;
        if (game == null)
            seat.LetGo(DisconnectReason.GameDoesNotExist);
        else if (game.MustWait(hello, Clock.Uptime - seat.ConnectedSince))
            Wait(seat, () => Join(seat, hello));
        else if (game.RefusalFor(hello) is not DisconnectReason.Null and var reason)
            seat.LetGo(reason);
        else
            Admit(seat, game, hello);
    }

    /// <summary>Whoever was in it when the server stopped goes on as if nothing had happened.</summary>
    private OnlineGame? Wake(NetworkHandshakeStruct hello) =>
        store.Load(hello.existingGameNetID) is { } saved && new OnlineGame(saved) is var game && game.Awaits(hello)
            && game.RefusalFor(hello) == DisconnectReason.Null
            ? game
            : null;

    private void Admit(Seat seat, OnlineGame game, NetworkHandshakeStruct hello)
    {
        // Succeeds only for a run that was not in memory, whether new, loaded or woken. It then
        // counts against the network of whoever brought it in; those who join later change
        // nothing.
        if (games.TryAdd(game.Run.netID.ushortValue, game))
            (game.BegunFrom, game.AllowsDevCommands) = (seat.Place, settings.AllowsDevCommands);
        game.Seat(seat, hello);
    }

    #endregion
}
