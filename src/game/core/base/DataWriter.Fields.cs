namespace Cindervale;

/// <summary>
/// The fields of a tagged record: a tag byte, then the value. What has its empty value is left out, and a reader starts from the empty values.
/// </summary>
public sealed partial class DataWriter
{
    public void PutFieldIfSet(byte tag, byte value)
    {
        if (value != 0)
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, ushort value)
    {
        if (value != 0)
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, uint value)
    {
        if (value != 0)
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, float value)
    {
        if (value != 0f)
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, bool value)
    {
        if (value)
            PutField(tag, value);
    }

    public void PutFieldIfSet<T>(byte tag, T value) where T : unmanaged, Enum
    {
        if (!EqualityComparer<T>.Default.Equals(value, default))
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, NetID value)
    {
        if (value.HasValue)
            PutField(tag, value);
    }

    public void PutFieldIfSet(byte tag, Vector2 value)
    {
        if (value.LengthSquared() >= 1e-10f)
            PutField(tag, value);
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

    public void PutField(byte tag, byte value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, ushort value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, uint value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, int value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, float value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, bool value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, Vector2 value)
    {
        Put(tag);
        Put(value);
    }

    public void PutField(byte tag, NetID value)
    {
        Put(tag);
        value.AddBytesToWriter(this);
    }

    public void PutField<T>(byte tag, T value) where T : unmanaged, Enum
    {
        Put(tag);
        Put(value);
    }

    public void PutFieldIfSet(byte tag, int value)
    {
        if (value != 0)
            PutField(tag, value);
    }

    public void PutTagIf(byte tag, bool value)
    {
        if (value)
            Put(tag);
    }

    /// <summary>The count and the entries. What is beyond the longest list that the count can announce stays out, and in the log.</summary>
    /// <param name="entries">The list.</param>
    /// <param name="most">Up to 255 the count takes one byte, up to 65,535 two, else four.</param>
    /// <param name="put">Writes one entry.</param>
    public void PutList<T>(IReadOnlyList<T> entries, int most, Action<DataWriter, T> put)
    {
        int count = Math.Min(entries.Count, most);
        if (count < entries.Count)
            Log.Warn($"WARNING: Only {count} of {entries.Count} entries fit into a message ({typeof(T).Name}).");
        if (most <= byte.MaxValue)
            Put((byte)count);
        else if (most <= ushort.MaxValue)
            Put((ushort)count);
        else
            Put(count);
        for (int i = 0; i < count; i++)
            put(this, entries[i]);
    }
}
