namespace Cindervale;

/// <summary>Text builders that begin with something.</summary>
public static class New
{
    public static StringBuilder StringBuilder() => new();
    public static StringBuilder StringBuilder(string? text) => new(text);
}
