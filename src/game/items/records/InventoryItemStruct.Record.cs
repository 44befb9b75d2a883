namespace Cindervale;

public abstract partial class InventoryItemStruct
{
    private const byte HeaderByte_Level = 3;
    private const byte HeaderByte_RarityTierCombo = 4;
    private const byte HeaderByte_ItemModifiers = 5;
    private const byte HeaderByte_NetID = 6;
    private const byte HeaderByte_ParentInventoryNetID = 7;
    private const byte HeaderByte_NameIndex = 8;
    private const byte HeaderByte_DroppedFromRoomNumber = 9;
    private const byte HeaderByte_PreviousOwnerCreatureNetIDForBuyback = 10;
    private const byte HeaderByte_ReservedForPlayerNetID = 11;
    private const byte HeaderByte_ItemMark = 12;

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

    protected virtual void _ImportValuesFromReader(DataReader reader) { }

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(ItemType);
        writer.Put(itemID);
        if (UsesRarities)
            writer.PutFieldIfSet(HeaderByte_RarityTierCombo, rarityTierCombo.comboID);
        if (itemModifiers.Count > 0)
        {
            writer.Put(HeaderByte_ItemModifiers);
            writer.Put((byte)itemModifiers.Count);
            foreach (var modifier in itemModifiers.Values)
                modifier.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_NetID);
        netID.AddBytesToWriter(writer);
        writer.PutFieldIfSet(HeaderByte_ParentInventoryNetID, parentInventoryNetID);
        writer.PutFieldIfSet(HeaderByte_NameIndex, nameIndex);
        writer.PutFieldIfSet(HeaderByte_DroppedFromRoomNumber, droppedFromRoomNumber);
        writer.PutFieldIfSet(HeaderByte_PreviousOwnerCreatureNetIDForBuyback, previousOwnerCreatureNetIDForBuyback);
        writer.PutFieldIfSet(HeaderByte_ReservedForPlayerNetID, reservedForPlayerNetID);
        writer.PutFieldIfSet(HeaderByte_ItemMark, mark);
        writer.Put(HeaderByte_Stop);
        _AddBytesToWriter(writer);
    }

    public static InventoryItemStruct NewFromReader(DataReader reader)
    {
        var itemType = reader.GetKey<InventoryItemType>();
        var record = New(reader.GetKey<InventoryItemID>());
        if (record.ItemType != itemType)
            throw new DamagedDataException($"{record.itemID} is no {itemType}.");
        if (record.ImportCommonFields(reader))
            record._ImportValuesFromReader(reader);
        return record;
    }

    /// <summary>False if an unknown field made it impossible to go on.</summary>
    private bool ImportCommonFields(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Level: // from old versions
                    reader.GetUShort();
                    break;
                case HeaderByte_RarityTierCombo:
                    rarityTierCombo = new RarityTierCombo(reader.GetKnown<RarityTierComboID>());
                    break;
                case HeaderByte_ItemModifiers:
                    for (int left = reader.GetByte(); left > 0; left--)
                        AddOrReplaceItemModifier(ItemModifier.NewFromReader(reader));
                    break;
                case HeaderByte_NetID:
                    netID = reader.GetNetID();
                    break;
                case HeaderByte_ParentInventoryNetID:
                    parentInventoryNetID = reader.GetNetID();
                    break;
                case HeaderByte_NameIndex:
                    nameIndex = reader.GetByte();
                    break;
                case HeaderByte_DroppedFromRoomNumber:
                    droppedFromRoomNumber = reader.GetUShort();
                    break;
                case HeaderByte_PreviousOwnerCreatureNetIDForBuyback:
                    previousOwnerCreatureNetIDForBuyback = reader.GetNetID();
                    break;
                case HeaderByte_ReservedForPlayerNetID:
                    reservedForPlayerNetID = reader.GetNetID();
                    break;
                case HeaderByte_ItemMark:
                    mark = reader.GetKnown<ItemMark>();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: ItemStruct does not have case for byte {tag}");
                    return false;
            }
        }

        return true;
    }

    /// <summary>The same item with the same <see cref="NetID"/>; shares nothing with this one.</summary>
    public InventoryItemStruct CreateCopy()
    {
        var writer = new DataWriter();
        AddBytesToWriter(writer);
        return NewFromReader(new DataReader(writer.ToArray()));
    }
}
