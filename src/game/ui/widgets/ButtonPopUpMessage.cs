/*
 * Builds a tooltip over a rectangle and takes it through showing, fading and gone. Make leaves the
 * box inactive; DisplayMessage fills it, makes it visible and starts the timer, and may be called
 * again at any moment to start over. From then on Frame moves the state forward each time that one
 * timer runs out: first into the fade, which the group lerper carries out, then to inactive.
 */
namespace Cindervale;

/// <summary>A small message that pops up beside a button for a few seconds.</summary>
public sealed class ButtonPopUpMessage : CinderBehaviour
{
    public enum MessageState : byte { Null = 0, Showing = 1, FadingOut = 2 }

    private const float ShowingDuration = 3f; // seconds

    public ButtonPopUpMessageType type;
    public TwinText text = null!;
    public CanvasGroupLerper canvasGroupLerper = null!;
    public Scaler scaler = null!;
    /// <summary>
    /// Shared by two phases: it counts the showing time first and the fade afterwards, so its
    /// percentage only makes sense together with the state.
    /// </summary>
    public readonly Timer timer = new() { useUnscaledTime = true };
    [Own] public MessageState state;

    private float FadeDuration => type == ButtonPopUpMessageType.TouchscreenPaginationTip ? 0.25f : 0.5f;

    /// <summary>Above the middle of a button.</summary>
    public static ButtonPopUpMessage Make(Button button) => button.popUpMessage = Make(button.panelRect, ButtonPopUpMessageType.Generic);

    public static ButtonPopUpMessage Make(UIRect below, ButtonPopUpMessageType type)
    {
        var box = UIRect.Make("message", below, active: false);
        (box.AnchorMin, box.AnchorMax, box.Pivot, box.AnchoredPosition) =
            (new Vector2(0.5f, 1f), new Vector2(0.5f, 1f), new Vector2(0.5f, 0f), new Vector2(0f, 10f));
        box.Object.Add(new UIImage { Picture = Pictures.Get("ui/tooltip") });
        box.Object.Add(new UILayoutHorizontal { Padding = new UIEdges(20f, 12f), ControlsWidths = true, ControlsHeights = true });
        box.Object.Add(new UIFitter { Horizontal = UIFit.Preferred, Vertical = UIFit.Preferred });
        var group = box.Object.Add<UIGroup>();
        var message = box.Object.Add(new ButtonPopUpMessage
        {
            type = type,
            text = TwinText.Make("text", box.Object),
            canvasGroupLerper = CanvasGroupLerper.Make(group, isUnscaled: true),
            scaler = box.Object.Add(new Scaler { scaleA = new Vector2(0.7f), scaleB = Vector2.One, duration = 0.12f }),
        });
        // The message timer and the fade are unscaled too; with all three alike, a message keeps
        // moving while the game's time is stopped.
        message.scaler.timer.useUnscaledTime = true;
        return message;
    }

    public void DisplayMessage(string newMessage)
    {
        text.Text = newMessage;
        // Stops a fade that is still running and restores full alpha. Without it the later FadeOut
        // would be refused, since it does nothing while the lerper is enabled or the alpha is
        // already 0.
        canvasGroupLerper.Reset();
        state = MessageState.Showing;
        timer.SetNewDuration(ShowingDuration);
        SetActiveIfNeeded();
        Enabled = true;
        scaler.BeginScaling();
    }

    public void HideMessageImmediately()
    {
        state = MessageState.Null;
        SetInactiveIfNeeded();
    }

    public override void Frame()
    {
        // Here the timer is already counting the fade, so the tip shrinks over the same 0.25
        // seconds in which it turns transparent.
        if (state == MessageState.FadingOut && type == ButtonPopUpMessageType.TouchscreenPaginationTip)
            Object.LocalScale = new Vector2(timer.PercentageRemainingSmoothStep);
        if (!timer.IsDone)
            return;
        // The timer ran out in another state than Showing, so the fade is over and the box can go.
        if (state != MessageState.Showing)
        {
            HideMessageImmediately();
            return;
        }
        state = MessageState.FadingOut;
        timer.SetNewDuration(FadeDuration);
        canvasGroupLerper.FadeOut(1f, 0f, FadeDuration);
    }
}

public enum ButtonPopUpMessageType : byte
{
    Generic = 0,
    TouchscreenPaginationTip = 1,
}
