/*
 * Keeps the stack of notifications: it creates or reuses panels, places them and lets touches
 * dismiss them. CreateNotification leads to DisplayNotification, which puts a panel at the front
 * of currentDivs; Frame then advances each one, adds up their heights and moves finished ones to
 * availableDivs. A panel is in one of the two collections, not in both. The component and its
 * canvas are on only while there are panels to show.
 */
namespace Cindervale;

/// <summary>The small messages at the side of the screen that need no answer. The newest stands on top and pushes the others down.</summary>
public sealed partial class NotificationSystem : CinderBehaviour, ITakesInput
{
    private const float Gap = 6f, Top = -190f, AboveDisplays = 112f, FromSide = 22f, FromSideOfMenu = 6f; // canvas units
    private const float DownMenu = 0.5f; // of the screen: pages leave this part of their right side free
    private const float DismissDuration = 0.4f; // seconds

    public static readonly NotificationColorProfile colorProfile_default = Profile("#b9a88c");
    public static readonly NotificationColorProfile colorProfile_green = Profile("#7bc558");
    public static readonly NotificationColorProfile colorProfile_red = Profile("#f0374a");
    public static readonly NotificationColorProfile colorProfile_gold = Profile("#ffc145");
    public static readonly NotificationColorProfile colorProfile_grey = Profile("#8f8798");
    public static readonly NotificationColorProfile colorProfile_purpleCurse = Profile("#b06cf0");

    private readonly List<NotificationDiv> currentDivs = []; // newest first
    private readonly Stack<NotificationDiv> availableDivs = [];
    private UICanvas canvas = null!;
    private UIRect stack = null!;

    /// <summary>
    /// One colour gives all four: lightened for the title, darkened for the two streaks, and
    /// unchanged for the glow.
    /// </summary>
    private static NotificationColorProfile Profile(string color) =>
        new(Color.Blend(Color.Hex(color), Color.White, 0.35f), Color.Blend(Color.Hex(color), Widgets.Ink, 0.45f),
            Color.Blend(Color.Hex(color), Widgets.Ink, 0.65f), Color.Hex(color));

    public override void OnCreated()
    {
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Notifications, active: false);
        stack = Widgets.Group("stack", canvas.Rect, Vector2.One, Vector2.Zero, Vector2.Zero);
        game.SetInputTaker(InputOrder.Notifications, this);
        Enabled = false;
    }

    /// <summary>Title and text are already in the player's language.</summary>
    public static void CreateNotification(
        Picture? sprite, string title, string description, NotificationColorProfile colorProfile, float duration = FloatConsts.NotificationDuration_Normal)
    {
        Log.Info($"Notification: {title}: {description}");
        game.notificationSystem.DisplayNotification(new Notification(sprite, title, description, colorProfile, duration));
    }

    public void DisplayNotification(Notification notification)
    {
        canvas.Object.Active = Enabled = true;
        var div = availableDivs.Count > 0 ? availableDivs.Pop() : NotificationDiv.Make(stack);
        currentDivs.Insert(0, div);
        div.Object.ChildIndex = 0; // it slides out from below the older ones
        div.SetNotification(notification);
        // Gives the panel its place and its first alpha at once, not those of its last use. The
        // extra call does not hurry the others, since their progress comes from timers and not
        // from the number of calls.
        Frame();
    }

    public override void Frame()
    {
        float top = 0f;
        for (int i = 0; i < currentDivs.Count; i++)
        {
            var div = currentDivs[i];
            if (!div.Advance())
            {
                // The next panel moves into this index, so i steps back or that panel would be
                // skipped in this frame.
                currentDivs.RemoveAt(i--);
                availableDivs.Push(div);
                continue;
            }
            div.PlaceAt(-top);
            // A panel 80 high that is halfway through Appearing pushes the next one down by 80 *
            // 0.5 + 6 = 46.
            top += div.panelRect.Height * div.Unfolded + Gap;
        }

        PlaceStack(top);
        if (currentDivs.Count == 0)
            canvas.Object.Active = Enabled = false;
    }

    /// <summary>
    /// The stack hangs from the upper right corner of the canvas, so y is negative downwards. For
    /// two players its lower end stays 112 above the bottom and it grows upwards: with a canvas
    /// 1080 high, a height of 200 and a scale of 1, y is 112 + 200 - 1080 = -768.
    /// </summary>
    private void PlaceStack(float height)
    {
        float scale = canvasMenu.IsVisibleAtAll ? 1f : Banner.ScaleForScreen;
        stack.Object.LocalScale = new Vector2(scale);
        // Two heroes on one screen, and what they read above chests, are often near its upper corner, but hardly ever down here.
        stack.AnchoredPosition = canvasMenu.IsVisibleAtAll ? new Vector2(-FromSideOfMenu, -canvas.Rect.Height * DownMenu)
            : game.activeHumanPlayers.Count == 2 ? new Vector2(-FromSide, AboveDisplays + height * scale - canvas.Rect.Height)
            : new Vector2(-FromSide, Top);
    }

    #region Fingers wipe them away

    /// <summary>
    /// The order matters: TouchedBy reads the input device, so it is asked last, when a touchscreen
    /// and a finger on it are certain.
    /// </summary>
    public bool TakesInputFrom(Player player) =>
        currentDivs.Count > 0 && player is { IsSystemPlayer: true, InputDeviceIsTouchscreen: true, AnyTouchIsDown: true } && TouchedBy(player) != null;

    public void ProcessInputForPlayer(Player player)
    {
        // The panel leaves Visible with this, so a finger that stays down does not find it again
        // and restart the fade.
        TouchedBy(player)?.SetStateDisappearing(DismissDuration);
        InputPreventer.PreventInput();
    }

    private NotificationDiv? TouchedBy(Player player)
    {
        var pixel = player.inputDevice!.GetFirstTouchPosition;
        return currentDivs.Find(div => div.IsFullyVisible && div.ContainsPosition(pixel));
    }

    #endregion
}
