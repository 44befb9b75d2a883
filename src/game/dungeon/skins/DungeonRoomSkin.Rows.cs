/*
 * Holds the data of all landscapes, one DungeonRoomSkin for each ID, and the lookup by ID. The
 * skins are made once, when the class is initialised; byID is built from them, and the database
 * takes its own list and map from the same array. The other half of the class turns the data into
 * pictures, windows and sceneries for a room. Most of it is names of pictures and colours as text,
 * so the compiler notices a missing required property but not a misspelt picture.
 */
using static Cindervale.Engine.Color;
using static Cindervale.DungeonRoomSkinID;

namespace Cindervale;

public partial class DungeonRoomSkin
{
    /// <summary>
    /// Directions for the sceneries, added up for the diagonals: north + east is (1, 1), which is
    /// longer than 1. They must stay above All, because static fields get their values in the order
    /// of the text, and further down they would still be (0, 0) when the skins are made.
    /// </summary>
    private static readonly Vector2 north = new(0f, 1f), east = new(1f, 0f), south = new(0f, -1f), west = new(-1f, 0f);

    /// <summary>
    /// Apart from the keep, each skin has five sceneries, and GetScenery needs that number. It
    /// walks through them in steps of 1 to 4, which reach all five before one returns; among six, a
    /// step of 2 would miss half. With start 7 the step is 2: room 1 gets index 2, room 2 gets
    /// index 4. Reordering sceneries changes which room gets which. Except in the Sanctuary, the
    /// first two colours of the first scenery repeat the second tone of the rock and the second of
    /// the wall from tones, so change them together.
    /// </summary>
    public static readonly DungeonRoomSkin[] All =
    [
        new DungeonRoomSkin(Generic)
        {
            // The keep is the default, and others lean on it. Its tones are those of the picture
            // files, so Recolouring is null and nothing is exchanged; GetOwn gives it the common
            // things without a suffix. Having one scenery, it hangs both its windows. The same two
            // serve the other landscapes: where a room does not look east and the skin's own
            // windows are used up, GetWindows takes one from here. In the other skins tileSet is
            // also the suffix of their own things, as in prop/torch_sewers, so a new name there
            // needs the pictures to go with it.
            tileSet = "stone",
            lip = "tile/ash_lip",
            buried =
            [
                "prop/buried_sun", "prop/buried_face", "prop/buried_books", "prop/buried_wheel", "prop/buried_bell",
                "prop/buried_casks",
            ],
            tones = TonesOfPictures,
            sceneries =
            [
                new("stone", "stone", Mass.ashlar, null, Hex("#4d3766"), Hex("#1d424c"), Hex("#ff9a6a"), west, RoomFire.amber),
            ],
            musicTrack = MusicTrackID.CindervaleKeep,
            glowOfBrightBlocks = Hex("#ff5418"),
            hasEmbers = true,
            windows = ["prop/window_vale", "prop/window_bridge"],
            decorOnWalls =
            [
                "prop/shelf_books", "prop/painting_a", "prop/painting_b", "prop/painting_c", "prop/banner_paw", "prop/crossed_swords", "prop/window_round",
                "prop/old_map", "prop/dead_clock",
            ],
            decorOnFloors = ["prop/rug", "prop/table", "prop/stool", "prop/bookshelf", "prop/pots"],
            decorOnCeilings = ["prop/chandelier", "prop/hanging_lamp"],
        },
        new DungeonRoomSkin(FireGrotto)
        {
            tileSet = "fire_grotto",
            lip = "tile/lip_fire_grotto",
            growth = ["prop/tuft_fire_grotto_a", "prop/tuft_fire_grotto_b"],
            animal = "prop/animal_fire_grotto",
            buried =
            [
                "prop/buried_beast", "prop/buried_forge", "prop/buried_vein_fire", "prop/buried_cart", "prop/buried_wheel",
                "prop/buried_geode",
            ],
            tones = "3e222c 643a3c a66f55 764a46 19243a 222f4a 2d3c5c 1e2a43 1d283f 131c2e 2f4062 4a6290 7a94b8",
            sceneries =
            [
                new("fire_grotto", "fire_grotto", Mass.slabs, Landmark.timber, Hex("#643a3c"), Hex("#222f4a"), Hex("#ff9a50"), west, RoomFire.lava),
                new(null, "raven_lair", Mass.earth, Landmark.rib, Hex("#706a76"), Hex("#1c3244"), Hex("#a8ccff"), north + east, RoomFire.amber),
                new("stone", "rozeradu_lair", Mass.basalt, Landmark.chain, Hex("#34444e"), Hex("#26321e"), Hex("#ff6a28"), south, RoomFire.lava),
                new(null, "stone", Mass.strata, Landmark.pipe, Hex("#7e5a2c"), Hex("#2a2044"), Hex("#ffc070"), north + west, RoomFire.candle),
                new("blue_dungeon", "sewers", Mass.herringbone, Landmark.lancet, Hex("#44586a"), Hex("#38203a"), Hex("#a8d0ff"), east, RoomFire.rose),
            ],
            musicTrack = MusicTrackID.FireGrotto,
            glowOfBrightBlocks = Hex("#ff6a18"),
            coloursOfFlyers = Flyers("the kilns", "ffe6cc", "ecc0a0", "ffb04a", "d85a24"),
            dressOfFoes = new(
                "the kilns", "e7dbd3 c4ada8 f8a5c9 c85c90 96c0ff 4883d9 c1e6a8 7cac57 caaffb 9069cc 91dee1 2facb2 9fddab 4da765",
                "f0dcd4 b08c88", "c0b4b4 8e8284 66595c"),
            windows = ["prop/window_kilns", "prop/window_crucible"],
            windowsAtNight = ["prop/window_bottles"],
            night = EveningLight.OfMoon with { Glow = Hex("#ff8a40") },
            evening = new EveningLight(Hex("#ff5a20"), Hex("#ffa050")),
            decorOnWalls =
            [
                "prop/wall_tools", "prop/bellows", "prop/stove_hatch", "prop/cogs", "prop/ingots", "prop/horseshoes", "prop/shackles", "prop/wall_grate",
            ],
            decorOnFloors = ["prop/stalagmites", "prop/bones_a", "prop/crate", "prop/crate_open", "prop/bones_b", "prop/anvil"],
            decorOnCeilings = ["prop/stalactites", "prop/crucible"],
        },
        new DungeonRoomSkin(RozeraduLair)
        {
            tileSet = "rozeradu_lair",
            lip = "tile/lip_rozeradu_lair",
            growth = ["prop/tuft_rozeradu_lair_a", "prop/tuft_rozeradu_lair_b"],
            animal = "prop/animal_rozeradu_lair",
            buried =
            [
                "prop/buried_face", "prop/buried_serpent", "prop/buried_cages", "prop/buried_wheel", "prop/buried_cart",
                "prop/buried_bell",
            ],
            tones = "3f1a28 5e2f40 935d70 764455 0e2b26 1a362f 274539 13302a 11302a 0a211c 1c4539 396154 5e8c78",
            sceneries =
            [
                new("rozeradu_lair", "rozeradu_lair", Mass.slabs, Landmark.chain, Hex("#5e2f40"), Hex("#1a362f"), Hex("#ff8a7a"), west, RoomFire.candle),
                new("sewers", "stone", Mass.strata, Landmark.timber, Hex("#6c5e38"), Hex("#361a34"), Hex("#ffd080"), north + west, RoomFire.amber),
                new("stone", "sewers", Mass.herringbone, Landmark.lancet, Hex("#46487a"), Hex("#1c3448"), Hex("#9cc4ff"), north + east, RoomFire.ice),
                new(null, "raven_lair", Mass.earth, Landmark.root, Hex("#3a6060"), Hex("#2e2046"), Hex("#c0f0c8"), north + east, RoomFire.wisp),
                new("fire_grotto", "blue_dungeon", Mass.basalt, Landmark.pipe, Hex("#7a4430"), Hex("#26244a"), Hex("#ff8a40"), south, RoomFire.lava),
            ],
            dressOfFoes = new(
                "the cells", "e9dcc8 c4ad94 92dedd 2fadad c4b2fe 896cd0 c6e4a4 84a94f 90c3fe 3d88da f6a5cf c55c98 a4dba4 57a45b",
                "c4ecdc 74ac9c", "c8c0d4 968aaf 6c6085"),
            musicTrack = MusicTrackID.Cells,
            glowOfBrightBlocks = Hex("#5a2c90"),
            windows = ["prop/window_towers", "prop/window_cages"],
            windowsAtNight = ["prop/window_storm"],
            night = EveningLight.OfMoon with { Glow = Hex("#a890d8") },
            evening = new EveningLight(Hex("#ff3a58"), Hex("#ff8a7a")),
            decorOnWalls = ["prop/trophy_horns", "prop/banner_horns", "prop/wall_tally", "prop/shackles", "prop/wall_notice", "prop/window_barred"],
            decorOnFloors = ["prop/throne", "prop/brazier", "prop/pillar_broken", "prop/bones_b", "prop/sack", "prop/crate"],
            decorOnCeilings = ["prop/gibbet", "prop/cobweb_b"],
        },
        new DungeonRoomSkin(BlueDungeon)
        {
            tileSet = "blue_dungeon",
            lip = "tile/lip_blue_dungeon",
            growth = ["prop/tuft_blue_dungeon_a", "prop/tuft_blue_dungeon_b"],
            animal = "prop/animal_blue_dungeon",
            drips = true,
            buried =
            [
                "prop/buried_ship", "prop/buried_beast", "prop/buried_vein_ice", "prop/buried_shell", "prop/buried_geode",
                "prop/buried_wheel",
            ],
            tones = "20355c 36568c 86abd2 4668a0 251c3e 33274f 413262 2d2247 2a2044 1d1533 44366a 6a5a96 9a8cc0",
            sceneries =
            [
                new("blue_dungeon", "blue_dungeon", Mass.ashlar, Landmark.pillar, Hex("#36568c"), Hex("#33274f"), Hex("#ffa080"), west, RoomFire.ice),
                new(null, "raven_lair", Mass.strata, Landmark.rib, Hex("#62489a"), Hex("#123c4a"), Hex("#ff9ac0"), north + west, RoomFire.rose),
                new("sewers", "fire_grotto", Mass.basalt, Landmark.water, Hex("#3e7490"), Hex("#182a54"), Hex("#c4e4ff"), north + east, RoomFire.amber),
                new("sanctuary", "sanctuary", Mass.herringbone, Landmark.chain, Hex("#70808c"), Hex("#36204c"), Hex("#ffe0d0"), north + east, RoomFire.ice),
                new("stone", "stone", Mass.slabs, Landmark.timber, Hex("#2a6c68"), Hex("#3e2038"), Hex("#ffb080"), south, RoomFire.candle),
            ],
            musicTrack = MusicTrackID.BlueDistrict,
            glowOfBrightBlocks = Hex("#6fd8ff"),
            coloursOfFlyers = Flyers("the ice", "fffdf4", "c4e0f4", "a8e4ff", "4a8cdc"),
            dressOfFoes = new(
                "the ice", "e4ecf4 adc0d8 bce7ad 74ae5f cfadf7 9667c8 91dde5 2fabb8 9adeb1 43aa6f fba5c3 cc5c89 9bbeff 527ed7",
                "dce8f4 9db7d5", "d4e4fd 9db4d9 738bb0"),
            windows = ["prop/window_peaks", "prop/window_icebound"],
            windowsAtNight = ["prop/window_curtains"],
            night = EveningLight.OfMoon with { Glow = Hex("#e070b8") },
            decorOnWalls = ["prop/snowshoes", "prop/antlers", "prop/window_barred", "prop/skis", "prop/wall_grate", "prop/hourglass"],
            decorOnFloors = ["prop/snow_heap", "prop/sledge", "prop/barrel", "prop/crate"],
            decorOnCeilings = ["prop/icicles", "prop/cobweb_b"],
        },
        new DungeonRoomSkin(RavenLair)
        {
            tileSet = "raven_lair",
            lip = "tile/lip_raven_lair",
            growth = ["prop/tuft_raven_lair_a", "prop/tuft_raven_lair_b"],
            animal = "prop/animal_raven_lair",
            animalOnWings = "prop/animal_raven_lair_away",
            buried =
            [
                "prop/buried_graves", "prop/buried_serpent", "prop/buried_roots", "prop/buried_face", "prop/buried_beast",
                "prop/buried_bell",
            ],
            tones = "272e3c 424b5c 7c8698 566072 1f2819 2a3421 374229 242f1d 222d1b 172012 333f26 55633f 7d8a62",
            sceneries =
            [
                new("raven_lair", "raven_lair", Mass.earth, Landmark.root, Hex("#424b5c"), Hex("#2a3421"), Hex("#ffdf96"), west, RoomFire.wisp),
                new("sewers", "sewers", Mass.basalt, Landmark.pillar, Hex("#6c444c"), Hex("#1c3438"), Hex("#ff9a8a"), north + west, RoomFire.amber),
                new(null, "fire_grotto", Mass.strata, Landmark.timber, Hex("#6a5838"), Hex("#2a2444"), Hex("#ffb860"), south, RoomFire.candle),
                new("rozeradu_lair", "blue_dungeon", Mass.slabs, Landmark.rib, Hex("#544a7c"), Hex("#20362a"), Hex("#c0c8ff"), east, RoomFire.ice),
                new("sanctuary", "stone", Mass.herringbone, Landmark.lancet, Hex("#38607a"), Hex("#2c2038"), Hex("#a8ccff"), north + east, RoomFire.amber),
            ],
            musicTrack = MusicTrackID.Graveyard,
            coloursOfFlyers = Flyers("the graves", "fffbe6", "dcdcb8", "b4bcf0", "5e68b8"),
            dressOfFoes = new(
                "the graves", "e0e0c4 b4b490 c4e5a6 81aa52 92c2fe 4186d9 f7a5cd c65c95 a2dca7 53a55f 91dedf 2fadaf c6b1fd 8c6bcf",
                "e8e4fc a8a0d4", "d0ccac 9f9e7c 76795e"),
            windows = ["prop/window_graves", "prop/window_chapel"],
            windowsAtNight = ["prop/window_owl"],
            night = EveningLight.OfMoon with { Glow = Hex("#90b060") },
            evening = new EveningLight(Hex("#ffb050"), Hex("#ffdf96")),
            decorOnWalls = ["prop/plaque_skull", "prop/wreath", "prop/urns", "prop/grave_tools", "prop/hourglass", "prop/dead_lantern"],
            decorOnFloors = ["prop/gravestone_a", "prop/dead_tree", "prop/coffin_lid", "prop/gravestone_b", "prop/bones_a", "prop/pillar_broken"],
            decorOnCeilings = ["prop/ivy", "prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin_HydraLair(Sewers)
        {
            tileSet = "sewers",
            lip = "tile/lip_sewers",
            growth = ["prop/tuft_sewers_a", "prop/tuft_sewers_b"],
            animal = "prop/animal_sewers",
            drips = true,
            buried =
            [
                "prop/buried_pipes", "prop/buried_serpent", "prop/buried_roots", "prop/buried_casks", "prop/buried_wheel",
                "prop/buried_shell",
            ],
            tones = "1b3a38 2d5a4e 64957a 3d6c5c 2b1830 3a2140 492b4e 341d39 301b36 22122a 4a2a4e 74466c a0708c",
            sceneries =
            [
                new("sewers", "sewers", Mass.ashlar, Landmark.water, Hex("#2d5a4e"), Hex("#3a2140"), Hex("#ffb070"), west, RoomFire.verdigris),
                new("stone", "stone", Mass.herringbone, Landmark.pillar, Hex("#38586e"), Hex("#1c2e44"), Hex("#a0ccff"), north + east, RoomFire.amber),
                new("blue_dungeon", "rozeradu_lair", Mass.basalt, Landmark.pipe, Hex("#5a4478"), Hex("#143c3a"), Hex("#ff90b0"), north + west, RoomFire.rose),
                new(null, "raven_lair", Mass.earth, Landmark.root, Hex("#68703e"), Hex("#24284a"), Hex("#d8eca0"), north + east, RoomFire.wisp),
                new("fire_grotto", "fire_grotto", Mass.strata, Landmark.chain, Hex("#7c4c34"), Hex("#183a34"), Hex("#ff8a40"), south, RoomFire.lava),
            ],
            musicTrack = MusicTrackID.Sewers,
            coloursOfFlyers = Flyers("the drains", "ecfff8", "b4dccc", "ffb0cc", "c2507e"),
            dressOfFoes = new(
                "the drains", "e6dade c2adb3 91dde4 2facb7 9adeaf 46a96d faa5c4 cb5c8a 9abefe 507fd7 bde7ac 76ae5e ceaef8 9567c9",
                "e4c8c4 b48e91", "b8dccc 7ba99b 5b857b"),
            windows = ["prop/window_drain", "prop/window_culvert"],
            windowsAtNight = ["prop/window_tank"],
            night = EveningLight.OfMoon with { Glow = Hex("#40c8b0") },
            evening = new EveningLight(Hex("#ff5a80"), Hex("#ffb070")),
            decorOnWalls = ["prop/pipe_wall", "prop/valve", "prop/banner_hydra", "prop/fish_trophy", "prop/net", "prop/gauge"],
            decorOnFloors = ["prop/sack", "prop/barrel_tap", "prop/barrel", "prop/pots"],
            decorOnCeilings = ["prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin(Sanctuary)
        {
            tileSet = "sanctuary",
            lip = "tile/lip_sanctuary",
            growth = ["prop/tuft_sanctuary_a", "prop/tuft_sanctuary_b"],
            animal = "prop/animal_sanctuary",
            animalOnWings = "prop/animal_sanctuary_away",
            buried =
            [
                "prop/buried_organ", "prop/buried_graves", "prop/buried_sun", "prop/buried_face", "prop/buried_books",
                "prop/buried_bell",
            ],
            tones = "45301a 6a4c28 b08a54 826038 1c2148 272e5c 333c70 222852 1f254c 151a3a 36407a 5a66a4 8e98cc",
            sceneries =
            [
                new("sanctuary", "sanctuary", Mass.ashlar, Landmark.pillar, Hex("#86622c"), Hex("#203464"), Hex("#ffc070"), west, RoomFire.candle),
                new("stone", "stone", Mass.herringbone, Landmark.lancet, Hex("#7a7468"), Hex("#24224e"), Hex("#b8d4ff"), north + east, RoomFire.ice),
                new("rozeradu_lair", "sanctuary", Mass.slabs, Landmark.chain, Hex("#84403c"), Hex("#1a3c4c"), Hex("#ff9050"), south, RoomFire.lava),
                new("blue_dungeon", "blue_dungeon", Mass.basalt, Landmark.water, Hex("#4e649c"), Hex("#3c2248"), Hex("#c0d8ff"), east, RoomFire.candle),
                new(null, "sewers", Mass.strata, Landmark.root, Hex("#4e7054"), Hex("#38204a"), Hex("#ffe0a0"), north + west, RoomFire.amber),
            ],
            musicTrack = MusicTrackID.Sanctuary,
            coloursOfFlyers = Flyers("the chapel", "fff3f6", "dccaf4", "d8baff", "8a5ccc"),
            dressOfFoes = new(
                "the chapel", "f0e8d8 c6b592 fca5c0 cd5c86 98dfb3 40ab73 91dde7 30abb9 d1adf6 9966c6 bae8af 71af63 9ebcfe 567cd7",
                "f4ece8 b4a4b0", "ece4e0 bbb3bb 898591"),
            windows = ["prop/window_rose", "prop/window_saint"],
            windowsAtNight = ["prop/window_stars"],
            night = EveningLight.OfMoon with { Glow = Hex("#5070e0") },
            evening = new EveningLight(Hex("#ff9040"), Hex("#ffc070")),
            decorOnWalls = ["prop/sun_relief", "prop/tapestry_sun", "prop/window_lancet", "prop/lyre", "prop/chimes", "prop/window_round"],
            decorOnFloors = ["prop/candelabra", "prop/rug", "prop/pots", "prop/lectern"],
            decorOnCeilings = ["prop/censer", "prop/hanging_lamp"],
        },
    ];

    /// <summary>
    /// Must stay below All: static fields are set in the order of the text, and above it the array
    /// would still be null. Default reads Generic by the indexer and so relies on that skin being
    /// in the array, whereas Get answers null for any ID without a skin.
    /// </summary>
    private static readonly OrderedMap<DungeonRoomSkinID, DungeonRoomSkin> byID = All.ToOrderedMap(static skin => skin.id);

    /// <summary>Of every room that has no other.</summary>
    public static DungeonRoomSkin Default => byID[Generic];

    /// <summary>Null for the ID Null.</summary>
    public static DungeonRoomSkin? Get(DungeonRoomSkinID id) => byID.GetValueOrDefault(id);
}
