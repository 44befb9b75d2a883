/*
 * Stores one high score as a run of fields, each a one-byte tag followed by its value, closed by
 * HeaderByte_Stop. The constructor reads tags in a loop and lets each decide which field comes
 * next, so the order is free and a missing field keeps its default.
 */
namespace Cindervale;

public sealed partial class HighScore
{
    /// <summary>
    /// These numbers are part of the stored data. Giving one to another field would make existing
    /// data land in the wrong place.
    /// </summary>
    private const byte HeaderByte_GameModeID = 1;
    private const byte HeaderByte_TotalPlayers = 2;
    private const byte HeaderByte_TotalRoomsCleared = 3;
    private const byte HeaderByte_UnixTimestamp_DateDied = 4;
    private const byte HeaderByte_TotalEnemiesSlain = 5;
    private const byte HeaderByte_TotalSecondsPlayed = 6;
    private const byte HeaderByte_CharacterLevel = 7;
    private const byte HeaderByte_RulesetID = 8;
    private const byte HeaderByte_DifficultyID = 9;

    /// <summary>
    /// Each value must be written with the very type its case in the constructor reads: 12 rooms
    /// are tag 3 and then a ushort. A different width would shift everything after it.
    /// </summary>
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_GameModeID);
        writer.Put(gameModeID);
        writer.Put(HeaderByte_TotalPlayers);
        writer.Put(totalPlayers);
        writer.Put(HeaderByte_TotalRoomsCleared);
        writer.Put(totalRoomsCleared);
        writer.Put(HeaderByte_UnixTimestamp_DateDied);
        writer.Put(unixTimestamp_dateDied);
        // Writes tag and value together, or neither; a score without kills then reads back as 0
        // from the field's default.
        writer.PutFieldIfSet(HeaderByte_TotalEnemiesSlain, totalEnemiesSlain);
        writer.Put(HeaderByte_TotalSecondsPlayed);
        writer.Put(totalSecondsPlayed);
        writer.Put(HeaderByte_CharacterLevel);
        writer.Put(characterLevel);
        writer.Put(HeaderByte_RulesetID);
        writer.Put(rulesetID);
        writer.Put(HeaderByte_DifficultyID);
        writer.Put(difficultyID);
        writer.Put(HeaderByte_Stop);
    }

    public HighScore(DataReader reader)
    {
        // Ends at the stop tag, leaving the reader just behind this score, where a board's next
        // score begins.
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_GameModeID:
                    gameModeID = reader.Get<GameModeID>();
                    break;
                case HeaderByte_TotalPlayers:
                    totalPlayers = reader.GetByte();
                    break;
                case HeaderByte_TotalRoomsCleared:
                    totalRoomsCleared = reader.GetUShort();
                    break;
                case HeaderByte_UnixTimestamp_DateDied:
                    unixTimestamp_dateDied = reader.GetInt();
                    break;
                case HeaderByte_TotalEnemiesSlain:
                    totalEnemiesSlain = reader.GetUInt();
                    break;
                case HeaderByte_TotalSecondsPlayed:
                    totalSecondsPlayed = reader.GetFloat();
                    break;
                case HeaderByte_CharacterLevel:
                    characterLevel = reader.GetUShort();
                    break;
                case HeaderByte_RulesetID:
                    rulesetID = reader.Get<RulesetID>();
                    break;
                case HeaderByte_DifficultyID:
                    difficultyID = reader.Get<DifficultyID>();
                    break;
                // The fields carry no length, so the data itself doesn't tell how many bytes
                // belong to an unknown tag.
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
