namespace Cindervale;

// Where a fight has room: a stage is wide and high enough for a hero, for foes on both sides of him, and for their leaps. Corridors, doorways, shafts and what lies under a low ceiling are none.
public static partial class Astar
{
    public sealed partial class Grid
    {
        private const int WidthOfStage = 5, HeightOfStage = 3; // cells, without any rock
        private const int FarthestMouth = 10; // steps

        /// <summary>Nobody fights there if he need not: the floor lies in no stage, but one is near.</summary>
        internal bool IsNarrow(Vector2 cell) => GetNode(cell) is { hasAir: false, mouth: not null };

        /// <summary>Also the cell below: nobody is shut in by a step.</summary>
        private void FindStages()
        {
            foreach (var corner in nodes)
            {
                if (!IsFree(corner.vector))
                    continue;
                for (int x = 0; x < WidthOfStage; x++)
                {
                    for (int y = -1; y < HeightOfStage; y++)
                        GetNode(corner.vector + new Vector2(x, y))?.hasAir = true;
                }
            }

            // From all stages at once, outwards.
            var frontier = new Queue<(Node Node, int Steps)>();
            foreach (var node in nodes)
            {
                if (node is { hasAir: true, isFloor: true, hurts: false })
                {
                    node.mouth = node;
                    frontier.Enqueue((node, 0));
                }
            }

            while (frontier.TryDequeue(out var found))
            {
                foreach (var next in found.Node.adjacentNodes)
                {
                    if (next.mouth != null || found.Steps == FarthestMouth)
                        continue;
                    (next.mouth, next.toMouth) = (found.Node.mouth, found.Steps + 1);
                    frontier.Enqueue((next, found.Steps + 1));
                }
            }
        }

        private bool IsFree(Vector2 corner)
        {
            for (int x = 0; x < WidthOfStage; x++)
            {
                for (int y = 0; y < HeightOfStage; y++)
                {
                    if (GetNode(corner + new Vector2(x, y)) == null)
                        return false;
                }
            }

            return true;
        }
    }
}
