using System.Threading;

namespace Cindervale;

/// <summary>
/// Numbers for what screens show: whatever changes takes the next one, and who shows it compares. No two things ever have the same, so it is also noticed when
/// one takes the place of the other.
/// </summary>
public static class Versions
{
    private static int last;

    public static int Next() => Interlocked.Increment(ref last);
}
