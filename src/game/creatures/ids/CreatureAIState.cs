/*
 * Names what a creature's AI is doing, in numbers with gaps between groups.
 */
namespace Cindervale;

public enum CreatureAIState : byte
{
    Null = 0,
    Patrolling = 1,
    PauseBeforeTurning = 2,
    TurningAround = 3,
    PauseAfterTurning = 4,
    Exclaiming = 5,
    Pursuing = 6,
    HoldingMeleeWeaponDown = 8,
    WaitingToAttackAgain = 9,
    NavigatingToParentCreature = 20,
    NavigatingToSpecificPoint = 21,
    FINISHED_ReachedSpecificPoint = 22,
    FacingClosestFriendlyCreature = 30,
    Flying_LookingForTarget = 40,
    /// <summary>
    /// ZavivuOnlineFlyer keeps a flyer moving in this state where the device does not control it.
    /// </summary>
    Flying_FlyingTowardsTarget = 41,
}
