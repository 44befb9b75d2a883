namespace Cindervale.Engine;

/// <summary>Which pixels of the screen belong to a part of the interface.</summary>
public static class UIHit
{
    /// <summary>The pixels between two marker points, whichever corners they mark.</summary>
    public static Box PixelsBetween(SceneObject corner, SceneObject opposite)
    {
        var a = UICanvas.ToPixel(corner, corner.Position);
        var b = UICanvas.ToPixel(opposite, opposite.Position);
        return new Box(Vector2.Min(a, b), Vector2.Max(a, b));
    }

    /// <summary>Whether a pixel lies between two marker points, edges included.</summary>
    public static bool IsBetween(SceneObject corner, SceneObject opposite, Vector2 pixel) => PixelsBetween(corner, opposite).Contains(pixel);
}
