/*
 * Saves the current run in two steps, each with an alert of its own. A row's ExecuteAction calls
 * SAVE.AfterSayingSo, whose notice carries a nested Phase2 action and a delay; Phase2 then calls
 * SAVE.GAME, which writes the run and shows the outcome. The flag that Phase2 passes decides
 * whether a good outcome leads back to the title screen.
 */
namespace Cindervale;

/// <summary>Saves the run and tells what came of it.</summary>
public static class SAVE
{
    /// <summary>Takes the place of the alert that said it would save.</summary>
    /// <param name="returnToTitleScreenInsteadOfClosing">Only if the run is safe: nobody leaves what could not be saved.</param>
    public static void GAME(bool returnToTitleScreenInsteadOfClosing)
    {
        // With cheats on, nothing is written and the outcome stays default; the choice of words
        // below counts on that reading as GameSaverResult.Null. The saver is told to keep its own
        // message back, since the alert here reports the result.
        var outcome = game.DevCheatsAreActive ? default : GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false);
        bool isSaved = outcome.result == GameSaverResult.SavedOkay;
        // The first match wins: operationResult is looked at only once success and Null are ruled
        // out, and what is left gets the general sentence. The pairs hold keys, which GetString
        // turns into words below.
        var (title, text) = isSaved ? ("COMMON_Save", "Save_GameSavedSuccessfully")
            : outcome.result == GameSaverResult.Null ? ("Save_ErrorSaving", "Save_CantSaveBecauseCheatsAreEnabled")
            : outcome.operationResult == FileSystemOperationResult.Error_StorageTypeHasChangedThisSession ? ("Save_UnableToSave",
                "Error_StorageTypeHasChangedThisSession")
            : ("Save_ErrorSaving", "Save_ErrorSavingGame_Sentence");
        new Alert(GetString(title), GetString(text), Alert.GetAction_DismissAlert())
        {
            id = AlertID.SavingCharacters,
            pauseGameIfPlayingOffline = true,
            checkmarkPosition = isSaved ? CheckmarkPosition.Visible_Default : CheckmarkPosition.Hidden,
            returnToTitleScreenInsteadOfClosing = returnToTitleScreenInsteadOfClosing && isSaved,
        }.ShowAlert();
    }

    /// <summary>Says so first: a message that only flashes by would worry people.</summary>
    internal static void AfterSayingSo(Action save, float seconds) =>
        new Alert(GetString("COMMON_Save"), GetString("Save_SavingGame"), save, seconds)
        {
            id = AlertID.SavingCharacters,
            pauseGameIfPlayingOffline = true,
        }.ShowAlert();
}

public sealed class Action_SaveGameFromMiniPauseMenu : Action
{
    private const float Delay = 0.75f; // seconds

    private static readonly SoundEffectProfile saveGameChargeupSound = new("saving");

    public override string Title => GetString("COMMON_Save");

    public override void ExecuteAction()
    {
        saveGameChargeupSound.PlaySoundEffect();
        SAVE.AfterSayingSo(new Phase2(), Delay);
    }

    /// <summary>
    /// The save itself, kept apart from the press because AfterSayingSo takes an action to put
    /// behind its notice.
    /// </summary>
    private sealed class Phase2 : Action
    {
        public override void ExecuteAction() => SAVE.GAME(returnToTitleScreenInsteadOfClosing: false);
    }
}

public sealed class Action_SaveCharactersAndReturnToTitleScreen : Action
{
    private const float Delay = 1f; // seconds

    public override string Title => GetString("Save_SaveAndReturnToTitle");
    public override string Description => GetString("Save_SaveAndReturnToTitle_Description");
    public override string ConfirmText => Title;
    public override void ExecuteAction() => SAVE.AfterSayingSo(new Phase2(), Delay);

    private sealed class Phase2 : Action
    {
        public override void ExecuteAction() => SAVE.GAME(returnToTitleScreenInsteadOfClosing: true);
    }
}
