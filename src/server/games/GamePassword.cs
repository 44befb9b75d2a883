using System.Security.Cryptography;

namespace Cindervale.Server;

/// <summary>What strangers would have to know to join a run. Nobody can read it here: enough is kept to recognise it, also after years on the disk.</summary>
internal sealed class GamePassword
{
    private const int SaltLength = 16, HashLength = 32; // bytes
    private const int Rounds = 10_000; // some milliseconds for whoever knocks, too long for whoever tries them all

    private readonly byte[] salt, hash;

    private GamePassword(byte[] salt, byte[] hash) => (this.salt, this.hash) = (salt, hash);

    /// <summary>Empty for a run that is open to everybody.</summary>
    public static GamePassword Of(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltLength);
        return new GamePassword(salt, password.Length == 0 ? [] : Hash(password, salt));
    }

    public bool IsSet => hash.Length > 0;

    public bool IsSameAs(string password) => !IsSet || CryptographicOperations.FixedTimeEquals(hash, Hash(password, salt));

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, HashLength);

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(IsSet);
        if (!IsSet)
            return;
        writer.PutBytes(salt);
        writer.PutBytes(hash);
    }

    public static GamePassword NewFromReader(DataReader reader) =>
        reader.GetBool() ? new GamePassword(reader.GetBytes(SaltLength), reader.GetBytes(HashLength)) : Of("");
}
