using System.Buffers.Binary;
using System.Runtime.CompilerServices;

namespace Cindervale;

/// <summary>
/// Collects the bytes of records and messages, lowest byte first. Saved games and other machines read them: the forms never change.
/// <see cref="DataReader"/> reads each of them back.
/// </summary>
public sealed partial class DataWriter(int capacity = 64)
{
    private byte[] bytes = new byte[Math.Max(1, capacity)];
    private int length;

    public int Length => length;

    /// <summary>What has been written; only good until the next call.</summary>
    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, length);

    public byte[] ToArray() => Written.ToArray();

    /// <summary>With the zeros behind, up to the room there is; only the account's file is kept so.</summary>
    public byte[] ToArrayWithSpareRoom()
    {
        bytes.AsSpan(length).Clear();
        return [.. bytes];
    }

    /// <summary>Empty again; the room is kept.</summary>
    public void Reset() => length = 0;

    /// <summary>Makes room before a large block, so that it is not copied while it grows.</summary>
    public void ResizeForUpcomingExtraBytes(int extraBytes)
    {
        int needed = checked(length + extraBytes);
        int wanted = bytes.Length;
        while (wanted < needed)
            wanted = wanted > Array.MaxLength / 2 ? Array.MaxLength : wanted * 2;
        if (wanted != bytes.Length)
            Array.Resize(ref bytes, wanted);
    }

    private Span<byte> Take(int count)
    {
        if (bytes.Length - length < count)
            ResizeForUpcomingExtraBytes(count);
        length += count;
        return bytes.AsSpan(length - count, count);
    }

    public void Put(byte value) => Take(1)[0] = value;
    public void Put(sbyte value) => Take(1)[0] = (byte)value;
    public void Put(bool value) => Take(1)[0] = value ? (byte)1 : (byte)0;
    public void Put(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Take(2), value);
    public void Put(short value) => BinaryPrimitives.WriteInt16LittleEndian(Take(2), value);
    public void Put(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Take(4), value);
    public void Put(int value) => BinaryPrimitives.WriteInt32LittleEndian(Take(4), value);
    public void Put(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(Take(8), value);
    public void Put(float value) => BinaryPrimitives.WriteSingleLittleEndian(Take(4), value);

    /// <summary>As wide as the type below the enumeration.</summary>
    public void Put<T>(T value) where T : unmanaged, Enum
    {
        switch (Unsafe.SizeOf<T>())
        {
            case 1:
                Put(Unsafe.BitCast<T, byte>(value));
                break;
            case 2:
                Put(Unsafe.BitCast<T, ushort>(value));
                break;
            case 4:
                Put(Unsafe.BitCast<T, uint>(value));
                break;
            default:
                Put(Unsafe.BitCast<T, ulong>(value));
                break;
        }
    }

    /// <summary>Whatever has been thrown out of the world is written at its end: it must be read again.</summary>
    public void Put(Vector2 value)
    {
        Put(Math.Clamp(value.X, -DataReader.FurthestPlace, DataReader.FurthestPlace));
        Put(Math.Clamp(value.Y, -DataReader.FurthestPlace, DataReader.FurthestPlace));
    }

    public void Put(Color value)
    {
        Put(value.R);
        Put(value.G);
        Put(value.B);
        Put(value.A);
    }

    /// <summary>The bytes alone: the reader must know how many there are.</summary>
    public void PutBytes(ReadOnlySpan<byte> value) => value.CopyTo(Take(value.Length));

    public void PutBytesWithLength(ReadOnlySpan<byte> value)
    {
        Put(value.Length);
        PutBytes(value);
    }

    /// <summary>The length in bytes, then UTF-8. Null becomes the empty text; what is longer than the maximum (in chars) is cut.</summary>
    public void CV2_PutString(string? value, int maxLength = int.MaxValue)
    {
        var text = value.AsSpan();
        if (text.Length > maxLength)
            text = text[..maxLength];
        int count = Encoding.UTF8.GetByteCount(text);
        Put(count);
        Encoding.UTF8.GetBytes(text, Take(count));
    }
}
