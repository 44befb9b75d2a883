/*
 * Tells a revival's start from its early stop; zero means Starting.
 */
namespace Cindervale;

public enum CreatureReviveAction : byte
{
    Starting = 0,
    StoppingPrematurely = 1,
}
