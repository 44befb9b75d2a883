namespace Cindervale.Engine;

/// <summary>Wind in a box: pushes every body on some layers that reaches into it.</summary>
public sealed class AreaForce : Component
{
    public int Layers;
    public Vector2 Offset;
    public Vector2 Size = Vector2.One;

    /// <summary>A body of mass 1 gains that much speed in a second, in that direction of the world however the object is turned.</summary>
    public Vector2 Force;

    public override void Fixed() => ForceField.Push(Physics.InBox(Box.Around(Offset, Size).Transformed(Object.WorldMatrix), Layers),
        Force, static (_, force) => force);
}

/// <summary>A magnet: pulls every body on some layers within its reach to its centre.</summary>
public sealed class PointForce : Component
{
    public int Layers;
    public float Radius = 1f;

    /// <summary>A body of mass 1 gains that much speed in a second; negative pushes away.</summary>
    public float Strength = 1f;

    public override void Fixed() => ForceField.Push(Physics.InCircle(Object.Position, Radius, Layers), (Object.Position, Strength),
        static (body, pull) => Vector2.Distance(pull.Position, body.Position) is > 0.01f and var distance
            ? (pull.Position - body.Position) * (pull.Strength / distance)
            : Vector2.Zero);
}

internal static class ForceField
{
    /// <summary>Pushes each body once, however many of its colliders are in the field.</summary>
    public static void Push<T>(in Overlaps field, T with, Func<Body, T, Vector2> forceOn)
    {
        var pushed = Lent<Body>.Take();
        foreach (var collider in field)
        {
            if (collider.Body is not { Kind: BodyKind.Dynamic } body || pushed.Contains(body))
                continue;
            pushed.Add(body);
            body.ApplyForce(forceOn(body, with));
        }

        Lent<Body>.Return(pushed);
    }
}
