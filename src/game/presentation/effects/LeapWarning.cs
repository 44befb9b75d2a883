namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap and when: a thin line, his burning outline at its end, seen over whoever stands there, and a glint on his blade for the last moment.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = 0.35f; // seconds: time to turn and raise a shield

    private const float LastMoment = 0.15f; // seconds
    private const float LeastWidth = 0.08f, MostWidth = 0.14f; // units, of the outline
    private const float WidthOverHero = 0.05f; // his face is seen
    private const float LightOfVeil = 0.45f;
    private const float ShortestLine = 1.5f; // units; whoever is that close is seen anyway
    private const float SizeOfGlint = 1.1f;

    private CreatureBody body = null!;
    private PuppetRim outline = null!, outlineOverHero = null!;
    private LightLine line = null!;
    private Sprite glint = null!;
    private int lastShown;

    /// <summary>From where he stands.</summary>
    public Vector2 Way { get; private set; }

    /// <summary>For this frame.</summary>
    /// <param name="body">Who will leap.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="tip">Of his blade.</param>
    /// <param name="secondsLeft">Not more than <see cref="Duration"/>.</param>
    public static void Show(CreatureBody body, Vector2 to, SceneObject tip, float secondsLeft)
    {
        if (body.puppet is not { } puppet)
            return;
        var warning = puppet.Object.Get<LeapWarning>() ?? puppet.Object.Add(new LeapWarning
        {
            body = body,
            outline = puppet.Object.Add(new PuppetRim
            {
                SortingLayer = SortingLayers.WorldEffects,
                ShinesThrough = true,
                Width = 0f,
                Risen = 1f,
                Color = CreatureTellProfile.Red.glowColor,
                Core = CreatureTellProfile.Red.eyeColor,
            }),
            outlineOverHero = puppet.Object.Add(new PuppetRim
            {
                SortingLayer = SortingLayers.Outlines,
                ShinesThrough = true,
                Width = WidthOverHero,
                Shade = 0f,
                Color = CreatureTellProfile.Red.eyeColor,
            }),
            line = puppet.Object.Add(new LightLine { SortingLayer = SortingLayers.WorldEffects }),
            glint = new SceneObject("Glint", puppet.Object)
                .Add(new Sprite { Picture = Pictures.Get("fx/glint"), Blend = Blend.Additive, SortingLayer = SortingLayers.WorldEffects, SortingOrder = 1 }),
        });
        warning.Enabled = true;
        warning.Draw(to - body.BottomPointPosition, tip.Position, secondsLeft);
    }

    private void Draw(Vector2 way, Vector2 tip, float secondsLeft)
    {
        Way = way;
        lastShown = Clock.FrameNumber;
        float strength = 1f - MathF.Pow(Math.Clamp(secondsLeft / Duration, 0f, 1f), 2f), flash = Math.Clamp(1f - secondsLeft / LastMoment, 0f, 1f);
        var (hot, pale) = (CreatureTellProfile.Red.glowColor, CreatureTellProfile.Red.eyeColor);
        bool isFar = way.Length() > ShortestLine;
        outline.Enabled = outlineOverHero.Enabled = line.Enabled = isFar;
        outline.Aside = outlineOverHero.Aside = way;
        outline.RisenWidth = float.Lerp(LeastWidth, MostWidth, strength);
        outline.Veil = hot.WithAlpha(LightOfVeil * strength);
        AimWarning.Draw(line, body.CenterPointPosition, body.CenterPointPosition + way, strength);
        glint.Enabled = flash > 0f;
        glint.Tint = pale;
        glint.Object.Position = tip;
        glint.Object.LocalScale = new Vector2(SizeOfGlint * flash);
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown == Clock.FrameNumber)
            return;
        Enabled = outline.Enabled = outlineOverHero.Enabled = line.Enabled = glint.Enabled = false;
    }
}
