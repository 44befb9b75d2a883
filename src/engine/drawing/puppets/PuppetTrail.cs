namespace Cindervale.Engine;

/// <summary>Where the eye still sees a puppet that has just gone elsewhere: its own picture there, or several along its way, the clearer the nearer to where it is now.</summary>
public sealed class PuppetTrail : Drawable
{
    private const float Faintest = 0.4f; // of the clearest one

    /// <summary>It stands where this is.</summary>
    public required Puppet Puppet { get; init; }

    public float Alpha = 1f;

    /// <summary>The first one is where it was.</summary>
    public int Images = 1;

    /// <summary>Where the figure was, in the world.</summary>
    public Vector2 From;

    private Vector2 to;

    /// <summary>From there to where it stands now.</summary>
    public void Lay(Vector2 from) => (From, to) = (from, Object.Position);

    public override Box WorldBounds
    {
        get
        {
            const float Size = 2f; // units: about as far as a figure reaches
            return new Box(Vector2.Min(From, to) - new Vector2(Size), Vector2.Max(From, to) + new Vector2(Size));
        }
    }

    internal override void Draw(QuadBatch batch)
    {
        for (int i = 0; i < Images; i++)
        {
            float part = (float)i / Images, alpha = Alpha * (Images == 1 ? 1f : float.Lerp(Faintest, 1f, part));
            var way = Vector2.Lerp(From, to, part) - Object.Position;
            foreach (var sprite in Puppet.Sprites)
            {
                if (sprite.IsRunning)
                    sprite.DrawShape(batch, [way], alpha, filling: 0);
            }
        }
    }
}
