namespace Cindervale;

// Behind its first blocks, the rock is one calm mass that grows dark evenly, so that nothing shines but the way.
public sealed partial class DungeonRoom
{
    private const int DeepestCells = 8; // from the room; beyond, it gets no darker
    private const float LitCells = 0.6f; // the mass that is seen first is as light as the blocks before it
    private const float HalfDark = 3.2f; // cells further in, half of the light is gone
    private const float PartOfRock = 0.16f; // even in the dark, its colour is felt
    private const float MassSize = 4f; // cells that a picture of the mass covers, each way

    private float[] depths = []; // in cells, at the lower left corner of each cell, row by row
    private int depthColumns, depthRows;
    private Vector2 firstDepth;
    private Picture massPicture = null!;
    private TileField mass = null!;
    private ShadeField shade = null!;

    private void MakeMass()
    {
        var place = new SceneObject("Mass", shape, active: false);
        mass = place.Add(new TileField
        {
            SortingLayer = SortingLayers.Block,
            SortingOrder = -2,
            TileSize = MassSize * Scale,
            OnlyInsideMasks = true,
            TileAt = _ => (massPicture, scenery.Tint),
        });
        shade = place.Add(new ShadeField
        {
            SortingLayer = SortingLayers.Block,
            SortingOrder = 5, // over blocks, under the light of torches
            TileSize = Scale,
            DensityAt = DensityAt,
        });
    }

    private void DrawMass()
    {
        massPicture = Scenery.GetGrey(scenery.Mass.Picture);
        shade.Color = Color.Blend(Widgets.Night, scenery.Deep, PartOfRock);
        mass.Object.Active = true;
        MeasureDepths();
        Bury();
        MaskRock();
    }

    private float DensityAt(Vector2 corner)
    {
        float depth = MathF.Max(0f, DepthAt(corner) - LitCells);
        return depth / (depth + HalfDark);
    }

    /// <summary>How far the room is away from the lower left corner of a cell.</summary>
    private float DepthAt(Vector2 corner)
    {
        var (x, y) = ((int)(corner.X - firstDepth.X), (int)(corner.Y - firstDepth.Y));
        return x >= 0 && y >= 0 && x < depthColumns && y < depthRows ? depths[y * depthColumns + x] : DeepestCells;
    }

    /// <summary>Spreads from the open cells over everything around them: once to the upper right, and once back.</summary>
    private void MeasureDepths()
    {
        var (min, max) = FindOutermostCells();
        firstDepth = min - new Vector2(DeepestCells);
        (depthColumns, depthRows) = ((int)(max.X - min.X) + 2 * DeepestCells + 2, (int)(max.Y - min.Y) + 2 * DeepestCells + 2);
        if (depths.Length < depthColumns * depthRows)
            depths = new float[depthColumns * depthRows];
        Array.Fill(depths, DeepestCells);
        foreach (var cell in finalWallVectors)
        {
            int corner = (int)(cell.Y - firstDepth.Y) * depthColumns + (int)(cell.X - firstDepth.X);
            foreach (int at in (ReadOnlySpan<int>)[corner, corner + 1, corner + depthColumns, corner + depthColumns + 1])
                Reach(at, waysOut.GetValueOrDefault(cell));
        }

        for (int at = depthColumns + 1; at < depthColumns * depthRows; at++)
            ReachFrom(at, -1, -depthColumns);
        for (int at = depthColumns * (depthRows - 1) - 2; at >= 0; at--)
            ReachFrom(at, 1, depthColumns);

        void Reach(int at, float depth) => depths[at] = MathF.Min(depths[at], depth);

        void ReachFrom(int at, int column, int row)
        {
            const float Diagonal = 1.4f;
            Reach(at, MathF.Min(depths[at + column], depths[at + row]) + 1f);
            Reach(at, MathF.Min(depths[at + row - 1], depths[at + row + 1]) + Diagonal);
        }
    }
}
