namespace Cindervale;

/// <summary>
/// Lets a figure, with all that it holds, be somewhere else than its body for a moment. Words from other machines are late, and a body that is moved by them is at
/// once where it belongs: its figure glides after it. Where a blow lands, both figures stand still, so that the eye sees it; the bodies go on.
/// </summary>
public sealed class Glider : CinderBehaviour
{
    // Of the way that is left, in a second.
    private const float Haste = 10f;
    private const float HasteAfterBlow = 32f;

    private const float LongestWay = 6f; // units; whoever comes from further away was carried
    private const float LongestHold = 0.5f; // units; whoever gets further in that time has leapt
    private const float There = 0.01f; // units

    private readonly Timer held = new();
    private Vector2 heldAt;
    private float haste = Haste;
    private Vector2 late; // what is left of the way to the body

    public Glider() => Enabled = false;

    /// <summary>From the body to its figure.</summary>
    public Vector2 Way => late;

    public void StayBehind(Vector2 way)
    {
        late += way;
        haste = Haste;
        if (late.Length() > LongestWay || !Object.ActiveInTree)
            late = Vector2.Zero;
        Enabled = true;
        Place();
    }

    /// <summary>Stops the figure where it is seen now.</summary>
    public void Hold(float seconds)
    {
        if (!held.IsRunning)
            heldAt = Object.Parent!.Position + late;
        held.SetNewDuration(seconds);
        Enabled = true;
    }

    /// <summary>Whoever presses a key is answered at once.</summary>
    public void LetGo() => held.Reset();

    // When bodies have taken their steps, also in the frame in which the blow lands.
    public override void Late()
    {
        var way = heldAt - Object.Parent!.Position;
        if (held.IsRunning && way.Length() < LongestHold)
        {
            (late, haste) = (way, HasteAfterBlow);
        }
        else
        {
            held.Reset();
            late *= MathF.Exp(-haste * Clock.FrameDelta);
        }

        Place();
    }

    private void Place()
    {
        if (Way.LengthSquared() < There * There && !held.IsRunning)
            (late, Enabled) = (Vector2.Zero, false);
        var level = Object.Parent!;
        // While it turns, it has no width for a moment.
        Object.LocalPosition = Way == Vector2.Zero || level.LocalScale.X == 0f ? Vector2.Zero : level.ToLocal(level.Position + Way);
    }
}
