namespace Cindervale;

// One of the great grows with his wounds: as he rises from his knees with his roar, he is larger than he went down, and in the last third he towers over everybody. So a still picture
// tells the chapter by his size. Only his figure does: his body, and how far he reaches, stay as they are.
public sealed partial class BodyMotion
{
    private const float GrowsIn = 0.09f; // seconds, for two thirds of the way
    private const float InRock = 0.2f; // units by which his head may stand before the rock above him
    private const float LeastUnderRock = 1.04f;

    private static readonly float[] sizeOfChapter = [1.12f, 1.27f, 1.42f]; // times

    private float grown = 1f;
    private float heightOfHead; // units from his feet, before he has grown

    /// <summary>How many times as large he is seen as he was drawn.</summary>
    internal float TimesGrown => grown;

    /// <summary>Of his weapon, until it comes down: how far it reaches has nothing to do with that.</summary>
    private float SizeOfRaised => woundUp > 0f && letsGo == 0f && !stopped.HasDuration ? float.Lerp(1f, grown, MathF.Min(1f, woundUp / HandArrivesAfter)) : 1f;

    private bool Grows => creatureBody is { creature: { IsElite: true, IsAlive: true, BelongsToAPlayer: false }, IsBloat: false, profile.IsFlyer: false };

    private void Grow(ref Pose pose)
    {
        if (!Grows)
            return;
        float foot = creatureBody.ColliderBottomWorldPosition.Y;
        if (heightOfHead == 0f)
        {
            heightOfHead = MathF.Max(1f, (creatureBody.Face ?? creatureBody.ColliderBounds).Max.Y - foot);
            GrowTo(SizeNow);
        }

        if (knelt == 0f && !WillRoar) // one doesn't grow on one's knees
            GrowTo(float.Lerp(SizeNow, grown, MathF.Exp(-Clock.FrameDelta / GrowsIn)));
        pose.Offset.X /= grown; // as far as he would have gone
    }

    private float SizeNow
    {
        get
        {
            float size = sizeOfChapter[creatureBody.Chapter], highest = size * heightOfHead;
            var (middle, foot) = (creatureBody.CenterPointPosition, creatureBody.ColliderBottomWorldPosition.Y);
            return Physics.LineCast(middle, middle with { Y = foot + highest }, Layer.Block_Bitmask).First is { } rock
                ? Math.Clamp((rock.Point.Y + InRock - foot) / heightOfHead, LeastUnderRock, size)
                : size;
        }
    }

    private void GrowTo(float size)
    {
        puppet.Object.LocalScale *= size / grown;
        grown = size;
    }
}
