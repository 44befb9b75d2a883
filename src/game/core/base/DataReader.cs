using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace Cindervale;

/// <summary>
/// Reads back what a <see cref="DataWriter"/> wrote. The bytes may come from a damaged file or an ill-meaning machine: whatever does not fit
/// throws a <see cref="DamagedDataException"/> before anything is allocated for it.
/// </summary>
public sealed partial class DataReader(ReadOnlyMemory<byte> source)
{
    internal const float FurthestPlace = 100_000f; // units; rooms end at some hundred

    public int Position { get; private set; }

    public int AvailableBytes => source.Length - Position;

    /// <summary>Starts again with other bytes.</summary>
    public void SetSource(ReadOnlyMemory<byte> newSource)
    {
        source = newSource;
        Position = 0;
        HasMetUnknownTag = false;
        records = 0;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        var taken = Peek(count);
        Position += count;
        return taken;
    }

    private ReadOnlySpan<byte> Peek(int count) => (uint)count <= (uint)AvailableBytes
        ? source.Span.Slice(Position, count)
        : throw new DamagedDataException($"{count} bytes are expected at {Position}, but only {AvailableBytes} are left.");

    /// <summary>
    /// Passes on the count of a list if that many entries can still follow. Every count goes through here: <c>reader.CheckCount(reader.GetUShort())</c>.
    /// </summary>
    public int CheckCount(long count, int leastBytesEach = 1) => count >= 0 && count * leastBytesEach <= AvailableBytes
        ? (int)count
        : throw new DamagedDataException($"{count} entries are announced at {Position}, but only {AvailableBytes} bytes are left.");

    public byte GetByte() => Take(1)[0];
    public sbyte GetSByte() => (sbyte)Take(1)[0];
    public bool GetBool() => Take(1)[0] != 0;
    public ushort GetUShort() => BinaryPrimitives.ReadUInt16LittleEndian(Take(2));
    public short GetShort() => BinaryPrimitives.ReadInt16LittleEndian(Take(2));
    public uint GetUInt() => BinaryPrimitives.ReadUInt32LittleEndian(Take(4));
    public int GetInt() => BinaryPrimitives.ReadInt32LittleEndian(Take(4));
    public ulong GetULong() => BinaryPrimitives.ReadUInt64LittleEndian(Take(8));

    /// <summary>What is no number becomes 0: a single one would spread through the whole physics.</summary>
    public float GetFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(4)) is var value && float.IsFinite(value) ? value : 0f;

    /// <summary>As wide as the type below the enumeration. The value may be one without a name.</summary>
    public T Get<T>() where T : unmanaged, Enum => Unsafe.SizeOf<T>() switch
    {
        1 => Unsafe.BitCast<byte, T>(GetByte()),
        2 => Unsafe.BitCast<ushort, T>(GetUShort()),
        4 => Unsafe.BitCast<uint, T>(GetUInt()),
        _ => Unsafe.BitCast<ulong, T>(GetULong()),
    };

    /// <summary>A place or a speed. None is anywhere near <see cref="FurthestPlace"/>; whoever counts on from such a number never arrives.</summary>
    public Vector2 GetVector2()
    {
        var vector = new Vector2(GetFloat(), GetFloat());
        return MathF.Abs(vector.X) <= FurthestPlace && MathF.Abs(vector.Y) <= FurthestPlace
            ? vector
            : throw new DamagedDataException($"Nothing can be at {vector}.");
    }

    public Color GetColor() => new(GetFloat(), GetFloat(), GetFloat(), GetFloat());

    public byte[] GetBytes(int count) => Take(count).ToArray();
    public byte[] GetBytesWithLength() => GetBytes(GetInt());

    /// <summary>Reads the whole text and keeps its first chars up to the maximum.</summary>
    public string CV2_GetString(int maxLength = int.MaxValue)
    {
        int count = GetInt();
        if (count <= 0)
            return "";
        string text = Encoding.UTF8.GetString(Take(count));
        return text.Length <= maxLength ? text : text[..maxLength];
    }
}
