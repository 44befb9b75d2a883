#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public sealed partial class CanvasMenu
{
    /// <summary>"[E]" in the colour of keys. Arrows need no brackets.</summary>
    public static string WrapStringWithKeyboardBrackets(string key) =>
        key is StringConsts.LeftTriangle or StringConsts.RightTriangle ? $"<color=#ddac00>{key}</color>" : $"<color=#ddac00>[{key}]</color>";

    public static string WrapStringAsGrey(string text) => text.WrapAsGrey();
    public static string WrapStringAsRed(string text) => text.WrapAsRed();

    /// <summary>Going back leads to another page and not out of the menu.</summary>
    public bool IsOnSubPage => false;

    /// <summary>Sliding or at rest.</summary>
    public bool IsVisibleAtAll => false;

    /// <summary>Somebody who sells a weapon is not interrupted by the next one that comes to his hand.</summary>
    public bool IsShowingSellPageTo(Player player) => false;

    public void ShowAccountTab() => Unfinished.Note("the menu (the account)");
}
