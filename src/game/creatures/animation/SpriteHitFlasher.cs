namespace Cindervale;

/// <summary>Lets a body, shield or weapon light up at a hit, and fade away or come back.</summary>
public sealed class SpriteHitFlasher : CinderBehaviour
{
    // Seconds.
    public const float RedHitDuration = 0.25f;
    public const float BlueHitDuration = 2.75f;
    public const float PurpleHitDuration = 4f;

    private static readonly Color redHit = Color.Hex("#ff5a4a"), blueHit = Color.Hex("#6fc0ff"), purpleHit = Color.Hex("#c070ff");

    public List<Sprite> spriteRenderers = [];
    public List<Sprite> shadowRenderers = [];

    // At most one of the two.
    public CreatureBody? parentCreatureBody;
    public Shield? parentShield;

    [Own] public readonly List<Color> originalColors = [];
    [Own] public readonly List<Color> originalColors_shadows = [];
    [Own] public SpriteFlasherMode mode;
    public readonly Timer timer = new();

    public SpriteHitFlasher() => Enabled = false;

    public override void OnCreated() => RebuildOriginalColors();

    /// <summary>After its pictures have changed.</summary>
    public void RebuildOriginalColors()
    {
        originalColors.Clear();
        originalColors_shadows.Clear();
        foreach (var sprite in spriteRenderers)
            originalColors.Add(parentShield.Exists() ? parentShield.loweredColor : sprite.Tint);
        foreach (var shadow in shadowRenderers)
            originalColors_shadows.Add(shadow.Tint);
    }

    public void FlashSprites_RedHit()
    {
        if (parentCreatureBody.Exists())
            parentCreatureBody.motion.Play("struck");
        BeginFlashing(SpriteFlasherMode.RedHit, RedHitDuration);
    }

    public void FlashSprites_BlueHit() => BeginFlashing(SpriteFlasherMode.BlueHit, BlueHitDuration);
    public void FlashSprites_PurpleHit() => BeginFlashing(SpriteFlasherMode.PurpleHit, PurpleHitDuration);

    private void BeginFlashing(SpriteFlasherMode newMode, float duration)
    {
        mode = newMode;
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public override void Frame()
    {
        float progress = timer.PercentageDoneSmoothStep;
        Color? hit = mode switch
        {
            SpriteFlasherMode.RedHit => redHit,
            SpriteFlasherMode.BlueHit => blueHit,
            SpriteFlasherMode.PurpleHit => purpleHit,
            _ => null,
        };
        float alpha = mode == SpriteFlasherMode.FadeOut ? 1f - progress : progress;
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            var color = originalColors[i];
            spriteRenderers[i].Tint = hit is { } from ? Color.Blend(from, color, progress) : color with { A = color.A * alpha };
        }

        for (int i = 0; hit == null && i < shadowRenderers.Count; i++)
        {
            var color = originalColors_shadows[i];
            shadowRenderers[i].Tint = color with { A = color.A * alpha };
        }

        if (timer.IsDone)
            Enabled = false;
    }
}

public enum SpriteFlasherMode : byte
{
    Null = 0,
    RedHit = 1,
    FadeOut = 2,
    FadeIn = 3,
    BlueHit = 4,
    PurpleHit = 5,
}
