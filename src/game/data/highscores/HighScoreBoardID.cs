/*
 * Identifies a high score board, packs that identity into one integer, titles the board and saves
 * it as tagged values. The writer puts a tag before each value and a stop tag at the end; the
 * reader goes from tag to tag until there are no more, so the order of the values does not matter
 * to it.
 */
namespace Cindervale;

/// <summary>Runs are only compared with runs of the same mode, party and difficulty.</summary>
public readonly record struct HighScoreBoardID(GameModeID gameModeID, byte totalPlayers, DifficultyID difficultyID)
{
    private const byte HeaderByte_GameModeID = 1;
    private const byte HeaderByte_TotalPlayers = 2;
    private const byte HeaderByte_DifficultyID = 3;

    /// <summary>
    /// Mode in the low 16 bits, players in the next 8, difficulty in the top 8: mode 1, 2 players
    /// and difficulty 3 give 1 + 131072 + 50331648 = 50462721. Boards keep distinct numbers only
    /// while the mode fits into 16 bits.
    /// </summary>
    public int AsInt => (int)gameModeID | totalPlayers << 16 | (int)difficultyID << 24;

    /// <summary>"Records – 2 players"</summary>
    public string Title => GetString("HighScore_HighScores") + " – " +
        (totalPlayers == 1
            ? GetString("HighScore_1Player")
            : GetString("HighScore_XPlayers").Replace("[number]", NumberFormatter.FormatNumber(totalPlayers), StringComparison.Ordinal));

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_GameModeID);
        writer.Put(gameModeID);
        writer.Put(HeaderByte_TotalPlayers);
        writer.Put(totalPlayers);
        writer.Put(HeaderByte_DifficultyID);
        writer.Put(difficultyID);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static HighScoreBoardID NewFromReader(DataReader reader)
    {
        // All zero at first, so a value whose tag is missing stays 0.
        var boardID = new HighScoreBoardID();
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_GameModeID:
                    boardID = boardID with { gameModeID = reader.Get<GameModeID>() };
                    break;
                case HeaderByte_TotalPlayers:
                    boardID = boardID with { totalPlayers = reader.GetByte() };
                    break;
                case HeaderByte_DifficultyID:
                    boardID = boardID with { difficultyID = reader.Get<DifficultyID>() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return boardID;
    }
}
