namespace Cindervale.Engine;

/// <summary>Some component types and the moment of the frame in which they act.</summary>
public readonly record struct FrameOrderRow(int Number, params Type[] Types);

/// <summary>
/// Who acts when. Numbers below 300 order the <see cref="Component.Frame"/> steps (and the <see cref="Component.Fixed"/> steps), higher ones
/// the <see cref="Component.Late"/> steps. Inside a number types run in the order listed, and the instances of a type oldest first. A type without a row goes
/// with its base type; without any row it runs at <see cref="UsualFrame"/> and <see cref="UsualLate"/>.
/// </summary>
public sealed class FrameOrder(params FrameOrderRow[] rows)
{
    public const int UsualFrame = 130;
    public const int UsualLate = 330;
    public const int FirstLate = 300;

    public static readonly FrameOrder None = new();

    public IReadOnlyList<FrameOrderRow> Rows => rows;

    /// <summary>A sort key: the number first, then the place inside the table; types without a row come after those with the same number.</summary>
    internal int KeyOf(Type type, bool late)
    {
        for (var t = type; t != null && t != typeof(Component); t = t.BaseType)
        {
            int place = 0;
            foreach (var row in rows)
            {
                foreach (var listed in row.Types)
                {
                    place++;
                    if (listed == t && row.Number >= FirstLate == late)
                        return row.Number * 4096 + place;
                }
            }
        }
        return (late ? UsualLate : UsualFrame) * 4096 + 4095;
    }
}
