/*
 * Furnishes the open cells of a room by letting one kind of decoration after another claim space.
 * Decorate needs finalWallVectors and the room's objects to be ready: it notes which cells are
 * occupied, sorts the open ones by a number drawn from their place, and runs the placing steps
 * over that list. Windows, torches and things take a cell only if it is open, unclaimed and far
 * enough from its like, then enter it in takenCells, so whatever comes earlier wins the space. The
 * scene objects go into decals, through which DestroyDecals removes them again.
 */
namespace Cindervale;

// What makes a room more than rock: torches that light it, a window, things on the walls and in the corners. Nothing of it is in the records; the same cells
// always get the same things.
public sealed partial class DungeonRoom
{
    /// <summary>
    /// Like the other distances here, measured straight from place to place; exactly this far apart
    /// is allowed.
    /// </summary>
    private const float BetweenTorches = 4.5f; // cells
    private const float BetweenThings = 3f;
    private const float BetweenEqualThings = 8f; // two in one view look like a pattern
    private const float BetweenWindows = 8f;
    private const float BetweenEqualWindows = 20f; // more than a whole view
    private const float SmallWindow = 0.62f; // of the large one

    private static readonly Color decorLight = Grey(0.78f), windowLight = Grey(0.9f);

    private readonly HashSet<Vector2> takenCells = [];
    /// <summary>
    /// Places in cells, kept only to measure distances. Those of windows are the middle of their
    /// lowest row, so they can lie between two cells.
    /// </summary>
    private readonly List<Vector2> torches = [], things = [], windows = [];
    /// <summary>
    /// By name of the picture. Windows and things share it, and the lists stay when a new room
    /// begins, only emptied.
    /// </summary>
    private readonly Dictionary<string, List<Vector2>> thingsOfKind = [];
    private readonly List<Vector2> shuffled = [];

    private void Decorate(DungeonRoomStruct room)
    {
        NoteWhatIsTaken(room);
        shuffled.Clear();
        foreach (var cell in finalWallVectors)
            shuffled.Add(cell);
        // Cells with equal numbers are ordered by their place, because the sort is not stable and
        // the result must not depend on the order in which the cells came.
        shuffled.Sort(static (a, b) => (Chance(a, 5), a.X, a.Y).CompareTo((Chance(b, 5), b.X, b.Y)));

        PlaceLife();
        PlaceBars();
        PlaceWindows(cells: 3, size: 1f);
        // Small windows get a chance before the torches claim the wall, but only in a room where
        // no large one fitted. The later pass with the same size fills what torches have left.
        if (windows.Count == 0)
            PlaceWindows(cells: 2, SmallWindow); // rather than a torch
        PlaceTorches(alsoOnLandmarks: false);
        // This goes over all cells again; the distance between torches rejects those that the
        // first pass has lit already.
        PlaceTorches(alsoOnLandmarks: true); // where it would stay dark otherwise
        PlaceWindows(cells: 2, SmallWindow);
        foreach (var cell in shuffled)
            PlaceThing(cell);
        foreach (var cell in glowingBlocks)
            PlaceGlow(cell);
        PlaceLandmarks();
    }

    private void NoteWhatIsTaken(DungeonRoomStruct room)
    {
        takenCells.Clear();
        torches.Clear();
        windows.Clear();
        things.Clear();
        foreach (var places in thingsOfKind.Values)
            places.Clear();
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            // An object at x = 2.5 takes the columns 2 and 3. At a whole number both roundings
            // give the same cell, and the set keeps it once.
            var cell = roomObject.spawnVector;
            // Some hang between cells.
            foreach (float x in (ReadOnlySpan<float>)[MathF.Floor(cell.X), MathF.Ceiling(cell.X)])
            {
                takenCells.Add(new Vector2(x, MathF.Floor(cell.Y)));
                takenCells.Add(new Vector2(x, MathF.Ceiling(cell.Y)));
            }

            foreach (var behind in roomObject.ExtraWallVectors)
                takenCells.Add(behind);
            // Torches from the records count too, so that none is added close to them.
            if (roomObject is DungeonRoomObject_WallTorch)
                torches.Add(cell);
        }

        foreach (var decal in room.decalStructs)
        {
            if (db.GetDecalGroup(decal.id) != null)
                continue; // blood moves no furniture
            // The position of a mark includes the tilt of the room, so it is turned back before it
            // can be matched with the level grid of cells.
            var place = RoomTilt.TiltAboutRoom(decal.position, -room.TiltedAngle);
            takenCells.Add(new Vector2(MathF.Round(place.X / Scale), MathF.Round((place.Y + 0.1f) / Scale)));
        }

