/*
 * Names an exception to a creature's usual behaviour; Null means none.
 */
namespace Cindervale;

public enum CreatureAIOverride : byte
{
    Null = 0,
    StayStillUntilEnemyIsSeen = 1,
}
