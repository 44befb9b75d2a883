/*
 * Derives a run's figures from its records, marks the two ways it can end, and gathers what goes
 * along with a submitted score. The figures are worked out anew at each read, so they follow the
 * rooms and players in netIDDatabase. Either ending stops the current room's stopwatch, sets its
 * own mark, logs the state and clears the speech bubbles; the PartyHas properties then read those
 * marks.
 */
namespace Cindervale;

// How a run ends, and what there is to tell about it.
public partial class GameStruct
{
    /// <summary>
    /// The oldest age that still gets the calm colour: 300 does, 301 turns orange, though both read
    /// as 5 minutes.
    /// </summary>
    private const int FreshSave = 300; // seconds

    #region Figures

    public float TotalSecondsPlayed
    {
        get
        {
            // Each room keeps its own stopwatch, so the sum includes the room the party is in and
            // is 0 before there are rooms.
            float seconds = 0f;
            foreach (var room in netIDDatabase.dungeonRoomStructs.Values)
                seconds += room.stopwatch.CurrentTick;
            return seconds;
        }
    }

    /// <summary>The last one was not cleared: the party is in it.</summary>
    public ushort TotalRoomsCleared => (ushort)Math.Max(0, highestRoomNumberReached - 1);

    /// <summary>Those of the best fighter, since everybody who helped has counted them.</summary>
    public uint TotalEnemiesSlain
    {
        get
        {
            // A player without a hero or journal counts as 0, and so does an empty party.
            uint most = 0;
            foreach (var player in netIDDatabase.playerStructs.Values)
                most = Math.Max(most, player.CreatureStruct?.journal?.TotalEnemiesSlain ?? 0);
            return most;
        }
    }

    public int TotalEnemiesSpawned => netIDDatabase.dungeonRoomStructs.Values.Sum(static room => room.journal_enemiesSpawned);
    public int TotalSoulsSpawned => netIDDatabase.dungeonRoomStructs.Values.Sum(static room => room.journal_soulsSpawned);

    #endregion

    #region The end

    /// <summary>
    /// Room 0 is a valid place to die, so only a negative number means that the party has not.
    /// </summary>
    public bool PartyHasDied => partyDiedInRoomNumber >= 0;
    public bool PartyHasTouchedKittenStatue => partyTouchedKittenStatue;
    public bool PartyHasDiedOrTouchedKittenStatue => PartyHasDied || PartyHasTouchedKittenStatue;

    public void OnAllPlayersDied()
    {
        CurrentDungeonRoomStruct?.stopwatch.StopStopwatch();
        // Set before the log line, which prints it. Without a current room this stores 0, which
        // still counts as a death.
        partyDiedInRoomNumber = CurrentRoomNumber;
        Log.Info("GameStruct.OnAllPlayersDied: All players have died." +
            $"\nParty died in room number: {partyDiedInRoomNumber}\nHighest room number reached: {highestRoomNumberReached}");
        FallSilent();
    }

    public void OnPartyTouchedKittenStatue()
    {
        // Only a flag is kept; the room number goes to the log alone, and PartyHasDied is not
        // affected.
        partyTouchedKittenStatue = true;
        CurrentDungeonRoomStruct?.stopwatch.StopStopwatch();
        Log.Info("GameStruct.OnPartyTouchedKittenStatue: Party has touched golden kitten statue." +
            $"\nRoom number: {CurrentRoomNumber}\nHighest room number reached: {highestRoomNumberReached}" +
            $"\nKittens rescued: {TotalKittensRescued}\nKittens slain: {totalKittensSlain}");
        FallSilent();
    }

    /// <summary>Whatever was being said no longer matters.</summary>
    private static void FallSilent()
    {
        game.speechBubbleCanvas.ReturnSpeechBubblesToPool();
    }

    /// <summary>What lets others check a score. All of it is null where nobody compares scores.</summary>
    public void _PrepareStuffForLeaderboardEntrySubmission(
        out byte[]? savedGameBytes, out string? outputLog, out string? outputLog_previous, out byte[]? screenshotBytes)
    {
        savedGameBytes = screenshotBytes = null;
        outputLog = outputLog_previous = null;
        if (platform is not { UsesLeaderboards: true } || game.DevCheatsAreActive)
            return;
        Log.Info("GameStruct._PrepareStuffForLeaderboardEntrySubmission: Preparing entry...");
        // Must come before AddBytesToWriter, or the bytes would miss what this brings up to date
        // in the structs.
        netIDDatabase.UpdateStructsWithBehaviourValues();
        var writer = new DataWriter();
        AddBytesToWriter(writer);
        savedGameBytes = writer.ToArrayWithSpareRoom();
        outputLog = OutputLogger.Global.GetLogContents_CurrentSession();
        outputLog_previous = OutputLogger.Global.GetLogContents_PreviousSession();
        // Comes first because the next call returns the latest screenshot, which would otherwise
        // be an earlier one or none.
        app.screenshotter.CaptureScreenshotAsTexture();
        screenshotBytes = app.screenshotter.GetLatestScreenshotAsJpgBytes();
    }

    #endregion

    /// <summary>Stands below the question whether to leave.</summary>
    public string GameWasSavedHowLongAgoSentence
    {
        get
        {
            long age = Clock.UnixSeconds - timestamp_lastSaved;
            // The first matching arm wins, so an unsaved session or a missing game hides the age
            // altogether. A negative age, after the clock was set back, reads as a few seconds.
            // From 120 on, whole minutes are shown: 179 / 60 gives 2.
            var (color, text) = age switch
            {
                _ when game?.gameHasBeenSavedThisSession != true => ("#a58fc0", GetString("Save_GameHasNotBeenSavedThisSession")),
                <= 15 => ("#9be15a", GetString("Save_GameWasSavedAFewSecondsAgo")),
                < 60 => ("#9be15a", GetString("Save_GameWasSavedLessThanAMinuteAgo")),
                < 120 => ("#9be15a", GetString("Save_GameWasSaved1MinuteAgo")),
                _ => (age <= FreshSave ? "#9be15a" : "#ff6600", GetString("Save_GameWasSavedXMinutesAgo").Replace("[x]", $"{age / 60}")),
            };
            return $"<size=15><color={color}>{text}{StringConsts.ClosingColorTag}{StringConsts.ClosingSizeTag}";
        }
    }
}
