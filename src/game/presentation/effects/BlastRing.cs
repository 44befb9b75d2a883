namespace Cindervale;

/// <summary>
/// A line around all whom a blast will strike, wherever it begins: whoever stands outside is safe. In it lies a faint field, in which a stronger light grows from the middle in
/// the last second, and reaches the line as it bursts. It is red, whoever has thrown what bursts there: whoever sees it is in danger. All that fights stands before it.
/// </summary>
public sealed class BlastRing : CinderBehaviour
{
    public const float Width = 0.14f; // units

    /// <summary>Seconds left of what bursts on whom it touches: nobody knows when.</summary>
    public const float AtAnyTime = CreatureTell.FlashBefore;

    private const float GrowsFor = 1f; // seconds
    private const float WidthAtFirst = 0.09f, WidthOfFlash = 0.2f, ThinCore = 0.045f, WideCore = 0.11f; // units
    private const float DensityOfField = 0.07f, DensityOfGrown = 0.15f;
    private const int BehindBombs = -2;
    private const float OutOfReach = 6f, FadesOver = 0.7f; // units
    private const float OneStep = 0.8f; // units: nobody else gets into it any more
    private const float IntoBody = 0.17f; // units: a blast hurts whom it only touches, so the line runs through him then, and not beside his fur

    public LightRing line = null!;
    public LightDisc field = null!;

    /// <summary>Somebody may be struck by the blast.</summary>
    public bool IsShown => line.Enabled;

    /// <param name="centre">Of the blast.</param>
    /// <param name="radius">Of the blast, in units.</param>
    /// <param name="height">Above the centre.</param>
    public static BlastRing Around(SceneObject centre, float radius, float height = 0f)
    {
        var reach = centre.AddChild("Reach", 0f, height);
        return reach.Add(new BlastRing
        {
            field = reach.Add(new LightDisc { Radius = radius + IntoBody, SortingLayer = SortingLayers.GibsBehind, Enabled = false }),
            line = reach.Add(new LightRing { Radius = radius + IntoBody, Width = Width, SortingLayer = SortingLayers.GibsBehind, SortingOrder = 1, Enabled = false }),
        });
    }

    /// <summary>Behind all foes. It keeps its own light when whoever is in it loses his.</summary>
    public static BlastRing AroundFoe(SceneObject foe, float radius, float height)
    {
        var ring = Around(foe, radius, height);
        ring.Object.Add(new SortGroup { LiftedTo = SortingLayers.Foes, SortingOrder = short.MinValue });
        return ring;
    }

    /// <summary>0 where no hero could get before it bursts: there a ring would only be one more thing to look at.</summary>
    /// <param name="centre">Of the blast.</param>
    /// <param name="spared">The hero whom it doesn't hurt; null for nobody.</param>
    public static float Nearness(Vector2 centre, Creature? spared = null) =>
        Math.Clamp((OutOfReach - Trap.DistanceOfHeroes(centre, OutOfReach, spared)) / FadesOver, 0f, 1f);

    /// <summary>For this frame.</summary>
    /// <param name="light">0 to 1; at 0 it is gone.</param>
    /// <param name="secondsLeft">Until it bursts.</param>
    /// <param name="isLit">Whatever bursts blinks, and in the end its ring with it.</param>
    /// <param name="harm">0 to 1, of a bomb's: the line is as strong as what it tells.</param>
    public void Show(float light, float secondsLeft, bool isLit, float harm = 1f)
    {
        line.Enabled = field.Enabled = light > 0f;
        if (light <= 0f)
            return;
        line.ClosesIn = secondsLeft;
        // Of several, only the one out of which somebody has to get next blinks.
        bool isNext = Trap.DistanceOfHeroes(Object.Position, line.Radius + OneStep) < line.Radius + OneStep && !line.ComesLater;
        float nearness = isNext ? CreatureTellProfile.NearnessOf(secondsLeft) * harm : 0f;
        var color = CreatureTellProfile.Red.glowColor;
        line.Light = light;
        line.Width = float.Lerp(WidthAtFirst, Width, nearness);
        line.WidthOfCore = (isLit ? WideCore : ThinCore) * nearness;
        (line.Color, line.Core) = (color, CreatureTellProfile.Red.eyeColor);
        if (secondsLeft < CreatureTell.FlashBefore && isNext)
            (line.Width, line.WidthOfCore, line.Color, line.Core) = (WidthOfFlash, WideCore, CreatureTellProfile.Red.eyeColor, Color.White);
        // Large heads and standards would hide just the part that somebody has to leave.
        (line.SortingLayer, line.SortingOrder) = secondsLeft < CreatureTell.FlameDuration ? (SortingLayers.Blades, BehindBombs) : (SortingLayers.GibsBehind, 1);
        field.Color = color.WithAlpha(DensityOfField * light);
        field.ColorOfGrown = color.WithAlpha(DensityOfGrown * light);
        field.Grown = Math.Clamp(1f - secondsLeft / GrowsFor, 0f, 1f);
    }

    public void Hide() => line.Enabled = field.Enabled = false;
}
