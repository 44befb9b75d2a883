using System.Collections;

namespace Cindervale;

/// <summary>When a field is written.</summary>
internal enum Written : byte
{
    /// <summary>Left out while it has its empty value, from which every reader starts.</summary>
    IfSet,
    Always,

    /// <summary>The tag alone says yes.</summary>
    AsTagAlone,
}

/// <summary>Those of one kind among several, for whoever writes and reads them all.</summary>
internal interface IRecordFields
{
    void Write(object record, DataWriter writer);
    void Read(object record, DataReader reader);
}

/// <summary>
/// The tagged fields of a record, in the order in which they are written: one row names a field for writer and reader alike. Numbers never change, and those
/// of fields that are gone stay taken.
/// </summary>
/// <param name="unknownTag">Logged before the number of a field that no row knows.</param>
/// <param name="endsThere">Such a field ends the record.</param>
internal sealed class RecordFields<TRecord>(string? unknownTag = null, bool endsThere = false) : IRecordFields, IEnumerable
{
    public delegate ref T Place<T>(TRecord record);
    public delegate ref T PlaceInStruct<T>(ref TRecord record);
    public delegate void Putting(ref TRecord record, DataWriter to);
    public delegate void Getting(ref TRecord record, DataReader from);

    private readonly List<Putting> writers = [];
    private readonly Getting?[] readers = new Getting?[byte.MaxValue];

    #region Single values

    public void Add(byte tag, Place<byte> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetByte());

    public void Add(byte tag, Place<ushort> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetUShort());

    public void Add(byte tag, Place<uint> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetUInt());

    public void Add(byte tag, Place<int> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetInt());

    public void Add(byte tag, Place<float> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetFloat());

    public void Add(byte tag, Place<bool> at, Written written = Written.IfSet)
    {
        if (written == Written.AsTagAlone)
            Add(tag, (ref it, to) => to.PutTagIf(tag, at(it)), (ref it, _) => at(it) = true);
        else if (written == Written.Always)
            Add(tag, (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetBool());
        else
            Add(tag, (ref it, to) => to.PutFieldIfSet(tag, at(it)), (ref it, from) => at(it) = from.GetBool());
    }

    public void Add(byte tag, Place<Vector2> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetVector2());

    public void Add(byte tag, Place<NetID> at, Written written = Written.IfSet) => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetNetID());

    /// <summary>Only values that have a name can be read back.</summary>
    public void Add<T>(byte tag, Place<T> at, Written written = Written.IfSet) where T : unmanaged, Enum => Add(tag, written == Written.IfSet
        ? (ref it, to) => to.PutFieldIfSet(tag, at(it))
        : (ref it, to) => to.PutField(tag, at(it)), (ref it, from) => at(it) = from.GetKnown<T>());

    public void Add(byte tag, Place<SeedFactory> at) => Add(
        tag,
        (ref it, to) =>
        {
            to.Put(tag);
            to.Put(at(it));
        },
        (ref it, from) => at(it) = from.GetSeedFactory());

    public void Add(byte tag, Place<string> at, int maxLength) => Add(
        tag, (ref it, to) => to.PutFieldIfSet(tag, at(it), maxLength), (ref it, from) => at(it) = from.CV2_GetString(maxLength));

    /// <summary>Only while it runs.</summary>
    public void Add(byte tag, Func<TRecord, Timer> timer) => Add(
        tag, (ref it, to) => to.PutFieldIfSet(tag, timer(it)), (ref it, from) => timer(it).ImportTimerData(from.GetTimerData()));

    // Records that are values themselves.
    public void Add(byte tag, PlaceInStruct<ushort> at) =>
        Add(tag, (ref it, to) => to.PutFieldIfSet(tag, at(ref it)), (ref it, from) => at(ref it) = from.GetUShort());
    public void Add(byte tag, PlaceInStruct<uint> at) =>
        Add(tag, (ref it, to) => to.PutFieldIfSet(tag, at(ref it)), (ref it, from) => at(ref it) = from.GetUInt());
    public void Add(byte tag, PlaceInStruct<float> at) =>
        Add(tag, (ref it, to) => to.PutFieldIfSet(tag, at(ref it)), (ref it, from) => at(ref it) = from.GetFloat());

