namespace Cindervale;

/// <summary>Asks whether the player wants to leave the game.</summary>
public sealed class Action_PromptUserToExitApp(bool useSingleWordForTitle) : Action
{
    public override string Title => useSingleWordForTitle ? GetString("Menus_Exit") : platform.ExitToPlatformString;

    public override void ExecuteAction() => new Alert(
        Title, GetString("Save_ExitToDesktop_Question") + app.WhatBecomesOfRun, new Action_DismissAlert(GetString("Menus_Cancel")), new Action_ExitToPlatform())
    {
        id = AlertID.ExitApp,
        pauseGameIfPlayingOffline = true, // the cross of the window can be pressed in the middle of a fight
    }.ShowAlert();
}

/// <summary>Fades out and leaves the game.</summary>
/// <param name="customConfirmText">In place of the usual one.</param>
/// <param name="isSure">He knows that his run could not be saved.</param>
public sealed class Action_ExitToPlatform(string? customConfirmText = null, bool isSure = false) : Action
{
    public override string Title => platform.ExitToPlatformString;
    public override string ConfirmText => customConfirmText.HasLength() ? customConfirmText : Title;

    public override void ExecuteAction()
    {
        alertBox.DismissCurrentAlert();
        if (isSure || app.SavesBeforeLeaving(new Action_ExitToPlatform(customConfirmText, isSure: true)))
            db.gameState_fadingOutToExitApp.AddToStackIfNeeded();
    }
}

/// <summary>The end, for when nothing can be trusted any more.</summary>
public sealed class Action_ForceQuitImmediately(string? customConfirmText = null) : Action
{
    public override string ConfirmText => customConfirmText.HasLength() ? customConfirmText : GetString("Error_QuitNow");

    public override void ExecuteAction()
    {
        session?.LogAction(SessionActionID.QuittedApp);
        Log.Info("Action_ForceQuitImmediately.ExecuteAction: Quitting now...");
        Application.Quit();
    }
}
