/*
 * Counts months from 1 as DateTime.Month does, so numbers convert directly; zero is no month.
 */
namespace Cindervale;

public enum Month : byte
{
    Null = 0,
    January = 1,
    February = 2,
    March = 3,
    April = 4,
    May = 5,
    June = 6,
    July = 7,
    August = 8,
    September = 9,
    October = 10,
    November = 11,
    December = 12,
}
