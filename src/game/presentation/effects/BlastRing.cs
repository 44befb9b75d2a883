namespace Cindervale;

/// <summary>A circle around all whom a blast will strike, wherever it begins: whoever stands outside is safe.</summary>
public static class BlastRing
{
    private const float Beat = 0.7f; // of its light, between two blinks
    private const float OutOfReach = 7f, FadesOver = 1.5f; // units
    private const float IntoBody = 0.25f; // units: a blast hurts whom it only touches, so the line runs through him then, and not beside his fur

    /// <param name="centre">Of the blast; it may turn, but keeps its size.</param>
    /// <param name="radius">Of the blast, in units.</param>
    /// <param name="height">Above the centre.</param>
    public static Sprite Around(SceneObject centre, float radius, float height = 0f)
    {
        var ring = centre.AddChild("Reach", 0f, height);
        ring.LocalScale = new Vector2(radius + IntoBody);
        return ring.Add(new Sprite { Picture = Pictures.Get("fx/ring"), SortingLayer = SortingLayers.GibsBehind, Enabled = false });
    }

    /// <summary>Behind all foes. It keeps its own light when whoever is in it loses his.</summary>
    public static Sprite AroundFoe(SceneObject foe, float radius, float height)
    {
        var ring = Around(foe, radius, height);
        ring.Object.Add(new SortGroup { LiftedTo = SortingLayers.Foes, SortingOrder = short.MinValue });
        return ring;
    }

    /// <summary>0 where no hero could get before it bursts: there a ring would only be one more thing to look at.</summary>
    public static float Nearness(Vector2 centre) => Math.Clamp((OutOfReach - Trap.DistanceOfHeroes(centre, OutOfReach)) / FadesOver, 0f, 1f);

    /// <param name="light">0 to 1.</param>
    /// <param name="isLit">Whatever bursts blinks, and its ring with it: on a red wall it is seen by its pale half.</param>
    public static Color Tint(float light, bool isLit) =>
        isLit ? CreatureTellProfile.Red.eyeColor.WithAlpha(light) : CreatureTellProfile.Red.glowColor.WithAlpha(light * Beat);
}
