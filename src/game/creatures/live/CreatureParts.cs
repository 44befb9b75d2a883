#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

// Companions of a live creature whose work belongs to others.

/// <summary>Heals a creature beat by beat.</summary>
public sealed partial class HealthRegenTicker : CinderBehaviour
{
    public Creature creature = null!;
}

/// <summary>Keeps traps from hurting a creature again at once.</summary>
public sealed partial class TrapDamageNullifier : CinderBehaviour
{
    public Creature creature = null!;

    public bool DamageIsAllowedFromTrap(Trap trap) => true;
    public void NullifyAllTrapDamageForPostRevival() => Unfinished.Note("who stands up again is safe from traps for a moment");
}

/// <summary>Plays back what somebody once pressed.</summary>
public sealed partial class InputActionRecordPlayer : CinderBehaviour;

/// <summary>The wheel from which a player picks a weapon.</summary>
public sealed partial class WeaponWheel2 : CinderBehaviour
{
    public Creature creature = null!;

    public bool IsShowing => Object.Active;
}

/// <summary>Lets the party help somebody up.</summary>
public sealed partial class CreatureReviveTrigger : CinderBehaviour
{
    public void OnInstantiatedForCreature(Creature creature) => Unfinished.Note("friends help each other up");
    public void OnCreatureFellOver() { }
    public void OnCreatureStoodUp() { }
}
