namespace Cindervale;

/// <summary>An icon and how many of it the player has. A new number jumps.</summary>
public sealed class HudCounter : CinderBehaviour
{
    private const float JumpDuration = 0.3f; // seconds
    private const float LargestJump = 0.45f, RoomBeside = 12f; // part of its size, and canvas units: the neighbours stay legible

    public UIImage icon = null!;
    public UIText number = null!;
    public Scaler scaler = null!;
    private UISizeWish iconSize = null!;

    /// <summary>The next one in a row.</summary>
    public static HudCounter Make(string name, UIRect row, string picture, Color tint)
    {
        var whole = UIRect.Make(name, row);
        whole.Object.Add(new UILayoutHorizontal { Spacing = 5f, ControlsWidths = true, ControlsHeights = true, Align = UIAlign.MiddleLeft });
        var icon = Widgets.Image("icon", whole, picture);
        icon.KeepsAspect = true;
        var number = Widgets.Heading("number", whole, 22, UIAlign.MiddleLeft, tint);
        return whole.Object.Add(new HudCounter
        {
            icon = icon,
            iconSize = icon.Object.Add(new UISizeWish()),
            number = number,
            scaler = number.Object.Add(new Scaler { duration = JumpDuration }),
        });
    }

    public void SetSize(float icons, int figures)
    {
        (iconSize.PreferredWidth, iconSize.PreferredHeight, iconSize.MinimumWidth) = (icons, icons, icons);
        number.FontSize = figures;
    }

    public void Show(string text, bool animate)
    {
        bool isNew = number.Text != text;
        number.Text = text;
        if (!animate || !isNew || !Object.ActiveInTree)
            return;
        scaler.scaleA = new Vector2(1f + MathF.Min(LargestJump, RoomBeside / MathF.Max(1f, number.PreferredWidth)));
        scaler.BeginScaling();
    }

    /// <summary>Particles that burst from the icon when the game says so.</summary>
    public ParticleSystem AddBurst(string recipe)
    {
        var rect = UIRect.Make(recipe, icon.Rect);
        var system = rect.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get(recipe), PlaysAtOnce = false });
        rect.Object.Add<UIParticles>();
        return system;
    }
}
