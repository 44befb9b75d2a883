namespace Cindervale;

public sealed partial class InventoryStruct
{
    private const byte HeaderByte_ItemNetIDs = 1;
    private const byte HeaderByte_CurrentMainItemNetID = 2;
    private const byte HeaderByte_CurrentShieldNetID = 3;

    private const int BytesOfNetID = 3;

    public void AddBytesToWriter(DataWriter writer)
    {
        if (itemNetIDs.Count > 0)
        {
            writer.Put(HeaderByte_ItemNetIDs);
            writer.Put(checked((ushort)itemNetIDs.Count));
            foreach (var itemNetID in itemNetIDs)
                itemNetID.AddBytesToWriter(writer);
            writer.PutFieldIfSet(HeaderByte_CurrentMainItemNetID, currentMainItemNetID);
            writer.PutFieldIfSet(HeaderByte_CurrentShieldNetID, currentShieldNetID);
        }

        writer.Put(HeaderByte_Stop);
    }

    public InventoryStruct(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_ItemNetIDs:
                    itemNetIDs.Clear();
                    for (int left = reader.CheckCount(reader.GetUShort(), BytesOfNetID); left > 0; left--)
                        itemNetIDs.Add(reader.GetNetID());
                    break;
                case HeaderByte_CurrentMainItemNetID:
                    currentMainItemNetID = reader.GetNetID();
                    break;
                case HeaderByte_CurrentShieldNetID:
                    currentShieldNetID = reader.GetNetID();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: InventoryStruct does not have a case for HeaderByte {tag}");
                    return;
            }
        }
    }
}
