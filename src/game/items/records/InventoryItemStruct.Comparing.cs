namespace Cindervale;

// Whether it is worth having.
public abstract partial class InventoryItemStruct
{
    /// <summary>Its attack power or its health, whatever counts for its kind.</summary>
    public uint Strength => Math.Max(BaseDamageAsPlayerWeapon, BaseHealthAsPlayerShield);

    public bool IsBetterThan(InventoryItemStruct other) => Strength > other.Strength;
    public bool IsWorseThan(InventoryItemStruct other) => Strength < other.Strength;

    /// <summary>Better than what the creature would fight with otherwise, or the first of its kind.</summary>
    public bool IsWorthEquippingFor(CreatureStruct? creatureStruct) =>
        creatureStruct != null && !IsSimpleItem && (FindRival(creatureStruct, excludeItself: true) is not { } rival || IsBetterThan(rival));

    /// <summary>The sign beside it in a shop.</summary>
    public ComparisonIconType GetComparisonIconType(CreatureStruct? creatureStruct, InventoryActionIntention intention)
    {
        if (creatureStruct == null || IsSimpleItem || intention is not (InventoryActionIntention.Buying or InventoryActionIntention.Selling))
            return ComparisonIconType.Null; // a rival would be looked for in the whole bag
        var rival = FindRival(creatureStruct, excludeItself: false);
        switch (intention)
        {
            case InventoryActionIntention.Buying when parentInventoryNetID != creatureStruct.netID:
                return rival == null ? IsWeapon ? ComparisonIconType.New : ComparisonIconType.Null
                    : IsBetterThan(rival) ? ComparisonIconType.Better
                    : IsWorseThan(rival) ? ComparisonIconType.Worse
                    : ComparisonIconType.Null;
            case InventoryActionIntention.Selling when rival != null && rival.netID != netID:
                return IsWorseThan(rival) ? ComparisonIconType.Worse
                    : IsShield && !IsBetterThan(rival) ? ComparisonIconType.Neutral
                    : ComparisonIconType.Null;
            default:
                return ComparisonIconType.Null;
        }
    }

    /// <summary>Weapons of one kind compete with each other; there is only one arm for a shield.</summary>
    private InventoryItemStruct? FindRival(CreatureStruct creatureStruct, bool excludeItself) => IsShield
        ? creatureStruct.CurrentShieldStruct
        : creatureStruct.inventoryStruct.GetBestWeaponStruct(itemID, creatureStruct.parentNetIDDatabase, excludeItself ? netID : NetID.zero);
}
