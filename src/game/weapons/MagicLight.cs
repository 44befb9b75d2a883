namespace Cindervale;

/// <summary>
/// One sees at once whose magic it is. That of foes and traps is warm as embers, whatever its element. That of heroes is cool around a white heart: on a couch it has the colour
/// of his outline, and whoever plays alone knows each element by its own. All of it is written once, and dyed: weapons, shots, sparks, marks and bursts. The element is told by shapes: tongues,
/// drops, shards and jags.
/// </summary>
public sealed class MagicLight
{
    private const int Elements = 9;
    private static readonly MagicLight[] ofFoes = new MagicLight[Elements], ofWhoPlaysAlone = new MagicLight[Elements];
    private static readonly Dictionary<Color, MagicLight> onCouch = [];
    private static readonly Color heart = Color.Hex("#fffdf8");

    // As they are drawn and written, from the palest to the darkest.
    private static readonly string[] pale = ["ffe9a0", "ecffb0", "e4f0ff", "fff0e0"],
        light = ["ffd27a", "ffd9ff", "e6ff9a", "ff9c8c", "9cc0ff", "f4ffd0", "cfe0ff", "fff0a9"],
        bright = ["ff7a2e", "e14bff", "7ccf3a", "f0287e", "ff8a4e", "b58cff", "b7d95a", "a63be0", "5fae3a", "b030e0", "9be050", "ff4a92", "8aa4ff", "c65bff",
            "ff7a1e", "ff9a2e", "ffb04a", "6cc02e", "8fdc40", "4f86ff", "8fb8ff", "3f7cff", "9db4ff"],
        deep = ["e8562a", "cf3338", "4a63d8", "3f5bd8", "7a4fc0", "5f8a34", "2f3fa8", "3f6cff", "ff5418", "ff4a14"],
        dark = ["c2261e", "7a1fb8", "3b7a3a", "7d0f58", "1f2468", "a0201e"],
        brass = ["d9782e"], lightBrass = ["ffc46b"]; // around fire

    private static readonly Color metal = Color.Hex("#6a5a84"), lightMetal = Color.Hex("#e4dcee"); // in the hands of heroes

    static MagicLight()
    {
        for (int i = 0; i < Elements; i++)
        {
            var elementID = (ElementID)i;
            ofFoes[i] = new MagicLight(elementID.LightColor, null);
            ofWhoPlaysAlone[i] = new MagicLight(elementID.LightColor, null);
        }

        Burn(ElementID.Arcane, "#ff5a36");
        Burn(ElementID.Cold, "#ff9a5a");
        Burn(ElementID.Dark, "#d8402a");
        Burn(ElementID.Lightning, "#ffb02e");
        Burn(ElementID.Poison, "#f0922a");
        Shine(ElementID.Arcane, "#8a6bff");
        Shine(ElementID.Fire, "#c850ff");
        Shine(ElementID.Lightning, "#7f95ff");
        Shine(ElementID.Poison, "#5fe07a");

        static void Burn(ElementID elementID, string color) => ofFoes[(int)elementID] = Dyed(Color.Hex(color), new Color(0.68f, 0.28f, 0.25f), isCool: false);
        static void Shine(ElementID elementID, string color) => ofWhoPlaysAlone[(int)elementID] = Cool(Color.Hex(color));
    }

    private MagicLight(Color color, Recolouring? dye) => (Color, Dye) = (color, dye);

    /// <summary>Of its flames, between a pale heart and a dark edge.</summary>
    public Color Color { get; }

    /// <summary>For all that is seen of it; null for what has its colours already.</summary>
    public Recolouring? Dye { get; }

    /// <param name="owner">Null for nobody's, such as a trap's.</param>
    public static MagicLight Of(Creature? owner, ElementID elementID) => owner?.Faction is { IsLight: true } ? OfHero(owner, elementID) : ofFoes[(int)elementID];

    /// <param name="hero">Null if it is not known who he was.</param>
    public static MagicLight OfHero(Creature? hero, ElementID elementID) =>
        OutlineOf(hero) is not { } outline ? ofWhoPlaysAlone[(int)elementID]
        : onCouch.TryGetValue(outline, out var known) ? known
        : onCouch[outline] = Cool(outline);

    /// <summary>By which friends on one couch know what is whose; null for all others.</summary>
    public static Color? OutlineOf(Creature? hero) => game.IsCouchCoop && hero is { BelongsToAPlayer: true } ? hero.body?.rim?.Color : null;

