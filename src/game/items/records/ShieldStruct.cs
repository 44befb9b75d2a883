/*
 * Makes a shield known to the base class's IsShield test.
 */
namespace Cindervale;

public sealed partial class ShieldStruct(InventoryItemID itemID) : InventoryItemStruct(itemID)
{
    public override ShieldStruct ThisShieldStruct => this;
}
