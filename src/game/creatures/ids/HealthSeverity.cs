/*
 * Grades of low health that rise with the number, from zero for harmless.
 */
namespace Cindervale;

public enum HealthSeverity : byte
{
    NotSevere = 0,
    Low = 1,
    Critical = 2,
}
