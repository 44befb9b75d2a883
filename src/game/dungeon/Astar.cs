using System.Runtime.CompilerServices;
using System.Threading;

namespace Cindervale;

/// <summary>Finds ways through the open cells of a room, on another thread: for those who can go on in the air good ones, for whoever walks and leaps the shortest.</summary>
public static partial class Astar
{
    /// <summary>An open cell and those that can be reached from it in one step.</summary>
    public sealed class Node(Vector2 vector, int index)
    {
        public readonly Vector2 vector = vector;
        public readonly List<Node> adjacentNodes = [];
        internal readonly int index = index;
        internal bool hurts, isFloor;
        internal int floorToWest, floorToEast; // cells of it in a row, with its own
        internal bool hasAir; // it lies in a stage
        internal Node? mouth; // the nearest floor of a stage, if one is near
        internal int toMouth; // steps
    }

    /// <summary>All open cells of a room. Never changes, so that any number of searches can read it.</summary>
    public sealed partial class Grid
    {
        // Clockwise from north. A step across a corner needs both cells beside it: nobody squeezes past a block.
        private static readonly (int X, int Y)[] steps = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

        private static readonly int[] besides = [0, -1, 1];

        internal const int LongestWay = 10000; // cells

        private readonly List<Node> nodes = [];

        // Row by row, with null for rock: asked thousands of times a frame.
        private readonly Node?[] cells;
        private readonly int west, south, width, height;

        private int jobsInProgress;

        /// <summary>Degrees by which the room leans; its cells lean with it.</summary>
        public float TiltedAngle { get; init; }

        /// <param name="openCells">All others are rock.</param>
        /// <param name="cellsThatHurt">Ways lead through them only if there is no other.</param>
        [MethodImpl(DungeonRoom.FastFromTheStart)]
        public Grid(IEnumerable<Vector2> openCells, IEnumerable<Vector2>? cellsThatHurt = null)
        {
            Vector2[] open = [.. openCells];
            if (open.Length > 0)
            {
                var (corner, last) = (open.Aggregate(Vector2.Min), open.Aggregate(Vector2.Max));
                (west, south) = ((int)corner.X, (int)corner.Y);
                (width, height) = ((int)last.X - west + 1, (int)last.Y - south + 1);
            }

            cells = new Node?[width * height];
            foreach (var cell in open)
            {
                ref var place = ref cells[IndexOf(cell)];
                if (place != null)
                    continue; // named twice
                place = new Node(cell, nodes.Count);
                nodes.Add(place);
            }

            foreach (var cell in cellsThatHurt ?? [])
            {
                if (GetNode(cell) is { } node)
                    node.hurts = true;
            }

            foreach (var node in nodes)
            {
                node.isFloor = GetNode(node.vector.PlusY(-1f)) == null;
                foreach (var (x, y) in steps)
                {
                    if (GetNode(node.vector + new Vector2(x, y)) is { } neighbour && GetNode(node.vector.PlusX(x)) != null
                        && GetNode(node.vector.PlusY(y)) != null)
                    {
                        node.adjacentNodes.Add(neighbour);
                    }
                }
            }

            for (int i = 0; i < cells.Length; i++)
            {
                if (cells[i] is { isFloor: true } node)
                    node.floorToWest = 1 + (i % width > 0 && cells[i - 1] is { } next ? next.floorToWest : 0);
            }

            for (int i = cells.Length - 1; i >= 0; i--)
            {
                if (cells[i] is { isFloor: true } node)
                    node.floorToEast = 1 + ((i + 1) % width > 0 && cells[i + 1] is { } next ? next.floorToEast : 0);
            }

            FindStages();
        }

        public IReadOnlyList<Node> Nodes => nodes;

        /// <summary>Searches that have started and not ended; a new room waits for them.</summary>
        public int JobsInProgress => Volatile.Read(ref jobsInProgress);

        public Vector2 GetCellAt(Vector2 worldPosition) => Game.GetClosestVectorToPosition(RoomTilt.TiltAboutRoom(worldPosition, -TiltedAngle));

        /// <summary>Null for rock.</summary>
        public Node? GetNode(Vector2 cell) => IndexOf(cell) is var index and >= 0 ? cells[index] : null;

