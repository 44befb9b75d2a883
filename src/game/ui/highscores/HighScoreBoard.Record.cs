/*
 * Stores a board in the same tagged form as its scores: the scores with a count before them, then
 * the board's ID and a stop tag. Each score reads up to its own stop tag, which keeps the nested
 * records apart.
 */
namespace Cindervale;

public sealed partial class HighScoreBoard
{
    private const byte HeaderByte_BoardID_LEGACY = 1;
    private const byte HeaderByte_Scores = 2;
    private const byte HeaderByte_BoardID = 3;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (scores.Count > 0)
        {
            writer.Put(HeaderByte_Scores);
            // The count has one byte. With 256 scores this throws instead of writing 0 and leaving
            // the scores unannounced.
            writer.Put(checked((byte)scores.Count));
            foreach (var score in scores)
                score.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_BoardID);
        boardID.AddBytesToWriter(writer);
        writer.Put(HeaderByte_Stop);
    }

    public HighScoreBoard(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                // Only read, as the writer uses HeaderByte_BoardID; old boards are put under
                // Feral.
                case HeaderByte_BoardID_LEGACY: // from before there were difficulties
                    boardID = new HighScoreBoardID(reader.Get<GameModeID>(), reader.GetByte(), DifficultyID.Feral);
                    break;
                case HeaderByte_Scores:
                    scores.Clear();
                    for (int left = reader.CheckCount(reader.GetByte()); left > 0; left--)
                        scores.Add(new HighScore(reader));
                    break;
                case HeaderByte_BoardID:
                    boardID = HighScoreBoardID.NewFromReader(reader);
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
