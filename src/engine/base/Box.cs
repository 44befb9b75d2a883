using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>An upright rectangle, edges included.</summary>
public readonly record struct Box(Vector2 Min, Vector2 Max)
{
    public static Box Around(Vector2 centre, Vector2 size) => new(centre - size * 0.5f, centre + size * 0.5f);

    public Vector2 Centre => (Min + Max) * 0.5f;
    public Vector2 Size => Max - Min;
    public float Width => Max.X - Min.X;
    public float Height => Max.Y - Min.Y;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;

    public bool Contains(in Box other) => Contains(other.Min) && Contains(other.Max);

    // All four sides at once: nobody can guess which of them decides, and a wrong guess takes longer than all of them.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Overlaps(in Box other) => (Min.X <= other.Max.X) & (Max.X >= other.Min.X) & (Min.Y <= other.Max.Y) & (Max.Y >= other.Min.Y);

    public Box Enlarged(float by) => new(Min - new Vector2(by), Max + new Vector2(by));

    /// <summary>The smallest box that holds both.</summary>
    public Box With(in Box other) => new(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>What both have in common; its size is negative where they do not meet.</summary>
    public Box Shared(in Box other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The upright box around this one after a matrix moved its corners.</summary>
    public Box Transformed(in Matrix3x2 matrix)
    {
        var centre = Vector2.Transform(Centre, matrix);
        var half = Size * 0.5f;
        var reach = new Vector2(
            MathF.Abs(half.X * matrix.M11) + MathF.Abs(half.Y * matrix.M21),
            MathF.Abs(half.X * matrix.M12) + MathF.Abs(half.Y * matrix.M22));
        return new Box(centre - reach, centre + reach);
    }
}
