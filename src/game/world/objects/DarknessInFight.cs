namespace Cindervale;

/// <summary>The dark in the way into another room gives way while one of the great fights there: neither he nor his warning is swallowed.</summary>
/// <param name="dark">All of it.</param>
public sealed class DarknessInFight(List<Sprite> dark) : CinderBehaviour
{
    private const float Within = 9f; // units
    private const float Duration = 0.4f; // seconds
    private const float LeastLeft = 0.08f; // of it: there are several layers

    private float lifted; // 0 to 1

    public override void Frame()
    {
        bool isThere = game.greatDuel is { IsOn: true, Place: var place } && Vector2.Distance(place, Object.Position) < Within;
        if (lifted == (isThere ? 1f : 0f))
            return;
        float before = Left;
        lifted = Math.Clamp(lifted + (isThere ? Clock.FrameDelta : -Clock.FrameDelta) / Duration, 0f, 1f);
        foreach (var one in dark)
            one.Tint = one.Tint.WithAlpha(one.Tint.A * Left / before);
    }

    private float Left => float.Lerp(1f, LeastLeft, lifted);
}
