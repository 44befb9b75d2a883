namespace Cindervale;

/// <summary>
/// Online, tells the server once a second how much gold a hero of this machine has. Not amid a deal: what the server has taken already would look as if it had
/// just been found.
/// </summary>
public sealed class PlayerGoldSyncer : CinderBehaviour
{
    private const float delay = 1f; // seconds

    public Player player = null!;

    private readonly Timer timer = new();
    private uint previousValueSent;

    public PlayerGoldSyncer() => Enabled = false;

    public void OnDeviceBecameOnline()
    {
        previousValueSent = 0;
        timer.SetNewDuration(delay);
        Enabled = true;
    }

    public void OnDeviceBecameOffline() => Enabled = false;

    public override void Frame()
    {
        if (!timer.IsDone || !device.CanBeginOnlineMerchantTransaction || player.creature is not { creatureStruct: { } record } creature || !creature.Exists())
            return;
        timer.SetNewDuration(delay);
        if (record.Gold == previousValueSent)
            return;
        previousValueSent = record.Gold;
        Others.Hear(Network.message_setGoldForCreature, new(record.netID, previousValueSent));
    }
}

public sealed partial class Player
{
    private PlayerGoldSyncer? goldSyncer;

    public void OnDeviceBecameOnline() => (goldSyncer ??= Object.Add(new PlayerGoldSyncer { player = this })).OnDeviceBecameOnline();
    public void OnDeviceBecameOffline() => goldSyncer?.OnDeviceBecameOffline();
}
