/*
 * Saves a stack through one table of numbered fields, which writing and reading share so that they
 * agree.
 */
namespace Cindervale;

public sealed partial class SimpleItemStruct
{
    /// <summary>
    /// The vessel is written only for potions, and reading one for another kind throws instead of
    /// building it.
    /// </summary>
    private static readonly RecordFields<SimpleItemStruct> fields = new("ERROR: SimpleItemStruct does not have case for byte")
    {
        { 1, static it => ref it.quantity },
        {
            2, static it => it.vesselStruct != null, static (it, to) => it.vesselStruct!.AddBytesToWriter(to),
            static (it, from) => it.vesselStruct = it.IsPotion ? new(from) : throw new DamagedDataException($"{it.itemID} is no potion.")
        },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader) => fields.Read(this, reader);
}
