/*
 * Holds the account entries of the menu: viewing the account, signing in and signing out. Signing
 * in and out are carried out by Platform_MidGameSignIn, and on any other platform those calls do
 * nothing. Signing out takes two steps, a question and then the action behind its confirm button,
 * both using the same alert id.
 */
namespace Cindervale;

public sealed class Action_AccountInfo_View : Action
{
    public override string Title => GetString("SignIn_AccountInfo");
    public override bool ShowPlatformIcon_CanvasMenuItem => true;
    /// <summary>
    /// There is nothing to confirm: the entry just has the canvas menu fill the right panel with
    /// the account.
    /// </summary>
    public override byte TotalConfirmButtonsToShow => 0;
    public override void PrepRightPanelForMode() => canvasMenu.PrepRightPanel_Account();
}

public sealed class Action_BeginSignInFlow : Action
{
    public override string ConfirmText => GetString("SignIn_SignIn").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);
    public override void ExecuteAction() => (platform as Platform_MidGameSignIn)?.BeginSignInFlow();
}

public sealed class Action_PromptToSignOut : Action
{
    public override string Title => RightPanelTitle.AddThreeDots();
    public override string RightPanelTitle => GetString("SignIn_SignOut");
    public override string Description => GetString("SignIn_SignOutFromGooglePlay");
    public override string ConfirmText => Title;
    public override bool ShowPlatformIcon_RightPanelTitle => true;
    public override bool PlayConfirmSound => false;
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Forward);

    public override void ExecuteAction()
    {
        // Signing out loads other files in place of the player's, so it is refused while a run is
        // being played.
        if (game.PlayerIsRompingThroughDungeon)
        {
            Alert.ShowTexts("SignIn_SignOut", "SignIn_SignOut_Description", "SignIn_PleaseExitCurrentDungeon");
        }
        else
        {
            new Alert(
                RightPanelTitle, GetString("SignIn_SignOutFromGooglePlay_Question"), new Action_DismissAlert(GetString("Menus_Cancel")), new Action_SignOut())
            {
                id = AlertID.SignOut,
                showTitleIcon = true,
            }.ShowAlert();
        }
    }
}

public sealed class Action_SignOut : Action
{
    public override string ConfirmText => GetString("SignIn_SignOut");

    /// <summary>
    /// The alert has no button, so the platform has to take it away: OnAccountSignedOut clears
    /// alerts with this id once the service has signed out and a second has passed.
    /// </summary>
    public override void ExecuteAction()
    {
        new Alert
        {
            id = AlertID.SignOut,
            title = GetString("SignIn_SignOut"),
            description = GetString("SignIn_SigningOut").AddThreeDots(),
            showInfiniteProgressBar = true,
        }.ShowAlert();
        (platform as Platform_MidGameSignIn)?.BeginSigningOut();
    }
}
