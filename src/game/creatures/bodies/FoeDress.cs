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
    private const int Choices = 6;
    private const float SmallestSize = 0.93f;
    private const string Shade = "43154a"; // in which figures are drawn; walls are as dark
    private const float LightOfShade = 0.42f, PartOfViolet = 0.35f;
    private const float LikeElement = 0.4f; // 1 is the same hue; the first coat is pale

    private static readonly Color violet = Color.Hex("#6c4890");

    private readonly string[] coats = coats.Split(' ');
    private readonly string[] pale = pale.Split(' ');
    private readonly string[] metal = metal.Split(' ');
    private readonly Dictionary<(CreatureFigure, Wardrobe[], int, int, bool, bool), CreatureFigure> worn = [];

    /// <summary>What may be exchanged in a figure: light and dark in turn, as it was drawn or as its element has coloured it.</summary>
    /// <param name="Element">As it was drawn: what tells the element where there are several.</param>
    /// <param name="Heads">Of a kind that comes in flocks: its pictures in place of <c>head</c>, with the same sockets. They have several coats as well.</param>
    internal sealed record Wardrobe(string Folder, string Coat = "", string Cloth = "", string Pale = "", string Metal = "", string Element = "", string[]? Heads = null);

    internal static readonly Wardrobe[] wardrobes =
    [
        new("enemy/archer", Coat: "e39a8a a8566a ffb066 b0623a d3e26a 5f7a2c 9a86b8 5b4680", Cloth: "7ff0cf 1f9c8c"),
        new("hero/bandit_foe", Coat: "c8d8ee 6c82a8 b8c4d8 6c82a8", Cloth: "d07ad0 8e3a8c"),
        new("enemy/bloat", Coat: "b58cff 7a4fc0", Pale: "fff3f6 dcc4e4", Heads: ["head", "head_comb", "head_plume"]),
        new("enemy/crescent_warrior", Coat: "fff0a8 ffc145", Cloth: "b58cff 7a4fc0", Metal: "f4f7ee 9fb0c4"),
        new("enemy/conductor", Coat: "fff3f6 dcc4e4"),
        new("enemy/bushido", Coat: "9a86b8 5b4680", Cloth: "ff8a4e cf3338", Pale: "fff6e2 e0b878"),
        new("enemy/fire_mage", Coat: "d3e26a 86a33a e39a8a a8566a 9a86b8 5b4680", Element: "ff8a4e cf3338"),
        new("enemy/flame_lord", Pale: "fff3f6 dcc4e4", Element: "ff8a4e cf3338"),
        new("enemy/leaper", Coat: "d84a8c 8a2860", Cloth: "8ab0e8 3f5a9a"),
        new("enemy/flail_knight", Cloth: "ff8a4e cf3338", Metal: "f4f7ee 9fb0c4 5d6b88"),
        new("enemy/grenadier", Coat: "9a86b8 5b4680", Element: "ff8a4e cf3338"),
        new("enemy/outlander", Coat: "7ff0cf 1f9c8c b58cff 7a4fc0", Cloth: "ff8a4e cf3338"),
    ];

    /// <summary>
    /// The same for whoever wears the body of others, perhaps a hero's: nothing on him tells an element but his weapon. What is not named stays as it was
    /// drawn, so that he is of several colours.
    /// </summary>
    internal static readonly Wardrobe[] borrowedWardrobes =
    [
        new("hero/dog", Coat: "ffb066 b0623a c9764a 8a4634", Cloth: "ff8a4e cf3338"),
        new("hero/goat_lord", Coat: "ffc46b d9782e", Cloth: "ff8a4e cf3338 f0374a 7d2346", Metal: "ffc145"),
        new("hero/cat_beast", Coat: "ffc46b f07a28", Cloth: "7ff0cf 1f9c8c"),
        new("hero/ghoul", Coat: "e6ffd6 96c4a0", Cloth: "b58cff 7a4fc0", Pale: "f6ecff b7a0d6"),
        new("hero/bandit", Coat: "ffe08a e8a02e ffb066 b8562a", Cloth: "ff8a4e cf3338", Metal: "ffc145"),
        new("hero/bushido_girl", Coat: "b58cff 5e3a94 b58cff 7a4fc0", Cloth: "ff8a4e cf3338", Pale: "fff2e0 f2c09a", Metal: "ffc145"),
        new("hero/skeleton", Coat: "7ff0cf 1f9c8c", Metal: "f4f7ee 9fb0c4"),
        new("enemy/leaper", Coat: "d84a8c 8a2860", Cloth: "8ab0e8 3f5a9a"),
        new("hero/mr_bigguns", Coat: "f4f7ee 93a3c0", Cloth: "ff8a4e cf3338", Metal: "fff0a8 ffc145"),
        new("enemy/flail_knight", Coat: "f4f7ee 9fb0c4", Cloth: "ff8a4e cf3338", Pale: "ffd27a ff7a2e"),
        new("hero/merchant", Coat: "fff3c0 d9c06a", Cloth: "ff8a4e cf3338 e08a4e c9763f b8683c 9a5034", Metal: "ffe08a ffc145"),
        new("hero/guard", Coat: "ffdcb8 e2a078", Cloth: "ff8a4e cf3338 ffc46b f07a28", Pale: "fff0a8 ffc145", Metal: "f4f7ee 9fb0c4"),
        new("hero/blacksmith_vedevare", Coat: "ffc0a0 bb6a5e ffc9b8 e38a80", Cloth: "ffc46b e8502a", Pale: "ffb066 b0623a", Metal: "ffc145"),
        new("hero/blacksmith_jeremiah", Coat: "ffc090 c27a54 ffc9a8 d98a68", Cloth: "ffc46b f07a28", Pale: "ffb066 b0623a ffd27a ff7a2e", Metal: "ffc145"),
        new("hero/punisher", Coat: "ffdcc8 d99a8a", Cloth: "b58cff 7a4fc0", Metal: "ffc145"),
        new("enemy/outlander", Coat: "7ff0cf 1f9c8c", Cloth: "ff8a4e cf3338", Metal: "ffc145"),
        new("enemy/crescent_warrior", Coat: "fff0a8 ffc145", Cloth: "b58cff 7a4fc0", Metal: "f4f7ee 9fb0c4"),
        new("enemy/fire_mage", Coat: "d3e26a 86a33a", Cloth: "ff8a4e cf3338", Pale: "ffd27a ff7a2e", Metal: "ffc145"),
        new("enemy/flail_knight_b", Coat: "ffb0a0 a8566a", Pale: "ffd27a ff7a2e"),
        new("hero/old_man_mazaar", Coat: "e39a8a a8566a", Cloth: "7ff0cf 1f9c8c", Pale: "ffdcb8 d99468 ffd0b0 e08f70", Metal: "ffc145"),
        new("enemy/leaper_b", Coat: "b58cff 7a4fc0", Cloth: "d3e26a 86a33a", Pale: "fff0a8 ffc145"),
        new("enemy/hydra_cultist", Coat: "d3e26a 86a33a", Cloth: "cf3338", Metal: "ffc145"),
    ];

    /// <summary>Everybody can tell it from the number of a creature.</summary>
    public static byte ChoiceOf(NetID netID) => (byte)(Second(netID) * Choices);

    /// <summary>Two of a kind are hardly ever of one size.</summary>
    public static float SizeOf(NetID netID) => float.Lerp(SmallestSize, 1f, First(netID));

    /// <summary>Nor do they stand alike.</summary>
    /// <param name="rest">How their kind stands.</param>
    /// <param name="netID">Of one of them.</param>
    public static Pose StandOf(Pose rest, NetID netID)
    {
        float bent = 2f * First(netID) - 1f, raised = 2f * Second(netID) - 1f;
        return rest with
        {
            Lean = rest.Lean + 5f * bent,
            Head = rest.Head + 9f * raised,
            Arm = rest.Arm + 12f * raised,
            FarArm = rest.FarArm - 12f * bent,
            Tail = rest.Tail + 14f * raised,
            Cape = rest.Cape + 8f * bent,
        };
    }

    // From 0 to 1. Those who come one after the other are far apart in at least one of them.
    private static float First(NetID netID) => netID.ushortValue * 0.7549f % 1f;
    private static float Second(NetID netID) => netID.ushortValue * 0.5698f % 1f;

    /// <summary>The figure as it is dressed here.</summary>
    /// <param name="figure">As it was drawn, or as its element has coloured it.</param>
    /// <param name="choice">See <see cref="ChoiceOf"/>.</param>
    /// <param name="place">Where he is; null for nowhere.</param>
    /// <param name="elementOfAll">A rule gives it to all foes there: then only their weapons and what glows on them tell it, and none of them wears its colour.</param>
    public CreatureFigure On(CreatureFigure figure, byte choice, Scenery? place = null, ElementID elementOfAll = ElementID.Null)
    {
        int index = Array.FindIndex(wardrobes, wardrobe => wardrobe.Folder == figure.folder);
        if (index >= 0 && wardrobes[index].Heads is { } heads)
        {
            int feathers = FindCoat(index + choice / 2, place, elementOfAll);
            return Dress(figure, wardrobes, index, feathers, feathers) with { head = heads[choice % heads.Length] };
        }

        int coat = FindCoat(index, place, elementOfAll);
        if (elementOfAll != ElementID.Null)
            return Dress(figure, wardrobes, index, coat, FindCoat(index + 1 + choice % 2, place, elementOfAll), tellsElement: false);
        bool hasCoat = index >= 0 && wardrobes[index].Coat.Length > 0; // without one, two would only be drawn twice
        return Dress(figure, wardrobes, index, coat, coat + 2 + (hasCoat ? choice % 2 : 0));
    }

    /// <summary>A body as foes of another kind wear it here. Nothing tells such foes apart but their looks: of those who were born one after the other, each has another coat, and on every other nothing has fallen.</summary>
    /// <param name="figure">As it was drawn.</param>
    /// <param name="number">Of whoever wears it.</param>
    /// <param name="place">Where he is; null for nowhere.</param>
    public CreatureFigure OnBorrowed(CreatureFigure figure, int number, Scenery? place = null)
    {
        int index = Array.FindIndex(borrowedWardrobes, wardrobe => wardrobe.Folder == figure.folder);
        int coat = FindCoat(number, place);
        return Dress(figure, borrowedWardrobes, index, coat, coat + 2, isBare: number % 2 != 0);
    }

    /// <summary>Nobody who wears it is left. There are hundreds of figures, each with pictures of its own.</summary>
    public void Forget() => worn.Clear();

    private int TotalCoats => coats.Length / 2;

    /// <summary>The one whose turn it is, of all that have neither the colour of the wall nor that of the stone there, nor that of an element.</summary>
    private int FindCoat(int turn, Scenery? place, ElementID element = ElementID.Null)
    {
        int likeWall = place == null ? -1 : FindLike(place.WallByTorch), likeStone = place == null ? -1 : FindLike(place.Stone);
        int left = turn % Enumerable.Range(0, TotalCoats).Count(IsFree);
        return Enumerable.Range(0, TotalCoats).Where(IsFree).ElementAt(left);

        bool IsFree(int coat) => coat != likeWall && coat != likeStone && (coat == 0 || element == ElementID.Null || Likeness(coat, element.LightColor) < LikeElement);
    }

    /// <summary>The one of nearly the same hue. The first coat is pale, and seen everywhere.</summary>
    private int FindLike(Color stone)
    {
        var (found, likeness) = (-1, 0f);
        for (int i = 1; i < TotalCoats; i++)
        {
            if (Likeness(i, stone) is var next && next > likeness)
                (found, likeness) = (i, next);
        }

        return found;
    }

    private float Likeness(int coat, Color other)
    {
        return Vector3.Dot(Hue(Color.Hex(coats[2 * coat + 1])), Hue(other));

        // However light or pale it is.
        static Vector3 Hue(Color color) => Vector3.Normalize(new Vector3(color.R, color.G, color.B) - new Vector3((color.R + color.G + color.B) / 3f));
    }

    private CreatureFigure Dress(CreatureFigure figure, Wardrobe[] all, int index, int coat, int cloth, bool isBare = false, bool tellsElement = true)
    {
        cloth %= TotalCoats;
        if (worn.TryGetValue((figure, all, coat, cloth, isBare, tellsElement), out var dressed))
            return dressed;
        var colors = new List<(string, string)> { (Shade, ShadeOn(Color.Hex(coats[2 * coat + 1])).ToHex()) };
        if (index >= 0)
        {
            var own = all[index];
            Exchange(own.Coat, coats, coat);
            Exchange(own.Cloth, coats, cloth);
            Exchange(own.Pale, pale, 0);
            Exchange(own.Metal, metal, 0);
            if (!tellsElement)
                Exchange(own.Element, coats, cloth);
        }

        string called = $"{figure.colors?.Name ?? figure.folder} {(all == wardrobes ? "of" : "borrowed in")} {name} {coat} {cloth}{(isBare ? " bare" : "")}{(tellsElement ? "" : " among its like")}";
        var dress = new Recolouring(called, [.. colors]) { Covering = isBare ? Coverings.nothing : covering };
        var look = tellsElement || figure.colors == null ? dress.After(figure.colors)
            : new Recolouring(called) { Covering = dress.Covering }.After(figure.colors.After(new Recolouring(called, [.. colors]))); // what has no coat is left to the element
        worn.Add((figure, all, coat, cloth, isBare, tellsElement), dressed = figure with { colors = look });
        return dressed;

        // Of one violet on everybody, a crowd would be of one colour.
        static Color ShadeOn(Color coat)
        {
            float darker = LightOfShade / Scenery.Lightness(coat);
            return Color.Blend(new Color(coat.R * darker, coat.G * darker, coat.B * darker), violet, PartOfViolet);
        }

        void Exchange(string from, string[] to, int which)
        {
            string[] drawn = from.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            int tones = to == metal ? metal.Length : 2;
            for (int i = 0; i < drawn.Length; i++)
                colors.Add((drawn[i], to[which * tones + i % tones]));
        }
    }
}
