namespace Cindervale;

// Online, the server knows the true health. What it says is old when it arrives, so it waits until nothing has changed here for a moment.
public partial class CreatureStruct
{
    private const float ShortestWait = 0.8f; // seconds
    private const float PingsToWait = 3f;

    public void OnReceivedHealthFromServer(uint currentHealth, uint maxHealth)
    {
        if (device is not { isOnline: true })
            return;
        (currentHealth_fromServer, maxHealth_fromServer) = (currentHealth, maxHealth);
        HealthFromServer_IncreaseTimerToNow();
        if (currentHealth == 0 || currentHealth == maxHealth)
            SetHealthFromServerAsCurrentHealthAndResetTimer();
    }

    public void HealthFromServer_IncreaseTimerToNow() => healthFromServer_timeReceived = Clock.UnscaledTime;

    public bool OkayToSetCurrentHealthAsHealthFromServer => healthFromServer_timeReceived > 0f &&
        Clock.UnscaledTime - healthFromServer_timeReceived >= MathF.Max(PingsToWait * network.PingOfServer / 1000f, ShortestWait);

    /// <summary>
    /// Whoever has fallen gets up when he is told so, not by a number. Whoever only has no health left here may still have some on the server.
    /// </summary>
    public void SetHealthFromServerAsCurrentHealthAndResetTimer()
    {
        if (maxHealth_fromServer != 0 && creature is not { hasBeenSlain: true })
            CurrentHealth = currentHealth_fromServer;
        healthFromServer_timeReceived = TIME_RECEIVED_NULL;
        if (!creature.Exists())
            return;
        if (!IsAlive)
            creature.FallOver();
    }
}
