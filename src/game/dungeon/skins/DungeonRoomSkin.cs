namespace Cindervale;

/// <summary>
/// How a room looks and sounds. All tiles and props are drawn in the tones of the keep; the other skins exchange these tones for their own. The live
/// room takes its pieces from here.
/// </summary>
public partial class DungeonRoomSkin(DungeonRoomSkinID id) : CinderClass
{
    public DungeonRoomSkinID id { get; } = id;

    /// <summary>Shapes of blocks and walls that are typical here: <c>tile/block_[set]_a</c>, <c>tile/wall_[set]_a</c>, <c>tile/skirting_[set]</c>.</summary>
    public required string tileSet { get; init; }

    /// <summary>The pale line on every floor; <c>_end</c> is the piece beyond a block.</summary>
    public required string lip { get; init; }

    /// <summary>Thirteen colours, in the order of <see cref="TonesOfPictures"/>.</summary>
    public required string tones { get; init; }

    /// <summary>Exchanges the tones of tiles and props; null where they stay as they are drawn.</summary>
    public Recolouring? Recolouring =>
        field ??= tones == TonesOfPictures ? null : Scenery.InTones(id.ToString(), tones);

    /// <summary>Its rooms in order.</summary>
    public required Scenery[] sceneries { get; init; }

    /// <summary>A party that comes back to a landscape enters it by another room. The home room has number 0.</summary>
    /// <param name="start">Where the run begins, and in which order it goes on: two that share their first landscape look different all the same.</param>
    public Scenery GetScenery(ushort roomNumber, int start = 0)
    {
        const int RoomsOfAllLandscapes = 30, Orders = 4; // each of them comes to all five

        int room = Math.Max(0, roomNumber - 1), step = 1 + start / 5 % Orders;
        return sceneries[((room + room / RoomsOfAllLandscapes) * step + start) % sceneries.Length];
    }

    public required MusicTrackID musicTrack { get; init; }

    /// <summary>Lava, crystals or whatever else shines in the rare bright blocks.</summary>
    public Color? glowOfBrightBlocks { get; init; }

    /// <summary>Show what lies in the west, and let the evening in: three cells wide and high, or smaller.</summary>
    public required string[] windows { get; init; }

    /// <summary>What shines in there.</summary>
    public EveningLight evening { get; init; } = EveningLight.OfVale;

    /// <summary>What only this landscape shows in the east, where night has fallen.</summary>
    public string[] windowsAtNight { get; init; } = [];

    /// <summary>What shines in there.</summary>
    public EveningLight night { get; init; } = EveningLight.OfMoon;

    /// <summary>East of every landscape the moon has risen by then.</summary>
    public static readonly string[] windowsToTheEast = ["prop/window_moon", "prop/window_harbour", "prop/window_broken", "prop/window_comet"];

    /// <summary>Those that hang in a room. Nothing is seen through them that was seen in the last six rooms.</summary>
    public ReadOnlySpan<string> GetWindows(ushort roomNumber, int start = 0)
    {
        if (sceneries.Length == 1)
            return windows;
        bool looksEast = GetScenery(roomNumber, start).LooksEast;
        int landscape = Math.Max(0, roomNumber - 1) / sceneries.Length, before = 0;
        for (int room = landscape * sceneries.Length + 1; room < roomNumber; room++)
            before += GetScenery((ushort)room, start).LooksEast == looksEast ? 1 : 0;
        var own = looksEast ? windowsAtNight : windows;
        var (choice, at) = before < own.Length ? (own, before + start)
            : (looksEast ? windowsToTheEast : Default.windows, landscape + start); // the way back to the keep
        return choice.AsSpan(at % choice.Length, 1);
    }

    /// <summary>In place of the white and red in which the small flyers were drawn.</summary>
    public Recolouring? coloursOfFlyers { get; init; }

    /// <summary>Null where they wear what they were drawn in.</summary>
    public FoeDress? dressOfFoes { get; init; }

    /// <summary>What is carved into the mass.</summary>
    public required string[] buried { get; init; }

    // Pictures that may hang and stand about here: the first, the third and so on in one room, the others in the next.
    public string[] decorOnWalls { get; init; } = [];
    public string[] decorOnFloors { get; init; } = [];
    public string[] decorOnCeilings { get; init; } = [];

