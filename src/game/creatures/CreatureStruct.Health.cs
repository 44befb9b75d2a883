#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

public partial class CreatureStruct
{
    /// <param name="attacker">Null for traps and poison.</param>
    /// <param name="fromPosition">Where the damage comes from.</param>
    /// <param name="damageBlob">The hit.</param>
    /// <param name="trap">Null if no trap dealt it.</param>
    /// <param name="lastHitInfo">What is remembered of it.</param>
    /// <returns>Whether any damage was received.</returns>
    public bool ReceiveDamage(Creature? attacker, Vector2 fromPosition, in DamageBlob damageBlob, Trap? trap, LastHitInfo lastHitInfo)
    {
        Unfinished.Note("creatures that can be hurt");
        return false;
    }

    public void ReceiveHealing(uint amount, bool showFloatingText, bool tellServer) => Unfinished.Note("creatures that can be healed");
}
