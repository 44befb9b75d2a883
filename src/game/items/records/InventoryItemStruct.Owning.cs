namespace Cindervale;

// Whose it is, and what he thinks of it.
public abstract partial class InventoryItemStruct
{
    /// <summary>In hand, or on the arm.</summary>
    public bool IsEquipped => ParentCreatureStruct?.inventoryStruct is { } inventory
        && (IsWeapon && inventory.currentMainItemNetID == netID || IsShield && inventory.currentShieldNetID == netID);

    public bool IsEquippable => !IsSimpleItem;

    public bool IsReservedForSomeoneElse(PlayerStruct? playerStruct) => reservedForPlayerNetID.HasValue && reservedForPlayerNetID != playerStruct?.netID;

    /// <summary>Junk is sold in one go and never comes to hand by itself.</summary>
    public void SetItemMark(ItemMark mark)
    {
        this.mark = mark;
        ParentCreatureStruct?.inventoryStruct.ClearWeaponStructCache(clearAll: true, clearJunk: true);
    }

    public virtual bool CanBeStockedByMerchant => true;
}
