namespace Cindervale;

/// <summary>
/// A loose piece takes its time, on the same way that it would have flown anyway: first it hardly moves, then it bursts away, rises slowly, and falls like
/// a stone. Only what is left of the last hero hangs in the air.
/// </summary>
public sealed class SlowFlight : CinderBehaviour
{
    private const float Slowest = 0.04f, Slow = 0.8f, Hanging = 0.22f; // of its own speed: while it stands, and in the air
    private const float BurstsFor = 0.1f; // seconds

    private Engine.Body body = null!;
    private float standsFor, slowFor, age; // seconds
    private float pace = 1f;
    private bool hangs;

    public SlowFlight() => Enabled = false;

    /// <param name="standsFor">Seconds; null for those of the triumph.</param>
    public static void Begin(Gib gib, Triumph triumph, float? standsFor = null)
    {
        if (triumph.slowFor <= 0f || gib.thisRigidbody is not { } body)
            return;
        var flight = gib.Object.Get<SlowFlight>() ?? gib.Object.Add(new SlowFlight { body = body });
        (flight.standsFor, flight.slowFor, flight.age, flight.hangs) = (standsFor ?? triumph.stop, triumph.slowFor, 0f, triumph.hangs);
        flight.Enabled = true;
        flight.Fly(Slowest);
    }

    public override void Frame()
    {
        age += Clock.FrameDelta;
        float inAir = age - standsFor - BurstsFor, done = Math.Clamp(inAir / slowFor, 0f, 1f);
        bool falls = !hangs && body.Velocity.Y <= 0f;
        Fly(age < standsFor ? Slowest : inAir < 0f || falls ? 1f : float.Lerp(hangs ? Hanging : Slow, 1f, done * done));
        Enabled = done < 1f;
    }

    /// <summary>For whoever uses the piece next.</summary>
    public void End()
    {
        Fly(1f);
        Enabled = false;
    }

    private void Fly(float newPace)
    {
        if (newPace == pace)
            return;
        body.Velocity *= newPace / pace;
        body.Spin *= newPace / pace;
        body.GravityFactor = newPace * newPace;
        pace = newPace;
    }
}
