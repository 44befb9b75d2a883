namespace Cindervale.Engine;

/// <summary>Silhouettes of the puppet on its object, along the way that it has just leapt. The nearer to where it is now, the clearer they are.</summary>
public sealed class PuppetTrail : Drawable
{
    private const int Images = 12;

    public Color Color = Color.White;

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
        uint filling = Color.WithAlpha(1f).Straight;
        for (int i = 1; i < Images; i++)
        {
            float part = (float)i / Images;
            var offset = Vector2.Lerp(From, to, part) - Object.Position;
            foreach (var sprite in Object.Get<Puppet>()!.Sprites)
            {
                if (sprite.IsRunning)
                    sprite.DrawShape(batch, [offset], Color.A * part, filling);
            }
        }
    }
}
