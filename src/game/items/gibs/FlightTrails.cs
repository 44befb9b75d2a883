namespace Cindervale;

/// <summary>
/// Whoever a blow has slain draws its light behind him while he flies off, and a flyer in a spiral as it falls: also from afar, on a ledge or under the arc of a blade, one sees that he is gone, and where to.
/// </summary>
public sealed class FlightTrails : CinderBehaviour
{
    private const int Most = 4; // at once
    private const float Width = 0.65f; // units
    private const float Follows = 0.13f; // seconds: after him, the light comes in as well
    private const float Strength = 0.85f;

    private const float FromMiddle = 0.4f; // units: a flyer turns as it falls
    private const float WidthOfRibbon = 0.6f, RibbonLasts = 0.4f; // units, and seconds

    private readonly Trail[] trails = new Trail[Most];
    private readonly Spiral[] spirals = new Spiral[Most];
    private int next, nextSpiral;

    public override void OnCreated()
    {
        for (int i = 0; i < Most; i++)
        {
            trails[i] = new Trail(Object.AddChild("Trail").Add(new LightLine { SortingLayer = SortingLayers.GibsBehind, Enabled = false }));
            spirals[i] = new Spiral(Object.AddChild("Spiral").Add(new Engine.Trail { SortingLayer = SortingLayers.GibsBehind, Width = WidthOfRibbon, Seconds = RibbonLasts }));
        }
    }

    /// <param name="flight">Begins now.</param>
    /// <param name="light">Of the blow.</param>
    /// <param name="size">Times its width.</param>
    internal void Begin(LastFlight flight, Color light, float size)
    {
        trails[next].Begin(flight, light, size);
        next = (next + 1) % Most;
    }

    /// <param name="flyer">Has been slain, and turns as it falls.</param>
    /// <param name="light">Of the blow.</param>
    internal void Begin(CreatureBody flyer, Color light)
    {
        spirals[nextSpiral].Begin(flyer, light);
        nextSpiral = (nextSpiral + 1) % Most;
    }

    public override void Frame()
    {
        foreach (var trail in trails)
            trail.Go(Clock.Delta);
        foreach (var spiral in spirals)
            spiral.Go();
    }

    private sealed class Trail(LightLine line)
    {
        private LastFlight flight = null!;
        private float age; // seconds
        private float width; // units

        public void Begin(LastFlight newFlight, Color light, float size)
        {
            (flight, age, width) = (newFlight, 0f, Width * size);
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
            line.Width = width * left;
            line.Enabled = left > 0f;
        }
    }

    private sealed class Spiral
    {
        private readonly Engine.Trail ribbon;
        private CreatureBody? flyer;

        public Spiral(Engine.Trail ribbon)
        {
            this.ribbon = ribbon;
            ribbon.Hide();
        }

        public void Begin(CreatureBody newFlyer, Color light)
        {
            flyer = newFlyer;
            (ribbon.Color, ribbon.EndColor) = (light, light.WithAlpha(0f));
            Go();
            ribbon.Clear();
            ribbon.Show();
        }

        public void Go()
        {
            if (flyer == null)
                return;
            if (flyer.Exists())
            {
                ribbon.Object.Position = flyer.CenterPointPosition + Turn.Direction(flyer.Object.Angle) * FromMiddle;
                return;
            }

            flyer = null;
            ribbon.Hide();
        }
    }
}
