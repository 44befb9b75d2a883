namespace Cindervale;

/// <summary>
/// One of the great is about to let three boomerangs go at once. They turn round him already, close and fast, and the way that they will take shines around him until the last one has left
/// it.
/// </summary>
public sealed class WheelWarning : CinderBehaviour
{
    /// <summary>Of that way, while he winds up: over his head, and far from his foe.</summary>
    internal static readonly Vector2 closest = new(0.4f, 0.62f);

    private const int Blades = 3;
    private const int BehindHeroes = short.MinValue + 3; // and before himself
    private const float SizeOfBlades = 1.9f; // of their picture
    private const float TurnsPerSecond = 1.2f, SpinsPerSecond = 3f;
    private const float LongestWindUp = 1f; // seconds
    private const float Ribbon = 0.25f, WidthOfRibbon = 0.6f; // seconds, units
    private const float WidensIn = 0.25f; // of the warning
    private const float LightWhileItTurns = 0.5f;

    private readonly Sprite[] blades = new Sprite[Blades];
    private readonly SpriteRim[] rims = new SpriteRim[Blades];
    private readonly Trail[] ribbons = new Trail[Blades];
    private LightLoop line = null!;
    private SceneObject hands = null!;
    private int lastShown;

    /// <summary>For this frame: he winds up.</summary>
    /// <param name="body">Who will throw them.</param>
    /// <param name="way">That they will take.</param>
    /// <param name="picture">Of each.</param>
    /// <param name="secondsLeft">Until they leave.</param>
    /// <param name="comesNow">He has flashed.</param>
    public static void Show(CreatureBody body, WheelWay way, string picture, float secondsLeft, bool comesNow)
    {
        var warning = Of(body, way);
        float risen = 1f - Math.Clamp(secondsLeft / CreatureTell.FlameDuration, 0f, 1f);
        var (edge, core) = comesNow ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(risen);
        (warning.line.Color, warning.line.Core, warning.line.Sparks) = (edge, core, Blades);
        warning.line.Turned = -TurnsPerSecond * 0.5f * MathF.Min(secondsLeft, LongestWindUp);
        warning.Turn(body.CenterPointPosition, way, Pictures.Get(picture), MathF.Min(secondsLeft, LongestWindUp), closest * Timer.SmoothStep(MathF.Min(1f, risen / WidensIn)), edge, core);
    }

    /// <summary>For this frame: they are on their way.</summary>
    /// <param name="body">Who has thrown them.</param>
    /// <param name="way">That they take.</param>
    public static void ShowWay(CreatureBody body, WheelWay way)
    {
        var warning = Of(body, way);
        warning.hands.Active = false;
        (warning.line.Color, warning.line.Sparks) = (CreatureTellProfile.Red.glowColor.WithAlpha(LightWhileItTurns), 0);
    }

    private static WheelWarning Of(CreatureBody body, WheelWay way)
    {
        var warning = body.Object.Get<WheelWarning>() ?? Build(body);
        warning.Enabled = warning.line.Enabled = true;
        warning.line.Places = way.Places;
        warning.lastShown = Clock.FrameNumber;
        return warning;
    }

    /// <summary>In a group of its own: it doesn't grow with its owner.</summary>
    private static WheelWarning Build(CreatureBody body)
    {
        var around = body.Object.AddChild("Wheel");
        around.Add(new SortGroup { GrowsAbout = Vector2.Zero, Growth = 0f });
        WheelWarning warning = new() { line = around.Add(new LightLoop { SortingLayer = SortingLayers.Danger, SortingOrder = short.MinValue }), hands = around.AddChild("Hands") };
        for (int i = 0; i < Blades; i++)
        {
            var blade = warning.hands.AddChild("Blade");
            blade.LocalScale = new Vector2(SizeOfBlades);
            warning.blades[i] = blade.Add(new Sprite { SortingLayer = SortingLayers.Heroes, SortingOrder = BehindHeroes });
            warning.rims[i] = CreatureTellProfile.Red.AddRim(blade, SortingLayers.Heroes, BehindHeroes - 1);
            warning.rims[i].HasDarkEdge = warning.rims[i].Enabled = true;
            warning.ribbons[i] = blade.AddChild("Ribbon").Add(new Trail { Seconds = Ribbon, Width = WidthOfRibbon, Blend = Blend.Normal, SortingLayer = SortingLayers.Danger, SortingOrder = short.MinValue + 1 });
        }

        return body.Object.Add(warning);
    }

    /// <summary>They are where their way begins when they leave.</summary>
    private void Turn(Vector2 hub, WheelWay way, Picture picture, float secondsLeft, Vector2 size, Color edge, Color core)
    {
        hands.Active = true;
        for (int i = 0; i < Blades; i++)
        {
            blades[i].Picture = picture;
            blades[i].Object.Position = hub + (way.At(BoomerangWeapon.BeginningOf(i) - secondsLeft * TurnsPerSecond) - hub) * size;
            blades[i].Object.LocalAngle = 360f * secondsLeft * SpinsPerSecond;
            (rims[i].Color, rims[i].Core) = (edge, core);
            (ribbons[i].Color, ribbons[i].EndColor) = (edge, edge.WithAlpha(0f));
        }
    }

    /// <summary>They are home, he was slain, or he thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown != Clock.FrameNumber)
            Enabled = line.Enabled = hands.Active = false;
    }
}
