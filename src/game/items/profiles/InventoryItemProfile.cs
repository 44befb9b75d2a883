namespace Cindervale;

/// <summary>What all items of one kind share: their names, looks and template.</summary>
public partial class InventoryItemProfile(InventoryItemID itemID) : CinderClass
{
    public InventoryItemID itemID { get; } = itemID;
}
