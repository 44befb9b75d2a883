/*
 * Builds the stock messages of the game from string IDs and shows them with a single button that
 * dismisses them. ShowTexts looks the texts up and joins them, ShowWarning also leaves a line in
 * the log, and both end in ShowSimpleAlert, which creates the alert and hands it to the box. The
 * methods of AlertBox here merely choose the texts.
 */
namespace Cindervale;

// Messages that several places show.
public sealed partial class Alert
{
    /// <summary>A message with nothing but an "OK".</summary>
    public static void ShowSimpleAlert(string title, string message, bool showPlatformIcon = false, byte extraPaddingLines = 0) =>
        new Alert(title, message, GetAction_DismissAlert()) { showTitleIcon = showPlatformIcon, extraPaddingLines = extraPaddingLines }.ShowAlert();

    /// <summary>
    /// Two sentences, so ShowTexts puts one blank line between them.
    /// </summary>
    public static void ShowSimpleAlert_InternetRequired() =>
        ShowTexts("Internet_InternetRequired", "Network_YourDeviceAppearsToBeOffline", "Internet_PleaseCheckYourInternetConnectionAndTryAgain");

    /// <summary>Made of texts with these IDs; each sentence is a paragraph.</summary>
    internal static void ShowTexts(string stringID_title, params string[] stringIDs_sentences) =>
        ShowSimpleAlert(GetString(stringID_title),
            string.Join(StringConsts.DoubleNewLine, stringIDs_sentences.Select(GetString)).Replace("[new_line]", StringConsts.NewLine));

    /// <summary>
    /// For texts that are ready to show, not IDs. The log gets the same words the player reads, in
    /// the player's language.
    /// </summary>
    internal static void ShowWarning(string title, string message)
    {
        Log.Warn($"WARNING: {title}: {message}");
        ShowSimpleAlert(title, message);
    }
}

public sealed partial class AlertBox
{
    /// <summary>How many runs there may be, and what to do about it.</summary>
    internal static string TextOfFileLimit =>
        GetString("FileSystem_LimitOfXSavedGamesReached").Replace("[x]", NumberFormatter.FormatNumber(FileSystem.MaxSavedGames))
            + StringConsts.DoubleNewLine + GetString("FileSystem_PleaseDeleteASavedGame");

    /// <summary>
    /// The number in the text comes from FileSystem.MaxSavedGames, so the message follows when that
    /// limit changes.
    /// </summary>
    public static void ShowAlert_UnableToCreateGame_FileLimitReached() => Alert.ShowWarning(GetString("FileSystem_FileLimitReached"), TextOfFileLimit);

    /// <summary>
    /// Starting and deleting differ in the title alone; the explanation is shared.
    /// </summary>
    public static void ShowAlert_UnableToStart_StorageTypeHasChangedThisSession() => ShowStorageHasChanged("Error_UnableToStart");
    public static void ShowAlert_UnableToDelete_StorageTypeHasChangedThisSession() => ShowStorageHasChanged("Error_UnableToDelete");

    public static void ShowAlert_TvRemoteNotSupported_ConnectGamepadOrKeyboard() =>
        Alert.ShowTexts("Android_GamepadOrKeyboardRequired", "Android_AndroidTvRemoteNotCurrentlySupported", "Android_PleaseConnectGamepadOrKeyboard");

    public static void ShowAlert_TvRemoteNotSupported_ConnectGamepads() =>
        Alert.ShowTexts("Android_GamepadsRequired", "Android_AndroidTvRemoteNotCurrentlySupported", "Android_PleaseConnectTwoGamepads");

    public static void ShowAlert_KeyboardRequired_ConnectKeyboard() =>
        Alert.ShowTexts("Android_KeyboardRequired", "Android_ToAccessTheseOptionsPleaseConnectKeyboard");
    public static void ShowAlert_GamepadRequired_ConnectGamepad() =>
        Alert.ShowTexts("Android_GamepadRequired", "Android_ToAccessTheseOptionsPleaseConnectGamepad");

    /// <summary>
    /// Takes the ID of the title, not its text, and puts the looked-up words into title case before
    /// they are shown and logged.
    /// </summary>
    private static void ShowStorageHasChanged(string stringID_title) =>
        Alert.ShowWarning(GetString(stringID_title).ToTitleCase(), GetString("Error_StorageTypeHasChangedThisSession"));
}
