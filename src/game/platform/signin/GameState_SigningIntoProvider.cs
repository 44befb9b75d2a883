namespace Cindervale;

/// <summary>The games service is asked who plays. If it does not even answer, the player is told after a while.</summary>
public sealed class GameState_SigningIntoProvider : GameState
{
    private const float Patience = 5f; // seconds

    private readonly Timer timer_initializedCheck = new() { useUnscaledTime = true };
    private string? error_string;

    public GameState_SigningIntoProvider() => Enabled = false;

    /// <summary>Signing in could not even begin.</summary>
    public void OnTryFailed(Exception exception) => error_string = exception.ToString();

    public override void OnAddedToStack()
    {
        error_string = null;
        timer_initializedCheck.SetNewDuration(Patience);
        Enabled = true;
    }

    public override void OnRemovedFromStack()
    {
        Enabled = false;
        EnsureAlertBoxIsCancelable();
    }

    public override void Frame()
    {
        if (error_string == null && !timer_initializedCheck.IsDone)
            return;
        if (error_string != null)
        {
            Log.Warn("WARNING: GameState_SigningIntoProvider: Error during sign-in flow.\nerror_string: " + error_string);
            TellFailure("SignIn_ErrorOccurredDuringSignInFlow", "Feedback_PleaseCheckDebugLogForDetails");
        }
        else if (!platform.ProviderIsInitialized)
        {
            Log.Warn("WARNING: GameState_SigningIntoProvider: Provider has not been initialized.");
            TellFailure("SignIn_ProviderHasNotBeenInitialised", "SignIn_PleaseTryAgainLater");
        }
        RemoveFromStack(); // or else the player is busy in a window of the service
    }

    /// <summary>Whether the service ever answers or not, nobody is locked in.</summary>
    private static void EnsureAlertBoxIsCancelable()
    {
        if (alertBox.GetAlertWithID(AlertID.SignIn) is { actionA: null } alert)
        {
            new Alert(alert.title, alert.description, new Action_DismissAlert(GetString("Menus_Cancel")))
            {
                id = AlertID.SignIn,
                showInfiniteProgressBar = true,
            }.ShowAlert();
        }
    }

    private static void TellFailure(string stringID_cause, string stringID_advice)
    {
        if (!alertBox.ContainsAlertWithID(AlertID.SignIn))
            return;
        string sentences = string.Join(
            StringConsts.DoubleNewLine, GetString("SignIn_UnableToSignIn_Sentence"), GetString(stringID_cause), GetString(stringID_advice));
        new Alert(GetString("SignIn_UnableToSignIn"), sentences, Alert.GetAction_DismissAlert()) { id = AlertID.SignIn }.ShowAlert();
    }
}
