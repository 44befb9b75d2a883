/*
 * Evaluates a curve by cubic Hermite interpolation between neighbouring keys, held level before
 * the first key and after the last.
 */
namespace Cindervale.Engine;

public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0f, float SlopeOut = 0f);

/// <summary>A value over time from 0 to 1, drawn smoothly through its keys. The value may leave 0 to 1.</summary>
public sealed class Curve(params CurveKey[] keys) : IShared
{
    public static readonly Curve Eased = new(new CurveKey(0f, 0f), new CurveKey(1f, 1f));

    public float At(float time)
    {
        time = Math.Clamp(time, 0f, 1f);
        if (keys.Length == 0)
            return 0f;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            // Keys must be in ascending time; the first one not before the asked time ends the
            // segment.
            if (time > keys[i].Time)
                continue;
            var (from, to) = (keys[i - 1], keys[i]);
            float length = to.Time - from.Time;
            if (length <= 0f)
                return to.Value;
            float t = (time - from.Time) / length;
            float t2 = t * t, t3 = t2 * t;
            // Slopes are per unit of time, so length scales them to t. Eased at 0.25 gives 3 *
            // 0.0625 - 2 * 0.015625 = 0.15625.
            return (2f * t3 - 3f * t2 + 1f) * from.Value + (t3 - 2f * t2 + t) * length * from.SlopeOut
                + (3f * t2 - 2f * t3) * to.Value + (t3 - t2) * length * to.SlopeIn;
        }
        return keys[^1].Value;
    }
}
