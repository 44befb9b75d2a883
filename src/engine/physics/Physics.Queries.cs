/*
 * Answers which colliders lie at a place or in the way of a flying circle. Apart from IsCovered,
 * the public methods only pack a question into an Overlaps or Hits; the search runs when that
 * struct is read, which calls back into Oldest, Find, IsAnythingInWay or Cast. These let
 * PlaceMoved bring the trees up to date, gather candidates by their boxes from the asked layers,
 * and then test the exact outlines. The lists and the asked outline are shared scratch space, so
 * returned spans must be read or copied before another question overwrites them.
 */
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

// Questions. Layers are masks (1 << layer). Shapes are filled, edges included; colliders that are switched off are never found, and what
// was moved or built a moment ago is found where it is now.
public static partial class Physics
{
    /// <summary>
    /// Gathered by box alone, so an outline in here may still miss. The same one can come twice
    /// when a shape with several outlines asks.
    /// </summary>
    private static readonly List<Outline> candidates = [];
    private static readonly List<Collider> found = [];
    private static readonly List<Hit> hits = [];
    private static readonly List<Collider> moved = []; // since the last query
    /// <summary>
    /// Holds the box of a box question: Collect sets it and Overlap reads it, so Overlap must
    /// follow the Collect of the same question.
    /// </summary>
    private static readonly Outline asked = new();

    /// <summary>
    /// An entry stays null until TreeOf is called for its layer, and searches skip it.
    /// </summary>
    private static readonly OutlineTree?[] trees = new OutlineTree?[32]; // one for each layer

    internal static OutlineTree TreeOf(int layer) => trees[layer] ??= new OutlineTree();

    /// <summary>All colliders that cover a point.</summary>
    public static Overlaps AtPoint(Vector2 point, int layers, bool triggers = true, Body? except = null) =>
        new() { Asked = Overlaps.Kind.Point, Centre = point, Layers = layers, Triggers = triggers, Except = except };

    /// <summary>Whether anything covers a point. Quicker than <see cref="AtPoint"/> for a layer in which hardly anything moves, such as rock.</summary>
    public static bool IsCovered(Vector2 point, int layer)
    {
        // Covers repeats a remembered answer until its tree changes, so waiting moves must reach
        // the tree first.
        PlaceMoved();
        return TreeOf(layer).Covers(point, candidates);
    }

    /// <summary>All colliders that reach into a circle.</summary>
    public static Overlaps InCircle(Vector2 centre, float radius, int layers, bool triggers = true, Body? except = null) =>
        new() { Asked = Overlaps.Kind.Circle, Centre = centre, Size = new Vector2(radius), Layers = layers, Triggers = triggers, Except = except };

    /// <summary>All colliders that reach into an upright box.</summary>
    public static Overlaps InBox(in Box box, int layers, bool triggers = true, Body? except = null) =>
        new() { Asked = Overlaps.Kind.Box, Centre = box.Centre, Size = box.Size, Layers = layers, Triggers = triggers, Except = except };

    /// <summary>All other colliders that a collider overlaps where it is now, even if it is switched off itself.</summary>
    public static Overlaps InShape(Collider shape, int layers, bool triggers = true, Body? except = null) =>
        new() { Asked = Overlaps.Kind.Shape, Shape = shape, Layers = layers, Triggers = triggers, Except = except };

    /// <summary>What a line from one point to another crosses.</summary>
    public static Hits LineCast(Vector2 from, Vector2 to, int layers, bool triggers = true, Body? except = null) =>
        CircleCast(from, to, 0f, layers, triggers, except);

    /// <summary>What a circle hits on its way from one point to another.</summary>
    public static Hits CircleCast(Vector2 from, Vector2 to, float radius, int layers, bool triggers = true, Body? except = null) =>
        CircleCast(from, to - from, Vector2.Distance(from, to), radius, layers, triggers, except);

