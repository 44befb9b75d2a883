/*
 * Writes and reads a pedestal's own data by hand, as entries that each begin with a header byte,
 * closed by a stop byte. Writer and reader must agree on every header and on what follows it. What
 * is unset is not written, and reading leaves such a field as it was, so it counts on a record
 * that still has its defaults.
 */
namespace Cindervale;

public sealed partial class PedestalStruct
{
    private const byte HeaderByte_OfferingStruct = 1;
    private const byte HeaderByte_InventoryItemNetID = 2;
    private const byte HeaderByte_OfferingHasBeenAccepted = 3;
    private const byte HeaderByte_MaskCurse = 4;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        if (offeringStruct.offeringID != OfferingID.Null)
        {
            writer.Put(HeaderByte_OfferingStruct);
            offeringStruct.AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_InventoryItemNetID, inventoryItemNetID);
        // The header alone means true: nothing follows it, and false is told by its absence.
        if (offeringHasBeenAccepted)
            writer.Put(HeaderByte_OfferingHasBeenAccepted);
        if (maskCurse)
            writer.Put(HeaderByte_MaskCurse);
        // Written even if nothing came before it, so a pedestal with nothing set still has an end.
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_OfferingStruct:
                    offeringStruct = OfferingStruct.NewFromReader(reader);
                    break;
                case HeaderByte_InventoryItemNetID:
                    inventoryItemNetID = reader.GetNetID();
                    break;
                case HeaderByte_OfferingHasBeenAccepted:
                    offeringHasBeenAccepted = true;
                    break;
                case HeaderByte_MaskCurse:
                    maskCurse = true;
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
