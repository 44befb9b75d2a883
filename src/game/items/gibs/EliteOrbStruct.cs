namespace Cindervale;

/// <summary>The orb that an elite leaves behind.</summary>
public sealed class EliteOrbStruct() : GibStruct(GibID.EliteOrb_AttackPower)
{
    private const byte HeaderByte_OrbRank = 1;

    public byte orbRank;

    protected override bool UsesCustomExtendedData => true;

    protected override void _AddBytesToWriter(DataWriter writer)
    {
        writer.Put(HeaderByte_OrbRank);
        writer.Put(orbRank);
        writer.Put(HeaderByte_Stop);
    }

    protected override void _ImportExtraDataFromReader(DataReader reader)
    {
        while (reader.GetTag(out byte tag))
        {
            if (tag == HeaderByte_OrbRank)
                orbRank = reader.GetByte();
            else
                reader.OnUnknownTag();
        }
    }
}
