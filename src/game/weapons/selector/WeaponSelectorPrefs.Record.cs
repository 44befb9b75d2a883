/*
 * Writes and reads the preferences as numbered fields, each with a test for whether it is written,
 * a writer and a reader. The numbers mark the fields in the stored bytes, so they must stay as
 * they are for existing records to be read.
 */
namespace Cindervale;

public partial class WeaponSelectorPrefs
{
    private static readonly RecordFields<WeaponSelectorPrefs> fields = new("ERROR: WeaponSelectorPrefs constructor: No case for headerByte", endsThere: true)
    {
        {
            1, static it => it.LayoutID != default, static (it, to) => to.Put(it.LayoutID),
            static (it, from) => it.LayoutID = from.GetKnown<WeaponSelectorLayoutID>()
        },
        { 2, static it => it.Grid_TotalRows != 0, static (it, to) => to.Put((byte)it.Grid_TotalRows), static (it, from) => it.Grid_TotalRows = from.GetByte() },
        {
            3, static it => it.Grid_TotalColumns != 0, static (it, to) => to.Put((byte)it.Grid_TotalColumns),
            static (it, from) => it.Grid_TotalColumns = from.GetByte()
        },
        {
            4, static it => it.Dynamic_InventorySortBy != default, static (it, to) => to.Put(it.Dynamic_InventorySortBy),
            static (it, from) => it.Dynamic_InventorySortBy = from.GetKnown<InventorySortBy>()
        },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    /// <summary>
    /// Values go through the clamping setters, so a stored 200 rows becomes 3. A size missing from
    /// the record keeps its initial value.
    /// </summary>
    public WeaponSelectorPrefs(DataReader reader) => fields.Read(this, reader);
}
