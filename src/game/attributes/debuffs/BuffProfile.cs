namespace Cindervale;

/// <summary>How a debuff is shown above the creature that has it.</summary>
/// <param name="icon">The name of its picture.</param>
public sealed class BuffProfile(DebuffID debuffID = DebuffID.Null, string icon = "") : CinderClass
{
    public DebuffID debuffID { get; } = debuffID;
    public BuffGoodness goodness { get; init; }
    public Color labelBackgroundColor { get; init; }
    public Color labelInnerArcFadeColor { get; init; }
    public float labelIconRotationSpeed { get; init; } // degrees per second
    public Picture LabelSprite => Pictures.Get("icon/" + icon);
}

public partial class Database
{
    /// <summary>Debuffs are made from these; creatures never have these themselves.</summary>
    public readonly OrderedMap<DebuffID, Debuff> debuffs = new();

    public readonly OrderedMap<DebuffID, BuffProfile> debuffProfiles = new();

    partial void Rebuild_Debuffs()
    {
        foreach (var debuff in Debuff.All)
            debuffs.Register(debuff.DebuffID, debuff);
    }

    partial void Rebuild_DebuffProfiles()
    {
        foreach (var debuff in Debuff.All)
            debuffProfiles.Register(debuff.DebuffID, debuff.Profile);
    }

    public Debuff? GetDebuffByID(DebuffID id) => Debuff.Get(id);
    public BuffProfile GetBuffProfile(DebuffID id) => debuffProfiles[id];
}
