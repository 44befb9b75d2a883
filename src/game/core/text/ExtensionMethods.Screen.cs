namespace Cindervale;

/// <summary>Sizes of the screen as texts.</summary>
public static partial class ExtensionMethods
{
    public static string AspectRatio(this ScreenMode mode) => GetAspectRatio(mode.Width, mode.Height);
}
