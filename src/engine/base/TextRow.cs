namespace Cindervale.Engine;

/// <summary>
/// One row of a table in a text asset (the tables of Markdown, which people read and edit with ease). Cells are asked for by the heads of
/// their columns; what is wrong in them is noted with line and place, so that an author sees all mistakes at once.
/// </summary>
public sealed class TextRow
{
    private readonly string[] columns;
    private readonly string[] cells;
    private readonly ICollection<string> mistakes;
    private readonly int line;

    private TextRow(string[] columns, string[] cells, string section, int line, ICollection<string> mistakes)
    {
        (this.columns, this.cells, this.line, this.mistakes) = (columns, cells, line, mistakes);
        Section = section;
        Name = cells[0].Trim('`');
    }

    /// <summary>The first cell, without its back quotes.</summary>
    public string Name { get; }

    /// <summary>The nearest heading above the table.</summary>
    public string Section { get; }

    public IReadOnlyList<string> Columns => columns;

    /// <summary>The text of a cell; empty if the table has no such column.</summary>
    public string this[string column] => Array.IndexOf(columns, column) is >= 0 and var at ? cells[at] : "";

    public void Mistake(string column, string what) => mistakes.Add($"line {line}, {Name}, {column}: {what}");

    /// <summary>The rows of all tables whose first column has that head.</summary>
    public static IEnumerable<TextRow> ReadAll(string text, string firstColumn, ICollection<string> mistakes)
    {
        string[]? columns = null;
        string section = "";
        int line = 0;
        foreach (var part in text.Split('\n'))
        {
            line++;
            if (part.StartsWith('#'))
                section = part.TrimStart('#').Trim();
            if (!part.StartsWith('|'))
            {
                columns = null;
                continue;
            }

            var cells = part.Trim().Trim('|').Split('|', StringSplitOptions.TrimEntries);
            if (cells[0].StartsWith("--", StringComparison.Ordinal))
                continue;
            if (columns == null)
                columns = cells;
            else if (columns[0] != firstColumn)
                continue;
            else if (cells.Length == columns.Length)
                yield return new TextRow(columns, cells, section, line, mistakes);
            else
                mistakes.Add($"line {line}: {cells.Length} cells where the table has {columns.Length} columns");
        }
    }
}
