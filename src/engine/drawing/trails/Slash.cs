namespace Cindervale.Engine;

/// <summary>
/// The arc of light that a blow leaves for a tenth of a second: a wide one in the colour of the weapon, and a narrow bright one on it. It comes down with
/// the blade, and thins out so fast that whoever is struck can be seen behind it.
/// </summary>
public sealed class Slash : Component
{
    private const float Seconds = 0.13f;
    private const float From = 52f, To = -26f; // degrees

    private Sprite wide = null!, narrow = null!;
    private float age = Seconds;
    private float light = 1f;
    private float up = 1f; // -1 if it rises

    public Color Color = Color.Hex("#ff6a2a");
    public Color Core = Color.Hex("#ffe9c0");
    public SortingLayer Layer;
    public int Order;

    public bool IsShown => age < Seconds;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled;

    public override void FirstFrame()
    {
        wide = Make(Order);
        narrow = Make(Order + 1);
        if (age >= Seconds)
            Hide();
        else
            Draw();
    }

    /// <summary>Shows it at its object, whose right side is the side of the foe.</summary>
    /// <param name="strength">Less than 1 for a blow that meets nobody.</param>
    /// <param name="rises">Otherwise it comes down.</param>
    public void Show(float strength = 1f, bool rises = false)
    {
        (age, light, up) = (0f, strength, rises ? -1f : 1f);
        if (wide != null!) // before its first frame it has none
            Draw();
    }

    public override void Frame()
    {
        if (age >= Seconds)
            return;
        age += IsUnscaled ? Clock.UnscaledDelta : Clock.Delta;
        if (age >= Seconds)
            Hide();
        else
            Draw();
    }

    private void Draw()
    {
        float left = 1f - age / Seconds;
        float angle = float.Lerp(To, From, left * left * left);
        Show(wide, Color.WithAlpha(0.7f * left * light), 1.16f - 0.08f * left, angle);
        Show(narrow, Core.WithAlpha(0.8f * left * left * light), 1f, angle + 6f);
    }

    private Sprite Make(int order) =>
        new SceneObject("slash", Object)
            .Add(new Sprite { Picture = Pictures.Get("fx/slash"), Blend = Blend.Additive, SortingLayer = Layer, SortingOrder = order });

    private void Show(Sprite sprite, Color color, float size, float angle)
    {
        sprite.Enabled = true;
        sprite.Tint = color;
        sprite.Object.SetLocalPlacement(Vector2.Zero, up * angle, new Vector2(size, up * size));
    }

    private void Hide() => wide.Enabled = narrow.Enabled = false;
}
