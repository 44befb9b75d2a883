using static Cindervale.DungeonRoomObjectID;

namespace Cindervale.Desktop;

/// <summary>What gives in a dungeon that mostly takes: offerings, kittens, and things of the home room. Everything answers.</summary>
internal static class PlacesPage
{
    // h the hero; w t m r the home room's waypoint, terminal, mirror and rack; 1 to 4 pedestals; k named kittens; x those with a blessing; s the golden kitten, b the board, a the altar
    private static readonly string[] plan =
    [
        "####################",
        "#..................#",
        "#.x.x.x.x.x.x.x.x.x#",
        "####################",
        "#..................#",
        "#.s..b.k.k.k.k.k...#",
        "#########.##########",
        "#..................#",
        "#.h..1..2..3..4..a.#",
        "####################",
        "#..................#",
        "#..r...m..t..g.....#",
        "####################",
    ];

    private static readonly (OfferingID Offering, CurseID Curse, bool IsMasked)[] offerings =
    [
        (OfferingID.AttackPowerSword_Rank4, CurseID.BloatsSpawnInPairs, false), (OfferingID.HeartPiece_Large, CurseID.Null, false),
        (OfferingID.SpikedBoots, CurseID.ArchersSpawnInPairs, true), (OfferingID.HeartPiece_Small, CurseID.LeapersSpawnInPairs, false),
    ];

    public static void Build() => TrainingPage.Open("places", plan, static (ground, _) =>
    {
        var run = Game.Global.currentGameStruct;
        run.SetGameMode(GameModeID.KittenCollectathon);
        run.gameMode.InitGameModeForGameStruct(run);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var style = KittenStyle.Default;
        foreach (var (sign, cell) in ground.signs)
        {
            switch (sign)
            {
                case >= '1' and <= '4':
                    var (offering, curse, isMasked) = offerings[sign - '1'];
                    ground.Add(new PedestalStruct(cell, new OfferingStruct(offering, curse, hasBeenUsed: false), NetID.zero, isMasked));
                    break;
                case 'k':
                    ground.AddKitten(cell, run.backerKittenData!.PullRandomKittenNumber(Game.Global.seedFactory_generic, run, luck: 0), KittenStyle.Default);
                    break;
                case 'x':
                    ground.AddKitten(cell, backerKittenNumber: 0, ++style);
                    break;
                case 'g':
                    ground.Add(new WaypointStruct(Waypoint, cell, NetID.zero) { style = WaypointStyle.PurpleGameMode });
                    break;
                case 's' or 'b' or 'a' or 'r' or 'm' or 't':
                    ground.Add(new DungeonRoomObjectStruct(sign switch
                    {
                        's' => DungeonRoomObjectID.KittenStatue,
                        'b' => DungeonRoomObjectID.BackerSignScrawl,
                        'a' => DungeonRoomObjectID.RozeraduBossCutsceneTrigger,
                        'r' => DungeonRoomObjectID.WeaponRack,
                        'm' => DungeonRoomObjectID.MagicMirror,
                        _ => DungeonRoomObjectID.Terminal,
                    }, cell));
                    break;
            }
        }
    });
}
