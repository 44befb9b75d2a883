namespace Cindervale;

/// <summary>The colours of a row in the panel of an item.</summary>
public sealed record ModifierColorProfile(Color mainTextColor, Color extraTextColor, Color bulletColor)
{
    /// <summary>Everything follows from one colour.</summary>
    public ModifierColorProfile(Color color) : this(color, Color.Blend(color, Color.White, 0.35f), color) { }

    /// <inheritdoc cref="ModifierColorProfile(Color)"/>
    public ModifierColorProfile(string color) : this(Color.Hex(color)) { }
}

public partial class Database
{
    public static readonly ModifierColorProfile modifierColorProfile_default = new("#fff0d2");
    public static readonly ModifierColorProfile modifierColorProfile_quantity = new("#89aecc");

    /// <summary>Of the second line in the rows of the menu.</summary>
    public static readonly Color menuItemSubtitleColor = Color.Hex("#b9a88c");
}
