using System.Text.Json;

namespace Cindervale;

// Translators work in a spreadsheet; the game can take their words from there without a new version.
public static partial class LanguageImporter
{
    /// <summary>Both columns as the service sends them: one JSON value a line. Nothing is shown in the new words yet.</summary>
    /// <param name="columnA">The IDs.</param>
    /// <param name="columnC">The translations.</param>
    /// <param name="texts">Emptied, then filled; fit for <see cref="ImportNonEnglishStringsFromDictionary"/>.</param>
    public static LanguageImportResult ImportNonEnglishStringsFromGoogleSheets(string columnA, string columnC, Dictionary<string, string> texts)
    {
        const string Here = "LanguageImporter.ImportNonEnglishStringsFromGoogleSheets: ";
        Log.Info(Here + "Parsing...");
        var (ids, translations) = (CellsOf(columnA), CellsOf(columnC));
        if (ids.Count != translations.Count)
        {
            Log.Warn($"{Here}ERROR: list.Count mismatch. list_columnA.Count: {ids.Count}. list_columnC.Count: {translations.Count}");
            return LanguageImportResult.ListCountMismatch;
        }

        texts.Clear();
        for (int i = 0; i < ids.Count; i++)
        {
            // Headings, notes and what belongs to the answer itself are no IDs.
            if (ids[i].Length > 0 && ids[i][0] != '/' && ids[i].FirstLetterIsUppercase() && ids[i].Contains('_') && !texts.TryAdd(ids[i], translations[i]))
                Log.Warn($"{Here}WARNING: Duplicate stringID found: {ids[i]}");
        }

        Log.Info(Here + "Finished.");
        foreach (var text in db.languageStrings)
        {
            if (text.Group.IsReadyForTranslation && !texts.ContainsKey(text.StringID))
                Log.Warn($"WARNING: StringID {text.StringID} is missing from non-English spreadsheet");
        }

        return LanguageImportResult.ImportedOkay;
    }

    private static List<string> CellsOf(string column)
    {
        var cells = new List<string>();
        foreach (var untrimmed in column.AsSpan().EnumerateLines())
        {
            var line = untrimmed.Trim();
            if (line is ['"', .., ','])
                line = line[..^1];
            if (line is ['"', .., '"'])
                cells.Add(Unescaped(line).Trim());
        }

        return cells;
    }

    private static string Unescaped(ReadOnlySpan<char> quoted)
    {
        try
        {
            return JsonSerializer.Deserialize<string>(quoted) ?? "";
        }
        catch (JsonException)
        {
            return quoted[1..^1].ToString();
        }
    }
}

public enum LanguageImportResult : byte
{
    ImportedOkay = 0,
    ListCountMismatch = 1,
}
