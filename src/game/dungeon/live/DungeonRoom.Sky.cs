namespace Cindervale;

// Some rooms have lost their wall, or never had one: there one sees far, also above the rock that encloses them.
public sealed partial class DungeonRoom
{
    private readonly Dictionary<float, float> crests = []; // of each column, its highest cell that belongs to the room
    private float firstCrest, lastCrest;
    private Backdrop sky = null!;

    /// <summary>Nothing hangs behind those who fight there.</summary>
    internal bool IsUnderSky => scenery is { Vista: not null };

    private void MakeSky() => sky = new SceneObject("Sky", Object, active: false).Add(new Backdrop { SortingLayer = SortingLayers.Wall, SortingOrder = -1 });

    private void ShowSky()
    {
        FindCrests();
        sky.Object.Active = IsUnderSky;
        if (scenery.Vista is not { } vista)
            return;
        var (min, max) = FindOutermostCells();
        sky.Area = new Box((min - new Vector2(Beyond)) * Scale, (max + new Vector2(Beyond)) * Scale);
        vista.Show(sky);
    }

    /// <summary>Also under the sky, the ways in and out lead through rock.</summary>
    private bool HasWall(Vector2 cell) => !IsUnderSky || waysOut.ContainsKey(cell) || passage.Contains(cell);

    private void FindCrests()
    {
        crests.Clear();
        if (!IsUnderSky)
            return;
        var (min, max) = FindOutermostCells();
        (firstCrest, lastCrest) = (min.X - 1f, max.X + 1f);
        foreach (var block in blockVectors)
            crests[block.X] = MathF.Max(block.Y, crests.GetValueOrDefault(block.X, float.NegativeInfinity));
    }

    /// <summary>Beyond the rock, where nobody gets, the sky goes on. Beside the room, the land is as high as its end.</summary>
    private bool IsOutside(Vector2 cell) => crests.Count > 0 && cell.Y > crests[Math.Clamp(cell.X, firstCrest, lastCrest)];

    private bool IsAir(Vector2 cell) => IsOpen(cell) || IsOutside(cell);

    /// <summary>Towards the sky, too, the rock ends in hewn blocks.</summary>
    private void HewCrests()
    {
        if (crests.Count == 0)
            return;
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            var cell = firstDepth + new Vector2(i % depthColumns, i / depthColumns);
            if (IsFree(cell) && !IsOutside(cell) && (IsOutside(cell + north) || IsOutside(cell + east) || IsOutside(cell + west)))
                PlaceLoose(cell);
        }
    }
}
