namespace Cindervale.Engine;

/// <summary>What something would like to measure along one axis.</summary>
internal readonly record struct UIWish(float Minimum, float Preferred)
{
    public static UIWish Larger(UIWish a, UIWish b) => new(MathF.Max(a.Minimum, b.Minimum), MathF.Max(a.Preferred, b.Preferred));
}

/// <summary>A part whose content asks for room: texts, pictures, layouts. Axis 0 is the width, 1 the height.</summary>
internal interface IUIWisher
{
    UIWish WishFor(int axis);
}
