/*
 * Writes one profile of a hit and reads it back. The profile ID comes first and decides what
 * follows: a knockback or a debuff has its own fields and a stop byte, any other kind is the ID
 * alone. Writer and reader must agree on this for each kind, or the reader takes the bytes of the
 * next profile for its own.
 */
namespace Cindervale;

public readonly partial record struct DamageProfile
{
    private const byte HeaderByte_KnockbackProfileID = 1;
    /// <summary>
    /// Shares the number 1 with the knockback tag; the two never meet, since the profile ID has
    /// already chosen which loop reads the tags.
    /// </summary>
    private const byte HeaderByte_CustomByteA = 1;
    private const byte HeaderByte_CustomUIntA = 2;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(ProfileID);
        switch (ProfileID)
        {
            case DamageProfileID.KnockbackProfile:
                writer.PutFieldIfSet(HeaderByte_KnockbackProfileID, KnockbackProfileID);
                writer.Put(CinderClass.HeaderByte_Stop);
                break;
            case DamageProfileID.Debuff:
                // ID and duration have no tags, so they must be written in the order in which
                // ReadDebuff takes them.
                writer.Put(Debuff.debuffID);
                writer.Put(Debuff.duration);
                writer.PutFieldIfSet(HeaderByte_CustomByteA, Debuff.customByteA);
                writer.PutFieldIfSet(HeaderByte_CustomUIntA, Debuff.customUIntA);
                writer.Put(CinderClass.HeaderByte_Stop);
                break;
        }
    }

    public static DamageProfile NewFromReader(DataReader reader) => reader.GetKey<DamageProfileID>() switch
    {
        DamageProfileID.KnockbackProfile => Knockback(ReadKnockbackProfileID(reader)),
        DamageProfileID.Debuff => ReadDebuff(reader),
        var plain => new() { ProfileID = plain },
    };

    private static KnockbackProfileID ReadKnockbackProfileID(DataReader reader)
    {
        // Stays if no tag comes; the profile of Null has a force of zero.
        var knockbackProfileID = KnockbackProfileID.Null;
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_KnockbackProfileID)
                knockbackProfileID = reader.GetKnown<KnockbackProfileID>();
            else
                reader.OnUnknownTag();
        }

        return knockbackProfileID;
    }

    private static DamageProfile_Debuff ReadDebuff(DataReader reader)
    {
        var debuff = new DamageProfile_Debuff(reader.GetKnown<DebuffID>(), reader.GetFloat());
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_CustomByteA:
                    // The debuff is read-only, so each tag replaces it with a changed copy; a
                    // custom value whose tag is missing stays 0.
                    debuff = debuff with { customByteA = reader.GetByte() };
                    break;
                case HeaderByte_CustomUIntA:
                    debuff = debuff with { customUIntA = reader.GetUInt() };
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return debuff;
    }
}
