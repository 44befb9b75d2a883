namespace Cindervale;

/// <summary>Why an item is shown or valued; it decides the price.</summary>
public enum InventoryActionIntention : byte
{
    Null = 0,
    SelfManaging = 1,
    Buying = 2,
    Selling = 3,
    ChoosingForLoadout = 4,
}
