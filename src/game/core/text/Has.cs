/*
 * Tests strings and arrays for content; a true result also tells the compiler that the argument is
 * not null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Cindervale;

/// <summary>Neither null nor empty.</summary>
public static class Has
{
    public static bool Length([NotNullWhen(true)] string? text) => !string.IsNullOrEmpty(text);
    public static bool Length<T>([NotNullWhen(true)] T[]? things) => things is { Length: > 0 };
}
