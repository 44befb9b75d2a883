namespace Cindervale;

/// <summary>
/// Lets a figure, with all that it holds, be somewhere else than its body for a moment. Words from other machines are late, and a body that is moved by them is at
/// once where it belongs: its figure glides after it. Where a blow lands, both figures stand still, so that the eye sees it; the bodies go on. And of two heroes in
/// one place, each is seen a little to his side.
/// </summary>
public sealed class Glider : CinderBehaviour
{
    // Of the way that is left, in a second.
    private const float Haste = 10f;
    private const float HasteAfterBlow = 32f;

    private const float HasteAside = 24f; // a blade takes its hero to the other side of his foe, again and again
    private const float FastestAside = 18f; // units a second: whoever runs past another is seen to pass him

    private const float LongestWay = 6f; // units; whoever comes from further away was carried
    private const float LongestHold = 0.5f; // units; whoever gets further in that time has leapt
    private const float There = 0.01f; // units
    private const float LongestBefore = 0.1f; // seconds

    private readonly Timer held = new();
    private Vector2 heldAt, lateWhenHeld;
    private float haste = Haste;
    private Vector2 late; // what is left of the way to the body

    public Glider() => Enabled = false;

    /// <summary>From the body to its figure.</summary>
    public Vector2 Way => late + new Vector2(Aside, Above);

    /// <summary>Where it is seen, in units to the east.</summary>
    public float Aside { get; set; }

    /// <summary>As high above its body, in units, as whoever stands behind others.</summary>
    public float Above
    {
        get;
        set
        {
            field = value;
            Enabled |= value != 0f;
        }
    }

    /// <summary>Where it shall be seen.</summary>
    public float StandsAside
    {
        get;
        set
        {
            field = value;
            Enabled |= value != 0f;
        }
    }

    public void StayBehind(Vector2 way)
    {
        late += way;
        haste = Haste;
        if (late.Length() > LongestWay || !Object.ActiveInTree)
            late = Vector2.Zero;
        Enabled = true;
        Place();
    }

    /// <summary>From there it glides back to its body, as soon as nothing holds it.</summary>
    public void StandOff(Vector2 way)
    {
        heldAt += way;
        lateWhenHeld += way;
        StayBehind(way);
    }

    /// <summary>At once.</summary>
    public void Arrive()
    {
        held.Reset();
        late = Vector2.Zero;
        Place();
    }

    /// <summary>Stops the figure where it is seen now.</summary>
    public void Hold(float seconds)
    {
        if (!held.IsRunning)
            (heldAt, lateWhenHeld) = (Object.Parent!.Position + late, late);
        held.SetNewDuration(seconds);
        Enabled = true;
    }

    /// <summary>Likewise, and after a stop that is not over yet: who has just stopped a blow is seen to be wounded, too.</summary>
    public void HoldOnceMore(float seconds) => Hold((held.IsRunning ? MathF.Min(held.SecondsRemaining, LongestBefore) : 0f) + seconds);

    /// <summary>Whoever presses a key is answered at once.</summary>
    public void LetGo() => held.Reset();

    // When bodies have taken their steps, also in the frame in which the blow lands.
    public override void Late()
    {
        var way = heldAt - Object.Parent!.Position;
        if (held.IsRunning && Vector2.Distance(way, lateWhenHeld) < LongestHold)
        {
            (late, haste) = (way, HasteAfterBlow);
        }
        else
        {
            held.Reset();
            late *= MathF.Exp(-haste * Clock.FrameDelta);
        }

        float step = FastestAside * Clock.FrameDelta;
        Aside += Math.Clamp((StandsAside - Aside) * (1f - MathF.Exp(-HasteAside * Clock.FrameDelta)), -step, step);
        Place();
    }

    private void Place()
    {
        if (Way.LengthSquared() < There * There && !held.IsRunning && StandsAside == 0f)
            (late, Aside, Enabled) = (Vector2.Zero, 0f, false);
        var level = Object.Parent!;
        // While it turns, it has no width for a moment.
        Object.LocalPosition = Way == Vector2.Zero || level.LocalScale.X == 0f ? Vector2.Zero : level.ToLocal(level.Position + Way);
    }
}
