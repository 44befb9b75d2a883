namespace Cindervale.Engine;

/// <summary>
/// The place in the order of drawing. The outer half holds sorting layer, order and age of the group, or of the thing itself if it is
/// in none; the inner half order and age inside the group.
/// </summary>
internal readonly record struct SortKey(ulong Outer, ulong Inner) : IComparable<SortKey>
{
    private const int AgeBits = 40;

    public static SortKey Of(Drawable thing)
    {
        ulong layer = (ulong)(thing.SortingLayer.Index & 0xff) << (AgeBits + 16);
        ulong own = Packed(thing.SortingOrder, thing.serial);
        for (var above = thing.Object; above != null; above = above.Parent)
        {
            if (above.Get<SortGroup>() is { IsRunning: true } group)
                return new SortKey(layer | Packed(group.SortingOrder, group.serial), own);
        }

        return new SortKey(layer | own, 0);
    }

    private static ulong Packed(int order, long age) =>
        (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << AgeBits | (ulong)age & (1UL << AgeBits) - 1;

    public int CompareTo(SortKey other) => Outer != other.Outer ? Outer.CompareTo(other.Outer) : Inner.CompareTo(other.Inner);
}
