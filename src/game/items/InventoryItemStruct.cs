namespace Cindervale;

/// <summary>An item in an inventory, a chest or a merchant's shop.</summary>
public partial class InventoryItemStruct : NetworkedCinderClass;
