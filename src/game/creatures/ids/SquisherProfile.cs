/*
 * Picks a squishing profile; unlisted cases have Default, which is also zero.
 */
namespace Cindervale;

public enum SquisherProfile : byte
{
    Default = 0,
    RegularCreature = 1,
    Hydra = 2,
    Kitten = 3,
}
