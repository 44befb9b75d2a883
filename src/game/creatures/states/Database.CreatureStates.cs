/*
 * Builds the templates of the creature states and finds them by id. Rebuild_CreatureStates walks
 * the table from CreatureStateTemplates, gives each template its id, disables it, hangs it under
 * an inactive container and registers it in dict_creatureStates. It has to run before the
 * properties or GetCreatureStateByID can find anything, since they read that map. The flags in the
 * table say what a state permits or forces, and Free sets the permissions in one go for states
 * that hold nobody back.
 */
using static Cindervale.CreatureStateID;

namespace Cindervale;

public partial class Database
{
    /// <summary>One template for each state; creatures get copies.</summary>
    public readonly OrderedMap<CreatureStateID, CreatureState> dict_creatureStates = new();

    /// <summary>
    /// These properties index the map directly and expect their id to be registered. For an id that
    /// may be missing use GetCreatureStateByID, which answers null.
    /// </summary>
    public CreatureState creatureState_default => dict_creatureStates[Default];
    public CreatureState creatureState_flinching => dict_creatureStates[Flinching];
    public CreatureState creatureState_stunned => dict_creatureStates[Stunned];
    public CreatureState creatureState_castLightning => dict_creatureStates[UsingAbility_CastLightning];
    public CreatureState creatureState_leapingTowardsTarget => dict_creatureStates[LeapingTowardsTarget];
    public CreatureState creatureState_forceMovementWest => dict_creatureStates[ForceMovementWest];
    public CreatureState creatureState_forceMovementEast => dict_creatureStates[ForceMovementEast];
    public CreatureState creatureState_drinkingPotion => dict_creatureStates[DrinkingPotion];
    public CreatureState creatureState_usingStaff => dict_creatureStates[UsingStaff];
    public CreatureState creatureState_revivingCreature => dict_creatureStates[RevivingCreature];
    public CreatureState creatureState_usingWaypoint => dict_creatureStates[UsingWaypoint];
    public CreatureState creatureState_doingBloatSequence => dict_creatureStates[DoingBloatSequence];
    public CreatureState creatureState_deathCountdown => dict_creatureStates[DeathCountdown];
    public CreatureState creatureState_usingWeaponWheel => dict_creatureStates[UsingWeaponWheel];
    public CreatureState creatureState_inspectingTreasureChest => dict_creatureStates[InspectingTreasureChest];

    private void Rebuild_CreatureStates()
    {
        // Hangs below the database's own object if it has one, and has no parent otherwise. It is
        // inactive because the templates are there to be copied, not to act.
        var container = new SceneObject("CreatureStates", HasObject ? Object : null, active: false);
        foreach (var (id, template) in CreatureStateTemplates())
        {
            // The id comes from the table and not from the class, because Default,
            // UsingAbility_CastLightning and UsingStaff are all plain CreatureState objects and
            // could not be told apart by type.
            template.id = id;
            template.Enabled = false;
            new SceneObject(id.ToString(), container).Add(template);
            dict_creatureStates.Register(id, template);
        }
    }

    public CreatureState? GetCreatureStateByID(CreatureStateID id) => dict_creatureStates.TryGetValue(id, out var state) ? state : null;

    // What a state does not allow, the creature cannot do while the state is the last one that befell it. Only items ask all states.
    private static (CreatureStateID, CreatureState)[] CreatureStateTemplates() =>
    [
        (Default, Free(new CreatureState())),
        (Flinching, new CreatureState_Flinching { canRetractItem = true }),
        (Stunned, new CreatureState_Stunned { incapacitatesCreature = true }),
        (UsingAbility_CastLightning, new CreatureState { canRetractItem = true }),
        (LeapingTowardsTarget, new CreatureState_EndsWithTimer { canStillUseScythe = true, canRetractItem = true }),
        (ForceMovementWest, new CreatureState_EndsWithTimer { forceMovement = true, forceMovementDirection = Direction.West }),
        (ForceMovementEast, new CreatureState_EndsWithTimer { forceMovement = true, forceMovementDirection = Direction.East }),
        (DrinkingPotion, new CreatureState_DrinkingPotion { canMove = true, canJump = true, canUseShield = true, canRetractItem = true, isUnique = true }),
        (UsingStaff, new CreatureState { canMove = true, canJump = true, canStillUseStaff = true, canRetractItem = true }),
        (RevivingCreature, new CreatureState_RevivingCreature { canRetractItem = true }),
        (UsingWaypoint, new CreatureState_UsingWaypoint { isKinematic = true, isUnique = true }),
        (DoingBloatSequence, new CreatureState_DoingBloatSequence { isUnique = true }),
        (DeathCountdown, new CreatureState_DeathCountdown { isUnique = true }),
        (UsingWeaponWheel, new CreatureState_UsingWeaponWheel { allowWeaponWheelNavigation = true, canRetractItem = true, isUnique = true }),
        (InspectingTreasureChest, Free(new CreatureState_InspectingTreasureChest())),
    ];

    /// <summary>
    /// Changes the instance it is given and returns that same one, so the call can stand inside the
    /// table. Flags such as isUnique, isKinematic and forceMovement are left as they were.
    /// </summary>
    private static CreatureState Free(CreatureState state)
    {
        // A new permission has to be added here too, or Default and InspectingTreasureChest will
        // not grant it unless it starts out true.
        state.canMove = state.canJump = state.canUseShield = state.canUseItem = state.canRetractItem = state.canStillUseScythe = state.canStillUseStaff = true;
        state.allowWeaponWheelNavigation = true;
        return state;
    }
}
