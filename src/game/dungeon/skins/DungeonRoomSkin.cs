namespace Cindervale;

/// <summary>
/// How a room looks and sounds. All tiles and props are drawn in the tones of the keep; the other skins exchange these tones for their own. The live
/// room takes its pieces from here.
/// </summary>
public partial class DungeonRoomSkin(DungeonRoomSkinID id) : CinderClass
{
    public DungeonRoomSkinID id { get; } = id;

    /// <summary>Names the shapes of blocks and walls that are typical here: <c>tile/block_[set]_a</c>, <c>tile/wall_[set]_a</c>, <c>tile/skirting_[set]</c>.</summary>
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

    /// <summary>Stone, air and fire of its rooms at each other time of the day and of the year. Like those of <see cref="sceneries"/>, they say where one is.</summary>
    public string[] coloursLater { get; init; } = [];

    /// <summary>Muted colours that say its name, too: what lies behind the blocks is of one of them.</summary>
    public Color[] innerRocks { get; init; } = [];

    /// <summary>What has come over it where a party is deeper, or comes again: each time something else.</summary>
    public Age[] ages { get; init; } = [];

    /// <summary>All that is seen where there is no wall, by the colours of its sky.</summary>
    public static OrderedMap<string, Vista> Vistas => field ??= All.SelectMany(static landscape => landscape.OwnVistas).Distinct().ToArray().ToOrderedMap(static vista => vista.Sky);

    private IEnumerable<Vista> OwnVistas => sceneries.SelectMany(static place => new[] { place.Vista, place.VistaLater }).OfType<Vista>();

    /// <summary>Those of its <see cref="Vistas"/>: its own, and what lies around all landscapes. Graves are only in the yard.</summary>
    public string[] Skies => field ??= [.. Vistas.Values.Where(vista => OwnVistas.Contains(vista) || !vista.Layers.Any(static layer => layer.Picture == "sky/graves")).Select(static vista => vista.Sky)];

    /// <summary>Its rooms at each time.</summary>
    public Scenery[][] Times => field ??= [[.. sceneries.Select((place, i) => place with { InnerRocks = GetInnerRocks(i) })], .. coloursLater.Chunk(sceneries.Length).Select((colours, i) => GetRoomsAt(i + 1, colours))];

    /// <summary>In other runs, others have built there: the same colours rarely come with the same blocks and the same wall. Towards the sky, all rock is hewn.</summary>
    private Scenery[][][] Builders => field ??= [.. sceneries.Select((_, builder) => (Scenery[][])[.. Times.Select(places => (Scenery[])[.. places.Select((place, i) =>
        place with { Blocks = Other(places, i + builder).Blocks ?? (place.Vista == null ? null : place.Blocks), Wall = Other(places, i + 2 * builder).Wall, Landmark = Other(places, i + 3 * builder).Landmark })])])];

    private static Scenery Other(Scenery[] places, int number) => places[number % places.Length];

    /// <summary>A run begins with any room of a landscape, and at any time. Whoever comes again, even at once, finds the next time: its rooms are counted on.</summary>
    /// <param name="number">How many of its rooms come before it in the run.</param>
    /// <param name="start">Where the run begins, and in which order it goes on: two that share their first landscape look different all the same.</param>
    public Scenery GetScenery(int number, int start = 0)
    {
        const int Orders = 4; // each of them comes to all five

        int visit = VisitOf(number), step = 1 + start / 5 % Orders;
        var places = Builders[start / (Times.Length * sceneries.Length * Orders) % Builders.Length][(visit + start) % Times.Length];
        return places[((number + visit) * step + start) % places.Length];
    }

    /// <summary>Where the evening shone, the moon has risen, and the other way round. The blocks of a place stay, but the walls and the rock behind are those of others.</summary>
    private Scenery[] GetRoomsAt(int time, string[] colours) => [.. colours.Select((line, i) =>
    {
        bool isTurned = time % 2 != 0;
        var place = sceneries[i];
        string[] words = line.Split(' ');
        return new Scenery(
            place.Blocks, Other(1).Wall, Other(2).Mass, Other(3).Landmark, Color.Hex(words[0]), Color.Hex(words[1]),
            !isTurned || place.From.X == 0f ? place.Light : place.LooksEast ? evening.Beams : EveningLight.OfMoon.Beams,
            isTurned ? place.From with { X = -place.From.X } : place.From, RoomFire.Get(words[2])) { InnerRocks = GetInnerRocks(i), Vista = isTurned ? place.VistaLater : place.Vista };

        Scenery Other(int further) => sceneries[(i + further * time) % sceneries.Length];
    })];

    /// <summary>Its places prefer them in turn: of one rock, which is half of a picture, five rooms would look alike.</summary>
    private Color[] GetInnerRocks(int place) => [.. innerRocks.Select((_, i) => innerRocks[(place + i) % innerRocks.Length])];

    /// <param name="number">As of <see cref="GetScenery"/>.</param>
    public int VisitOf(int number) => number / sceneries.Length;

