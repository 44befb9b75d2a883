namespace Cindervale;

/// <summary>
/// Words from other machines are late, and a body that is moved by them is at once where it belongs. Its figure glides after it, with all that it holds.
/// </summary>
public sealed class Glider : CinderBehaviour
{
    private const float Haste = 10f; // of the way that is left, in a second
    private const float LongestWay = 6f; // units; whoever comes from further away was carried
    private const float There = 0.01f; // units

    public Glider() => Enabled = false;

    /// <summary>From the body to its figure.</summary>
    public Vector2 Way { get; private set; }

    public void StayBehind(Vector2 way)
    {
        Way += way;
        if (Way.Length() > LongestWay || !Object.ActiveInTree)
            Way = Vector2.Zero;
        Enabled = true;
        Place();
    }

    public override void Frame()
    {
        Way *= MathF.Exp(-Haste * Clock.FrameDelta);
        Place();
    }

    private void Place()
    {
        if (Way.LengthSquared() < There * There)
            (Way, Enabled) = (Vector2.Zero, false);
        var level = Object.Parent!;
        // While it turns, it has no width for a moment.
        Object.LocalPosition = Way == Vector2.Zero || level.LocalScale.X == 0f ? Vector2.Zero : level.ToLocal(level.Position + Way);
    }
}
