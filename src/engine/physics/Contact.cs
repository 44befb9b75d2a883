namespace Cindervale.Engine;

/// <summary>Two colliders that touch, seen from the one that is told.</summary>
public readonly record struct Contact(Collider Mine, Collider Other, int PointCount, Vector2 Point0, Vector2 Point1);
