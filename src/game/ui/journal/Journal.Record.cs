/*
 * Writes the journal's pages as one tagged, counted block and reads them back through JournalPage,
 * keyed by room number.
 */
namespace Cindervale;

public sealed partial class Journal
{
    private const byte HeaderByte_Pages = 1;

    public void AddBytesToWriter(DataWriter writer)
    {
        // Without pages, only the stop byte is written.
        if (pages.Count > 0)
        {
            writer.Put(HeaderByte_Pages);
            // More than 65535 pages throw here; a truncated count would leave the reader out of
            // step with the pages that follow.
            writer.Put(checked((ushort)pages.Count));
            foreach (var page in pages.Values)
                page.AddBytesToWriter(writer);
        }

        writer.Put(HeaderByte_Stop);
    }

    public Journal(DataReader reader, CreatureStruct? parentCreatureStruct)
    {
        this.parentCreatureStruct = parentCreatureStruct;
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_Pages:
                    // The count is read once, before the first page.
                    for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
                    {
                        var page = new JournalPage(reader);
                        // A second page for the same room replaces the first.
                        pages[page.roomNumber] = page;
                    }

                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }
    }
}
