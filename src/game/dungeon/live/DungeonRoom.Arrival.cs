namespace Cindervale;

// The first picture of a room. The way in is the same by the rules, a passage and an arch, but each time it looks as if others had built it, or left it.
public sealed partial class DungeonRoom
{
    private const int LongestPassage = 9; // cells, from the mouth of the corridor on
    private const int ColumnsBehindPassage = 3;
    private const int ShareOfGaps = 35; // of a hundred, above the passage
    private const float HookBelowTop = 20f; // of a picture; what hangs by its middle has its hook further down

    /// <param name="Gatehouse">The shape of its blocks: <c>tile/block_[set]_a</c>. Null where the passage is hewn into the rock.</param>
    /// <param name="Columns">What runs down the wall where the passage opens, in place of the landmark of the room.</param>
    /// <param name="OnRock">Hangs over the rock above the passage: each time in another order, and with other gaps.</param>
    /// <param name="Above">Hangs from its ceiling.</param>
    /// <param name="Behind">Hangs on its wall.</param>
    /// <param name="Below">Stands on its floor, two things to a cell.</param>
    /// <param name="OnlyIn">Where those live who built it; null for everywhere.</param>
    internal sealed record Arrival(
        string? Gatehouse = null, Landmark? Columns = null, string[]? OnRock = null, string[]? Above = null, string[]? Behind = null, string[]? Below = null,
        DungeonRoomSkinID[]? OnlyIn = null)
    {
        public string[] Things => [.. OnRock ?? [], .. Above ?? [], .. Behind ?? [], .. Below ?? []];
    }

    /// <summary>Rooms take them in turn.</summary>
    internal static readonly Arrival[] arrivals =
    [
        new(Columns: Landmark.root, OnRock: ["prop/ivy", "prop/roots_a", "prop/sundial", "prop/roots_b"], Above: ["prop/ivy", "prop/roots_b"]), // overgrown
        new(Gatehouse: "sanctuary", Columns: Landmark.lancet), // a cloister
        new(
            Below: ["prop/candle_b", "prop/candle_a", "prop/candle_d", "prop/candle_c", "prop/candle_e"], // somebody prays here
            OnRock: ["prop/wreath", "prop/chimes", "prop/knell", "prop/dried_flowers", "prop/hourglass", "prop/plaque_skull"]),
        new(Columns: Landmark.water), // water comes down
        new(Gatehouse: "blue_dungeon", Columns: Landmark.chain, Behind: ["prop/window_barred"]), // a prison
        new(Columns: Landmark.timber, Above: ["prop/hanging_lamp"], Below: ["prop/crate", "prop/sack"]), // a mine
        new(Gatehouse: "rozeradu_lair", Above: ["prop/cobweb_b", "prop/roots_b"]), // nobody has come by for long
        new(
            Gatehouse: "stone", Columns: Landmark.pillar, // a gate of honour
            OnRock: ["prop/banner_horns", "prop/tapestry_sun", "prop/banner_hydra", "prop/banner_moon", "prop/banner_flame", "prop/banner_paw", "prop/banner_tower"]),
        new(Columns: Landmark.rib, OnRock: ["prop/antlers", "prop/pelt", "prop/trophy_horns", "prop/snowshoes", "prop/skis"]), // hunters come home
        new(Gatehouse: "fire_grotto", OnRock: ["prop/horseshoes", "prop/smith_sign", "prop/wall_tools", "prop/apron", "prop/gauntlets"]), // a smithy
        new(
            Gatehouse: "sewers", Columns: Landmark.pipe, OnlyIn: [DungeonRoomSkinID.Sewers, DungeonRoomSkinID.BlueDungeon], // fishermen land here
            OnRock: ["prop/oars", "prop/lifebuoy", "prop/fish_trophy", "prop/net", "prop/diving_helmet"]),
        new(Gatehouse: "raven_lair", Columns: Landmark.chain, Behind: ["prop/shelf_books"], Above: ["prop/hanging_lamp"]), // somebody reads here
    ];

    /// <summary>
    /// What those who live here have built over the gate: <c>prop/gable_[tile set][shape]</c>. Null where there is nothing. The one without a letter has a crest: what is painted in their halls.
    /// </summary>
    internal static readonly string?[] shapesOfGates = ["_c", "_l", "", "_e", "_m", "_h", "_d", "_n", "_i", "_o", null, "_f", "_p", "_j", "_g", "_q", "_k"];

