namespace Cindervale;

// What one of the great does with a blade from afar: he winds up and strikes as the feat says, and something else begins where the blade comes down.
public partial class MeleeWeapon
{
    /// <summary>How he is seen to strike for it.</summary>
    internal virtual GreatBlow? BlowOfFeat => null;

    /// <summary>Seconds for which the blade stays where it has struck, and he at it.</summary>
    private protected virtual float FeatLasts => Swing.restTime;

    /// <summary>It comes down now, on each machine.</summary>
    private protected virtual void BeginFeat() { }
}
