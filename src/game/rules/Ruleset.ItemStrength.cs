/*
 * Turns room numbers, tiers and rarities into weapon damage and shield health. A room number first
 * becomes an item level, from which the base values come; the bonuses of tier and rarity are
 * worked out apart, so that callers can add them or leave them out. Ruleset.EnemyStrength.cs
 * measures enemies by the same base values, so a change here also shifts their health and attack
 * power.
 */
namespace Cindervale;

// How strong weapons and shields are: by the room in which they dropped, their tier and their rarity.
public sealed partial class Ruleset
{
    /// <summary>0 for room 0; <see cref="GetItemLevel"/> knows no level below 1.</summary>
    public ushort ConvertRoomNumberToItemLevelUShort(ushort roomNumber) => (ushort)RoundedUp(RoomNumberToItemLevelMultiplier * roomNumber);

    public ItemLevel GetItemLevel(ushort roomNumber) => new(roomNumber, this);

    public uint GetPlayerWeaponBaseDamage_ExcludingRarityTierCombo(ushort droppedFromRoomNumber)
    {
        uint damage = Math.Max(1, Rounded(PLAYER_WEAPON_DAMAGE_FACTOR * GetItemLevel(droppedFromRoomNumber).itemLevel));
        // Under Gradual, damage of 2 stays 2, 3 becomes 2 and 4 becomes 3.
        return damage >= 3 && LootScale == LootScale.Gradual ? damage - 1 : damage;
    }

    public uint GetPlayerWeaponBaseDamage_JustRarityTierCombo(RarityTierCombo combo)
    {
        uint ofTier = GetItemTierExtraDamage(combo.Tier);
        // The tier gives one less than its number, and the test for 0 keeps the unsigned
        // subtraction from wrapping round.
        return GetWeaponDamageForRarity(combo.RarityID) + (ofTier == 0 ? 0 : ofTier - 1);
    }

    public uint GetPlayerShieldBaseHealth_ExcludingRarityTierCombo(ushort droppedFromRoomNumber)
    {
        int level = GetItemLevel(droppedFromRoomNumber).itemLevel;
        // The level is at least 1, so the second part never goes negative. Level 3 gives the start
        // amount + 3 + 2 times the health per level.
        int health = ShieldHealth_StartAmount + level + (level - 1) * ShieldHealth_HealthPerItemLevel;
        // The end amount may pull the sum below 0; it is held at 0 before the cast, which could
        // otherwise make a huge number of it.
        return MadeEven((uint)Math.Max(0, Rounded(PLAYER_SHIELD_HEALTH_FACTOR * health) + ShieldHealth_EndAmount));
    }

    public uint GetPlayerShieldBaseHealth_JustRarityTierCombo(RarityTierCombo combo) =>
        GetItemTierExtraHealth(combo.Tier) + GetShieldHealthForRarity(combo.RarityID);

    public uint GetWeaponDamageForRarity(RarityID rarityID) => RarityWeaponDamageValues.TryGetValue(rarityID, out uint damage) ? damage : 0;
    public uint GetShieldHealthForRarity(RarityID rarityID) => RarityShieldHealthValues.TryGetValue(rarityID, out uint health) ? health : 0;
    public uint GetItemTierExtraDamage(ItemTier tier) => ItemTierNumbers[tier.id].extraDamage;
    public uint GetItemTierExtraHealth(ItemTier tier) => ItemTierNumbers[tier.id].extraHealth;

    public ItemTier GetFlatTierForRoomNumber(ushort roomNumber)
    {
        // Needs ascending thresholds, because the first one above the room decides. Rooms beyond
        // them all get the last tier.
        foreach (var entry in ItemTierRoomNumberThresholds)
        {
            if (entry.roomNumberThreshold > roomNumber)
                return ItemTier.Get(entry.tierID);
        }

        return ItemTier.Get(ItemTierID.Tier5_Celestial_Sun);
    }

    /// <summary>Under Gradual, it climbs from the first to the last within the rooms of each tier.</summary>
    public Rarity? GetExpectedRarityForRoomNumber(ushort roomNumber)
    {
        switch (LootScale)
        {
            case LootScale.Flat:
                return Rarity.Get(RarityID.Rarity1_Basic);
            case LootScale.Gradual:
                var (first, last) = GetRoomsOfTier(roomNumber);
                // If a tier spans rooms 11 to 20, room 14 is at 3 / 9, and the next line makes
                // 0.33 * 6 + 1 = 3 of it. A tier of one room would divide by 0, hence the test.
                float progress = first == last ? 0f : Math.Clamp((float)(roomNumber - first) / (last - first), 0f, 1f);
                return Rarity.Get((RarityID)Math.Clamp(Rounded(progress * 6f + 1f), 1, 7));
            default:
                Log.Error($"ERROR: Ruleset.GetExpectedRarityForRoomNumber: No case for {LootScale}");
                return null;
        }
    }

    private (int first, int last) GetRoomsOfTier(ushort roomNumber)
    {
        int first = 1;
        foreach (var entry in ItemTierRoomNumberThresholds)
        {
            // With thresholds 10 and 20, room 12 gives (11, 20).
            if (entry.roomNumberThreshold >= roomNumber)
                return (first, entry.roomNumberThreshold);
            first = entry.roomNumberThreshold + 1;
        }

        // Beyond the last threshold, say 50, this gives (50, 51), so room 60 is clamped to full
        // progress and expects the highest rarity.
        return (first - 1, first);
    }
}
