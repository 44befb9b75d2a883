namespace Cindervale;

/// <summary>Grows dark while anybody is before it: heroes and foes are as bright as an evening sky, and must not be lost in it.</summary>
public sealed class DimmingWindow : CinderBehaviour
{
    private const float Duration = 0.3f; // seconds

    private static readonly Color dim = Color.Hex("#a89eb8");

    private readonly Sprite window, glow;
    private readonly Color light, glowLight;
    private Box area;
    private float darkness;

    /// <param name="glow">Lies over the window.</param>
    public DimmingWindow(Sprite window, Sprite glow)
    {
        (this.window, this.glow) = (window, glow);
        (light, glowLight) = (window.Tint, glow.Tint);
    }

    public override void FirstFrame() => area = window.WorldBounds;

    public override void Frame()
    {
        float wished = IsBehindAny(db.faction_light) || IsBehindAny(db.faction_dark) ? 1f : 0f;
        if (darkness == wished)
            return;
        float step = Clock.FrameDelta / Duration;
        darkness = Math.Clamp(wished, darkness - step, darkness + step);
        float amount = darkness * darkness * (3f - 2f * darkness);
        window.Tint = Color.Blend(light, light * dim, amount);
        glow.Tint = Color.Blend(glowLight, glowLight.WithAlpha(0f), amount);
    }

    private bool IsBehindAny(Faction faction)
    {
        foreach (var creature in faction.creaturesOnScreen)
        {
            if (creature.Exists() && creature.body.Exists() && area.Overlaps(creature.body.ColliderBounds))
                return true;
        }

        return false;
    }
}
