using System.Threading;

namespace Cindervale;

/// <summary>Finds ways through the open cells of a room, on another thread. The ways are good, not always the shortest.</summary>
public static class Astar
{
    /// <summary>An open cell and those that can be reached from it in one step.</summary>
    public sealed class Node(Vector2 vector, int index)
    {
        public readonly Vector2 vector = vector;
        public readonly List<Node> adjacentNodes = [];
        internal readonly int index = index;
    }

    /// <summary>All open cells of a room. Never changes, so that any number of searches can read it.</summary>
    public sealed class Grid
    {
        // Clockwise from north. A step across a corner needs both cells beside it: nobody squeezes past a block.
        private static readonly (int X, int Y)[] steps = [(0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1), (-1, 0), (-1, 1)];

        private readonly List<Node> nodes = [];
        private readonly Dictionary<Vector2, Node> dictionary_vectors_nodes = [];
        private int jobsInProgress;

        /// <summary>Degrees by which the room leans; its cells lean with it.</summary>
        public float TiltedAngle { get; init; }

        public Grid(IEnumerable<Vector2> openCells)
        {
            foreach (var cell in openCells)
            {
                if (dictionary_vectors_nodes.TryAdd(cell, new Node(cell, nodes.Count)))
                    nodes.Add(dictionary_vectors_nodes[cell]);
            }

            foreach (var node in nodes)
            {
                foreach (var (x, y) in steps)
                {
                    if (GetNode(node.vector + new Vector2(x, y)) is { } neighbour && GetNode(node.vector.PlusX(x)) != null
                        && GetNode(node.vector.PlusY(y)) != null)
                    {
                        node.adjacentNodes.Add(neighbour);
                    }
                }
            }
        }

        public IReadOnlyList<Node> Nodes => nodes;

        /// <summary>Searches that have started and not ended; a new room waits for them.</summary>
        public int JobsInProgress => Volatile.Read(ref jobsInProgress);

        public Vector2 GetCellAt(Vector2 worldPosition) => Game.GetClosestVectorToPosition(RoomTilt.TiltAboutRoom(worldPosition, -TiltedAngle));

        /// <summary>Null for rock.</summary>
        public Node? GetNode(Vector2 cell) => dictionary_vectors_nodes.GetValueOrDefault(cell);

        public static int GetManhattanScore(Vector2 a, Vector2 b) => (int)(MathF.Abs(a.X - b.X) + MathF.Abs(a.Y - b.Y));

        internal void OnJobStarted() => Interlocked.Increment(ref jobsInProgress);
        internal void OnJobFinished() => Interlocked.Decrement(ref jobsInProgress);
    }

    /// <summary>One search at a time; started again for the next one. It keeps its lists.</summary>
    public sealed class Job_GetBestPath : ThreadedJob
    {
        /// <summary>From the start to the goal, both included. Empty if there is no way. Only read it after the job is done.</summary>
        public readonly List<Node> bestPath = [];

        private readonly PriorityQueue<Node, (int Score, int Newest)> frontier = new();
        private Node?[] cameFrom = [];
        private Grid grid = null!;
        private Vector2 vector_start, vector_end;

        /// <param name="newGrid">The room.</param>
        /// <param name="start">A cell.</param>
        /// <param name="end">Another one.</param>
        /// <param name="isWaiting">True from now on.</param>
        public void StartJob_GetBestPath(Grid newGrid, Vector2 start, Vector2 end, out bool isWaiting)
        {
            (grid, vector_start, vector_end) = (newGrid, start, end);
            isWaiting = true;
            StartJob();
        }

        public Vector2 GetNodeWorldPosition(int index) => RoomTilt.TiltAboutRoom(bestPath[index].vector * DungeonRoom.Scale, grid.TiltedAngle);

        protected override void OnJobStarted() => grid.OnJobStarted();

        protected override void ThreadFunction()
        {
            try
            {
                FindPath();
            }
            finally
            {
                grid.OnJobFinished(); // whatever happens: a new room would wait for ever
            }
        }

        private void FindPath()
        {
            bestPath.Clear();
            frontier.Clear();
            if (grid.GetNode(vector_start) is not { } start || grid.GetNode(vector_end) is not { } goal)
                return;
            if (cameFrom.Length < grid.Nodes.Count)
                cameFrom = new Node?[grid.Nodes.Count];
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
                    frontier.Enqueue(next, (Grid.GetManhattanScore(next.vector, vector_end), --found));
                }
            }

            if (cameFrom[goal.index] == null)
                return;
            for (var node = goal; node != start; node = cameFrom[node.index]!)
                bestPath.Add(node);
            bestPath.Add(start);
            bestPath.Reverse();
        }
    }
}

public sealed partial class DungeonRoom
{
    /// <summary>Where paths are found; null until the room stands.</summary>
    public Astar.Grid? astarGrid;
}
