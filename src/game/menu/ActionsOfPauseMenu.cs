namespace Cindervale;

/// <summary>On with the run.</summary>
public sealed class Action_CloseMiniPauseMenu : Action
{
    public override string Title => GetString("Menus_Resume");
    public override bool PlayConfirmSound => false;
    public override void ExecuteAction() => game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: true);
}

/// <summary>Asks first, and tells what becomes of the run.</summary>
public sealed class Action_PromptToReturnToTitle : Action
{
    public override string Title => GetString("GameOver_ReturnToTitle");

    public override void ExecuteAction() => new Alert(
        Title, GetString("Menus_ReturnToTitleQuestion") + app.WhatBecomesOfRun,
        new Action_DismissAlert(GetString("Menus_Cancel")), new Action_ReturnToTitleWithoutSaving()).ShowAlert();
}

/// <summary>Keeps the run if it may be kept, and asks again if that fails.</summary>
/// <param name="isSure">He knows that it could not be saved.</param>
public sealed class Action_ReturnToTitleWithoutSaving(bool isSure = false) : Action
{
    public override string Title => GetString("GameOver_ReturnToTitle");
    public override string ConfirmText => Title;

    public override void ExecuteAction()
    {
        alertBox.DismissCurrentAlert();
        if (isSure || app.SavesBeforeLeaving(new Action_ReturnToTitleWithoutSaving(isSure: true)))
            db.gameState_returningToTitleScreen.AddToStack();
    }
}
