namespace Cindervale;

/// <summary>How the head of the right panel is painted for a fine thing.</summary>
public interface IRightPanelColorScheme
{
    public Color FancyTopLineColor { get; }
    public Color FancyBackgroundColor { get; }
    public Color IconGlowColor { get; }
    public Color FancyTitleColor { get; }
    public Color FancySubtitleColor { get; }
}

/// <inheritdoc cref="IRightPanelColorScheme"/>
public sealed record RightPanelColorScheme(
    Color FancyTopLineColor, Color FancyBackgroundColor, Color IconGlowColor, Color FancyTitleColor, Color FancySubtitleColor) : IRightPanelColorScheme
{
    private static readonly Color night = Color.Hex("#1a1020");

    /// <summary>Everything follows from one colour, which stands in the title.</summary>
    public static RightPanelColorScheme From(Color color) => new(
        FancyTopLineColor: color.WithAlpha(0.8f),
        FancyBackgroundColor: Color.Blend(night, color, 0.25f),
        IconGlowColor: color.WithAlpha(0.5f),
        FancyTitleColor: color,
        FancySubtitleColor: Color.Blend(color, Color.White, 0.35f));
}