    /// <summary>They swing when somebody passes.</summary>
    public static readonly string[] looseThings =
    [
        "prop/banner_paw", "prop/banner_horns", "prop/banner_hydra", "prop/tapestry_sun", "prop/wall_notice", "prop/wreath", "prop/lyre", "prop/shackles",
        "prop/crucible", "prop/censer", "prop/net", "prop/chimes", "prop/gibbet", "prop/chandelier", "prop/hanging_lamp", "prop/cobweb_b", "prop/ivy",
        "prop/roots_a", "prop/roots_b",
    ];

    /// <summary>Grows in the ash of its floors: the first of them mostly, the last one now and then.</summary>
    public string[] growth { get; init; } = [];

    /// <summary>Flees from heroes; null where nothing lives.</summary>
    public string? animal { get; init; }

    /// <summary>The same one in the air; null if it runs.</summary>
    public string? animalOnWings { get; init; }

    /// <summary>Water falls from its ceilings.</summary>
    public bool drips { get; init; }

    /// <summary>What drifts through the air.</summary>
    public string sootParticles => $"soot_{id}";

    /// <summary>Sparks rise among it.</summary>
    public bool hasEmbers { get; init; }

    public string Name => GetString($"Skin_{id}");
    public string Description => GetString($"Skin_{id}_Description");

    /// <summary>
    /// The tones in the picture files: four of the rock, five of the wall, four of the trim. All are exchanged at once: a new one may equal an old one.
    /// </summary>
    public const string TonesOfPictures = "33214a 4d3766 7c5d94 614a7c 17343d 1d424c 255360 1a3b45 19383f 132a32 23505b 357380 5a9aa0";

    /// <summary>A tile or prop in the colours of this look. Everything else keeps its own.</summary>
    public Picture GetPicture(string name) => Pictures.Get(name, IsOfTheRoom(name) ? Recolouring : null);

    /// <summary>
    /// These stand in every landscape and are known by their shape, but each has its own, of other stone and metal: <c>prop/torch_sewers</c>. The sockets of
    /// all are where those of the common one are.
    /// </summary>
    public static readonly string[] ownThings =
        ["prop/statue_demon", "prop/waypoint", "prop/torch", "prop/gate_frame", "prop/gate_slab", "prop/corridor_mouth"];

    /// <summary>Of these, each landscape has a second one: <c>prop/waypoint_sewers_b</c>.</summary>
    public static readonly string[] ownThingsInTwoShapes = ["prop/statue_demon", "prop/waypoint"];

    public string GetOwn(string thing, bool second = false) =>
        this == Default || Array.IndexOf(ownThings, thing) < 0 ? thing
        : second && Array.IndexOf(ownThingsInTwoShapes, thing) >= 0 ? $"{thing}_{tileSet}_b" : $"{thing}_{tileSet}";

    /// <summary>Makes everything on an object and below it a thing of this landscape.</summary>
    /// <param name="colours">Those of this look, or of one of its places.</param>
    /// <param name="fire">What burns there.</param>
    /// <param name="second">In its second shape, if there is one.</param>
    public void Dress(SceneObject thing, Recolouring? colours, RoomFire fire, bool second = false)
    {
        var sprites = Lent<Sprite>.Take();
        thing.GetAllBelow(sprites, alsoInactive: true);
        foreach (var sprite in sprites)
        {
            if (sprite.Picture is { } picture && IsOfTheRoom(picture.Name) && (colours != null || picture.Name != GetOwn(picture.Name)))
                sprite.Picture = Pictures.Get(GetOwn(picture.Name, second), colours);
        }

        Lent<Sprite>.Return(sprites);
        var flames = Lent<CommonFlame>.Take();
        thing.GetAllBelow(flames, alsoInactive: true);
        foreach (var flame in flames)
            flame.Burn(fire);
        Lent<CommonFlame>.Return(flames);
    }

    private static Recolouring Flyers(string name, string body, string shade, string wings, string dark) =>
        new("flyers of " + name, ("fff3f6", body), ("dcc4e4", shade), ("cf3338", wings), ("7d2346", dark));

    private static bool IsOfTheRoom(string picture) =>
        picture.StartsWith("tile/", StringComparison.Ordinal) || picture.StartsWith("prop/", StringComparison.Ordinal);

    /// <summary>Adds marks to the walls of a new room that belong to this look. They are drawn from the stream of the rooms, after everything else.</summary>
    public virtual void CreateDecalDoodadStructsForRoomStruct(
        DungeonRoomStruct room, SeedFactory seedFactory, IReadOnlyList<DungeonRoomObjectStruct> roomObjects, IReadOnlyList<CreatureStruct> creatures)
    {
    }
}
