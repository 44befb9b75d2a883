/*
 * Adds the poison's pace, damage and source to the record of a debuff, and starts the tick timer
 * afresh after reading.
 */
namespace Cindervale;

public sealed partial class Debuff_Poisoned
{
    /// <summary>
    /// These numbers may repeat those in Debuff, because this list is written and read apart, after
    /// the common one. A default weapon ID is left out and stays default on reading.
    /// </summary>
    private static readonly RecordFields<Debuff_Poisoned> fields = new()
    {
        { 1, static it => ref it.totalTicks, Written.Always },
        { 2, static it => ref it.damagePerTick, Written.Always },
        { 3, static it => ref it.delayBetweenTicks, Written.Always },
        {
            4, static it => it.parentWeaponItemID != default, static (it, to) => to.Put(it.parentWeaponItemID),
            static (it, from) => it.parentWeaponItemID = from.Get<InventoryItemID>()
        },
    };

    protected override void _AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        fields.Read(this, reader);
        ResetTickTimer(); // or each loading would cost a tick
    }
}
