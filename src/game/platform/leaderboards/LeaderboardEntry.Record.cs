/*
 * Stores a leaderboard entry as numbered fields. One table serves both directions:
 * AddBytesToWriter hands it the writer, and the reading constructor fills a new entry from it.
 */
namespace Cindervale;

public sealed partial class LeaderboardEntry
{
    /// <summary>
    /// A condition in second place decides whether a field is written at all: scores and seconds of
    /// 0, and empty or null byte arrays, are left out.
    /// </summary>
    private static readonly RecordFields<LeaderboardEntry> fields = new()
    {
        { 1, static (it, to) => it.leaderboard.AddBytesToWriter(to), static (it, from) => it.leaderboard = Leaderboard.NewFromReader(from) },
        { 2, static it => it.score > 0, static (it, to) => to.Put(it.score), static (it, from) => it.score = from.GetInt() },
        { 3, static it => it.secondsElapsed > 0, static (it, to) => to.Put(it.secondsElapsed), static (it, from) => it.secondsElapsed = from.GetInt() },
        {
            4, static it => it.savedGameBytes is { Length: > 0 }, static (it, to) => to.PutBytesWithLength(it.savedGameBytes),
            static (it, from) => it.savedGameBytes = from.GetBytesWithLength()
        },
        { 5, static it => ref it.outputLog!, int.MaxValue },
        { 6, static it => ref it.outputLog_previous!, int.MaxValue },
        {
            8, static it => it.screenshotBytes is { Length: > 0 }, static (it, to) => to.PutBytesWithLength(it.screenshotBytes),
            static (it, from) => it.screenshotBytes = from.GetBytesWithLength()
        },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>
    /// Field initialisers run first, so what the bytes lack stays 0, null or, for savedGameBytes,
    /// an empty array.
    /// </summary>
    public LeaderboardEntry(DataReader reader) => fields.Read(this, reader);
}
