namespace Cindervale;

/// <summary>A score as the web service reads it. The names are agreed.</summary>
internal static class LeaderboardForm
{
    public static Dictionary<string, string?> Of(LeaderboardEntry entry)
    {
        var discretion = new Discretion();
        string? run = RunWithoutNames(entry.savedGameBytes, discretion); // first: the logs tell of those whom it names
        return new()
        {
            ["GenericApiKey"] = Makers.WebServiceApiKey,
            ["Leaderboard"] = NameOf(entry.leaderboard),
            ["LeaderboardEntry"] = Json(new
            {
                clientVersionWithLetter = app.version.GetString_XXX(appendLetter: true),
                platformID = (byte)platform.id,
                operatingSystemID = (byte)App.OperatingSystemID,
                timestamp = 0,
                entry.score,
                entry.secondsElapsed,
                savedGame_base64 = run,
                outputLog = discretion.Clean(entry.outputLog),
                outputLog_previous = discretion.Clean(entry.outputLog_previous),
                screenshot_base64 = ToBase64(entry.screenshotBytes),
            }),
            ["LeaderboardUser"] = Json(new { userDisplayNamePersona = platform.NameForOthers, steamAccountID = 0ul }),
            ["EngineDeviceID"] = Machine.InstallationId, // by which it can be deleted
        };
    }

    /// <summary>Null for a run that cannot be read, since nobody knows whom it names.</summary>
    private static string? RunWithoutNames(byte[] bytes, Discretion discretion)
    {
        if (bytes.Length == 0 || GameStruct.NewFromUncompressedBytes(bytes) is not { hasBeenSet: true } run)
            return null;
        discretion.Clean(run);
        return ToBase64(new File(run, bytes.Length).bytes);
    }

    /// <summary>Which of the lists it is.</summary>
    public static string NameOf(Leaderboard board) => Json(new
    {
        rulesetID = (ushort)board.rulesetID,
        gameMode = (ushort)board.gameModeID,
        gameSetupMode = (byte)board.gameSetupMode,
        board.playerCount,
        attackMode = (byte)board.attackMode,
        board.roomTarget,
    });

    private static string Json(object thing) => JsonCodec.Serialize(thing.GetType(), thing);

    private static string? ToBase64(byte[]? bytes) => bytes is { Length: > 0 } ? Convert.ToBase64String(bytes) : null;
}
