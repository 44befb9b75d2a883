namespace Cindervale;

/// <summary>Takes the time to clean up when no player can notice it.</summary>
public static class GarbageCollector
{
    /// <summary>Most of it happens beside the game, which goes on building the next room.</summary>
    public static void CollectGarbage() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
}
