/*
 * Holds a calendar day and writes it out, either in English or by the pattern of a language.
 */
namespace Cindervale;

public sealed record Date(ushort year, Month month, byte day)
{
    public string MM => $"{(int)month:D2}";
    public string DD => $"{day:D2}";

    public DateTime ToDateTime() => new(year, (int)month, day);

    /// <summary>"5 March, 2021"</summary>
    public string ToString_English() => $"{day} {month}, {year}";

    /// <summary>
    /// Case counts in the pattern: day 5 fills "dd", not "DD", as "05".
    /// </summary>
    public StringBuilder CreateStringBuilder_YYYYMMDD(Language language) =>
        new StringBuilder(language.dateFormat_YYYYMMDD).Replace("yyyy", $"{year}").Replace("MM", MM).Replace("dd", DD);
}
