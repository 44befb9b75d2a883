namespace Cindervale;

/// <summary>How rare a thing is within its tier, from one star to seven.</summary>
public sealed partial class Rarity(RarityID id, string color, byte totalItemModifiersToRoll) : CinderClass, IRightPanelColorScheme
{
    private readonly RightPanelColorScheme scheme = RightPanelColorScheme.From(Color.Hex(color));

    public RarityID id { get; } = id;

    /// <summary>Of the name of an item, and of its slot.</summary>
    public Color color => scheme.FancyTitleColor;

    /// <summary>The tier has a share, too.</summary>
    public byte totalItemModifiersToRoll { get; } = totalItemModifiersToRoll;

    /// <summary>The number of stars.</summary>
    public byte level => (byte)id;

    public string starsString => new('★', level);
    public string Name => GetString($"Rarity_Rarity{level}");

    public Color FancyTopLineColor => scheme.FancyTopLineColor;
    public Color FancyBackgroundColor => scheme.FancyBackgroundColor;
    public Color IconGlowColor => scheme.IconGlowColor;
    public Color FancyTitleColor => scheme.FancyTitleColor;
    public Color FancySubtitleColor => scheme.FancySubtitleColor;

    /// <summary>Draws pick by index.</summary>
    public static readonly Rarity[] All =
    [
        new(RarityID.Rarity1_Basic,        "#b8b2a6", totalItemModifiersToRoll: 0),
        new(RarityID.Rarity2_Uncommon,     "#7bc558", totalItemModifiersToRoll: 1),
        new(RarityID.Rarity3_Rare,         "#4aa8e8", totalItemModifiersToRoll: 1),
        new(RarityID.Rarity4_Fabled,       "#b06cf0", totalItemModifiersToRoll: 2),
        new(RarityID.Rarity5_Legendary,    "#ff9b2f", totalItemModifiersToRoll: 2),
        new(RarityID.Rarity6_Mythical,     "#ff4f6a", totalItemModifiersToRoll: 3),
        new(RarityID.Rarity7_Otherworldly, "#5ff5d8", totalItemModifiersToRoll: 4),
    ];

    public static Rarity Get(RarityID id) => All[(int)id - 1];
}
