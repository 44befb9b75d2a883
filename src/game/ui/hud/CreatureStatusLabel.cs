namespace Cindervale;

/// <summary>One debuff of a player's creature: its sign, its name, and a ring that empties while it runs out.</summary>
public sealed class CreatureStatusLabel : CinderBehaviour
{
    private const float AnimationDuration = 0.25f; // seconds
    public const float IconSize = 34f;

    private static readonly Color ringOfGood = Color.Hex("#7fe05a");
    private static readonly Color ringOfBad = Color.Hex("#ff4a4a");

    private readonly Timer timer = new();
    private CreatureStatusPanel parentPanel = null!;
    private CreatureStatusLabelState state;
    private UIImage background = null!, circle = null!, icon = null!, innerArcFadeTop = null!, innerArcFadeBottom = null!, circleBevel = null!;
    private UIText text = null!;
    private UIGroup canvasGroup = null!;
    private UIRect disc = null!;
    private UISizeWish size = null!;
    private UILayoutHorizontal line = null!;
    private float widthBeforeFadingOut;

    public Debuff Debuff { get; private set; } = null!;
    public bool IsLeaving => state == CreatureStatusLabelState.FadingOut;

    internal static CreatureStatusLabel Make(CreatureStatusPanel panel)
    {
        var whole = UIRect.Make("debuff", panel.Object, active: false);
        var line = whole.Object.Add(new UILayoutHorizontal
        {
            Spacing = 6f,
            ControlsWidths = true,
            ControlsHeights = true,
            Align = UIAlign.MiddleLeft,
        });
        var background = Widgets.Image("background", whole, "ui/tag");
        background.Rect.IgnoresLayout = true;
        background.Rect.Stretch(new UIEdges(IconSize / 2f, 0f, 3f, 3f));

        var disc = UIRect.Make("disc", whole);
        disc.Object.Add(new UISizeWish { MinimumWidth = IconSize, PreferredWidth = IconSize, PreferredHeight = IconSize });
        var label = whole.Object.Add(new CreatureStatusLabel
        {
            parentPanel = panel,
            line = line,
            disc = disc,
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
        debuff.Hold();
        var profile = debuff.Profile;
        (background.Tint, circle.Tint) = (profile.labelBackgroundColor, profile.labelBackgroundColor);
        (innerArcFadeTop.Tint, innerArcFadeBottom.Tint) = (profile.labelInnerArcFadeColor, profile.labelInnerArcFadeColor.WithAlpha(0.329f));
        icon.Picture = profile.LabelSprite;
        icon.Object.LocalAngle = 0f;
        circleBevel.Tint = debuff.IsGood ? ringOfGood : ringOfBad;
        circleBevel.Object.Active = debuff.IsGood || debuff.IsBad;
        line.Padding = new UIEdges(0f, parentPanel.HasNames ? 14f : 0f, 0f, 0f);
        UpdateName();

        size.PreferredWidth = -1f; // as its words need
        size.MinimumWidth = -1f;
        Object.LocalScale = Vector2.One;
        text.MadeAtScale = null;
        Enter(CreatureStatusLabelState.DoingIntroAnimation);
        Object.Active = true;
        Frame();
    }

    internal void UpdateName() => text.Text = Debuff.Name;

    internal void FadeOut()
    {
        if (IsLeaving)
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
        text.Object.Active = background.Enabled = parentPanel.HasNames;
        circleBevel.FillAmount = Debuff.timer.HasDuration ? Debuff.timer.PercentageRemaining : 1f;
        icon.Object.LocalAngle += Debuff.Profile.labelIconRotationSpeed * Clock.Delta;
        float done = timer.PercentageDoneSmoothStep;
        switch (state)
        {
            case CreatureStatusLabelState.DoingIntroAnimation:
                // Only the sign is larger for a moment: the names beside it can still be read.
                disc.Object.LocalScale = new Vector2(1.3f - 0.3f * done);
                canvasGroup.Alpha = done;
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
