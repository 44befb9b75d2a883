/*
 * Turns a creature's health record into a text, a bar width and warning effects. SetHealth works
 * out one fraction, hands it to the heartbeat and the bar, and passes it to ShowLowHealth, which
 * sets tints and particle rates. The flag isHealthLow outlives the call, because SetCanvasEnabled
 * reads it when the display is shown again.
 */
namespace Cindervale;

// How much life is left: in the bar, in the heart, and, when it gets serious, all over the screen.
public sealed partial class HUD_Singleplayer
{
    // Parts of what a recipe emits at most.
    private const float CornerRate_LowDensity = 1f / 7f;
    private const float CornerRate_HalfHealth = 1f / 28f;
    private const float OutskirtRate_LowDensity = 1f / 5f;

    private static readonly Color lowHealthColorFull = Color.White;
    private static readonly Color lowHealthColorNull = Color.White.WithAlpha(0.16f);
    private const float LowHealthRedCornerGlow_MinorOpacity = 0.25f;
    private const float LowHealthRedCornerGlow_FullOpacity = 0.85f;

    private readonly TextCache health = new();
    private bool isHealthLow;

    /// <summary>The gradient over the screen; with several players a glow behind the panel says whose health it is.</summary>
    protected override void SetHealth(Creature creature)
    {
        var record = creature.creatureStruct;
        // Without a maximum the attributes are not there yet.
        float fraction = record.MaxHealth == 0 ? 0f : record.GetHealthPercentage;
        heartbeatThumper.currentHealthPercentage = fraction;
        // The larger of the two stands as the maximum, so 120 of 100 reads as 120 / 120.
        healthTextComponent.Text = health.For(record.CurrentHealth, Math.Max(record.CurrentHealth, record.MaxHealth));
        // Rounded up and at least 1: with a full width of 250, a third of health gives 84, and no
        // health still gives 1.
        float width = MathF.Max(1f, MathF.Ceiling(fraction * healthbarMaxWidth));
        if (healthbarMask.Width != width)
        {
            healthbarMask.Width = width;
            HealthLiquid!.SetWidth(width);
        }

        ShowLowHealth(fraction);
    }

    public override void SplashBlood()
    {
        if (app.options.blood.IsEnabled)
            heartBloodSplashParticleSystem.Emit(40);
        FlashRedPortraitOverlay();
    }

    private void ShowLowHealth(float fraction)
    {
        var severity = fraction.GetHealthSeverity();
        isHealthLow = severity != HealthSeverity.NotSevere;
        screenEffects.Object.Active = isHealthLow && canvas.Object.Active;
        lowHealthRedCornerGlow.Object.Active = isHealthLow;
        if (!isHealthLow)
        {
            cornerBloodCells.Rate = 0f;
            SetOutskirtEmissionRate(0f);
            return;
        }

        // Runs from 0 at no health to 1 at half health and above. A quarter gives 0.5, and so a
        // glow of 0.85 - 0.6 * 0.5 = 0.55.
        float wellness = Math.Clamp(2f * fraction, 0f, 1f);
        lowHealthGradientOverlay.Tint = Color.Blend(lowHealthColorFull, lowHealthColorNull, wellness);
        float glow = LowHealthRedCornerGlow_FullOpacity + (LowHealthRedCornerGlow_MinorOpacity - LowHealthRedCornerGlow_FullOpacity) * wellness;
        lowHealthRedCornerGlow.Tint = lowHealthRedCornerGlow.Tint.WithAlpha(glow);

        // At zero health the density counts as None, so both rates below fall to 0 whatever the
        // option says.
        var density = fraction <= 0f ? ParticleDensity.None : (ParticleDensity)app.options.particleDensity.IntAmount;
        float corner = density switch { ParticleDensity.High => 1f, ParticleDensity.Low => CornerRate_LowDensity, _ => 0f };
        // The rate of the chosen density holds up to a quarter of health, then falls in a line to
        // 1/28 at half. At 0.375 and high density it is 1 + (1/28 - 1) * 0.5, about 0.52. With
        // blood switched off it is 0.
        if (corner > 0f)
            corner = app.options.blood.IsEnabled ? corner + (CornerRate_HalfHealth - corner) * Math.Clamp((fraction - 0.25f) * 4f, 0f, 1f) : 0f;
        cornerBloodCells.Rate = corner * cornerBloodCells.Recipe!.Rate.To;
        SetOutskirtEmissionRate(
            severity != HealthSeverity.Critical ? 0f : density switch { ParticleDensity.High => 1f, ParticleDensity.Low => OutskirtRate_LowDensity, _ => 0f });
    }

    private void SetOutskirtEmissionRate(float part)
    {
        foreach (var particles in outskirtCriticalParticles)
            particles.Rate = part * particles.Recipe!.Rate.To;
    }
}
