namespace Cindervale.Engine;

/// <summary>Some component types and the moment of the frame in which they act.</summary>
public readonly record struct FrameOrderRow(int Number, params Type[] Types);

/// <summary>
/// Who acts when. Numbers below 300 order the <see cref="Component.Frame"/> steps (and the <see cref="Component.Fixed"/> steps), higher ones
/// the <see cref="Component.Late"/> steps. Inside a number types run in the order listed, and the instances of a type oldest first. A type without a row goes
/// with its base type; without any row it runs at <see cref="UsualFrame"/> and <see cref="UsualLate"/>.
/// </summary>
public sealed class FrameOrder
{
    public const int UsualFrame = 130;
    public const int UsualLate = 330;
    public const int FirstLate = 300;

    public static readonly FrameOrder None = new();

    private readonly Dictionary<(Type Type, bool Late), int> keys = [];

    public FrameOrder(params FrameOrderRow[] rows)
    {
        foreach (var row in rows)
        {
            foreach (var type in row.Types)
            {
                if (!keys.TryAdd((type, row.Number >= FirstLate), row.Number * 4096 + keys.Count))
                    throw new ArgumentException($"{type.Name} stands in two rows, the second one at {row.Number}.");
            }
        }
    }

    /// <summary>A sort key: the number first, then the place inside the table; types without a row come after those with the same number.</summary>
    internal int KeyOf(Type type, bool late)
    {
        for (var t = type; t != null; t = t.BaseType)
        {
            if (keys.TryGetValue((t, late), out int key))
                return key;
        }

        return (late ? UsualLate : UsualFrame) * 4096 + 4095;
    }
}
