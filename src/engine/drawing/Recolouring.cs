using System.Buffers;
using System.Globalization;
using System.Text;

namespace Cindervale.Engine;

/// <summary>
/// Exchanges colours in the text of pictures before they are drawn: the same tiles serve four zones, the same spark every element. Pictures
/// recoloured with the same object are drawn once and shared.
/// </summary>
public sealed class Recolouring : IShared
{
    private readonly Dictionary<string, string> colors = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Color, Color> exchanged = []; // that somebody has asked for
    private readonly bool takesAllColors;
    private readonly Recolouring? earlier;

    /// <summary>Six digits each, with or without the sign. All are exchanged at once, so two colours may change places.</summary>
    public Recolouring(string name, params ReadOnlySpan<(string From, string To)> colors)
    {
        Name = name;
        foreach (var (from, to) in colors)
            this.colors[from.TrimStart('#')] = to.TrimStart('#');
    }

    private Recolouring(string name, bool takesAllColors, Dictionary<string, string>? colors = null, Recolouring? earlier = null) =>
        (Name, this.takesAllColors, this.colors, this.earlier) = (name, takesAllColors, colors ?? this.colors, earlier);

    /// <summary>Leaves only light and dark, and the colours that are named.</summary>
    public static Recolouring Grey(string name, params ReadOnlySpan<string> except)
    {
        var colors = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var color in except)
            colors[color] = color;
        return new Recolouring(name, takesAllColors: true, colors);
    }

    public string Name { get; }

    /// <summary>
    /// What has fallen on the drawing, such as snow: shapes that begin at its upper left corner, or as low as its socket "at-top", and are 100 units wide. They lie on
    /// everything that is shaded, within its outline.
    /// </summary>
    public string? Covering { get; init; }

    /// <summary>What grows out of the drawing; null for nothing. Neither colours nor snow reach it, but a fracture does.</summary>
    public Backing? Backing { get; init; }

    /// <summary>Null for what is whole.</summary>
    public Fracture? Fracture { get; init; }

    /// <summary>Whatever something has fallen on is only seen where that falls.</summary>
    internal bool BelongsToPlace => Covering != null || earlier is { BelongsToPlace: true };

    public override string ToString() => Name;

    /// <summary>Both, one after the other.</summary>
    public Recolouring After(Recolouring? earlier) =>
        earlier == null ? this : new Recolouring(Name, takesAllColors, colors, earlier) { Covering = Covering, Backing = Backing, Fracture = Fracture };

    /// <summary>What becomes of a colour that is in no picture, such as that of a spark. Its alpha stays.</summary>
    public Color Exchange(Color color)
    {
        var opaque = color.WithAlpha(1f);
        if (!exchanged.TryGetValue(opaque, out var other))
            exchanged.Add(opaque, other = colors.TryGetValue(opaque.ToHex(), out string? digits) ? Color.Hex(digits) : opaque);
        return other.WithAlpha(color.A);
    }

    /// <summary>White sparks, for one, have nothing to exchange.</summary>
    internal bool Changes(Picture picture) => picture.File is { } file && Pictures.Read(file) is var svg && Apply(svg) != svg;

    internal string Apply(string svg)
    {
        svg = earlier?.Apply(svg) ?? svg;
        var byDigits = colors.GetAlternateLookup<ReadOnlySpan<char>>();
        var result = new StringBuilder(svg.Length);
        var rest = svg.AsSpan();
        while (rest.IndexOf('#') is var at and >= 0)
        {
            int digits = at + 1;
            result.Append(rest[..digits]);
            rest = rest[digits..];
            if (rest.Length <= 6 || char.IsAsciiHexDigit(rest[6]))
                continue;
            if (byDigits.TryGetValue(rest[..6], out var other))
                result.Append(other);
            else if (takesAllColors && rest[..6].IndexOfAnyExcept(hexDigits) < 0)
                result.Append(GreyOf(rest[..6]));
            else
                continue;
            rest = rest[6..];
        }

        result.Append(rest);
        svg = result.ToString();
        if (Covering != null)
            svg = Cover(svg, Covering);
        svg = Backing?.Apply(svg) ?? svg;
        return Fracture?.Apply(svg) ?? svg;
    }

    /// <summary>Without drawing anything: a blow would wait for it.</summary>
    internal PictureText Measure(PictureText whole)
    {
        whole = Backing?.Measure(whole) ?? whole;
        return Fracture?.Measure(whole) ?? whole;
    }

    private static string Cover(string svg, string covering)
    {
        const string Shaded = "<g clip-path=", End = "</g>";

        var (frame, sockets) = PictureText.Read(svg);
        float top = sockets.TryGetValue("at-top", out var socket) ? socket.Y : frame.Max.Y;
        string fallen = string.Create(
            CultureInfo.InvariantCulture, $"<g transform=\"translate({frame.Min.X} {-top}) scale({frame.Width / 100f})\">{covering}</g>");
        for (int at = svg.IndexOf(Shaded, StringComparison.Ordinal); at >= 0; at = svg.IndexOf(Shaded, at, StringComparison.Ordinal))
        {
            at = svg.IndexOf(End, at, StringComparison.Ordinal);
            svg = svg.Insert(at, fallen);
            at += fallen.Length;
        }

        return svg;
    }

    private static readonly SearchValues<char> hexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    private static string GreyOf(ReadOnlySpan<char> digits)
    {
        int color = int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        int light = ((color >> 16) * 30 + (color >> 8 & 255) * 59 + (color & 255) * 11) / 100;
        return $"{light:x2}{light:x2}{light:x2}";
    }
}
