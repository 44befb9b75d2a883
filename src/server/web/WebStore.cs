using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Cindervale.Server;

/// <summary>One session of the game as its machine tells it: a later report takes the place of an earlier one.</summary>
internal sealed record SessionReport(
    string Device, int Started, string Version, int Platform, int Language, string Actions, IReadOnlyDictionary<string, int> Totals);

/// <summary>What a player wrote, or what the game noticed by itself.</summary>
internal sealed record FeedbackReport(int Type, string Version, string? Device, string? Words, string Json);

internal sealed record Score(string Leaderboard, int Points, int Seconds, string User, string Entry, string Identity, string? Device = null);

/// <summary>What was deleted of one device.</summary>
internal readonly record struct Deleted(int Sessions, int Feedbacks, int ErrorReports, int Scores);

/// <summary>
/// All that the web service keeps, in one database file. What comes from outside reaches it as a parameter, never as part of a command. Bears calls from any
/// thread.
/// </summary>
internal sealed class WebStore
{
    private const string Tables = """
        PRAGMA journal_mode = WAL;
        CREATE TABLE IF NOT EXISTS Sessions (
            Device TEXT NOT NULL, Started INTEGER NOT NULL, Received INTEGER NOT NULL, Version TEXT NOT NULL, Platform INTEGER NOT NULL,
            Language INTEGER NOT NULL, Actions TEXT NOT NULL, Totals TEXT NOT NULL, PRIMARY KEY (Device, Started));
        CREATE TABLE IF NOT EXISTS Reports (
            Code TEXT PRIMARY KEY, Identity TEXT NOT NULL, Received INTEGER NOT NULL, Type INTEGER NOT NULL, Version TEXT NOT NULL,
            Device TEXT, Words TEXT, Json TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS ReportsByIdentity ON Reports (Identity);
        CREATE INDEX IF NOT EXISTS ReportsByDevice ON Reports (Device);
        CREATE TABLE IF NOT EXISTS Scores (
            Identity TEXT PRIMARY KEY, Received INTEGER NOT NULL, Leaderboard TEXT NOT NULL, Points INTEGER NOT NULL,
            Seconds INTEGER NOT NULL, User TEXT NOT NULL, Entry TEXT NOT NULL);
        CREATE INDEX IF NOT EXISTS ScoresByLeaderboard ON Scores (Leaderboard, Points);
        """;

    // Scores of older games don't say where they came from.
    private const string DeviceOfScores = "ALTER TABLE Scores ADD COLUMN Device TEXT";
    private const string ScoresByDevice = "CREATE INDEX IF NOT EXISTS ScoresByDevice ON Scores (Device)";

    /// <summary>Seconds in which the same words are taken for one report whose answer got lost; later they are somebody else's.</summary>
    private const int SameReportWithin = 3600;

    /// <summary>
    /// What goes when there is no more room, the oldest first: words that were read long ago, then what came along with scores. The scores themselves go last.
    /// </summary>
    private static readonly string[] waysToMakeRoom =
    [
        "DELETE FROM Reports WHERE rowid IN (SELECT rowid FROM Reports ORDER BY Received LIMIT 50)",
        "UPDATE Scores SET Entry = '' WHERE rowid IN (SELECT rowid FROM Scores WHERE Entry <> '' ORDER BY Received LIMIT 50)",
        "DELETE FROM Sessions WHERE rowid IN (SELECT rowid FROM Sessions ORDER BY Received LIMIT 1000)",
        "DELETE FROM Scores WHERE rowid IN (SELECT rowid FROM Scores ORDER BY Received LIMIT 50)",
    ];

    private const string CodeLetters = "BCDFGHJKLMNPQRSTVWXZ23456789"; // can be read aloud, and makes no words

    private readonly string connection;
    private readonly long mostBytes;

    /// <param name="path">Of the file.</param>
    /// <param name="mostBytes">It grows no larger, whoever sends what.</param>
    public WebStore(string path, long mostBytes = 1L << 30)
    {
        this.mostBytes = mostBytes;
        connection = new SqliteConnectionStringBuilder { DataSource = path, DefaultTimeout = 10 }.ToString();
        using var database = Open();
        Run(database, Tables);
        if (Find(database, "SELECT 1 FROM pragma_table_info('Scores') WHERE name = 'Device'") == null)
            Run(database, DeviceOfScores);
        Run(database, ScoresByDevice);
    }

    private SqliteConnection Open()
    {
        var database = new SqliteConnection(connection);
        database.Open();
        return database;
    }

    private void MakeRoom(SqliteConnection database)
    {
        foreach (string way in waysToMakeRoom)
        {
            while ((long)Find(
                database, "SELECT (page_count - freelist_count) * page_size FROM pragma_page_count, pragma_freelist_count, pragma_page_size")! > mostBytes)
            {
                if (Run(database, way) == 0)
                    break;
            }
        }
    }

