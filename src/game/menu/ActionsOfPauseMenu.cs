namespace Cindervale;

/// <summary>On with the run.</summary>
public sealed class Action_CloseMiniPauseMenu : Action
{
    public override string Title => GetString("Menus_Resume");
    public override bool PlayConfirmSound => false;
    public override void ExecuteAction() => game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: true);
}

/// <summary>Says that it saves, then saves, then says what came of it: all in the same alert.</summary>
public sealed class Action_SaveGameFromMiniPauseMenu : Action
{
    private const float Delay = 0.75f; // seconds; a message that only flashes by would worry people

    private static readonly SoundEffectProfile chargeUp = new("saving");

    public override string Title => GetString("COMMON_Save");

    public override void ExecuteAction()
    {
        chargeUp.PlaySoundEffect();
        new Alert(GetString("COMMON_Save"), GetString("Save_SavingGame"), new SaveAndTell(), Delay) { id = AlertID.SavingCharacters, pauseGameIfPlayingOffline = true }.ShowAlert();
    }

    private sealed class SaveAndTell : Action
    {
        public override void ExecuteAction()
        {
            var alert = game.DevCheatsAreActive ? Told("Save_ErrorSaving", "Save_CantSaveBecauseCheatsAreEnabled")
                : GameSaver.SaveGameImmediately(game.currentGameStruct, showGameSavedMessage: false).result == GameSaverResult.SavedOkay
                    ? Told("COMMON_Save", "Save_GameSavedSuccessfully")
                    : Told("Save_ErrorSaving", "Save_ErrorSavingGame_Sentence");
            if (alert.title == GetString("COMMON_Save"))
                alert.checkmarkPosition = CheckmarkPosition.Visible_Default;
            alert.ShowAlert();
        }

        private static Alert Told(string stringID_title, string stringID_description) =>
            new(GetString(stringID_title), GetString(stringID_description), Alert.GetAction_DismissAlert()) { id = AlertID.SavingCharacters, pauseGameIfPlayingOffline = true };
    }
}

/// <summary>Asks first, and tells what would be lost where the run cannot be saved on the way.</summary>
public sealed class Action_PromptToReturnToTitle : Action
{
    public override string Title => GetString("GameOver_ReturnToTitle");

    public override void ExecuteAction()
    {
        string question = GetString("Menus_ReturnToTitleQuestion");
        if (device.IsOffline && !app.MayAutosave)
            question += StringConsts.DoubleNewLine + game.currentGameStruct.GameWasSavedHowLongAgoSentence;
        new Alert(Title, question, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_ReturnToTitleWithoutSaving()).ShowAlert();
    }
}

public sealed class Action_ReturnToTitleWithoutSaving : Action
{
    public override string Title => GetString("GameOver_ReturnToTitle");
    public override string ConfirmText => Title;

    public override void ExecuteAction()
    {
        alertBox.DismissCurrentAlert();
        app.Autosave();
        db.gameState_returningToTitleScreen.AddToStack();
    }
}
