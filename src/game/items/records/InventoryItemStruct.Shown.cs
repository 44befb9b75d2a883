#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// What players read about an item.
public abstract partial class InventoryItemStruct
{
    public string Name
    {
        get
        {
            Unfinished.Note("items have names");
            return itemID.ToString();
        }
    }

    /// <param name="intention">Merchants buy for less than they sell.</param>
    /// <param name="isForBuyback">Who sold it gets it back for what he got.</param>
    /// <param name="discount">In percent, for buyers.</param>
    public uint GetGoldValue(InventoryActionIntention intention, bool isForBuyback, byte discount)
    {
        Unfinished.Note("items have prices");
        return 0;
    }
}
