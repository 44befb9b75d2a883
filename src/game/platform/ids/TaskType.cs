/*
 * Sorts tasks by what advances them, such as unlocking, reaching a room, killing, reviving or
 * blocking.
 */
namespace Cindervale;

public enum TaskType : byte
{
    Null = 0,
    UnlockWeapon = 1,
    UnlockCharacter = 2,
    ReachRoom = 3,
    Suicide = 4,
    GameOver = 5,
    GenericKill = 6,
    AcquireLoot_Weapon = 7,
    AcquireLoot_Shield = 8,
    OneOff = 9,
    ReviveTeammate = 10,
    BeRevivedByTeammate = 11,
    BlockIncomingDamage = 12,
}
