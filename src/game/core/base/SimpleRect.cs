namespace Cindervale;

/// <summary>A part of the screen.</summary>
public readonly record struct SimpleRect(Vector2 bottomLeft, Vector2 topRight)
{
    /// <summary>Edges included.</summary>
    public bool ContainsPosition(Vector2 point) => point.IsInsideVectors(bottomLeft, topRight);
}
