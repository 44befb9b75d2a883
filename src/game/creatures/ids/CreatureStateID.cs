/*
 * Names what a creature is doing or undergoing, one state per value.
 */
namespace Cindervale;

public enum CreatureStateID : ushort
{
    Null = 0,
    Default = 1,
    Flinching = 2,
    Stunned = 3,
    UsingAbility_CastLightning = 4,
    LeapingTowardsTarget = 5,
    /// <summary>
    /// West and east are separate states, so the state itself holds the direction.
    /// </summary>
    ForceMovementWest = 6,
    ForceMovementEast = 7,
    DrinkingPotion = 8,
    UsingStaff = 9,
    RevivingCreature = 10,
    UsingWaypoint = 11,
    DoingBloatSequence = 12,
    DeathCountdown = 13,
    UsingWeaponWheel = 14,
    InspectingTreasureChest = 15,
}
