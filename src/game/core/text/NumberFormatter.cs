using System.Globalization;

namespace Cindervale;

/// <summary>Numbers and durations as players read them.</summary>
public static class NumberFormatter
{
    private const float Longest = 1e9f; // seconds; some number from outside must not end the game

    public static string ThousandSeparator => Language.Current.thousandSeparator;

    /// <summary>In groups of three digits.</summary>
    public static string FormatNumber(long number)
    {
        string digits = number.ToString(CultureInfo.InvariantCulture);
        int first = number < 0 ? 1 : 0;
        if (digits.Length - first <= 3)
            return digits;

        var text = new StringBuilder(digits);
        for (int i = digits.Length - 3; i > first; i -= 3)
            text.Insert(i, ThousandSeparator);
        return text.ToString();
    }

    /// <summary>"01:02:05"; the hours go on beyond 24.</summary>
    public static string ToHoursMinutesSeconds(float seconds) => TimeSpan.FromSeconds(Math.Clamp(seconds, -Longest, Longest)).ToHoursMinutesSeconds();
}
