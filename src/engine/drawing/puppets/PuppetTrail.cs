namespace Cindervale.Engine;

/// <summary>Silhouettes of a puppet, along the way that it has just leapt. The nearer to where it is now, the clearer they are.</summary>
public sealed class PuppetTrail : Drawable
{
    private const int Images = 11; // they flow into each other

    /// <summary>It stands where this is.</summary>
    public required Puppet Puppet { get; init; }

    public Color Color = Color.White;

    /// <summary>A single one, where it was, in its own colours: the eye still sees it there.</summary>
    public bool IsAfterImage;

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
        if (IsAfterImage)
        {
            DrawAt(batch, From, Color.A, filling: 0);
            return;
        }

        for (int i = 1; i <= Images; i++)
        {
            float part = (float)i / (Images + 1);
            DrawAt(batch, Vector2.Lerp(From, to, part), Color.A * part, Color.WithAlpha(1f).Straight);
        }
    }

    private void DrawAt(QuadBatch batch, Vector2 place, float alpha, uint filling)
    {
        foreach (var sprite in Puppet.Sprites)
        {
            if (sprite.IsRunning)
                sprite.DrawShape(batch, [place - Object.Position], alpha, filling);
        }
    }
}
