/*
 * Kinds of enemy, numbered 1 to 13 without gaps in a ushort; zero means no kind.
 */
namespace Cindervale;

public enum EnemyType : ushort
{
    Null = 0,
    CrescentWarrior = 1,
    Mage = 2,
    Conductor = 3,
    Bushido = 4,
    Archer = 5,
    Bandit = 6,
    FlailKnight = 7,
    Leaper = 8,
    Zavivu = 9,
    Grenadier = 10,
    ElementalLord = 11,
    Outlander = 12,
    Bloat = 13,
}
