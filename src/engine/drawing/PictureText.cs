/*
 * Searches the SVG text for a few fixed patterns instead of parsing it as XML. Read takes the
 * viewBox first, then walks the groups; Attribute cuts out a quoted value and ReadNumbers turns it
 * into floats in one buffer. An unusable viewBox or socket ends in a FormatException, not a
 * partial result.
 */
using System.Globalization;

namespace Cindervale.Engine;

/// <summary>What the text of a picture says without being drawn: its frame and its sockets, in picture units from the pivot, y up.</summary>
internal sealed record PictureText(Box Frame, Dictionary<string, Vector2> Sockets)
{
    /// <summary>
    /// Shared by all pictures without sockets, so nothing may be added to it.
    /// </summary>
    private static readonly Dictionary<string, Vector2> none = [];

    /// <summary>Reads the viewBox and every group whose id starts with "at-" and that is moved by a translate.</summary>
    public static PictureText Read(ReadOnlySpan<char> svg)
    {
        Span<float> numbers = stackalloc float[4];
        if (ReadNumbers(Attribute(svg, "viewBox"), numbers) != 4 || numbers[2] <= 0f || numbers[3] <= 0f)
            throw new FormatException("a picture needs a viewBox with a width and a height");
        var (left, top, width, height) = (numbers[0], numbers[1], numbers[2], numbers[3]);
        // SVG counts y downwards, so the sign flips: top -80 with height 100 becomes -20 to 80.
        var frame = new Box(new Vector2(left, -top - height), new Vector2(left + width, -top));

        var sockets = none;
        const string Start = "<g id=\"at-";
        for (int at = svg.IndexOf(Start); at >= 0; at = svg.IndexOf(Start))
        {
            // Steps past this match, or the search would find it forever.
            svg = svg[(at + 2)..];
            var tag = svg[..Math.Max(0, svg.IndexOf('>'))];
            var move = Attribute(tag, "transform");
            int open = move.IndexOf('(');
            int found = ReadNumbers(move[(open + 1)..].TrimEnd(')'), numbers);
            if (!move.StartsWith("translate") || found is not (1 or 2))
                throw new FormatException($"the socket {Attribute(tag, "id")} needs a translate");
            // Compares references: the first socket gets a dictionary of its own.
            if (sockets == none)
                sockets = [];
            // "translate(12 -30)" gives (12, 30); a repeated id overwrites the earlier place.
            sockets[Attribute(tag, "id").ToString()] = new Vector2(numbers[0], found == 1 ? 0f : -numbers[1]);
        }

        return new PictureText(frame, sockets);
    }

    private static ReadOnlySpan<char> Attribute(ReadOnlySpan<char> text, ReadOnlySpan<char> name)
    {
        for (int at = text.IndexOf(name); at >= 0; at = text.IndexOf(name))
        {
            text = text[(at + name.Length)..];
            // The name also turns up inside other text; only one followed by =" counts.
            if (text is not ['=', '"', ..])
                continue;
            text = text[2..];
            return text[..Math.Max(0, text.IndexOf('"'))];
        }

        return [];
    }

    private static int ReadNumbers(ReadOnlySpan<char> text, Span<float> into)
    {
        int count = 0;
        foreach (var part in text.SplitAny(' ', ','))
        {
            var word = text[part].Trim();
            if (word.IsEmpty)
                continue;
            // The count is checked first, so a surplus number gives -1 instead of a write past the
            // end.
            if (count == into.Length || !float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out into[count++]))
                return -1;
        }

        return count;
    }
}
