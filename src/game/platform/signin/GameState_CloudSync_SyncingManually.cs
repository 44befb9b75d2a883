/*
 * Runs a synchronization that the player has asked for and shows its progress in an alert. After a
 * short delay Frame asks the service to synchronize; Platform_MidGameSignIn then reports the end
 * through OnSynchronized or OnFailed. Success is only noted there and handled by the next Frame,
 * while failure ends the state at once.
 */
namespace Cindervale;

/// <summary>The player wants everything sent and fetched now, and watches.</summary>
public sealed class GameState_CloudSync_SyncingManually : GameState
{
    private const float InitialDelay = 1.15f, SecondsBeforeCancelButton = 5f;

    private enum State : byte { Null, InitialDelay, Syncing }

    /// <summary>
    /// Unscaled, so the waiting does not depend on the game's time scale. The one timer serves both
    /// phases in turn.
    /// </summary>
    private readonly Timer timer = new() { useUnscaledTime = true };
    private State state;
    private bool isSynchronized;

    public GameState_CloudSync_SyncingManually() => Enabled = false;

    public void OnSynchronized() => isSynchronized = true;

    /// <summary>There is nothing to wait for.</summary>
    public void OnFailed()
    {
        // The platform passes on every failed synchronization, also those the service began by
        // itself. Outside of Syncing they are ignored.
        if (state != State.Syncing)
            return;
        RemoveFromStack();
        if (alertBox.ContainsAlertWithID(AlertID.CloudSync_SyncingManually))
        {
            new Alert(GetString("SignIn_CloudSync"), GetString("Internet_PleaseCheckYourInternetConnectionAndTryAgain"), Alert.GetAction_DismissAlert())
            {
                id = AlertID.CloudSync_SyncingManually,
            }.ShowAlert();
        }
    }

    public override void OnAddedToStack()
    {
        (state, isSynchronized) = (State.InitialDelay, false);
        new Alert
        {
            id = AlertID.CloudSync_SyncingManually,
            title = GetString("SignIn_CloudSync"),
            description = GetString("Network_Synchronizing").AddThreeDots(),
            showTitleIcon = true,
            showInfiniteProgressBar = true,
        }.ShowAlert();
        timer.SetNewDuration(InitialDelay);
        Enabled = true;
    }

    public override void OnRemovedFromStack()
    {
        state = State.Null;
        Enabled = false;
    }

    public override void Frame()
    {
        if (state == State.InitialDelay && timer.IsDone)
        {
            // Set before the service is called, so that a failure reported from within the call
            // already counts.
            state = State.Syncing;
            timer.SetNewDuration(SecondsBeforeCancelButton);
            (platform as Platform_MidGameSignIn)?.Service.Synchronize();
        }
        else if (state == State.Syncing && isSynchronized)
        {
            RemoveFromStack();
            // An alert that is gone by now is not brought back.
            if (alertBox.ContainsAlertWithID(AlertID.CloudSync_SyncingManually))
            {
                new Alert(GetString("SignIn_CloudSync"), GetString("CloudSync_SynchronizationComplete"), Alert.GetAction_DismissAlert())
                {
                    id = AlertID.CloudSync_SyncingManually,
                    checkmarkPosition = CheckmarkPosition.Visible_Default,
                }.ShowAlert();
            }
        }
        else if (state == State.Syncing && timer.IsDone && alertBox.currentAlert is { id: AlertID.CloudSync_SyncingManually, actionA: null })
        {
            // Comes about 6.15 seconds after the start, 1.15 of delay and 5 of waiting. An alert
            // that already has an action is left alone.
            alertBox.ShowCancelButton(this);
        }
    }
}
