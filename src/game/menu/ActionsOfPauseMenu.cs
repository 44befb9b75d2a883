namespace Cindervale;

/// <summary>On with the run.</summary>
public sealed class Action_CloseMiniPauseMenu : Action
{
    public override string Title => GetString("Menus_Resume");
    public override bool PlayConfirmSound => false;
    public override void ExecuteAction() => game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: true);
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
