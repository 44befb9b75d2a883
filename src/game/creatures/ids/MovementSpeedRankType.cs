/*
 * Speed ranks that rise with the number from 1; zero is no rank.
 */
namespace Cindervale;

public enum MovementSpeedRankType : byte
{
    Null = 0,
    VerySlow = 1,
    Slow = 2,
    Average = 3,
    Fast = 4,
    VeryFast = 5,
}
