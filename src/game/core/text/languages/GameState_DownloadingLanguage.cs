/*
 * Downloads a translation in two web requests, one after the other, and imports it.
 * FinishesBeforeStartup, or whoever else puts this state on the stack, leads to OnAddedToStack,
 * which shows an alert and requests column A. Frame waits for each answer, requests column C after
 * A, and hands both to Import, or an error to TellWhyItFailed. Both endings take the state off the
 * stack. Start-up is released only after GoOnSoon, so an error that forces the player to quit
 * keeps it waiting.
 */
namespace Cindervale;

/// <summary>
/// Translators work in a spreadsheet: IDs in column A, their words in column C. This fetches both, and from then on the game speaks those words until it ends.
/// </summary>
public sealed class GameState_DownloadingLanguage : GameState
{
    private const string UsualServer = "https://sheets.googleapis.com";
    private const float ShortestLook = 1.5f; // seconds; an alert that only flashes by would worry people
    private const float DelayAfterAlertbox = 1f;

    /// <summary>
    /// Serves two waits in turn: ShortestLook while the alert is up, then DelayAfterAlertbox once
    /// it is gone. The flag doingDelayAfterAlertbox tells which of them is running.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private readonly Dictionary<string, string> dict_stringIDs_nonEnglishStrings = [];
    /// <summary>
    /// The first flag is never reset, so start-up adds this state by itself at most once.
    /// </summary>
    private bool hasBeenAddedToStackThisSession, doingDelayAfterAlertbox;
    /// <summary>
    /// Decides in Frame whether an answer is stored as the IDs or starts the import.
    /// </summary>
    private char columnBeingDownloaded;
    private string columnA = "";
    private WebRequest? webRequest;

    public GameState_DownloadingLanguage() => Enabled = false;

    /// <summary>
    /// Looked up anew on each use, so it follows a change of the option. Null if the option is
    /// empty or names no selectable language.
    /// </summary>
    private static Language? LanguageToDownload => Language.GetLanguage(app.options.languageToDownload.Text);

    /// <summary>A stand-in can be named by "-spreadsheetserver".</summary>
    private static string Server => app.commandLineArgumentImporter.arguments.GetValueOrDefault("spreadsheetserver", UsualServer);

    public static bool HasEnoughInfoToBeginDownloading(bool logWarnings)
    {
        // Checks in order and names only the first thing missing.
        string? missing = LanguageToDownload == null ? "languageToDownload is null or invalid."
            : app.options.languageToDownload_googleSheetID.ValueIsDefault ? "sheetID has no length."
            : app.options.languageToDownload_googleSheetsApiKey.ValueIsDefault ? "apiKey has no length."
            : null;
        if (missing != null && logWarnings)
            Log.Warn("WARNING: GameState_DownloadingLanguage: " + missing);
        return missing == null;
    }

    /// <summary>
    /// True at once if no download was ever started. Otherwise the state must have left the stack
    /// and the delay begun by GoOnSoon must be over.
    /// </summary>
    private bool HasFinished => !IsOnStack && (!hasBeenAddedToStackThisSession || doingDelayAfterAlertbox && timer.IsDone);

    /// <summary>Start-up asks each frame, and goes on when it is true.</summary>
    public bool FinishesBeforeStartup()
    {
        // Logging is off because this is asked each frame; OnAddedToStack checks again with
        // logging on.
        if (!hasBeenAddedToStackThisSession && HasEnoughInfoToBeginDownloading(logWarnings: false))
        {
            Log.Info($"Startup: Attempting to download language {app.options.languageToDownload.Text}...");
            AddToStack();
        }
        else if (app.options is { languageToDownload.Text.Length: > 0, languageToDownload_googleSheetID.Text.Length: > 0 } options
            && options.languageToDownload_googleSheetsApiKey.Text.Length == 0)
        {
            Log.Warn($"WARNING: Startup: {options.languageToDownload.Text} is not downloaded: the key to its spreadsheet is a secret and never kept. " +
                "Type it once more, or start with -languagetodownload_googlesheetsapikey KEY.");
        }
        return HasFinished;
    }

    /// <summary>Null unless that language was downloaded since the game started.</summary>
    public IReadOnlyDictionary<string, string>? GetDownloadedTexts(Language language) =>
        dict_stringIDs_nonEnglishStrings.Count > 0 && language == LanguageToDownload ? dict_stringIDs_nonEnglishStrings : null;

    public override void OnAddedToStack()
    {
        hasBeenAddedToStackThisSession = true;
        // Cleared so that a delay left from an earlier download does not count as the end of this
        // one.
        doingDelayAfterAlertbox = false;
        if (!HasEnoughInfoToBeginDownloading(logWarnings: true))
        {
            RemoveFromStack();
            return;
        }

        string what = GetString("Language_DownloadingLanguage");
        new Alert
        {
            id = AlertID.DownloadingLanguage,
            title = what.ToTitleCase(),
            description = what + Language.Current.ColonAndSpace + LanguageToDownload!.nativeName + Language.Current.threeDots,
            showInfiniteProgressBar = true,
        }.ShowAlert();
        // Not restarted for column C, so the shortest look covers both requests together.
        timer.SetNewDuration(ShortestLook);
        BeginDownloadingColumn('A');
        Enabled = true;
    }

