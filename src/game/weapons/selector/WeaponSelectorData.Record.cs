namespace Cindervale;

public partial class WeaponSelectorData
{
    private const byte HeaderByte_Grid_SlotDatas = 1;
    private const byte HeaderByte_Radial_SlotDatas = 2;

    public void AddBytesToWriter(DataWriter writer)
    {
        Put(writer, HeaderByte_Grid_SlotDatas, grid_slotDatas);
        Put(writer, HeaderByte_Radial_SlotDatas, radial_slotDatas);
        writer.Put(HeaderByte_Stop);
    }

    private static void Put(DataWriter writer, byte tag, WeaponSelectorSlotData[] slots)
    {
        if (slots.Length == 0)
            return;
        writer.Put(tag);
        writer.Put((byte)slots.Length);
        foreach (var slot in slots)
            slot.AddBytesToWriter(writer);
    }

    public WeaponSelectorData(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Grid_SlotDatas:
                    int total = reader.CheckCount(reader.GetByte());
                    ReinitGridSlotDatas(total);
                    Import(reader, total, grid_slotDatas);
                    break;
                case HeaderByte_Radial_SlotDatas:
                    Import(reader, reader.CheckCount(reader.GetByte()), radial_slotDatas);
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: WeaponSelectorData constructor: No case for headerByte {tag}");
                    return;
            }
        }
    }

    /// <summary>Reads all, also those for which there is no place.</summary>
    private static void Import(DataReader reader, int total, WeaponSelectorSlotData[] slots)
    {
        for (int i = 0; i < total; i++)
        {
            var slot = new WeaponSelectorSlotData(reader, default, (byte)i);
            if (i < slots.Length)
                slots[i].itemNetID = slot.itemNetID;
        }
    }
}
