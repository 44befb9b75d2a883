using static Cindervale.KittenHatID;

namespace Cindervale;

/// <summary>Something for the head of a kitten.</summary>
/// <param name="id">Known to developers.</param>
/// <param name="picture">Below "hat".</param>
/// <param name="colors">Null for those in which it was drawn.</param>
public sealed record KittenHat(KittenHatID id, string picture, Recolouring? colors = null) : IShared
{
    private static readonly KittenHat[] all =
    [
        new(AngelHalo, "halo"), new(ArmyHelmet, "helmet"), new(BabyBow, "bow"),
        new(Beanie_Red, "beanie"), new(Beanie_Teal, "beanie", Wool("1f9c8c", "7ff0cf")), new(Beanie_Violet, "beanie", Wool("7a4fc0", "b58cff")),
        new(Beanie_Gold, "beanie", Wool("e8a02e", "fff0a8")),
        new(ChristmasHat, "santa"), new(CookHat, "cook"), new(Crown, "crown"), new(DevilHorns, "horns"),
        new(Eggshell, "eggshell"), new(FarmerHat, "straw"), new(Fez, "fez"),
        new(Flower, "flower"), new(JesterHat, "jester"), new(Morion, "morion"), new(MushroomCap, "mushroom"),
        new(PartyHat, "party"), new(PirateHat, "pirate"), new(PropellerCap, "propeller"),
        new(Pumpkin, "pumpkin"), new(TopHat, "top_hat"), new(VikingHelmet, "viking"), new(WizardHat, "wizard"),
    ];

    private static Recolouring Wool(string dark, string light) => new($"wool {dark}", ("cf3338", dark), ("ff8a4e", light));

    public static KittenHat? Get(KittenHatID id) => Array.Find(all, hat => hat.id == id);

    /// <summary>The first one that is drawn like that.</summary>
    internal static KittenHatID Named(string picture) => Array.Find(all, hat => hat.picture == picture)?.id ?? None;
}
