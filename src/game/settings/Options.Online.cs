namespace Cindervale;

// What the game may tell others, the editions with accounts, and the way back into an online run.
public sealed partial class Options
{
    private const int LongestRecord = 100_000; // letters; an online run takes a few hundred

    public readonly Option_Switch shareAnonymousStatsWithDev = new(OptionID.ShareAnonymousStatsWithDev, OptionGroup.Account, false) { IsSyncable = true };
    public readonly Option_Switch shareErrorsWithDev = new(OptionID.ShareErrorsWithDev, OptionGroup.Account, false) { IsSyncable = true };
    public readonly Option_Switch showErrorMessages = new(OptionID.ShowErrorMessages, OptionGroup.Advanced, false) { IsSyncable = true };
    public readonly Option_Switch mobile_sendAnalyticsUsingMobileData = new(OptionID.Mobile_SendAnalyticsUsingMobileData, OptionGroup.Account, false);

    public readonly Option_Switch sendLeaderboardEntries = new(OptionID.SendLeaderboardEntries, OptionGroup.Account, true)
    {
        IsSyncable = true,
        DescriptionIDs = ["Leaderboards_SendLeaderboardScores_Description_Enabled", "Leaderboards_SendLeaderboardScores_Description_Disabled"],
        // Only the makers' own lists want to see how it was done.
        Describe = static words => GameWebService.IsThere
            ? words + StringConsts.DoubleNewLine + GetString("Leaderboards_SendLeaderboardScores_Description_WhatGoesAlong")
            : words,
    };

    public readonly Option_Switch signInAutomatically = new(OptionID.SignInAutomatically, OptionGroup.Account, true)
    {
        TitleID = "SignIn_SignInAutomatically",
        DescriptionIDs = ["SignIn_SignInAutomatically_GooglePlayDescription"],
    };

    // Remembered by the game itself; no menu shows them.
    public readonly Option_Switch promptUserToOptIntoSharingAnalytics = Remembered(OptionID.PromptUserToOptIntoSharingAnalytics, true);
    public readonly Option_Switch userHasSignedInSuccessfullyBefore = Remembered(OptionID.UserHasSignedInSuccessfullyBefore, false);

    /// <summary>The online run that was joined last, as JSON.</summary>
    public readonly Option_Text currentOnlineGame_heartbeat = new(OptionID.CurrentOnlineGame_Heartbeat, OptionGroup.General, LongestRecord);

    public readonly Option_Number currentOnlineGame_sessionID = new(OptionID.CurrentOnlineGame_SessionID, OptionGroup.General, 0, int.MinValue, int.MaxValue)
    {
        IsKept = static _ => !app.options.currentOnlineGame_heartbeat.ValueIsDefault,
    };

    /// <summary>As JSON. <see cref="OwnOnlineRuns"/> reads it.</summary>
    public readonly Option_Text recentOnlineCoopSessions = new(OptionID.RecentOnlineCoopSessions, OptionGroup.General, LongestRecord);

    /// <summary>Where friends meet, as the player has typed it. <see cref="KnownServers"/> reads it.</summary>
    public readonly Option_Text onlineServers = new(OptionID.OnlineServers, OptionGroup.General, LongestServerAddresses);

    public const int LongestServerAddresses = 200;

    public readonly Option_Number localLoopbackUdpPort = new(OptionID.LocalLoopbackUdpPort, OptionGroup.General, 5889, 1, ushort.MaxValue)
    {
        IsKept = Option.UnlessDefault,
    };

    /// <summary>Null if there is none.</summary>
    public GameHeartbeat? LastOnlineGame
    {
        get
        {
            try
            {
                return currentOnlineGame_heartbeat.ValueIsDefault ? null : JsonCodec.FromFields<GameHeartbeat>(currentOnlineGame_heartbeat.Text);
            }
            catch (System.Text.Json.JsonException)
            {
                return null; // somebody has written into the file
            }
        }
    }

    /// <summary>With the session ID, its server lets this player back to his place. No password is kept.</summary>
    public void RememberOnlineGame(GameHeartbeat heartbeat, int sessionID)
    {
        currentOnlineGame_heartbeat.SetText(heartbeat.JsonString, saveToDisk: false);
        currentOnlineGame_sessionID.SetInt(sessionID, saveToDisk: false);
        GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
    }

    /// <summary>Whoever has been in one room for long shall be asked as well whether he wants to go back.</summary>
    public void RememberThatLineWasLostNow()
    {
        if (LastOnlineGame is not { } last)
            return;
        last.timestamp_lastJoined = (int)Clock.UnixSeconds;
        RememberOnlineGame(last, currentOnlineGame_sessionID.IntAmount);
    }

    /// <summary>There is no online run to go back to.</summary>
    public void ClearRejoinGameStuff()
    {
        currentOnlineGame_heartbeat.SetText("", saveToDisk: false);
        currentOnlineGame_sessionID.SetInt(0, saveToDisk: false);
        GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
    }

    private static Option_Switch Remembered(OptionID id, bool standard) => new(id, OptionGroup.General, standard);
}
