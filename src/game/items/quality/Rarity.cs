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

    public uint GetGoldValue(Ruleset ruleset) => ruleset.GetRarityGoldValue(id);

    public ushort _PowerLevel => (ushort)(level - 1);

    public Color FancyTopLineColor => scheme.FancyTopLineColor;
    public Color FancyBackgroundColor => scheme.FancyBackgroundColor;
    public Color IconGlowColor => scheme.IconGlowColor;
    public Color FancyTitleColor => scheme.FancyTitleColor;
    public Color FancySubtitleColor => scheme.FancySubtitleColor;
}
