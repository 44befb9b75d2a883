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

    /// <summary>Leaves only light and dark.</summary>
    public static Recolouring Grey(string name) => new(name, takesAllColors: true);

    public string Name { get; }

    public override string ToString() => Name;

    /// <summary>Both, one after the other.</summary>
    public Recolouring After(Recolouring? earlier) => earlier == null ? this : new Recolouring(Name, takesAllColors, colors, earlier);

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
            if (takesAllColors && rest[..6].IndexOfAnyExcept(hexDigits) < 0)
                result.Append(GreyOf(rest[..6]));
            else if (byDigits.TryGetValue(rest[..6], out var other))
                result.Append(other);
            else
                continue;
            rest = rest[6..];
        }

        return result.Append(rest).ToString();
    }

    private static readonly SearchValues<char> hexDigits = SearchValues.Create("0123456789abcdefABCDEF");

    private static string GreyOf(ReadOnlySpan<char> digits)
    {
        int color = int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        int light = ((color >> 16) * 30 + (color >> 8 & 255) * 59 + (color & 255) * 11) / 100;
        return $"{light:x2}{light:x2}{light:x2}";
    }
}
