/*
 * Holds the chosen layout, the sort order of the dynamic one and the size of the grid. The size
 * stays between 1 × 3 and 3 × 8 because constructors, records and network messages all set it
 * through the clamping properties. Setting it here does not resize any slots;
 * SetGridTotalRowsAndColumns does that if it is given the data.
 */
namespace Cindervale;

/// <summary>How a player wants to choose weapons.</summary>
public partial class WeaponSelectorPrefs : CinderClass
{
    public const int Grid_DefaultRows = 2;
    public const int Grid_DefaultColumns = 4;

    // What the menu offers. Other numbers come from damaged files or ill-meaning machines; too many slots would not fit the record.
    public const int Grid_MinRows = 1;
    public const int Grid_MaxRows = 3;
    public const int Grid_MinColumns = 3;
    public const int Grid_MaxColumns = 8;

    /// <summary>
    /// These initial values bypass the setters, so the defaults must lie within the limits above.
    /// </summary>
    private int grid_totalRows = Grid_DefaultRows;
    private int grid_totalColumns = Grid_DefaultColumns;

    public WeaponSelectorLayoutID LayoutID { get; private set; }
    public InventorySortBy Dynamic_InventorySortBy { get; private set; }

    public int Grid_TotalRows
    {
        get => grid_totalRows;
        private set => grid_totalRows = Math.Clamp(value, Grid_MinRows, Grid_MaxRows);
    }

    public int Grid_TotalColumns
    {
        get => grid_totalColumns;
        private set => grid_totalColumns = Math.Clamp(value, Grid_MinColumns, Grid_MaxColumns);
    }

    public bool IsTheSameAsLocalSettings => IsTheSameAs(app.options.StoredWeaponSelectorPrefs);

    /// <summary>
    /// Compares by value. A new setting has to be added to both tuples, or a change to it goes
    /// unnoticed.
    /// </summary>
    private bool IsTheSameAs(WeaponSelectorPrefs other) =>
        (LayoutID, Dynamic_InventorySortBy, Grid_TotalRows, Grid_TotalColumns) ==
        (other.LayoutID, other.Dynamic_InventorySortBy, other.Grid_TotalRows, other.Grid_TotalColumns);

    public WeaponSelectorPrefs() { }

    public WeaponSelectorPrefs(WeaponSelectorLayoutID layoutID, int grid_totalRows, int grid_totalColumns, InventorySortBy dynamic_inventorySortBy)
    {
        LayoutID = layoutID;
        Grid_TotalRows = grid_totalRows;
        Grid_TotalColumns = grid_totalColumns;
        Dynamic_InventorySortBy = dynamic_inventorySortBy;
    }
}
