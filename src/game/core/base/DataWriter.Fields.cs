namespace Cindervale;

/// <summary>
/// The fields of a tagged record: a tag byte, then the value. What has its empty value is left out, and a reader starts from the empty values.
/// </summary>
public sealed partial class DataWriter
{
    public void PutFieldIfSet(byte tag, byte value)
    {
        if (value == 0)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, ushort value)
    {
        if (value == 0)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, uint value)
    {
        if (value == 0)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, float value)
    {
        if (value == 0f)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, bool value)
    {
        if (!value)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet<T>(byte tag, T value) where T : unmanaged, Enum
    {
        if (EqualityComparer<T>.Default.Equals(value, default))
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, NetID value)
    {
        if (!value.HasValue)
            return;
        Put(tag);
        value.AddBytesToWriter(this);
    }

    public void PutFieldIfSet(byte tag, Vector2 value)
    {
        if (value.LengthSquared() < 1e-10f)
            return;
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, string? value, int maxLength)
    {
        if (string.IsNullOrEmpty(value))
            return;
        Put(tag);
        CV2_PutString(value, maxLength);
    }

    /// <summary>Only while the timer runs: a timer that is done is the same as a new one.</summary>
    public void PutFieldIfSet(byte tag, Timer timer)
    {
        if (timer.IsDone)
            return;
        Put(tag);
        timer.TimerData.AddBytesToWriter(this);
    }

    /// <summary>The count and the entries. What is beyond the longest list that the count can announce stays out, and in the log.</summary>
    /// <param name="entries">The list.</param>
    /// <param name="most">Up to 255 the count takes one byte, else two.</param>
    /// <param name="put">Writes one entry.</param>
    public void PutList<T>(IReadOnlyList<T> entries, int most, Action<DataWriter, T> put)
    {
        int count = Math.Min(entries.Count, most);
        if (count < entries.Count)
            Log.Warn($"WARNING: Only {count} of {entries.Count} entries fit into a message ({typeof(T).Name}).");
        if (most <= byte.MaxValue)
            Put((byte)count);
        else
            Put((ushort)count);
        for (int i = 0; i < count; i++)
            put(this, entries[i]);
    }
}
