using System.Globalization;

namespace Cindervale;

/// <summary>Numbers, durations and resolutions as texts.</summary>
public static partial class ExtensionMethods
{
    public static string ToStringWithCommas(this int number) => NumberFormatter.FormatNumber(number);

    /// <summary>At most two decimals: "12.5%".</summary>
    public static string ToPercentageString(this float fraction) =>
        ((decimal)(fraction * 100f)).ToString("0.##", CultureInfo.InvariantCulture).Replace(".", Language.Current.decimalMark).InPercent();

    /// <inheritdoc cref="Language.Percent"/>
    public static string InPercent(this string number) => Language.Current.Percent(number);

    /// <inheritdoc cref="Language.Percent"/>
    public static string InPercent(this int number) => Language.Current.Percent(number.ToString(CultureInfo.InvariantCulture));

    /// <summary>A unit is "%" or nothing.</summary>
    public static string WithUnit(this string number, string unit) => unit == "%" ? number.InPercent() : number + unit;

    /// <inheritdoc cref="NumberFormatter.ToHoursMinutesSeconds"/>
    public static string ToHoursMinutesSeconds(this TimeSpan span) => $"{(long)span.TotalHours:D2}:{span.Minutes:D2}:{span.Seconds:D2}";

    /// <inheritdoc cref="NumberFormatter.ToHoursMinutesSeconds"/>
    public static string ToHoursMinutesSeconds(this int seconds) => TimeSpan.FromSeconds(seconds).ToHoursMinutesSeconds();

    /// <inheritdoc cref="NumberFormatter.ToHoursMinutesSeconds"/>
    public static string ToHoursMinutesSeconds(this float seconds) => NumberFormatter.ToHoursMinutesSeconds(seconds);

    /// <summary>A ping; its colour tells how good it is. Negative means unknown.</summary>
    public static string ToString_XMilliseconds(this int ping, bool wrapWithColor)
    {
        string number = ping < 0 ? "??" : Math.Max(1, ping).ToString(CultureInfo.InvariantCulture);
        string text = GetString("COMMON_XMilliseconds").Replace("[number]", number);
        return !wrapWithColor ? text : Wrap(text, ping switch
        {
            < 0 => ColorTag.Grey,
            <= 100 => ColorTag.Green,
            <= 200 => "<color=#e2a000>",
            _ => ColorTag.Red,
        });
    }

    /// <summary>Seconds since 1970 of a time that is meant as UTC, whatever its kind says.</summary>
    public static int ToUnixTimestamp(this DateTime time) => (int)(time - DateTime.UnixEpoch).TotalSeconds;
}
