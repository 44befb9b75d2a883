/*
 * Tells revival from other healing; StandUp passes CreatureRevival, and zero is Default.
 */
namespace Cindervale;

public enum HealingType : byte
{
    Default = 0,
    CreatureRevival = 1,
}