    /// <summary>What a circle hits that flies in a direction, perhaps without end.</summary>
    public static Hits CircleCast(Vector2 from, Vector2 direction, float length, float radius, int layers, bool triggers = true, Body? except = null)
    {
        // Outline.Cast needs a direction of length 1 for its distances to be in world units: (3,
        // 4) becomes (0.6, 0.8). A direction too short to divide by, or a length of 0 or less,
        // makes a circle that stays put and hits only what it touches at the start.
        float size = direction.Length();
        bool moves = size > 1e-6f && length > 0f;
        return new()
        {
            From = from,
            Direction = moves ? direction / size : Vector2.Zero,
            Length = moves ? length : 0f,
            Radius = radius,
            Layers = layers,
            Triggers = triggers,
            Except = except,
        };
    }

    #region Answers

    internal static Collider? Oldest(in Overlaps ask, bool anyWillDo)
    {
        Collider? oldest = null;
        Collect(ask);
        foreach (var outline in CollectionsMarshal.AsSpan(candidates))
        {
            var collider = outline.Owner!;
            // The cheap comparison of serials comes before the exact test, and its <= also passes
            // over further outlines of the collider already held.
            if (oldest != null && oldest.serial <= collider.serial || !IsMeant(collider, ask.Triggers, ask.Except) || !Overlap(ask, outline))
                continue;
            oldest = collider;
            // The first match ends the search here, so the result is then not necessarily the
            // oldest.
            if (anyWillDo)
                break;
        }

        return oldest;
    }

    /// <summary>The answer stands until the next question.</summary>
    internal static ReadOnlySpan<Collider> Find(in Overlaps ask)
    {
        found.Clear();
        Collect(ask);
        foreach (var outline in CollectionsMarshal.AsSpan(candidates))
        {
            if (IsMeant(outline.Owner!, ask.Triggers, ask.Except) && Overlap(ask, outline))
                found.Add(outline.Owner!);
        }

        if (found.Count < 2)
            return CollectionsMarshal.AsSpan(found);
        // Besides giving the promised order, sorting puts repeats of a collider side by side,
        // which the loop below relies on. A, A, B becomes A, B with last = 1.
        found.Sort(static (a, b) => a.serial.CompareTo(b.serial));
        int last = 0;
        for (int i = 1; i < found.Count; i++)
        {
            if (found[i] != found[last])
                found[++last] = found[i];
        }

        // The list still has its old tail behind last; only this slice is the answer.
        return CollectionsMarshal.AsSpan(found)[..(last + 1)];
    }

    internal static bool IsAnythingInWay(in Hits ask)
    {
        CollectAlong(ask);
        foreach (var outline in CollectionsMarshal.AsSpan(candidates))
        {
            if (IsMeant(outline.Owner!, ask.Triggers, ask.Except) && outline.Cast(ask.From, ask.Direction, ask.Length, ask.Radius, out _, out _, out _))
                return true;
        }

        return false;
    }

    /// <inheritdoc cref="Find"/>
    internal static ReadOnlySpan<Hit> Cast(in Hits ask)
    {
        hits.Clear();
        CollectAlong(ask);
        foreach (var outline in CollectionsMarshal.AsSpan(candidates))
        {
            var collider = outline.Owner!;
            if (!IsMeant(collider, ask.Triggers, ask.Except))
                continue;
            if (outline.Cast(ask.From, ask.Direction, ask.Length, ask.Radius, out float distance, out var point, out var normal))
                AddHit(new Hit(collider, point, normal, distance));
        }

        return CollectionsMarshal.AsSpan(hits);
    }

    /// <summary>In its place: the nearest comes first. Of a collider with several shapes only the nearest counts.</summary>
    private static void AddHit(in Hit hit)
    {
        // Only MergedBlocks are looked up among the earlier hits. Any other collider goes straight
        // in, which counts on it having a single outline.
        if (hit.Collider is MergedBlocks)
        {
            for (int i = 0; i < hits.Count; i++)
            {
                if (hits[i].Collider != hit.Collider)
                    continue;
                if (hit.Distance >= hits[i].Distance)
                    return;
                // The farther hit goes before the new one is placed, so there is never more than
                // one to look for.
                hits.RemoveAt(i);
                break;
            }
        }

        // Hits stay sorted after each insertion, so walking back from the end finds the place: 2
        // goes between 1 and 3.
        int place = hits.Count;
        while (place > 0 && IsNearer(hit, CollectionsMarshal.AsSpan(hits)[place - 1]))
            place--;
        hits.Insert(place, hit);
    }

