#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public partial class InventoryItemProfile
{
    /// <summary>Which of its names a new item of that quality gets. Always one draw.</summary>
    public static byte GetRandomNameIndex(InventoryItemID itemID, ElementID elementID, RarityTierComboID comboID, SeedFactory seedFactory)
    {
        Unfinished.Note("items have names");
        return 0;
    }
}