    /// <summary>Those that have a frame of their own around the gate: <c>prop/gate_frame_[tile set][shape]</c>.</summary>
    internal static readonly string[] shapesOfFrames = ["_c", "_d", "_e"];

    /// <summary>Of water that is seen at once, whatever the wall behind it.</summary>
    private static readonly Recolouring clearWater =
        Scenery.InTones("clear water", "33214a 4d3766 7c5d94 614a7c 1c3c5e 255078 34689a 234a70 214668 1c3c5e 2f628c 4c90bc 8cc8e4");

    private readonly List<Vector2> passage = []; // from the mouth to the last cell before the room

    private Arrival arrival = arrivals[0];
    private DungeonRoomObject_Door? gate; // null where none stands in the passage
    private string? shapeOfGate;
    private Box? gable; // in cells; null where none stands

    private void FindPassage()
    {
        passage.Clear();
        DungeonRoomObject_Corridor? wayIn = null;
        arrival = ChooseArrival();
        foreach (var roomObject in instantiatedDungeonRoomObjects)
        {
            if (roomObject is not DungeonRoomObject_Corridor { id: DungeonRoomObjectID.CorridorWest } corridor)
                continue;
            wayIn = corridor;
            for (var cell = roomObject.spawnVector; passage.Count < LongestPassage && IsOpen(cell) && !IsOpen(cell + north) && !IsOpen(cell + south); cell += east)
                passage.Add(cell);
        }

        bool isCarved = HasCarvedGate(NumberOfLook);
        shapeOfGate = journey.Mural != null && (isCarved || IsUnderSky) ? ChooseShapeOfGate(skin!, journey.Number, SeedOfLook) : null;
        gate = instantiatedDungeonRoomObjects.Find(thing => thing is DungeonRoomObject_Door && passage.Contains(thing.spawnVector)) as DungeonRoomObject_Door;
        gable = shapeOfGate != null && gate != null ? FindPlaceOfGable(gate.spawnVector) : null;
        prospect = journey.Mural == null || passage.Count == 0 || isCarved && gable != null ? null : ChooseProspect(NumberOfLook, IsUnderSky);
        if (prospect != null)
            Pictures.Load(Pictures.Get(prospect.Picture)); // the largest one: it is drawn while the room is built
        if ((prospect?.EndOfWay ?? journey.Vista?.Dusk) is { } light)
            wayIn?.FillEnd(light);
    }

    /// <summary>The next one, or where nobody would have built it, the one that is farthest from it in time.</summary>
    private Arrival ChooseArrival()
    {
        var next = arrivals[NumberOfLook % arrivals.Length];
        return next.OnlyIn is { } places && !places.Contains(skin!.id) ? arrivals[(NumberOfLook + arrivals.Length / 2) % arrivals.Length] : next;
    }

    /// <summary>
    /// Rooms of a landscape take them in turn. With which one they begin, and in which order they go on, is another matter in each run and in each landscape, whatever else looks alike there.
    /// </summary>
    /// <param name="number">How many rooms of the landscape come before it in the run.</param>
    /// <param name="seed">Of the run.</param>
    internal static string? ChooseShapeOfGate(DungeonRoomSkin landscape, int number, int seed)
    {
        int shapes = shapesOfGates.Length; // a prime number: each step comes to all of them
        int order = (int)(((uint)seed * 0x5bd1e995 >> 8) + (uint)landscape.id * 13) % (shapes * (shapes - 1)); // seeds that somebody types are often neighbours
        return shapesOfGates[(order + number * (1 + order / shapes)) % shapes];
    }

    /// <summary>Over the gate, or as near to it as there is rock enough.</summary>
    private Box? FindPlaceOfGable(Vector2 gate)
    {
        foreach (var below in (ReadOnlySpan<Vector2>)[gate, gate + west, gate + west * 2f])
        {
            if (IsRockAbove(below + west) && IsRockAbove(below) && IsRockAbove(below + east))
                return Box.Around(below + north * 1.5f, new Vector2(3f, 2f));
        }

        return null;

        bool IsRockAbove(Vector2 cell) => !IsOpen(cell + north) && !IsOpen(cell + north * 2f);
    }

