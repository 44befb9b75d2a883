namespace Cindervale;

// The facts of everything that is no item.
public sealed partial class ModifierUIGroup
{
    public void ProcessSkill(Skill skill)
    {
        BeginRows();
        Row(skill.Description);
        Line();
        foreach (var detail in skill.Details)
            Row(detail.GetNameAndNumbersAsString(skill.pointsInvested), Database.modifierColorProfile_default, Sign_Dot);
        EndRows();
    }

    /// <summary>Its rules, and how far this player has come with them.</summary>
    public void ProcessGameMode(GameMode gameMode, DifficultyMode difficultyMode)
    {
        BeginRows();
        Kind(GetString("DifficultyMode_XDifficulty").Replace("[name]", difficultyMode.Name.WrapWithColor(difficultyMode.titleColor), StringComparison.Ordinal),
            Database.modifierColorProfile_whiteText, sign: null, size: 14);
        Line();
        Row(gameMode.SmallDescription, size: 14);
        Line();
        ushort cap = gameMode.GetRoomCapInclusive(difficultyMode);
        var best = gameMode.GetBestHighScore_AnyPlayerCount(difficultyMode);
        Kind(cap > 0 ? Labelled("GameMode_RoomLimit", NumberFormatter.FormatNumber(cap).WrapWithColor(roomCapColor))
            : GetString("GameMode_NoRoomLimit").WrapWithColor(roomCapColor),
            Database.modifierColorProfile_whiteText, sign: null, size: 14);
        Line();
        // Whoever was beaten before the last room has no time that counts.
        string record = cap == 0
            ? best == null ? GetString("HighScore_NoRecordYet").WrapAsGrey() : Labelled("HighScore_PersonalBest", best.RoomsInColor)
            : best?.totalRoomsCleared >= cap ? Labelled("GameMode_FastestClear", best.totalSecondsPlayed.ToHoursMinutesSeconds()).WrapAsLightGoldColor()
            : (GetString("HighScore_NoRecordYet") + Language.Current.period).WrapAsGrey();
        Row(record, size: 14);
        EndRows();
    }

    private static readonly Color roomCapColor = Color.Hex("#6fa8d8");

    private static string Labelled(string stringID, string value) => GetString(stringID) + Language.Current.ColonAndSpace + value;

    /// <summary>Whether it is earned, what it asks for, and where it counts.</summary>
    public void ProcessTask(Task task)
    {
        BeginRows();
        if (task.UsesProgressBar)
            Row(" ", size: 20); // the bar lies there
        Row(task.AppropriateEarnedSentence);
        Line();
        Row(task.AppropriateDescription);
        Line();
        Row(task.RequiredGameMode_String, size: 13, isBold: true);
        Row(Task.RequiredDifficulty_String, size: 13, isBold: true);
        if (platform is { SupportsMidGameSignIn: true, IsHookedAndReady: false })
            AddAchievementSyncWarning();
        EndRows();
    }

    /// <summary>Whoever signs in somewhere finds his achievements there, too.</summary>
    private void AddAchievementSyncWarning()
    {
        Line();
        var colors = Database.modifierColorProfile_brownFlavour;
        Row(GetString("SignIn_SynchronisationNote") + Language.Current.colon, colors);
        foreach (string stringID in new[]
        {
            "SignIn_YouAreNotSignedInWithProvider", "SignIn_AchievementsAndProgressWillOnlyBeSavedLocally",
            "SignIn_ToEnableAchievementSyncPleaseSignInOnTitleScreen",
        })
        {
            Row(GetString(stringID).Replace("[provider]", platform.Provider, StringComparison.Ordinal), colors, Sign_Dot);
        }
    }

    /// <summary>What the service that somebody is signed in to does for him.</summary>
    public void ProcessAccountInfo()
    {
        BeginRows();
        bool isOn = platform.IsHookedAndReady;
        string status = isOn ? GetString("COMMON_Enabled").InCapitals().WrapAsGreen() : GetString("SignIn_NotSignedIn").InCapitals().WrapAsYellow();
        foreach (string stringID in new[] { "SignIn_CloudSync", "SignIn_AchievementSync", "Leaderboards_Leaderboards" })
        {
            Row(Labelled(stringID, status),
                isOn ? Database.modifierColorProfile_accountFeature_enabled : Database.modifierColorProfile_accountFeature_notEnabled, Sign_Dot);
            Line();
        }

        EndRows();
    }

    /// <summary>Who is in it. They have chosen their names elsewhere.</summary>
    public void ProcessOnlineCoopSavedGame(GameStruct run)
    {
        BeginRows();
        Kind(GetString("COMMON_Players"), Database.modifierColorProfile_default, sign: null);
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            Row(UIText.Plain(player.name, StringConsts.CreatureNameMaxLength), sign: Sign_Dot, size: 17);
        EndRows();
    }

    /// <summary>
    /// How busy it is, where it is, and which version it speaks. All of it comes from the net; whoever was only named by a friend has told nothing about
    /// himself yet.
    /// </summary>
    public void ProcessServer(IServerStruct server)
    {
        BeginRows();
        if (server is RelayServerStruct { maximumGames: > 0 } relay)
        {
            Row((GetString("COMMON_Players") + Language.Current.ColonAndSpace).WrapAsYellow() + NumberFormatter.FormatNumber(relay.currentPlayerCount));
            Row((GetString("LobbyUI_Games") + Language.Current.ColonAndSpace).WrapAsYellow()
                + $"{NumberFormatter.FormatNumber(relay.currentGameCount)} / {NumberFormatter.FormatNumber(relay.maximumGames)}");
            Line();
        }

        Row((GetString("Version_Version") + Language.Current.ColonAndSpace).WrapAsYellow() + UIText.Plain(server.Version));
        Row((GetString("Network_Address") + Language.Current.ColonAndSpace).WrapAsYellow() + $"{UIText.Plain(server.Address)}:{server.Port_UDP}");
        EndRows();
    }
}
