namespace Cindervale;

/// <summary>Text builders that begin with something.</summary>
public static class New
{
    public static StringBuilder StringBuilder() => new();
    public static StringBuilder StringBuilder(string? text) => new(text);
    public static StringBuilder StringBuilder(object? thing) => new(thing?.ToString());
    public static StringBuilder StringBuilder(int number) => new(NumberFormatter.FormatNumber(number));
    public static StringBuilder StringBuilder(uint number) => new(NumberFormatter.FormatNumber(number));
    public static StringBuilder StringBuilder(ushort number) => new(NumberFormatter.FormatNumber(number));
    public static StringBuilder StringBuilder(sbyte number) => new(NumberFormatter.FormatNumber(number));
}
