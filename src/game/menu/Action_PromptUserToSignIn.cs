/*
 * Hands the press over to the platform's sign-in prompt and neither waits for a result nor reads
 * one. The confirm button repeats the title, followed by the three dots of the current language.
 */
namespace Cindervale;

/// <summary>The games service of this edition asks who is playing.</summary>
public sealed class Action_PromptUserToSignIn : Action
{
    public override string Title => GetString("SignIn_SignIn");
    public override string Description => GetString("SignIn_SignInWithGooglePlay_LongDescription");
    public override bool ShowPlatformIcon_CanvasMenuItem => true;
    public override bool ShowPlatformIcon_RightPanelTitle => true;
    public override string ConfirmText => Title + Language.Current.threeDots;
    public override bool PlayConfirmSound => false;

    public override void ExecuteAction() => platform.PromptUserToSignIn();
}
