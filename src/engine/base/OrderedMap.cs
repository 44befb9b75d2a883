/*
 * Keeps entries in one array in order of arrival, while a PlaceIndex leads from a key's hash to
 * its place there. Find joins the two, and lookups, additions and removals by key start from it. A
 * removal leaves a hole that Advance steps over, so places stay fixed under a running walk.
 * Walkers count themselves in walks until Dispose, and CloseHoles, which moves entries and
 * rebuilds the index, runs only while that count is zero.
 */
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Cindervale.Engine;

/// <summary>
/// A dictionary that is always walked in the order in which its keys were added, also after removals; entries may be added and removed during
/// a walk. Seeded draws pick by that order, so it is part of what a seed means.
/// </summary>
public sealed class OrderedMap<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    private PlaceIndex places = new();
    private Entry[] entries = [];
    private int used; // entries up to here, holes included
    private int walks; // holes are only closed while nobody walks

    private struct Entry
    {
        public TKey Key;
        public TValue Value;
        /// <summary>
        /// Tells a hole from an entry whose key and value happen to be default, such as 0 and
        /// false; default(Entry) is a hole.
        /// </summary>
        public bool IsThere;
    }

    public int Count => places.Count;

    public TValue this[TKey key]
    {
        get => Find(key) is >= 0 and var place ? entries[place].Value : throw new KeyNotFoundException($"There is no entry '{key}'.");
        set
        {
            // A known key keeps its place in the order; only a new one goes to the end.
            if (Find(key) is >= 0 and var place)
                entries[place].Value = value;
            else
                Add(key, value);
        }
    }

    public void Add(TKey key, TValue value)
    {
        if (!TryAdd(key, value))
            throw new ArgumentException($"There is already an entry '{key}'.");
    }

    public bool TryAdd(TKey key, TValue value)
    {
        if (Find(key) >= 0)
            return false;
        if (used == entries.Length)
        {
            // With 8 used of 8, 3 remaining entries are packed together and 5 places come free;
            // with 4 of them (4 < 4 fails), or during a walk, the array doubles to 16.
            if (walks == 0 && places.Count < used / 2) // whatever was removed during walks left holes
                CloseHoles();
            else
                Enlarge(Math.Max(4, used * 2));
        }

        places.Add(used, HashOf(key));
        entries[used++] = new Entry { Key = key, Value = value, IsThere = true };
        return true;
    }

    /// <summary>Makes room before many entries come at once.</summary>
    public void EnsureCapacity(int count)
    {
        places.Resize(count);
        if (entries.Length < count)
            Enlarge(count);
    }

    // Array.Resize and what it calls would be compiled anew for each kind of map.
    private void Enlarge(int length)
    {
        var larger = new Entry[length];
        Array.Copy(entries, larger, used);
        entries = larger;
    }

    // Numbers and IDs are their own hash, which spares each of them a comparer.
    private static bool IsWholeInHash => (typeof(TKey).IsEnum || typeof(TKey).IsPrimitive) && Unsafe.SizeOf<TKey>() <= sizeof(int);

    /// <summary>
    /// Reads the key's own bits without boxing it, zero-extended for the small ones: a short of -1
    /// gives 65535.
    /// </summary>
    private static int HashOf(TKey key) => !IsWholeInHash ? key.GetHashCode() : Unsafe.SizeOf<TKey>() switch
    {
        1 => Unsafe.As<TKey, byte>(ref key),
        2 => Unsafe.As<TKey, ushort>(ref key),
        _ => Unsafe.As<TKey, int>(ref key),
    };

    private int Find(TKey key)
    {
        int place = places.First(HashOf(key));
        // For keys that are whole in their hash, a matching hash already settles it; others may
        // collide, so the chain is followed until Equals agrees.
        if (!IsWholeInHash)
        {
            while (place >= 0 && !EqualityComparer<TKey>.Default.Equals(entries[place].Key, key))
                place = places.Next(place);
        }

        return place;
    }

    public bool ContainsKey(TKey key) => Find(key) >= 0;

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        int place = Find(key);
        value = place >= 0 ? entries[place].Value : default;
        return place >= 0;
    }

    public TValue? GetValueOrDefault(TKey key) => TryGetValue(key, out var value) ? value : default;

    public bool Remove(TKey key)
    {
        int place = Find(key);
        if (place < 0)
            return false;
        places.Remove(place);
        entries[place] = default;
        // The last place can be given back even during a walk, since no other entry moves. In the
        // middle, 40 used with 19 left are closed up (19 < 20), while 32 or fewer wait for TryAdd
        // to need room.
        if (place == used - 1)
            used--;
        else if (walks == 0 && used > 32 && places.Count < used / 2)
            CloseHoles();
        return true;
    }

    public void Clear()
    {
        places.Clear();
        Array.Clear(entries, 0, used);
        used = 0;
    }

    /// <summary>
    /// Needs walks to be zero, as a walker's place would point at another entry afterwards. A,
    /// hole, C becomes A, C with used 2; kept never passes i, so no unread entry is overwritten.
    /// </summary>
    private void CloseHoles()
    {
        int kept = 0;
        places.Clear();
        for (int i = 0; i < used; i++)
        {
            if (entries[i].IsThere)
            {
                places.Add(kept, HashOf(entries[i].Key));
                entries[kept++] = entries[i];
            }
        }

        Array.Clear(entries, kept, used - kept);
        used = kept;
    }

    private bool Advance(ref int place)
    {
        // The limit is read anew at each step, so entries appended beyond the current place are
        // still reached.
        while (++place < used)
        {
            if (entries[place].IsThere)
                return true;
        }

        return false;
    }

    /// <summary>The entry at a place in the order, for draws by index.</summary>
    public KeyValuePair<TKey, TValue> At(int index)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(index);
        // Without holes, index and place are the same; otherwise the entries present are counted
        // from the front. In A, hole, C, index 1 drops to 0 at A, skips the hole and meets C.
        if (places.Count == used)
            return index < used ? new(entries[index].Key, entries[index].Value) : throw new ArgumentOutOfRangeException(nameof(index));
        for (int i = 0; i < used; i++)
        {
            if (entries[i].IsThere && index-- == 0)
                return new(entries[i].Key, entries[i].Value);
        }

        throw new ArgumentOutOfRangeException(nameof(index));
    }

    /// <summary>
    /// Walks through the interface, which boxes the walker, unlike Values.
    /// </summary>
    public IEnumerable<TKey> Keys => this.Select(static pair => pair.Key);

    /// <summary>The values in order, without garbage.</summary>
    public ValueWalk Values => new(this);

    public Walker GetEnumerator() => new(this);
    IEnumerator<KeyValuePair<TKey, TValue>> IEnumerable<KeyValuePair<TKey, TValue>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public readonly struct ValueWalk(OrderedMap<TKey, TValue> map) : IEnumerable<TValue>
    {
        public int Count => map.Count;
        public ValueWalker GetEnumerator() => new(map);
        IEnumerator<TValue> IEnumerable<TValue>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>Without the detour over pairs, which would be compiled anew for each of the many kinds of maps.</summary>
    public struct ValueWalker : IEnumerator<TValue>
    {
        private readonly OrderedMap<TKey, TValue> map;
        private int at = -1;

        internal ValueWalker(OrderedMap<TKey, TValue> map)
        {
            this.map = map;
            map.walks++;
        }

        /// <summary>
        /// Goes through the map because Enlarge may have replaced the array since the last step.
        /// Removing the current entry turns this to default.
        /// </summary>
        public readonly TValue Current => map.entries[at].Value;
        readonly object? IEnumerator.Current => Current;
        public bool MoveNext() => map.Advance(ref at);
        public readonly void Dispose() => map.walks--;
        public void Reset() => at = -1;
    }

    public struct KeyWalker(OrderedMap<TKey, TValue> map) : IEnumerator<TKey>
    {
        private Walker walker = new(map);

        public readonly TKey Current => walker.Current.Key;
        readonly object IEnumerator.Current => Current;
        public bool MoveNext() => walker.MoveNext();
        public readonly void Dispose() => walker.Dispose();
        public void Reset() => walker.Reset();
    }

    public struct Walker : IEnumerator<KeyValuePair<TKey, TValue>>
    {
        private readonly OrderedMap<TKey, TValue> map;
        private int at = -1;

        internal Walker(OrderedMap<TKey, TValue> map)
        {
            this.map = map;
            map.walks++;
        }

        public readonly KeyValuePair<TKey, TValue> Current => new(map.entries[at].Key, map.entries[at].Value);
        readonly object IEnumerator.Current => Current;

        public bool MoveNext() => map.Advance(ref at);

        /// <summary>
        /// Must run once for each walker, as foreach sees to; a second call would lower the count
        /// while others still walk.
        /// </summary>
        public readonly void Dispose() => map.walks--;
        public void Reset() => at = -1;
    }
}

public static class OrderedMaps
{
    /// <summary>Finds rows by one of their fields.</summary>
    public static OrderedMap<TKey, TRow> ToOrderedMap<TKey, TRow>(this TRow[] rows, Func<TRow, TKey> keyOf) where TKey : notnull
    {
        var map = new OrderedMap<TKey, TRow>();
        map.EnsureCapacity(rows.Length);
        // Add throws on a second row with the same key, and the map keeps the order of the rows.
        foreach (var row in rows)
            map.Add(keyOf(row), row);
        return map;
    }
}
