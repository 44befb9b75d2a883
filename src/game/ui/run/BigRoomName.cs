/*
 * Shows the name of a room on a Banner near the top of the screen, holds it, fades it and then
 * switches itself off. RevealWithRoomName starts a pass, and Frame moves State from Visible to
 * FadingOut to Null whenever the one timer runs out. HideImmediately ends a pass from any state.
 * OnCreated has to run first, as it builds the canvas and banner that the rest uses.
 */
using static Cindervale.BigRoomNameState;

namespace Cindervale;

/// <summary>Where one is, in large letters, when a room comes into view.</summary>
public sealed class BigRoomName : CinderBehaviour
{
    private const float VisibleDuration = 1.2f; // seconds
    private const float FadeDuration = 0.5f;
    /// <summary>
    /// A share, not seconds: 0.4 of 0.5 makes a fade of 0.2 seconds.
    /// </summary>
    private const float HurriedFade = 0.4f; // of the fade

    private static readonly SoundEffectProfile soundEffect = new("room_name");

    private readonly Timer timer = new();
    private UIGroup canvasGroup = null!;
    private Banner banner = null!;

    public Shaker shaker = null!;

    public BigRoomName() => Enabled = false;

    public BigRoomNameState State { get; private set; }

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.Messages, active: false);
        canvasGroup = canvas.Object.Add<UIGroup>();
        banner = new Banner(canvas.Rect, new Vector2(0.5f, 1f), new Vector2(0f, -150f), fontSize: 38, height: 76f);
        banner.SetColors(Widgets.Ember, Widgets.Ink);
        shaker = banner.container.Object.Add(new Shaker { maxAmount = 5f });
        var line = Widgets.Image("line", banner.container, "ui/divider");
        line.Rect.Place(new Vector2(0.5f), new Vector2(0f, -43f), new Vector2(220f, 22f));
    }

    public void RevealWithRoomName(string name, Color backgroundColor)
    {
        banner.Text = name;
        banner.streak.Tint = backgroundColor.WithAlpha(0.6f);
        Enter(Visible, VisibleDuration);
        canvasGroup.Object.Active = Enabled = true;
        soundEffect.PlaySoundEffect();
        // Sets the alpha back to 1 at once, since an earlier fade may have left it near 0.
        Frame();
    }

    /// <summary>There is something else to look at.</summary>
    public void BeginFadingOutIfNeeded()
    {
        // Only cuts the hold short, so that Frame still starts the fade and chooses its length. A
        // fade under way is not begun anew.
        if (State == Visible)
            timer.SetNewDuration(0.01f);
    }

    public void HideImmediately()
    {
        State = Null;
        canvasGroup.Object.Active = Enabled = false;
    }

    public override void Frame()
    {
        canvasGroup.Alpha = State == FadingOut ? 1f - timer.PercentageDoneSmoothStep : 1f;
        if (!timer.IsDone)
            return;
        if (State == FadingOut)
        {
            HideImmediately();
            return;
        }

        bool isHurried = db.gameState_performingConversation_restrictive.IsOnStack || YourHealthIsLow.SomebodyLooksIntoAChest;
        Enter(FadingOut, isHurried ? HurriedFade * FadeDuration : FadeDuration);
    }

    private void Enter(BigRoomNameState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
    }
}

/// <summary>
/// Null is the default value, so State is Null until the first reveal.
/// </summary>
public enum BigRoomNameState : byte
{
    Null = 0,
    Visible = 1,
    FadingOut = 2,
}
