/*
 * Records which small shapes still circle a projectile, and carries that through a tagged byte
 * stream. AddBytesToWriter and NewFromReader must agree on tags, types and order within each
 * entry.
 */
namespace Cindervale;

/// <summary>Small things that circle a projectile and take hits for it.</summary>
/// <param name="fakeProjectiles">One for each slot; true while it is still there. At most 255.</param>
public readonly record struct ProjectileShieldStruct(FakeProjectileID fakeProjectileID, bool[] fakeProjectiles)
{
    private const byte HeaderByte_FakeProjectileID = 1;
    private const byte HeaderByte_FakeProjectiles = 2;

    /// <summary>
    /// Indexed by the count itself, 0 to 255. Shields of equal count share one array, so whoever
    /// clears a slot must do it in a copy.
    /// </summary>
    private static readonly bool[]?[] untouched = new bool[byte.MaxValue + 1][]; // by their number; nobody changes them

    public ProjectileShieldStruct(FakeProjectileID fakeProjectileID, byte total)
        : this(fakeProjectileID, untouched[total] ??= [.. Enumerable.Repeat(true, total)]) { }

    /// <summary>
    /// With three slots and the middle one gone it writes tag 1, the ID, tag 2, the count 3, true,
    /// false, true, and the stop byte.
    /// </summary>
    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_FakeProjectileID);
        writer.Put((ushort)fakeProjectileID);
        writer.Put(HeaderByte_FakeProjectiles);
        writer.Put((byte)fakeProjectiles.Length);
        foreach (bool isThere in fakeProjectiles)
            writer.Put(isThere);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static ProjectileShieldStruct NewFromReader(DataReader reader)
    {
        // What has no tag in the data stays as set here: a Null ID and no slots.
        var shield = new ProjectileShieldStruct(FakeProjectileID.Null, []);
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_FakeProjectileID:
                    shield = shield with { fakeProjectileID = (FakeProjectileID)reader.GetUShort() };
                    break;
                case HeaderByte_FakeProjectiles:
                    // The array is new for each read, so it is not shared with the untouched ones.
                    bool[] fakeProjectiles = new bool[reader.CheckCount(reader.GetByte())];
                    for (int i = 0; i < fakeProjectiles.Length; i++)
                        fakeProjectiles[i] = reader.GetBool();
                    shield = shield with { fakeProjectiles = fakeProjectiles };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return shield;
    }
}
