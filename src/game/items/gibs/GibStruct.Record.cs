/*
 * Writes the record of a loose piece to a stream and builds it again from one. The id goes first,
 * outside the numbered table, because it decides which class is made before a field can be filled.
 * One shared table then serves both directions, and its entry 7 passes on to the table of a kind
 * that remembers more.
 */
namespace Cindervale;

public partial class GibStruct
{
    /// <summary>
    /// Entry 11 carries no flag: that it is there at all says the centre is known, so reading sets
    /// the bool and the centre together. Entry 7 is left out where OwnFields is null.
    /// </summary>
    private static readonly RecordFields<GibStruct> fields = new()
    {
        { 1, static it => ref it.position },
        { 2, static it => ref it.velocity },
        { 3, static it => ref it.angularVelocity },
        { 4, static it => ref it.localRotationZ },
        { 5, static it => ref it.useLayer_behind },
        { 6, static it => ref it.isFacingEast },
        { 7, static it => it.OwnFields != null, static (it, to) => it.OwnFields!.Write(it, to), static (it, from) => it.OwnFields?.Read(it, from) },
        { 8, static it => ref it.parentDungeonRoomNetID, Written.Always },
        { 9, static it => ref it.netID, Written.Always },
        { 10, static it => ref it.type },
        {
            11, static it => it.positionFixer_usesParentCreatureBodyData,
            static (it, to) => to.Put(it.positionFixer_parentCreatureBodyCenterPointWorldPosition),
            static (it, from) =>
                (it.positionFixer_usesParentCreatureBodyData, it.positionFixer_parentCreatureBodyCenterPointWorldPosition) = (true, from.GetVector2())
        },
        { 12, static it => ref it.birthingCreatureNetID },
        { 13, static it => ref it.beingHeldByCreatureNetID },
        { 14, static it => ref it.victimTemplateID },
    };

    /// <summary>An empty record of the class that belongs to that ID.</summary>
    internal static GibStruct New(GibID id) => id switch
    {
        GibID.Soul => new GibStruct_Soul(),
        GibID.EliteOrb_AttackPower => new EliteOrbStruct(),
        _ => new GibStruct(id),
    };

    /// <summary>Those of its kind, with an end of their own; null if it remembers no more than all do.</summary>
    private protected virtual IRecordFields? OwnFields => null;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(id);
        fields.Write(this, writer);
    }

    public static GibStruct NewFromReader(DataReader reader)
    {
        // Must take the id exactly as it was put: a soul's id yields GibStruct_Soul, whose
        // OwnFields entry 7 then needs.
        var record = New(reader.GetKey<GibID>());
        fields.Read(record, reader);
        return record;
    }
}
