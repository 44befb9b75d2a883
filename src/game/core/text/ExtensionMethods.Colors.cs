/*
 * Puts texts between an opening colour tag and the shared closing tag, and takes such tags out
 * again. The wrappers differ only in their colour and go through one helper, so that each opening
 * tag gets its closing one. Stripping relies on this pairing and on the "<color=" form that all
 * these tags share.
 */
namespace Cindervale;

/// <summary>Coloured texts. The renderer of texts knows two tags: colour and size.</summary>
public static partial class ExtensionMethods
{
    public const string BlueColorTag = "<color=#28b9f6>";

    private static string Wrap(string text, string colorTag) => colorTag + text + StringConsts.ClosingColorTag;

    public static string WrapWithColor(this string text, Color color) => Wrap(text, color.ToColorTag());
    public static string WrapAsGreen(this string text) => Wrap(text, ColorTag.Green);
    public static string WrapAsRed(this string text) => Wrap(text, ColorTag.Red);
    public static string WrapAsGrey(this string text) => Wrap(text, ColorTag.Grey);
    public static string WrapAsYellow(this string text) => Wrap(text, ColorTag.Yellow);
    public static string WrapAsBlue(this string text) => Wrap(text, BlueColorTag);
    public static string WrapAsWhite(this string text) => Wrap(text, "<color=#ffffff>");
    public static string WrapAsOrangeWarning(this string text) => Wrap(text, ColorTag.Orange);
    public static string WrapAsLightOrangeWarning(this string text) => Wrap(text, ColorTag.LightOrange);
    public static string WrapAsBrownDescription(this string text) => Wrap(text, ColorTag.BrownDescription);
    public static string WrapAsKeyboardShortcutNumber(this string text) => Wrap(text, "<color=#E7AB64>");
    public static string WrapAsLightBlueForCoreAttribute(this string text) => Wrap(text, "<color=#00d2ff>");
    public static string WrapAsFakeGoldColorForCoreAttribute(this string text) => Wrap(text, "<color=#f5cf00>");
    public static string WrapAsLightGoldColor(this string text) => Wrap(text, "<color=#cfc384>");

    /// <summary>
    /// Adds the "#" itself, so the hex digits must come without one; the invariant culture keeps
    /// their capitals the same in any player's language.
    /// </summary>
    public static string ToColorTag(this Color color) => $"<color=#{color.ToHex().ToUpperInvariant()}>";

    /// <summary>Leaves a text alone that has no closing tag.</summary>
    public static StringBuilder StripColorTags(this StringBuilder text)
    {
        // An unchanged length after removing the closing tags means there were none, which spares
        // the wildcard search. Otherwise "<color=#9be15a>5</color>" becomes "<color=#9be15a>5" and
        // then "5"; size tags stay. The builder itself is changed, not a copy.
        int before = text.Length;
        text.Replace(StringConsts.ClosingColorTag, "");
        return text.Length == before ? text : text.WildcardReplace("<color=*>", "");
    }
}
