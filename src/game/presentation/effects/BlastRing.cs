namespace Cindervale;

/// <summary>
/// A line around all whom a blast will strike, wherever it begins: whoever stands outside is safe. In it lies a faint field, in which a stronger light grows from the middle in
/// the last second, and reaches the line as it bursts. It is red and lies on the floor, behind whoever lives. Of several that overlap, one sees the
/// outline of them all. Whoever has left it hardly sees it any more. What a hero has done himself is no foe's: a thin, broken line in his own colour, until it bursts.
/// </summary>
public sealed class BlastRing : CinderBehaviour
{
    public const float Width = 0.11f; // units

    /// <summary>Seconds left of what bursts on whom it touches: nobody knows when.</summary>
    public const float AtAnyTime = CreatureTell.FlashBefore;

    /// <summary>Likewise of what a hero lets go when he wants: nothing grows in it.</summary>
    public const float UpToHim = GrowsFor;

    private const float GrowsFor = 1f, GrowsForSlain = BloatModule.Fuse; // seconds
    private const float WidthAtFirst = 0.04f, WidthOfFlash = 0.13f, WidthOfCore = 0.07f, WidthOfHeros = 0.06f; // units
    private const float WidensFor = 0.5f; // seconds
    private const float DensityOfField = 0.07f, DensityOfGrown = 0.3f;
    private const float OutOfReach = 6f, FadesOver = 0.7f; // units
    private const float OneStep = 0.8f; // units: nobody else gets into it any more
    private const float LightOfOthers = 0.4f, StrengthOfSlain = 0.25f;
    private const float LightOfWaiting = 0.3f, BerthOfWaiting = 0.25f; // of a bomb beside one that bursts first; in units
    private const float IntoBody = 0.17f; // units: a blast hurts whom it only touches, so the line runs through him then, and not beside his fur

    // Where several overlap, the lowest is drawn whole, and equal ones have one outline.
    private const float BurstsNow = 0f, Bursts = 1f, BurstsLater = 1.5f, MayBurst = 2f;

    private static readonly Color coldLight = Color.Hex("#a394d8");

    public LightRing line = null!;
    public LightDisc field = null!;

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
    /// <param name="foe">In its middle.</param>
    /// <param name="radius">Of the blast, in units.</param>
    /// <param name="height">Above his feet.</param>
    /// <param name="hasTeeth">It is he himself who bursts: nobody takes that for a bomb.</param>
    public static BlastRing AroundFoe(SceneObject foe, float radius, float height, bool hasTeeth = false)
    {
        var ring = Around(foe, radius, height);
        ring.line.HasTeeth = hasTeeth;
        ring.Object.Add(new SortGroup { LiftedTo = SortingLayers.Foes, SortingOrder = short.MinValue });
        return ring;
    }

    /// <summary>0 where no hero could get before it bursts: there a ring would only be one more thing to look at.</summary>
    /// <param name="centre">Of the blast.</param>
    /// <param name="spared">The hero whom it doesn't hurt; null for nobody.</param>
    /// <param name="within">Units.</param>
    public static float Nearness(Vector2 centre, Creature? spared = null, float within = OutOfReach) =>
        Math.Clamp((within - Trap.DistanceOfHeroes(centre, within, spared)) / FadesOver, 0f, 1f);

    /// <summary>Each frame, also heroes of other machines: until they have left it, nobody shoots at them, and in the end they look at nobody else.</summary>
    /// <param name="centre">Of the blast.</param>
    /// <param name="radius">Of the blast, in units.</param>
    /// <param name="secondsLeft">Until it bursts.</param>
    public static void TellWhoStandsIn(Vector2 centre, float radius, float secondsLeft)
    {
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { } body && body.Exists() && body.ColliderBounds.IsWithin(radius, centre))
                hero.ExpectBlast(secondsLeft);
        }
    }

    /// <summary>For this frame.</summary>
    /// <param name="light">0 to 1; at 0 it is gone.</param>
    /// <param name="secondsLeft">Until it bursts.</param>
    /// <param name="spared">The hero whom it doesn't hurt; null for nobody.</param>
    /// <param name="ofHero">The colour of the hero whose own it is; null if it is a foe's.</param>
    /// <param name="waits">0 to 1: another beside it bursts first, and has the bright ring until then.</param>
    /// <param name="isOfSlain">Nobody takes a corpse for a bomb, so its ring is cold for whoever has left it, and not as bright as a danger.</param>
    /// <param name="isOneOfMany">One sees all of them, wherever he stands, and by their gold in which order they burst.</param>
    public void Show(float light, float secondsLeft, Creature? spared = null, Color? ofHero = null, float waits = 0f, bool isOfSlain = false, bool isOneOfMany = false)
    {
        line.Enabled = field.Enabled = light > 0f;
        if (light <= 0f)
            return;
        float concern = isOneOfMany ? 1f : Nearness(Object.Position, spared, line.Radius + OneStep + FadesOver);
        bool isGold = ofHero == null && secondsLeft < CreatureTell.FlashBefore && concern >= 1f;
        line.ClosesIn = isGold ? BurstsNow : !float.IsFinite(secondsLeft) ? MayBurst : waits > 0f ? BurstsLater : Bursts;
        float strength = isOfSlain ? MathF.Max(concern, StrengthOfSlain) : concern;
        light *= float.Lerp(LightOfOthers, 1f, strength) * (isGold ? 1f : float.Lerp(1f, LightOfWaiting, waits));
        var red = CreatureTellProfile.Red.glowColor;
        var color = ofHero ?? (concern < 1f ? Color.Blend(isOfSlain ? coldLight : CreatureTellProfile.embers, red, concern) : red);
        line.Light = light;
        float widened = isOfSlain ? 1f : Math.Clamp((WidensFor - secondsLeft) / (WidensFor - CreatureTell.FlashBefore), 0f, 1f);
        line.Width = isGold ? WidthOfFlash : float.Lerp(WidthAtFirst, Width, widened * strength * (1f - waits));
        line.Berth = BerthOfWaiting * waits;
        line.WidthOfCore = isGold ? WidthOfCore : 0f;
        (line.Color, line.Core) = isGold ? CreatureTellProfile.now : (color, color);
        line.IsBroken = ofHero != null;
        if (line.IsBroken)
            line.Width = WidthOfHeros;
        field.Color = color.WithAlpha(DensityOfField * light);
        field.ColorOfGrown = color.WithAlpha(DensityOfGrown * light);
        field.Grown = line.ComesLater ? 0f : Math.Clamp(1f - secondsLeft / (isOfSlain ? GrowsForSlain : GrowsFor), 0f, 1f);
    }

    public void Hide() => line.Enabled = field.Enabled = false;
}
