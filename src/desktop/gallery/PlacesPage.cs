/*
 * Turns a plan of signs into a playable hall with pedestals, kittens and other room objects. The
 * run gets its game mode first, then the hero comes in, and a loop over the signs adds the rest
 * through the training ground. Signs without a case are passed over. Pedestals take their contents
 * from the offerings table, by their digit.
 */
namespace Cindervale.Desktop;

/// <summary>What gives in a dungeon that mostly takes: offerings and kittens, and some things that answer.</summary>
internal static class PlacesPage
{
    // h the hero; 1 to 4 pedestals; x kittens with a blessing, k those that have a number; s the golden kitten, b the board, t the terminal, c a bridge
    private static readonly string[] plan =
    [
        "###############",
        "#.............#",
        "#xxxx.c.xxxxxs#",
        "#####...#######",
        "##............#",
        "#h1.2.3.4kk.bt#",
        "###############",
        "###############",
        "###############",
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
        // Must happen before the loop: the 'k' cells pull their numbers from backerKittenData,
        // which may not be null by then.
        run.gameMode.InitGameModeForGameStruct(run);
        ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h'), isPlayed: true);
        var style = KittenStyle.Default;
        foreach (var (sign, cell) in ground.signs)
        {
            switch (sign)
            {
                case >= '1' and <= '4':
                    // The digit picks the entry: '3' gives offerings[2], the boots with a masked
                    // curse. A '5' in the plan would be out of range.
                    var (offering, curse, isMasked) = offerings[sign - '1'];
                    ground.Add(new PedestalStruct(cell, new OfferingStruct(offering, curse, hasBeenUsed: false), NetID.zero, isMasked));
                    break;
                case 'k':
                    ground.AddKitten(cell, run.backerKittenData!.PullRandomKittenNumber(Game.Global.seedFactory_generic, run, luck: 0), KittenStyle.Default);
                    break;
                case 'x':
                    // Counts up before use, so the nine x cells get the nine styles after Default,
                    // in the order of the signs.
                    ground.AddKitten(cell, backerKittenNumber: 0, ++style);
                    break;
                case 's' or 'b' or 't' or 'c':
                    // The case lets in four signs only, so the last arm stands for 't'.
                    ground.Add(DungeonRoomObjectStruct.New(sign switch
                    {
                        's' => DungeonRoomObjectID.KittenStatue,
                        'b' => DungeonRoomObjectID.BackerSignScrawl,
                        'c' => DungeonRoomObjectID.ChainLinkBridge,
                        _ => DungeonRoomObjectID.Terminal,
                    }, cell));
                    break;
            }
        }
    });
}
