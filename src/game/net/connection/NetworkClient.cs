/*
 * Takes a connection from the choice of a server to its end. ConnectToServer starts the address
 * lookup, Frame waits for it and then opens a port, and from there on Frame polls that port, whose
 * listener methods report connection, packets, pings and the end. Failures and endings run through
 * OnDisconnected, which either prepares a second attempt over TCP or returns everything to
 * NotConnected. The socket mode lives on device and outlasts a single connection, so a mode that
 * worked is tried first the next time. Subclasses join in through _OnConnectedToServer and
 * _OnDisconnectedFromServer.
 */
using System.Net;

namespace Cindervale;

/// <summary>The way to a server: over UDP, or through a <see cref="UdpNetWrapper"/> where a network closes that.</summary>
public abstract class NetworkClient : NetworkPeer, INetworkPortListener
{
    private const float ConnectionDelayDuration = 0.75f; // seconds; an alert that only flashes by would worry people

    /// <summary>
    /// Reused by each Send, so no new buffer is needed for every message.
    /// </summary>
    private readonly DataWriter writer = new(1024);
    private readonly Timer timer = new() { useUnscaledTime = true };
    private NetworkPort? port;
    private NetworkLink? serverPeer;
    private UdpNetWrapper? wrapper;
    private Job<IPAddress>? lookingUpAddress;
    /// <summary>
    /// Set when the connection ended with last words from the other side. The server was reached
    /// then, and another try over TCP would gain nothing.
    /// </summary>
    private bool hasServerRefused; // so there is a way to it

    /// <summary>
    /// Runs from NotConnected over Starting (lookup and delay) and Connecting (port open, no answer
    /// yet) to Connected. A failed UDP attempt may go from Connecting back to Starting once.
    /// </summary>
    public NetworkClientConnectionState connectionState { get; private set; }

    /// <summary>What the present connection is for.</summary>
    public NetworkClientIntention Intention { get; private set; } = null!;

    /// <summary>Where the present connection leads. Lists that arrive meanwhile only change the next choice.</summary>
    public IServerStruct Server { get; private set; } = null!;

    public bool IsConnectingToServer => connectionState == NetworkClientConnectionState.Connecting;
    public bool IsConnectedToServer => connectionState == NetworkClientConnectionState.Connected;
    /// <summary>
    /// Holds only during a UDP attempt, so the TCP attempt that follows cannot ask for yet another.
    /// An override of _OnDisconnectedFromServer can read it to learn whether the end is final,
    /// since the state is still unchanged at that point.
    /// </summary>
    protected bool CanTryTcp => IsConnectingToServer && !hasServerRefused && device.socketMode == SocketMode.UDP && Server.Port_TCP != 0;

    protected virtual void _OnConnectedToServer() { }
    protected virtual void _OnDisconnectedFromServer(NetworkEnd cause, ReadOnlySpan<byte> lastWords) { }

    /// <summary>
    /// Works only from NotConnected; a call during another connection is logged and dropped, and
    /// that connection stays as it is. It returns at once, and the outcome arrives later through
    /// the two hooks.
    /// </summary>
    public void ConnectToServer(IServerStruct server, NetworkClientIntention intention)
    {
        if (connectionState != NetworkClientConnectionState.NotConnected)
        {
            Log.Error($"ERROR: {Object.Name}._ConnectToServer: Can't start connecting to server because connectionState != NotConnected");
            return;
        }

        Application.RunsInBackground = true;
        (Server, Intention) = (server, intention);
        // What failed the last time may work now.
        device.socketMode = device.lastSuccessfulSocketMode == SocketMode.Null ? SocketMode.UDP : device.lastSuccessfulSocketMode;
        Log.Info($"RelayClient._ConnectToServer: Connecting to server... Intention: {intention.id}");
        string address = server.Address;
        if (app.options.forceLocalhost.IsEnabled)
        {
            address = "127.0.0.1";
            Log.Info("DEV: FORCING TO CONNECT TO " + address);
        }
        // A slow network must not hold up a frame.
        lookingUpAddress = Jobs.Run(_ => ServerAddress.FirstThatAnswers(Dns.GetHostAddresses(address), server.Port_TCP));
        Begin(NetworkClientConnectionState.Starting);
        ShowProgress(intention.AlertBoxMessage_Connecting(server));
    }

    private void Begin(NetworkClientConnectionState state)
    {
        connectionState = state;
        timer.SetNewDuration(ConnectionDelayDuration);
        Enabled = true;
    }

    protected void ShowProgress(string description) => new Alert
    {
        id = Intention.AlertID,
        title = Intention.AlertBoxTitle_Connecting,
        description = description,
        showInfiniteProgressBar = true,
    }.ShowAlert();

    public override void Frame()
    {
        // Both the delay and the lookup must be over: an address found after 0.1 seconds still
        // waits until 0.75, and one that takes 3 seconds is waited for. Until then port is null
        // and the other branch does nothing.
        if (connectionState == NetworkClientConnectionState.Starting && timer.IsDone && lookingUpAddress is { IsDone: true })
            BEGIN_CONNECTING_TO_SERVER();
        else
            port?.Poll();
    }

