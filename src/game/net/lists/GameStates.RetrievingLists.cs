using System.Text.Json;

namespace Cindervale;

// Lists that come from servers. Each is fetched by a state at the bottom of the stack: the menu stays usable, and shows that something is on its way.

/// <summary>Asks all servers that the player knows for one kind of list.</summary>
/// <param name="page">What it is called there.</param>
/// <param name="shortestLook">Seconds; a sign that only flashes by would worry people.</param>
public abstract class GameState_RetrievingList<T>(string page, float shortestLook) : GameState where T : CinderClass, IPingable
{
    private const float PatienceWithSlowest = 3f; // seconds, once somebody else has answered
    private const int MostOfOneServer = 1000; // the way to each is measured, wherever a list says that it leads

    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly List<string> addresses = [];
    private readonly List<WebRequest> requests = []; // one for each address

    /// <summary>What the last answer said.</summary>
    protected readonly List<T> entries = [];

    public bool finished;
    public bool webRequestHasError => webRequest_lastError.Length > 0;
    public string webRequest_lastError { get; private set; } = "";

    public override bool BelongsOnBottomOfStack => true;

    /// <summary>Pages that show the list follow it.</summary>
    protected abstract void OnListChanged();

    /// <returns>False if something is still missing.</returns>
    protected virtual bool Complete() => true;

    public override void OnAddedToStack()
    {
        entries.Clear();
        finished = false;
        webRequest_lastError = "";
        timer.SetNewDuration(shortestLook);
        addresses.AddRange(KnownServers.WebAddresses);
        requests.AddRange(addresses.Select(Ask));
        Enabled = true;
        OnListChanged();
    }

    public override void OnRemovedFromStack()
    {
        Enabled = false;
        requests.ForEach(static request => request.Cancel());
        requests.Clear();
        addresses.Clear();
    }

    private WebRequest Ask(string address) => Web.Get(address + page + KnownServers.Query, FloatConsts.WebRequestTimeout);

    public override void Frame()
    {
        for (int i = 0; i < requests.Count; i++)
        {
            if (requests[i] is { IsDone: true, Error: { } error } && !error.StartsWith("timeout", StringComparison.Ordinal)
                && KnownServers.OlderAddressOf(addresses[i]) is { } older)
            {
                (addresses[i], requests[i]) = (older, Ask(older));
            }
        }

        if (!timer.IsDone)
            return;
        if (!finished)
        {
            bool somebodyAnswered = requests.Exists(static request => request is { IsDone: true, Error: null });
            if (requests.Exists(static request => !request.IsDone) && !(somebodyAnswered && timer.SecondsElapsed > PatienceWithSlowest))
                return;
            finished = true;
            requests.ForEach(TakeOver);
            if (entries.Count > 0 || somebodyAnswered)
                webRequest_lastError = "";
            entries.ForEach(network.pingUpdater.BeginUpdatingPing);
        }

        if (!Complete())
            return;
        RemoveFromStack();
        OnListChanged();
        canvasMenu.PlayRefreshDone(entries.Count);
    }

    private void TakeOver(WebRequest request)
    {
        if (!request.IsDone)
            return;
        if (request.Error != null)
        {
            webRequest_lastError = request.Error;
            Log.Warn($"WARNING: {Name}: webRequest.error: {request.Error}");
            return;
        }

        try
        {
            entries.AddRange(JsonCodec.FromOutside<List<T>>(request.Text)?.OfType<T>().Take(MostOfOneServer) ?? []);
        }
        catch (JsonException exception)
        {
            Log.Warn(
                $"ERROR: {Name}: Failed to parse the list.\nException: {exception.Message}\njsonString: {request.Text[..Math.Min(request.Text.Length, 1000)]}");
        }
    }

    /// <summary>Why there is nothing to see, once it is clear that there won't be.</summary>
    protected string WhyNothingCame(string nothing)
    {
        if (KnownServers.WhyNobodyCanBeAsked is { } reason)
            return reason;
        string text = nothing + KnownServers.NoteForDevelopers;
        if (!webRequestHasError)
            return text;
        if (KnownServers.MayBeMistyped)
            text += $"\n{GetString("Network_ServerAddress")}{Language.Current.ColonAndSpace}{UIText.Plain(app.options.onlineServers.Text).WrapAsYellow()}";
        if (webRequest_lastError.Contains("timeout", StringComparison.OrdinalIgnoreCase))
            text += StringConsts.DoubleNewLine + GetString("Network_TheRequestTimedOut");
        return text + StringConsts.DoubleNewLine + GetString("Internet_PleaseCheckYourInternetConnectionAndTryAgain");
    }
}

/// <summary>Which servers there are. The nearest becomes the one to play on, until the player chooses another.</summary>
public sealed class GameState_RetrievingRelayServers() : GameState_RetrievingList<RelayServerStruct>("/Servers.json", shortestLook: 0.75f)
{
    private static readonly PingSorter nearestFirst = new();

    private readonly Timer timer_waitingForPings = new() { useUnscaledTime = true };

    public List<RelayServerStruct> relayServerStructs => entries;

