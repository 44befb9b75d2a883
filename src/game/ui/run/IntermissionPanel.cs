/*
 * Plays a timed announcement between rooms: a short wait, a bell, then a heading that fades in,
 * stands and fades out. BeginShowing starts it, and Frame carries it from state to state as one
 * shared timer runs out, about 3.1 seconds in all. It ends in Done with the panel switched off,
 * and BeginShowing does nothing until HardReset has brought the state back to Null.
 */
using static Cindervale.IntermissionPanelState;

namespace Cindervale;

/// <summary>Between two rooms, on the black: the dungeon has grown stronger.</summary>
public sealed class IntermissionPanel : CinderBehaviour
{
    private const float DelayDuration = 0.3f; // seconds
    private const float FadeDuration = 0.6f;
    private const float ShowDuration = 1.6f;
    private const int FontSize = 50;

    private static readonly SoundEffectProfile bellScrape = new("stronger_bell");

    private readonly Timer timer = new();

    /// <summary>Lies before the words: they are seen while it is clear.</summary>
    private UIGroup words = null!;
    private UIText textComponent = null!;

    public IntermissionPanel() => Enabled = false;

    public IntermissionPanelState State { get; private set; }
    public bool IsActive => words.Object.Active;

    public override void OnCreated()
    {
        var canvas = Widgets.Canvas("canvas", Object, SortingLayers.RoomTransitioner, order: 1, active: false);
        canvas.Kind = UICanvasKind.Overlay; // as the black is
        // The group sits on the canvas object itself, so words.Object switches the whole canvas,
        // heading and embers together.
        words = canvas.Object.Add<UIGroup>();
        textComponent = Widgets.Heading("words", canvas.Rect, FontSize, tint: Color.Hex("#f0374a"));
        var embers = UIRect.Make("embers", canvas.Rect);
        (embers.AnchorMin, embers.AnchorMax) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 0f));
        embers.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("titleEmbers") });
        embers.Object.Add<UIParticles>();
    }

    /// <summary>Once; whoever leads the party on makes it ready again with <see cref="HardReset"/>.</summary>
    public void BeginShowing()
    {
        if (State != Null)
            return;
        textComponent.WriteToFit(GetString("LevelUp_TheDungeonGrowsStronger"), FontSize, Banner.WidthOfScreen - 80f);
        Enter(InitialDelay, DelayDuration);
        words.Object.Active = Enabled = true;
        // Sets alpha to 0 at once; after a HardReset in the middle of Showing the group would
        // still hold 1 and flash.
        Frame();
    }

    public void HardReset()
    {
        State = Null;
        words.Object.Active = Enabled = false;
    }

    public override void Frame()
    {
        words.Alpha = State switch { FadingIn => timer.PercentageDoneSmoothStep, Showing => 1f, FadingOut => 1f - timer.PercentageDoneSmoothStep, _ => 0f };
        if (!timer.IsDone)
            return;
        switch (State)
        {
            case InitialDelay:
                bellScrape.PlaySoundEffect();
                Enter(FadingIn, FadeDuration);
                break;
            case FadingIn:
                Enter(Showing, ShowDuration);
                break;
            case Showing:
                Enter(FadingOut, FadeDuration);
                break;
            default:
                // Reached when FadingOut ends. HardReset leaves Null, so Done has to be set after
                // it, or BeginShowing could start the panel again.
                HardReset();
                State = Done;
                break;
        }
    }

    private void Enter(IntermissionPanelState next, float duration)
    {
        State = next;
        timer.SetNewDuration(duration);
    }
}
