namespace Cindervale;

/// <summary>Takes over what the server says about a creature's health.</summary>
public sealed class OnlineHealthSyncer : CinderBehaviour
{
    public Creature creature = null!;

    public override void Frame()
    {
        if (device.IsOffline)
            Enabled = false;
        else if (creature.creatureStruct is { OkayToSetCurrentHealthAsHealthFromServer: true } record)
            record.SetHealthFromServerAsCurrentHealthAndResetTimer();
    }
}
