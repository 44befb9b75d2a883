namespace Cindervale;

/// <summary>A bloat that is about to burst swells and spits sparks, within a ring around all whom its burst will strike.</summary>
public sealed class BloatModule : CinderBehaviour
{
    public const float Reach = 2f; // units, of its burst

    private const float SwollenScale = 1.35f;
    private const float SparksPerSecond = 30f;
    private const float LightAtFirst = 0.3f, LightAtEnd = 0.7f; // of the ring

    /// <summary>The tip of its head.</summary>
    public SceneObject tuftPoint = null!;

    /// <summary>The part that swells.</summary>
    public SceneObject scaler = null!;

    public Sprite ring = null!;

    private readonly Timer timer = new();
    private float untilSpark;

    public BloatModule() => Enabled = false;

    /// <param name="seconds">Until it bursts.</param>
    public void StartEmittingParticles(float seconds)
    {
        timer.SetNewDuration(seconds);
        Enabled = ring.Enabled = true;
    }

    public override void Frame()
    {
        float swelling = timer.PercentageDoneSmoothStep;
        scaler.LocalScale = new Vector2(float.Lerp(1f, SwollenScale, swelling));
        ring.Tint = CreatureTellProfile.Red.glowColor.WithAlpha(float.Lerp(LightAtFirst, LightAtEnd, swelling));
        for (untilSpark -= Clock.FrameDelta; untilSpark <= 0f; untilSpark += 1f / SparksPerSecond)
            game.particles["grenadeSparkParticles"].Emit(1, tuftPoint.Position);
    }
}
