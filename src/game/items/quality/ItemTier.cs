namespace Cindervale;

/// <summary>The badge that an item carries: star, skull, diamond, crown or moon. A new tier outdoes every rarity of the last one.</summary>
/// <param name="icon">Below assets/pictures/tier.</param>
/// <param name="color">Of its line in the panel of an item.</param>
public sealed partial class ItemTier(ItemTierID id, byte totalItemModifiersToRoll, string icon, string color) : CinderClass
{
    public ItemTierID id { get; } = id;

    /// <summary>The rarity has a share, too.</summary>
    public byte totalItemModifiersToRoll { get; } = totalItemModifiersToRoll;

    public byte Number => (byte)id;
    public string Name => GetString($"Rarity_Tier{Number}");

    /// <summary>The first tier shows none: that is what most things are.</summary>
    public bool HasAnIcon => id > ItemTierID.Tier1_Stars;

    public Picture Icon => Pictures.Get("tier/" + icon);
    public ModifierColorProfile modifierColorProfile { get; } = new(color);

    /// <summary>Draws pick by index.</summary>
    public static readonly ItemTier[] All =
    [
        new(ItemTierID.Tier1_Stars,           totalItemModifiersToRoll: 0, "stars", "#f6d600"),
        new(ItemTierID.Tier2_Demonic_Skull,   totalItemModifiersToRoll: 1, "skull", "#d8cbb0"),
        new(ItemTierID.Tier3_Radiant_Diamond, totalItemModifiersToRoll: 1, "diamond", "#7fdcff"),
        new(ItemTierID.Tier4_Royal_Crown,     totalItemModifiersToRoll: 2, "crown", "#ffc145"),
        new(ItemTierID.Tier5_Celestial_Sun,   totalItemModifiersToRoll: 2, "moon", "#cbb8ff"),
    ];

    public static ItemTier Get(ItemTierID id) => All[(int)id - 1];
}
