namespace Cindervale;

// What grows out of the head of one of the great is as large as a hero. Below a low ceiling and with a wall behind him, he draws his head in, so that he stands in the room and not in its stones.
public sealed partial class BodyMotion
{
    private const float SmallestHead = 0.72f; // of its size in the open
    private const float CrestInRock = 0.25f; // units
    private const float DrawsInWithin = 0.12f; // seconds, for two thirds of the way
    private const float HeightOfCrest = 0.4f; // of what is above his neck: there it is widest

    private Vector2 crest; // units from his neck: behind it, and above it; before he has grown

    /// <summary>Of its size in the open.</summary>
    internal float HeadShown { get; private set; } = 1f;

    /// <summary>Where not even his smallest head would be out of the wall behind him, all of him is smaller.</summary>
    private float SizeBeforeWall { get; set; } = float.PositiveInfinity;

    /// <summary>Between two walls, he is at most as broad as the way from one to the other.</summary>
    private float SizeInShaft { get; set; } = float.PositiveInfinity;

    private (float West, float East) room = (float.NegativeInfinity, float.PositiveInfinity); // units from the middle of his body, at the height of his head

    internal void FitBetween(float west, float east, float widthOfHead) => (room, SizeInShaft) = ((west, east), (east - west) / widthOfHead * grown);

    /// <summary>He leans no farther than to the wall.</summary>
    private void StayOutOfWall(ref Pose pose)
    {
        float lead = pose.Offset.X - MathF.Sin(pose.Lean * MathF.PI / 180f) * HeightOfFaceGrown, aside = creatureBody.glider.Aside;
        float half = (creatureBody.WidthOfFace ?? 0f) * Creature.EliteHeadScale * grown * 0.5f;
        float free = MathF.Max(0f, (lead > 0f == creatureBody.IsFacingEast ? room.East - aside : aside - room.West) - half);
        if (MathF.Abs(lead) > free)
            (pose.Offset.X, pose.Lean) = (pose.Offset.X * free / MathF.Abs(lead), pose.Lean * free / MathF.Abs(lead));
    }

    private void DrawInHead()
    {
        if (creatureBody is not { neckRotator.Object: { } neck, HeadWithCrest: var head })
            return;
        if (crest == default)
            crest = new Vector2(creatureBody.IsFacingWest ? head.Max.X - neck.Position.X : neck.Position.X - head.Min.X, head.Max.Y - neck.Position.Y) / grown;
        var (from, size) = (neck.Position, crest * grown);
        var behind = from.PlusY(size.Y * HeightOfCrest * HeadShown);
        float fitsBehind = ShareBeforeRock(behind, behind.PlusX(creatureBody.IsFacingWest ? size.X : -size.X), size.X), fits = MathF.Min(ShareBeforeRock(from, from.PlusY(size.Y), size.Y), fitsBehind);
        SizeBeforeWall = fitsBehind < 1f ? fitsBehind * grown / SmallestHead : float.PositiveInfinity;
        HeadShown = float.Lerp(HeadShown, Math.Clamp(fits, SmallestHead, 1f), 1f - MathF.Exp(-Clock.FrameDelta / DrawsInWithin));
        float scale = Creature.EliteHeadScale * HeadShown;
        neck.LocalScale = new Vector2(MathF.CopySign(scale, neck.LocalScale.X), scale); // he may be turning round
    }

    private static float ShareBeforeRock(Vector2 from, Vector2 to, float length) =>
        length > 0f && Physics.LineCast(from, to, Layer.Block_Bitmask).First is { } rock ? (Vector2.Distance(from, rock.Point) + CrestInRock) / length : 1f;
}
