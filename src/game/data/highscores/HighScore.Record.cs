/*
 * Saves and loads a score through one table of numbered fields, which serves both directions.
 * Saved scores carry these numbers, so a number must keep its field and its type, and a new field
 * needs a new number.
 */
namespace Cindervale;

public sealed partial class HighScore
{
    // Scores outlive modes, rulesets and difficulties: their IDs may be ones without a name.
    private static readonly RecordFields<HighScore> fields = new()
    {
        { 1, static (it, to) => to.Put(it.gameModeID), static (it, from) => it.gameModeID = from.Get<GameModeID>() },
        { 2, static it => ref it.totalPlayers, Written.Always },
        { 3, static it => ref it.totalRoomsCleared, Written.Always },
        { 4, static it => ref it.unixTimestamp_dateDied, Written.Always },
        { 5, static it => ref it.totalEnemiesSlain },
        { 6, static it => ref it.totalSecondsPlayed, Written.Always },
        { 7, static it => ref it.characterLevel, Written.Always },
        { 8, static (it, to) => to.Put(it.rulesetID), static (it, from) => it.rulesetID = from.Get<RulesetID>() },
        { 9, static (it, to) => to.Put(it.difficultyID), static (it, from) => it.difficultyID = from.Get<DifficultyID>() },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>
    /// Field initializers run before this body, so difficultyID is already Feral and stays so when
    /// the record brings none.
    /// </summary>
    public HighScore(DataReader reader) => fields.Read(this, reader);
}
