/*
 * Turns an item into bytes and back. A record starts with the kind and the item ID, goes on with
 * the numbered fields of the table, and ends with whatever the subclass adds through
 * _AddBytesToWriter. NewFromReader takes the parts in the same order, because the ID decides which
 * class New creates before any field can be filled. CreateCopy sends an item through both
 * directions.
 */
namespace Cindervale;

public abstract partial class InventoryItemStruct
{
    /// <summary>
    /// The numbers identify the fields in stored records, so a number once used has to keep its
    /// meaning. Field 4 is written only for items that use rarities and have a combo, field 5 only
    /// if there are modifiers. Field 3 has no writing side: its two bytes are read and dropped, so
    /// that what follows in an older record is still read from the right place.
    /// </summary>
    private static readonly RecordFields<InventoryItemStruct> fields = new("ERROR: ItemStruct does not have case for byte", endsThere: true)
    {
        {
            4, static it => it.UsesRarities && it.rarityTierCombo.comboID != default, static (it, to) => to.Put(it.rarityTierCombo.comboID),
            static (it, from) => it.rarityTierCombo = new(from.GetKnown<RarityTierComboID>())
        },
        { 5, static it => it.itemModifiers.Count > 0, static (it, to) => it.PutModifiers(to), static (it, from) => it.GetModifiers(from) },
        { 6, static it => ref it.netID, Written.Always },
        { 7, static it => ref it.parentInventoryNetID },
        { 8, static it => ref it.nameIndex },
        { 9, static it => ref it.droppedFromRoomNumber },
        { 10, static it => ref it.previousOwnerCreatureNetIDForBuyback },
        { 11, static it => ref it.reservedForPlayerNetID },
        { 12, static it => ref it.mark },

        { 3, static (_, from) => from.GetUShort() }, // items had levels once
    };

    /// <summary>An empty record of the class that belongs to that ID.</summary>
    internal static InventoryItemStruct New(InventoryItemID itemID) => itemID.ItemType() switch
    {
        InventoryItemType.Weapon => WeaponRow.Get(itemID)!.NewWeaponStruct(),
        InventoryItemType.Shield => new ShieldStruct(itemID),
        InventoryItemType.SimpleItem => new SimpleItemStruct(itemID),
        _ => throw new DamagedDataException($"There is no item {itemID}."),
    };

    /// <summary>The fields of the kind, with an end of their own.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    /// <summary>
    /// An override has to read just what its _AddBytesToWriter wrote, in the same order.
    /// </summary>
    protected virtual void _ImportValuesFromReader(DataReader reader) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(ItemType);
        writer.Put(itemID);
        fields.Write(this, writer);
        _AddBytesToWriter(writer);
    }

    public static InventoryItemStruct NewFromReader(DataReader reader)
    {
        var itemType = reader.GetKey<InventoryItemType>();
        // The class follows from the ID alone; the stored kind is a cross-check, so a weapon's ID
        // stored under Shield throws.
        var record = New(reader.GetKey<InventoryItemID>());
        if (record.ItemType != itemType)
            throw new DamagedDataException($"{record.itemID} is no {itemType}.");
        fields.Read(record, reader);
        record._ImportValuesFromReader(reader);
        return record;
    }

    private void PutModifiers(DataWriter writer)
    {
        // One byte holds the count, so 255 is the highest it can express; GetModifiers reads that
        // many modifiers back.
        writer.Put((byte)itemModifiers.Count);
        foreach (var modifier in itemModifiers.Values)
            modifier.AddBytesToWriter(writer);
    }

    private void GetModifiers(DataReader reader)
    {
        for (int left = reader.GetByte(); left > 0; left--)
            AddOrReplaceItemModifier(ItemModifier.NewFromReader(reader));
    }

    /// <summary>The same item with the same <see cref="NetID"/>; shares nothing with this one.</summary>
    public InventoryItemStruct CreateCopy()
    {
        // Only what is written reaches the copy: a new member missing from the table and from the
        // subclass's own bytes would be lost here.
        var writer = new DataWriter();
        AddBytesToWriter(writer);
        return NewFromReader(new DataReader(writer.ToArray()));
    }
}
