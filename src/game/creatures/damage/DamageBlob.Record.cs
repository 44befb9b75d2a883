/*
 * Writes a hit to a stream of bytes and builds it again on the other side. The amount comes first,
 * then tagged fields, then a stop byte. The reader imports each profile anew, so crit,
 * deathstrike, knockback and debuff come from the profiles and are not sent by themselves.
 */
namespace Cindervale;

/// <summary>Only amount and profiles travel; everything else follows from them or counts on the machine of the attacker alone.</summary>
public partial struct DamageBlob
{
    private const byte HeaderByte_DamageProfiles = 1;
    private const byte HeaderByte_ExtraDamageAgainstElites = 2;

    public readonly void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(amount);
        // A hit without profiles writes neither tag nor count; the reader then keeps its total of
        // zero.
        if (totalProfiles > 0)
        {
            writer.Put(HeaderByte_DamageProfiles);
            writer.Put(totalProfiles);
            for (int i = 0; i < totalProfiles; i++)
                profiles[i].AddBytesToWriter(writer);
        }

        writer.PutFieldIfSet(HeaderByte_ExtraDamageAgainstElites, extraDamageAgainstElites);
        writer.Put(CinderClass.HeaderByte_Stop);
    }

    public static DamageBlob NewFromReader(DataReader reader)
    {
        var blob = new DamageBlob(reader.GetUInt());
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_DamageProfiles:
                    // The count is read once, before the first profile. Importing them in the
                    // order written lets the same debuff win, as the last one replaces those
                    // before it.
                    for (int left = reader.CheckCount(reader.GetByte()); left > 0; left--)
                        blob.ImportDamageProfile(DamageProfile.NewFromReader(reader));
                    break;
                case HeaderByte_ExtraDamageAgainstElites:
                    blob.extraDamageAgainstElites = reader.GetUShort();
                    break;
                default:
                    reader.OnUnknownTag($"ERROR: DamageBlob does not have a header byte for {tag}");
                    break;
            }
        }

        return blob;
    }
}
