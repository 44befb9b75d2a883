/*
 * Holds a drawn room as plain data and turns it into lines of text and back. ToText writes the
 * skin, the open cells as runs, then objects and creatures; Parse hands each line to Take, which
 * fills a new plan. Save and Load put that text into a file named after the room. Whatever ToText
 * writes, Take must be able to read, so a change to a line has to be made in both.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>
/// A room that somebody has drawn: its open cells, and what stands and lives in them. As a text it can be read, compared and sent to a friend.
/// </summary>
public sealed class DungeonRoomPlan : CinderClass
{
    /// <summary>In cells from the middle; no room needs more.</summary>
    public const int Furthest = 60;

    public DungeonRoomSkinID skinID = DungeonRoomSkin.Default.id;
    public readonly OrderedSet<Vector2> openCells = new();

    /// <summary>The position is that of traps.</summary>
    public readonly OrderedMap<Vector2, (DungeonRoomObjectID ID, TrapPositionID Position)> objects = new();

    public readonly OrderedMap<Vector2, CreatureTemplateID> creatures = new();

    /// <summary>
    /// A square with its edge included: (60, -60) is in reach and (61, 0) is not.
    /// </summary>
    public static bool IsInReach(Vector2 cell) => MathF.Max(MathF.Abs(cell.X), MathF.Abs(cell.Y)) <= Furthest;

    public void OpenRow(int y, int fromX, int toX)
    {
        // Both ends are included. If fromX is greater than toX nothing is opened, and a line in a
        // file that says so still counts as understood.
        for (int x = fromX; x <= toX; x++)
            openCells.Add(new Vector2(x, y));
    }

    #region As text

    public string ToText()
    {
        var text = new StringBuilder("# A room of Cindervale 2. Cells are counted from the middle, y upwards.\n").Append($"Skin {skinID}\n");
        foreach (var row in openCells.GroupBy(static cell => cell.Y).OrderByDescending(static row => row.Key))
        {
            float[] columns = [.. row.Select(static cell => cell.X).Order()];
            // Joins neighbouring columns into runs. For -4, -3, -2, 1, 2 in row 0, to stops at
            // index 2 and "Open 0 -4 -2" is written; from and to then go on at index 3 and give
            // "Open 0 1 2". Sorting the columns first is what makes this work.
            for (int from = 0, to = 0; from < columns.Length; from = ++to)
            {
                while (to + 1 < columns.Length && columns[to + 1] == columns[to] + 1f)
                    to++;
                AddLine($"Open {row.Key} {columns[from]} {columns[to]}");
            }
        }

        foreach (var (cell, (id, position)) in objects)
            AddLine($"Object {id} {cell.X} {cell.Y}{(TrapStruct.IsTrap(id) ? $" {position}" : "")}");
        foreach (var (cell, id) in creatures)
            AddLine($"Creature {id} {cell.X} {cell.Y}");
        return text.ToString();

        // Written without regard to the language of the machine, because IsCell reads numbers in
        // the same fixed way; some cultures use another minus sign.
        void AddLine(FormattableString line) => text.Append(line.ToString(CultureInfo.InvariantCulture)).Append('\n');
    }

    /// <summary>A line that makes no sense is told and left out.</summary>
    public static DungeonRoomPlan Parse(string text)
    {
        var plan = new DungeonRoomPlan();
        // Trimming also takes off the carriage return of a Windows line ending. An empty text
        // gives a plan with the default skin and no cells.
        foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            if (!line.StartsWith('#') && !plan.Take(line.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
                Log.Warn($"A saved room has a line that nobody understands: {line}");
        }

        return plan;
    }

    private bool Take(string[] words)
    {
        // The number of words has to match, except that objects may have more. A second object or
        // creature for the same cell returns false, so the first one stays and the line is
        // reported.
        switch (words)
        {
            case ["Skin", var name] when Is(name, out DungeonRoomSkinID skin) && DungeonRoomSkin.Get(skin) != null:
                skinID = skin;
                return true;
            case ["Open", var y, var fromX, var toX] when IsCell(fromX, y, out var from) && IsCell(toX, y, out var to):
                OpenRow((int)from.Y, (int)from.X, (int)to.X);
                return true;
            // The word after the cell is the side of a trap. If it is missing or unknown the
            // position becomes default, and the object is still taken.
            case ["Object", var name, var x, var y, .. var rest] when Enum.TryParse(name, out DungeonRoomObjectID id) && RoomObjectKind.Get(id) != null
                && IsCell(x, y, out var cell):
                return objects.TryAdd(cell, (id, rest.Length > 0 && Is(rest[0], out TrapPositionID position) ? position : default));
            case ["Creature", var name, var x, var y] when Is(name, out CreatureTemplateID id) && IsCell(x, y, out var cell):
                return creatures.TryAdd(cell, id);
            default:
                return false;
        }
    }

    /// <summary>
    /// TryParse also accepts a bare number such as "999" that no member has; IsDefined turns that
    /// away.
    /// </summary>
    private static bool Is<T>(string name, out T id) where T : struct, Enum => Enum.TryParse(name, out id) && Enum.IsDefined(id);

    private static bool IsCell(string x, string y, out Vector2 cell)
    {
        // A single & so that both numbers are parsed and both variables are set, even if the first
        // fails. Fractions and spaces are refused; "7" and "-61" are numbers, but out of reach.
        bool isNumber = int.TryParse(x, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int column)
            & int.TryParse(y, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int row);
        cell = new Vector2(column, row);
        return isNumber && IsInReach(cell);
    }

    #endregion
    #region Files

    /// <summary>
    /// A room called "Old cave" becomes "Old%20cave.room.txt". SavedRooms finds files by this
    /// ending, cuts it off and turns the rest back into the name.
    /// </summary>
    private const string Folder = "rooms", Ending = ".room.txt";

    /// <summary>Whatever the name is, its file lies in that folder.</summary>
    private static string PathOf(string name) => Path.Combine(Folder, Uri.EscapeDataString(name) + Ending);

    public bool Save(string name) => Files.WriteText(PathOf(name), ToText());

    /// <summary>
    /// Null only if there is no text to read; a file full of broken lines still gives a plan.
    /// </summary>
    public static DungeonRoomPlan? Load(string name) => Files.ReadText(PathOf(name)) is { } text ? Parse(text) : null;

    public static IEnumerable<(string Name, string Path)> SavedRooms =>
        Files.List(Folder, "*" + Ending).Select(static file => (Uri.UnescapeDataString(file.Name[..^Ending.Length]), file.Path));

    #endregion
}
