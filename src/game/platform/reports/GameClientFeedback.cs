/*
 * Gathers one report in its constructor, as plain fields that the submitter turns into JSON.
 * Version, type and words are filled in for each report; the rest follows if technical data may be
 * included. Then AddRuns, AddMachine, AddAccount and AddFiles run in that order, and one
 * Discretion object passes through the three that clean names out of runs, texts and settings. The
 * account is cleaned on a copy by a static method of the same class.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>
/// What a player has written to the makers of the game, or what the game has to report by itself. The names and the order of the fields are those of its JSON
/// form; -1 and null stand for what isn't told.
/// </summary>
public sealed class GameClientFeedback : CinderClass
{
    /// <summary>
    /// A log of exactly this length stays whole; one of 2,000,001 letters loses its first.
    /// </summary>
    private const int LongestLog = 2_000_000; // letters; its end tells what went wrong

    /// <summary>
    /// Renaming or moving a field changes the JSON that is sent.
    /// </summary>
    public string app_clientVersion;
    public int app_platformID = -1;
    public string? app_path;
    public int feedback_type;
    public string? feedback_words;
    public int language = -1;
    public string? user_persona;
    public ulong user_accountID; // of a store; here people have none
    public string? device_uniqueIdentifier;
    public int device_localTimestamp = -1;
    public string? device_name;
    public string? device_model;
    public string? device_operatingSystem;
    public string? device_cpuType;
    public int device_cpuMHz = -1;
    public int device_cpuCores = -1;
    public int device_ramMB = -1;
    public string? device_gpuName;
    public int device_gpuRamMB = -1;
    public List<string?>? device_controllersConnected;
    public int screen_width = -1;
    public int screen_height = -1;
    public int screen_refreshRate = -1;
    public int session_secondsElapsed = -1;
    public int account_version = -1;
    public int account_totalDeaths = -1;
    public List<string>? account_taskProgress;
    public int bestHighScore_singleplayer = -1;
    public int bestHighScore_couchCoop_2players = -1;
    public int bestHighScore_couchCoop_3players = -1;
    public int bestHighScore_couchCoop_4players = -1;
    public string? file_account_base64;
    public string? file_options_local;
    public string? file_options_synced;
    public string? file_options_player1;
    public string? file_options_player2;
    public string? file_options_player3;
    public string? file_options_player4;
    public List<GameClientFeedback_SavedGameInfo>? fileSystem_savedGameInfos;
    /// <summary>
    /// Starts as an empty object, not null, so without a run in progress, or after a failure in
    /// AddRuns, the report holds one whose numbers are -1.
    /// </summary>
    public GameClientFeedback_SavedGameInfo currentRomp_savedGameInfo = new();
    public string? screenshot_base64;
    public string? outputLog_currentSession;
    public string? outputLog_previousSession;

    public GameClientFeedback(GameClientFeedbackType type, string? words, bool includeDebugData)
    {
        app_clientVersion = app.version.GetString_XXX(appendLetter: true);
        feedback_type = (int)type;
        feedback_words = words;
        // Without consent the fields below keep their initial values, so a reader of the report
        // can tell "not told" from a real value such as 0 deaths.
        if (!includeDebugData)
            return;
        // Shared by the whole report, since what it learns from one piece is needed to clean the
        // next. A new one for each method would lose the names found in the runs.
        var discretion = new Discretion();
        AddRuns(discretion); // first: the names in them are found in the texts below
        AddMachine(discretion);
        AddAccount();
        AddFiles(discretion);
    }

    public GameClientFeedbackType FeedbackType => (GameClientFeedbackType)feedback_type;

    private void AddMachine(Discretion discretion)
    {
        app_platformID = (int)platform.id;
        // A missing process path becomes empty text in the interpolation, and Trim removes the
        // space left over when path or arguments are empty. Secrets leave the arguments before the
        // names are cleaned.
        app_path = discretion.Clean($"{Environment.ProcessPath} {CommandLineArgumentImporter.WithoutSecrets(Application.Arguments)}".Trim());
        language = (int)Language.Current.id;
        user_persona = discretion.Clean(platform.AccountDisplayName);
        device_uniqueIdentifier = Machine.InstallationId;
        device_localTimestamp = App.GetUnixTimestamp();
        device_name = discretion.Clean(Machine.Name);
        device_model = Machine.Model;
        device_operatingSystem = $"{App.OperatingSystemID}, {Machine.System}";
        device_cpuType = Machine.Processor;
        // Zero or less means that the machine gave no usable figure, and becomes the -1 of the
        // form.
        device_cpuMHz = OrUnknown(Machine.ProcessorMegahertz);
        device_cpuCores = Machine.ProcessorCount;
        device_ramMB = Machine.MemoryMegabytes;
        device_gpuName = Machine.Graphics;
        device_gpuRamMB = OrUnknown(Machine.GraphicsMegabytes);
        device_controllersConnected =
        [
            .. game.inputDevices.Where(static device => device.usesGlyphs && device.Object.ActiveInTree).Select(device => discretion.Clean(device.Name)),
        ];
        (screen_width, screen_height, screen_refreshRate) = (Screen.Width, Screen.Height, Screen.RefreshRate);
        // The cast drops the fraction: 59.9 seconds are reported as 59.
        session_secondsElapsed = (int)Clock.RealTime;

        static int OrUnknown(int fact) => fact > 0 ? fact : -1;
    }

    private void AddAccount()
    {
        var account = game.account;
        account_version = Account.LatestAccountVersion;
        account_totalDeaths = (int)account.totalDeaths;
        // Each task becomes "id,value,time": task 12 with the value 3 and the timestamp 0 gives
        // "12,3,0". The invariant culture keeps the player's language from changing how the
        // numbers are written.
        account_taskProgress = [.. account.dict_taskProgress.Values.Select(static task =>
            string.Create(CultureInfo.InvariantCulture, $"{(int)task.taskID},{task.currentValue},{task.unixTimestamp_dateCompleted}"))];
        // Stays at -1 if there is no board for that number of players or no best score on it.
        bestHighScore_singleplayer = GetBestHighScore(1);
        bestHighScore_couchCoop_2players = GetBestHighScore(2);
        bestHighScore_couchCoop_3players = GetBestHighScore(3);
        bestHighScore_couchCoop_4players = GetBestHighScore(4);
        // Writing the account to bytes and reading them back gives a separate copy. Cleaning
        // game.account itself would take the names out of the account in play. The copy has to be
        // cleaned before it is encoded below.
        var copy = new Account();
        copy.ReadFrom(new DataReader(new File(account).bytes));
        Discretion.Clean(copy);
        file_account_base64 = new File(copy).bytes.ToBase64();
    }

    private void AddFiles(Discretion discretion)
    {
        file_options_local = Settings(FileType.Options_Local);
        file_options_synced = Settings(FileType.Options_Synced);
        file_options_player1 = Settings(FileType.Options_Player, 1);
        file_options_player2 = Settings(FileType.Options_Player, 2);
        file_options_player3 = Settings(FileType.Options_Player, 3);
        file_options_player4 = Settings(FileType.Options_Player, 4);
        screenshot_base64 = app.screenshotter.GetLatestScreenshotAsJpgBase64();
        outputLog_currentSession = EndOf(OutputLogger.Global.GetLogContents_CurrentSession());
        outputLog_previousSession = EndOf(OutputLogger.Global.GetLogContents_PreviousSession());

        string? Settings(FileType type, int number = 0) => discretion.CleanSettings(app.fileSystem.GetFileContentAsPlaintext(File.NameOfOptions(type, number)));
        string? EndOf(string? log)
        {
            // Learning comes before the cut, because a name may be told in the early part of a
            // long log and appear again in the end that is sent.
            discretion.LearnFromLog(log ?? ""); // all of it
            return discretion.Clean(log is { Length: > LongestLog } ? log[^LongestLog..] : log);
        }
    }

    /// <summary>During a run it alone matters, and what it was loaded from.</summary>
    private void AddRuns(Discretion discretion)
    {
        bool isPlaying = game.PlayerIsRompingThroughDungeon;
        // Outside a run each saved game is described. During one, just the file with the name of
        // the last one loaded passes, so a run that wasn't loaded from a file leaves the list
        // empty.
        fileSystem_savedGameInfos = [.. app.fileSystem.SavedGameFiles
            .Where(file => !isPlaying || file.NameSansExtension == game.lastSavedGameFileLoaded?.NameSansExtension)
            .Select(file => new GameClientFeedback_SavedGameInfo(file.bytes, discretion))];
        if (!isPlaying)
            return;
        try
        {
            // The file below is written from the structs, so they must first take over the present
            // values of the behaviours, or the report would show an older state of the run.
            game.currentGameStruct.netIDDatabase.UpdateStructsWithBehaviourValues();
            currentRomp_savedGameInfo = new GameClientFeedback_SavedGameInfo(new File(game.currentGameStruct, initialByteCount: -1).bytes, discretion);
        }
        catch (Exception exception)
        {
            // The run may be the very thing that is broken; the rest of the report tells why.
            Log.Warn($"WARNING: GameClientFeedback: The run cannot be described: {exception.Message}");
        }
    }

    /// <summary>In the usual mode and difficulty; -1 without any.</summary>
    public static int GetBestHighScore(byte players) =>
        game.account.GetHighScoreBoard(new HighScoreBoardID(GameModeID.ClassicEndless, players, DifficultyID.Feral))?.BestScore?.totalRoomsCleared ?? -1;
}
