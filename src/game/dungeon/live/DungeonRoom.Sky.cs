using System.Runtime.CompilerServices;

namespace Cindervale;

// Some rooms have lost their wall, or never had one: there one sees far, also above the rock that encloses them.
public sealed partial class DungeonRoom
{
    private float[] crests = []; // of each column, its highest cell that belongs to the room
    private int columnsWithCrest; // none where there is a wall
    private float firstCrest;
    private Backdrop sky = null!;

    /// <summary>Nothing hangs behind those who fight there.</summary>
    internal bool IsUnderSky => scenery is { Vista: not null };

    /// <summary>Of what lies behind those who fight: the wall, or the land in the distance.</summary>
    internal Color ColourBehind => IsUnderSky && journey.Vista is { } vista ? vista.Dusk : scenery is { Air: var air } ? air : Widgets.Night;

    private void MakeSky() => sky = new SceneObject("Sky", Object, active: false).Add(new Backdrop { SortingLayer = SortingLayers.Wall, SortingOrder = -1 });

    private void ShowSky()
    {
        FindCrests();
        sky.Object.Active = IsUnderSky;
        if (journey.Vista is not { } vista)
            return;
        var (min, max) = FindOutermostCells();
        sky.Area = new Box((min - new Vector2(Beyond)) * Scale, (max + new Vector2(Beyond)) * Scale);
        vista.Show(sky);
    }

    /// <summary>Also under the sky, the ways in and out lead through rock.</summary>
    private bool HasWall(Vector2 cell) => !IsUnderSky || waysOut.ContainsKey(cell) || passage.Contains(cell);

    private void FindCrests()
    {
        columnsWithCrest = 0;
        if (!IsUnderSky)
            return;
        var (min, max) = FindOutermostCells();
        (firstCrest, columnsWithCrest) = (min.X - 1f, (int)(max.X - min.X) + 3);
        if (crests.Length < columnsWithCrest)
            crests = new float[columnsWithCrest];
        Array.Fill(crests, float.NegativeInfinity);
        foreach (var block in blockVectors)
        {
            ref float crest = ref crests[(int)(block.X - firstCrest)];
            crest = MathF.Max(crest, block.Y);
        }
    }

    /// <summary>Beyond the rock, where nobody gets, the sky goes on. Beside the room, the land is as high as its end.</summary>
    private bool IsOutside(Vector2 cell) =>
        columnsWithCrest > 0 && cell.Y > crests[Math.Clamp((int)(cell.X - firstCrest), 0, columnsWithCrest - 1)];

    private bool IsAir(Vector2 cell) => IsOpen(cell) || IsOutside(cell);

    /// <summary>Towards the sky, too, the rock ends in hewn blocks.</summary>
    [MethodImpl(FastFromTheStart)]
    private void HewCrests()
    {
        if (columnsWithCrest == 0)
            return;
        for (int i = 0; i < depthColumns * depthRows; i++)
        {
            var cell = firstDepth + new Vector2(i % depthColumns, i / depthColumns);
            if (IsFree(cell) && !IsOutside(cell) && (IsOutside(cell + north) || IsOutside(cell + east) || IsOutside(cell + west)))
                PlaceLoose(cell);
        }
    }
}
