namespace Cindervale;

/// <summary>
/// A room cannot be entered because something is not there. It may still come; but nobody shall look at a black screen for ever, so after a while the party
/// goes back to the title and its file stays as it was.
/// </summary>
internal sealed class MissingData : CinderClass
{
    private const float Patience = 5f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };
    private string? last;

    public void Forget() => last = null;

    /// <summary>To be asked in every frame in which it is missing.</summary>
    public bool HasWaitedInVain(string what)
    {
        if (last != what)
        {
            last = what;
            timer.SetNewDuration(Patience);
            Log.Warn($"{what}. Waiting for it...");
            db.gameState_resyncOnlineGameStruct.BeginIfPossible();
            return false;
        }

        if (!timer.IsDone)
            return false;
        Log.Error($"ERROR: {what}. The party goes back to the title.");
        last = null;
        db.gameState_returningToTitleScreen.alertOnArrival = new Alert(
            GetString("FileSystem_DamagedRun"), GetString("FileSystem_DamagedRun_Sentence"), Alert.GetAction_DismissAlert());
        db.gameState_returningToTitleScreen.AddToStack();
        return true;
    }
}
