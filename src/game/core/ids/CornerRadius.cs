/*
 * Grades corners from small to large; a default value is Null.
 */
namespace Cindervale;

public enum CornerRadius : byte
{
    Null = 0,
    Small = 1,
    Medium = 2,
    Large = 3,
}
