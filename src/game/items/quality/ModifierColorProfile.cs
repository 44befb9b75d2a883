/*
 * Gives the rows in an item's panel their text and bullet colours, and keeps the shared profiles
 * as static fields of Database. A profile made from one colour uses it for main text and bullet
 * alike, and blends it with white at 0.35 for the extra text; the constructor that takes a string
 * parses it and then goes the same way. Profiles whose parts follow another pattern pass all three
 * colours.
 */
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
    public static readonly ModifierColorProfile modifierColorProfile_whiteText = new("#fffdf4");
    public static readonly ModifierColorProfile modifierColorProfile_brownFlavour = new("#c29a6b");
    public static readonly ModifierColorProfile modifierColorProfile_quantity = new("#89aecc");
    /// <summary>
    /// Spelled out in three parts because the extra text is gold here, not a paler shade of the
    /// main one.
    /// </summary>
    public static readonly ModifierColorProfile modifierColorProfile_goldValue = new(Color.Hex("#fffdf4"), Color.Hex("#ffc145"), Color.White);
    /// <summary>
    /// menuItemSubtitleColor repeats this hex value on its own, so changing one leaves the other as
    /// it is.
    /// </summary>
    public static readonly ModifierColorProfile modifierColorProfile_keyboardShortcut = new("#b9a88c");
    public static readonly ModifierColorProfile modifierColorProfile_inspectForDetails = new("#a58fc0");
    public static readonly ModifierColorProfile modifierColorProfile_greyHeader = new("#8f86a0");
    /// <summary>
    /// Differs from the notEnabled profile in the bullet alone, which is green here and yellow
    /// there.
    /// </summary>
    public static readonly ModifierColorProfile modifierColorProfile_accountFeature_enabled = new(Color.Hex("#fffdf4"), Color.White, Color.Hex("#00b411"));
    public static readonly ModifierColorProfile modifierColorProfile_accountFeature_notEnabled = new(Color.Hex("#fffdf4"), Color.White, Color.Hex("#d0c400"));

    /// <summary>Of the second line in the rows of the menu.</summary>
    public static readonly Color menuItemSubtitleColor = Color.Hex("#b9a88c");
}