        /// <summary>-1 far outside.</summary>
        private int IndexOf(Vector2 cell)
        {
            int x = (int)cell.X - west, y = (int)cell.Y - south;
            return (uint)x < (uint)width && (uint)y < (uint)height ? y * width + x : -1;
        }

        public Vector2 GetWorldPosition(Node node) => RoomTilt.TiltAboutRoom(node.vector * DungeonRoom.Scale, TiltedAngle);

        /// <summary>Somebody can stand there.</summary>
        public bool IsFloor(Vector2 cell) => GetNode(cell) is { isFloor: true };

        /// <summary>The floor on which somebody in that cell stands, perhaps with one foot, or will come down.</summary>
        internal Node? FindFooting(Vector2 cell)
        {
            foreach (int x in besides)
            {
                if (GetNode(cell.PlusX(x)) is { isFloor: true } node)
                    return node;
            }

            while (GetNode(cell) != null && !IsFloor(cell))
                cell.Y--;
            return GetNode(cell);
        }

        /// <summary>One cell high, and too long to jump past somebody.</summary>
        public bool IsPassage(Vector2 cell)
        {
            const int Shortest = 3; // cells
            int length = IsLow(cell) ? 1 : 0;
            for (int side = -1; side <= 1 && length > 0; side += 2)
            {
                for (int x = 1; x < Shortest && IsLow(cell.PlusX(x * side)); x++)
                    length++;
            }

            return length >= Shortest;

            bool IsLow(Vector2 place) => IsFloor(place) && GetNode(place.PlusY(1f)) == null;
        }

        /// <summary>Two cells wide and two deep at most: whoever is large fills it, and reaches into it from its brink.</summary>
        public bool IsPit(Vector2 cell)
        {
            const int Most = 2; // cells
            for (int up = 0; up <= Most && GetNode(cell.PlusY(up)) != null; up++)
            {
                if (IsWiderThan(Most, cell.PlusY(up)))
                    return up > 0;
            }

            return false;
        }

        /// <summary>The inner end of what is two cells high at most: whoever is large stands in the rock there.</summary>
        public bool IsNiche(Vector2 cell) => IsFloor(cell) && (GetNode(cell.PlusY(1f)) == null || GetNode(cell.PlusY(2f)) == null)
            && (GetNode(cell.PlusX(-1f)) == null || GetNode(cell.PlusX(1f)) == null);

        private bool IsWiderThan(int cells, Vector2 cell)
        {
            int width = 1;
            for (int side = -1; side <= 1; side += 2)
            {
                for (int x = 1; width <= cells && GetNode(cell.PlusX(x * side)) != null; x++)
                    width++;
            }

            return width > cells;
        }

        public static int GetManhattanScore(Vector2 a, Vector2 b) => (int)(MathF.Abs(a.X - b.X) + MathF.Abs(a.Y - b.Y));

        internal void OnJobStarted() => Interlocked.Increment(ref jobsInProgress);
        internal void OnJobFinished() => Interlocked.Decrement(ref jobsInProgress);
    }

    /// <summary>What a search notes on its way: one pad for each thread, not for each of seventy foes.</summary>
    private sealed class Notes
    {
        [ThreadStatic] private static Notes? ofThread;

        public readonly PriorityQueue<Node, (int Score, int Newest)> frontier = new();
        public Node?[] cameFrom = [];
        public int[] costs = [];
        public bool[] isTaken = [];

        /// <summary>Empty, and with room for so many cells.</summary>
        public static Notes Take(int cells, List<Node> taken)
        {
            var notes = ofThread ??= new Notes();
            notes.frontier.Clear();
            notes.frontier.EnsureCapacity(cells);
            if (notes.costs.Length < cells)
                (notes.costs, notes.cameFrom, notes.isTaken) = (new int[cells], new Node?[cells], new bool[cells]);
            Array.Clear(notes.isTaken);
            foreach (var node in taken)
                notes.isTaken[node.index] = true;
            return notes;
        }
    }

    /// <summary>One search at a time; started again for the next one.</summary>
    public sealed class Job_GetBestPath : ThreadedJob
    {
        /// <summary>From the start to the goal, both included. Empty if there is no way. Only read it after the job is done.</summary>
        public readonly List<Node> bestPath = new(RoomForCells);

