/*
 * Looks up two labels anew on each read and adds the current language's three dots.
 */
namespace Cindervale;

public static class String
{
    public static string ConfigureWithThreeDots => GetString("COMMON_Configure").AddThreeDots();
    public static string AdjustWithThreeDots => GetString("COMMON_Adjust").AddThreeDots();
}