    private static SqliteCommand Command(SqliteConnection database, string text, (string Name, object? Value)[] values)
    {
        var command = database.CreateCommand();
        command.CommandText = text;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value ?? DBNull.Value);
        return command;
    }

    private static int Run(SqliteConnection database, string text, params (string, object?)[] values)
    {
        using var command = Command(database, text, values);
        return command.ExecuteNonQuery();
    }

    private static object? Find(SqliteConnection database, string text, params (string, object?)[] values)
    {
        using var command = Command(database, text, values);
        return command.ExecuteScalar();
    }

    /// <summary>The same for the same parts, whoever asks and when.</summary>
    public static string IdentityOf(params ReadOnlySpan<string?> parts)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        for (int i = 0; i < parts.Length; i++)
        {
            if (i > 0)
                hash.AppendData([0]);
            hash.AppendData(Encoding.UTF8.GetBytes(parts[i] ?? "")); // one by one: they may be long
        }

        return Convert.ToHexString(hash.GetHashAndReset());
    }

    public void Keep(SessionReport session)
    {
        using var database = Open();
        Run(database, """
            INSERT INTO Sessions (Device, Started, Received, Version, Platform, Language, Actions, Totals)
            VALUES ($device, $started, $received, $version, $platform, $language, $actions, $totals)
            ON CONFLICT (Device, Started) DO UPDATE SET Received = excluded.Received, Actions = excluded.Actions,
                Totals = excluded.Totals, Language = excluded.Language
            """,
            ("$device", session.Device), ("$started", session.Started), ("$received", Clock.UnixSeconds), ("$version", session.Version),
            ("$platform", session.Platform), ("$language", session.Language), ("$actions", session.Actions),
            ("$totals", string.Join(' ', session.Totals.Select(static total => $"{total.Key}={total.Value}"))));
        MakeRoom(database);
    }

    /// <returns>The code under which the player can speak about it. The same for a report that is sent again because its answer got lost.</returns>
    public string Keep(FeedbackReport report)
    {
        string identity = IdentityOf(report.Json);
        using var database = Open();
        using var transaction = database.BeginTransaction(deferred: false); // nobody slips in between looking and writing
        if (Find(database, "SELECT Code FROM Reports WHERE Identity = $identity AND Received >= $since",
            ("$identity", identity), ("$since", Clock.UnixSeconds - SameReportWithin)) is string known)
        {
            return known;
        }

        string code = RandomNumberGenerator.GetString(CodeLetters, 8);
        Run(database, "INSERT INTO Reports (Code, Identity, Received, Type, Version, Device, Words, Json) " +
                "VALUES ($code, $identity, $received, $type, $version, $device, $words, $json)",
            ("$code", code), ("$identity", identity), ("$received", Clock.UnixSeconds), ("$type", report.Type), ("$version", report.Version),
            ("$device", report.Device), ("$words", report.Words), ("$json", report.Json));
        MakeRoom(database);
        transaction.Commit();
        return code;
    }

    /// <summary>A score that is there already stays as it is.</summary>
    public void Keep(Score score)
    {
        using var database = Open();
        Run(database, """
            INSERT INTO Scores (Identity, Received, Leaderboard, Points, Seconds, User, Entry, Device)
            VALUES ($identity, $received, $leaderboard, $points, $seconds, $user, $entry, $device)
            ON CONFLICT (Identity) DO NOTHING
            """,
            ("$identity", score.Identity), ("$received", Clock.UnixSeconds), ("$leaderboard", score.Leaderboard), ("$points", score.Points),
            ("$seconds", score.Seconds), ("$user", score.User), ("$entry", score.Entry), ("$device", score.Device));
        MakeRoom(database);
    }

    /// <summary>The furthest first, and among equals the fastest; where the time counts, only that.</summary>
    public (long Total, List<LeaderboardEntryDetailsResponse> Scores) BestOf(string leaderboard, bool isRace, int skip, int most)
    {
        using var database = Open();
        using var command = Command(database, $"""
            SELECT COALESCE(json_extract(User, '$.userDisplayNamePersona'), ''), Points, Seconds FROM Scores WHERE Leaderboard = $leaderboard
            ORDER BY Points {(isRace ? "" : "DESC")}, Seconds, Received, Identity LIMIT $most OFFSET $skip
            """, [("$leaderboard", leaderboard), ("$most", most), ("$skip", skip)]);
        using var reader = command.ExecuteReader();
        List<LeaderboardEntryDetailsResponse> scores = [];
        while (reader.Read())
            scores.Add(new LeaderboardEntryDetailsResponse { name = reader.GetString(0), score = reader.GetInt32(1), secondsElapsed = reader.GetInt32(2) });
        return ((long)Find(database, "SELECT COUNT(*) FROM Scores WHERE Leaderboard = $leaderboard", ("$leaderboard", leaderboard))!, scores);
    }

    /// <summary>Everything that came from this device and says so. All of it, or nothing.</summary>
    public Deleted DeleteAllOf(string device)
    {
        using var database = Open();
        using var transaction = database.BeginTransaction(deferred: false);
        const string reports = "DELETE FROM Reports WHERE Device = $device AND Type ";
        var deleted = new Deleted(
            Run(database, "DELETE FROM Sessions WHERE Device = $device", ("$device", device)),
            Run(database, reports + "<> $automatic", ("$device", device), ("$automatic", (int)GameClientFeedbackType.Auto_BugReport)),
            Run(database, reports + "= $automatic", ("$device", device), ("$automatic", (int)GameClientFeedbackType.Auto_BugReport)),
            Run(database, "DELETE FROM Scores WHERE Device = $device", ("$device", device)));
        transaction.Commit();
        return deleted;
    }

    public (long Sessions, long Reports, long Scores) Counts()
    {
        using var database = Open();
        return ((long)Find(database, "SELECT COUNT(*) FROM Sessions")!, (long)Find(database, "SELECT COUNT(*) FROM Reports")!,
            (long)Find(database, "SELECT COUNT(*) FROM Scores")!);
    }

    /// <summary>The file may be moved or deleted afterwards.</summary>
    public void Close()
    {
        using var database = new SqliteConnection(connection);
        SqliteConnection.ClearPool(database);
    }
}
