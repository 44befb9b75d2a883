namespace Cindervale;

/// <summary>One of the things that can be chosen, on its seat.</summary>
public sealed class ChooserIcon : CinderBehaviour
{
    private const float Size = 98f; // canvas units
    private const float FallsFrom = 1.15f;

    /// <summary>How bright the seats are that are not chosen.</summary>
    private const float Resting = 0.62f;

    private UIImage glow = null!, seat = null!, icon = null!, star = null!, mouseHoverGlow = null!;
    private Color color, chosenColor;
    private SceneObject lockedContainer = null!;
    private Scaler scaler = null!;
    public TouchArea touchArea = null!;

    public UIRect Rect { get; private set; } = null!;

    public static ChooserIcon Make(UIRect parent)
    {
        var whole = Widgets.Group("icon", parent, new Vector2(0.5f, 1f), Vector2.Zero, new Vector2(Size));
        whole.Pivot = new Vector2(0.5f);
        var result = new ChooserIcon
        {
            Rect = whole,
            glow = Widgets.Image("glow", whole, "fx/glow"),
            seat = Widgets.Image("seat", whole, "ui/slot"),
            icon = Widgets.Image("picture", whole, null),
        };
        result.glow.Rect.Stretch(new UIEdges(-36f));
        result.icon.KeepsAspect = true;
        result.icon.Rect.Stretch(new UIEdges(16f));
        result.star = Widgets.Image("bonus", whole, "icon/bonus_reward_star");
        result.star.KeepsAspect = true;
        result.star.Rect.Place(Vector2.One, new Vector2(13f, 13f), new Vector2(36f));
        result.mouseHoverGlow = Widgets.Image("pointer", whole, "ui/focus", CanvasMenu.hoverColor);
        result.mouseHoverGlow.Rect.Stretch(new UIEdges(-7f));
        result.mouseHoverGlow.Object.Active = false;
        var padlock = Widgets.Image("padlock", whole, "ui/padlock");
        padlock.KeepsAspect = true;
        padlock.Rect.Place(new Vector2(1f, 0f), new Vector2(4f, -4f), new Vector2(34f));
        result.lockedContainer = padlock.Object;
        result.scaler = whole.Object.Add(new Scaler());
        result.scaler.timer.useUnscaledTime = true;
        result.touchArea = whole.Object.Add<TouchArea>();
        return whole.Object.Add(result);
    }

    /// <param name="picture">What it is.</param>
    /// <param name="newColor">Of its seat.</param>
    /// <param name="isLocked">It has to be earned.</param>
    /// <param name="hasBonus">Something comes with it.</param>
    /// <param name="newChosenColor">Of its seat as long as it is the chosen one, and of the light around it; otherwise the same.</param>
    public void Show(Picture picture, Color newColor, bool isLocked, bool hasBonus, Color? newChosenColor = null)
    {
        (color, chosenColor) = (newColor, newChosenColor ?? newColor);
        (icon.Picture, seat.Tint, glow.Tint) = (picture, color, chosenColor.WithAlpha(0.55f));
        icon.Object.LocalAngle = InventoryItemIconObject.AngleOf(picture);
        icon.Rect.Stretch(new UIEdges(icon.Object.LocalAngle != 0f ? 6f : 16f)); // what lies across fills its seat from corner to corner
        icon.Tint = isLocked ? Color.Hex("#8272a0") : Color.White; // one sees who it is, and that he is not there yet
        lockedContainer.Active = isLocked;
        star.Object.Active = hasBonus;
    }

    /// <summary>A click would choose it.</summary>
    public void ShowPointer(bool isOverIt) => mouseHoverGlow.Object.Active = isOverIt;

    /// <param name="enable">It is the chosen one.</param>
    /// <param name="scale">Of its seat; the middle of a row may be larger than its ends.</param>
    /// <param name="animate">It falls into its place.</param>
    /// <param name="longAnimation">Slowly: something has come of it.</param>
    public void EnableGlow(bool enable, float scale, bool animate, bool longAnimation = false)
    {
        scaler.duration = longAnimation ? 0.5f : 0.1f;
        glow.Object.Active = enable;
        ShowPointer(false);
        seat.Tint = enable ? chosenColor : color.WithAlpha(Resting);
        (scaler.scaleA, scaler.scaleB) = (new Vector2(scale * FallsFrom), new Vector2(scale));
        if (enable && animate)
            scaler.BeginScaling();
        else
            scaler.ResetScale();
    }
}
