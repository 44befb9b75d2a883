namespace Cindervale;

/// <summary>The look that a blessing gives to its kitten: fur, eyes and light of its own, and something on its head.</summary>
/// <param name="style">Saved in records.</param>
/// <param name="eyes">The end of the name of their picture.</param>
/// <param name="iris">Their colour; null as drawn.</param>
/// <param name="fur">Only this style has it.</param>
/// <param name="glowColor">Of the light around it.</param>
public sealed record KittenStyleContainer(KittenStyle style, string eyes, string? iris, KittenFur fur, string glowColor) : IShared
{
    /// <summary>How high it floats, in units; 0 for those who stand.</summary>
    public float verticalOffset { get; init; }

    /// <summary>How far its ornament drifts up and down, in units.</summary>
    public float drift { get; init; }

    /// <summary>Its ornament crackles.</summary>
    public bool flickers { get; init; }

    /// <summary>In place of the torso in its fur.</summary>
    public string? torso { get; init; }

    /// <summary>Behind the whole kitten.</summary>
    public string? back { get; init; }

    public string Ornament { get; } = "hero/kitten/style_" + style.ToString().ToPictureName();

    private static readonly KittenStyleContainer[] all =
    [
        new(KittenStyle.Wisp,           "round", "1f9cc4", new("wisp kitten",        "solid", "f4fffc", "8fe4ea", "b8f4f0"),           "#5ff5d8")
        {
            verticalOffset = 0.13f, torso = "hero/kitten/torso_wisp",
        },
        new(KittenStyle.Corrupted,      "glow",  null,     new("corrupted kitten",   "solid", "c88cff", "6a4494", "6a4494"),           "#a020ff"),
        new(KittenStyle.LovelyHairball, "happy", null,     new("lovely kitten",      "solid", "fff3f6", "ffb0cc", "ffd0e0"),           "#ff7ab0"),
        new(KittenStyle.Electric,       "round", "3f6cff", new("electric kitten",    "tabby", "fffbe0", "ffd84a", "fff3b0", "3f6cff"), "#3f6cff")
            { flickers = true },
        new(KittenStyle.Speedy,         "round", "ffc145", new("speedy kitten",      "tabby", "ffb48a", "f0603a", "ffe6d0", "8e2338"), "#ff9b2f"),
        new(KittenStyle.MasterBeam,     "round", "ff9b2f", new("beaming kitten",     "bib",   "fffdf0", "ffe6a8", "fffaf0"),           "#ffc860"),
        new(KittenStyle.Leafy,          "round", "7ccf3a", new("leafy kitten",       "tabby", "efffb8", "a8cf6a", "e8f8c0", "4a8a3a"), "#50c020"),
        new(KittenStyle.StormCloud,     "cross", "ffe14a", new("stormy kitten",      "bib",   "e4ecff", "8493b8", "dfe6f8"),           "#7f9cff")
            { drift = 0.03f },
        new(KittenStyle.Multishot,      "cross", "1f9c8c", new("multishot kitten",   "spots", "dcfff0", "7fd0b8", "e0fff4", "1f7a7c"), "#1fd0b0")
            { back = "hero/kitten/style_multishot_back" },
    ];

    /// <summary>Null for kittens without a blessing.</summary>
    public static KittenStyleContainer? Get(KittenStyle style) => style == KittenStyle.Default ? null : all[(int)style - 1];
}
