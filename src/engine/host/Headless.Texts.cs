namespace Cindervale.Engine;

// What somebody would read on the screen.
internal sealed partial class Headless
{
    public List<UIText> ShownTexts => All<UIText>().FindAll(IsShown);

    /// <summary>All visible texts without their tags, in tree order.</summary>
    public List<string> Texts => ShownTexts.ConvertAll(static text => text.Words);

    /// <summary>The first visible text that holds these words.</summary>
    public UIText? FindText(string words) => All<UIText>().Find(text => IsShown(text) && text.Words.Contains(words, StringComparison.Ordinal));

    private static bool IsShown(UIText text) =>
        text is { IsRunning: true, IsHidden: false, Text.Length: > 0, Tint.A: > 0f } && text.Rect.Canvas is { IsRunning: true }
        && UIRect.AlphaAt(text.Object) > 0f;
}