    #endregion

    /// <summary>A list behind its count; left out while it is empty.</summary>
    /// <param name="tag">The number of the field.</param>
    /// <param name="list">Emptied before it is read.</param>
    /// <param name="most">How many the count can announce: up to 255 it takes one byte, up to 65,535 two, else four.</param>
    /// <param name="put">Writes an entry.</param>
    /// <param name="get">Reads an entry.</param>
    public void Add<T>(byte tag, Func<TRecord, List<T>> list, int most, Action<DataWriter, T> put, Func<DataReader, T> get) => Add(
        tag,
        (ref it, to) =>
        {
            var entries = list(it);
            if (entries.Count == 0)
                return;
            to.Put(tag);
            to.PutList(entries, most, put);
        },
        (ref it, from) =>
        {
            var entries = list(it);
            entries.Clear();
            int count = from.CheckCount(most <= byte.MaxValue ? from.GetByte() : most <= ushort.MaxValue ? from.GetUShort() : from.GetInt());
            entries.EnsureCapacity(count);
            for (; count > 0; count--)
                entries.Add(get(from));
        });

    /// <summary>A form of its own.</summary>
    /// <param name="tag">The number of the field.</param>
    /// <param name="isThere">Whether it is written at all.</param>
    /// <param name="write">Writes what follows the tag.</param>
    /// <param name="read">Reads it.</param>
    public void Add(byte tag, Func<TRecord, bool> isThere, Action<TRecord, DataWriter> write, Action<TRecord, DataReader> read) => Add(
        tag,
        (ref it, to) =>
        {
            if (!isThere(it))
                return;
            to.Put(tag);
            write(it, to);
        },
        (ref it, from) => read(it, from));

    /// <summary>A form of its own that is always written.</summary>
    public void Add(byte tag, Action<TRecord, DataWriter> write, Action<TRecord, DataReader> read) => Add(tag, static _ => true, write, read);

    /// <summary>What only old versions wrote.</summary>
    public void Add(byte tag, Action<TRecord, DataReader> read) => readers[tag] = (ref it, from) => read(it, from);

    private void Add(byte tag, Putting write, Getting read)
    {
        writers.Add(write);
        readers[tag] = read;
    }

    public void Write(TRecord record, DataWriter writer) => Write(ref record, writer);

    public void Write(ref TRecord record, DataWriter writer)
    {
        foreach (var write in writers)
            write(ref record, writer);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    /// <summary>Reads up to the end of the record. False if the bytes end before it does.</summary>
    public bool Read(TRecord record, DataReader reader) => Read(ref record, reader);

    /// <inheritdoc cref="Read(TRecord, DataReader)"/>
    public bool Read(ref TRecord record, DataReader reader)
    {
        while (true)
        {
            byte tag = ReadKnown(ref record, reader, out _);
            if (tag is 0 or CinderClass.HeaderByte_Stop)
                return tag != 0;
            if (unknownTag != null)
                reader.OnUnknownTag($"{unknownTag} {tag}");
            else
                reader.OnUnknownTag();
            if (endsThere)
                return false;
        }
    }

    /// <summary>Reads up to the end of the record, or to a field that no row knows.</summary>
    /// <param name="record">Gets the values.</param>
    /// <param name="reader">Stands behind the last tag afterwards.</param>
    /// <param name="previousTag">The field before it; 0 if there was none.</param>
    /// <returns>The last tag; 0 if the bytes end before the record does.</returns>
    public byte ReadKnown(ref TRecord record, DataReader reader, out byte previousTag)
    {
        previousTag = 0;
        while (reader.AvailableBytes > 0)
        {
            byte tag = reader.GetByte();
            if (tag == 0)
                continue;
            if (tag == CinderClass.HeaderByte_Stop || readers[tag] is not { } read)
                return tag;
            read(ref record, reader);
            previousTag = tag;
        }

        return 0;
    }

    void IRecordFields.Write(object record, DataWriter writer) => Write((TRecord)record, writer);
    void IRecordFields.Read(object record, DataReader reader) => Read((TRecord)record, reader);
    IEnumerator IEnumerable.GetEnumerator() => writers.GetEnumerator();
}
