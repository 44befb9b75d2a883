/*
 * Saves a potion as numbered fields and reads it back through the same table.
 */
namespace Cindervale;

public sealed partial class VesselStruct
{
    /// <summary>
    /// Fields 1, 2 and 4 are only read: each takes its byte and drops it, so that the reader stands
    /// at the next field. Their numbers must stay taken.
    /// </summary>
    private static readonly RecordFields<VesselStruct> fields = new()
    {
        { 3, static it => ref it.extensionID },
        { 6, static it => ref it.intensity, Written.Always },
        { 7, static it => ref it.mysteryMixtureSeedInt },

        // Type, rank and charges of old versions.
        { 1, static (_, from) => from.GetByte() },
        { 2, static (_, from) => from.GetByte() },
        { 4, static (_, from) => from.GetByte() },
    };

    public void AddBytesToWriter(DataWriter writer) => fields.Write(this, writer);

    public VesselStruct(DataReader reader) => fields.Read(this, reader);
}
