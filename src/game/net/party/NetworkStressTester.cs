using System.Globalization;
using System.Net;

namespace Cindervale;

/// <summary>
/// For those who want to know what a server bears: holds further connections to the one that this game plays on, and floods it with messages. Rows of the menu
/// set its figures. Only servers on this machine are tried: others belong to somebody.
/// </summary>
public sealed class NetworkStressTester : CinderBehaviour
{
    public const string Title = "Network Stress Tester";
    public const float DelayBetweenSends_Increment = 0.2f; // seconds
    public const int NumberOfMessagesToSendPerFrame_Increment = 1;

    /// <summary>The heading over its rows.</summary>
    public static readonly CategoryItemGroup catGroup = new CategoryItemGroup_InPlainWords(Title);

    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly List<ExtraClient> extraClients = [];
    private bool hasShownNotification, forceUpdate;

    public float delayBetweenSends = DelayBetweenSends_Increment;
    public int numberOfMessagesToSendPerFrame = 1;
    public int totalExtraClients = 1;

    /// <summary>Null until somebody asks for it.</summary>
    public static NetworkStressTester? Global { get; private set; }

    public static NetworkStressTester Create() =>
        Global.Exists() ? Global : Global = new SceneObject(nameof(NetworkStressTester)).Add(new NetworkStressTester());

    private static bool IsTesting =>
        device.isOnline && device.relayClient.Server is { } server && IPAddress.TryParse(server.Address, out var address) && IPAddress.IsLoopback(address);

    public void OnAdvancedOptionsChanged()
    {
        forceUpdate = true;
        Frame();
        canvasMenu.UpdateRightPanelAndButtons(forceUpdate: true);
    }

    public override void Frame()
    {
        if (!IsTesting)
        {
            CloseExtraClients();
            return;
        }

        for (int i = extraClients.Count - 1; i >= 0; i--)
        {
            extraClients[i].Port.Poll();
            if (extraClients[i].IsLost)
                Close(i);
        }

        if (!timer.IsDone && !forceUpdate)
            return;
        forceUpdate = false;
        timer.SetNewDuration(delayBetweenSends);
        if (!hasShownNotification)
        {
            NotificationSystem.CreateNotification(
                game.notificationSystem.icon_hazard, Title, "Stress testing has begun.", NotificationSystem.colorProfile_default, duration: 5f);
        }

        hasShownNotification = true;

        int before = extraClients.Count;
        var server = device.relayClient.Server;
        while (extraClients.Count < totalExtraClients && ExtraClient.Connect(server) is { } client)
            extraClients.Add(client);
        if (extraClients.Count != before)
            canvasMenu.NeedsToUpdateAppearance(updateTextOnly: true);
        for (int i = 0; i < numberOfMessagesToSendPerFrame; i++)
            Others.Hear(Network.message_stressTesting, default);
    }

    private void Close(int index)
    {
        extraClients[index].Port.Dispose();
        extraClients.RemoveAt(index);
    }

    private void CloseExtraClients()
    {
        while (extraClients.Count > 0)
            Close(extraClients.Count - 1);
    }

    public override void OnDestroyed() => CloseExtraClients();

    /// <summary>Holds a connection and says nothing, until the server has enough of that.</summary>
    private sealed class ExtraClient : INetworkPortListener
    {
        public NetworkPort Port { get; private set; } = null!;
        public bool IsLost { get; private set; }

        public static ExtraClient? Connect(IServerStruct server)
        {
            var client = new ExtraClient();
            if (NetworkPort.Connect(client, new IPEndPoint(IPAddress.Loopback, server.Port_UDP), server.ConnectionKey) is not { } port)
                return null;
            client.Port = port;
            return client;
        }

        void INetworkPortListener.OnConnected(NetworkLink link) { }
        void INetworkPortListener.OnDisconnected(NetworkLink link, NetworkEnd cause, ReadOnlySpan<byte> lastWords) => IsLost = true;
        void INetworkPortListener.OnReceived(NetworkLink link, ReadOnlyMemory<byte> packet) { }
    }

    public string DescriptionForRightPanel
    {
        get
        {
            const string Blue = "<color=#00d8e6>";
            string clients = totalExtraClients switch { < 100 => Blue, <= 130 => "<color=#ffcc5e>", <= 160 => "<color=#ff6600>", _ => "<color=#ff7a6a>" };
            string delay = delayBetweenSends.ToString("0.#", CultureInfo.InvariantCulture);
            int perSecond = (int)MathF.Round(extraClients.Count * numberOfMessagesToSendPerFrame / delayBetweenSends);
            return string.Join(StringConsts.DoubleNewLine,
                (IsTesting ? "<color=#9be15a>Stress test is running." : "<color=#ff6600>Stress test inactive. Please connect to a server first.") + "</color>",
                $"Client count: {clients}{extraClients.Count}</color>",
                $"Delay between sends: {Blue}{delay}{(delay == "1" ? " sec" : " secs")}</color>",
                $"Messages to send per frame: {Blue}{numberOfMessagesToSendPerFrame}</color>",
                $"TOTAL MESSAGES PER SECOND: {Blue}{perSecond}</color>");
        }
    }
}
