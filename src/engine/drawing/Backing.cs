using System.Globalization;
using System.Text.RegularExpressions;

namespace Cindervale.Engine;

/// <summary>
/// Puts another drawing behind the first, one socket "at-eye" on the other, so that both are one picture from then on: horns that grow out of a head break with it,
/// and lie with it on the floor.
/// </summary>
/// <param name="Behind">The other one. It keeps its colours.</param>
public sealed partial record Backing(Picture Behind)
{
    internal string Apply(string svg)
    {
        const string Defs = "</defs>", End = "</svg>";

        var whole = PictureText.Read(svg);
        var (way, frame) = (WayTo(whole), Measure(whole).Frame);
        string other = Pictures.Read(Behind.File!);
        other = other[(other.IndexOf('>') + 1)..other.LastIndexOf(End, StringComparison.Ordinal)];
        int from = svg.IndexOf(Defs, StringComparison.Ordinal) is var defs and >= 0 ? defs + Defs.Length : svg.IndexOf('>') + 1;
        svg = svg.Insert(from, string.Create(CultureInfo.InvariantCulture, $"<g transform=\"translate({way.X} {-way.Y})\">{other}</g>"));
        return ViewBox().Replace(svg, string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{frame.Min.X} {-frame.Max.Y} {frame.Width} {frame.Height}\""), count: 1);
    }

    /// <summary>Without drawing anything.</summary>
    internal PictureText Measure(PictureText whole)
    {
        var (way, other) = (WayTo(whole), Behind.Frame);
        return whole with { Frame = new Box(Vector2.Min(whole.Frame.Min, other.Min + way), Vector2.Max(whole.Frame.Max, other.Max + way)) };
    }

    private Vector2 WayTo(PictureText whole) => Fracture.EyeOf(whole.Sockets) - (Behind.Socket("at-eye") ?? default);

    [GeneratedRegex("viewBox=\"[^\"]*\"")]
    private static partial Regex ViewBox();
}
