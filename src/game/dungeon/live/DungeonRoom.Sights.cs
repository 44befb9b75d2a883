using System.Runtime.CompilerServices;

namespace Cindervale;

// Beside what stands over the gate, each room has large things of its own: whoever gets there shall remember the place.
public sealed partial class DungeonRoom
{
    private const int FewestWhoSeeSight = 5; // open cells; for fewer, none is built
    private const float DepthOfCarving = 0.09f;
    private const float AlphaOfSights = 0.7f; // stone shines through, or a dark part would look like a door and a row of bars like stairs
    private const float DeepestSight = 1.6f; // cells between it and the way

    private static readonly float[] sizesOfSights = [1.3f, 1f, 0.8f];
    private static readonly Color shadowOfSights = Widgets.Night.WithAlpha(0.35f);

    private static readonly Box everywhere = Box.Around(default, new Vector2(float.PositiveInfinity));

    private readonly HashSet<Vector2> cellsWithSight = []; // from which something large is seen
    private readonly CellCounter cellsWithout = new(); // open ones
    private readonly List<Picture> sightsLeft = [];
    private RoomPieces sights = null!, sightsOnWalls = null!;

    private void MakeSights()
    {
        sights = new RoomPieces(new SceneObject("Sights", shape), SortingLayers.Block, -1);
        sightsOnWalls = new RoomPieces(new SceneObject("SightsOnWalls", shape), SortingLayers.Wall, 2);
    }

    /// <summary>In the rock beside the way: one in the first picture, and each other one where most of the way has nothing large yet.</summary>
    private void PlaceSights()
    {
        sights.Begin();
        sightsLeft.Clear();
        cellsWithSight.Clear();
        CountCellsWithout();
        paintings.Clear();
        windows.Clear();
        if (journey.Mural != null)
        {
            foreach (string sight in journey.Sights)
                sightsLeft.Add(Scenery.GetCarving(sight));
        }

        PlaceSightsInRock(1, FindFirstView());
        PlaceSightsInRock(sightsLeft.Count, everywhere);
        sights.End();
    }

    private void PlaceSightsInRock(int most, Box within)
    {
        for (int i = 0; i < sightsLeft.Count && most > 0;)
        {
            if (PlaceSight(sightsLeft[i], sights, within) is { } area)
            {
                NoteBuried(area, sightsLeft[i]);
                sightsLeft.RemoveAt(i);
                most--;
            }
            else
            {
                i++;
            }
        }
    }

    /// <summary>What is seen beside the displays when the party comes in.</summary>
    private Box FindFirstView()
    {
        var middle = FindEntrance();
        return new Box(middle - new Vector2(5.5f, 4.4f), middle + new Vector2(4.7f, 3.4f));
    }

    /// <summary>What is left, faint, for somebody fights before it.</summary>
    private void PlaceSightsOnWalls()
    {
        sightsOnWalls.Begin();
        foreach (var sill in windows)
            NoteSight(Box.Around(sill.PlusY(1f), new Vector2(3f)));
        foreach (var picture in sightsLeft)
        {
            if (PlaceSight(picture, sightsOnWalls, everywhere) is { } area)
                paintings.Add(area);
        }

        sightsOnWalls.End();
    }

    /// <returns>Its cells; null if there is no room for it.</returns>
    private Box? PlaceSight(Picture picture, RoomPieces where, Box within)
    {
        foreach (float scale in sizesOfSights)
        {
            var size = picture.WorldSize / Scale * scale;
            if ((where == sights ? FindRockForSight(size, within) : FindWallForSight(size)) is not { } area)
                continue;
            NoteSight(area);
            var at = area.Centre * Scale - picture.Frame.Centre / 100f * scale;
            if (where == sightsOnWalls)
            {
                Place(at, scenery.Fresco);
                return area;
            }

            // Its edge throws a shadow: it belongs to the stone, and is lit as that is.
            Place(at - scenery.From * DepthOfCarving, shadowOfSights).OnlyInsideMasks = true;
            Place(at, scenery.Tint.WithAlpha(AlphaOfSights)).OnlyInsideMasks = true;
            return area;

            Sprite Place(Vector2 at, Color light)
            {
                var sight = where.Place(picture, at);
                sight.Object.LocalScale = new Vector2(scale);
                sight.Tint = light;
                return sight;
            }
        }

        return null;
    }

