/*
 * Holds the state of one home shelf and turns it into tagged fields and back. AddBytesToWriter
 * puts a tag before a value and ends with a stop byte; NewFromReader starts from empty and
 * overwrites what it finds, so a field left out keeps its value from there.
 */
namespace Cindervale;

/// <summary>One of the nine shelves in the home room, and the kitten on it.</summary>
/// <param name="blessingID">The blessing that gives the kitten its look.</param>
/// <param name="leftToRightIndex">The place from 0 to 8; -1 for none.</param>
public readonly record struct KittenShelfStruct(KittenShelfState shelfState, BlessingID blessingID, sbyte leftToRightIndex)
{
    /// <summary>
    /// Both directions rely on these numbers, so changing one makes bytes written earlier
    /// unreadable.
    /// </summary>
    private const byte HeaderByte_ShelfState = 1;
    private const byte HeaderByte_BlessingID = 2;
    private const byte HeaderByte_LeftToRightIndex = 3;

    /// <summary>
    /// Index -1 matters: a plain default struct would have 0, which is the leftmost shelf.
    /// </summary>
    public static KittenShelfStruct empty => new(KittenShelfState.Normal, BlessingID.Null, -1);

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.PutFieldIfSet(HeaderByte_ShelfState, shelfState);
        writer.PutFieldIfSet(HeaderByte_BlessingID, blessingID);
        // Tested by hand because 0 is a real place; only a negative index is left out, and reads
        // back as -1.
        if (leftToRightIndex >= 0)
        {
            writer.Put(HeaderByte_LeftToRightIndex);
            writer.Put(leftToRightIndex);
        }

        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static KittenShelfStruct NewFromReader(DataReader reader)
    {
        var shelf = empty;
        // Fields may come in any order; if one comes twice, the last counts.
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_ShelfState:
                    shelf = shelf with { shelfState = reader.GetKnown<KittenShelfState>() };
                    break;
                case HeaderByte_BlessingID:
                    shelf = shelf with { blessingID = reader.GetKnown<BlessingID>() };
                    break;
                case HeaderByte_LeftToRightIndex:
                    shelf = shelf with { leftToRightIndex = reader.GetSByte() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return shelf;
    }
}
