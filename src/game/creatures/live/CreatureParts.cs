#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// Companions of a live creature whose work belongs to others.

/// <summary>Keeps traps from hurting a creature again at once.</summary>
public sealed partial class TrapDamageNullifier : CinderBehaviour
{
    public Creature creature = null!;

    public bool DamageIsAllowedFromTrap(Trap trap) => true;
    public void NullifyTrapDamage(Trap trap) => Unfinished.Note("a trap does not hurt again at once");
    public void NullifyAllTrapDamageForPostRevival() => Unfinished.Note("who stands up again is safe from traps for a moment");
}

/// <summary>Plays back what somebody once pressed.</summary>
public sealed partial class InputActionRecordPlayer : CinderBehaviour;
