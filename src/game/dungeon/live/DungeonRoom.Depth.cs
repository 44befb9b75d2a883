using System.Runtime.CompilerServices;

namespace Cindervale;

// Behind its first blocks, the rock is one calm mass that grows dark, so that nothing shines but the way.
public sealed partial class DungeonRoom
{
    private const int DeepestCells = 8; // from the room; beyond, it gets no darker
    private const float LitCells = 0.9f; // the mass that is seen first has all of its light
    private const float HalfDark = 0.95f; // cells further in, half of the light is gone; what is carved before that can be read
    private const float Darkest = 0.64f; // of the night, far inside: half of a picture may lie there, and shall still be stone
    private const float PartOfRock = 0.08f; // even in the dark, its colour is felt
    private const float DepthOfSky = 2.45f; // cells; tells it from rock, whose depth is made of steps of 1 and 1.4
    private const float DuskOfSky = 0.5f; // over the room, so that only the sky inside is bright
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
            SortingOrder = -3,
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
        float depth = DepthAt(corner);
        if (depth == DepthOfSky)
            return DuskOfSky;
        depth = MathF.Max(0f, depth - LitCells);
        float density = Darkest * depth * depth / (depth * depth + HalfDark * HalfDark);
        return prospect != null && prospectArea.Contains(corner) ? ShadeOfProspect * density : density;
    }

    /// <summary>How far the room is away from the lower left corner of a cell.</summary>
    private float DepthAt(Vector2 corner)
    {
        var (x, y) = ((int)(corner.X - firstDepth.X), (int)(corner.Y - firstDepth.Y));
        return depths[Math.Clamp(y, 0, depthRows - 1) * depthColumns + Math.Clamp(x, 0, depthColumns - 1)];
    }

    /// <summary>Spreads from the open cells over everything around them: once to the upper right, and once back.</summary>
    [MethodImpl(FastFromTheStart)]
    private void MeasureDepths()
    {
        var (min, max) = FindOutermostCells();
        firstDepth = min - new Vector2(DeepestCells);
        (depthColumns, depthRows) = ((int)(max.X - min.X) + 2 * DeepestCells + 2, (int)(max.Y - min.Y) + 2 * DeepestCells + 2);
        if (depths.Length < depthColumns * depthRows)
            depths = new float[depthColumns * depthRows];
        Array.Fill(depths, DeepestCells);
        foreach (var cell in finalWallVectors)
            Open(cell, waysOut.GetValueOrDefault(cell));
        for (int at = depthColumns + 1; at < depthColumns * depthRows; at++)
            ReachFrom(at, -1, -depthColumns);
        for (int at = depthColumns * (depthRows - 1) - 2; at >= 0; at--)
            ReachFrom(at, 1, depthColumns);
        for (int at = 0; IsUnderSky && at < depthColumns * depthRows; at++)
        {
            if (depths[at] > 0f && IsBesideOutside(firstDepth + new Vector2(at % depthColumns, at / depthColumns)))
                depths[at] = DepthOfSky;
        }

        bool IsBesideOutside(Vector2 corner) => IsOutside(corner) || IsOutside(corner + west) || IsOutside(corner + south) || IsOutside(corner + south + west);

        void Open(Vector2 cell, float depth)
        {
            var (column, row) = ((int)(cell.X - firstDepth.X), (int)(cell.Y - firstDepth.Y));
            int corner = row * depthColumns + column, right = column + 1 < depthColumns ? 1 : 0, upper = row + 1 < depthRows ? depthColumns : 0;
            foreach (int at in (ReadOnlySpan<int>)[corner, corner + right, corner + upper, corner + upper + right])
                Reach(at, depth);
        }

        void Reach(int at, float depth) => depths[at] = MathF.Min(depths[at], depth);

        void ReachFrom(int at, int column, int row)
        {
            const float Diagonal = 1.4f;
            Reach(at, MathF.Min(depths[at + column], depths[at + row]) + 1f);
            Reach(at, MathF.Min(depths[at + row - 1], depths[at + row + 1]) + Diagonal);
        }
    }
}