    [MethodImpl(FastFromTheStart)]
    private Box? FindRockForSight(Vector2 size, Box within)
    {
        float nearest = MathF.Min(size.X, size.Y) * 0.5f, farthest = MathF.Max(size.X, size.Y) * 0.5f + DeepestSight;
        var (most, place) = (within == everywhere ? FewestWhoSeeSight : 0, default(Box?)); // whoever comes in sees the first picture
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            if (depths[i] < nearest || depths[i] > farthest || isNearBuried[i])
                continue;
            var area = Box.Around(firstDepth + new Vector2(i % depthColumns, i / depthColumns), size);
            if (!within.Contains(area.Min) || !within.Contains(area.Max) || !IsAllRock(area) || !IsNothingBuriedIn(area))
                continue;
            int seen = CountWhoSee(area);
            if (seen > most)
                (most, place) = (seen, area);
        }

        return place;
    }

    private bool IsNothingBuriedIn(Box area)
    {
        foreach (var thing in buriedThings)
        {
            if (thing.Area.Overlaps(area))
                return false;
        }

        return true;
    }

    private Box? FindWallForSight(Vector2 size)
    {
        if (IsUnderSky)
            return null;
        var (most, place) = (FewestWhoSeeSight, default(Box?));
        foreach (var cell in finalWallVectors)
        {
            var area = Box.Around(cell, size);
            if (!IsOpenAround(cell, size * 0.5f, 1f) || !IsFreeOfWindows(area) || !IsFreeOfPaintings(area))
                continue;
            int seen = CountWhoSee(area);
            if (seen > most)
                (most, place) = (seen, area);
        }

        return place;
    }

    private bool IsFreeOfPaintings(Box area)
    {
        foreach (var painting in paintings)
        {
            if (painting.Overlaps(area))
                return false;
        }

        return true;
    }

    /// <summary>Cells of the room from which nothing large is seen yet, but this would be.</summary>
    private int CountWhoSee(Box sight)
    {
        var (seers, behindDisplays) = FindSeers(sight);
        return cellsWithout.CountIn(seers) - cellsWithout.CountIn(behindDisplays);
    }

    private void NoteSight(Box sight)
    {
        var (seers, behindDisplays) = FindSeers(sight);
        foreach (var cell in finalWallVectors)
        {
            if (seers.Contains(cell) && !behindDisplays.Contains(cell))
                cellsWithSight.Add(cell);
        }

        CountCellsWithout();
    }

    [MethodImpl(FastFromTheStart)]
    private void CountCellsWithout()
    {
        cellsWithout.Begin(firstDepth, depthColumns, depthRows);
        foreach (var cell in finalWallVectors)
        {
            if (!cellsWithSight.Contains(cell))
                cellsWithout.Note(cell);
        }

        cellsWithout.End();
    }

    /// <summary>Where a hero sees it as a whole, if he is in the middle of the picture; but in its upper left corner lie the displays.</summary>
    private static (Box Seers, Box BehindDisplays) FindSeers(Box sight)
    {
        const float Columns = 6.5f, Rows = 3.5f, ColumnsToDisplays = 2f, RowsToDisplays = 1.5f, Beyond = 0.001f;

        var seers = new Box(sight.Max - new Vector2(Columns, Rows), sight.Min + new Vector2(Columns, Rows));
        var behind = new Box(new Vector2(sight.Min.X + ColumnsToDisplays + Beyond, float.NegativeInfinity), new Vector2(float.PositiveInfinity, sight.Max.Y - RowsToDisplays - Beyond));
        return (seers, seers.Shared(behind));
    }
}
