/*
 * Draws one found command and is used again for others. Make builds the parts once, Show binds a
 * command and clears what the last use left, and Highlight and ShowState then recolour the row
 * from the command's current state. Enabled is on only while the confirmation border fades, which
 * Frame does until the timer is done.
 */
namespace Cindervale;

/// <summary>A command in the <see cref="DevBar"/>: its name, and at the right what it has switched on or why it will refuse.</summary>
public sealed class DevBarResult : CinderBehaviour
{
    public const float Height = 29f; // canvas units

    private const float ConfirmationDuration = 0.25f; // seconds
    private const int FontSize = 16;
    private const float ForState = 150f, BesideText = 8f; // canvas units

    private static readonly Color green = Color.Hex("#9be15a");

    /// <summary>
    /// Unscaled, so the border also fades while game time is slowed or stopped.
    /// </summary>
    private readonly Timer confirmationBorderTimer = new() { useUnscaledTime = true };
    private UIRect rect = null!;
    private UIImage highlight = null!, confirmationBorder = null!;
    private UIText text_title = null!, text_description = null!;

    /// <summary>
    /// Null until the first Show, which has to come before ShowState or Highlight.
    /// </summary>
    public DevCommand devCommand { get; private set; } = null!;

    public DevBarResult() => Enabled = false;

    public static DevBarResult Make(UIRect parent)
    {
        // Spans the parent's top edge but is 16 units narrower, which leaves 8 at either side.
        var rect = UIRect.Make("result", parent);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot, rect.SizeDelta) = (new Vector2(0f, 1f), Vector2.One, new Vector2(0.5f, 1f), new Vector2(-16f, Height));
        var row = new DevBarResult
        {
            rect = rect,
            highlight = Widgets.Image("highlight", rect, null, Widgets.Ember),
            text_title = Widgets.Label("name", rect, FontSize, UIAlign.MiddleLeft),
            text_description = Widgets.Label("state", rect, FontSize - 2, UIAlign.MiddleRight),
            confirmationBorder = Widgets.Image("done", rect, "ui/focus", green),
        };
        row.text_title.Rect.Stretch(new UIEdges(BesideText, ForState, 0f, 0f));
        row.text_description.Rect.Stretch(new UIEdges(BesideText, BesideText, 0f, 0f));
        row.text_title.Wraps = row.text_description.Wraps = false;
        return rect.Object.Add(row);
    }

    public void Show(DevCommand newDevCommand, float top)
    {
        // Must come first, because Highlight below reads it through ShowState.
        devCommand = newDevCommand;
        rect.AnchoredPosition = new Vector2(0f, -top);
        text_title.WriteToFit(devCommand.Name, FontSize, text_title.Rect.Width);
        Highlight(false);
        // A row from the pool may still be in the middle of its fade.
        StopConfirmationAnimation();
        Object.Active = true;
    }

    public void ShowState()
    {
        // Being switched on wins over being unavailable; a command without IsEnabled never reads
        // as on.
        text_description.Text = devCommand.IsEnabled?.Invoke() == true ? GetString("COMMON_On") : devCommand.IsAvailable ? "" : "only in a room";
        var color = highlight.Object.Active ? Widgets.Ink : Widgets.Lilac;
        text_title.Tint = devCommand.IsAvailable ? color : color.WithAlpha(0.6f);
        // Green is left to rows that are available and not highlighted; otherwise the state takes
        // the title's colour.
        text_description.Tint = highlight.Object.Active || !devCommand.IsAvailable ? text_title.Tint : green;
    }

    public void Highlight(bool on)
    {
        // Set before ShowState, which picks its colours by it.
        highlight.Object.Active = on;
        ShowState();
    }

    /// <summary>It has worked.</summary>
    public void PlayConfirmationAnimation()
    {
        // The timer has to start before Frame runs below, since Frame ends the animation if it is
        // done. That call also sets the full tint at once, in place of the faded one from last
        // time.
        confirmationBorderTimer.SetNewDuration(ConfirmationDuration);
        Enabled = confirmationBorder.Object.Active = true;
        Frame();
    }

    private void StopConfirmationAnimation() => Enabled = confirmationBorder.Object.Active = false;

    public override void Frame()
    {
        confirmationBorder.Tint = green.WithAlpha(1f - confirmationBorderTimer.PercentageDoneSmoothStep);
        if (confirmationBorderTimer.IsDone)
            StopConfirmationAnimation();
    }
}
