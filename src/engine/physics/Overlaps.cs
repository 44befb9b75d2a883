namespace Cindervale.Engine;

/// <summary>
/// What lies at a place in the world. Take what you need of it; the world is asked at that moment, and makes no garbage:
/// <code>
/// if (Physics.AtPoint(feet, Layer.Block_Bitmask).Any) ...
/// int blocks = Physics.InCircle(centre, 2f, Layer.Block_Bitmask).Into(buffer);
/// foreach (var collider in Physics.InCircle(centre, 3f, Layer.Creature_Bitmask)) ... // may ask again inside, move and destroy
/// </code>
/// Each collider comes once, the oldest first.
/// </summary>
public readonly struct Overlaps
{
    internal enum Kind : byte { Point, Circle, Box, Shape }

    internal Kind Asked { get; init; }
    internal Vector2 Centre { get; init; }
    internal Vector2 Size { get; init; } // of a box; x is the radius of a circle
    internal Collider? Shape { get; init; }
    internal int Layers { get; init; }
    internal bool Triggers { get; init; }
    internal Body? Except { get; init; }

    public bool Any => Physics.Oldest(this, anyWillDo: true) != null;

    /// <summary>The oldest collider there, or null.</summary>
    public Collider? First => Physics.Oldest(this, anyWillDo: false);

    public int Count
    {
        get
        {
            var found = Physics.Find(this);
            return found.Length;
        }
    }

    /// <summary>Fills a buffer and tells how many fitted in. They stay there until you use the buffer again.</summary>
    public int Into(Span<Collider> buffer)
    {
        var found = Physics.Find(this);
        int count = Math.Min(found.Length, buffer.Length);
        found[..count].CopyTo(buffer);
        return count;
    }

    /// <summary>Adds all to a list, perhaps a <see cref="Lent{T}"/> one.</summary>
    public void Into(List<Collider> list) => list.AddRange(Physics.Find(this));

    public Walk<Collider> GetEnumerator()
    {
        var list = Lent<Collider>.Take();
        Into(list);
        return new Walk<Collider>(list, static collider => collider.Exists());
    }
}

/// <summary>What was struck, where, and how far from the start; the normal points away from the struck surface.</summary>
public readonly record struct Hit(Collider Collider, Vector2 Point, Vector2 Normal, float Distance);

/// <summary>
/// What something would hit that flies through the world; used like <see cref="Overlaps"/>. Each collider comes once, the nearest first, then
/// the oldest. What touches the start is hit at distance 0.
/// </summary>
public readonly struct Hits
{
    internal Vector2 From { get; init; }
    internal Vector2 Direction { get; init; } // of length 1, or 0 if it stays where it is
    internal float Length { get; init; }
    internal float Radius { get; init; }
    internal int Layers { get; init; }
    internal bool Triggers { get; init; }
    internal Body? Except { get; init; }

    public bool Any => Physics.IsAnythingInWay(this);

    /// <summary>The nearest hit, or null.</summary>
    public Hit? First => Physics.Cast(this) is [var first, ..] ? first : null;

    public int Count => Physics.Cast(this).Length;

    /// <inheritdoc cref="Overlaps.Into(Span{Collider})"/>
    public int Into(Span<Hit> buffer)
    {
        var found = Physics.Cast(this);
        int count = Math.Min(found.Length, buffer.Length);
        found[..count].CopyTo(buffer);
        return count;
    }

    /// <inheritdoc cref="Overlaps.Into(List{Collider})"/>
    public void Into(List<Hit> list) => list.AddRange(Physics.Cast(this));

    public Walk<Hit> GetEnumerator()
    {
        var list = Lent<Hit>.Take();
        Into(list);
        return new Walk<Hit>(list, static hit => hit.Collider.Exists());
    }
}

/// <summary>Walks over a lent list, past everything that was destroyed on the way, and gives the list back.</summary>
public struct Walk<T> : IDisposable
{
    private readonly List<T> list;
    private readonly Func<T, bool> isThere;
    private int at;

    internal Walk(List<T> list, Func<T, bool> isThere)
    {
        this.list = list;
        this.isThere = isThere;
        at = -1;
    }

    public readonly T Current => list[at];

    public bool MoveNext()
    {
        while (++at < list.Count)
        {
            if (isThere(list[at]))
                return true;
        }

        return false;
    }

    public readonly void Dispose() => Lent<T>.Return(list);
}
