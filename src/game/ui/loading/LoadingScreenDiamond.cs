/*
 * Fades one diamond of a loading screen from dark to lit, with a glow behind it. Make builds the
 * layers, StartShining and LightUp only set goals, and Frame moves the two strengths towards them
 * and writes them into the tints. Unscaled time drives it all, whatever the game's time scale is.
 */
namespace Cindervale;

/// <summary>Dark, then shining, then lit.</summary>
public sealed class LoadingScreenDiamond : Component
{
    private const float LightingTime = 0.6f; // seconds

    private UIImage shine = null!, lit = null!;
    private ParticleSystem sparkles = null!;
    private float shining, wantedShine; // 0 to 1
    private float light;
    private bool isLit;

    public static LoadingScreenDiamond Make(UIRect parent, Vector2 place)
    {
        var dark = Pictures.Get("ui/loading_diamond");
        var whole = Widgets.Group("diamond", parent, new Vector2(0.5f), place, dark.Frame.Size);
        var shine = Widgets.Image("shine", whole, "fx/glow", Color.Clear);
        shine.Rect.Stretch(new UIEdges(-60f));
        Widgets.Image("dark", whole, "ui/loading_diamond");
        var lit = Widgets.Image("lit", whole, "ui/loading_diamond_lit", Color.Clear);
        var inside = Widgets.Group("sparkles", whole, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        var sparkles = inside.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("shineParticles"), IsUnscaled = true, PlaysAtOnce = false });
        inside.Object.Add<UIParticles>();
        return whole.Object.Add(new LoadingScreenDiamond { shine = shine, lit = lit, sparkles = sparkles });
    }

    public void StartShining()
    {
        wantedShine = 1f;
        sparkles.Play();
    }

    public void LightUp()
    {
        isLit = true;
        // The glow sinks from 1 to 0.35 in 0.65 * 0.6 = 0.39 seconds, while the lit picture needs
        // the full 0.6.
        wantedShine = 0.35f;
        sparkles.Stop();
    }

    public override void Frame()
    {
        float step = Clock.UnscaledDelta / LightingTime;
        // Clamped to one step either way, so the glow can't overshoot: at 0.98 with a step of 0.03
        // it gains just 0.02.
        shining += Math.Clamp(wantedShine - shining, -step, step);
        light = Math.Min(1f, light + (isLit ? step : 0f));
        // Swings between 0.5 and 1, which gives the full glow an alpha of 0.4 to 0.8 before it is
        // lit.
        float breath = 0.75f + 0.25f * MathF.Sin(Clock.UnscaledTime * 4f);
        shine.Tint = Color.Hex("#ff9a3c").WithAlpha(shining * (isLit ? 1f : breath) * 0.8f);
        lit.Tint = Color.White.WithAlpha(light);
    }
}
