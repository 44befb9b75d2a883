namespace Cindervale;

/// <summary>Sizes of the screen as texts.</summary>
public static partial class ExtensionMethods
{
}
