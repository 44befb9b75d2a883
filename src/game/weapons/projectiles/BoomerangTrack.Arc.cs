namespace Cindervale;

// From afar, one of the great throws high over all that lies between, and it comes down on the hero.
public sealed partial class BoomerangTrack
{
    private const float FewestUnits = 5f; // from closer by it flies level
    private const int PiecesOfArc = 8;

    private static readonly float[] heights = [3.4f, 2.5f, 1.6f]; // units

    /// <summary>As high as the room lets it. It has just been thrown.</summary>
    /// <returns>False if it flies as usual.</returns>
    internal bool RiseHigh()
    {
        var way = TargetPosition - origin;
        if (way.Length() < FewestUnits || MathF.Abs(way.Y) > MathF.Abs(way.X))
            return false;
        var up = Vector2.Normalize(way.X > 0f ? new Vector2(-way.Y, way.X) : new Vector2(way.Y, -way.X));
        foreach (float one in heights)
        {
            if (!IsFree(way, up * one))
                continue;
            height = one;
            return true;
        }

        return false;
    }

    private bool IsFree(Vector2 way, Vector2 top)
    {
        var from = origin;
        for (int i = 1; i <= PiecesOfArc; i++)
        {
            float part = i / (float)PiecesOfArc;
            var to = origin + way * part + top * MathF.Sin(part * MathF.PI);
            if (Physics.CircleCast(from, to, boomerang.profile.radius, Layer.BlocksOrTraps).Any)
                return false;
            from = to;
        }

        return true;
    }
}
