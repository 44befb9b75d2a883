namespace Cindervale;

/// <summary>The orb that an elite leaves behind.</summary>
public sealed class EliteOrbStruct() : GibStruct(GibID.EliteOrb_AttackPower)
{
    private static readonly RecordFields<EliteOrbStruct> fields = new() { { 1, static it => ref it.orbRank, Written.Always } };

    public byte orbRank;

    private protected override IRecordFields OwnFields => fields;
}
