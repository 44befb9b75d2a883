namespace Cindervale;

/// <summary>
/// In a fight, red, orange and gold tell who strikes next. So fire that a hero wields is magenta around a white heart, whatever it is: his weapon, what he shoots, his arcs and
/// marks. One knows it by its tongues, which never stand still. Fire of foes and traps stays orange, and so does his own bomb while it may hurt him.
/// </summary>
public static class FireOfHeroes
{
    public const string Trail = "trail_fireOfHeroes";
    private const string Hit = "shotHitsFireOfHeroes";

    private static readonly Color light = Color.Hex("#ff5c9c"), heart = Color.Hex("#ffd2bc"), heartOfOthers = Color.Hex("#fff6ea");

    // Of flames from their edge to their core, then of the metal around them.
    private static readonly Recolouring colours = new(
        "fire of heroes", ("c2261e", "7d0f58"), ("e8562a", "b81c6c"), ("ff7a2e", "f0287e"), ("ffd27a", "ffc8bc"), ("d9782e", "9a4a78"), ("ffc46b", "e0a8b8"));

    extension(ElementID elementID)
    {
        /// <summary>Of all that heroes do with it.</summary>
        public Color LightOfHeroes => elementID == ElementID.Fire ? light : elementID.LightColor;

        /// <summary>Of what is seen of a shot as it leaves his hand: white alone would be feathers.</summary>
        public Color HeartOfHeroes => elementID == ElementID.Fire ? heart : heartOfOthers;

        /// <summary>Likewise: the moment in which it strikes.</summary>
        public string HitOfHeroes => elementID == ElementID.Fire ? Hit : elementID.Hit;

        /// <summary>Magic splashes over whoever is struck, or washes over him; but fire leaps up.</summary>
        public string MarkOfHeroes(string mark) => elementID != ElementID.Fire ? mark : mark switch
        {
            "magicHits" => "ballSetsAlight",
            "waveBreaks" => "waveSetsAlight",
            _ => mark,
        };

        /// <summary>What is seen of a shot as it leaves his hand: magic splashes, fire licks ahead.</summary>
        public string ArcOfHeroes(string arc) => elementID == ElementID.Fire && arc == "ball" ? "flames" : arc;

        /// <summary>A weapon or a shot in a hero's hands.</summary>
        public Picture InHandsOfHeroes(Picture picture) => elementID == ElementID.Fire ? Pictures.Recolour(picture, colours) : picture;
    }
}

// What flies, as heroes shoot and throw it. Balls and waves of fire have several pictures, one after the other.
public partial class Projectile
{
    private const float LicksPerSecond = 15f; // each is seen for four pictures
    private static readonly string[] licks = ["a", "b", "c"];

    private Picture[] ofHeroes = [];

    private bool HasTongues => ofHeroes.Length > 1;

    /// <summary>It changes in flight.</summary>
    private void LoadPicturesOfHeroes()
    {
        var picture = Pictures.Get(profile.picture);
        ofHeroes = profile is { elementID: ElementID.Fire, flickers: true } ? [.. licks.Select(lick => Pictures.Get($"{profile.picture}_of_heroes_{lick}"))]
            : [profile.elementID.InHandsOfHeroes(picture)];
        foreach (var one in ofHeroes)
            Pictures.Load(one);
    }

    private void ShowFire(bool isOfHeroes)
    {
        var fire = isOfHeroes ? ofHeroes[(int)(FliesFor * LicksPerSecond) % ofHeroes.Length] : Pictures.Get(profile.picture);
        if (look.Picture != fire)
            look.Picture = fire;
    }
}
