namespace Cindervale;

public sealed partial class DataReader
{
    /// <summary>
    /// Goes on to the next field of a tagged record; false behind the last one, or when the bytes run out. A byte of 0 between fields means nothing.
    /// </summary>
    public bool GetTag(out byte tag)
    {
        while (AvailableBytes > 0)
        {
            tag = GetByte();
            if (tag == CinderClass.HeaderByte_Stop)
                return false;
            if (tag != 0)
                return true;
        }

        tag = CinderClass.HeaderByte_Stop;
        return false;
    }

    /// <summary>
    /// A record met a tag that it does not know. Values carry no length, so what follows may have been misread: such a run must not be played on,
    /// or the next save would replace the good file by the misreading.
    /// </summary>
    public bool HasMetUnknownTag { get; private set; }

    /// <summary>For what comes from programs of the same version: they know the same fields.</summary>
    /// <exception cref="DamagedDataException">Something was misread.</exception>
    public void CheckTags()
    {
        if (HasMetUnknownTag)
            throw new DamagedDataException("There is a field that nobody writes.");
    }

    public void OnUnknownTag() => HasMetUnknownTag = true;

    /// <inheritdoc cref="OnUnknownTag()"/>
    /// <param name="message">Logged for the first such tag only; the others follow from it.</param>
    public void OnUnknownTag(string message)
    {
        if (!HasMetUnknownTag)
            Log.Error(message);
        HasMetUnknownTag = true;
    }

    /// <summary>Like <see cref="Get{T}"/>, but only lets values pass that have a name.</summary>
    public T GetKnown<T>() where T : unmanaged, Enum
    {
        var value = Get<T>();
        return Enum.IsDefined(value) ? value : throw new DamagedDataException($"There is no {typeof(T).Name} {value}.");
    }

    /// <summary>An ID that must lead somewhere: Null does not pass either.</summary>
    public T GetKey<T>() where T : unmanaged, Enum => GetKnown<T>() is var key && !EqualityComparer<T>.Default.Equals(key, default)
        ? key
        : throw new DamagedDataException($"A {typeof(T).Name} is missing at {Position}.");

    public NetID GetNetID() => new(this);
    public TimerData GetTimerData() => new(this);

    /// <summary>The run into which records are read, where they need to know it.</summary>
    public GameStruct? GameStruct { get; set; }

    private const int MostRecords = 2 * ushort.MaxValue; // there are no numbers for more
    private int records;

    /// <summary>Like <see cref="CheckCount"/>, for records of a run: an empty one takes a single byte, and refusing millions of them takes minutes.</summary>
    public int CheckRecords(int count) => (records += CheckCount(count)) <= MostRecords
        ? count
        : throw new DamagedDataException($"No run has {records} records.");

    /// <summary>The entries of a list behind its count, which must fit into what is left.</summary>
    /// <param name="count">As it was announced.</param>
    /// <param name="leastBytesEach">No entry is shorter.</param>
    /// <param name="read">Reads one entry.</param>
    public T[] GetList<T>(int count, int leastBytesEach, Func<DataReader, T> read)
    {
        var entries = new T[CheckCount(count, leastBytesEach)];
        for (int i = 0; i < entries.Length; i++)
            entries[i] = read(this);
        return entries;
    }
}
