/*
 * Offers a row that starts downloading the strings of a language by stacking a game state, if the
 * details it needs are there; otherwise an alert lists what to enter.
 */
namespace Cindervale;

/// <summary>For translators, and English for everybody.</summary>
public sealed class Action_LanguageToDownload_Download : Action
{
    public override string Title => "Download Strings";
    public override string Description => "Download the latest Google Sheet strings for the specified language.";
    public override string ConfirmText => Title;

    public override void ExecuteAction()
    {
        // The check belongs to the state itself, so row and download agree on what is enough.
        if (GameState_DownloadingLanguage.HasEnoughInfoToBeginDownloading(logWarnings: true))
            db.gameState_downloadingLanguage.AddToStack();
        else
            Alert.ShowSimpleAlert("Insufficient Data", "Unable to start downloading.\n\nPlease ensure the language, sheet ID, and API key have been entered.");
    }
}
