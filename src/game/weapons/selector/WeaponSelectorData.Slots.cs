namespace Cindervale;

// Which weapon is where, and how new ones find a place by themselves.
public partial class WeaponSelectorData
{
    private const int EnoughWeapons = 8;

    /// <summary>Null for the dynamic layout, which has no places of its own.</summary>
    public WeaponSelectorSlotData[]? GetSlotDataArray(WeaponSelectorLayoutID layoutID) => layoutID switch
    {
        WeaponSelectorLayoutID.Radial => radial_slotDatas,
        WeaponSelectorLayoutID.Grid => grid_slotDatas,
        _ => null,
    };

    public WeaponSelectorSlotData? GetSlotData(WeaponSelectorLayoutID layoutID, int slotIndex)
    {
        if (GetSlotDataArray(layoutID) is not { } slots)
            return null;
        if (slotIndex >= 0 && slotIndex < slots.Length)
            return slots[slotIndex];
        Log.Warn("WARNING: WeaponSelectorData.GetSlotData: " + (slotIndex < 0 ? $"case {layoutID}: slotIndex < 0. slotIndex: {slotIndex}"
            : layoutID == WeaponSelectorLayoutID.Grid ? $"slotIndex {slotIndex} is greater than grid_slotDatas.Length-1 ({slots.Length - 1})"
            : $"case Radial: slotIndex > radial_slotDatas.Length-1.\nslotIndex: {slotIndex}\nradial_slotDatas.Length-1: {slots.Length - 1}"));
        return null;
    }

    /// <summary>-1 if it is not there.</summary>
    public int GetSlotIndexForWeapon(WeaponSelectorLayoutID layoutID, NetID weaponNetID)
    {
        if (GetSlotDataArray(layoutID) is { } slots)
            return FindWeapon(slots, weaponNetID);
        Log.Warn("WARNING: WeaponSelectorData.GetSlotIndexForWeapon: slotDatas is null");
        return -1;
    }

    public bool ContainsWeapon(WeaponSelectorLayoutID layoutID, NetID weaponNetID) =>
        GetSlotDataArray(layoutID) is { } slots && FindWeapon(slots, weaponNetID) >= 0;

    public void ClearSlotData(WeaponSelectorLayoutID layoutID, int slotIndex) => GetSlotData(layoutID, slotIndex)?.ClearItemData();

    /// <summary>It has left the inventory.</summary>
    public void RemoveWeapon(NetID weaponNetID)
    {
        ClearFirst(radial_slotDatas);
        ClearFirst(grid_slotDatas);

        void ClearFirst(WeaponSelectorSlotData[] slots)
        {
            if (FindWeapon(slots, weaponNetID) is >= 0 and var index)
                slots[index].ClearItemData();
        }
    }

    public bool AllSlotDataArraysAreFull => FindWeapon(radial_slotDatas, NetID.zero) < 0 && FindWeapon(grid_slotDatas, NetID.zero) < 0;

    /// <summary>Where that weapon is; the zero ID finds the first empty place.</summary>
    private static int FindWeapon(WeaponSelectorSlotData[] slots, NetID weaponNetID)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            if (weaponNetID.HasValue ? slots[i].itemNetID == weaponNetID : slots[i].IsEmpty)
                return i;
        }

        return -1;
    }

    /// <summary>New weapons take the first free place of each layout, unless the player wants to sort them alone.</summary>
    public void OnPlayerAcquiredItem(InventoryItemStruct item)
    {
        if (!item.IsWeapon || !app.options.inventory_addNewWeaponsToSelector.IsEnabled)
            return;
        TryAdd(WeaponSelectorLayoutID.Radial, item);
        TryAdd(WeaponSelectorLayoutID.Grid, item);
    }

    /// <returns>Whether it has a place there now.</returns>
    public bool TryAdd(WeaponSelectorLayoutID layoutID, InventoryItemStruct item)
    {
        if (GetSlotDataArray(layoutID) is not { } slots)
            return false;
        if (FindWeapon(slots, item.netID) >= 0)
            return true;
        if (FindWeapon(slots, NetID.zero) is not (>= 0 and var free))
            return false;
        slots[free].SetDataForItem(item);
        return true;
    }

    /// <summary>Runs from before there were places, and those of players who never had any, get their weapons sorted in.</summary>
    public void FillIfEmpty(PlayerStruct playerStruct)
    {
        if (GetSlotDataArray(playerStruct.weaponSelectorPrefs.LayoutID) is not { } slots || Array.Exists(slots, static slot => slot.ContainsItem) ||
            playerStruct.CreatureStruct is not { } creature)
        {
            return;
        }

        int offered = 0;
        foreach (var weapon in creature.inventoryStruct.GetWeaponStructs_UnsortedGeneric(creature.parentNetIDDatabase, includeJunk: false))
        {
            OnPlayerAcquiredItem(weapon);
            if (++offered >= EnoughWeapons && AllSlotDataArraysAreFull)
                return;
        }
    }
}

public partial class WeaponSelectorSlotData
{
    /// <summary>Null if it is empty, or if that database does not know the item.</summary>
    public InventoryItemStruct? GetInventoryItemStruct(NetIDDatabase? database) => ContainsItem ? database?.GetInventoryItemStruct(itemNetID) : null;

    public void SetDataForItem(InventoryItemStruct item) => Set(item.netID);
    public void ClearItemData() => Set(NetID.zero);

    private void Set(NetID newItemNetID)
    {
        itemNetID = newItemNetID;
        SendSlotDataToServer();
    }

    public void SendSlotDataToServer() => Others.Hear(Network.message_setWeaponSelectorSlotData, new((byte)layoutID, slotIndex, itemNetID));
}
