/*
 * Keeps one badge per creature in a list. ShowCreature finds or makes the badge and hands it the
 * creature at once, because Late reads it. In Late the badge decides whether it is seen and where
 * it lies; once its creature is gone, it leaves the list and destroys itself. Name, portrait and
 * colour change only through ShowCreature, not from frame to frame.
 */
namespace Cindervale;

/// <summary>Badges at the edge of the screen that point to friends on other machines.</summary>
public sealed class OffscreenIndicatorCanvas : CinderBehaviour
{
    private readonly List<OffscreenIndicator> indicators = [];

    public override void OnCreated()
    {
        Object.Layer = Layer.UI;
        Object.Add(new UICanvas { SortingLayer = SortingLayers.World });
    }

    /// <summary>Once for each of them; after that it shows how he looks now.</summary>
    public void ShowCreature(Creature creature)
    {
        var indicator = indicators.Find(indicator => indicator.creature == creature);
        if (indicator == null)
            indicators.Add(indicator = OffscreenIndicator.Make(Object));
        indicator.SetCreatureValues(creature);
    }

    internal void OnIndicatorAboutToBeDestroyed(OffscreenIndicator indicator) => indicators.Remove(indicator);
}

/// <summary>Lies on the line from the middle of the screen to its creature while nobody sees that.</summary>
public sealed class OffscreenIndicator : CinderBehaviour
{
    // Pixels at the usual size.
    private const float FixedMargin = 115f;
    private const float BadgeSize = 92f;
    private const float PortraitSize = 68f;
    private const float DistanceOfArrow = 62f;

    private UIRect container = null!, arrowPivot = null!;
    private UIImage image_avatar = null!, image_badge = null!, image_triangle = null!, nameBack = null!;
    private UIText name = null!;

    public Creature creature = null!;

    /// <summary>
    /// While this is false, Place and ArrowAngle keep their last values, since Lay is not reached
    /// or returns before it sets them.
    /// </summary>
    public bool IsShown => container.Object.Active;
    public Vector2 Place => Object.Position;
    public float ArrowAngle => arrowPivot.Object.LocalAngle;

    public static OffscreenIndicator Make(SceneObject canvas)
    {
        var rect = UIRect.Make("OffscreenIndicator", canvas).Place(new Vector2(0.5f), Vector2.Zero, new Vector2(BadgeSize));
        var container = UIRect.Make("container", rect, active: false).Stretch();
        // Has no size and lies in the middle, so turning it swings the triangle round the badge at
        // a fixed distance.
        var pivot = Widgets.Group("arrow", container, new Vector2(0.5f), Vector2.Zero, Vector2.Zero);
        var indicator = rect.Object.Add(new OffscreenIndicator
        {
            container = container,
            arrowPivot = pivot,
            image_triangle = Widgets.Image("triangle", pivot, "ui/offscreen_arrow"),
            image_badge = Widgets.Image("badge", container, "ui/offscreen_badge"),
            image_avatar = Widgets.Image("portrait", container, picture: null),
            nameBack = Widgets.Image("label", container, "ui/tag"),
        });
        indicator.image_triangle.Rect.Place(new Vector2(0.5f), new Vector2(0f, DistanceOfArrow), new Vector2(36f, 30f));
        indicator.image_avatar.Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(PortraitSize));
        indicator.name = Widgets.Label("name", indicator.nameBack.Rect, (int)CreatureNameLabel.DefaultFontSize);
        indicator.name.Wraps = false;
        return indicator;
    }

    public void SetCreatureValues(Creature newCreature)
    {
        creature = newCreature;
        // The body must exist here, whereas Late only hides the badge without one.
        image_avatar.Picture = creature.body!.profile.squarePortrait;
        name.Text = UIText.Plain(creature.PlayerStruct?.name ?? "");
        // Comes after the text, from which the width is measured: a name 80 wide gets a plate of
        // 100.
        nameBack.Rect.Place(new Vector2(0.5f, 0f), new Vector2(0f, -4f), new Vector2(name.PreferredWidth + 20f, 24f));
        image_badge.Tint = image_triangle.Tint = nameBack.Tint = creature.ColorOfPlayer.creatureLabelBackgroundColor;
    }

    public override void Late()
    {
        if (!creature.Exists())
        {
            // Must leave the list, or ShowCreature could find a destroyed badge.
            game.offscreenIndicatorCanvas.OnIndicatorAboutToBeDestroyed(this);
            Object.Destroy();
            return;
        }

        // Lay comes last because it moves the badge, which may happen only if all the rest holds.
        // The container is switched, not the object that carries this Late.
        container.Object.Active = creature.body is { } body && body.Object.ActiveInTree && Camera.Main.Exists() && !db.gameState_showingCutscene.IsOnStack &&
            creature.NameLabel is not { IsVisibleOnScreen: true } && !body.IsCompletelyVisible(checkUiObstruction: true)
                && Lay(Camera.Main.ToPixel(body.CenterPointPosition));
    }

    /// <summary>False if he is in the middle of the screen, behind a panel.</summary>
    private bool Lay(Vector2 target)
    {
        float scale = app.options.uiScale.UpscalePercentage;
        var centre = Camera.Main!.PixelSize * 0.5f;
        var way = target - centre;
        var room = Canvas_ScreenBounds.Seen.Size * 0.5f - new Vector2(FixedMargin * scale);
        // Where the line leaves the rectangle within the margins.
        float share = MathF.Min(
            way.X == 0f ? float.PositiveInfinity : room.X / MathF.Abs(way.X), way.Y == 0f ? float.PositiveInfinity : room.Y / MathF.Abs(way.Y));
        // With 1920 by 1080 pixels seen at scale 1, room is 845 by 425. A friend 1690 to the right
        // and 200 up gives 0.5, so the badge lies 845 and 100 from the centre. One at 400 and 100
        // gives about 2.1: he is within the margins. No way at all gives infinity and ends here
        // too.
        if (share > 1f)
            return false;
        Object.Position = centre + way * share;
        Object.LocalScale = new Vector2(scale);
        // The triangle sits above its pivot, while angles count from the right, hence the quarter
        // turn.
        arrowPivot.Object.LocalAngle = Turn.AngleOf(way) - 90f;
        return true;
    }
}
