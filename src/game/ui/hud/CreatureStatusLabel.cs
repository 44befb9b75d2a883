/*
 * Shows one debuff and animates its coming and going. The panel makes a label once with Make and
 * then reuses it: Begin ties it to a debuff and starts the intro, Frame keeps ring and icon up to
 * date, and FadeOut starts the shrinking. When that is done, the label hands itself back to the
 * panel, and a later Begin has to undo everything the fading changed.
 */
namespace Cindervale;

/// <summary>One debuff of a player's creature: its sign, its name, and a ring that empties while it runs out.</summary>
public sealed class CreatureStatusLabel : CinderBehaviour
{
    private const float AnimationDuration = 0.25f; // seconds
    private const float IconSize = 34f;

    private static readonly Color ringOfGood = Color.Hex("#7fe05a");
    private static readonly Color ringOfBad = Color.Hex("#ff4a4a");

    private readonly Timer timer = new();
    private CreatureStatusPanel parentPanel = null!;
    private CreatureStatusLabelState state;
    private UIImage background = null!, circle = null!, icon = null!, innerArcFadeTop = null!, innerArcFadeBottom = null!, circleBevel = null!;
    private UIText text = null!;
    private UIGroup canvasGroup = null!;
    private UISizeWish size = null!;
    /// <summary>
    /// Measured once when fading begins; Frame shrinks from this fixed value, since the current
    /// width changes along the way.
    /// </summary>
    private float widthBeforeFadingOut;

    public Debuff Debuff { get; private set; } = null!;

    /// <summary>
    /// The new label is inactive and has neither debuff nor icon picture; Begin must follow before
    /// it is shown.
    /// </summary>
    internal static CreatureStatusLabel Make(CreatureStatusPanel panel)
    {
        var whole = UIRect.Make("debuff", panel.Object, active: false);
        whole.Object.Add(new UILayoutHorizontal
        {
            Padding = new UIEdges(0f, 14f, 0f, 0f),
            Spacing = 6f,
            ControlsWidths = true,
            ControlsHeights = true,
            Align = UIAlign.MiddleLeft,
        });
        var background = Widgets.Image("background", whole, "ui/tag");
        // Lies behind disc and name without taking a place of its own in the row.
        background.Rect.IgnoresLayout = true;
        background.Rect.Stretch(new UIEdges(IconSize / 2f, 0f, 3f, 3f));

        var disc = UIRect.Make("disc", whole);
        disc.Object.Add(new UISizeWish { MinimumWidth = IconSize, PreferredWidth = IconSize, PreferredHeight = IconSize });
        var label = whole.Object.Add(new CreatureStatusLabel
        {
            parentPanel = panel,
            background = background,
            circle = Widgets.Image("circle", disc, "ui/status_disc"),
            innerArcFadeTop = Widgets.Image("upper light", disc, "fx/glow"),
            innerArcFadeBottom = Widgets.Image("lower light", disc, "fx/glow"),
            icon = Widgets.Image("icon", disc, null),
            circleBevel = Widgets.Image("ring", disc, "ui/status_ring"),
            text = Widgets.Heading("name", whole, 15, UIAlign.MiddleLeft),
            canvasGroup = whole.Object.Add<UIGroup>(),
            size = whole.Object.Add(new UISizeWish()),
        });
        label.innerArcFadeTop.Rect.Stretch(new UIEdges(3f, 3f, -4f, 14f));
        label.innerArcFadeBottom.Rect.Stretch(new UIEdges(3f, 3f, 14f, -4f));
        label.icon.Rect.Stretch(new UIEdges(5f));
        label.icon.KeepsAspect = true;
        label.circleBevel.Fill = UIFill.Clockwise;
        return label;
    }

    internal void Begin(Debuff debuff)
    {
        Debuff = debuff;
        // The debuff may leave the creature while its label still fades and reads it. ReturnToPool
        // lets go of it again, once for each Begin.
        debuff.Hold();
        var profile = debuff.Profile;
        (background.Tint, circle.Tint) = (profile.labelBackgroundColor, profile.labelBackgroundColor);
        (innerArcFadeTop.Tint, innerArcFadeBottom.Tint) = (profile.labelInnerArcFadeColor, profile.labelInnerArcFadeColor.WithAlpha(0.329f));
        icon.Picture = profile.LabelSprite;
        icon.Object.LocalAngle = 0f;
        circleBevel.Tint = debuff.IsGood ? ringOfGood : ringOfBad;
        // A debuff that is neither good nor bad has no ring.
        circleBevel.Object.Active = debuff.IsGood || debuff.IsBad;
        UpdateName();

        // A reused label still has the width, alpha and text scale at which its last fading ended.
        size.PreferredWidth = -1f; // as its words need
        size.MinimumWidth = -1f;
        canvasGroup.Alpha = 1f;
        text.MadeAtScale = null;
        Enter(CreatureStatusLabelState.DoingIntroAnimation);
        Object.Active = true;
        // Sets ring and scale at once, because a reused label was left at scale 0.
        Frame();
    }

    internal void UpdateName() => text.Text = Debuff.Name;

    internal void FadeOut()
    {
        // The panel calls this in every frame while the debuff is gone. Without this check the
        // timer would start anew each time and the label would never vanish.
        if (state == CreatureStatusLabelState.FadingOut)
            return;
        widthBeforeFadingOut = Object.Get<UIRect>()!.Width;
        text.MadeAtScale = 1f; // or all letters would be drawn anew for each size on the way
        Enter(CreatureStatusLabelState.FadingOut);
    }

    private void Enter(CreatureStatusLabelState newState)
    {
        state = newState;
        timer.SetNewDuration(AnimationDuration);
    }

    public override void Frame()
    {
        // With 4 of 10 seconds left the ring is filled to 0.4; a debuff without a duration keeps
        // it full.
        circleBevel.FillAmount = Debuff.timer.HasDuration ? Debuff.timer.PercentageRemaining : 1f;
        icon.Object.LocalAngle += Debuff.Profile.labelIconRotationSpeed * Clock.Delta;
        float done = timer.PercentageDoneSmoothStep;
        switch (state)
        {
            case CreatureStatusLabelState.DoingIntroAnimation:
                // Starts at 1.3, passes 1.15 at half time and settles at 1.
                Object.LocalScale = new Vector2(1.3f - 0.3f * done);
                if (timer.IsDone)
                    state = CreatureStatusLabelState.ShowingIdle;
                break;
            case CreatureStatusLabelState.FadingOut:
                // The labels beside it move up while it vanishes.
                (size.MinimumWidth, size.PreferredWidth) = (0f, widthBeforeFadingOut * (1f - done));
                Object.LocalScale = new Vector2(1f - done);
                canvasGroup.Alpha = 1f - done;
                if (timer.IsDone)
                    parentPanel.ReturnToPool(this);
                break;
        }
    }
}

public enum CreatureStatusLabelState : byte
{
    Null = 0,
    DoingIntroAnimation = 1,
    ShowingIdle = 2,
    FadingOut = 3,
}
