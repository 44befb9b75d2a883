/*
 * Keeps a pedestal's offering, its curse and whether it was used, and turns them into tagged bytes
 * and back. AddBytesToWriter ends with a stop tag, and NewFromReader loops until GetTag returns
 * false.
 */
namespace Cindervale;

/// <summary>What a pedestal offers, and the curse that comes with it.</summary>
public readonly record struct OfferingStruct(OfferingID offeringID, CurseID curseID, bool hasBeenUsed)
{
    /// <summary>
    /// Writer and reader share these tags, so changing a number makes bytes written before
    /// unreadable as the same field.
    /// </summary>
    private const byte HeaderByte_OfferingID = 1;
    private const byte HeaderByte_CurseID = 2;
    private const byte HeaderByte_HasBeenUsed = 3;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_OfferingID, offeringID);
        writer.PutFieldIfSet(HeaderByte_CurseID, curseID);
        // The tag alone means true and no value follows; when it is absent, the reader keeps the
        // default false.
        if (hasBeenUsed)
            writer.Put(HeaderByte_HasBeenUsed);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static OfferingStruct NewFromReader(DataReader reader)
    {
        var offering = new OfferingStruct();
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_OfferingID:
                    offering = offering with { offeringID = reader.GetKnown<OfferingID>() };
                    break;
                case HeaderByte_CurseID:
                    offering = offering with { curseID = reader.GetKnown<CurseID>() };
                    break;
                case HeaderByte_HasBeenUsed:
                    offering = offering with { hasBeenUsed = true };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return offering;
    }
}
