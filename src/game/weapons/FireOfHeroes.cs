namespace Cindervale;

/// <summary>
/// In a fight, red, orange and gold tell who strikes next. So fire that a hero wields burns in rose and white, whatever it is: his weapon, what he shoots, his arcs and marks. One
/// knows it by its shape. Fire of foes and traps stays orange, and so does his own ball while it may hurt him.
/// </summary>
public static class FireOfHeroes
{
    public const string Trail = "trail_fireOfHeroes";
    private const string Hit = "shotHitsFireOfHeroes";

    private static readonly Color light = Color.Hex("#ffbec2");

    // Of flames from their edge to their core, then of the metal around them.
    private static readonly Recolouring colours = new(
        "fire of heroes", ("c2261e", "bc5c88"), ("e8562a", "cc7c9a"), ("ff7a2e", "ffb8c0"), ("ffd27a", "ffece6"), ("d9782e", "9a6a80"), ("ffc46b", "e4c8c8"));

    extension(ElementID elementID)
    {
        /// <summary>Of all that heroes do with it.</summary>
        public Color LightOfHeroes => elementID == ElementID.Fire ? light : elementID.LightColor;

        /// <summary>Likewise: the moment in which it strikes.</summary>
        public string HitOfHeroes => elementID == ElementID.Fire ? Hit : elementID.Hit;

        /// <summary>A weapon or a shot in a hero's hands.</summary>
        public Picture InHandsOfHeroes(Picture picture) => elementID == ElementID.Fire ? Pictures.Recolour(picture, colours) : picture;
    }
}
