/*
 * Writes and reads an inventory through one table of numbered fields, so both directions agree on
 * what each number means.
 */
namespace Cindervale;

public sealed partial class InventoryStruct
{
    /// <summary>
    /// The two equipped items are written only if the inventory holds something and the id has a
    /// value. Otherwise their fields are left out, and a freshly read inventory keeps its defaults.
    /// </summary>
    private static readonly RecordFields<InventoryStruct> fields = new("ERROR: InventoryStruct does not have a case for HeaderByte", endsThere: true)
    {
        { 1, static it => it.itemNetIDs, ushort.MaxValue, static (to, itemNetID) => itemNetID.AddBytesToWriter(to), static from => from.GetNetID() },
        {
            2, static it => it.itemNetIDs.Count > 0 && it.currentMainItemNetID.HasValue, static (it, to) => it.currentMainItemNetID.AddBytesToWriter(to),
            static (it, from) => it.currentMainItemNetID = from.GetNetID()
        },
        {
            3, static it => it.itemNetIDs.Count > 0 && it.currentShieldNetID.HasValue, static (it, to) => it.currentShieldNetID.AddBytesToWriter(to),
            static (it, from) => it.currentShieldNetID = from.GetNetID()
        },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public InventoryStruct(DataReader reader) => fields.Read(this, reader);
}
