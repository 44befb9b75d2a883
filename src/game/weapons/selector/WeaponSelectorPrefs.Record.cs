namespace Cindervale;

public partial class WeaponSelectorPrefs
{
    private const byte HeaderByte_LayoutID = 1;
    private const byte HeaderByte_Grid_TotalRows = 2;
    private const byte HeaderByte_Grid_TotalColumns = 3;
    private const byte HeaderByte_Dynamic_InventorySortBy = 4;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_LayoutID, LayoutID);
        writer.PutFieldIfSet(HeaderByte_Grid_TotalRows, (byte)Grid_TotalRows);
        writer.PutFieldIfSet(HeaderByte_Grid_TotalColumns, (byte)Grid_TotalColumns);
        writer.PutFieldIfSet(HeaderByte_Dynamic_InventorySortBy, Dynamic_InventorySortBy);
        writer.Put(HeaderByte_Stop);
    }

    public WeaponSelectorPrefs(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_LayoutID:
                    LayoutID = reader.GetKnown<WeaponSelectorLayoutID>();
                    break;
                case HeaderByte_Grid_TotalRows:
                    Grid_TotalRows = reader.GetByte();
                    break;
                case HeaderByte_Grid_TotalColumns:
                    Grid_TotalColumns = reader.GetByte();
                    break;
                case HeaderByte_Dynamic_InventorySortBy:
                    Dynamic_InventorySortBy = reader.GetKnown<InventorySortBy>();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: WeaponSelectorPrefs constructor: No case for headerByte {tag}");
                    return;
            }
        }
    }
}
