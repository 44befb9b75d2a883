namespace Cindervale.Engine;

/// <summary>
/// Many blocks that are one collider: the walls and floors of a room. Rows of boxes become a few long rectangles, so nothing catches on
/// their seams, and queries count all of them as one.
/// </summary>
/// <remarks>Clear, add all boxes, then build; until then the former walls stand.</remarks>
public sealed class MergedBlocks : Collider
{
    private readonly List<Box> boxes = [];
    private readonly List<Box> built = [];

    private protected override int PartCount => built.Count;

    /// <summary>Forgets the boxes that were added; the walls stand until the next <see cref="Build"/>.</summary>
    public void Clear() => boxes.Clear();

    /// <summary>Adds a block, measured in its object.</summary>
    public void Add(Box block) => boxes.Add(block);

    /// <summary>Replaces the walls. Queries see the new ones at once.</summary>
    public void Build()
    {
        built.Clear();
        built.AddRange(boxes);
        Merge(built, static box => (box.Min.Y, box.Max.Y, box.Min.X), static (a, b) => a.Min.Y == b.Min.Y && a.Max.Y == b.Max.Y && b.Min.X <= a.Max.X);
        Merge(built, static box => (box.Min.X, box.Max.X, box.Min.Y), static (a, b) => a.Min.X == b.Min.X && a.Max.X == b.Max.X && b.Min.Y <= a.Max.Y);
        ShapeChanged();
    }

    /// <summary>The long rectangles, measured in its object.</summary>
    public IReadOnlyList<Box> Rectangles => built;

    private protected override void Trace(Outline into, int part, in Matrix3x2 place) => into.SetBox(built[part], place);

    /// <summary>Brings those that may join next to each other, then joins each with the one before it.</summary>
    private static void Merge(List<Box> boxes, Func<Box, (float, float, float)> order, Func<Box, Box, bool> join)
    {
        if (boxes.Count == 0)
            return;
        boxes.Sort((a, b) => order(a).CompareTo(order(b)));
        int last = 0;
        for (int i = 1; i < boxes.Count; i++)
        {
            if (join(boxes[last], boxes[i]))
                boxes[last] = boxes[last].With(boxes[i]);
            else
                boxes[++last] = boxes[i];
        }

        boxes.RemoveRange(last + 1, boxes.Count - last - 1);
    }
}
