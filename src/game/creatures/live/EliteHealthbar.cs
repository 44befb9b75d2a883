/*
 * Draws a dark bar with a red one before it, and keeps both at a point above the elite. AddTo
 * builds them under the object of the body, but Late moves nothing until InitEliteHealthbar has
 * named that body. After that SetPercentage changes only the red bar.
 */
namespace Cindervale;

/// <summary>How an elite fares, above its head. Does not lean or turn with its body.</summary>
public sealed class EliteHealthbar : CinderBehaviour
{
    private const float Width = 1.5f; // units
    private const float Height = 0.2f;
    private const float Margin = 0.05f;

    private static readonly Color black = Color.Hex("#1a0f22e0"), red = Color.Hex("#f0374a");

    private Sprite image_redBar = null!;
    private CreatureBody creatureBody = null!;

    public static EliteHealthbar AddTo(CreatureBody body)
    {
        var thing = new SceneObject("EliteHealthbar", body.Object);
        var back = MakeBar("back", thing, black, order: 0);
        Place(back, x: 0f, new Vector2(Width + 2f * Margin, Height + 2f * Margin));
        return thing.Add(new EliteHealthbar { image_redBar = MakeBar("red", thing, red, order: 1) });
    }

    private static Sprite MakeBar(string name, SceneObject bar, Color color, int order) =>
        new SceneObject(name, bar)
            .Add(new Sprite { Picture = Pictures.Get("ui/bar_plain"), Tint = color, SortingLayer = SortingLayers.WorldMarks, SortingOrder = order });

    /// <summary>Pictures of the interface have their pivots in a corner.</summary>
    private static void Place(Sprite bar, float x, Vector2 size)
    {
        // The scale brings the picture to the wanted size; the shift then takes off its centre's
        // share of that size, so that its middle lies on x.
        bar.Object.LocalScale = size / bar.Picture!.WorldSize;
        bar.Object.LocalPosition = new Vector2(x, 0f) - bar.Picture.Frame.Centre / bar.Picture.Frame.Size * size;
    }

    public void InitEliteHealthbar(CreatureBody body, float percentage)
    {
        creatureBody = body;
        SetPercentage(percentage);
        Object.Active = true;
        // Puts it in its place at once, and not only when the next Late comes.
        Late();
    }

    /// <summary>From 0 to 1; it drains towards the west.</summary>
    public void SetPercentage(float percentage)
    {
        percentage = Math.Clamp(percentage, 0f, 1f);
        // The middle moves by half of what is lost, so the left end stays at -0.75: at 0.5 the bar
        // is 0.75 wide, its middle at -0.375, and it ends at 0.
        Place(image_redBar, (percentage - 1f) * Width * 0.5f, new Vector2(Width * percentage, Height));
    }

    public override void Late()
    {
        if (creatureBody.Exists() && creatureBody.eliteHealthbarTargetPoint is { } point)
            Object.Position = new Vector2(creatureBody.EliteHealthbarTargetWorldPositionX, point.Position.Y);
    }
}
