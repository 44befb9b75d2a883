/*
 * Reads the table of moments, in which a name stands for several bursts of particles set off
 * together. All loads the shipped file on first use, keeps the result for later calls and logs the
 * mistakes. Read turns each row into an array of bursts, and ReadBurst checks their recipe names
 * against ParticleRecipe.All, so the first load of the moments also loads the recipes.
 */
using System.Globalization;

namespace Cindervale.Engine;

/// <summary>One part of a moment: so many particles of a recipe.</summary>
public readonly record struct ParticleBurst(string Recipe, int Count, Color Color, float Size);

/// <summary>Which particles belong together: assets/effects/moments.md.</summary>
public static class ParticleMoments
{
    private static Dictionary<string, ParticleBurst[]>? all;

    public static IReadOnlyDictionary<string, ParticleBurst[]> All
    {
        get
        {
            if (all != null)
                return all;
            var mistakes = new List<string>();
            all = Read(File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "moments.md")), mistakes);
            foreach (var mistake in mistakes)
                Log.Error($"moments.md, {mistake}");
            return all;
        }
    }

    /// <summary>
    /// Entries are parted by commas. A mistake does not remove its row or burst here, and a later
    /// row of the same name replaces an earlier one.
    /// </summary>
    public static Dictionary<string, ParticleBurst[]> Read(string text, ICollection<string> mistakes)
    {
        var moments = new Dictionary<string, ParticleBurst[]>();
        foreach (var row in TextRow.ReadAll(text, "moment", mistakes))
            moments[row.Name] = Array.ConvertAll(row["particles"].Split(',', StringSplitOptions.TrimEntries), burst => ReadBurst(row, burst));
        return moments;
    }

    /// <summary>
    /// The recipe comes first, the rest in any order: 'sparks 12 #ff7a2e size0.5' gives 12
    /// particles at half size. The number must touch 'size'; in 'size 2' the word is a mistake and
    /// 2 becomes the count.
    /// </summary>
    private static ParticleBurst ReadBurst(TextRow row, string text)
    {
        const string Column = "particles", SizeWord = "size";
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var burst = new ParticleBurst(words.FirstOrDefault(""), 0, Color.White, 1f);
        if (!ParticleRecipe.All.ContainsKey(burst.Recipe))
            row.Mistake(Column, $"there is no recipe '{burst.Recipe}'");
        foreach (var word in words.Skip(1))
        {
            // Without the # a word is no colour here, so a bare number is left for the count.
            if (Color.TryHex(word, out var color) && word.StartsWith('#'))
            {
                burst = burst with { Color = color };
            }
            else if (word.StartsWith(SizeWord, StringComparison.Ordinal)
                && float.TryParse(word[SizeWord.Length..], NumberStyles.Float, CultureInfo.InvariantCulture, out float size))
            {
                burst = burst with { Size = size };
            }
            else if (int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out int count))
            {
                burst = burst with { Count = count };
            }
            else
            {
                row.Mistake(Column, $"'{word}' behind {burst.Recipe} is neither a number nor a colour nor a size");
            }
        }

        if (burst.Count == 0)
            row.Mistake(Column, $"{burst.Recipe} needs a number");
        return burst;
    }
}
