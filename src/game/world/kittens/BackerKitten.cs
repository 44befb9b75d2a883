using System.Globalization;

namespace Cindervale;

/// <summary>One of the 99 kittens that are hidden in the dungeon. Some have a name and looks of their own; the others are strays.</summary>
/// <param name="number">From 1 on.</param>
/// <param name="name">Null for a stray.</param>
/// <param name="subtitle">What there is to say about it.</param>
public sealed record BackerKitten(byte number, string? name, string? subtitle, KittenFurColorID furColorID, KittenEyeColorID eyeColorID, KittenHatID hatID)
{
    private static BackerKitten[]? all;

    /// <summary>Null for those who are no such kitten.</summary>
    public static BackerKitten? Get(byte number) => number is 0 or > BackerKittenData.TotalKittens ? null : (all ??= ReadAll())[number - 1];

    private static BackerKitten[] ReadAll()
    {
        var kittens = new BackerKitten[BackerKittenData.TotalKittens];
        for (byte number = 1; number <= kittens.Length; number++)
            kittens[number - 1] = new BackerKitten(number, null, null, default, default, default);
        foreach (var line in Files.ReadText(Path.Combine(Files.ShippedFolder, "texts/names/kittens.tsv"))?.Split('\n', StringSplitOptions.RemoveEmptyEntries)
            ?? [])
        {
            // number, name, subtitle, fur, eyes, hat
            if (line.Split('\t') is not [var number, var name, var subtitle, var fur, var eyes, var hat] || !byte.TryParse(number, out byte index))
                continue;
            kittens[index - 1] = new BackerKitten(
                index, name, subtitle, (KittenFurColorID)Leading(fur), (KittenEyeColorID)Leading(eyes), KittenHat.Named(hat.Trim()));
        }

        return kittens;
    }

    /// <summary>"5 black"</summary>
    private static int Leading(string cell) => int.Parse(cell.AsSpan(0, cell.IndexOf(' ', StringComparison.Ordinal)), CultureInfo.InvariantCulture);
}