    private bool IsOfGatehouse(Vector2 block) =>
        passage.Count > 0 && MathF.Abs(block.Y - passage[0].Y) <= 1f && block.X >= passage[0].X - 1f && block.X <= passage[^1].X;

    private bool IsColumnOfArrival(Vector2 cell) =>
        arrival.Columns != null && passage.Count > 0 && cell.X >= passage[0].X && cell.X <= passage[^1].X + ColumnsBehindPassage;

    /// <summary>Only where nothing stands that players need.</summary>
    private void DressPassage()
    {
        HangOverPassage(arrival.OnRock ?? []);
        for (int i = 0; i < passage.Count; i++)
        {
            var cell = passage[i];
            if (!IsClear(cell))
                continue;
            if (arrival.Above is { } above)
                HangInPassage(above[i % above.Length], cell, Vector2.UnitY);
            if (arrival.Behind is { } behind)
                HangInPassage(behind[i % behind.Length], cell, default);
            if (arrival.Below is { } below)
            {
                HangInPassage(below[2 * i % below.Length], cell, floorOfCell.PlusX(-0.5f));
                HangInPassage(below[(2 * i + 1) % below.Length], cell, floorOfCell.PlusX(0.45f));
            }

            if (arrival.Behind != null || arrival.Below != null)
                takenCells.Add(cell);
        }

        if (gate != null && Array.IndexOf(shapesOfFrames, shapeOfGate) >= 0)
            gate.frame.Picture = Pictures.Get($"prop/gate_frame_{skin!.tileSet}{shapeOfGate}", skin.Recolouring);
        if (gable is { } place)
            BuildGable(new Vector2(place.Centre.X, place.Min.Y) * Scale);
    }

    private void HangOverPassage(string[] things)
    {
        string[] order = [.. things.OrderBy(TurnOf)];
        int hung = 0;
        bool isGap = false;
        foreach (var cell in passage)
        {
            if (order.Length == 0 || gable?.Contains(cell + north) == true || !IsBlock(cell + north) || rareBlocks.Exists(rare => rare.Cell == cell + north))
                continue;
            isGap = !isGap && Chance(cell, NumberOfLook) < ShareOfGaps;
            if (!isGap)
                HangInPassage(order[hung++ % order.Length], cell + north, new Vector2(Chance(cell, 17) / 200f - 0.25f, 0.95f), SortingLayers.Block, 19);
        }

        int TurnOf(string thing) => Chance(new Vector2(NumberOfLook, Array.IndexOf(things, thing)), 19);
    }

    private void BuildGable(Vector2 foot)
    {
        const float SizeOfCrest = 0.48f; // of what is painted on walls

        var stone = Hang($"prop/gable_{skin!.tileSet}{shapeOfGate}", foot, SortingLayers.Block, 3, scenery.Masonry);
        stone.Tint = carvedLight;
        if (IsUnderSky)
            stone.Object.Add(new SpriteMask { Picture = stone.Picture }); // the light of torches falls on all of it, not only where it stands before rock
        if (stone.Picture!.Socket("at-crest") is not { } crest)
            return;
        var sign = shape.AddPicture(Scenery.GetMural(journey.Mural!), foot + crest / 100f, SortingLayers.Block, 4);
        sign.Tint = Color.Blend(scenery.Rock, scenery.Light, 0.45f);
        sign.Object.LocalScale = new Vector2(SizeOfCrest);
        decals.Add(sign.Object);
    }

    /// <param name="at">Of its hook, or its foot; things without either hang by their middle.</param>
    private void HangInPassage(string name, Vector2 cell, Vector2 at, SortingLayer? layer = null, int order = 1)
    {
        var frame = Pictures.Get(name).Frame;
        if (at == default || layer == SortingLayers.Block && frame.Max.Y > HookBelowTop)
            at.Y = -frame.Centre.Y / 100f;
        var thing = Hang(name, cell * Scale + at, layer ?? SortingLayers.WallMarks, order, scenery.Recolouring);
        thing.FlipX = Chance(cell, 18) < 50;
        if (Array.IndexOf(DungeonRoomSkin.looseThings, name) >= 0)
            thing.Object.Add(new Swaying(thing, give: -0.4f));
    }
}