        /// <summary>Where others leave no room: ways lead through there only if there is no other. Only change it between two searches.</summary>
        public readonly List<Node> taken = new(2 * RoomForCells);

        /// <summary>From floor to floor: a leap that something barred. Likewise.</summary>
        public (Vector2 From, Vector2 To)? barred;

        /// <summary>Whoever walks can take it: from floor to floor, by steps and leaps.</summary>
        public bool IsOnFoot { get; private set; }

        private const int RoomForCells = 80; // as many as a long way has, or a full room foes: in a fight, no list grows

        // Cells.
        private const int HighestLeap = 4, WidestLeap = 3, WidestLowLeap = 2, DeepestLeap = 5;

        private const int CostOfLeap = 2; // cells

        private PriorityQueue<Node, (int Score, int Newest)> frontier = null!;
        private Node?[] cameFrom = [];
        private int[] costs = [];
        private bool[] isTaken = [];
        private bool walks;
        private Grid grid = null!;
        private Vector2 vector_start, vector_end;

        /// <param name="newGrid">The room.</param>
        /// <param name="start">A cell.</param>
        /// <param name="end">Another one.</param>
        /// <param name="isWaiting">True from now on.</param>
        /// <param name="onFoot">If there is such a way.</param>
        public void StartJob_GetBestPath(Grid newGrid, Vector2 start, Vector2 end, out bool isWaiting, bool onFoot = false)
        {
            (grid, vector_start, vector_end, walks) = (newGrid, start, end, onFoot);
            isWaiting = true;
            StartJob();
        }

        public Vector2 GetNodeWorldPosition(int index) => grid.GetWorldPosition(bestPath[index]);

        protected override void OnJobStarted() => grid.OnJobStarted();

        protected override void ThreadFunction()
        {
            try
            {
                IsOnFoot = walks && FindWayOnFoot();
                if (!IsOnFoot)
                    FindPath();
            }
            finally
            {
                grid.OnJobFinished(); // whatever happens: a new room would wait for ever
            }
        }

        private void TakeNotes()
        {
            bestPath.Clear();
            var notes = Notes.Take(grid.Nodes.Count, taken);
            (frontier, cameFrom, costs, isTaken) = (notes.frontier, notes.cameFrom, notes.costs, notes.isTaken);
        }

        private void FindPath()
        {
            TakeNotes();
            if (grid.GetNode(vector_start) is not { } start || grid.GetNode(vector_end) is not { } goal)
                return;
            Array.Clear(cameFrom);
            cameFrom[start.index] = start;

            // Always on from the cell that lies nearest to the goal; of equals, from the one that was found last.
            int found = 0;
            frontier.Enqueue(start, (0, 0));
            while (frontier.TryDequeue(out var current, out _) && current != goal)
            {
                foreach (var next in current.adjacentNodes)
                {
                    if (cameFrom[next.index] != null)
                        continue;
                    cameFrom[next.index] = current;
                    frontier.Enqueue(next, (Grid.GetManhattanScore(next.vector, vector_end) + CostOf(next), --found));
                }
            }

            if (cameFrom[goal.index] == null)
                return;
            for (var node = goal; node != start; node = cameFrom[node.index]!)
                bestPath.Add(node);
            bestPath.Add(start);
            bestPath.Reverse();
        }

        private bool FindWayOnFoot()
        {
            TakeNotes();
            if (grid.FindFooting(vector_start) is not { } start || grid.FindFooting(vector_end) is not { } goal)
                return false;
            Array.Fill(costs, int.MaxValue);
            costs[start.index] = 0;
            frontier.Enqueue(start, (0, 0));
            while (frontier.TryDequeue(out var floor, out var order) && floor != goal)
            {
                if (order.Score > costs[floor.index])
                    continue;
                for (int side = -1; side <= 1; side += 2)
                {
                    LeapFrom(floor, side);
                    if (FindLedgeAbove(floor.vector, side) is { } ledge)
                        Reach(ledge, floor, (int)(ledge.vector.Y - floor.vector.Y) + 2 * CostOfLeap + CostOf(ledge));
                }
            }

            if (costs[goal.index] == int.MaxValue)
                return false;
            for (var floor = goal; floor != start; floor = cameFrom[floor.index]!)
                AddLeapBackwards(cameFrom[floor.index]!.vector, floor.vector);
            bestPath.Add(start);
            bestPath.Reverse();
            return true;
        }

