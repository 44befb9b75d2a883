namespace Cindervale;

/// <summary>
/// What foes wear in one landscape. Each kind keeps its shape, its pose and whatever tells its element; its coat, its metal and what has fallen on it are those of
/// the place. Nothing of it is saved or sent: it follows from the room, the kind and the number of whoever wears it.
/// </summary>
/// <param name="name">Of the landscape.</param>
/// <param name="coats">Light and dark ones, in turn, far from each other and from the fur of heroes: each kind has one of its own, and cloth of two others.</param>
/// <param name="pale">Light and dark: masks, hats, moons.</param>
/// <param name="metal">Light, dark, and in the shade.</param>
/// <param name="covering">See <see cref="Recolouring.Covering"/>.</param>
public sealed class FoeDress(string name, string coats, string pale, string metal, string covering) : CinderClass, IShared
{
    private static readonly float[] sizes = [1f, 0.93f, 0.97f];

    private readonly string[] coats = coats.Split(' ');
    private readonly string[] pale = pale.Split(' ');
    private readonly string[] metal = metal.Split(' ');
    private readonly Dictionary<(CreatureFigure, byte), CreatureFigure> worn = [];

    /// <summary>What may be exchanged in a figure: light and dark in turn, as it was drawn or as its element has coloured it.</summary>
    internal sealed record Wardrobe(string Folder, string Coat = "", string Cloth = "", string Pale = "", string Metal = "");

    internal static readonly Wardrobe[] wardrobes =
    [
        new("enemy/archer", Coat: "e39a8a a8566a ffb066 b0623a d3e26a 5f7a2c 9a86b8 5b4680", Cloth: "7ff0cf 1f9c8c"),
        new("hero/bandit_foe", Coat: "c8d8ee 6c82a8 b8c4d8 6c82a8", Cloth: "d07ad0 8e3a8c"),
        new("enemy/bloat", Coat: "b58cff 7a4fc0", Pale: "fff3f6 dcc4e4"),
        new("enemy/crescent_warrior", Cloth: "b58cff 7a4fc0", Pale: "fff0a8 ffc145", Metal: "f4f7ee 9fb0c4"),
        new("enemy/conductor", Coat: "fff3f6 dcc4e4"),
        new("enemy/bushido", Coat: "9a86b8 5b4680", Cloth: "ff8a4e cf3338", Pale: "fff6e2 e0b878"),
        new("enemy/fire_mage", Coat: "d3e26a 86a33a e39a8a a8566a 9a86b8 5b4680"),
        new("enemy/flame_lord", Pale: "fff3f6 dcc4e4"),
        new("enemy/leaper", Coat: "d84a8c 8a2860", Cloth: "8ab0e8 3f5a9a"),
        new("enemy/flail_knight", Cloth: "ff8a4e cf3338", Metal: "f4f7ee 9fb0c4 5d6b88"),
        new("enemy/grenadier", Coat: "9a86b8 5b4680"),
        new("enemy/outlander", Coat: "7ff0cf 1f9c8c b58cff 7a4fc0", Cloth: "ff8a4e cf3338"),
    ];

    /// <summary>Everybody can tell it from the number of a creature.</summary>
    public static byte ChoiceOf(NetID netID) => (byte)(netID.ushortValue % (2 * sizes.Length));

    /// <summary>Two of a kind need not be of one size.</summary>
    public static float SizeOf(byte choice) => sizes[choice % sizes.Length];

    /// <summary>The figure as it is dressed here.</summary>
    public CreatureFigure On(CreatureFigure figure, byte choice)
    {
        int index = Array.FindIndex(wardrobes, wardrobe => wardrobe.Folder == figure.folder);
        choice = index >= 0 && wardrobes[index].Coat.Length > 0 ? (byte)(choice % 2) : (byte)0; // without a coat, two would only be drawn twice
        if (worn.TryGetValue((figure, choice), out var dressed))
            return dressed;
        var colors = new List<(string, string)>();
        if (index >= 0)
        {
            var own = wardrobes[index];
            Exchange(own.Coat, coats, index);
            Exchange(own.Cloth, coats, index + 2 + choice);
            Exchange(own.Pale, pale, 0);
            Exchange(own.Metal, metal, 0);
        }

        var dress = new Recolouring($"{figure.colors?.Name ?? figure.folder} of {name} {choice}", [.. colors]) { Covering = covering };
        worn.Add((figure, choice), dressed = figure with { colors = dress.After(figure.colors) });
        return dressed;

        void Exchange(string from, string[] to, int which)
        {
            string[] drawn = from.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int tones = to == metal ? metal.Length : 2;
            for (int i = 0; i < drawn.Length; i++)
                colors.Add((drawn[i], to[which % (to.Length / tones) * tones + i % tones]));
        }
    }
}
