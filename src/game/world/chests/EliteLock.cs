namespace Cindervale;

/// <summary>The mask on a chest that opens once an elite has fallen. It has the eyes of a foe, so in a fight they go out, and it is mere iron.</summary>
public sealed class EliteLock : CinderBehaviour
{
    private const float IronInFight = 0.85f;

    private static readonly Color iron = Color.Hex("#2e2838");

    public Sprite mask = null!;

    public override void Frame()
    {
        if (mask.IsVisible && Camera.Main is { Hush: var hush })
            mask.Flash = iron.WithAlpha(IronInFight * hush);
    }
}