    private static MagicLight Cool(Color color) => Dyed(color, new Color(0.3f, 0.48f, 0.8f), isCool: true); // shadows of light are bluer than it is

    private static MagicLight Dyed(Color color, Color shadow, bool isCool)
    {
        var edge = color * shadow;
        var exchanges = new List<(string From, string To)>();
        Exchange(pale, Color.Blend(color, heart, 0.85f));
        Exchange(light, Color.Blend(color, heart, 0.6f));
        Exchange(bright, color);
        Exchange(deep, Color.Blend(color, edge, 0.5f));
        Exchange(dark, edge);
        if (isCool)
        {
            Exchange(brass, Color.Blend(color, metal, 0.75f));
            Exchange(lightBrass, Color.Blend(color, lightMetal, 0.75f));
        }

        return new MagicLight(color, new Recolouring("magic " + color.ToHex(), [.. exchanges]));

        void Exchange(string[] tones, Color other)
        {
            foreach (string tone in tones)
                exchanges.Add((tone, other.ToHex()));
        }
    }

    public Picture Of(Picture picture) => Dye == null ? picture : Pictures.Recolour(picture, Dye);
}

/// <summary>Fire of heroes has its own shapes: one knows it by its tongues, which never stand still.</summary>
public static class FireOfHeroes
{
    extension(ElementID elementID)
    {
        /// <summary>The sparks behind a hero's shot.</summary>
        public string? TrailOfHeroes(string? trail) => elementID == ElementID.Fire ? "trail_fireOfHeroes" : trail;

        /// <summary>Likewise: the moment in which it strikes.</summary>
        public string HitOfHeroes => elementID == ElementID.Fire ? "shotHitsFireOfHeroes" : elementID.Hit;

        /// <summary>Magic splashes over whoever is struck, or washes over him; but fire leaps up.</summary>
        public string MarkOfHeroes(string mark) => elementID != ElementID.Fire ? mark : mark switch
        {
            "magicHits" => "ballSetsAlight",
            "waveBreaks" => "waveSetsAlight",
            _ => mark,
        };

        /// <summary>What is seen of a shot as it leaves his hand: magic splashes, fire licks ahead.</summary>
        public string ArcOfHeroes(string arc) => elementID == ElementID.Fire && arc == "ball" ? "flames" : arc;
    }
}

// What flies. Balls and waves of fire in a hero's colours have several pictures, one after the other.
public partial class Projectile
{
    private const float LicksPerSecond = 15f; // each is seen for four pictures
    private static readonly string[] licks = ["a", "b", "c"];

    protected MagicLight magic = null!;
    private Picture[] flames = []; // of a hero's fire, as they are drawn
    private Picture[] dyed = [];

    private bool HasTongues => flames.Length > 0 && FactionIsLight;

    /// <summary>It changes in flight.</summary>
    private void LoadFlames()
    {
        if (profile is { elementID: ElementID.Fire, flickers: true })
            flames = [.. licks.Select(lick => Pictures.Get($"{profile.picture}_of_heroes_{lick}"))];
        dyed = new Picture[Math.Max(1, flames.Length)];
    }

    private void ShowMagic()
    {
        var picture = dyed[HasTongues ? (int)(FliesFor * LicksPerSecond) % dyed.Length : 0];
        if (look.Picture != picture)
            look.Picture = picture;
    }

    /// <summary>The last one of its kind may have been somebody else's.</summary>
    private void ShineForOwner()
    {
        magic = FactionIsLight ? MagicLight.OfHero(Owner, profile.elementID) : MagicLight.Of(null, profile.elementID);
        for (int i = 0; i < dyed.Length; i++)
            Pictures.Load(dyed[i] = magic.Of(HasTongues ? flames[i] : Pictures.Get(profile.picture)));
        (glow.Tint, roomLight.Tint) = (magic.Color.WithAlpha(glow.Tint.A), magic.Color.WithAlpha(roomLight.Tint.A));
        if (trailParticles == null || (FactionIsLight ? profile.elementID.TrailOfHeroes(profile.TrailParticles) : profile.TrailParticles) is not { } recipe)
            return;
        var sparks = game.particles.In(magic.Dye, recipe).Recipe;
        if (trailParticles.Recipe != sparks)
            trailParticles.Recipe = sparks;
    }
}
