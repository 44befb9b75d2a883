/*
 * Identifies the rules of a run; Ruleset.Get answers an unknown ID with the newest.
 */
namespace Cindervale;

public enum RulesetID : ushort
{
    Null = 0,
    Version_0_2 = 1,
    Version_0_3 = 2,
    Version_0_3_1 = 3,
    Version_0_3_6 = 4,
}
