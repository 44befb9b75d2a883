/*
 * Wraps an OrderedMap whose keys are the items and whose values are a true that nobody reads, so
 * order, holes and changes during a walk follow the rules of the map.
 */
using System.Collections;

namespace Cindervale.Engine;

/// <summary>A set that keeps the order of insertion, with the promises of <see cref="OrderedMap{TKey,TValue}"/>.</summary>
public sealed class OrderedSet<T> : IEnumerable<T> where T : notnull
{
    private readonly OrderedMap<T, bool> map = new();

    public int Count => map.Count;
    public void EnsureCapacity(int count) => map.EnsureCapacity(count);
    /// <summary>
    /// False for an item already in the set, which keeps its place.
    /// </summary>
    public bool Add(T item) => map.TryAdd(item, true);
    public bool Remove(T item) => map.Remove(item);
    public bool Contains(T item) => map.ContainsKey(item);
    public void Clear() => map.Clear();
    public T At(int index) => map.At(index).Key;

    public OrderedMap<T, bool>.KeyWalker GetEnumerator() => new(map);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
