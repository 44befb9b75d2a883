/*
 * Asks the web service for one page of a score list and keeps its rows for the menu. A new list or
 * a turned page leads to FetchEntries, which posts the request and enables the behaviour; Frame
 * then polls until the answer is there, disables it and tells the leaderboard category. Enabled
 * therefore doubles as the sign that a request is under way. TakeOver reads the total itself and
 * leaves the rows to LeaderboardEntryDetailsResponse.
 */
using System.Text.Json;

namespace Cindervale;

/// <summary>Gets the best of the world from the makers' web service, one page at a time. The menu shows what has come.</summary>
public sealed class LeaderboardEntryFetcher : CinderBehaviour
{
    private const int MostEntriesPerPage = 10;

    private readonly WebRequester webRequester = new(nameof(LeaderboardEntryFetcher));
    /// <summary>
    /// Both count from 0. The first is the page asked for, the second the last one that arrived, to
    /// which a failure returns.
    /// </summary>
    private int pageToFetch, pageShown;
    private int entriesPerPage = MostEntriesPerPage;
    private Leaderboard leaderboard;

    /// <summary>
    /// One list, emptied and refilled. While a page is being turned, the old rows stay in it until
    /// the answer comes.
    /// </summary>
    public readonly List<LeaderboardEntry> entriesBeingDisplayed = [];

    public bool IsFetching => Enabled;
    public bool HasFailed { get; private set; }

    /// <summary>How many there are on all pages together.</summary>
    public int TotalGlobalEntries { get; private set; }

    public bool IsOnFirstPage => pageToFetch == 0;
    public bool IsOnLastPage => pageToFetch >= TotalPages - 1;
    /// <summary>
    /// Rounded up: 21 entries at 10 per page give (21 + 9) / 10 = 3 pages. With 0 entries there are
    /// 0 pages, and page 0 counts as both first and last.
    /// </summary>
    private int TotalPages => (TotalGlobalEntries + entriesPerPage - 1) / entriesPerPage;

    public void FetchEntriesForNewLeaderboard(Leaderboard newLeaderboard, int rowsWithRoom)
    {
        (leaderboard, pageToFetch, pageShown, TotalGlobalEntries) = (newLeaderboard, 0, 0, 0);
        // At least 1, since TotalPages divides by it.
        entriesPerPage = Math.Clamp(rowsWithRoom, 1, MostEntriesPerPage);
        entriesBeingDisplayed.Clear();
        FetchEntries();
    }

    public void FetchPreviousPage() => Turn(-1);
    public void FetchNextPage() => Turn(1);

    private void Turn(int direction)
    {
        // A press during a request is ignored, so pageToFetch still names the page whose answer is
        // awaited. Choosing another list is not held up: it cancels the request.
        if (IsFetching)
            return;
        pageToFetch = Math.Max(0, pageToFetch + direction);
        FetchEntries();
    }

    private void FetchEntries()
    {
        webRequester.Cancel(); // the player has chosen another list meanwhile
        HasFailed = false;
        LogIfWanted($"getting page {pageToFetch} of {LeaderboardForm.NameOf(leaderboard)}");
        webRequester.POST(GameWebService.AddressOf("GetLeaderboardEntries.request"), new Dictionary<string, string?>
        {
            ["Leaderboard"] = LeaderboardForm.NameOf(leaderboard),
            ["Page"] = $"{pageToFetch}",
            ["EntriesPerPage"] = $"{entriesPerPage}",
        });
        Enabled = true;
    }

    public override void Frame()
    {
        if (!webRequester.IsDone)
            return;
        // Before the category is told, so that it already finds IsFetching false.
        Enabled = false;
        HasFailed = webRequester.HasError;
        // If page 2 fails while page 1 is shown, this goes back to 1 and the rows of page 1 stay.
        if (HasFailed)
            pageToFetch = pageShown; // the next press asks for the same page again
        else
            TakeOver(webRequester.Response);
        pageShown = pageToFetch;
        LogIfWanted(HasFailed ? "no answer" : $"{entriesBeingDisplayed.Count} of {TotalGlobalEntries} entries");
        (game.FindCategory(CategoryID.Leaderboards) as Category_Leaderboards)?.OnEntriesArrived();
    }

    private static void LogIfWanted(string what)
    {
        if (app.options.logging_verboseStatsAndAchievements.IsEnabled)
            Log.Info($"{nameof(LeaderboardEntryFetcher)}: {what}.");
    }

    private void TakeOver(string response)
    {
        const string Total = "totalEntries: ";
        entriesBeingDisplayed.Clear();
        foreach (var line in response.Split('\n'))
        {
            // Without such a line the total keeps its former value.
            if (line.StartsWith(Total, StringComparison.Ordinal) && int.TryParse(line.AsSpan(Total.Length), out int total))
                TotalGlobalEntries = Math.Max(0, total);
        }

        foreach (var row in LeaderboardEntryDetailsResponse.GetListOfDetailsFromResponse(response))
        {
            // Surplus rows are cut, as their ranks would run into those of the next page.
            if (entriesBeingDisplayed.Count == entriesPerPage)
                break;
            // The rank follows from the position: the third row of page 2, at 10 per page, is 2 *
            // 10 + 2 + 1 = 23.
            entriesBeingDisplayed.Add(new LeaderboardEntry
            {
                leaderboard = leaderboard,
                globalRank = pageToFetch * entriesPerPage + entriesBeingDisplayed.Count + 1,
                Username = row.name.Length > 0 ? row.name : GetString("COMMON_Unknown"),
                score = row.score,
                secondsElapsed = row.secondsElapsed,
            });
        }
    }
}

/// <summary>A line in the service's answer.</summary>
public sealed class LeaderboardEntryDetailsResponse
{
    public string name = "";
    public int score;
    public int secondsElapsed;

    private const string Beginning = "entryRow: ";

    /// <summary>What makes no sense is left out.</summary>
    public static List<LeaderboardEntryDetailsResponse> GetListOfDetailsFromResponse(string response)
    {
        List<LeaderboardEntryDetailsResponse> rows = [];
        foreach (var line in response.Split('\n', StringSplitOptions.TrimEntries))
        {
            if (!line.StartsWith(Beginning, StringComparison.Ordinal))
                continue;
            // Caught line by line, so one broken row does not cost the others.
            try
            {
                if (JsonCodec.FromOutside<LeaderboardEntryDetailsResponse>(line[Beginning.Length..]) is { } row)
                    rows.Add(row);
            }
            catch (JsonException exception)
            {
                Log.Warn($"WARNING: LeaderboardEntryDetailsResponse: Failed to parse a line.\nException: {exception.Message}");
            }
        }

        return rows;
    }
}

public partial class Platform
{
    /// <summary>
    /// Made at first use and disabled, so Frame has nothing to poll before the first request.
    /// </summary>
    public LeaderboardEntryFetcher leaderboardEntryFetcher => field ??= Object.Add(new LeaderboardEntryFetcher { Enabled = false });
}
