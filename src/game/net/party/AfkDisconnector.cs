namespace Cindervale;

/// <summary>Friends need not carry somebody who has gone away: he is warned twice, and then disconnected.</summary>
public sealed class AfkDisconnector : CinderBehaviour
{
    private const float IntervalDuration = 240f; // seconds
    private const byte Warnings = 2;

    private readonly Timer timer = new() { useUnscaledTime = true };
    private byte warningCount;

    public void OnDeviceBecameOnline()
    {
        ResetTimerAndWarnings();
        Enabled = true;
    }

    private void ResetTimerAndWarnings()
    {
        warningCount = 0;
        timer.SetNewDuration(IntervalDuration);
    }

    public override void Frame()
    {
        if (game.humanPlayers[0].inputDevice is { AnyMainButtonIsDown: true })
        {
            ResetTimerAndWarnings();
            return;
        }

        if (!timer.IsDone)
            return;
        if (warningCount == Warnings)
        {
            new Action_Disconnect(DisconnectReason.INTERNAL_Afk).ExecuteAction();
            return;
        }

        warningCount++;
        timer.SetNewDuration(IntervalDuration);
        int minutes = (int)MathF.Round(warningCount * IntervalDuration / 60f);
        game.chatPanel.CreateSystemMessage(GetString("Afk_YouHaveBeenIdleForXMinutes").Replace("[x]", $"{minutes}", StringComparison.Ordinal)
            + Language.Current.singleSpace + GetString("Afk_YouWillBeDisconnectedIfInactivityContinues"));
    }
}
