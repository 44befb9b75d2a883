using static Cindervale.DungeonRoomSkinID;

namespace Cindervale;

public partial class DungeonRoomSkin
{
    private static readonly Vector2 north = new(0f, 1f), east = new(1f, 0f), south = new(0f, -1f), west = new(-1f, 0f);

    public static readonly DungeonRoomSkin[] All =
    [
        new DungeonRoomSkin(Generic)
        {
            tileSet = "stone",
            lip = "tile/ash_lip",
            buried =
            [
                "prop/buried_sun", "prop/buried_face", "prop/buried_books", "prop/buried_wheel", "prop/buried_bell",
                "prop/buried_casks",
            ],
            smallBuried = ["prop/buried_cat", "prop/buried_paw", "prop/buried_crown", "prop/buried_hourglass"],
            tones = TonesOfPictures,
            sceneries =
            [
                new("stone", "stone", Mass.ashlar, null, Color.Hex("#4d3766"), Color.Hex("#1d424c"), Color.Hex("#ff9a6a"), west, RoomFire.amber),
            ],
            musicTrack = MusicTrackID.CindervaleKeep,
            glowOfBrightBlocks = Color.Hex("#ff5418"),
            hasEmbers = true,
            windows = ["prop/window_vale", "prop/window_bridge"],
            windowsToTheWest = ["prop/window_mill", "prop/window_falls"],
            windowsToTheEast = ["prop/window_moon", "prop/window_comet"],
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
            buried = ["prop/buried_forge", "prop/buried_vein_fire", "prop/buried_cart", "prop/buried_wheel", "prop/buried_geode"],
            smallBuried = ["prop/buried_tools", "prop/buried_horseshoe", "prop/buried_cat", "prop/buried_hourglass"],
            tones = "3e222c 643a3c a66f55 764a46 19243a 222f4a 2d3c5c 1e2a43 1d283f 131c2e 2f4062 4a6290 7a94b8",
            sceneries =
            [
                new("fire_grotto", "fire_grotto", Mass.slabs, Landmark.timber, Color.Hex("#7c3e26"), Color.Hex("#1c3440"), Color.Hex("#ff9a50"), west, RoomFire.amber),
                new(null, "raven_lair", Mass.earth, Landmark.rib, Color.Hex("#4c4450"), Color.Hex("#461410"), Color.Hex("#c8b0ff"), north + east, RoomFire.candle),
                new("stone", "rozeradu_lair", Mass.basalt, Landmark.chain, Color.Hex("#762d27"), Color.Hex("#20283c"), Color.Hex("#ff6a28"), south, RoomFire.amber),
                new(null, "stone", Mass.strata, Landmark.pipe, Color.Hex("#6c5a54"), Color.Hex("#35091a"), Color.Hex("#ffc070"), north + west, RoomFire.candle),
                new("blue_dungeon", "sewers", Mass.herringbone, Landmark.lancet, Color.Hex("#8e715d"), Color.Hex("#1c2442"), Color.Hex("#a8d0ff"), east, RoomFire.amber) { Vista = Vista.glowingMountain, VistaLater = Vista.worksByNight },
            ],
            coloursLater =
            [
                "856e62 5c0e57 amber", "662e47 16303a amber", "8a553e 221f47 amber", "5c4c44 26104a amber", "8a4731 083216 amber",
                "58505c 0f235c amber", "8d604b 133a28 amber", "8b837b 401048 amber", "8c462f 1f0e39 amber", "75392c 1c0c48 amber",
            ],
            innerRocks = [Color.Hex("#84482c"), Color.Hex("#7c5a34"), Color.Hex("#6c3448")],
            ages = [Age.crystal, Age.iron, Age.fungus],
            musicTrack = MusicTrackID.FireGrotto,
            glowOfBrightBlocks = Color.Hex("#ff6a18"),
            coloursOfFlyers = Flyers("the kilns", "f4ece8", "c4b4b4", "d84a68", "7c1c3c"),
            dressOfFoes = new("the kilns", "e7dbd3 c4ada8 f8a5c9 c85c90 96c0ff 4883d9 c1e6a8 7cac57 caaffb 9069cc 91dee1 2facb2 9fddab 4da765", "f0dcd4 b08c88", "c0b4b4 8e8284 66595c", Coverings.ash),
            windows = ["prop/window_kilns", "prop/window_crucible", "prop/window_chimneys"],
            windowsToTheWest = ["prop/window_mill", "prop/window_vale", "prop/window_bridge", "prop/window_balloons", "prop/window_dragon"],
            windowsAtNight = ["prop/window_bottles", "prop/window_train"],
            windowsToTheEast = ["prop/window_comet", "prop/window_broken", "prop/window_moon", "prop/window_eclipse"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#ff8a40") },
            evening = new EveningLight(Color.Hex("#ff5a20"), Color.Hex("#ffa050")),
            murals = ["prop/mural_flame", "prop/mural_hammer", "prop/mural_moth", "prop/mural_kiln", "prop/mural_horned"],
            decorOnWalls =
            [
                "prop/wall_tools", "prop/bellows", "prop/stove_hatch", "prop/apron", "prop/ingots", "prop/smith_sign", "prop/horseshoes", "prop/shackles", "prop/wall_grate", "prop/gauntlets",
            ],
            decorOnFloors =
            [
                "prop/stalagmites", "prop/bones_a", "prop/minecart", "prop/crate", "prop/firewood", "prop/crate_open", "prop/bones_b", "prop/anvil", "prop/grindstone",
            ],
            decorOnCeilings = ["prop/stalactites", "prop/crucible"],
        },
        new DungeonRoomSkin(RozeraduLair)
        {
            tileSet = "rozeradu_lair",
            lip = "tile/lip_rozeradu_lair",
            growth = ["prop/tuft_rozeradu_lair_a", "prop/tuft_rozeradu_lair_b"],
            animal = "prop/animal_rozeradu_lair",
            buried = ["prop/buried_cages", "prop/buried_face", "prop/buried_serpent", "prop/buried_wheel", "prop/buried_casks"],
            smallBuried = ["prop/buried_skull", "prop/buried_hand", "prop/buried_crown", "prop/buried_horseshoe"],
            tones = "3f1a28 5e2f40 935d70 764455 0e2b26 1a362f 274539 13302a 11302a 0a211c 1c4539 396154 5e8c78",
            sceneries =
            [
                new("rozeradu_lair", "rozeradu_lair", Mass.slabs, Landmark.chain, Color.Hex("#5e3874"), Color.Hex("#12382c"), Color.Hex("#ff84b8"), west, RoomFire.amber) { Vista = Vista.towersAtSunset, VistaLater = Vista.moonOverTowers },
                new("sewers", "stone", Mass.strata, Landmark.timber, Color.Hex("#756756"), Color.Hex("#351353"), Color.Hex("#ffd080"), north + west, RoomFire.amber),
                new("stone", "sewers", Mass.herringbone, Landmark.lancet, Color.Hex("#4f4784"), Color.Hex("#3e1622"), Color.Hex("#9cc4ff"), north + east, RoomFire.rose),
                new(null, "raven_lair", Mass.earth, Landmark.root, Color.Hex("#6d3762"), Color.Hex("#15284f"), Color.Hex("#c0f0c8"), north + east, RoomFire.amber),
                new("fire_grotto", "blue_dungeon", Mass.basalt, Landmark.pipe, Color.Hex("#6a5673"), Color.Hex("#0e3a40"), Color.Hex("#ff8a40"), south, RoomFire.amber),
            ],
            coloursLater =
            [
                "585e85 3a0c48 amber", "7d486f 1b2f17 amber", "815c67 14334b amber", "503883 092c1f amber", "71527e 401a1a rose",
                "775f8a 2c1119 rose", "5f498c 400c2c candle", "848160 2b0d52 amber", "845379 083739 amber", "857667 0b3a26 amber",
            ],
            innerRocks = [Color.Hex("#584684"), Color.Hex("#6e4a90"), Color.Hex("#7a4662")],
            ages = [Age.iron, Age.wax, Age.bloom],
            musicTrack = MusicTrackID.Cells,
            glowOfBrightBlocks = Color.Hex("#5a2c90"),
            dressOfFoes = new("the cells", "e9dcc8 c4ad94 92dedd 2fadad c4b2fe 896cd0 c6e4a4 84a94f 90c3fe 3d88da f6a5cf c55c98 a4dba4 57a45b", "c4ecdc 74ac9c", "c8c0d4 968aaf 6c6085", Coverings.wax),
            windows = ["prop/window_towers", "prop/window_cages", "prop/window_escape"],
            windowsToTheWest = ["prop/window_bridge", "prop/window_vale", "prop/window_geese", "prop/window_dragon"],
            windowsAtNight = ["prop/window_storm", "prop/window_watch"],
            windowsToTheEast = ["prop/window_moon", "prop/window_comet", "prop/window_broken", "prop/window_eclipse"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#a890d8") },
            evening = new EveningLight(Color.Hex("#ff3a58"), Color.Hex("#ff8a7a")),
            murals = ["prop/mural_eye", "prop/mural_hourglass", "prop/mural_raven", "prop/mural_horned", "prop/mural_flame"],
            decorOnWalls =
            [
                "prop/trophy_horns", "prop/banner_horns", "prop/wall_tally", "prop/shackles", "prop/wall_notice", "prop/iron_mask", "prop/birdcage", "prop/scratched_painting", "prop/window_barred",
            ],
            decorOnFloors =
            [
                "prop/throne", "prop/brazier", "prop/bunk", "prop/pillar_broken", "prop/stocks", "prop/bones_b", "prop/sack", "prop/crate", "prop/bucket",
            ],
            decorOnCeilings = ["prop/gibbet", "prop/cobweb_b"],
        },
        new DungeonRoomSkin(BlueDungeon)
        {
            tileSet = "blue_dungeon",
            lip = "tile/lip_blue_dungeon",
            growth = ["prop/tuft_blue_dungeon_a", "prop/tuft_blue_dungeon_b"],
            animal = "prop/animal_blue_dungeon",
            drips = true,
            buried = ["prop/buried_ship", "prop/buried_vein_ice", "prop/buried_beast", "prop/buried_shell", "prop/buried_geode"],
            smallBuried = ["prop/buried_fern", "prop/buried_fish", "prop/buried_moon", "prop/buried_anchor"],
            tones = "20355c 36568c 86abd2 4668a0 251c3e 33274f 413262 2d2247 2a2044 1d1533 44366a 6a5a96 9a8cc0",
            sceneries =
            [
                new("blue_dungeon", "blue_dungeon", Mass.ashlar, Landmark.pillar, Color.Hex("#416c95"), Color.Hex("#32133f"), Color.Hex("#ffa080"), west, RoomFire.amber),
                new(null, "raven_lair", Mass.strata, Landmark.rib, Color.Hex("#786d97"), Color.Hex("#112a1e"), Color.Hex("#ff9ac0"), north + west, RoomFire.amber),
                new("sewers", "fire_grotto", Mass.basalt, Landmark.water, Color.Hex("#2e5998"), Color.Hex("#400d3f"), Color.Hex("#c4e4ff"), north + east, RoomFire.ice),
                new("sanctuary", "sanctuary", Mass.herringbone, Landmark.chain, Color.Hex("#4c8781"), Color.Hex("#230e44"), Color.Hex("#ffe0d0"), north + east, RoomFire.amber) { Vista = Vista.northernLight, VistaLater = Vista.roseOnPeaks },
                new("stone", "stone", Mass.slabs, Landmark.timber, Color.Hex("#526998"), Color.Hex("#10304e"), Color.Hex("#ffb080"), south, RoomFire.amber),
            ],
            coloursLater =
            [
                "77678c 1c3342 amber", "465390 0a4440 amber", "876477 232359 amber", "4c7e8a 411a39 ice", "666696 0c4038 amber",
                "7c7091 0a3060 amber", "427c8f 35104b amber", "796d96 083d39 amber", "3d5f9d 3c0c2c ice", "5a8096 461c47 amber",
            ],
            innerRocks = [Color.Hex("#3e7488"), Color.Hex("#48609c"), Color.Hex("#6460a0")],
            ages = [Age.coral, Age.crystal, Age.iron],
            musicTrack = MusicTrackID.BlueDistrict,
            glowOfBrightBlocks = Color.Hex("#ff9a4a"),
            coloursOfFlyers = Flyers("the ice", "fffdf4", "c4e0f4", "a8e4ff", "4a8cdc"),
            dressOfFoes = new("the ice", "e4ecf4 adc0d8 bce7ad 74ae5f cfadf7 9667c8 91dde5 2fabb8 9adeb1 43aa6f fba5c3 cc5c89 9bbeff 527ed7", "dce8f4 9db7d5", "d4e4fd 9db4d9 738bb0", Coverings.snow),
            windows = ["prop/window_peaks", "prop/window_icebound", "prop/window_igloo"],
            windowsToTheWest = ["prop/window_falls", "prop/window_balloons", "prop/window_bridge", "prop/window_dragon"],
            windowsAtNight = ["prop/window_curtains", "prop/window_whale"],
            windowsToTheEast = ["prop/window_harbour", "prop/window_moon", "prop/window_comet", "prop/window_lanterns"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#e070b8") },
            murals = ["prop/mural_stag", "prop/mural_mountain", "prop/mural_snowflake", "prop/mural_moth", "prop/mural_moon"],
            decorOnWalls =
            [
                "prop/snowshoes", "prop/antlers", "prop/window_barred", "prop/thermometer", "prop/skis", "prop/mittens", "prop/pelt", "prop/wall_grate", "prop/hourglass",
            ],
            decorOnFloors =
            [
                "prop/snow_heap", "prop/ice_lantern", "prop/firewood", "prop/brazier", "prop/ice_blocks", "prop/sledge", "prop/barrel", "prop/crate", "prop/fish_crate",
            ],
            decorOnCeilings = ["prop/icicles", "prop/cobweb_b", "prop/hanging_lamp", "prop/icicles"],
        },
        new DungeonRoomSkin(RavenLair)
        {
            tileSet = "raven_lair",
            lip = "tile/lip_raven_lair",
            growth = ["prop/tuft_raven_lair_a", "prop/tuft_raven_lair_b"],
            animal = "prop/animal_raven_lair",
            animalOnWings = "prop/animal_raven_lair_away",
            buried = ["prop/buried_graves", "prop/buried_roots", "prop/buried_beast", "prop/buried_bell", "prop/buried_face"],
            smallBuried = ["prop/buried_skull", "prop/buried_fern", "prop/buried_moon", "prop/buried_tools"],
            tones = "272e3c 424b5c 7c8698 566072 1f2819 2a3421 374229 242f1d 222d1b 172012 333f26 55633f 7d8a62",
            sceneries =
            [
                new("raven_lair", "raven_lair", Mass.earth, Landmark.root, Color.Hex("#4b652b"), Color.Hex("#242450"), Color.Hex("#ffdf96"), west, RoomFire.amber) { Vista = Vista.moonrise, VistaLater = Vista.violetEvening },
                new("sewers", "sewers", Mass.basalt, Landmark.pillar, Color.Hex("#5a6a7c"), Color.Hex("#20381a"), Color.Hex("#ff94a8"), north + west, RoomFire.amber) { Vista = Vista.violetEvening, VistaLater = Vista.moonrise },
                new(null, "fire_grotto", Mass.strata, Landmark.timber, Color.Hex("#6c7657"), Color.Hex("#102e4d"), Color.Hex("#ffb860"), south, RoomFire.amber),
                new("rozeradu_lair", "blue_dungeon", Mass.slabs, Landmark.rib, Color.Hex("#4a5a72"), Color.Hex("#142d22"), Color.Hex("#c0c8ff"), east, RoomFire.amber) { Vista = Vista.mossyDusk, VistaLater = Vista.starryHeath },
                new("sanctuary", "stone", Mass.herringbone, Landmark.lancet, Color.Hex("#546f36"), Color.Hex("#3c1c3a"), Color.Hex("#a8f0d0"), north + east, RoomFire.verdigris) { Vista = Vista.starryHeath, VistaLater = Vista.mossyDusk },
            ],
            coloursLater =
            [
                "6d5557 13391d amber", "747c70 2c1c40 amber", "5b776a 3d1928 candle", "776a7d 1a3511 amber", "5e7284 44140e verdigris",
                "6f7d88 420938 amber", "587587 35091a verdigris", "3b662e 3d1b5b amber", "636941 173c43 amber", "727250 131948 amber",
            ],
            innerRocks = [Color.Hex("#44703c"), Color.Hex("#3c5a8c"), Color.Hex("#4c6a5c")],
            ages = [Age.bloom, Age.fungus, Age.wax],
            musicTrack = MusicTrackID.Graveyard,
            coloursOfFlyers = Flyers("the graves", "fffbe6", "dcdcb8", "b4bcf0", "5e68b8"),
            dressOfFoes = new("the graves", "e0e0c4 b4b490 c4e5a6 81aa52 92c2fe 4186d9 f7a5cd c65c95 a2dca7 53a55f 91dedf 2fadaf c6b1fd 8c6bcf", "e8e4fc a8a0d4", "d0ccac 9f9e7c 76795e", Coverings.moss),
            windows = ["prop/window_graves", "prop/window_chapel", "prop/window_scarecrow"],
            windowsToTheWest = ["prop/window_geese", "prop/window_colossus", "prop/window_vale", "prop/window_caravan"],
            windowsAtNight = ["prop/window_owl", "prop/window_mushrooms"],
            windowsToTheEast = ["prop/window_broken", "prop/window_moon", "prop/window_harbour", "prop/window_eclipse"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#90b060") },
            evening = new EveningLight(Color.Hex("#ffb050"), Color.Hex("#ffdf96")),
            murals = ["prop/mural_raven", "prop/mural_moon", "prop/mural_tree", "prop/mural_hourglass", "prop/mural_stag"],
            decorOnWalls =
            [
                "prop/plaque_skull", "prop/wreath", "prop/urns", "prop/sundial", "prop/grave_tools", "prop/hourglass", "prop/dried_flowers", "prop/dead_lantern", "prop/knell",
            ],
            decorOnFloors =
            [
                "prop/gravestone_a", "prop/dead_tree", "prop/urn_tall", "prop/coffin_lid", "prop/wheelbarrow", "prop/gravestone_b", "prop/bones_a", "prop/pillar_broken", "prop/stone_bench",
            ],
            decorOnCeilings = ["prop/ivy", "prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin_HydraLair(Sewers)
        {
            tileSet = "sewers",
            lip = "tile/lip_sewers",
            growth = ["prop/tuft_sewers_a", "prop/tuft_sewers_b"],
            animal = "prop/animal_sewers",
            drips = true,
            buried = ["prop/buried_pipes", "prop/buried_serpent", "prop/buried_roots", "prop/buried_casks", "prop/buried_shell"],
            smallBuried = ["prop/buried_anchor", "prop/buried_fish", "prop/buried_hand", "prop/buried_paw"],
            tones = "1b3a38 2d5a4e 64957a 3d6c5c 2b1830 3a2140 492b4e 341d39 301b36 22122a 4a2a4e 74466c a0708c",
            sceneries =
            [
                new("sewers", "sewers", Mass.ashlar, Landmark.water, Color.Hex("#23695a"), Color.Hex("#401c44"), Color.Hex("#ffb070"), west, RoomFire.verdigris),
                new("stone", "stone", Mass.herringbone, Landmark.pillar, Color.Hex("#725844"), Color.Hex("#111f37"), Color.Hex("#98f0e0"), north + east, RoomFire.amber),
                new("blue_dungeon", "rozeradu_lair", Mass.basalt, Landmark.pipe, Color.Hex("#2b5e7f"), Color.Hex("#143316"), Color.Hex("#ff90b0"), north + west, RoomFire.amber) { Vista = Vista.stormAtSea, VistaLater = Vista.lagoon },
                new(null, "raven_lair", Mass.earth, Landmark.root, Color.Hex("#397357"), Color.Hex("#2a1a50"), Color.Hex("#d8eca0"), north + east, RoomFire.amber),
                new("raven_lair", "fire_grotto", Mass.strata, Landmark.chain, Color.Hex("#8a5c4c"), Color.Hex("#0c445c"), Color.Hex("#ff8a40"), south, RoomFire.amber),
            ],
            coloursLater =
            [
                "548147 083a49 amber", "417f5d 3c0c20 verdigris", "8b5d52 0e0c3e amber", "37668d 122d10 amber", "498d7b 491728 candle",
                "387754 4f0d4f amber", "847c51 134045 amber", "568566 102049 amber", "804d43 410d38 verdigris", "2a737d 1e3417 amber",
            ],
            innerRocks = [Color.Hex("#34705c"), Color.Hex("#2c6078"), Color.Hex("#7c5040")],
            ages = [Age.fungus, Age.coral, Age.iron],
            musicTrack = MusicTrackID.Sewers,
            coloursOfFlyers = Flyers("the drains", "ecfff8", "b4dccc", "ffb0cc", "c2507e"),
            dressOfFoes = new("the drains", "e6dade c2adb3 91dde4 2facb7 9adeaf 46a96d faa5c4 cb5c8a 9abefe 507fd7 bde7ac 76ae5e ceaef8 9567c9", "e4c8c4 b48e91", "b8dccc 7ba99b 5b857b", Coverings.slime),
            windows = ["prop/window_drain", "prop/window_culvert", "prop/window_gondola"],
            windowsToTheWest = ["prop/window_geese", "prop/window_falls", "prop/window_colossus", "prop/window_caravan"],
            windowsAtNight = ["prop/window_tank", "prop/window_jellyfish"],
            windowsToTheEast = ["prop/window_harbour", "prop/window_broken", "prop/window_moon", "prop/window_lanterns"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#40c8b0") },
            evening = new EveningLight(Color.Hex("#ff5a80"), Color.Hex("#ffb070")),
            murals = ["prop/mural_hydra", "prop/mural_anchor", "prop/mural_drop", "prop/mural_fish", "prop/mural_eye"],
            decorOnWalls =
            [
                "prop/pipe_wall", "prop/valve", "prop/banner_hydra", "prop/lifebuoy", "prop/fish_trophy", "prop/net", "prop/gauge", "prop/diving_helmet", "prop/oars",
            ],
            decorOnFloors =
            [
                "prop/sack", "prop/barrel_tap", "prop/anchor", "prop/barrel", "prop/rowboat", "prop/pots", "prop/fish_crate", "prop/bucket", "prop/crate_open",
            ],
            decorOnCeilings = ["prop/roots_a", "prop/roots_b"],
        },
        new DungeonRoomSkin(Sanctuary)
        {
            tileSet = "sanctuary",
            lip = "tile/lip_sanctuary",
            growth = ["prop/tuft_sanctuary_a", "prop/tuft_sanctuary_b"],
            animal = "prop/animal_sanctuary",
            animalOnWings = "prop/animal_sanctuary_away",
            buried = ["prop/buried_organ", "prop/buried_sun", "prop/buried_books", "prop/buried_bell", "prop/buried_graves"],
            smallBuried = ["prop/buried_cat", "prop/buried_paw", "prop/buried_crown", "prop/buried_hourglass"],
            tones = "45301a 6a4c28 b08a54 826038 1c2148 272e5c 333c70 222852 1f254c 151a3a 36407a 5a66a4 8e98cc",
            sceneries =
            [
                new("sanctuary", "sanctuary", Mass.ashlar, Landmark.pillar, Color.Hex("#7a5a27"), Color.Hex("#4a1428"), Color.Hex("#ffc070"), west, RoomFire.candle),
                new("stone", "stone", Mass.herringbone, Landmark.lancet, Color.Hex("#773245"), Color.Hex("#1a1c60"), Color.Hex("#d0b4ff"), north + east, RoomFire.amber) { Vista = Vista.dawnOverRoofs, VistaLater = Vista.starsOverRoofs },
                new("rozeradu_lair", "sanctuary", Mass.slabs, Landmark.chain, Color.Hex("#866f40"), Color.Hex("#3a1647"), Color.Hex("#ff9050"), south, RoomFire.amber),
                new("blue_dungeon", "blue_dungeon", Mass.basalt, Landmark.water, Color.Hex("#6c2c42"), Color.Hex("#4f0d4f"), Color.Hex("#c0d8ff"), east, RoomFire.amber),
                new(null, "sewers", Mass.strata, Landmark.root, Color.Hex("#7e6231"), Color.Hex("#14305a"), Color.Hex("#ffe0a0"), north + west, RoomFire.amber),
            ],
            coloursLater =
            [
                "867657 4a1030 candle", "88505a 311d53 amber", "7a5b1e 0e3a3c amber", "823c3f 0c3a30 amber", "887544 261a52 amber",
                "85662f 0c383d amber", "847750 35103a amber", "7e445a 0c3031 amber", "83682a 1e1955 amber", "854552 24112c amber",
            ],
            innerRocks = [Color.Hex("#9c6424"), Color.Hex("#7c2f50"), Color.Hex("#5a4484")],
            ages = [Age.wax, Age.bloom, Age.crystal],
            musicTrack = MusicTrackID.Sanctuary,
            coloursOfFlyers = Flyers("the chapel", "fff3f6", "dccaf4", "d8baff", "8a5ccc"),
            dressOfFoes = new("the chapel", "f0e8d8 c6b592 fca5c0 cd5c86 98dfb3 40ab73 91dde7 30abb9 d1adf6 9966c6 bae8af 71af63 9ebcfe 567cd7", "f4ece8 b4a4b0", "ece4e0 bbb3bb 898591", Coverings.gold),
            windows = ["prop/window_rose", "prop/window_saint", "prop/window_phoenix"],
            windowsToTheWest = ["prop/window_colossus", "prop/window_balloons", "prop/window_falls", "prop/window_caravan"],
            windowsAtNight = ["prop/window_stars", "prop/window_belfry"],
            windowsToTheEast = ["prop/window_comet", "prop/window_harbour", "prop/window_broken", "prop/window_lanterns"],
            night = EveningLight.OfMoon with { Glow = Color.Hex("#5070e0") },
            evening = new EveningLight(Color.Hex("#ff9040"), Color.Hex("#ffc070")),
            murals = ["prop/mural_cat", "prop/mural_rose", "prop/mural_candle", "prop/mural_tree", "prop/mural_hourglass"],
            decorOnWalls =
            [
                "prop/sun_relief", "prop/tapestry_sun", "prop/window_lancet", "prop/cat_icon", "prop/lyre", "prop/chimes", "prop/hymn_board", "prop/window_round", "prop/gilded_wings",
            ],
            decorOnFloors =
            [
                "prop/candelabra", "prop/pew", "prop/gilded_cat", "prop/rug", "prop/harp", "prop/lectern", "prop/font", "prop/urn_tall", "prop/pots",
            ],
            decorOnCeilings = ["prop/censer", "prop/hanging_lamp"],
        },
    ];

    private static readonly OrderedMap<DungeonRoomSkinID, DungeonRoomSkin> byID = All.ToOrderedMap(static skin => skin.id);

    /// <summary>Of every room that has no other.</summary>
    public static DungeonRoomSkin Default => byID[Generic];

    /// <summary>Null for the ID Null.</summary>
    public static DungeonRoomSkin? Get(DungeonRoomSkinID id) => byID.GetValueOrDefault(id);
}
