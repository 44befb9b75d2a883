namespace Cindervale;

/// <summary>A good or bad state that sits on a creature for a time or until it is taken away.</summary>
public partial class Debuff(DebuffID debuffID) : Alterant
{
    public readonly DebuffID DebuffID = debuffID;

    /// <summary>Without a duration the debuff stays until someone removes it.</summary>
    public readonly Timer timer = new();

    /// <summary>A fresh debuff of that kind.</summary>
    public static Debuff New(DebuffID debuffID) => debuffID switch
    {
        DebuffID.Poisoned => new Debuff_Poisoned(),
        _ => new Debuff(debuffID),
    };
}
