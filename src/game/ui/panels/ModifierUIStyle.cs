namespace Cindervale;

/// <summary>How large the facts of a panel are written, and where their signs stand.</summary>
/// <param name="TextScale">Sizes in the code are those of a small panel at the edge of a menu.</param>
/// <param name="Figure">The font size of attack power and health.</param>
/// <param name="SignSize">Of pictures; bullets are smaller.</param>
/// <param name="SignX">The middle of the signs, from where the words begin.</param>
/// <param name="IsOverRoom">Read in passing: lines are drawn, elements have their signs, and what is better stands at the edge.</param>
public sealed record ModifierUIStyle(float TextScale, int Figure, float SignSize, float SignX, bool IsOverRoom = false)
{
    public static readonly ModifierUIStyle Menu = new(1.06f, 26, 26f, -18f);
    public static readonly ModifierUIStyle Comparison = new(0.94f, 15, 18f, -14f);
    public static readonly ModifierUIStyle OverRoom = new(1.27f, 28, 33f, -27f, IsOverRoom: true);

    public int SizeOf(int size) => (int)MathF.Round(size * TextScale);
}
