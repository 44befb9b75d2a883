namespace Cindervale;

/// <summary>Sizes of the screen as texts.</summary>
public static partial class ExtensionMethods
{
    public static string AspectRatio(this ScreenMode mode) => GetAspectRatio(mode.Width, mode.Height);

    public static string GetDebugInfo(this ScreenMode mode) =>
        $"Width: {mode.Width}. Height: {mode.Height}. Refresh rate: {mode.RefreshRate}. Aspect ratio: {mode.AspectRatio()}";

    public static void CopyToClipboard(this string text) => Clipboard.Text = text;
}
