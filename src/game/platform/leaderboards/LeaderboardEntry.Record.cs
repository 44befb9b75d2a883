namespace Cindervale;

public sealed partial class LeaderboardEntry
{
    private const byte HeaderByte_Leaderboard = 1;
    private const byte HeaderByte_Score = 2;
    private const byte HeaderByte_SecondsElapsed = 3;
    private const byte HeaderByte_SavedGameBytes = 4;
    private const byte HeaderByte_OutputLog = 5;
    private const byte HeaderByte_OutputLog_Previous = 6;
    private const byte HeaderByte_ScreenshotBytes = 8;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_Leaderboard);
        leaderboard.AddBytesToWriter(writer);
        PutIfPositive(writer, HeaderByte_Score, score);
        PutIfPositive(writer, HeaderByte_SecondsElapsed, secondsElapsed);
        PutIfAny(writer, HeaderByte_SavedGameBytes, savedGameBytes);
        writer.PutFieldIfSet(HeaderByte_OutputLog, outputLog, int.MaxValue);
        writer.PutFieldIfSet(HeaderByte_OutputLog_Previous, outputLog_previous, int.MaxValue);
        PutIfAny(writer, HeaderByte_ScreenshotBytes, screenshotBytes);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    private static void PutIfPositive(DataWriter writer, byte tag, int value)
    {
        if (value <= 0)
            return;
        writer.Put(tag);
        writer.Put(value);
    }

    private static void PutIfAny(DataWriter writer, byte tag, byte[]? bytes)
    {
        if (bytes is not { Length: > 0 })
            return;
        writer.Put(tag);
        writer.PutBytesWithLength(bytes);
    }

    public LeaderboardEntry(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Leaderboard:
                    leaderboard = Leaderboard.NewFromReader(reader);
                    break;
                case HeaderByte_Score:
                    score = reader.GetInt();
                    break;
                case HeaderByte_SecondsElapsed:
                    secondsElapsed = reader.GetInt();
                    break;
                case HeaderByte_SavedGameBytes:
                    savedGameBytes = reader.GetBytesWithLength();
                    break;
                case HeaderByte_OutputLog:
                    outputLog = reader.CV2_GetString();
                    break;
                case HeaderByte_OutputLog_Previous:
                    outputLog_previous = reader.CV2_GetString();
                    break;
                case HeaderByte_ScreenshotBytes:
                    screenshotBytes = reader.GetBytesWithLength();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
