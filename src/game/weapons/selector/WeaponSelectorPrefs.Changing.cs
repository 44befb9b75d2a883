namespace Cindervale;

public partial class WeaponSelectorPrefs
{
    public void SetLayoutID(WeaponSelectorLayoutID newLayoutID, bool tellServerIfNeeded)
    {
        if (LayoutID == newLayoutID)
            return;
        LayoutID = newLayoutID;
        Tell(tellServerIfNeeded);
    }

    public void SetDynamic_InventorySortBy(InventorySortBy newSortBy, bool tellServerIfNeeded)
    {
        if (Dynamic_InventorySortBy == newSortBy)
            return;
        Dynamic_InventorySortBy = newSortBy;
        Tell(tellServerIfNeeded);
    }

    public void SetGridTotalRows(int newTotalRows, WeaponSelectorData data, bool tellServerIfNeeded) =>
        SetGridTotalRowsAndColumns(newTotalRows, Grid_TotalColumns, data, tellServerIfNeeded);

    public void SetGridTotalColumns(int newTotalColumns, WeaponSelectorData data, bool tellServerIfNeeded) =>
        SetGridTotalRowsAndColumns(Grid_TotalRows, newTotalColumns, data, tellServerIfNeeded);

    /// <param name="newTotalRows">Numbers that no menu offers are corrected.</param>
    /// <param name="newTotalColumns">Likewise.</param>
    /// <param name="data">Its grid takes the new size; null leaves that to others.</param>
    /// <param name="tellServerIfNeeded">Not if it came from there.</param>
    public void SetGridTotalRowsAndColumns(int newTotalRows, int newTotalColumns, WeaponSelectorData? data, bool tellServerIfNeeded)
    {
        (Grid_TotalRows, Grid_TotalColumns) = (newTotalRows, newTotalColumns);
        data?.ReinitGridSlotDatas(Grid_TotalRows * Grid_TotalColumns);
        Tell(tellServerIfNeeded);
    }

    private void Tell(bool tellServerIfNeeded)
    {
        if (tellServerIfNeeded)
            SendPrefsToServer();
    }

    /// <summary>As its player's machine told it. Each layout tells only its own settings; those of the others stay.</summary>
    public void TakeOver(in NetworkStruct_WeaponSelectorPrefs told, WeaponSelectorData data)
    {
        LayoutID = told.layoutID;
        if (LayoutID == WeaponSelectorLayoutID.Grid)
            SetGridTotalRowsAndColumns(told.grid_totalRows, told.grid_totalColumns, data, tellServerIfNeeded: false);
        else if (LayoutID == WeaponSelectorLayoutID.Dynamic)
            Dynamic_InventorySortBy = told.dynamic_inventorySortBy;
    }

    public void SendPrefsToServer()
    {
        if (!Others.Listen)
            return;
        Others.Hear(Network.message_setWeaponSelectorPrefs, new(this));
        GameSaver.RememberWeaponSelector(app.options); // online, no file is saved that would do it later
    }
}
