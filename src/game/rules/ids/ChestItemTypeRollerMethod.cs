/*
 * Chooses how chests roll their item type; the 0.2 rules take Vanilla.
 */
namespace Cindervale;

public enum ChestItemTypeRollerMethod : byte
{
    Null = 0,
    Vanilla = 1,
    DispersedPerPlayer = 2,
}
