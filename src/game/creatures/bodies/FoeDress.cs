namespace Cindervale;

/// <summary>
/// What foes wear in one landscape: each kind keeps its shape and whatever tells its element, but its coat, its cloth and its metal are those of the place.
/// </summary>
/// <param name="name">Of the landscape.</param>
/// <param name="coats">Light and dark in turn, lighter than the stone there: each kind has a coat of its own, and cloth of another.</param>
/// <param name="pale">Masks, hats and feathers: light and dark.</param>
/// <param name="metal">Light, dark, and in the shade.</param>
public sealed class FoeDress(string name, string coats, string pale, string metal) : IShared
{
    /// <summary>
    /// What is exchanged in a figure, light and dark in turn, as it was drawn or as its element has coloured it. By all else one knows the element of a kind
    /// that has several.
    /// </summary>
    internal sealed record Wardrobe(string Folder, string Coat = "", string Cloth = "", string Pale = "", string Metal = "");

    internal static readonly Wardrobe[] wardrobes =
    [
        new("enemy/archer", Coat: "e39a8a a8566a ffb066 b0623a d3e26a 5f7a2c 9a86b8 5b4680"),
        new("hero/bandit_foe", Coat: "c8d8ee 6c82a8 b8c4d8 6c82a8", Cloth: "d07ad0 8e3a8c"),
        new("enemy/bloat", Coat: "b58cff 7a4fc0", Pale: "fff3f6 dcc4e4"),
        new("enemy/crescent_warrior", Cloth: "b58cff 7a4fc0", Metal: "f4f7ee 9fb0c4"),
        new("enemy/conductor", Coat: "fff3f6 dcc4e4"),
        new("enemy/bushido", Coat: "9a86b8 5b4680", Cloth: "ff8a4e cf3338", Pale: "fff6e2 e0b878"),
        new("enemy/fire_mage", Coat: "d3e26a 86a33a e39a8a a8566a 9a86b8 5b4680"),
        new("enemy/flame_lord", Pale: "fff3f6 dcc4e4"),
        new("enemy/leaper", Coat: "d84a8c 8a2860", Cloth: "8ab0e8 3f5a9a"),
        new("enemy/flail_knight", Cloth: "ff8a4e cf3338", Metal: "f4f7ee 9fb0c4 5d6b88"),
        new("enemy/grenadier", Coat: "9a86b8 5b4680"),
        new("enemy/outlander", Coat: "7ff0cf 1f9c8c b58cff 7a4fc0"),
    ];

    private readonly string[] coats = coats.Split(' '), pale = pale.Split(' '), metal = metal.Split(' ');
    private readonly Dictionary<CreatureFigure, CreatureFigure> worn = [];

    /// <summary>The figure as it is dressed here; whoever is no common foe stays as he is.</summary>
    public CreatureFigure On(CreatureFigure figure)
    {
        int index = Array.FindIndex(wardrobes, wardrobe => wardrobe.Folder == figure.folder);
        if (index < 0)
            return figure;
        if (worn.TryGetValue(figure, out var dressed))
            return dressed;
        var own = wardrobes[index];
        var colors = new List<(string, string)>();
        Exchange(own.Coat, coats, 2 * index, tones: 2);
        Exchange(own.Cloth, coats, 2 * index + 4, tones: 2);
        Exchange(own.Pale, pale, 0, tones: 2);
        Exchange(own.Metal, metal, 0, tones: 3);
        var dress = new Recolouring($"{figure.colors?.Name ?? figure.folder} of {name}", [.. colors]);
        worn.Add(figure, dressed = figure with { colors = dress.After(figure.colors) });
        return dressed;

        void Exchange(string drawn, string[] to, int first, int tones)
        {
            foreach (var (i, from) in drawn.Split(' ', StringSplitOptions.RemoveEmptyEntries).Index())
                colors.Add((from, to[(first + i % tones) % to.Length]));
        }
    }

    /// <summary>
    /// Elites are known by their outline from afar: behind the head, each kind has horns, feathers or spikes of its own. In another's body, he has horns.
    /// </summary>
    public static Sprite AddCrest(Puppet puppet, string folder) => Pictures.Find(folder + "/crest") != null
        ? puppet.Attach(PuppetPart.Head, folder + "/crest", above: -1)
        : puppet.Attach(PuppetPart.Head, "enemy/elite/crest", "at-eye", above: -1);
}
