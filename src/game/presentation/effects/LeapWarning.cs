namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap and when: a thin arrow over whoever stands between, his flat red shadow at its end, and a glint on his blade for the last moment.
/// Only he himself burns: nobody takes the shadow for a second foe.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = 0.35f; // seconds: time to turn and raise a shield

    private const float LastMoment = 0.15f; // seconds
    private const float WidthOfEdge = 0.1f; // units; dark, for walls that are as red
    private const float LeastLight = 0.35f, MostLight = 0.6f; // of the shadow
    private const float ShortestWay = 1.5f; // units; whoever is that close is seen anyway
    private const float HeightOfArrow = 0.8f, HeightOfEnds = 0.45f; // units above the middle of his body: it flies over a hero's ears
    private const float FlightOfArrow = 0.12f; // seconds
    private const float SizeOfGlint = 1.1f;

    private static readonly Color dark = Color.Hex("#1a0510");

    private CreatureBody body = null!;
    private PuppetRim shadow = null!;
    private ArchedArrow arrow = null!;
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
            shadow = puppet.Object.Add(new PuppetRim
            {
                SortingLayer = SortingLayers.WorldEffects,
                ShinesThrough = true,
                Width = 0f,
                Risen = 1f,
                RisenWidth = WidthOfEdge,
                Color = dark,
                Core = CreatureTellProfile.Red.glowColor,
            }),
            arrow = puppet.Object.Add(new ArchedArrow
            {
                SortingLayer = SortingLayers.Outlines,
                SortingOrder = 1,
                Height = HeightOfArrow,
                Color = CreatureTellProfile.Red.eyeColor,
                Edge = CreatureTellProfile.Red.glowColor,
            }),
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
        shadow.Enabled = arrow.Enabled = way.Length() > ShortestWay;
        shadow.Aside = way;
        shadow.Veil = CreatureTellProfile.Red.glowColor.WithAlpha(float.Lerp(LeastLight, MostLight, strength));
        arrow.From = body.CenterPointPosition.PlusY(HeightOfEnds);
        arrow.To = arrow.From + way;
        arrow.Done = Math.Clamp((Duration - secondsLeft) / FlightOfArrow, 0f, 1f);
        glint.Enabled = flash > 0f;
        glint.Tint = CreatureTellProfile.Red.eyeColor;
        glint.Object.Position = tip;
        glint.Object.LocalScale = new Vector2(SizeOfGlint * flash);
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown == Clock.FrameNumber)
            return;
        Enabled = shadow.Enabled = arrow.Enabled = glint.Enabled = false;
    }
}
