/*
 * Grades a level-up; the 0.2 enemy formulas look up the demon statue number for it and halve it.
 */
namespace Cindervale;

public enum StatIncreaseAmount : byte
{
    Null = 0,
    BelowAverage = 1,
    Average = 2,
    AboveAverage = 3,
}
