using System.Globalization;

namespace Cindervale;

// Dates. Patterns are those of the framework, such as "yyyy" and "tt".
public sealed partial class Language
{
    /// <summary>Date and time of saved runs.</summary>
    public string dateFormatForGameStruct { get; init; } = "d MMM yyyy, HH:mm";

    /// <summary>With "yyyy", "MM" and "dd".</summary>
    public string dateFormat_YYYYMMDD { get; init; } = "yyyy-MM-dd";

    /// <summary>Empty where the plain one will do.</summary>
    public string dateFormatForVersionNote { get; init; } = "";

    public bool date_appendAmAndPm { get; init; }

    /// <summary>With "[day]", "[month]" and "[year]".</summary>
    public string prettyDate { get; init; } = "[day] [month], [year]";

    /// <summary>January first, in the form that stands inside a date; without them the month is a number.</summary>
    public string[]? months { get; init; } = [.. Enum.GetNames<Month>().Where(static name => name != "Null")];

    public string GetDateStringForGameStruct(DateTime time)
    {
        string text = time.ToString(dateFormatForGameStruct, CultureInfo.InvariantCulture);
        return date_appendAmAndPm
            ? text + time.ToString(" tt", CultureInfo.InvariantCulture).ToLowerInvariant().Replace("a.m.", "am").Replace("p.m.", "pm")
            : text;
    }

    public string GetDateStringForSaleDate(DateTime time) => time.ToString(dateFormat_YYYYMMDD, CultureInfo.InvariantCulture);

    public string GetDateStringForVersionNote(Version version) => version.date.ToDateTime().ToString(
        dateFormatForVersionNote.HasLength() ? dateFormatForVersionNote : dateFormat_YYYYMMDD, CultureInfo.InvariantCulture);

    /// <summary>"3 марта 2021 г."</summary>
    public string ConvertDateToPrettyString(Date date) => prettyDate
        .Replace("[year]", $"{date.year}")
        .Replace("[month]", ConvertMonthToLocalisedString(date.month) ?? $"{(int)date.month}")
        .Replace("[day]", $"{date.day}");

    public string? ConvertMonthToLocalisedString(Month month) => months is { Length: 12 } && month is >= Month.January and <= Month.December ? months[month - Month.January] : null;
}
