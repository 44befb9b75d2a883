using System.Net;
using System.Text;
using System.Threading;
using System.Threading.RateLimiting;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;
using Work = System.Threading.Tasks.Task;

namespace Cindervale.Server;

/// <summary>
/// Answers the games: takes their scores, sessions and reports, deletes what came from a device if its player wants it, and tells the news. It speaks plain
/// HTTP; whoever opens it to the world puts a web server with a certificate before it.
/// </summary>
internal sealed class WebService(ServerSettings settings, RelayServer? games = null) : IServerPart
{
    // Everything in a form is held several times over until it is kept, and the same memory belongs to the runs of friends.
    private const int LongestForm = 10 << 20; // bytes; a report may carry twenty runs, a picture and two logs
    private const int ShortForm = 32 << 10;
    private const int LongFormsAtOnce = 2, AnswersAtOnce = 2;
    private const int LongestText = LongestForm;
    private const int LongestWords = 20_000;

    private static readonly FormOptions formLimits = new()
    {
        ValueLengthLimit = LongestForm,
        BufferBodyLengthLimit = LongestForm,
        KeyLengthLimit = 64,
        ValueCountLimit = 32,
    };

    private static readonly string[] totals =
    [
        "TotalGamesStarted", "TotalGamesEnded", "TotalGamesDeleted", "TotalKittensRescued", "TotalKittensSlayed", "TotalEnemiesSlayed",
    ];

    private static readonly TimeSpan patience = TimeSpan.FromSeconds(10); // which is that of the games

    private readonly PartitionedRateLimiter<string> longForms = OneOfEachHousehold(LongFormsAtOnce), answers = OneOfEachHousehold(AnswersAtOnce);
    private readonly Lock answering = new(); // a long one
    private readonly Allowance letters = Allowance.OfLog();
    private readonly Allowance questions = new(most: 1000, perSecond: 20.0);
    private readonly Allowance bytes = new(most: 6 * LongestForm, perSecond: 1000.0); // as much again in less than a day
    private WebApplication? host;
    private TcpDoor? ownDoor;

    public WebStore Store { get; private set; } = null!;

    /// <summary>Where it can be reached from this machine.</summary>
    public string Address { get; private set; } = "";

