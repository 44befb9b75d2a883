namespace Cindervale;

// One of the great grows with his wounds: as he rises from his knees with his roar, he is larger than he went down, and in the last third he towers over everybody. So a still picture
// tells the chapter by his size. Only his figure does: his body, and how far he reaches, stay as they are. Where the room is too low for him he stoops, and in a leap he draws in his head.
public sealed partial class BodyMotion
{
    private const float GrowsIn = 0.09f; // seconds, for two thirds of the way
    private const float InRock = 0.2f; // units by which his head may stand before the rock above him
    private const float LeastUnderRock = 0.91f;
    private const float HighestLeap = 2f, RoomForBlade = 0.6f; // units over his head
    private const float HalfAHead = 0.4f; // units to each side of his middle in which he looks for that rock

    private const float StoopsFully = 0.5f; // units by which his head would be too high
    private const float LowestStoop = 0.92f, BroadestStoop = 1.06f; // of his own shape
    private const float LeanOfStoop = -8f, KneesOfStoop = 38f; // degrees
    private const float LowersHeadBy = 0.8f; // units, in the air

    private static readonly float[] sizeOfChapter = [1.12f, 1.27f, 1.42f]; // times

    private float grown = 1f, swollen = 1f;
    private float heightOfHead; // units from his feet, before he has grown
    private float stoops; // 0 to 1
    private float hangs; // units by which he is seen below his body
    private float floor; // on which he stood last
    private float overHead; // units of air

    /// <summary>Whatever he raised over his head would be in there.</summary>
    internal bool HasRockOverHead => Grows && heightOfHead > 0f && overHead < RoomForBlade;

    /// <summary>How many times as large he is seen as he was drawn.</summary>
    internal float TimesGrown => grown;

    /// <summary>How many times as large he may be in his blow, before his head is in the rock above him.</summary>
    internal float RoomToGrow => HeightOfHeadGrown > 0f ? 1f + overHead / HeightOfHeadGrown : 1f;

    /// <summary>Units from his feet to the middle of his face, as he stands there; 0 for who does not grow.</summary>
    internal float HeightOfFaceGrown => HeightOfHeadGrown * 0.6f;

    /// <summary>Likewise, to the top of his head.</summary>
    internal float HeightOfHeadGrown => heightOfHead * grown;

    /// <summary>Of his weapon, until it comes down: how far it reaches has nothing to do with that.</summary>
    private float SizeOfRaised => woundUp > 0f && letsGo == 0f && (!stopped.HasDuration || isOpen) ? float.Lerp(1f, grown, (1f - knelt) * MathF.Min(1f, woundUp / HandArrivesAfter)) : 1f;

    private bool Grows => creatureBody is { creature: { IsElite: true, IsAlive: true, BelongsToAPlayer: false }, IsBloat: false, profile.IsFlyer: false };

    private void Grow(ref Pose pose)
    {
        if (!Grows)
            return;
        float foot = creatureBody.ColliderBottomWorldPosition.Y, wished = sizeOfChapter[creatureBody.Chapter];
        if (creatureBody.isGrounded)
            floor = foot;
        bool isNew = heightOfHead == 0f;
        if (isNew)
            heightOfHead = MathF.Max(1f, (creatureBody.Face ?? creatureBody.ColliderBounds).Max.Y - foot);

        float free = FreeAbove(foot, wished * heightOfHead + HighestLeap) + InRock, part = isNew ? 1f : 1f - MathF.Exp(-Clock.FrameDelta / GrowsIn);
        float mayHang = creatureBody.isGrounded ? 0f : Math.Clamp(foot - floor, 0f, LowersHeadBy);
        float size = Math.Clamp(MathF.Min((free + mayHang) / heightOfHead, MathF.Min(SizeBeforeWall, SizeInShaft)), LeastUnderRock, wished);
        if (isNew || size < grown || knelt == 0f && !WillRoar && creatureBody.isGrounded) // one doesn't grow on one's knees, nor in a leap
            GrowTo(float.Lerp(grown, size, part));
        float tooHigh = MathF.Max(0f, heightOfHead * grown - free);
        stoops = float.Lerp(stoops, MathF.Min(1f, tooHigh / StoopsFully), part);
        hangs = float.Lerp(hangs, MathF.Min(tooHigh, mayHang), part);
        StoopUnderRock(ref pose, stoops * (1f - knelt));
        StayOutOfWall(ref pose);
        pose.Offset.X /= grown; // as far as he would have gone
        overHead = MathF.Max(0f, free - heightOfHead * grown);
        pose.Offset.Y = MathF.Min(pose.Offset.Y, overHead / grown) - hangs / grown;
        DrawInHead();
    }

    private void StoopUnderRock(ref Pose pose, float share)
    {
        if (share < 0.01f)
            return;
        pose.Stretch = Vector2.Lerp(pose.Stretch, new Vector2(MathF.Max(pose.Stretch.X, BroadestStoop), MathF.Min(pose.Stretch.Y, LowestStoop)), share);
        pose.Lean += LeanOfStoop * share;
        pose.Leg += KneesOfStoop * share;
        pose.FarLeg -= KneesOfStoop * share;
        pose.Offset.Y -= LegsBentBy * share;
    }

    private float FreeAbove(float foot, float highest)
    {
        var middle = creatureBody.CenterPointPosition.PlusX(creatureBody.glider.Aside);
        return Physics.CircleCast(middle, middle with { Y = foot + highest - HalfAHead }, HalfAHead, Layer.Block_Bitmask).First is { } rock ? rock.Point.Y - foot : highest;
    }

    /// <summary>For a moment, and without what he holds.</summary>
    internal void Swell(float size)
    {
        if (size == swollen)
            return;
        puppet.Object.LocalScale *= size / swollen;
        swollen = size;
    }

    private void GrowTo(float size)
    {
        puppet.Object.LocalScale *= size / grown;
        grown = size;
    }
}
