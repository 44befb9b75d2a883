namespace Cindervale;

/// <summary>The badge that an item carries: star, skull, diamond, crown or moon. A new tier outdoes every rarity of the last one.</summary>
public sealed partial class ItemTier(ItemTierID id, byte totalItemModifiersToRoll) : CinderClass
{
    public ItemTierID id { get; } = id;

    /// <summary>The rarity has a share, too.</summary>
    public byte totalItemModifiersToRoll { get; } = totalItemModifiersToRoll;

    public byte Number => (byte)id;
    public string Name => GetString($"Rarity_Tier{Number}");
    public bool HasAnIcon => id > ItemTierID.Tier1_Stars;

    public uint GetGoldValue(Ruleset ruleset) => ruleset.GetItemTierGoldValue(id);
    public ushort GetPowerLevel(Ruleset ruleset) => ruleset.GetItemTierPowerLevel(id);
}
