/*
 * Numbers the intermissions, with zero for none.
 */
namespace Cindervale;

public enum IntermissionID : ushort
{
    Null = 0,
    Bathtub = 1,
    CookingPot = 2,
    Guillotine = 3,
    InternetConnectionDown = 4,
}
