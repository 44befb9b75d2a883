/*
 * Looks up a picture's borders by name in a text table, read when first needed, and keeps each
 * answer on the picture itself.
 */
using System.Globalization;

namespace Cindervale.Engine;

/// <summary>Which pictures can be stretched, and how far their frames reach inwards: the table beside the pictures.</summary>
internal static class UIBorders
{
    private static Dictionary<string, UIEdges>? borders;

    /// <summary>
    /// A picture without a line gets zero edges, which are kept like any other answer; one with an
    /// Original goes by the Original's name.
    /// </summary>
    public static UIEdges Of(Picture picture) => picture.Borders ??=
        (borders ??= Read(Path.Combine(AppContext.BaseDirectory, "assets", "pictures", "borders.txt"))).GetValueOrDefault((picture.Original ?? picture).Name);

    private static Dictionary<string, UIEdges> Read(string path)
    {
        var found = new Dictionary<string, UIEdges>();
        // The empty table is kept as well, so a missing file is not looked for again.
        if (!File.Exists(path))
            return found;
        foreach (var line in File.ReadLines(path))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#'))
                continue;
            var numbers = words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
            // "panel 8 4" means 8 left and right, 4 top and bottom. A name listed twice makes Add
            // throw.
            found.Add(words[0], numbers switch
            {
                [var all] => new UIEdges(all),
                [var sides, var ends] => new UIEdges(sides, ends),
                [var left, var right, var top, var bottom] => new UIEdges(left, right, top, bottom),
                _ => throw new FormatException($"{path}: '{line}' needs one, two or four numbers."),
            });
        }

        return found;
    }
}