        foreach (var creature in game.currentGameStruct.netIDDatabase.GetCreatureStructsForDungeonRoom(room.netID))
        {
            // Only those whose body exists already are found here; a record without one reserves
            // nothing.
            if (creature.creature is { IsNPC: true })
                takenCells.Add(new Vector2(MathF.Round(creature.SpawnVector.X), MathF.Round(creature.SpawnVector.Y)));
        }
    }

    /// <summary>Open, and nobody needs it.</summary>
    private bool IsClear(Vector2 cell) => IsOpen(cell) && !takenCells.Contains(cell);

    private static bool IsFarFromAll(List<Vector2> others, Vector2 cell, float distance)
    {
        foreach (var other in others)
        {
            if (Vector2.Distance(other, cell) < distance)
                return false;
        }

        return true;
    }

    /// <summary>Before these, a kitten waits for somebody with a white key.</summary>
    private void PlaceBars()
    {
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (roomObject is DungeonRoomObject_Door { doorStruct.IsSpecialDoor: true })
            {
                var place = (roomObject.spawnVector + LockedAreaProfile.FromDoorToKitten) * Scale + floorOfCell;
                Hang("prop/chamber_bars", place, SortingLayers.WallMarks, 3, scenery.Recolouring);
            }
        }
    }

    /// <summary>Wherever the wall is free for so many cells each way, and no other one is in the same view.</summary>
    private void PlaceWindows(int cells, float size)
    {
        foreach (var cell in shuffled) // its lower left one
        {
            // For three cells the middle is one cell to the right of the lower left one, for two
            // cells half a cell.
            var sill = cell.PlusX((cells - 1) * 0.5f);
            if (!IsFarFromAll(windows, sill, BetweenWindows) || !IsClear(cell, cells))
                continue;
            // Has to be the last test: ChooseWindow notes the place for the picture it returns,
            // and a window rejected afterwards would still keep equal ones away.
            if (ChooseWindow(sill) is not { } choice)
                continue;
            windows.Add(sill);
            // Row by row from the lower left: with three cells each way, number 5 is column 2 of
            // row 1.
            for (int i = 0; i < cells * cells; i++)
                takenCells.Add(cell + new Vector2(i % cells, i / cells));
            var place = sill * Scale - new Vector2(0f, 0.6f);
            var window = Hang(choice, place, SortingLayers.BlockFade, 40, skin!.Recolouring); // too large to be painted once for each place
            window.Tint = windowLight;
            window.Object.LocalScale = new Vector2(size);
            // Rooms that don't look east get evening light; the others get the night of the skin
            // for pictures listed in windowsAtNight, and moonlight for the rest.
            var light = !scenery.LooksEast ? skin!.evening : skin!.windowsAtNight.Contains(choice) ? skin.night : EveningLight.OfMoon;
            decals.Add((light with { Beams = scenery.Light }).Shine(shape, place, size, toEast: !scenery.LooksEast, out var glow));
            window.Object.Add(new DimmingWindow(window, glow));
        }
    }

    /// <summary>Null where all are in the same view already.</summary>
    private string? ChooseWindow(Vector2 sill)
    {
        var choice = skin!.GetWindows(CurrentRoomNumber, StartOfLook);
        for (int i = 0; i < choice.Length; i++)
        {
            // Starts after as many pictures as there are windows, so neighbours differ: with three
            // pictures and one window hung, the order is 1, 2, 0.
            string window = choice[(windows.Count + i) % choice.Length];
            if (!thingsOfKind.TryGetValue(window, out var equals))
                thingsOfKind.Add(window, equals = []);
            if (!IsFarFromAll(equals, sill, BetweenEqualWindows))
                continue;
            equals.Add(sill);
            return window;
        }

        return null;
    }

    private bool IsClear(Vector2 cell, int cells)
    {
        for (int i = 0; i < cells * cells; i++)
        {
            if (!IsClear(cell + new Vector2(i % cells, i / cells)))
                return false;
        }

        return true;
    }

    /// <summary>A landmark with a torch on it glows from the ceiling to the floor, like a beam that burns.</summary>
    private void PlaceTorches(bool alsoOnLandmarks)
    {
        foreach (var cell in shuffled)
        {
            if (alsoOnLandmarks || !IsColumnOfLandmark(cell))
                PlaceTorch(cell);
        }
    }

    private void PlaceTorch(Vector2 cell)
    {
        // The rock must begin one or two cells below, so no torch hangs high up in a shaft.
        bool isAboveFloor = IsBlock(cell + south) || IsOpen(cell + south) && IsBlock(cell + south * 2f);
        if (!isAboveFloor || !IsClear(cell) || !IsFarFromAll(torches, cell, BetweenTorches))
            return;
        torches.Add(cell);
        takenCells.Add(cell);
        // Directly above the floor it is raised a little; with an open cell below, it hangs in the
        // middle of its own.
        var place = new SceneObject("torch", shape) { LocalPosition = cell * Scale + new Vector2(0f, IsBlock(cell + south) ? 0.45f : 0f) };
        decals.Add(place);
        DungeonRoomObject_WallTorch.Hang(place, Vector2.Zero, scenery);
        skin!.Dress(place, colours: null, scenery.Fire);
    }

    private void PlaceThing(Vector2 cell)
    {
        if (!IsClear(cell) || !IsFarFromAll(things, cell, BetweenThings))
            return;
        int chance = Chance(cell, 6);
        bool hasFloor = IsBlock(cell + south), hasCeiling = IsBlock(cell + north);
        // Above a floor, 75 of 100 cells get something standing and the others something on the
        // wall. With only a ceiling, 40 of 100 get something hanging from it. Cells that touch
        // neither always use the wall.
        var (choice, at, layer) = hasCeiling && !hasFloor && chance < 40 ? (skin!.decorOnCeilings, new Vector2(0f, 1f), 1)
            : hasFloor && chance < 75 ? (skin!.decorOnFloors, floorOfCell, 2)
            : (skin!.decorOnWalls, Vector2.Zero, 0);
        // With five names, even looks choose among the three at 0, 2 and 4, odd ones among the two
        // at 1 and 3. A single name leaves nothing for odd looks.
        int next = NumberOfLook & 1, number = (choice.Length - next + 1) / 2; // every other one: what hangs in a room is missing in the next
        if (number == 0)
            return;
        // Five names, look 3 and a chance of 60: 60 * 2 / 100 gives 1, plus 3 / 2 makes 2, modulo
        // 2 is 0, so the name at 1 is taken.
        string name = choice[next + (Chance(cell, 7) * number / 100 + NumberOfLook / 2) % number * 2]; // rooms often begin at the same cell
        if (!thingsOfKind.TryGetValue(name, out var equals))
            thingsOfKind.Add(name, equals = []);
        // No other name is tried; the cell stays bare.
        if (!IsFarFromAll(equals, cell, BetweenEqualThings))
            return;
        var frame = Pictures.Get(name).Frame;
        if (choice == skin.decorOnWalls)
            at.Y = -frame.Centre.Y / 100f; // whatever its hook, its middle is in the middle
        var place = cell * Scale + at;
        // The box shrinks by a quarter on each side, so a picture may reach slightly over its
        // neighbours. This must run before the cell is claimed, or the thing would be in its own
        // way.
        if (!Fits(new Box(place + frame.Min / 100f, place + frame.Max / 100f).Enlarged(-0.25f)))
            return;
        things.Add(cell);
        equals.Add(cell);
        takenCells.Add(cell);
        var thing = Hang(name, place, SortingLayers.WallMarks, layer, scenery.Recolouring);
        if (Array.IndexOf(DungeonRoomSkin.looseThings, name) >= 0)
            thing.Object.Add(new Swaying(thing, give: -0.4f));
    }

    /// <summary>
    /// In units of the world, not in cells: it is added after the multiplication by Scale.
    /// </summary>
    private static readonly Vector2 floorOfCell = new(0f, -1f);

    private bool Fits(Box box)
    {
        // Cells have their middle at whole numbers, so rounding an edge gives the cell it lies in:
        // from 1.6 to 3.4 means columns 2 and 3.
        for (float x = MathF.Round(box.Min.X / Scale); x <= MathF.Round(box.Max.X / Scale); x++)
        {
            for (float y = MathF.Round(box.Min.Y / Scale); y <= MathF.Round(box.Max.Y / Scale); y++)
            {
                if (!IsClear(new Vector2(x, y)))
                    return false;
            }
        }

        return true;
    }

    private Sprite Hang(string picture, Vector2 at, SortingLayer layer, int order, Recolouring? colours)
    {
        var thing = shape.AddPicture(picture, at, layer, order);
        thing.Tint = decorLight;
        // Flames lie two orders above their picture, so a caller's order must leave room for them.
        Flames.Add(thing.Object, layer, order + 2, size: 0.6f, glow: 1.2f);
        skin!.Dress(thing.Object, colours, scenery.Fire);
        decals.Add(thing.Object);
        return thing;
    }

    private void PlaceGlow(Vector2 cell)
    {
        // The skin must have a colour for this glow whenever glowingBlocks holds cells, since
        // Value throws on null.
        var glow = Lights.AddGlow(shape, cell * Scale, 1.15f, skin!.glowOfBrightBlocks!.Value.WithAlpha(0.5f), SortingLayers.Block, 12);
        glow.Object.Add(new Flicker { Brightness = 0.3f });
        decals.Add(glow.Object);
    }
}
