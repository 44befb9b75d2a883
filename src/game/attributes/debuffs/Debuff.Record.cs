/*
 * Writes a debuff as its ID, the common fields and then whatever its class adds, and reads it back
 * in the same order into a fresh copy of the row.
 */
namespace Cindervale;

public partial class Debuff
{
    private static readonly RecordFields<Debuff> fields = new()
    {
        { 1, static it => it.timer },
    };

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(DebuffID);
        fields.Write(this, writer);
        _AddBytesToWriter(writer);
    }

    /// <summary>What only this kind has; follows the end of the common fields.</summary>
    protected virtual void _AddBytesToWriter(DataWriter writer) { }

    public static Debuff NewFromReader(DataReader reader)
    {
        // Has to come first: the ID picks the row to copy, and so the class whose
        // _ImportValuesFromReader runs below. An ID without a row throws.
        var debuff = New(reader.GetKey<DebuffID>());
        fields.Read(debuff, reader);
        debuff._ImportValuesFromReader(reader);
        return debuff;
    }

    protected virtual void _ImportValuesFromReader(DataReader reader) { }
}
