/*
 * Opens windows that belong to the games service, such as its achievements and leaderboards. The
 * base class does the shared work in ExecuteAction: it checks the sign-in, calls Show and turns an
 * exception into an alert. A subclass supplies the call that opens its window and the texts for a
 * failure.
 */
namespace Cindervale;

/// <summary>The service has a window of its own for something. Whoever is not signed in is asked to.</summary>
public abstract class Action_ShowWindowOfService : Action
{
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_GooglePlayServices);

    /// <summary>
    /// Shown below the common error title, in this order, when Show throws.
    /// </summary>
    protected abstract string[] StringIDsOfFailure { get; }
    protected abstract void Show(IGamesService service);

    public override void ExecuteAction()
    {
        // Without a finished sign-in the platform decides what to say; Platform_MidGameSignIn, for
        // one, refuses during a run and otherwise offers to sign in.
        if (platform is not Platform_MidGameSignIn { IsHookedAndReady: true } edition)
        {
            platform.PromptUserToSignIn();
            return;
        }

        // The service may throw anything here, hence the catch of all exceptions: a window that
        // fails to open must not end the game.
        try
        {
            Show(edition.Service);
        }
        catch (Exception exception)
        {
            // Whatever a store's library throws.
            Log.Warn($"WARNING: {GetType().Name}.ExecuteAction: Failed to show a window of the service.\n{exception}");
            canvasMenu.purchaseErrorSoundProfile.PlaySoundEffect();
            Alert.ShowTexts("Android_GooglePlayError", StringIDsOfFailure);
        }
    }
}

public sealed class Action_MobileCloud_ShowAchievementsUI : Action_ShowWindowOfService
{
    public override string ConfirmText => GetString("SignIn_ViewOnProvider").Replace("[provider]", platform.Provider, StringComparison.Ordinal);
    public override float RefreshButtonWidth => base.RefreshButtonWidth + 30f;
    protected override string[] StringIDsOfFailure => ["Android_PleaseRestartTheGameAndTryAgain"];
    protected override void Show(IGamesService service) => service.ShowAchievements();
}

public sealed class Action_MobileCloud_ShowLeaderboardUI : Action_ShowWindowOfService
{
    public override string ConfirmText => GetString("Leaderboards_ViewLeaderboards").AddThreeDots();
    public override float RefreshButtonWidth => base.RefreshButtonWidth + 30f;
    protected override string[] StringIDsOfFailure => ["Android_UnableToShowGooglePlayLeaderboards", "Android_PleaseRestartTheGameAndTryAgain"];
    protected override void Show(IGamesService service) => service.ShowLeaderboards();
}
