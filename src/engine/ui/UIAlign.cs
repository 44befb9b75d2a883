namespace Cindervale.Engine;

/// <summary>Where something sits inside a larger rectangle.</summary>
public enum UIAlign : byte
{
    UpperLeft, UpperCentre, UpperRight,
    MiddleLeft, Centre, MiddleRight,
    LowerLeft, LowerCentre, LowerRight,
}

/// <summary>Widths along the four sides of a rectangle, in canvas units.</summary>
public readonly record struct UIEdges(float Left, float Right, float Top, float Bottom)
{
    public static readonly UIEdges None;

    public UIEdges(float all) : this(all, all, all, all) { }
    public UIEdges(float sides, float ends) : this(sides, sides, ends, ends) { }

    internal float Along(int axis) => axis == 0 ? Left + Right : Top + Bottom;
}

public static class UIAlignParts
{
    /// <summary>The share of free room that lies before it: 0 at the left or upper end, 1 at the right or lower one.</summary>
    public static float Share(this UIAlign align, int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) * 0.5f;
}
