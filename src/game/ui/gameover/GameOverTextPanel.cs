/*
 * Brings in one figure at the end of a run, as a small state machine over one timer. SetAmountText
 * writes the words, hides them and rests in Null. BeginLerping shows the label and switches Frame
 * on, which then goes through LerpingMainText, MidPause, LerpingAmount and FinalPause back to Null
 * and switches itself off. State lets others see how far it is.
 */
using static Cindervale.GameOverTextPanelState;

namespace Cindervale;

/// <summary>One figure of the run that has ended: first what it counts, then how much, each with a blow.</summary>
public sealed class GameOverTextPanel : CinderBehaviour
{
    /// <summary>
    /// The four together take about 0.87 seconds, a little more in practice, as a state ends only
    /// on a frame.
    /// </summary>
    private const float MainDuration = 0.25f; // seconds
    private const float MidPauseDuration = 0.025f;
    private const float AmountDuration = 0.265f;
    private const float FinalPauseDuration = 0.33f;

    private static readonly SoundEffectProfile sound1 = new("stat_label"), sound2 = new("stat_amount");

    private readonly Timer timer = new();
    private UIText text_main = null!, text_amount = null!;
    private string stringID_main = "";
    private float pitch;

    /// <summary>
    /// Frame has nothing to do until BeginLerping enables it.
    /// </summary>
    public GameOverTextPanel() => Enabled = false;

    public GameOverTextPanelState State { get; private set; }

    /// <param name="parent">Where it stands.</param>
    /// <param name="x">From the middle.</param>
    /// <param name="stringID">Of what it counts.</param>
    /// <param name="size">Of the figure.</param>
    /// <param name="pitch">Each of several sounds a little higher.</param>
    public static GameOverTextPanel Make(UIRect parent, float x, string stringID, int size, float pitch)
    {
        var whole = Widgets.Group("figure", parent, new Vector2(0.5f), new Vector2(x, 0f), new Vector2(320f, 170f));
        var main = Widgets.Heading("label", whole, 25, tint: Widgets.Lilac);
        main.Rect.Place(new Vector2(0.5f), new Vector2(0f, -50f), new Vector2(320f, 76f));
        var amount = Widgets.Heading("amount", whole, size, tint: Widgets.Ember);
        // A larger figure is set higher, to stay clear of the label below: size 96 stands 49.2 up,
        // size 50 only 28.5.
        amount.Rect.Place(new Vector2(0.5f), new Vector2(0f, 6f + size * 0.45f), new Vector2(400f, size * 1.36f));
        return whole.Object.Add(new GameOverTextPanel { text_main = main, text_amount = amount, stringID_main = stringID, pitch = pitch });
    }

    /// <summary>Neither is seen yet.</summary>
    public void SetAmountText(string amount)
    {
        text_main.Text = GetString(stringID_main).Replace("[newline]", StringConsts.NewLine, StringComparison.Ordinal);
        text_amount.Text = amount;
        // Also breaks off a figure that is still moving, since Frame no longer runs.
        text_main.Object.Active = text_amount.Object.Active = Enabled = false;
        State = Null;
    }

    public void BeginLerping()
    {
        sound1.PlaySoundEffect(pitch);
        text_main.Object.Active = Enabled = true;
        Enter(LerpingMainText, MainDuration);
        // Sets the large starting scale at once; otherwise the label could be seen for a frame at
        // the scale it had before.
        Frame();
    }

    private void BeginLerpingAmount()
    {
        sound2.PlaySoundEffect(pitch);
        text_amount.Object.Active = true;
        Enter(LerpingAmount, AmountDuration);
    }

    public override void Frame()
    {
        // Shrinks from 1.333 to 1. This stands before the check of the timer, so the last frame
        // still sets the full end value before the state changes.
        if (State == LerpingMainText)
            text_main.Object.LocalScale = new Vector2(1.333f - 0.333f * timer.PercentageDoneSmoothStep);
        // Done here and not in the switch, so that the amount gets its scale of 1.666 in the same
        // frame in which it appears. The timer is new by then, and the check below sees that one.
        if (State == MidPause && timer.IsDone)
            BeginLerpingAmount();
        if (State == LerpingAmount)
            text_amount.Object.LocalScale = new Vector2(1.666f - 0.666f * timer.PercentageDoneSmoothStep);
        if (!timer.IsDone)
            return;
        switch (State)
        {
            case LerpingMainText:
                Enter(MidPause, MidPauseDuration);
                break;
            case LerpingAmount:
                Enter(FinalPause, FinalPauseDuration);
                break;
            // FinalPause ends here. MidPause cannot arrive, because with a finished timer it has
            // already become LerpingAmount above.
            default:
                State = Null;
                Enabled = false;
                break;
        }
    }

    /// <summary>
    /// State and timer change together, since Frame takes IsDone to be about the present state.
    /// </summary>
    private void Enter(GameOverTextPanelState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
    }
}
