/*
 * Turns the slots of a weapon selector into bytes and back, with grid and ring as numbered fields
 * of one table that serves both writing and reading. Each is a count, then its slots.
 */
namespace Cindervale;

public partial class WeaponSelectorData
{
    private static readonly RecordFields<WeaponSelectorData> fields = new("ERROR: WeaponSelectorData constructor: No case for headerByte", endsThere: true)
    {
        { 1, static it => it.grid_slotDatas.Length > 0, static (it, to) => Put(to, it.grid_slotDatas), static (it, from) => it.ReadGrid(from) },
        {
            2, static it => it.radial_slotDatas.Length > 0, static (it, to) => Put(to, it.radial_slotDatas),
            static (it, from) => Import(from, from.CheckCount(from.GetByte()), it.radial_slotDatas)
        },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public WeaponSelectorData(DataReader reader) => fields.Read(this, reader);

    private static void Put(DataWriter writer, WeaponSelectorSlotData[] slots)
    {
        // One byte holds the count, so it can tell of 255 slots at most.
        writer.Put((byte)slots.Length);
        foreach (var slot in slots)
            slot.AddBytesToWriter(writer);
    }

    private void ReadGrid(DataReader reader)
    {
        int total = reader.CheckCount(reader.GetByte());
        // Must come before the import, which fills only places that the array already has.
        ReinitGridSlotDatas(total);
        Import(reader, total, grid_slotDatas);
    }

    /// <summary>Reads all, also those for which there is no place.</summary>
    private static void Import(DataReader reader, int total, WeaponSelectorSlotData[] slots)
    {
        for (int i = 0; i < total; i++)
        {
            // Built even without a place, since this moves the reader on: of 10 sent for 8 places,
            // the last two are read and dropped.
            var slot = new WeaponSelectorSlotData(reader, default, (byte)i);
            if (i < slots.Length)
                slots[i].itemNetID = slot.itemNetID;
        }
    }
}
