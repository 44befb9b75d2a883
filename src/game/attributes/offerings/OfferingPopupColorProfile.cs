/*
 * Holds the named colour sets for offering popups, each built by Of from three hex colours.
 */
namespace Cindervale;

/// <summary>The colours in which an <see cref="OfferingPopup"/> speaks of something.</summary>
public sealed record OfferingPopupColorProfile(
    Color borderColor, Color fancyBackgroundColor, Color topGlowColor, Color diamondColor, Color titleColor, Color descriptionColor) : IShared
{
    public static readonly OfferingPopupColorProfile
        Default = Of("#cbb8ff", "#8a7ad0", "#ffffff"),
        Copper = Of("#e0955a", "#b0603a", "#ffd0a0"),
        Gold = Of("#ffc145", "#c8802a", "#ffe9a0"),
        Fire = Of("#ff7a3c", "#c83a2a", "#ffc890"),
        Heart = Of("#ff7a8a", "#c83a5a", "#ffd0d0"),
        Sea = Of("#6fd0ff", "#2a7ac4", "#d0f4ff"),
        Stone = Of("#b8e0a0", "#4a8a7a", "#e8ffd8"),
        Moss = Of("#9be15a", "#4a8a3a", "#e0ffb0");

    /// <summary>
    /// Three colours fill five roles: border also paints the diamond, and glow serves at full
    /// strength on top and at 22% opacity as background. Descriptions share one lilac.
    /// </summary>
    private static OfferingPopupColorProfile Of(string border, string glow, string title) =>
        new(Color.Hex(border), Color.Hex(glow).WithAlpha(0.22f), Color.Hex(glow), Color.Hex(border), Color.Hex(title), Widgets.Lilac);
}
