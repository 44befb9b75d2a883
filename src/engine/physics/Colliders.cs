namespace Cindervale.Engine;

/// <summary>A round collider. It stays round on an unevenly scaled object, whose width then counts.</summary>
public sealed class CircleCollider : Collider
{
    [field: Copied]
    public Vector2 Offset { get; set => Change(ref field, value); }

    [field: Copied]
    public float Radius { get; set => Change(ref field, value); } = 0.5f;

    private protected override void Trace(Outline into, int part, in Matrix3x2 place) =>
        into.SetCircle(Vector2.Transform(Offset, place), Radius * new Vector2(place.M11, place.M12).Length());
}

/// <summary>A rectangle that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    [field: Copied]
    public Vector2 Offset { get; set => Change(ref field, value); }

    [field: Copied]
    public Vector2 Size { get; set => Change(ref field, value); } = Vector2.One;

    private protected override void Trace(Outline into, int part, in Matrix3x2 place) => into.SetBox(Box.Around(Offset, Size), place);
}

/// <summary>A convex shape of up to eight corners; of other shapes the convex hull counts.</summary>
public sealed class PolygonCollider : Collider
{
    [Copied] private Vector2[] corners = [];

    /// <summary>In any order, without the dents.</summary>
    public ReadOnlySpan<Vector2> Corners
    {
        get => corners;
        set
        {
            corners = Outline.HullOf(value);
            ShapeChanged();
        }
    }

    private protected override void Trace(Outline into, int part, in Matrix3x2 place) => into.SetPolygon(corners, place);
}
