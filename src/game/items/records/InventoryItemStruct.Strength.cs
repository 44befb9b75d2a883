namespace Cindervale;

// What an item is worth in a player's hands: by the room in which it dropped, its tier and its rarity. Damaged records may lack the last two.
public abstract partial class InventoryItemStruct
{
    /// <summary>0 for what is no weapon.</summary>
    public virtual uint BaseDamageAsPlayerWeapon => 0;

    /// <summary>0 for what is no shield.</summary>
    public virtual uint BaseHealthAsPlayerShield => 0;
}

public partial class WeaponStruct
{
    public override uint BaseDamageAsPlayerWeapon => GameStruct?.Ruleset is { } ruleset
        ? ruleset.GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo(droppedFromRoomNumber)
            + (rarityTierCombo.Exists ? ruleset.GetPlayerWeaponBaseDamage_JustRarityTierCombo(rarityTierCombo) : 0)
        : 0;
}

public sealed partial class ShieldStruct
{
    public override uint BaseHealthAsPlayerShield => GameStruct?.Ruleset is { } ruleset
        ? ruleset.GetPlayerShieldBaseHealth_ExcludingRarityTierCombo(droppedFromRoomNumber)
            + (rarityTierCombo.Exists ? ruleset.GetPlayerShieldBaseHealth_JustRarityTierCombo(rarityTierCombo) : 0)
        : 0;
}
