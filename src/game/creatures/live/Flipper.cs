/*
 * Turns the pictures by leading the X scale from 1 to -1 or back, through 0. FlipEast, FlipWest
 * and FlipTowardsPositionX all end in Flip, which notes both scales and enables the component;
 * Frame blends between them until the timer is done and then switches itself off. For creatures
 * controlled by this device, TellOthers also sends the new direction, with a pause between two
 * messages.
 */
namespace Cindervale;

/// <summary>Turns a body around by squeezing it to a line and out to the other side. Its object carries all pictures.</summary>
public sealed class Flipper : CinderBehaviour
{
    public const float Duration = 0.15f; // seconds

    public CreatureBody creatureBody = null!;
    public readonly Timer timer = new();
    [Own] public FlipperState state;
    [Own] public Vector2 scaleA;
    [Own] public Vector2 scaleB;
    [Own] public float timeFinishedFlipping;

    private readonly Timer untilNextWord = new();
    [Own] private bool owesWord;

    public Flipper() => Enabled = false;

    public bool IsFlipping => Enabled;

    public void FlipEast(float duration) => Flip(FlipperState.FlippingEast, Vector2.One, duration);
    public void FlipWest(float duration) => Flip(FlipperState.FlippingWest, new Vector2(-1f, 1f), duration);

    /// <summary>
    /// At exactly the same X he keeps the way he looks, whereas FaceImmediately then turns him
    /// west.
    /// </summary>
    public void FlipTowardsPositionX(float worldX, float duration)
    {
        float x = Object.Position.X;
        if (worldX > x)
            FlipEast(duration);
        else if (worldX < x)
            FlipWest(duration);
    }

    private void Flip(FlipperState newState, Vector2 scale, float duration)
    {
        // Asking again for the turn in progress does not restart it. Asking for the other side
        // midway does: it starts from the scale reached so far, so nothing jumps, and takes the
        // whole duration.
        if (state == newState || Vector2.DistanceSquared(Object.LocalScale, scale) < 1e-10f)
            return;
        (scaleA, scaleB) = (Object.LocalScale, scale);
        state = newState;
        timer.SetNewDuration(duration);
        owesWord = creatureBody.creature.IsControlledByDevice;
        TellOthers();
        if (Enabled)
            return;
        Enabled = true;
        Frame();
    }

    // Whoever turns back at once is told of later, while he still turns.
    private void TellOthers()
    {
        if (!owesWord || !untilNextWord.IsDone)
            return;
        // The direction is read only now, so after several quick turns just the latest one is
        // told.
        owesWord = false;
        untilNextWord.SetNewDuration(creatureBody.PauseBetweenTurnsTold);
        Others.Hear(Network.message_makeCreatureFaceDirection,
            new(creatureBody.CreatureNetID, state == FlipperState.FlippingEast ? Direction.East : Direction.West));
    }

    /// <summary>Looks there without turning.</summary>
    public void FaceImmediately(float worldX)
    {
        Object.LocalScale = Object.Position.X < worldX ? Vector2.One : new Vector2(-1f, 1f);
        state = FlipperState.Null;
        Enabled = false;
    }

    public override void Frame()
    {
        // Has to come before state is cleared below: the message takes its direction from state,
        // and Null would be told as west.
        TellOthers();
        Object.LocalScale = Vector2.Lerp(scaleA, scaleB, timer.PercentageDone);
        if (!timer.IsDone)
            return;
        state = FlipperState.Null;
        Enabled = false;
        timeFinishedFlipping = Clock.Time;
    }
}

public enum FlipperState : byte
{
    Null = 0,
    FlippingWest = 1,
    FlippingEast = 2,
}