    private void BeginDownloadingColumn(char column)
    {
        columnBeingDownloaded = column;
        // Both values are typed by the player, so they are escaped; otherwise a sign such as "&"
        // or "/" would change the address.
        string sheet = Uri.EscapeDataString(app.options.languageToDownload_googleSheetID.Text),
            key = Uri.EscapeDataString(app.options.languageToDownload_googleSheetsApiKey.Text);
        webRequest = Web.Get($"{Server}/v4/spreadsheets/{sheet}/values:batchGet?ranges={column}:{column}&majorDimension=COLUMNS&valueRenderOption=1&key={key}",
            FloatConsts.WebRequestTimeout);
    }

    public override void Frame()
    {
        // Even a finished request waits until the alert is fully shown and its shortest time is
        // over. With no request there is nothing to do.
        if (webRequest is not { IsDone: true } request || !timer.IsDone || !alertBox.IsShowingFully)
            return;
        if (request.Error.HasLength())
        {
            TellWhyItFailed(request.Error);
        }
        else if (columnBeingDownloaded == 'A')
        {
            columnA = request.Text;
            // Replaces webRequest, so the next frames wait for the new answer.
            BeginDownloadingColumn('C');
        }
        else
        {
            Import(request.Text);
        }
    }

    private void Import(string columnC)
    {
        string? problem = null;
        if (columnA.Length == 0 || columnC.Length == 0)
        {
            Log.Warn("WARNING: GameState_DownloadingLanguage: Failed to import non-English strings from Google Sheets."
                + $" columnAHasLength: {columnA.Length > 0}. columnCHasLength: {columnC.Length > 0}");
            problem = (columnA.Length == 0 ? Red("Column A has no length.") + "\n\n" : "")
                + (columnC.Length == 0 ? Red("Column C has no length.") + "\n\n" : "")
                + "\n\nPlease check your Google Sheet.";
        }
        else if (LanguageImporter.ImportNonEnglishStringsFromGoogleSheets(columnA, columnC, dict_stringIDs_nonEnglishStrings)
            != LanguageImportResult.ImportedOkay)
        {
            // Google Sheets leaves out blank cells at the end of a column. If A has 500 IDs and
            // the last cell of C is blank, only 499 texts arrive and the counts differ, hence the
            // advice to add a period.
            problem = Red("List.Count mismatch when importing from Google Sheets.") + "\n\nDo the columns match up?\n\nIs the last cell in " + Blue("Column C")
                + " blank?\n(try adding a period to the last cell in Column C)";
        }

        // Comes before any new alert, so that the progress alert is gone when the result is shown.
        ClearAlertAndRemoveFromStack();
        if (problem != null)
        {
            CreateErrorAlert("Error Importing Strings", Small(problem), extraPaddingLines: 1, forceQuit: true);
            return;
        }

        // Needed before the early return below, or start-up would never be released.
        GoOnSoon();
        if (!canvasMenu.IsVisibleAtAll) // start-up chooses the language itself
            return;
        NotificationSystem.CreateNotification(
            Pictures.Get("icon/language"), "Language Downloaded", "Strings imported successfully.", NotificationSystem.colorProfile_green);
        app.options.SetLanguage(LanguageToDownload!, writeOptionsToDisk: true);
    }

    private void TellWhyItFailed(string error)
    {
        Log.Warn($"WARNING: GameState_DownloadingLanguage: columnBeingDownloaded: {columnBeingDownloaded}. webRequest.error: {error}");
        ClearAlertAndRemoveFromStack();
        // Recognised by the status text inside the error. Others, such as a timeout, get no
        // advice.
        string? advice = error.Contains("400 Bad Request") ? $"Is {Blue("LanguageToDownload_GoogleSheetsApiKey")} set correctly?"
            : error.Contains("404 Not Found") ? $"Is {Blue("LanguageToDownload_GoogleSheetID")} set correctly?"
            : error.Contains("403 Forbidden") ? $"Does your {Blue("Google Sheet")} have public viewing permissions?"
            : null;
        string message = "webRequest.error:\n" + Red(UIText.Plain(error)) + (advice == null ? "" : "\n\n" + Small(advice));
        bool commandLineIsWrong = app.commandLineArgumentImporter.SkippedAnArgument;
        if (commandLineIsWrong)
            message += "\n\n" + Small($"Are your {Blue("Launch Options")} formatted correctly?\nOne or more arguments were invalid.");

        // With advice or a skipped argument the settings need correcting, so the only action
        // offered is to quit. Otherwise the alert can be dismissed, and GoOnSoon lets start-up
        // continue without the download.
        bool forceQuit = advice != null || commandLineIsWrong;
        CreateErrorAlert("Error Downloading Language", message, extraPaddingLines: (byte)(commandLineIsWrong ? 2 : 1), forceQuit);
        if (!forceQuit)
            GoOnSoon();
    }

    private void GoOnSoon()
    {
        doingDelayAfterAlertbox = true;
        timer.SetNewDuration(DelayAfterAlertbox);
    }

    private void ClearAlertAndRemoveFromStack()
    {
        // With the request gone, Frame returns early even if it is called again.
        webRequest = null;
        Enabled = false;
        alertBox.ClearAlertsWithID(AlertID.DownloadingLanguage);
        RemoveFromStack();
    }

    private static void CreateErrorAlert(string title, string message, byte extraPaddingLines, bool forceQuit) =>
        new Alert(title, message, forceQuit ? new Action_ForceQuitImmediately(GetString("Error_Quit")) : Alert.GetAction_DismissAlert())
        {
            id = forceQuit ? AlertID.ForceQuittingDueToError : default,
            extraPaddingLines = extraPaddingLines,
        }.ShowAlert();

    private static string Red(string words) => $"<color=#e0763d>{words}</color>";
    private static string Blue(string words) => $"<color=#4db9f0>{words}</color>";
    private static string Small(string words) => $"<size=16>{words}</size>";
}
