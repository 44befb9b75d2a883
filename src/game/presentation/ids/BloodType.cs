/*
 * Tells two kinds of blood apart, with Red as the zero default.
 */
namespace Cindervale;

public enum BloodType : byte
{
    Red = 0,
    Mechanical = 1,
}
