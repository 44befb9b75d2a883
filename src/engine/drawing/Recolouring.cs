using System.Text;

namespace Cindervale.Engine;

/// <summary>
/// Exchanges colours in the text of pictures before they are drawn: the same tiles serve four zones, the same spark every element. Pictures
/// recoloured with the same object are drawn once and shared.
/// </summary>
public sealed class Recolouring : IShared
{
    private readonly Dictionary<string, string> colors = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Six digits each, with or without the sign. All are exchanged at once, so two colours may change places.</summary>
    public Recolouring(string name, params ReadOnlySpan<(string From, string To)> colors)
    {
        Name = name;
        foreach (var (from, to) in colors)
            this.colors[from.TrimStart('#')] = to.TrimStart('#');
    }

    public string Name { get; }

    public override string ToString() => Name;

    internal string Apply(string svg)
    {
        var byDigits = colors.GetAlternateLookup<ReadOnlySpan<char>>();
        var result = new StringBuilder(svg.Length);
        var rest = svg.AsSpan();
        while (rest.IndexOf('#') is var at and >= 0)
        {
            int digits = at + 1;
            result.Append(rest[..digits]);
            rest = rest[digits..];
            if (rest.Length > 6 && !char.IsAsciiHexDigit(rest[6]) && byDigits.TryGetValue(rest[..6], out var other))
            {
                result.Append(other);
                rest = rest[6..];
            }
        }

        return result.Append(rest).ToString();
    }
}
