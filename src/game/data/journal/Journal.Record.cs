/*
 * Saves and loads the journal as a single field: a ushort count, then that many pages, each by its
 * own record. An empty journal has nothing to write.
 */
namespace Cindervale;

public sealed partial class Journal
{
    private static readonly RecordFields<Journal> fields = new()
    {
        { 1, static it => it.pages.Count > 0, static (it, to) => it.PutPages(to), static (it, from) => it.GetPages(from) },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public Journal(DataReader reader, CreatureStruct? parentCreatureStruct)
    {
        this.parentCreatureStruct = parentCreatureStruct;
        fields.Read(this, reader);
    }

    private void PutPages(DataWriter writer)
    {
        // Throws above 65535 pages instead of writing a count that has wrapped round.
        writer.Put(checked((ushort)pages.Count));
        foreach (var page in pages.Values)
            page.AddBytesToWriter(writer);
    }

    private void GetPages(DataReader reader)
    {
        for (int left = reader.CheckCount(reader.GetUShort()); left > 0; left--)
        {
            var page = new JournalPage(reader);
            // Filed by the number that the page itself brings; of two with the same number the
            // later stays.
            pages[page.roomNumber] = page;
        }
    }
}
