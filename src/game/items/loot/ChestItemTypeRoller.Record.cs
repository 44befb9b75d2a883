namespace Cindervale;

public sealed partial class ChestItemTypeRoller
{
    private const byte HeaderByte_ItemTypes = 1;

    public bool IsWorthAddingToWriter => itemTypes.Count > 0;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (itemTypes.Count > 0)
        {
            writer.Put(HeaderByte_ItemTypes);
            writer.Put(checked((byte)itemTypes.Count));
            foreach (var itemType in itemTypes)
                writer.Put(itemType);
        }

        writer.Put(HeaderByte_Stop);
    }

    public ChestItemTypeRoller(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_ItemTypes:
                    itemTypes.Clear();
                    for (int left = reader.GetByte(); left > 0; left--)
                        itemTypes.Add(reader.GetKey<InventoryItemType>());
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
