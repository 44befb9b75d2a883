namespace Cindervale.Engine;

/// <summary>Things that wait to be used again: the last one returned is the first one taken.</summary>
public sealed class FreeList<T> where T : class
{
    private const int ShareOfSpares = 4;

    private readonly List<T> free = [];
    private int spares; // the fewest that have waited since the last count

    public int Count => free.Count;

    public IReadOnlyList<T> Waiting => free;

    /// <summary>Takes nothing in twice.</summary>
    public void Return(T thing)
    {
        if (!free.Contains(thing))
            free.Add(thing);
    }

    public T? Take()
    {
        if (free.Count == 0)
            return null;
        var thing = free[^1];
        free.RemoveAt(free.Count - 1);
        spares = Math.Min(spares, free.Count);
        return thing;
    }

    public bool Remove(T thing)
    {
        bool wasFree = free.Remove(thing);
        spares = Math.Min(spares, free.Count);
        return wasFree;
    }

    /// <summary>
    /// Ends a quarter of those that nobody has needed since the last call: a crowd that came once is no reason to keep so many for ever, and those who come next may
    /// be as many.
    /// </summary>
    public void EndSpares(Action<T> end)
    {
        for (int left = spares / ShareOfSpares; left > 0; left--)
        {
            end(free[^1]);
            free.RemoveAt(free.Count - 1);
        }

        spares = free.Count;
    }
}
