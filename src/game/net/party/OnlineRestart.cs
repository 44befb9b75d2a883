namespace Cindervale;

/// <summary>After the end of an online run: the first who wants another one starts everybody's countdown, and then the same party stands in its home room again.</summary>
public sealed class OnlineRestart : CinderBehaviour
{
    private const float Countdown = 10f; // seconds

    private readonly Timer timer = new() { useUnscaledTime = true };

    /// <summary>For the button that asks: where it leads, and how long until then.</summary>
    public string ButtonText
    {
        get
        {
            string text = GetString("DungeonRoom_ReturnToRoomName").Replace("[room_name]", GetString("DungeonRoom_CindervalesKeep"), StringComparison.Ordinal);
            return timer.HasDuration ? $"{text}{Language.Current.singleSpace}{Language.Current.threeDots} {(int)MathF.Ceiling(MathF.Max(0f, timer.SecondsRemaining))}" : text;
        }
    }

    public void Ask()
    {
        if (device.isWaitingToRestartOnlineGame || game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        device.isWaitingToRestartOnlineGame = true;
        Tell(forceRestartNow: false);
    }

    /// <summary>Somebody has asked.</summary>
    public void BeginCountdown()
    {
        device.isWaitingToRestartOnlineGame = true;
        if (!timer.HasDuration)
            timer.SetNewDuration(Countdown);
        Enabled = true;
    }

    public void HardReset()
    {
        timer.Reset();
        Enabled = false;
    }

    private static void Tell(bool forceRestartNow)
    {
        int number = game.youHaveDied.online_youHaveDiedStruct.restartGame_uniqueInt;
        Log.Info($"OnlineRestart: Telling server we want to restart...\nforceRestartNow: {forceRestartNow}\nnumber: {number}");
        Others.Hear(Network.message_restartGame, new(number, forceRestartNow));
    }

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        HardReset();
        if (device.isWaitingToRestartOnlineGame)
            Tell(forceRestartNow: true);
    }
}
