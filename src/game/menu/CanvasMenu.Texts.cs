namespace Cindervale;

public sealed partial class CanvasMenu
{
    /// <summary>"[E]" in the colour of keys. Arrows need no brackets.</summary>
    public static string WrapStringWithKeyboardBrackets(string key) =>
        key is StringConsts.LeftTriangle or StringConsts.RightTriangle ? $"<color=#ddac00>{key}</color>" : $"<color=#ddac00>[{key}]</color>";

    public static string WrapStringAsGrey(string text) => text.WrapAsGrey();
}
