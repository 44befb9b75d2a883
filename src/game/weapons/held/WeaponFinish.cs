namespace Cindervale;

/// <summary>
/// How well a weapon is made. What is rarer has another shape and better metal, and of two plain ones one is rusty. All follows from quality and name, so that
/// it looks the same in every hand, chest and panel.
/// </summary>
public static class WeaponFinish
{
    private const int RoomsForShape = 8;

    private static readonly string[] shapes = ["", "_b", "_c"];

    // For each shape, in the order of their names: the first plain axe is called rusty, the fifth is borrowed. Steel, then wood, then the band around the grip.
    private static readonly Recolouring?[][] finishes =
    [
        [
            Metal("rusty", "8a6458", "d8b49c"), Metal("blunt", "6c7488", "b4bac4", "5c3a34", "a8705a"),
            Metal("pale wood", "8fa8b4", "e6eee4", "8a7450", "dcc48c"), Metal("grey wood", "7c90a0", "cfe0e4", "4c4258", "8a7c98"), null,
        ],
        [
            Metal("bright", "7ea6cc", "eefaff", "6a3a4c", "b87468", "2456c8"), Metal("verdigris", "4c8880", "c4e8d8", "6c5240", "c09468", "14677a"),
            Metal("bronze", "94683c", "ecd09c", "4c3440", "90606c", "7d2346"), Metal("coal-black", "3c4258", "a4b0cc", "7c4a34", "d0905c", "cf3338"),
        ],
        [
            Metal("moonlit", "8c84cc", "fbf4ff", "3c3458", "7a70a4", "7a4fc0"), Metal("gilt", "b8802c", "fff0a8", "5c2c3c", "a85c5c", "2456c8"),
            Metal("dark", "402c4c", "e0a4bc", "2c2438", "6c5c80", "cf3338"), Metal("deep", "2c5890", "cdeeff", "6c5840", "c8a878", "1f9c8c"),
        ],
    ];

    /// <summary>What is rare for its tier, or above the first one, has more to show.</summary>
    private static int ShapeOf(RarityTierCombo quality)
    {
        int shape = quality.RarityID >= RarityID.Rarity4_Fabled ? 2 : quality.RarityID >= RarityID.Rarity2_Uncommon ? 1 : 0;
        return Math.Min(quality.TierID > ItemTierID.Tier1_Stars ? shape + 1 : shape, 2);
    }

    /// <summary>
    /// What foes hold is always plain, however strong they are. Among many with the same kind of weapon, each has one of his own make: the later the room,
    /// the better.
    /// </summary>
    /// <param name="pictures">Of its shapes.</param>
    /// <param name="netID">Of the weapon: everybody sees the same.</param>
    /// <param name="roomNumber">Where its owner lives.</param>
    public static Picture OfFoe(string[] pictures, NetID netID, ushort roomNumber)
    {
        int shape = netID.ushortValue % Math.Clamp(1 + roomNumber / RoomsForShape, 1, shapes.Length);
        var choice = finishes[shape];
        return Pictures.Get(pictures[shape], choice[netID.ushortValue / shapes.Length % choice.Length]);
    }

    /// <summary>All that a forged weapon may look like.</summary>
    public static IEnumerable<string> PicturesOf(string plain) => shapes.Select(shape => plain + shape);

    public static Picture Of(string[] pictures, RarityTierCombo quality, byte nameIndex)
    {
        int shape = ShapeOf(quality);
        var choice = finishes[shape];
        return Pictures.Get(pictures[shape], quality.Exists ? choice[nameIndex % choice.Length] : null);
    }

    private static Recolouring Metal(string name, string steel, string edge, string wood = "8a4a34", string lightWood = "e39a52", string grip = "cf3338") =>
        new(name, ("9fb0c4", steel), ("f4f7ee", edge), ("8a4a34", wood), ("8a4634", wood), ("e39a52", lightWood), ("d08a52", lightWood), ("e8cfa0", lightWood),
            ("cf3338", grip));
}
