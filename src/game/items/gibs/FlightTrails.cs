namespace Cindervale;

/// <summary>
/// Whoever a blow has slain draws its light behind him while he flies off: also from afar, on a ledge or under the arc of a blade, one sees that he is gone, and where to.
/// </summary>
public sealed class FlightTrails : CinderBehaviour
{
    private const int Most = 4; // at once
    private const float Width = 0.5f; // units
    private const float Follows = 0.13f; // seconds: after him, the light comes in as well
    private const float Strength = 0.85f;

    private readonly Trail[] trails = new Trail[Most];
    private int next;

    public override void OnCreated()
    {
        for (int i = 0; i < Most; i++)
            trails[i] = new Trail(Object.AddChild("Trail").Add(new LightLine { SortingLayer = SortingLayers.GibsBehind, Enabled = false }));
    }

    /// <param name="flight">Begins now.</param>
    /// <param name="light">Of the blow.</param>
    internal void Begin(LastFlight flight, Color light)
    {
        trails[next].Begin(flight, light);
        next = (next + 1) % Most;
    }

    public override void Frame()
    {
        foreach (var trail in trails)
            trail.Go(Clock.Delta);
    }

    private sealed class Trail(LightLine line)
    {
        private LastFlight flight = null!;
        private float age; // seconds

        public void Begin(LastFlight newFlight, Color light)
        {
            (flight, age) = (newFlight, 0f);
            (line.Color, line.Core) = (light.WithAlpha(Strength), Color.White);
            line.Enabled = true;
            Go(0f);
        }

        public void Go(float seconds)
        {
            if (!line.Enabled)
                return;
            age += seconds;
            float left = Math.Clamp(1f - (age - flight.Seconds) / Follows, 0f, 1f);
            line.From = flight.MiddleAfter(MathF.Min(age, flight.Seconds));
            line.To = Vector2.Lerp(line.From, flight.MiddleAfter(0f), left);
            line.Width = Width * left;
            line.Enabled = left > 0f;
        }
    }
}
