using System.Globalization;

namespace Cindervale.Engine;

/// <summary>Red, green, blue and alpha, each from 0 to 1; not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);
    public static readonly Color Black = new(0f, 0f, 0f);
    public static readonly Color Clear = new(0f, 0f, 0f, 0f);

    /// <summary>From "#rrggbb" or "#rrggbbaa", with or without the sign.</summary>
    public static Color Hex(string text) =>
        TryHex(text, out var color) ? color : throw new FormatException($"'{text}' is not a colour such as #ff7a2e.");

    public static bool TryHex(ReadOnlySpan<char> text, out Color color)
    {
        color = default;
        if (text is ['#', ..])
            text = text[1..];
        if (text.Length is not (6 or 8) || !uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value))
            return false;
        if (text.Length == 6)
            value = value << 8 | 0xff;
        color = new Color((value >> 24) / 255f, (value >> 16 & 0xff) / 255f, (value >> 8 & 0xff) / 255f, (value & 0xff) / 255f);
        return true;
    }

    /// <summary>Six lower-case digits, without alpha.</summary>
    public string ToHex() => $"{Byte(R):x2}{Byte(G):x2}{Byte(B):x2}";

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>A part of the way to another colour; the amount is limited to 0 to 1.</summary>
    public static Color Blend(Color from, Color to, float amount)
    {
        amount = Math.Clamp(amount, 0f, 1f);
        return new(from.R + (to.R - from.R) * amount, from.G + (to.G - from.G) * amount, from.B + (to.B - from.B) * amount, from.A + (to.A - from.A) * amount);
    }

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Premultiplied, as the graphics card takes it: red in the lowest byte.</summary>
    internal uint Packed
    {
        get
        {
            float alpha = Math.Clamp(A, 0f, 1f);
            return (uint)(Byte(R * alpha) | Byte(G * alpha) << 8 | Byte(B * alpha) << 16 | Byte(alpha) << 24);
        }
    }

    /// <summary>In the same order, but not premultiplied.</summary>
    internal uint Straight => (uint)(Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24);

    private static int Byte(float value) => (int)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
}
