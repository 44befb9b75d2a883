namespace Cindervale.Engine;

/// <summary>Things that wait to be used again: the last one returned is the first one taken.</summary>
public sealed class FreeList<T> where T : class
{
    private readonly List<T> free = [];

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
        return thing;
    }

    public bool Remove(T thing) => free.Remove(thing);
}
