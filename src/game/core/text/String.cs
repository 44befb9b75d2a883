namespace Cindervale;

public static class String
{
    public static string ConfigureWithThreeDots => GetString("COMMON_Configure").AddThreeDots();
    public static string AdjustWithThreeDots => GetString("COMMON_Adjust").AddThreeDots();

    /// <summary>Compares by character codes; null starts with nothing.</summary>
    public static bool StartsWith(string? text, string prefix) => text != null && text.StartsWith(prefix, StringComparison.Ordinal);
}
