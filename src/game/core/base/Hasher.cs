using System.Security.Cryptography;

namespace Cindervale;

public static class Hasher
{
    /// <summary>SHA-256 of the text in UTF-8.</summary>
    public static byte[] GetHash(string inputString) => SHA256.HashData(Encoding.UTF8.GetBytes(inputString));
}