    /// <summary>Null as long as nothing has come over it.</summary>
    /// <param name="timePassed">How much has: the next age each time.</param>
    /// <param name="start">As of <see cref="GetScenery"/>.</param>
    public Age? GetAge(int timePassed, int start) => timePassed > 0 && ages.Length > 0 ? ages[(timePassed - 1 + start) % ages.Length] : null;

    /// <summary>Whose air it has, and whose signs are on its walls beside its own.</summary>
    public DungeonRoomSkin GetSeason(Age? age) => Get(age?.Season ?? id) ?? this;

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

    /// <summary>West of every landscape lies the way back to the keep: what is seen of it from here, and from two other landscapes at most.</summary>
    public required string[] windowsToTheWest { get; init; }

    /// <summary>East of every landscape the moon has risen by then.</summary>
    public required string[] windowsToTheEast { get; init; }

    /// <summary>In place of the white and red in which the small flyers were drawn.</summary>
    public Recolouring? coloursOfFlyers { get; init; }

    /// <summary>Null where they look as they were drawn.</summary>
    public FoeDress? dressOfFoes { get; init; }

    /// <summary>What is carved into the mass: nothing that more than one other landscape has, besides the keep.</summary>
    public required string[] buried { get; init; }

    /// <summary>The same, where there is too little rock for those.</summary>
    public required string[] smallBuried { get; init; }

    /// <summary>What is painted on the walls of its halls: another one in each room.</summary>
    public string[] murals { get; init; } = [];

    private const string ShapesOfSights = "abcdefghijkl";

    /// <summary>Large things that everybody knows, carved beside the way.</summary>
    public string[] Sights => field ??= sceneries.Length == 1 ? [] : [.. ShapesOfSights.Select(shape => $"prop/sight_{tileSet}_{shape}")];

    // Pictures that may hang and stand about here: rooms share them out in turn, three to each.
    public string[] decorOnWalls { get; init; } = [];
    public string[] decorOnFloors { get; init; } = [];
    public string[] decorOnCeilings { get; init; } = [];

    /// <summary>They swing when somebody passes.</summary>
    public static readonly string[] looseThings =
    [
        "prop/banner_paw", "prop/banner_horns", "prop/banner_hydra", "prop/banner_moon", "prop/banner_flame", "prop/banner_tower", "prop/tapestry_sun", "prop/wall_notice", "prop/wreath", "prop/lyre", "prop/shackles",
        "prop/crucible", "prop/censer", "prop/net", "prop/chimes", "prop/gibbet", "prop/chandelier", "prop/hanging_lamp", "prop/cobweb_b", "prop/ivy",
        "prop/roots_a", "prop/roots_b", "prop/apron", "prop/smith_sign", "prop/gauntlets", "prop/mittens", "prop/dried_flowers", "prop/birdcage", "prop/hymn_board",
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
    /// These stand in every landscape and are known by their shape, but each has its own, of other stone and metal: <c>prop/torch_sewers</c>. The sockets of all
    /// are where those of the common one are.
    /// </summary>
    public static readonly string[] ownThings =
    [
        "prop/statue_demon", "prop/waypoint", "prop/torch", "prop/gate_frame", "prop/gate_slab", "prop/corridor_mouth", "prop/way_back", "prop/chest_body",
        "prop/chest_lid", "prop/trap_spinner_base", "prop/trap_pinwheel_hub", "prop/trap_pinwheel_rail", "prop/trap_pinwheel_rail_end", "prop/trap_fire",
        "prop/trap_lightning", "prop/trap_spikes_base", "prop/trap_pinwheel", "prop/trap_ball_fire", "prop/trap_ball_arcane", "prop/trap_ball_poison",
    ];

    /// <summary>Of these, each landscape has a second one: <c>prop/waypoint_sewers_b</c>.</summary>
    public static readonly string[] ownThingsInTwoShapes =
        ["prop/statue_demon", "prop/waypoint", "prop/torch", "prop/gate_frame", "prop/gate_slab", "prop/corridor_mouth", "prop/way_back"];

    public string GetOwn(string thing, bool second = false) =>
        this == Default || Array.IndexOf(ownThings, thing) < 0 ? thing
        : second && Array.IndexOf(ownThingsInTwoShapes, thing) >= 0 ? $"{thing}_{tileSet}_b" : $"{thing}_{tileSet}";

    /// <summary>Makes everything on an object and below it a thing of this landscape.</summary>
    /// <param name="colours">Those of this look, or of one of its places.</param>
    /// <param name="fire">What burns there.</param>
    /// <param name="second">In its second shape, if there is one.</param>
    /// <param name="age">Of the room: it has its own lamps.</param>
    public void Dress(SceneObject thing, Recolouring? colours, RoomFire fire, bool second = false, Age? age = null)
    {
        var sprites = Lent<Sprite>.Take();
        thing.GetAllBelow(sprites, alsoInactive: true);
        foreach (var sprite in sprites)
        {
            if (sprite.Picture is { } picture && IsOfTheRoom(picture.Name) && (colours != null || picture.Name != GetOwn(picture.Name)))
                sprite.Picture = Pictures.Get(age != null && picture.Name == "prop/torch" ? age.Lamp : GetOwn(picture.Name, second), colours);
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
