namespace Cindervale;

/// <summary>A heart that waits for somebody beats: it hops a little.</summary>
public sealed class HeartHopper : CinderBehaviour
{
    public Engine.Body thisRigidbody = null!;
    private readonly Timer timer = new();

    public override void OnEnabled() => timer.SetNewDuration(db.heartHopperDuration);

    public override void Frame()
    {
        if (!timer.IsDone)
            return;
        thisRigidbody.Velocity = thisRigidbody.Velocity.PlusY(db.heartHopperStrength);
        timer.SetNewDuration(db.heartHopperDuration);
    }
}
