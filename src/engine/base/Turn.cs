namespace Cindervale.Engine;

/// <summary>Rotations in degrees.</summary>
public static class Turn
{
    private const float ToRadians = MathF.PI / 180f;
    private const float ToDegrees = 180f / MathF.PI;

    public static Quaternion About(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * ToRadians * 0.5f);
        return new Quaternion(0f, 0f, sin, cos);
    }

    /// <summary>The turn about the view axis, from -180 to 180; that about the two others is left out.</summary>
    public static float AngleOf(Quaternion q)
    {
        if (q is { X: 0f, Y: 0f })
            return Normalised(2f * MathF.Atan2(q.Z, q.W) * ToDegrees);
        bool looksUpOrDown = MathF.Abs(2f * (q.W * q.X - q.Y * q.Z)) > 0.99999f;
        return looksUpOrDown ? 0f : MathF.Atan2(2f * (q.W * q.Z + q.X * q.Y), 1f - 2f * (q.X * q.X + q.Z * q.Z)) * ToDegrees;
    }

    /// <summary>Turns an angle by at most that many degrees, the short way round.</summary>
    public static float Towards(float from, float to, float most) => from + Math.Clamp(Normalised(to - from), -most, most);

    /// <summary>The same direction as an angle from -180 to 180.</summary>
    public static float Normalised(float angle) => angle is >= -180f and <= 180f ? angle : MathF.IEEERemainder(angle, 360f);

    public static Vector2 Direction(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * ToRadians);
        return new Vector2(cos, sin);
    }

    public static float AngleOf(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) * ToDegrees;
}
