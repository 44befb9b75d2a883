namespace Cindervale;

public sealed partial class SimpleItemStruct
{
    private const byte HeaderByte_Quantity = 1;
    private const byte HeaderByte_VesselStruct = 2;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_Quantity, quantity);
        if (vesselStruct != null)
        {
            writer.Put(HeaderByte_VesselStruct);
            vesselStruct.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportValuesFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Quantity:
                    quantity = reader.GetUShort();
                    break;
                case HeaderByte_VesselStruct when IsPotion:
                    vesselStruct = new VesselStruct(reader);
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: SimpleItemStruct does not have case for byte {tag}");
                    break;
            }
        }
    }
}
