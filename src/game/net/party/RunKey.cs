using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Cindervale;

/// <summary>
/// By this a server knows who somebody is, from whatever network he comes: a secret that his game makes for each online run and shows to the server of that run
/// alone. The server keeps only its trace, which tells the key when it comes again, but lets nobody in.
/// </summary>
public static class RunKey
{
    /// <summary>In bytes, of a key and of its trace.</summary>
    public const int Length = 32;

    public static byte[] New() => RandomNumberGenerator.GetBytes(Length);

    public static byte[] TraceOf(ReadOnlySpan<byte> key) => SHA256.HashData(key);

    /// <summary>The beginning of the trace: enough to ask which of many runs a server keeps, and short enough for all of them in one breath.</summary>
    public static ulong HintOf(ReadOnlySpan<byte> trace) => BinaryPrimitives.ReadUInt64LittleEndian(trace);

    public static bool AreSame(ReadOnlySpan<byte> trace, ReadOnlySpan<byte> other) =>
        trace.Length == Length && CryptographicOperations.FixedTimeEquals(trace, other);
}