    private void BEGIN_CONNECTING_TO_SERVER()
    {
        connectionState = NetworkClientConnectionState.Connecting;
        hasServerRefused = false;
        // The mode that worked last may be TCP from a different server. This one has no TCP port,
        // so UDP is the only way.
        if (Server.Port_TCP == 0)
            device.socketMode = SocketMode.UDP;
        // Frame has seen the job done before it calls this, so the result is there.
        var address = lookingUpAddress!.Result;
        if (address == null)
        {
            Fail(NetworkEnd.UnknownHost);
            return;
        }

        var target = new IPEndPoint(address, Server.Port_UDP);
        if (device.socketMode == SocketMode.TCP)
        {
            wrapper = UdpNetWrapper.ToServer(app.options.localLoopbackUdpPort.IntAmount, new IPEndPoint(address, Server.Port_TCP));
            if (wrapper == null)
            {
                Alert.ShowWarning(GetString("Network_NetworkError"), GetString("Network_FailedToConnectViaUdpNorTcp"));
                device.lastSuccessfulSocketMode = SocketMode.Null;
                Fail(NetworkEnd.ConnectionFailed);
                return;
            }

            // The port now talks to the wrapper's end on this machine instead of the server's UDP
            // port, and the rest of the code need not know the difference.
            target = wrapper.LocalEnd;
        }

        Log.Info($"NetworkClient.BEGIN_CONNECTING_TO_SERVER: Using {device.socketMode}. Connecting to {target} ...");
        port = NetworkPort.Connect(this, target, Server.ConnectionKey);
        if (port == null)
            Fail(NetworkEnd.NetworkUnreachable);
    }

    private void Fail(NetworkEnd cause)
    {
        // The hook comes first, while connectionState, Server and Intention still describe the
        // attempt that failed; OnDisconnected changes the state.
        _OnDisconnectedFromServer(cause, default);
        OnDisconnected();
    }

    #region What the port tells

    void INetworkPortListener.OnConnected(NetworkLink link)
    {
        serverPeer = link;
        connectionState = NetworkClientConnectionState.Connected;
        // Remembered only now that the mode has proved itself. State and link are already set when
        // the hook below runs, so it can send at once.
        device.lastSuccessfulSocketMode = device.socketMode;
        device.OnConnectedToServer();
        Log.Info($"NETWORK CLIENT: {Object.Name} connected to server {link.Address}");
        _OnConnectedToServer();
    }

    void INetworkPortListener.OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords)
    {
        Log.Warn($"NETWORK CLIENT: {Object.Name} disconnected: {cause}");
        // Must be set before the hook and OnDisconnected, because both may depend on CanTryTcp.
        hasServerRefused = !lastWords.IsEmpty;
        _OnDisconnectedFromServer(cause, lastWords);
        OnDisconnected();
    }

    void INetworkPortListener.OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet) => OnNetworkReceive(packet);

    void INetworkPortListener.OnPing(NetworkLink link)
    {
        network.PingOfServer = link.Ping;
        game.miniPauseMenu.onlineInfoContainer?.UpdateOnlineGameInfo(updateGameName: false, updatePlayers: false, updatePing: true);
    }

    #endregion

    /// <summary>May be called at any time, and twice.</summary>
    public void Disconnect()
    {
        if (connectionState == NetworkClientConnectionState.NotConnected)
            return;
        connectionState = NetworkClientConnectionState.NotConnected; // nothing else is tried, and nobody is told that he has left
        serverPeer?.Disconnect();
        OnDisconnected();
        alertBox.ClearAlertsWithID(Intention.AlertID); // nobody waits any longer
    }

    /// <summary>
    /// Shared end of failures, lost connections and Disconnect. A UDP attempt without an answer, to
    /// a server with a TCP port, goes back to Starting; a connection that was already established,
    /// or a TCP attempt, ends for good.
    /// </summary>
    private void OnDisconnected()
    {
        bool triesTcp = CanTryTcp;
        // A failed attempt forgets the remembered mode, so the next ConnectToServer begins with
        // UDP. Leaving through Disconnect keeps it, because the state is no longer Connecting by
        // then.
        if (IsConnectingToServer)
            device.lastSuccessfulSocketMode = SocketMode.Null;
        port?.Dispose();
        wrapper?.Close();
        (port, wrapper, serverPeer) = (null, null, null);
        network.PingOfServer = -1;
        if (triesTcp)
        {
            Log.Info("NetworkClient.OnConnectionFailed: Failed to connect via UDP. Trying via TCP...");
            device.socketMode = SocketMode.TCP;
            // The second attempt gets the full waiting time, not what the first one left over.
            db.gameState_initialisingAsNetworkHost.ResetTimeoutTimer();
            // Begin is not called: timer and lookup are already done, so the next Frame starts the
            // TCP attempt without another delay and with the same address.
            connectionState = NetworkClientConnectionState.Starting;
            return;
        }

        connectionState = NetworkClientConnectionState.NotConnected;
        db.gameState_initialisingAsNetworkHost.RemoveFromStack();
        Enabled = false;
        device.OnDisconnectedFromServer();
    }

    /// <summary>Without a connection, nothing happens.</summary>
    public void Send<T>(NetworkMessage message, in T payload) where T : INetworkMessageStruct
    {
        if (serverPeer == null)
            return;
        message.PrepWriter(writer, payload);
        serverPeer.Send(writer.Written);
    }

    /// <summary>The others need not wait for somebody who has closed the game.</summary>
    public override void OnNotice(Notice notice)
    {
        if (notice == Notice.Quitting)
            serverPeer?.Disconnect();
    }

    /// <summary>
    /// Frees the port and the wrapper only; neither the hooks nor the state changes of
    /// OnDisconnected run here.
    /// </summary>
    public override void OnDestroyed()
    {
        port?.Dispose();
        wrapper?.Close();
    }
}