        /// <summary>Straight up, across, and down to the first floor.</summary>
        private void LeapFrom(Node floor, int side)
        {
            int danger = 0;
            for (int up = 0; up <= HighestLeap && grid.GetNode(floor.vector.PlusY(up)) is { } above; up++)
            {
                danger += CostOf(above);
                int dangerAcross = danger;
                bool isHigh = up > 0 || grid.GetNode(above.vector.PlusY(1f)) != null;
                for (int across = 1; across <= (isHigh ? WidestLeap : WidestLowLeap) && grid.GetNode(above.vector.PlusX(side * across)) is { } next; across++)
                {
                    isHigh &= up > 0 || grid.GetNode(next.vector.PlusY(1f)) != null;
                    dangerAcross += CostOf(next);
                    int down = 0;
                    while (!next.isFloor && up == 0 && (across == 1 || down < DeepestLeap) && grid.GetNode(next.vector.PlusY(-1f)) is { } below)
                        (next, down) = (below, down + 1);
                    if (next.isFloor)
                        Reach(next, floor, across + up + down + (up > 0 || across > 1 ? CostOfLeap : 0) + dangerAcross + (down > 0 ? CostOf(next) : 0));
                    if (down == 0 && next.isFloor)
                        break; // from there it goes on
                }
            }
        }

        /// <summary>Right above it, but the way up there leads around its edge.</summary>
        private Node? FindLedgeAbove(Vector2 floor, int side)
        {
            for (int up = 0; up <= HighestLeap && grid.GetNode(floor + new Vector2(side, up)) != null; up++)
            {
                if (up > 0 && grid.GetNode(floor.PlusY(up)) is { isFloor: true } ledge)
                    return ledge;
            }

            return null;
        }

        private int CostOf(Node node) => node.hurts || isTaken[node.index] ? Grid.LongestWay : 0;

        private void Reach(Node next, Node from, int cost)
        {
            cost += costs[from.index] + (barred is { } leap && leap.From == from.vector && leap.To == next.vector ? Grid.LongestWay : 0);
            if (cost >= costs[next.index])
                return;
            (costs[next.index], cameFrom[next.index]) = (cost, from);
            frontier.Enqueue(next, (cost, 0));
        }

        private void AddLeapBackwards(Vector2 from, Vector2 to)
        {
            if (from.X == to.X)
            {
                bestPath.Add(grid.GetNode(to)!);
                for (to.X += FindLedgeAbove(from, 1)?.vector == to ? 1f : -1f; to.Y >= from.Y; to.Y--)
                    bestPath.Add(grid.GetNode(to)!);
                return;
            }

            float top = MathF.Max(from.Y, to.Y), side = MathF.Sign(from.X - to.X);
            for (; to.Y < top; to.Y++)
                bestPath.Add(grid.GetNode(to)!);
            for (; to.X != from.X; to.X += side)
                bestPath.Add(grid.GetNode(to)!);
            for (; to.Y > from.Y; to.Y--)
                bestPath.Add(grid.GetNode(to)!);
        }
    }
}

public sealed partial class DungeonRoom
{
    /// <summary>Where paths are found; null until the room stands.</summary>
    public Astar.Grid? astarGrid;

    /// <summary>Whoever is there stands in one, or would come down in it.</summary>
    internal bool IsOverPit(Vector2 place)
    {
        if (astarGrid is not { } grid)
            return false;
        var cell = grid.GetCellAt(place);
        while (grid.GetNode(cell) is { isFloor: false })
            cell.Y--;
        return grid.IsPit(cell);
    }

    private IEnumerable<Vector2> CellsWithSpikes(float tiltedAngle)
    {
        foreach (var trap in traps)
        {
            if (trap.Exists() && trap.points != null)
                yield return Game.GetClosestVectorToPosition(RoomTilt.TiltAboutRoom(trap.Object.Position, -tiltedAngle));
        }
    }
}
