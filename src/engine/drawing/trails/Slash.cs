namespace Cindervale.Engine;

/// <summary>
/// The arc that a blow leaves in the air: a crescent in the colour of the weapon, and a light one in it. Both are solid for four pictures, and then thin out from
/// behind, without ever becoming a veil: a still picture shows that somebody struck, and with what, and the next ones are free for what follows.
/// </summary>
public sealed class Slash : Component
{
    private const float SolidFor = 3.5f / 60f, ThinsEvery = 1.5f / 60f; // seconds
    private const float From = 14f, To = -6f; // degrees

    private static readonly string[] stages = ["a", "b", "c", "d"];

    private readonly Picture[] pictures = new Picture[stages.Length];
    private Sprite wide = null!, narrow = null!;
    private int first; // of the pictures
    private float age = float.PositiveInfinity;
    private float size = 1f;
    private float up = 1f; // -1 if it rises
    private string? drawn; // the shape of the pictures

    public Color Color = Color.Hex("#ff8f2a");
    public Color Core = Color.Hex("#fff6ea");
    public SortingLayer Layer;
    public int Order;

    /// <summary>Goes on while the game is paused.</summary>
    public bool IsUnscaled;

    /// <summary>Of a shot, which no blade swings round.</summary>
    public bool IsStraight;

    /// <summary>Seconds for which it is solid beyond its four pictures.</summary>
    public float Lingers;

    /// <summary>That of the blade: pictures/fx/arc_of_[shape]_a to _d, each thinner than the one before.</summary>
    public string Shape = "axe";

    public bool IsShown => Stage < stages.Length;

    private int Stage => first + (age < SolidFor + Lingers ? 0 : 1 + (int)MathF.Min(stages.Length, (age - SolidFor - Lingers) / ThinsEvery));

    public override void FirstFrame()
    {
        TakeShape();
        wide = Make(Order);
        narrow = Make(Order + 1);
        Draw();
    }

    /// <summary>Shows it at its object, whose right side is the side of the foe.</summary>
    /// <param name="isThin">That of a blow that meets nobody.</param>
    /// <param name="rises">Otherwise it comes down.</param>
    public void Show(bool isThin = false, bool rises = false) => ShowFrom(isThin ? 2 : 0, rises);

    /// <summary>The blade is still on its way: the arc is as long as what it has done of it.</summary>
    /// <param name="part">From 0 to 1.</param>
    public void Grow(float part, bool rises) => ShowFrom(Math.Clamp((int)((1f - part) * stages.Length), 1, stages.Length - 1), rises);

    private void ShowFrom(int stage, bool rises)
    {
        (age, first, size, up) = (0f, stage, 1f, rises ? -1f : 1f);
        TakeShape();
        if (wide != null!) // before its first frame it has none
            Draw();
    }

    /// <summary>The blade was stopped.</summary>
    public void End()
    {
        age = float.PositiveInfinity;
        if (wide != null!)
            Draw();
    }

    /// <summary>It was a heavier blow than it seemed.</summary>
    public void Swell(float newSize)
    {
        size = newSize;
        if (wide != null!)
            Draw();
    }

    /// <summary>Its weapon is put away, and whoever takes it next has not struck.</summary>
    public override void OnDisabled() => End();

    public override void Frame()
    {
        if (!wide.Enabled)
            return;
        age += IsUnscaled ? Clock.UnscaledDelta : Clock.Delta;
        Draw();
    }

    private void Draw()
    {
        int stage = Stage;
        float left = MathF.Max(0f, 1f - age / (SolidFor + Lingers + ThinsEvery * (stages.Length - 1)));
        float angle = IsStraight ? 0f : up * float.Lerp(To, From, left * left);
        Show(wide, stage, Color, angle);
        Show(narrow, stage + 1, Core, angle);
    }

    private void TakeShape()
    {
        if (drawn == Shape)
            return;
        drawn = Shape;
        for (int i = 0; i < stages.Length; i++)
            Pictures.Load(pictures[i] = Pictures.Get($"fx/arc_of_{Shape}_{stages[i]}")); // or the first blow would leave none
    }

    private Sprite Make(int order) => new SceneObject("slash", Object).Add(new Sprite { SortingLayer = Layer, SortingOrder = order });

    private void Show(Sprite sprite, int stage, Color color, float angle)
    {
        sprite.Enabled = stage < stages.Length;
        if (!sprite.Enabled)
            return;
        sprite.Picture = pictures[stage];
        sprite.Tint = color;
        sprite.Object.SetLocalPlacement(Vector2.Zero, angle, new Vector2(size, up * size));
    }
}
