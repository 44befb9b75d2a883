/*
 * Turns the item IDs in the ruleset's pools into item profiles. The pool properties build their
 * lists on first use and keep them in the two fields, while GetRandomItemProfile draws an ID from
 * the pool itself and looks up its profile.
 */
namespace Cindervale;

public sealed partial class Ruleset
{
    private List<InventoryItemProfile>? weaponProfiles;
    private List<InventoryItemProfile>? shieldProfiles;

    /// <summary>
    /// Callers get the kept list itself, so whoever changes it changes it for all later callers.
    /// IDs without a profile are left out, so it can be shorter than the pool.
    /// </summary>
    public List<InventoryItemProfile> WeaponPool_ItemProfiles => GetProfiles(ref weaponProfiles, WeaponPool, db.itemProfileGroup_weapons);
    public List<InventoryItemProfile> ShieldPool_ItemProfiles => GetProfiles(ref shieldProfiles, ShieldPool, db.itemProfileGroup_shields);

    /// <summary>Whoever asks before the items are registered gets nothing, and is answered when he asks again.</summary>
    private static List<InventoryItemProfile> GetProfiles(
        ref List<InventoryItemProfile>? known, InventoryItemID[] pool, InventoryItemProfileGroup group) =>
        known is { Count: > 0 } ? known : known = [.. pool.Select(group.GetInventoryItemProfile).OfType<InventoryItemProfile>()];

    public InventoryItemProfile? GetRandomItemProfile(InventoryItemType itemType, SeedFactory seedFactory)
    {
        switch (itemType)
        {
            case InventoryItemType.Weapon:
                return db.itemProfileGroup_weapons.GetInventoryItemProfile(Draw(WeaponPool, seedFactory));
            case InventoryItemType.Shield:
                return db.itemProfileGroup_shields.GetInventoryItemProfile(Draw(ShieldPool, seedFactory));
            case InventoryItemType.INTERNAL_POTION:
                // Takes no draw, so the seed factory does not advance.
                return db.itemProfileGroup_vessels.GetFirstItemProfile();
            default:
                Log.Error($"ERROR: Ruleset.GetRandomItemProfile: No case for itemType {itemType}");
                return null;
        }
    }
}
