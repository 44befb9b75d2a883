namespace Cindervale.Engine;

/// <summary>
/// The place in the order of drawing. The outer half holds sorting layer, order and age of the group, or of the thing itself if it is
/// in none; the inner half order and age inside the group, and the layer if the whole group was lifted.
/// </summary>
internal readonly record struct SortKey(ulong Outer, ulong Inner) : IComparable<SortKey>
{
    private const int AgeBits = 40;

    /// <param name="thing">To be drawn.</param>
    /// <param name="piece">The group with which it is drawn.</param>
    public static SortKey Of(Drawable thing, out SortGroup? piece)
    {
        ulong layer = Packed(thing.SortingLayer), own = Packed(thing.SortingOrder, thing.serial);
        piece = null;
        for (var above = thing.Object; above != null; above = above.Parent)
        {
            if (above.Get<SortGroup>() is not { IsRunning: true } group)
                continue;
            if (group.LiftedTo is { } higher && higher.Index > thing.SortingLayer.Index)
            {
                piece = group;
                return new SortKey(Packed(higher) | Packed(group.SortingOrder, group.serial), layer | own);
            }

            piece ??= group;
        }

        return piece == null ? new SortKey(layer | own, 0) : new SortKey(layer | Packed(piece.SortingOrder, piece.serial), own);
    }

    private static ulong Packed(SortingLayer layer) => (ulong)(layer.Index & 0xff) << (AgeBits + 16);

    private static ulong Packed(int order, long age) =>
        (ulong)(Math.Clamp(order, short.MinValue, short.MaxValue) - short.MinValue) << AgeBits | (ulong)age & (1UL << AgeBits) - 1;

    public int CompareTo(SortKey other) => Outer != other.Outer ? Outer.CompareTo(other.Outer) : Inner.CompareTo(other.Inner);
}
