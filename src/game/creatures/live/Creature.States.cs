/*
 * Keeps the stack of states and answers questions about it by searching it. Leaving the stack is
 * the business of the states: RemoveCreatureState and ReturnAllCreatureStatesToPools call
 * ReturnCreatureStateToPool until none is left to find. OnStateStackChanged then brings the
 * rigidbody into line with the last state, and must run after a change for that to hold.
 */
namespace Cindervale;

// What it is doing: a stack of states, of which the last one counts.
public sealed partial class Creature
{
    /// <summary>The last one is what it does now.</summary>
    [Own] public readonly List<CreatureState> stateStack = [];

    /// <summary>Only states write here; several stuns are one to the eye.</summary>
    [Own] public readonly List<CreatureStateID> creatureStateIDs = [];

    /// <summary>
    /// A single entry makes the creature incapacitated, whatever lies last on stateStack.
    /// </summary>
    [Own] public readonly List<CreatureState> incapacitatedStateStack = [];

    public CreatureState? CurrentState => stateStack.Count > 0 ? stateStack[^1] : null;
    public int StateStackCount => stateStack.Count;
    public bool IsIncapacitated => incapacitatedStateStack.Count > 0;
    public bool IsFlinching => StateStackContains(CreatureStateID.Flinching);
    public bool IsDrinkingPotion => StateStackContains(CreatureStateID.DrinkingPotion);
    public bool IsInspectingTreasureChest => StateStackContains(CreatureStateID.InspectingTreasureChest);
    public CreatureState_UsingWaypoint? GetCreatureState_UsingWaypoint => FindState<CreatureState_UsingWaypoint>();
    public CreatureState_DrinkingPotion? GetCreatureState_DrinkingPotion => FindState<CreatureState_DrinkingPotion>();

    public bool IsAffectedByStunDebuff
    {
        get
        {
            // Other kinds of incapacity lie in this list too, so the id decides, not the count.
            foreach (var state in incapacitatedStateStack)
            {
                if (state.id == CreatureStateID.Stunned)
                    return true;
            }

            return false;
        }
    }

    /// <summary>All states must allow it.</summary>
    public bool CanUseItems
    {
        get
        {
            // A state deep in the stack forbids it as surely as the last one; an empty stack
            // allows it.
            foreach (var state in stateStack)
            {
                if (!state.canUseItem)
                    return false;
            }

            return true;
        }
    }

    /// <summary>
    /// False without a player here, so for enemies and for heroes led from another machine.
    /// </summary>
    public bool CanUseInteractables => !ShieldIsRaised && CanUseItems && player.Exists() && game.GameState is { allowPlayerCreatureInput: true };

    public bool StateStackContains(CreatureStateID id) => FindState(id) != null;

    public void RemoveCreatureState(CreatureStateID id)
    {
        // The same id may lie there several times. The loop ends because a returned state leaves
        // the stack.
        while (FindState(id) is { } state)
            state.ReturnCreatureStateToPool();
    }

    /// <summary>Tells nobody; only for a creature that is just being made.</summary>
    public void ClearStateStack() => stateStack.Clear();

    public void ReturnAllCreatureStatesToPools()
    {
        // Entries that no longer exist are dropped first, so that the loop below returns living
        // ones alone.
        stateStack.RemoveAll(static state => !state.Exists());
        // From the last to the first, by index: the list shrinks with each return, which a foreach
        // would not bear.
        while (stateStack.Count > 0)
            stateStack[^1].ReturnCreatureStateToPool();
    }

    internal void OnStateStackChanged()
    {
        // NPCs stay kinematic, as InstantiateCreature made them.
        if (!body.Exists() || IsNPC)
            return;
        var rigidbody = body.thisRigidbody;
        bool isKinematic = CurrentState is { isKinematic: true };
        // Nothing is touched if the kind fits already, so a dynamic body keeps its speed.
        if (isKinematic == (rigidbody.Kind == BodyKind.Kinematic))
            return;
        rigidbody.Kind = isKinematic ? BodyKind.Kinematic : BodyKind.Dynamic;
        // What it had of speed must not carry it on while a state holds it.
        if (isKinematic)
            rigidbody.Velocity = Vector2.Zero;
    }

    /// <summary>
    /// Searches from the bottom, so of several with one id the oldest is found.
    /// </summary>
    private CreatureState? FindState(CreatureStateID id)
    {
        foreach (var state in stateStack)
        {
            if (state.id == id)
                return state;
        }

        return null;
    }

    /// <summary>
    /// Goes by type, not by id, and so finds derived states too.
    /// </summary>
    private T? FindState<T>() where T : CreatureState
    {
        foreach (var state in stateStack)
        {
            if (state is T found)
                return found;
        }

        return null;
    }
}
