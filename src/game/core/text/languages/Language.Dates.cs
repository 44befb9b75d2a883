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
}
