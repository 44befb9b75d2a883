namespace Cindervale;

// How play changes the account.
public sealed partial class Account
{
    /// <summary>Nothing counts while developers try things out, or on the gentle difficulty.</summary>
    public bool CanProcessAchievements =>
        game == null || !game.DevCheatsAreActive && game.currentGameStruct is not { hasBeenSet: true, difficultyID: DifficultyID.Cuddly };

    public void IncreaseTotalDeaths() => totalDeaths++;

    public HighScoreBoard? GetHighScoreBoard(HighScoreBoardID boardID) => highScoreBoards.TryGetValue(boardID.AsInt, out var board) ? board : null;

    public ushort BestTotalRoomsCleared
    {
        get
        {
            ushort best = 0;
            foreach (var board in highScoreBoards.Values)
            {
                foreach (var score in board.scores)
                    best = Math.Max(best, score.totalRoomsCleared);
            }

            return best;
        }
    }

    /// <summary>Remembers body, class and name of everybody who plays here, for the next run.</summary>
    public void SaveAndCommitLastUsedHumanPlayerInfos()
    {
        if (!CanProcessAchievements)
            return;
        bool changed = false;
        for (int i = 0; i < Math.Min(game.activeHumanPlayers.Count, TotalHumanPlayerInfos); i++)
        {
            if (game.activeHumanPlayers[i].playerStruct is not { CreatureStruct: { } hero } player)
                continue;
            ref var last = ref lastUsedHumanPlayerInfos[i];
            var info = new LastUsedPlayerInfo(hero.creatureBodyID, hero.characterClassID, player.name);
            if (info == last)
                continue;
            last = info;
            changed = true;
        }

        if (changed)
            CommitAccountToDisk();
    }

    /// <summary>
    /// How the player has called himself. Empty for whoever hasn't: he is "Player 1" at home, as each of his friends is, and the server counts them anew.
    /// </summary>
    public string NameOfHisOwn => lastUsedHumanPlayerInfos[0].couchCoopPlayerName is { } name && !IsMadeUp(name) ? name : "";

    // Servers count in English, and the account remembers that, too.
    private static bool IsMadeUp(string name) => Array.Exists([Language.Current, db.language_english], language =>
        game.humanPlayers.Exists(player => name == db._GetStringForLanguage("COMMON_PlayerX", language).Replace("[x]", $"{player.HumanPlayerNumber_1234}")));

    public void RemoveZeroScoreEntriesFromPendingLeaderboardSubmissions()
    {
        int removed = pendingLeaderboardSubmissions.RemoveAll(static entry => entry is not { HasScoreData: true });
        if (removed > 0)
            Log.Info($"Account.RemoveZeroScoreEntriesFromPendingLeaderboardSubmissions: Erroneous entries removed: {removed}");
    }
}
