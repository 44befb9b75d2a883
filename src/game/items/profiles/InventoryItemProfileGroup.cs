/*
 * Holds the profiles of one family of items in the order in which Database registers them, and
 * finds one by its ID.
 */
namespace Cindervale;

/// <summary>The profiles of the weapons, of the shields, or of the potions.</summary>
public partial class InventoryItemProfileGroup(string name) : CinderClass
{
    public readonly List<InventoryItemProfile> inventoryItemProfiles = [];

    /// <summary>
    /// Searches this group alone: an ID that is known elsewhere, such as a shield among the
    /// weapons, is logged as an error and gives null.
    /// </summary>
    public InventoryItemProfile? GetInventoryItemProfile(InventoryItemID itemID)
    {
        foreach (var profile in inventoryItemProfiles)
        {
            if (profile.itemID == itemID)
                return profile;
        }

        Log.Error($"ERROR: InventoryItemProfileGroup.GetInventoryItemProfile: No itemID found for {itemID}. Group name: {name}");
        return null;
    }

    /// <summary>
    /// Null while the group is still empty, and nothing is logged.
    /// </summary>
    public InventoryItemProfile? GetFirstItemProfile() => inventoryItemProfiles.FirstOrDefault();
}

public partial class Database
{
    /// <summary>
    /// They start empty and are filled by Rebuild_InventoryItemProfiles.
    /// </summary>
    public readonly InventoryItemProfileGroup itemProfileGroup_weapons = new("weapons");
    public readonly InventoryItemProfileGroup itemProfileGroup_shields = new("shields");
    public readonly InventoryItemProfileGroup itemProfileGroup_vessels = new("vessels");
}
