using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>
/// Finds the outlines of one layer by place: boxes that hold boxes that hold outlines. Each layer has a tree of its own, so a search for a
/// few creatures never looks at the hundreds of pieces of wall behind them.
/// </summary>
internal sealed class OutlineTree
{
    private const int None = -1;
    private const float Margin = 0.1f; // what lives moves; small moves change nothing here
    private const int Answers = 1024; // a power of two
    private const float CellSize = 2f; // units
    private const int CellsAcross = 32; // a power of two: places farther apart than that share them
    private const int Rest = 100; // searches without a change: it pays to remember what they find

    private Node[] nodes = new Node[64];
    private int root = None;
    private int free = None;
    private int used;
    private readonly (Vector2 Point, int Changes, bool IsCovered)[] answers = new (Vector2, int, bool)[Answers]; // 0 changes: none yet
    private readonly Cell[] cells = new Cell[CellsAcross * CellsAcross];
    private int searches; // since the last change

    /// <summary>Never 0.</summary>
    private int Changes { get; set; } = 1;

    private struct Node
    {
        public Box Bounds;
        public Outline? Outline; // of a leaf
        public int Parent; // of a free node the next free one
        public int Left, Right;
        public int Height;
    }

    /// <summary>All that a box may meet which begins in this cell and is no larger.</summary>
    private struct Cell
    {
        public int X, Y;
        public int Changes; // when it was found; 0 if nobody has asked yet
        public List<Outline>? Outlines;
    }

    public void Add(Outline outline)
    {
        Changed();
        int leaf = outline.Leaf = NewNode();
        nodes[leaf] = new Node { Bounds = outline.Bounds.Enlarged(Margin), Outline = outline, Left = None, Right = None };
        Insert(leaf);
    }

    public void Remove(Outline outline)
    {
        Changed();
        TakeOut(outline.Leaf);
        Free(outline.Leaf);
        outline.Leaf = None;
    }

    /// <summary>Its bounds changed.</summary>
    public void Moved(Outline outline)
    {
        Changed();
        int leaf = outline.Leaf;
        ref var bounds = ref nodes[leaf].Bounds;
        if (bounds.Contains(outline.Bounds))
            return;
        TakeOut(leaf);
        nodes[leaf].Bounds = outline.Bounds.Enlarged(Margin);
        Insert(leaf);
    }

    private void Changed()
    {
        Changes++;
        searches = 0;
    }

    #region Searching

    /// <summary>
    /// Whether anything covers a point. Whoever stands somewhere asks the same in each frame, so the last answers stay until something in the layer changes.
    /// </summary>
    public bool Covers(Vector2 point, List<Outline> candidates)
    {
        uint mixed = BitConverter.SingleToUInt32Bits(point.X) * 0x9E3779B1u ^ BitConverter.SingleToUInt32Bits(point.Y) * 0x85EBCA77u;
        ref var answer = ref answers[(mixed ^ mixed >> 15) & (Answers - 1)];
        if (answer.Changes == Changes && answer.Point == point)
            return answer.IsCovered;
        candidates.Clear();
        Collect(new Box(point, point), candidates);
        bool isCovered = false;
        foreach (var outline in candidates)
            isCovered |= outline.Contains(point);
        answer = (point, Changes, isCovered);
        return isCovered;
    }

    /// <summary>Adds everything that may reach into a box.</summary>
    public void Collect(in Box box, List<Outline> into)
    {
        if (!CollectNearby(box, into))
            Search(box, into);
    }

    /// <summary>
    /// Rock stands still, and all who walk on it ask for the same few pieces hundreds of times a frame: what was found around a place is kept until something
    /// in the layer changes.
    /// </summary>
    /// <returns>False if the box is too large for that, or the layer never rests.</returns>
    private bool CollectNearby(in Box box, List<Outline> into)
    {
        if (++searches < Rest || !(MathF.Max(box.Width, box.Height) <= CellSize))
            return false;
        int x = (int)MathF.Floor(box.Min.X / CellSize), y = (int)MathF.Floor(box.Min.Y / CellSize);
        ref var cell = ref cells[(y & CellsAcross - 1) * CellsAcross + (x & CellsAcross - 1)];
        if (cell.Changes != Changes || cell.X != x || cell.Y != y)
        {
            (cell.X, cell.Y, cell.Changes) = (x, y, Changes);
            (cell.Outlines ??= []).Clear();
            var corner = new Vector2(x, y) * CellSize;
            Search(new Box(corner, corner + new Vector2(2f * CellSize)), cell.Outlines);
        }

        var around = box.Enlarged(Margin);
        foreach (var outline in CollectionsMarshal.AsSpan(cell.Outlines))
        {
            if (outline.Bounds.Overlaps(around))
                into.Add(outline);
        }

        return true;
    }

    [SkipLocalsInit]
    private void Search(in Box box, List<Outline> into)
    {
        Span<int> open = stackalloc int[128];
        int left = 0;
        if (root != None)
            open[left++] = root;
        while (left > 0)
        {
            ref readonly var node = ref nodes[open[--left]];
            if (!node.Bounds.Overlaps(box))
                continue;
            if (node.Outline != null)
            {
                into.Add(node.Outline);
            }
            else
            {
                open[left++] = node.Left;
                open[left++] = node.Right;
            }
        }
    }

