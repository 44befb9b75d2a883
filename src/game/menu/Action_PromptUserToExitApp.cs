namespace Cindervale;

/// <summary>Asks whether the player wants to leave the game.</summary>
public sealed class Action_PromptUserToExitApp(bool useSingleWordForTitle) : Action
{
    public override string Title => useSingleWordForTitle ? GetString("Menus_Exit") : platform.ExitToPlatformString;

    public override void ExecuteAction()
    {
        string question = platform.ExitToPlatformString_Question;
        if (game.PlayerIsRompingThroughDungeon && device.IsOffline && !app.MayAutosave)
            question += StringConsts.DoubleNewLine + game.currentGameStruct.GameWasSavedHowLongAgoSentence;
        new Alert(GetString("Menus_Exit"), question, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_ExitApp()) { id = AlertID.ExitApp }.ShowAlert();
    }
}

/// <summary>The end.</summary>
public sealed class Action_ExitApp : Action
{
    public override string ConfirmText => GetString("Menus_Exit");

    public override void ExecuteAction()
    {
        alertBox.DismissCurrentAlert();
        platform.OnBegunFadingOutToExitApp();
        Application.Quit();
    }
}
