using static Cindervale.KittenFurColorID;

namespace Cindervale;

/// <summary>The fur of a kitten: one of seven drawn coats in colours of its own.</summary>
/// <param name="name">Of its colours.</param>
/// <param name="coat">The end of the names of its pictures: "head_tabby".</param>
/// <param name="colors">Light, base, belly, mark and second mark; where there are fewer, the rest stays as drawn.</param>
public sealed class KittenFur(string name, string coat, params ReadOnlySpan<string> colors) : CinderClass, IShared
{
    private static readonly string[] drawn = ["fffdf4", "f6e2c0", "fff6e2", "f07a28", "4a3450"];

    public Recolouring? recolouring { get; } = colors.Length == 0 ? null : new(name, Pair(colors));

    private KittenFur(KittenFurColorID id, string coat, params ReadOnlySpan<string> colors) : this(id.ToString(), coat, colors) { }

    /// <summary>The drawing of a part, below assets/pictures; its colours are those of <see cref="recolouring"/>.</summary>
    /// <param name="part">"head", "torso" or "tail".</param>
    public string GetPictureName(string part) => $"hero/kitten/{part}_{coat}";

    public static KittenFur Get(KittenFurColorID id) => all[(int)id < all.Length ? (int)id : 0];

    /// <summary>In the order of their IDs.</summary>
    private static readonly KittenFur[] all =
    [
        new(DefaultOrange, "patch"),
        new(Amber,         "tabby",  "ffdc7a", "eba03a", "ffe9b0", "a8502a"),
        new(Apricot,       "solid",  "ffe2c0", "f4b080", "ffd8b0"),
        new(Bengal,        "spots",  "ffdc98", "e3a75a", "fff0d0", "6e3440"),
        new(Birman,        "points", "fffaf2", "f4e6d4", "f4e6d4", "a07468"),
        new(Black,         "solid",  "8f78aa", "4a3a5a", "4a3a5a"),
        new(BlackAndWhite, "bib",    "8f78aa", "4a3a5a", "fff6ee"),
        new(Blue,          "solid",  "e4ecf6", "93a3c0", "a9b8d0"),
        new(Calico,        "calico", "fffdf4", "fff0dc"),
        new(Caramel,       "tabby",  "ffcf9a", "d6945a", "ffe0b8", "8a4634"),
        new(Chocolate,     "solid",  "d09a7c", "8a5648", "8a5648"),
        new(Cinnamon,      "bib",    "ffb484", "c2703f", "ffe6cc"),
        new(Cream,         "solid"),
        new(Fawn,          "points", "fff0dc", "e6cbb0", "e6cbb0", "b8917a"),
        new(Ginger,        "tabby",  "ffc46b", "f07b29", "fff0d8", "a83a24"),
        new(LightBrown,    "tabby",  "ecd2b4", "bf9a7c", "f4e2cc", "7d5a52"),
        new(LightOrange,   "bib",    "ffe0a0", "f9ab5e", "fff6e2"),
        new(Lilac,         "solid",  "f4eafa", "c4b2d6", "d8cae6"),
        new(Tabby,         "tabby",  "e0d6cc", "a99c98", "f0e6dc", "4a3848"),
        new(White,         "solid",  "ffffff", "f4eef6", "f4eef6"),
    ];

    private static (string From, string To)[] Pair(ReadOnlySpan<string> colors)
    {
        var pairs = new (string From, string To)[colors.Length];
        for (int i = 0; i < pairs.Length; i++)
            pairs[i] = (drawn[i], colors[i]);
        return pairs;
    }
}
