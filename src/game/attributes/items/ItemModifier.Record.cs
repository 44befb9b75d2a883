/*
 * Writes a modifier as its ID and, if its kind has an amount, a tagged block with that amount, and
 * builds it again through Kind.New. A crit chance of 12 becomes the ID, 1, 1, 12, stop, stop.
 */
namespace Cindervale;

public sealed partial class ItemModifier
{
    /// <summary>
    /// Both tags can be 1 because they stand on different levels: this one opens the block, the
    /// other names the amount inside it.
    /// </summary>
    private const byte HeaderByte_CustomData = 1;
    private const byte HeaderByte_Amount = 1;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(ItemModifierID);
        if (kind.Width != Width.None)
        {
            writer.Put(HeaderByte_CustomData);
            writer.Put(HeaderByte_Amount);
            PutAmount(writer);
            writer.Put(HeaderByte_Stop);
        }

        // Ends the modifier itself, also when there is no block; the stop above ends only the
        // block.
        writer.Put(HeaderByte_Stop);
    }

    private void PutAmount(DataWriter writer)
    {
        // Must match the switch in ReadAmount width for width. The default is for Byte, since None
        // never gets here.
        switch (kind.Width)
        {
            case Width.SByte:
                writer.Put((sbyte)Amount);
                break;
            case Width.UShort:
                writer.Put((ushort)Amount);
                break;
            case Width.UInt:
                writer.Put((uint)Amount);
                break;
            default:
                writer.Put((byte)Amount);
                break;
        }
    }

    public static ItemModifier NewFromReader(DataReader reader)
    {
        var kind = KindOf(reader.GetKey<ItemModifierID>());
        // Stays 0 for kinds without an amount and for records that lack one.
        long amount = 0;
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_CustomData && kind.Width != Width.None)
                amount = ReadCustomData(reader, kind);
            else
                reader.OnUnknownTag($"ERROR: ItemModifier {kind.ID} does not have a case for headerByte {tag}");
        }

        return kind.New(amount);
    }

    private static long ReadCustomData(DataReader reader, Kind kind)
    {
        long amount = 0;
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_Amount)
                amount = ReadAmount(reader, kind);
            else
                reader.OnUnknownTag();
        }

        return amount;
    }

    private static long ReadAmount(DataReader reader, Kind kind)
    {
        long amount = kind.Width switch
        {
            Width.SByte => reader.GetSByte(),
            Width.UShort => reader.GetUShort(),
            Width.UInt => reader.GetUInt(),
            _ => reader.GetByte(),
        };
        // Keeps out numbers that the enum behind the amount does not reach: Magnetism ends at
        // Super, which is 3, so 4 throws. Kinds that set no Highest pass everything.
        return amount <= kind.Highest ? amount : throw new DamagedDataException($"{kind.ID} cannot be {amount}.");
    }
}
