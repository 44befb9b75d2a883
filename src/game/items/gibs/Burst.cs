namespace Cindervale;

/// <summary>
/// How whoever a weapon has slain comes apart: with the sound off and the blade out of sight one still knows what it was. In units per second, besides what throws
/// all pieces up and away from the blow.
/// </summary>
/// <param name="along">The blow.</param>
/// <param name="up">Below 0 they stay low: all are thrown up by 4 to 6.</param>
/// <param name="apart">To both sides of his middle.</param>
public sealed record Burst(float along = 0f, float up = 0f, float apart = 0f)
{
    private const float HalfAFigure = 0.5f; // units
    private const float Onward = 0.4f; // at least: nothing hides whoever struck

    public static readonly Burst plain = new();

    /// <summary>Likewise, only what was above his middle.</summary>
    public Vector2 top { get; init; }

    /// <summary>Degrees a second, the way in which he was thrown.</summary>
    public float spin { get; init; }

    /// <param name="piece">It flies already.</param>
    /// <param name="centre">Of the figure.</param>
    /// <param name="way">1 if the blow went to the east, -1 to the west.</param>
    public void Throw(Gib piece, Vector2 centre, float way)
    {
        if (piece.thisRigidbody is not { } body || way == 0f)
            return;
        var from = piece.thisCollider.Bounds.Centre - centre;
        float aside = Math.Clamp(from.X / HalfAFigure, -1f, 1f);
        var velocity = new Vector2(along, up) + (from.Y > 0f ? top : default);
        float onward = body.Velocity.X * way + velocity.X + apart * aside * way;
        body.Velocity = new Vector2(MathF.Max(Onward, onward) * way, body.Velocity.Y + velocity.Y);
        body.Spin -= spin * way;
    }
}
