namespace Cindervale;

// What keeps a creature the same on all machines of an online run. Offline they switch themselves off.

/// <summary>Tells the server how a flyer tumbles.</summary>
public sealed class ZavivuCollisionHandler : CinderBehaviour
{
    private const float cooldown = 0.5f; // seconds

    public CreatureBody creatureBody = null!;
    private readonly Timer timer = new();

    public override void OnCreated()
    {
        if (device.IsOffline)
            Enabled = false;
        else
            timer.SetNewDuration(cooldown);
    }

    public override void OnTouchBegan(in Contact contact)
    {
        if (!Enabled || !timer.IsDone)
            return;
        timer.SetNewDuration(cooldown);
        if (device.HasAIAuthority)
            creatureBody.CreatureStruct.SendZavivuRotationToServerIfNeeded();
    }
}

/// <summary>Lets a flyer fly on where its machine does not decide.</summary>
public sealed class ZavivuOnlineFlyer : CinderBehaviour
{
    public CreatureBody creatureBody = null!;

    public override void FirstFrame()
    {
        if (device.IsOffline)
            Enabled = false;
    }

    public override void Frame()
    {
        if (creatureBody.creature is { creatureStruct.creatureAIState: CreatureAIState.Flying_FlyingTowardsTarget, IsControlledByDevice: false } creature)
            creature.ai.FlyTowardsClosestCreature();
    }
}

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
