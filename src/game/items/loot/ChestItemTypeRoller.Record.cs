/*
 * Saves the kinds still left in a bag, so that a loaded one goes on where it stopped.
 */
namespace Cindervale;

public sealed partial class ChestItemTypeRoller
{
    private static readonly RecordFields<ChestItemTypeRoller> fields = new()
    {
        { 1, static it => it.itemTypes, byte.MaxValue, static (to, itemType) => to.Put(itemType), static from => from.GetKey<InventoryItemType>() },
    };

    /// <summary>
    /// An empty bag can be left out, since GetItemType refills it.
    /// </summary>
    public bool IsWorthAddingToWriter => itemTypes.Count > 0;

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public ChestItemTypeRoller(DataReader reader) => fields.Read(this, reader);
}