    public override void OnAddedToStack()
    {
        timer_waitingForPings.Reset();
        base.OnAddedToStack();
    }

    protected override bool Complete()
    {
        if (entries.Count == 0)
            return true;
        if (!timer_waitingForPings.HasDuration)
            timer_waitingForPings.SetNewDuration(0.5f);
        if (!timer_waitingForPings.IsDone)
            return false;
        entries.Sort(nearestFirst);
        network.SetPendingServerStruct(entries.Find(static server => server.SpeaksOurVersion) ?? entries[0]);
        return true;
    }

    protected override void OnListChanged()
    {
        game.GetCategory(CategoryID.OnlineCoop_SelectServer)!.isDirty = true;
        if (canvasMenu.CurrentCategory is { RetrievesRelayServers: true } or { ID: CategoryID.OnlineCoop_SelectServer })
            canvasMenu.NeedsToForceRebuildCurrentCategory();
    }

    public string EmptyCategoryMessage => IsOnStack ? GetString("Network_RetrievingServerList").AddThreeDots()
        : WhyNothingCame(entries.Find(static server => !server.SpeaksOurVersion) is { } stranger
            ? DisconnectReason.VersionMismatch.ToSentence(stranger.version) // it is there, but nobody could play on it
            : GetString("Network_NoServersCouldBeFound"));
}

/// <summary>Which runs others have begun.</summary>
public sealed class GameState_RetrievingInternetGameList() : GameState_RetrievingList<GameHeartbeat>("/Games.json", shortestLook: 1f)
{
    public List<GameHeartbeat> gameHeartbeats => entries;

    protected override void OnListChanged()
    {
        var page = game.GetCategory(CategoryID.OnlineCoop_Join)!;
        page.isDirty = true;
        if (canvasMenu.CurrentCategory == page)
            canvasMenu.NeedsToForceRebuildCurrentCategory();
    }

    public string EmptyCategoryMessage => IsOnStack ? GetString("Network_RetrievingListOfGames").AddThreeDots()
        : WhyNothingCame(GetString(webRequestHasError ? "Network_NoServersCouldBeFound" : "Network_NoOnlineGamesFound")); // if nobody answered, who knows
}

/// <summary>Which runs the player can go on with on the server that he has chosen. It sends them one by one and then hangs up.</summary>
public sealed class GameState_RetrievingOnlineCoopSavedGames : GameState
{
    private const float Patience = 10f; // seconds

    private readonly Timer timeoutTimer = new() { useUnscaledTime = true };

    public readonly List<byte[]> gameStructByteArrays = [];

    /// <summary>The server has sent all that it keeps. Until then, and after a run was played, the next look fetches anew.</summary>
    public bool finished;

    public override bool BelongsOnBottomOfStack => true;

    public override void OnAddedToStack()
    {
        gameStructByteArrays.Clear();
        finished = false;
        RebuildPage();
        timeoutTimer.SetNewDuration(Patience);
        game.ConnectToRelayServer(NetworkClientIntentionID.GettingOnlineCoopSavedGames);
        Enabled = true;
    }

    public override void Frame()
    {
        bool hasEnded = device.relayClient.connectionState == NetworkClientConnectionState.NotConnected;
        if (!hasEnded && !timeoutTimer.IsDone)
            return;
        Enabled = false;
        if (!hasEnded)
            new Action_Disconnect(DisconnectReason.TimedOut).ExecuteAction();
        RemoveFromStack();
        if (finished)
            canvasMenu.PlayRefreshDone(gameStructByteArrays.Count);
    }

    public override void OnRemovedFromStack()
    {
        Enabled = false;
        RebuildPage();
    }

    /// <summary>The next look fetches anew.</summary>
    public void OnUserSelectedDifferentServer()
    {
        finished = false;
        gameStructByteArrays.Clear();
    }

    private static void RebuildPage()
    {
        var page = game.category_play_load;
        page.GameSetupMode = GameSetupMode.NetworkCoop;
        page.isDirty = true;
        if (canvasMenu.CurrentCategory == page)
            canvasMenu.NeedsToForceRebuildCurrentCategory();
    }
}

public partial class Database
{
    public GameState_RetrievingRelayServers gameState_retrievingRelayServers = null!;
    public GameState_RetrievingInternetGameList gameState_retrievingInternetGameList = null!;
    public GameState_RetrievingOnlineCoopSavedGames gameState_retrievingOnlineCoopSavedGames = null!;

    private void MakeStatesThatRetrieveLists()
    {
        gameState_retrievingRelayServers = GameState.Make(
            new GameState_RetrievingRelayServers { Enabled = false, letPlayerOpenMainMenu = true, allowMenuNavigation = true });
        gameState_retrievingInternetGameList = GameState.Make(
            new GameState_RetrievingInternetGameList { Enabled = false, letPlayerOpenMainMenu = true, allowMenuNavigation = true });
        gameState_retrievingOnlineCoopSavedGames = GameState.Make(new GameState_RetrievingOnlineCoopSavedGames { Enabled = false, allowMenuNavigation = true });
    }
}
