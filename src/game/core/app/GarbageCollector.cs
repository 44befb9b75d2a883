namespace Cindervale;

/// <summary>Takes the time to clean up when no player can notice it.</summary>
public static class GarbageCollector
{
    public static void CollectGarbage() => GC.Collect();
}
