namespace Cindervale;

/// <summary>A line around all whom a blast will strike, wherever it begins: whoever stands outside is safe.</summary>
public static class BlastRing
{
    public const float Width = 0.14f; // units

    private const float WidthAtFirst = 0.05f, ThinCore = 0.045f, WideCore = 0.11f; // units
    private const float OutOfReach = 6f, FadesOver = 0.7f; // units
    private const float IntoBody = 0.17f; // units: a blast hurts whom it only touches, so the line runs through him then, and not beside his fur

    /// <param name="centre">Of the blast.</param>
    /// <param name="radius">Of the blast, in units.</param>
    /// <param name="height">Above the centre.</param>
    public static LightRing Around(SceneObject centre, float radius, float height = 0f) => centre.AddChild("Reach", 0f, height).Add(new LightRing
    {
        Radius = radius + IntoBody,
        Width = Width,
        Color = CreatureTellProfile.Red.glowColor,
        Core = CreatureTellProfile.Red.eyeColor,
        SortingLayer = SortingLayers.GibsBehind,
        Enabled = false,
    });

    /// <summary>Behind all foes. It keeps its own light when whoever is in it loses his.</summary>
    public static LightRing AroundFoe(SceneObject foe, float radius, float height)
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

    /// <param name="ring">For this frame.</param>
    /// <param name="light">0 to 1; at 0 it is gone.</param>
    /// <param name="secondsLeft">Until it bursts.</param>
    /// <param name="isLit">Whatever bursts blinks, and in the end its ring with it.</param>
    /// <param name="harm">0 to 1, of a bomb's: the line is as strong as what it tells.</param>
    public static void Show(this LightRing ring, float light, float secondsLeft, bool isLit, float harm = 1f)
    {
        float nearness = CreatureTellProfile.NearnessOf(secondsLeft) * harm;
        ring.Enabled = light > 0f;
        ring.Light = light;
        ring.Width = float.Lerp(WidthAtFirst, Width, nearness);
        ring.WidthOfCore = (isLit ? WideCore : ThinCore) * nearness;
        ring.Color = CreatureTellProfile.Red.GlowAt(nearness);
        ring.Core = Color.Blend(ring.Color, CreatureTellProfile.Red.eyeColor, nearness);
    }
}