    public bool Start()
    {
        bool takesForms = settings.WebPort != null;
        if (!takesForms && games == null)
            return true;
        var door = games?.Door ?? (ownDoor = new TcpDoor());
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders(); // what matters stands in our own log
        builder.Services.AddSingleton<IConnectionListenerFactory>(new DoorTransport(door));
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(new IPEndPoint(IPAddress.Any, 0)); // the door knows better
            kestrel.Limits.MaxRequestBodySize = LongestForm;
            kestrel.Limits.MaxRequestBufferSize = ShortForm;
            kestrel.Limits.KeepAliveTimeout = kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromSeconds(15);
            kestrel.AddServerHeader = false;
        });
        host = builder.Build();
        // Only a web server on this machine is believed.
        host.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
        host.Use((context, next) =>
        {
            if (questions.Take(HouseholdOf(context)))
                return next(context);
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            context.Response.Headers.Connection = "close"; // thousands of further ones may have come in the same breath, and are not even read
            return Work.CompletedTask;
        });
        if (games != null)
        {
            host.MapGet("/Servers.json", (HttpRequest request) => Results.Text(games.ListServers(request.Host.Host, IsDeveloper(request)), "application/json"));
            host.MapGet("/Games.json", (HttpRequest request) => Results.Text(games.ListGames(request.Host.Host, IsDeveloper(request)), "application/json"));
        }

        if (takesForms)
            TakeForms();
        host.StartAsync().GetAwaiter().GetResult();
        return !takesForms || OpenPort(door);
    }

    private static bool IsDeveloper(HttpRequest request) => request.Query["devCommandsEnabled"] == "1";

    private void TakeForms()
    {
        Store = new WebStore(Path.Combine(Files.DataFolder, "web.sqlite"));
        Answer("/SubmitLeaderboardEntry.request", TakeScore);
        Answer("/GetLeaderboardEntries.request", ListScores);
        Answer("/SubmitGameClientFeedback.request", TakeReport);
        Answer("/SetClientSessionData.request", TakeSession);
        Answer("/DeletePrivateData.request", DeletePrivateData);
        host!.MapGet("/LatestNews.txt", static (string? language) => Results.Text(LatestNews(language)));
    }

    /// <summary>A second port for those who know it. The one of the games answers the same.</summary>
    private bool OpenPort(TcpDoor door)
    {
        int port = door.Open(settings.WebPort!.Value);
        if (port == 0 && (games == null || settings.WebPortIsWanted))
        {
            Log.Error($"The web service cannot open port {settings.WebPort}; choose another one with -webport.");
            return false;
        }

        Address = $"http://localhost:{(port == 0 ? games!.Port : port)}";
        var (sessions, reports, scores) = Store.Counts();
        Log.Info($"The web service answers at {Address}. It keeps {sessions} sessions, {reports} reports and {scores} scores.");
        return true;
    }

    public void Dispose()
    {
        ownDoor?.Dispose();
        if (host == null)
            return;
        host.StopAsync().GetAwaiter().GetResult();
        ((IDisposable)host).Dispose();
        if (settings.WebPort != null)
            Store.Close();
    }

    /// <summary>Whatever is wrong with a form, its sender is told, and nothing of it is kept.</summary>
    private void Answer(string path, Func<WebForm, string> answer) => host!.MapPost(path, async context =>
    {
        string text;
        try
        {
            text = await Read(context, answer).ConfigureAwait(false);
        }
        catch (Exception refusal) when (refusal is WebFormException or InvalidDataException or IOException or NotSupportedException)
        {
            // The last two are no faults of ours: the form is not as long as it says, or in letters that nobody reads any more. The store throws others.
            context.Response.StatusCode = (refusal as WebFormException)?.Status ?? StatusCodes.Status400BadRequest;
            text = "ERROR: " + refusal.Message;
            if (letters.Take(HouseholdOf(context), refusal.Message.Length + path.Length))
                Log.Info($"Web service: {path} was refused. {UIText.Plain(refusal.Message, longest: 500)}"); // it may quote the form
        }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            // Ours. The sender keeps what he has and may come again.
            context.Response.StatusCode = StatusCodes.Status500InternalServerError;
            text = "ERROR";
            if (letters.Take(HouseholdOf(context), fault.ToString().Length))
                Log.Exception(fault, "answering " + path);
        }
        await context.Response.WriteAsync(text, context.RequestAborted).ConfigureAwait(false);
    });

    private static string HouseholdOf(HttpContext context) => TcpDoor.NetworkOf(context.Connection.RemoteIpAddress ?? IPAddress.None);

    /// <summary>
    /// Lets so many in at once, in the order in which they came, but only one of each household: whoever sends slowly, asks for much or comes a hundred times
    /// keeps nobody else waiting.
    /// </summary>
    internal static PartitionedRateLimiter<string> OneOfEachHousehold(int most)
    {
        return PartitionedRateLimiter.CreateChained(Queues(static household => household, 1), Queues(static _ => "", most));

        static PartitionedRateLimiter<string> Queues(Func<string, string> queueOf, int most) => PartitionedRateLimiter.Create<string, string>(
            household => RateLimitPartition.GetConcurrencyLimiter(queueOf(household), _ => new() { PermitLimit = most, QueueLimit = int.MaxValue }));
    }

    private static async Task<RateLimitLease> WaitForTurn(PartitionedRateLimiter<string> turns, string household, CancellationToken end)
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(end);
        late.CancelAfter(patience);
        try
        {
            return await turns.AcquireAsync(household, 1, late.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (!end.IsCancellationRequested)
        {
            throw new WebFormException("There are too many at once.", StatusCodes.Status503ServiceUnavailable);
        }
    }

    /// <summary>
    /// An answer waits for the disk, and long lists take their time. The threads that all share are needed by the runs: they are saved there, and friends whose
    /// network closes UDP are heard there.
    /// </summary>
    private async Task<string> AnswerInTurn(Func<string> answer, string household, CancellationToken end)
    {
        using var turn = await WaitForTurn(answers, household, end).ConfigureAwait(false);
        return await Work.Factory.StartNew(answer, end, TaskCreationOptions.LongRunning, TaskScheduler.Default).ConfigureAwait(false);
    }

    private async Task<string> Read(HttpContext context, Func<WebForm, string> answer)
    {
        if (!context.Request.HasFormContentType)
            throw new WebFormException("That is no form.");
        long length = context.Request.ContentLength ?? LongestForm;
        if (length > LongestForm)
            throw new WebFormException("That is too long.", StatusCodes.Status413PayloadTooLarge);
        string household = HouseholdOf(context);
        if (!bytes.Take(household, length))
            throw new WebFormException("That is enough for today.", StatusCodes.Status429TooManyRequests);

        bool isLong = length > ShortForm;
        using var turn = isLong ? await WaitForTurn(longForms, household, context.RequestAborted).ConfigureAwait(false) : null;
        try
        {
            using var late = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
            late.CancelAfter(patience);
            var form = new WebForm(await context.Request.ReadFormAsync(formLimits, late.Token).ConfigureAwait(false));
            return await AnswerInTurn(() =>
            {
                if (!isLong)
                    return answer(form);
                lock (answering)
                    return answer(form);
            }, household, context.RequestAborted).ConfigureAwait(false);
        }
        finally
        {
            if (isLong)
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false); // beside the runs, which would wait for it later
        }
    }

    private string TakeScore(WebForm form)
    {
        if (settings.WebKey.Length > 0 && form.Text("GenericApiKey", 64) != settings.WebKey)
            throw new WebFormException("The form does not carry the right word.");
        string leaderboard = BoardOf(form);
        var entry = form.Object("LeaderboardEntry", LongestText);
        var board = form.Object("Leaderboard", 1000);
        bool isRace = board.Number("attackMode", 1, 2) == (int)LeaderboardAttackMode.TimeAttack;
        int points = entry.Number("score", 1, isRace ? int.MaxValue : ushort.MaxValue);
        int seconds = entry.Number("secondsElapsed", 0, int.MaxValue);
        if (FurthestRoomOf(entry.Text("savedGame_base64", LongestText)) is { } room
            && room < (isRace ? board.Number("roomTarget", 0, ushort.MaxValue) : points))
        {
            throw new WebFormException("Its run has never been there.");
        }

        string user = form.Object("LeaderboardUser", 2000).ToString();
        // Neither the version nor, beside a run, the log: a score that waited for an update is still the same one, and names are taken out of its log anew each
        // time.
        string identity = WebStore.IdentityOf(
            leaderboard, user, $"{points} {seconds}", entry.Text("savedGame_base64", LongestText) ?? entry.Text("outputLog", LongestText));
        string device = form.Text("EngineDeviceID", 64, mayBeMissing: true); // older games don't tell it
        Store.Keep(new Score(leaderboard, points, seconds, user, entry.ToString(), identity, device.Length == 0 ? null : WebForm.CheckDevice(device)));
        return "SUCCESS_ENTRY_SUBMITTED_OKAY";
    }

    /// <summary>Null without a run, or if it is one that only another version can read.</summary>
    private static ushort? FurthestRoomOf(string? savedGame)
    {
        byte[] run = new byte[(savedGame?.Length ?? 0) * 3 / 4];
        return Convert.TryFromBase64String(savedGame ?? "", run, out int length) && length > 0
            && Log.Silently(GameStruct.NewFromUncompressedBytes, new ReadOnlyMemory<byte>(run, 0, length)) is { hasBeenSet: true } read
            ? read.HighestRoomNumberReached
            : null;
    }

    /// <summary>The best first, one page of them.</summary>
    private string ListScores(WebForm form)
    {
        string leaderboard = BoardOf(form);
        int perPage = form.Number("EntriesPerPage", 1, 50);
        var (total, scores) = Store.BestOf(
            leaderboard, isRace: form.Object("Leaderboard", 1000).Number("attackMode", 1, 2) == (int)LeaderboardAttackMode.TimeAttack,
            form.Number("Page", 0, 1_000_000) * perPage, perPage);
        var text = new StringBuilder($"totalEntries: {total}");
        foreach (var score in scores)
            text.Append("\nentryRow: ").Append(JsonCodec.FieldsOf(score));
        return text.ToString();
    }

    private static string BoardOf(WebForm form)
    {
        var board = form.Object("Leaderboard", 1000);
        if (!Enum.IsDefined((RulesetID)board.Number("rulesetID", 1, ushort.MaxValue))
            || !Enum.IsDefined((GameModeID)board.Number("gameMode", 1, ushort.MaxValue)))
        {
            throw new WebFormException("There is no such kind of run.");
        }

        return string.Join(
            ' ', board.Number("rulesetID", 1, ushort.MaxValue), board.Number("gameMode", 1, ushort.MaxValue), board.Number("gameSetupMode", 1, 3),
            board.Number("playerCount", 1, 4), board.Number("attackMode", 1, 2), board.Number("roomTarget", 0, ushort.MaxValue));
    }

    private string TakeReport(WebForm form)
    {
        var report = form.Object("json", LongestForm);
        int type = report.Number("feedback_type", 1, byte.MaxValue);
        string? words = report.Text("feedback_words", LongestWords);
        if (!Enum.IsDefined((GameClientFeedbackType)type) || ((GameClientFeedbackType)type).IsManual() && string.IsNullOrWhiteSpace(words))
            throw new WebFormException("There is nothing in it.");
        string? device = report.Text("device_uniqueIdentifier", 64);
        string code = Store.Keep(new FeedbackReport(
            type, report.Text("app_clientVersion", 40) ?? "", device == null ? null : WebForm.CheckDevice(device), words, report.ToString()));
        return $"SUCCESS: FEEDBACK_WRITTEN_TO_DISK.\nUNIQUE_CODE: {code}";
    }

    private string TakeSession(WebForm form)
    {
        Store.Keep(new SessionReport(form.Device("EngineDeviceID"), form.Number("TimestampStarted", 0, int.MaxValue), form.Text("Version", 40),
            form.Number("PlatformID", 0, byte.MaxValue), form.Number("LanguageID", 0, ushort.MaxValue), form.Text("Actions", LongestText),
            totals.ToDictionary(static name => name, name => form.Number(name, 0, ushort.MaxValue, ifMissing: 0))));
        return "SUCCESS";
    }

    private string DeletePrivateData(WebForm form)
    {
        var (sessions, feedbacks, errorReports, scores) = Store.DeleteAllOf(form.Device("EngineDeviceID"));
        return JsonCodec.FieldsOf(new DeletePrivateDataResult
        {
            processCompleted = true,
            totalSessionsDeleted = sessions,
            totalFeedbacksDeleted = feedbacks,
            totalErrorReportsDeleted = errorReports,
            totalScoresDeleted = scores,
        });
    }

    /// <summary>The owner writes them beside the other data: LatestNews.txt, or LatestNews.de.txt for one language. A dot says that there are none.</summary>
    private static string LatestNews(string? language)
    {
        bool isKnown = language != null && Database.Global.languages.Any(known => known.phpCode == language);
        return (isKnown ? Files.ReadText($"LatestNews.{language}.txt") : null) ?? Files.ReadText("LatestNews.txt") ?? ".";
    }
}
