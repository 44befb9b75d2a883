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

    public uint GetGoldValue(Ruleset ruleset) => ruleset.GetItemTierGoldValue(id);
    public ushort GetPowerLevel(Ruleset ruleset) => ruleset.GetItemTierPowerLevel(id);
}
