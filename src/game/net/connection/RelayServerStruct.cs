namespace Cindervale;

/// <summary>A server, as lists describe it. The names of the fields are those of the lists.</summary>
public sealed class RelayServerStruct : CinderClass, IServerStruct, IPingable
{
    /// <summary>Where servers listen unless somebody says otherwise; over TCP as well.</summary>
    public const ushort StandardPort = 5888;

    public string name = "";
    public string region = "";
    public string hostingProvider = "";
    public string address = "";
    public ushort port = StandardPort;
    public ushort port_tcp = StandardPort;
    public string version = "";
    public int isOfficial;
    public ushort currentPlayerCount, currentGameCount, maximumGames;

    public PingRequest? Ping { get; set; }

    public void OnPingUpdated()
    {
        if (canvasMenu.IsActive && canvasMenu.CurrentCategory is { ID: CategoryID.OnlineCoop_Host or CategoryID.OnlineCoop_SelectServer }
            && network.PendingServerStruct_Final == this)
        {
            canvasMenu.UpdateRightPanelAndButtons(forceUpdate: true);
        }
    }

    /// <summary>Official servers are called after who lends them, where they stand, and their number. The first is nobody's business.</summary>
    public string GetServerName(bool stripProvider) =>
        stripProvider && IsOfficial && name.Split('-') is [_, var place, var number] ? $"{place}-{number}" : name;

    /// <summary>Of the country in which it stands; null for a region that nobody has drawn one for.</summary>
    public Picture? Flag => region switch
    {
        "Seattle" or "Miami" or "LosAngeles" or "NewJersey" or "SanFrancisco" => Pictures.Get("icon/flag_usa"),
        "Frankfurt" or "Nuremberg" => Pictures.Get("icon/flag_germany"),
        "Moscow" => Pictures.Get("icon/flag_russia"),
        "Beijing" => Pictures.Get("icon/flag_china"),
        "Paris" => Pictures.Get("icon/flag_france"),
        "Seoul" => Pictures.Get("icon/flag_south_korea"),
        "Mexico" or "MexicoCity" => Pictures.Get("icon/flag_mexico"),
        "Kiev" => Pictures.Get("icon/flag_ukraine"),
        "Tokyo" => Pictures.Get("icon/flag_japan"),
        "Barcelona" => Pictures.Get("icon/flag_spain"),
        "Helsinki" => Pictures.Get("icon/flag_finland"),
        "SaoPaulo" => Pictures.Get("icon/flag_brazil"),
        "Sydney" => Pictures.Get("icon/flag_australia"),
        "London" => Pictures.Get("icon/flag_united_kingdom"),
        "HongKong" => Pictures.Get("icon/flag_hong_kong"),
        "Toronto" => Pictures.Get("icon/flag_canada"),
        _ => null,
    };

    /// <summary>Others would turn this game away.</summary>
    public bool SpeaksOurVersion => version == app.version.GetString_XXX(appendLetter: false);

    public string ServerName => name;
    public string Address => address;
    public ushort Port_UDP => port;
    public ushort Port_TCP => port_tcp;
    public string Version => version;
    public NetID ExistingGameNetID => NetID.zero;
    public bool IsOfficial => isOfficial == 1;

    public void OnBeganInitialisingAsHost() => game.ConnectToRelayServer(NetworkClientIntentionID.ConnectingAsHost);

    /// <summary>From what a friend has said: "address" or "address:port".</summary>
    public static RelayServerStruct FromText(string text)
    {
        // An address of the newer kind has colons of its own and stands in brackets if a port follows.
        int colon = text.LastIndexOf(':');
        bool hasPort = colon > 0 && (text.IndexOf(':', StringComparison.Ordinal) == colon || text[colon - 1] == ']')
            && ushort.TryParse(text.AsSpan(colon + 1), out _);
        string host = (hasPort ? text[..colon] : text).Trim('[', ']', ' ');
        ushort port = hasPort ? ushort.Parse(text.AsSpan(colon + 1), System.Globalization.CultureInfo.InvariantCulture) : StandardPort;
        return new RelayServerStruct { name = host, address = host, port = port, port_tcp = port, version = app.version.GetString_XXX(appendLetter: false) };
    }
}
