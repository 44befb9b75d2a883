/*
 * Saves and loads a board through one table: its scores, each by its own record, and the ID that
 * says which runs it holds.
 */
namespace Cindervale;

public sealed partial class HighScoreBoard
{
    /// <summary>
    /// Field 1 has only a reader: old boards load through it, and writing puts the ID under 3.
    /// </summary>
    private static readonly RecordFields<HighScoreBoard> fields = new()
    {
        { 2, static it => it.scores, byte.MaxValue, static (to, score) => score.AddBytesToWriter(to), static from => new HighScore(from) },
        { 3, static (it, to) => it.boardID.AddBytesToWriter(to), static (it, from) => it.boardID = HighScoreBoardID.NewFromReader(from) },

        // From before there were difficulties.
        { 1, static (it, from) => it.boardID = new HighScoreBoardID(from.Get<GameModeID>(), from.GetByte(), DifficultyID.Feral) },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public HighScoreBoard(DataReader reader) => fields.Read(this, reader);
}
