using System.Threading;

namespace Cindervale.Tests;

internal static class Garbage
{
    /// <summary>
    /// Bytes that an action allocates each time: the least of several goes. The compiler optimises beside us, late if the machine is busy, and what it hasn't
    /// come to yet may allocate once more. Real garbage comes in every go.
    /// </summary>
    public static long Of(Callback action, long allowed = 0)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 5 && least > allowed; i++)
        {
            if (i > 0)
                Thread.Sleep(100); // leaves the compiler some time
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