    /// <summary>Adds everything that may reach into the way of a circle.</summary>
    [SkipLocalsInit]
    public void CollectAlong(Vector2 from, Vector2 direction, float length, float radius, List<Outline> into)
    {
        if (root == None)
            return;
        if (length > CellSize)
        {
            // Nothing can be hit beyond the end of the world, and sums with endless numbers go wrong.
            ref readonly var all = ref nodes[root].Bounds;
            length = MathF.Min(length, Vector2.Distance(from, all.Centre) + all.Size.Length() + radius);
        }

        var to = from + direction * length;
        var way = new Box(Vector2.Min(from, to), Vector2.Max(from, to)).Enlarged(radius);
        if (CollectNearby(way, into))
            return;
        var across = new Vector2(-direction.Y, direction.X);
        var reachOf = Vector2.Abs(across) * 0.5f;

        Span<int> open = stackalloc int[128];
        int left = 0;
        open[left++] = root;
        while (left > 0)
        {
            ref readonly var node = ref nodes[open[--left]];
            if (!node.Bounds.Overlaps(way))
                continue;
            if (MathF.Abs(Vector2.Dot(across, node.Bounds.Centre - from)) > Vector2.Dot(reachOf, node.Bounds.Size) + radius)
                continue;
            if (node.Outline != null)
            {
                into.Add(node.Outline);
            }
            else
            {
                open[left++] = node.Left;
                open[left++] = node.Right;
            }
        }
    }

    #endregion

    #region Building

    private void Insert(int leaf)
    {
        if (root == None)
        {
            root = leaf;
            nodes[leaf].Parent = None;
            return;
        }

        // Down to where the boxes grow least.
        var bounds = nodes[leaf].Bounds;
        int at = root;
        while (nodes[at].Outline == null)
        {
            ref readonly var node = ref nodes[at];
            float together = Girth(node.Bounds.With(bounds));
            float here = 2f * together;
            float below = 2f * (together - Girth(node.Bounds));
            float left = below + Growth(node.Left, bounds);
            float right = below + Growth(node.Right, bounds);
            if (here < left && here < right)
                break;
            at = left < right ? node.Left : node.Right;
        }

        int parent = NewNode();
        int above = nodes[at].Parent;
        nodes[parent] = new Node { Parent = above, Left = at, Right = leaf };
        nodes[at].Parent = nodes[leaf].Parent = parent;
        Replace(above, at, parent);
        Renew(parent);
    }

    private void TakeOut(int leaf)
    {
        int parent = nodes[leaf].Parent;
        if (parent == None)
        {
            root = None;
            return;
        }

        int sibling = nodes[parent].Left == leaf ? nodes[parent].Right : nodes[parent].Left;
        int above = nodes[parent].Parent;
        nodes[sibling].Parent = above;
        Replace(above, parent, sibling);
        Free(parent);
        Renew(above);
    }

    /// <summary>Works out boxes, layers and heights again from a node up to the root, and lifts what hangs too deep.</summary>
    private void Renew(int at)
    {
        while (at != None)
        {
            int lean = nodes[nodes[at].Right].Height - nodes[nodes[at].Left].Height;
            if (lean is > 1 or < -1)
                at = Lift(lean > 0 ? nodes[at].Right : nodes[at].Left);
            Sum(at);
            at = nodes[at].Parent;
        }
    }

    /// <summary>Puts a node in the place of its parent, which takes over the shallower of its children.</summary>
    private int Lift(int up)
    {
        int down = nodes[up].Parent;
        int above = nodes[down].Parent;
        var (kept, given) = (nodes[up].Left, nodes[up].Right);
        if (nodes[kept].Height < nodes[given].Height)
            (kept, given) = (given, kept);

        if (nodes[down].Left == up)
            nodes[down].Left = given;
        else
            nodes[down].Right = given;
        nodes[given].Parent = down;
        nodes[up].Left = kept;
        nodes[up].Right = down;
        nodes[down].Parent = up;
        nodes[up].Parent = above;
        Replace(above, down, up);
        Sum(down);
        return up;
    }

    private void Sum(int at)
    {
        ref var node = ref nodes[at];
        ref readonly var left = ref nodes[node.Left];
        ref readonly var right = ref nodes[node.Right];
        node.Bounds = left.Bounds.With(right.Bounds);
        node.Height = 1 + Math.Max(left.Height, right.Height);
    }

    private void Replace(int parent, int child, int by)
    {
        if (parent == None)
            root = by;
        else if (nodes[parent].Left == child)
            nodes[parent].Left = by;
        else
            nodes[parent].Right = by;
    }

    private float Growth(int at, in Box bounds)
    {
        float together = Girth(nodes[at].Bounds.With(bounds));
        return nodes[at].Outline != null ? together : together - Girth(nodes[at].Bounds);
    }

    private static float Girth(in Box box) => box.Width + box.Height;

    private int NewNode()
    {
        if (free != None)
        {
            int next = free;
            free = nodes[next].Parent;
            return next;
        }

        if (used == nodes.Length)
            Array.Resize(ref nodes, used * 2);
        return used++;
    }

    private void Free(int node)
    {
        nodes[node] = new Node { Parent = free };
        free = node;
    }

    #endregion
}
