namespace Cindervale.Engine;

/// <summary>The arc of light that a blow leaves for a tenth of a second: a wide one in the colour of the weapon, and a narrow bright one on it.</summary>
public sealed class Slash : Component
{
    private const float Seconds = 0.14f;

    private Sprite wide = null!, narrow = null!;
    private float age = Seconds;

    public Color Color = Color.Hex("#ff6a2a");
    public Color Core = Color.Hex("#ffe9c0");
    public SortingLayer Layer;
    public int Order;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled;

    public override void FirstFrame()
    {
        wide = Make(Order);
        narrow = Make(Order + 1);
        if (age >= Seconds)
            Hide();
    }

    /// <summary>Shows it at its object, whose right side is the side of the foe.</summary>
    public void Show() => age = 0f;

    public override void Frame()
    {
        if (age >= Seconds)
            return;
        float gone = age / Seconds;
        Show(wide, Color.WithAlpha(0.95f * (1f - gone * gone)), 1.08f + 0.08f * gone, 12f - 20f * gone);
        Show(narrow, Core.WithAlpha(0.9f * (1f - gone)), 1f, 12f - 8f * gone);
        age += IsUnscaled ? Clock.UnscaledDelta : Clock.Delta;
        if (age >= Seconds)
            Hide();
    }

    private Sprite Make(int order) =>
        new SceneObject("slash", Object)
            .Add(new Sprite { Picture = Pictures.Get("fx/slash"), Blend = Blend.Additive, SortingLayer = Layer, SortingOrder = order });

    private static void Show(Sprite sprite, Color color, float size, float angle)
    {
        sprite.Enabled = true;
        sprite.Tint = color;
        sprite.Object.SetLocalPlacement(Vector2.Zero, angle, new Vector2(size));
    }

    private void Hide() => wide.Enabled = narrow.Enabled = false;
}
