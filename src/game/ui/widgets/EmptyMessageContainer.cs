/*
 * A dark box in the middle of a panel, with an optional picture, a text and a loading sign stacked
 * in it. Make builds it with picture and loading sign switched off; callers then use SetPicture
 * and SetText, and switch loadingSoul themselves. Layout and fitter find the height, whereas the
 * width is set by SetText. Frame hides the box by its alpha while the input prompt is open, which
 * leaves the object itself active.
 */
namespace Cindervale;

/// <summary>Stands in a panel that has nothing to show, and says so.</summary>
public sealed class EmptyMessageContainer : CinderBehaviour
{
    private const float SideMargin = 32f, HeightOfPicture = 64f; // canvas units

    /// <summary>
    /// The width given to Make, margins included: the basis for the limits in SetText.
    /// </summary>
    private float widest;
    public TwinText text = null!;
    private UIGroup group = null!;
    private UIImage picture = null!;

    /// <summary>Turns while something is being fetched.</summary>
    public UIImage loadingSoul = null!;

    public static EmptyMessageContainer Make(UIRect parent, float width)
    {
        // The height of 1 is only a start, since the fitter below replaces it with what the
        // content needs.
        var box = Widgets.Group("empty", parent, new Vector2(0.5f), Vector2.Zero, new Vector2(width, 1f));
        box.Object.Add(new UIImage { Picture = Pictures.Get("ui/panel_dark") });
        box.Object.Add(new UILayoutVertical
        {
            Padding = new UIEdges(SideMargin, 26f),
            Spacing = 12f,
            ControlsWidths = true,
            ControlsHeights = true,
            FillsWidth = true,
            Align = UIAlign.Centre,
        });
        box.Object.Add(new UIFitter { Vertical = UIFit.Preferred });
        var soul = Widgets.Image("loading", box, "ui/hud_soul");
        soul.KeepsAspect = true;
        // The layout controls the heights, so the picture has to state its wish here.
        soul.Object.Add(new UISizeWish { PreferredHeight = 40f });
        soul.Object.Active = false;
        var picture = Widgets.Image("picture", box, null);
        picture.KeepsAspect = true;
        picture.Object.Add(new UISizeWish { PreferredHeight = HeightOfPicture });
        picture.Object.Active = false;
        var text = TwinText.Make("text", box.Object);
        text.Hidden.Align = text.Visible.Align = UIAlign.Centre;
        text.Tint = Widgets.Lilac;
        return box.Object.Add(
            new EmptyMessageContainer { widest = width, text = text, picture = picture, loadingSoul = soul, group = box.Object.Add<UIGroup>() });
    }

    /// <summary>A box to type in comes to the same place.</summary>
    public override void Frame() => group.Alpha = game.inputPrompt.Object.Active ? 0f : 1f;

    /// <param name="name">Null for none.</param>
    public void SetPicture(string? name)
    {
        picture.Object.Active = name != null;
        picture.Picture = name == null ? null : Pictures.Get(name);
    }

    public void SetText(string words)
    {
        text.Text = words;
        // The text must be set first, because it is measured here. With a widest of 400 the words
        // may take 336: a balanced width of 300 gives a box of 364, while 200 would give 264 and
        // is raised to the minimum of 300.
        Object.Get<UIRect>()!.Width = MathF.Max(0.75f * widest, text.Visible.BalancedWidth(widest - 2f * SideMargin) + 2f * SideMargin);
    }
}
