using static Cindervale.DungeonRoomSkinID;

namespace Cindervale;

public partial class DungeonRoomSkin
{
    public static readonly DungeonRoomSkin[] All =
    [
        new DungeonRoomSkin(Generic)
        {
            tileSet = "stone",
            lip = "tile/ash_lip",
            mass = "tile/mass_ashlar",
            buried =
            [
                "prop/buried_hall", "prop/buried_window", "prop/buried_stairs", "prop/buried_books", "prop/buried_bell",
                "prop/buried_casks", "prop/buried_door", "prop/buried_niche",
            ],
            tones = TonesOfPictures,
            musicTrack = MusicTrackID.CindervaleKeep,
            glowOfBrightBlocks = Color.Hex("#ff5418"),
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
            mass = "tile/mass_slabs",
            buried =
            [
                "prop/buried_beast", "prop/buried_forge", "prop/buried_vein_fire", "prop/buried_cart", "prop/buried_wheel",
                "prop/buried_geode",
            ],
            tones = "3e222c 643a3c a66f55 764a46 19243a 222f4a 2d3c5c 1e2a43 1d283f 131c2e 2f4062 4a6290 7a94b8",
            musicTrack = MusicTrackID.FireGrotto,
            glowOfBrightBlocks = Color.Hex("#ff6a18"),
            windows = ["prop/window_kilns", "prop/window_crucible"],
            evening = new EveningLight(Color.Hex("#ff5a20"), Color.Hex("#ffa050")),
            decorOnWalls = ["prop/wall_grate", "prop/wall_tools", "prop/stove_hatch", "prop/shackles"],
            decorOnFloors = ["prop/stalagmites", "prop/bones_a", "prop/bones_b", "prop/crate", "prop/crate_open"],
            decorOnCeilings = ["prop/stalactites"],
        },
        new DungeonRoomSkin(RozeraduLair)
        {
            tileSet = "rozeradu_lair",
            lip = "tile/lip_rozeradu_lair",
            mass = "tile/mass_slabs",
            buried =
            [
                "prop/buried_stairs", "prop/buried_face", "prop/buried_cell", "prop/buried_cages", "prop/buried_wheel",
                "prop/buried_cart", "prop/buried_door",
            ],
            tones = "3f1a28 5e2f40 935d70 764455 0e2b26 1a362f 274539 13302a 11302a 0a211c 1c4539 396154 5e8c78",
            musicTrack = MusicTrackID.Cells,
            glowOfBrightBlocks = Color.Hex("#a040ff"),
            windows = ["prop/window_towers", "prop/window_cages"],
            evening = new EveningLight(Color.Hex("#ff3a58"), Color.Hex("#ff8a7a")),
            decorOnWalls = ["prop/trophy_horns", "prop/banner_horns", "prop/wall_tally", "prop/shackles", "prop/wall_notice", "prop/window_barred"],
            decorOnFloors = ["prop/throne", "prop/brazier", "prop/pillar_broken"],
        },
        new DungeonRoomSkin(BlueDungeon)
        {
            tileSet = "blue_dungeon",
            lip = "tile/lip_blue_dungeon",
            mass = "tile/mass_ashlar",
            buried =
            [
                "prop/buried_ship", "prop/buried_vein_ice", "prop/buried_shell", "prop/buried_cell", "prop/buried_hall",
                "prop/buried_geode", "prop/buried_door",
            ],
            tones = "20355c 36568c 86abd2 4668a0 251c3e 33274f 413262 2d2247 2a2044 1d1533 44366a 6a5a96 9a8cc0",
            musicTrack = MusicTrackID.BlueDistrict,
            glowOfBrightBlocks = Color.Hex("#6fd8ff"),
            windows = ["prop/window_peaks", "prop/window_icebound"],
            decorOnWalls = ["prop/shackles", "prop/antlers", "prop/window_barred", "prop/skis", "prop/wall_grate"],
            decorOnCeilings = ["prop/icicles", "prop/cobweb_b"],
        },
        new DungeonRoomSkin(RavenLair)
        {
            tileSet = "raven_lair",
            lip = "tile/lip_raven_lair",
            mass = "tile/mass_earth",
            buried =
            [
                "prop/buried_graves", "prop/buried_serpent", "prop/buried_roots", "prop/buried_face", "prop/buried_beast",
                "prop/buried_bell", "prop/buried_niche",
            ],
            tones = "272e3c 424b5c 7c8698 566072 1f2819 2a3421 374229 242f1d 222d1b 172012 333f26 55633f 7d8a62",
            musicTrack = MusicTrackID.Graveyard,
            windows = ["prop/window_graves", "prop/window_chapel"],
            evening = new EveningLight(Color.Hex("#ffb050"), Color.Hex("#ffdf96")),
            decorOnWalls = ["prop/plaque_skull", "prop/wreath"],
            decorOnFloors = ["prop/gravestone_a", "prop/gravestone_b", "prop/dead_tree", "prop/pillar_broken"],
            decorOnCeilings = ["prop/ivy", "prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin_HydraLair(Sewers)
        {
            tileSet = "sewers",
            lip = "tile/lip_sewers",
            mass = "tile/mass_ashlar",
            buried =
            [
                "prop/buried_pipes", "prop/buried_serpent", "prop/buried_roots", "prop/buried_casks", "prop/buried_wheel",
                "prop/buried_shell", "prop/buried_niche",
            ],
            tones = "1b3a38 2d5a4e 64957a 3d6c5c 2b1830 3a2140 492b4e 341d39 301b36 22122a 4a2a4e 74466c a0708c",
            musicTrack = MusicTrackID.Sewers,
            windows = ["prop/window_drain", "prop/window_culvert"],
            evening = new EveningLight(Color.Hex("#ff5a80"), Color.Hex("#ffb070")),
            decorOnWalls = ["prop/pipe_wall", "prop/valve", "prop/banner_hydra", "prop/fish_trophy"],
            decorOnFloors = ["prop/sack"],
            decorOnCeilings = ["prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin(Sanctuary)
        {
            tileSet = "sanctuary",
            lip = "tile/lip_sanctuary",
            mass = "tile/mass_ashlar",
            buried =
            [
                "prop/buried_hall", "prop/buried_organ", "prop/buried_window", "prop/buried_sun", "prop/buried_graves",
                "prop/buried_books", "prop/buried_door",
            ],
            tones = "45301a 6a4c28 b08a54 826038 1c2148 272e5c 333c70 222852 1f254c 151a3a 36407a 5a66a4 8e98cc",
            musicTrack = MusicTrackID.Sanctuary,
            windows = ["prop/window_rose", "prop/window_saint"],
            evening = new EveningLight(Color.Hex("#ff9040"), Color.Hex("#ffc070")),
            decorOnWalls = ["prop/sun_relief", "prop/tapestry_sun", "prop/window_lancet", "prop/lyre", "prop/window_round"],
            decorOnFloors = ["prop/candelabra", "prop/rug"],
        },
    ];

    private static readonly OrderedMap<DungeonRoomSkinID, DungeonRoomSkin> byID = All.ToOrderedMap(static skin => skin.id);

    /// <summary>Of every room that has no other.</summary>
    public static DungeonRoomSkin Default => byID[Generic];

    /// <summary>Null for the ID Null.</summary>
    public static DungeonRoomSkin? Get(DungeonRoomSkinID id) => byID.GetValueOrDefault(id);
}
