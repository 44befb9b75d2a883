namespace Cindervale.Desktop;

/// <summary>Brings a puppet to life: it breathes, waddles while it walks, and plays motions with everything that belongs to them.</summary>
internal sealed class Actor : Component
{
    private const float StepLength = 2.2f; // units for two steps

    private Puppet puppet = null!;
    private MotionPlayer player;
    private Action<string> tell = null!;
    private float walked;
    private float stride;

    public SharedParticles? particles;
    public Slash? slash;
    public bool waddles = true;
    public bool flaps;

    /// <summary>How far the feet are drawn above the ground, where ash would hide them.</summary>
    public float footing;

    /// <summary>Units a second; below 0 to the left.</summary>
    public float speed;

    /// <summary>Told for every moment of a motion.</summary>
    public event Action<string>? Moment;

    public bool IsBusy => player.IsPlaying;

    public Vector2 Middle => Object.Position + new Vector2(0f, 0.8f);

    public override void FirstFrame()
    {
        puppet = Object.Get<Puppet>()!;
        tell = OnMoment;
    }

    public void Play(string motion) => player.Play(Motion.Get(motion));

    public override void Frame()
    {
        if (speed != 0f)
        {
            Object.Position += new Vector2(speed * Clock.Delta, 0f);
            Object.LocalScale = new Vector2(speed < 0f ? -1f : 1f, 1f);
        }
        walked += MathF.Abs(speed) * Clock.Delta / StepLength;
        stride += ((speed == 0f ? 0f : 1f) - stride) * MathF.Min(1f, 14f * Clock.Delta);

        var pose = puppet.Rest;
        pose.Breathe(Clock.Time + Object.Position.Y);
        if (waddles)
            pose.Waddle(walked % 1f, stride);
        else
            pose.Lean -= 5f * stride;
        if (flaps)
        {
            float beat = MathF.Sin(Clock.Time * 13f + Object.Position.X);
            pose.Wing += 2f - 18f * beat;
            pose.FarWing -= 50f + 16f * beat;
            pose.Offset += new Vector2(0f, 0.12f * MathF.Sin(Clock.Time * 1.9f + Object.Position.X));
        }
        player.Apply(ref pose, Clock.Delta, tell);
        pose.Offset.Y += footing;
        puppet.Show(pose);
    }

    private Vector2 PlaceOf(string moment) => moment switch
    {
        "lands" or "leaps" => Object.Position,
        "blowLands" => Middle + new Vector2(0.7f * MathF.Sign(Object.LocalScale.X), 0.1f), // where the weapon meets it
        _ => Middle,
    };

    private void OnMoment(string moment)
    {
        if (moment == "slash")
            slash?.Show();
        else
            particles?.Play(moment, PlaceOf(moment), Object.LocalScale.X < 0f);
        Moment?.Invoke(moment);
    }
}