    /// <summary>
    /// Equal distances are common, since whatever touches the start is at 0; the serial then
    /// decides.
    /// </summary>
    private static bool IsNearer(in Hit one, in Hit other) =>
        one.Distance < other.Distance || one.Distance == other.Distance && one.Collider.serial < other.Collider.serial;

    private static void CollectAlong(in Hits ask)
    {
        candidates.Clear();
        PlaceMoved();
        // Each step clears the lowest set bit: the mask 0b1010 visits layer 1, then layer 3, and
        // ends at 0.
        for (int left = ask.Layers; left != 0; left &= left - 1)
            trees[BitOperations.TrailingZeroCount(left)]?.CollectAlong(ask.From, ask.Direction, ask.Length, ask.Radius, candidates);
    }

    private static void Collect(in Overlaps ask)
    {
        candidates.Clear();
        PlaceMoved();
        switch (ask.Asked)
        {
            case Overlaps.Kind.Point:
                Collect(new Box(ask.Centre, ask.Centre), ask.Layers);
                break;
            case Overlaps.Kind.Shape:
                foreach (var outline in ask.Shape!.Outlines)
                    Collect(outline.Bounds, ask.Layers);
                break;
            case Overlaps.Kind.Box:
                asked.SetBox(Box.Around(ask.Centre, ask.Size), Matrix3x2.Identity);
                Collect(asked.Bounds, ask.Layers);
                break;
            default:
                // A circle keeps its radius in both parts of Size, so a radius of 2 needs a box 4
                // wide and 4 high.
                Collect(Box.Around(ask.Centre, ask.Size * 2f), ask.Layers);
                break;
        }
    }

    private static void Collect(in Box box, int layers)
    {
        for (int left = layers; left != 0; left &= left - 1)
            trees[BitOperations.TrailingZeroCount(left)]?.Collect(box, candidates);
    }

    private static bool Overlap(in Overlaps ask, Outline outline)
    {
        switch (ask.Asked)
        {
            case Overlaps.Kind.Point: return outline.Contains(ask.Centre);
            case Overlaps.Kind.Circle: return outline.OverlapsCircle(ask.Centre, ask.Size.X);
            // An outline whose bounds lie wholly inside the box must overlap it, which spares the
            // test of sides.
            case Overlaps.Kind.Box: return asked.Bounds.Contains(outline.Bounds) || outline.Overlaps(asked);
            default:
                // The asking collider may be in the searched trees itself and would otherwise find
                // its own outlines.
                if (outline.Owner == ask.Shape)
                    return false;
                foreach (var own in ask.Shape!.Outlines)
                {
                    if (own.Overlaps(outline))
                        return true;
                }

                return false;
        }
    }

    /// <summary>
    /// Without the null check, a question with no exception would drop colliders whose body is
    /// null.
    /// </summary>
    private static bool IsMeant(Collider collider, bool triggers, Body? except) =>
        (triggers || !collider.IsTrigger) && (except == null || collider.body != except);

    #endregion

    internal static void QueueForQueries(Collider collider)
    {
        // Nothing here checks for a collider that already waits; the flag lets a caller see that.
        collider.isQueued = true;
        moved.Add(collider);
    }

    /// <summary>Puts everything that moved since the last query where it is now.</summary>
    private static void PlaceMoved()
    {
        if (moved.Count == 0)
            return;
        // Update must not queue anything: the span covers only what waited at the start, and Clear
        // would drop a newcomer with its flag still set.
        foreach (var collider in CollectionsMarshal.AsSpan(moved))
        {
            collider.isQueued = false;
            if (collider.IsFindable)
                collider.Update();
        }

        moved.Clear();
    }

    private static void ResetQueries()
    {
        // The flags have to go with the list, or a collider that lives on would seem to be waiting
        // when it is not.
        foreach (var collider in moved)
            collider.isQueued = false;
        moved.Clear();
        Array.Clear(trees);
    }
}
