/*
 * Moves the item panel between full, condensed and hidden. The public Begin methods start the fade
 * or the panel's own change, then the private Begin stores the passing state and starts the timer;
 * Frame follows that timer and settles the resting state when it is done. The component is enabled
 * only during such a change. ToggleState is the player's way round, and ReturnTo restores a state
 * that the caller has kept.
 */
using static Cindervale.CondensingFrom;
using static Cindervale.MinimizerState;

namespace Cindervale;

/// <summary>Lets a player make the item panel smaller, hide it, and bring it back. The weapon wheel borrows it at full size.</summary>
public sealed class UIMinimizer : CinderBehaviour
{
    public SceneObject containerForScaling = null!;
    public CanvasGroupLerper canvasGroupLerper = null!;
    public float duration = 0.25f, duration_short = 0.12f; // seconds
    public ModifierUIGroup parentUIGroup = null!;
    [Own] public MinimizerState state;
    public readonly Timer timer = new();
    /// <summary>
    /// Growth starts from the scale found at that moment, so a panel caught while shrinking doesn't
    /// jump: from 0.4, halfway gives 0.4 + 0.6 * 0.5 = 0.7.
    /// </summary>
    private float scaleBeforeMaximizing = 1f;

    public UIMinimizer() => Enabled = false;

    public bool IsMaximized => state is Maximized or Maximizing;

    /// <summary>Full, condensed, hidden, full again; for several players it is never hidden.</summary>
    public void ToggleState()
    {
        bool isAway = game.IsCouchCoop && !parentUIGroup.Object.ActiveInTree;
        // The passing states have no case, so a press during a change does nothing. The case for
        // an absent panel must stay first: it puts the panel back and leaves its state as it was.
        switch (state)
        {
            case Maximized or Condensed when isAway:
                parentUIGroup.PlaceForCouchCoop();
                break;
            case Maximized:
                BeginCondensing(CondensingFrom.ToggleState);
                break;
            case Condensed when game.IsCouchCoop:
                MaximizeImmediately();
                // Played here because MaximizeImmediately doesn't go through Flourish.
                db.sound_minimizer_maximize.PlaySoundEffect();
                break;
            case Condensed:
                BeginMinimizing(CondensingFrom.ToggleState);
                break;
            case Minimized:
                BeginMaximizing(CondensingFrom.ToggleState);
                break;
        }
    }

    public void BeginCondensing(CondensingFrom from)
    {
        Flourish(from, db.sound_minimizer_condense, withCircle: !game.IsCouchCoop);
        float time = from == UsingWeaponWheel ? duration_short : duration;
        canvasGroupLerper.Reset();
        parentUIGroup.Condense(time);
        Begin(Condensing, time);
    }

    public void BeginMinimizing(CondensingFrom from)
    {
        Flourish(from, db.sound_minimizer_minimize, withCircle: true);
        canvasGroupLerper.FadeIn(1f, 0f, duration);
        Begin(Minimizing, duration);
    }

    public void BeginMaximizing(CondensingFrom from)
    {
        Flourish(from, db.sound_minimizer_maximize, withCircle: true);
        float alpha = canvasGroupLerper.canvasGroup.Alpha;
        // A condensed panel may still be fully opaque; then there is nothing to fade and it only
        // expands.
        if (alpha != 1f)
            canvasGroupLerper.FadeIn(alpha, 1f, duration);
        parentUIGroup.Expand(duration);
        scaleBeforeMaximizing = containerForScaling.LocalScale.X;
        Begin(Maximizing, duration);
    }

    public void BeginMaximizingIfNeeded(CondensingFrom from)
    {
        // Maximizing counts as maximized, so a growth under way isn't started again.
        if (!IsMaximized)
            BeginMaximizing(from);
    }

    public void MaximizeImmediately()
    {
        SetActiveIfNeeded();
        canvasGroupLerper.Reset();
        containerForScaling.LocalScale = Vector2.One;
        state = Maximized;
        Enabled = false;
        parentUIGroup.Expand(0f);
    }

    /// <summary>After the weapon wheel has closed: as it was before.</summary>
    public void ReturnTo(MinimizerState before)
    {
        // A state kept in the middle of a change counts as the one it was heading for. Maximized
        // and Maximizing need nothing, as the panel is already at full size.
        if (before is Condensed or Condensing)
            BeginCondensing(UsingWeaponWheel);
        else if (before is Minimized or Minimizing)
            BeginMinimizing(UsingWeaponWheel);
    }

    public override void Frame()
    {
        float done = timer.PercentageDoneSmoothStep;
        // Condensing has no branch: parentUIGroup.Condense got the same time and does the work,
        // while the timer here only tells when it is over.
        if (state == Minimizing)
            containerForScaling.LocalScale = new Vector2(1f - done);
        else if (state == Maximizing)
            containerForScaling.LocalScale = new Vector2(scaleBeforeMaximizing + (1f - scaleBeforeMaximizing) * done);
        if (!timer.IsDone)
            return;

        Enabled = false;
        switch (state)
        {
            case Minimizing:
                state = Minimized;
                SetInactiveIfNeeded();
                break;
            case Maximizing:
                MaximizeImmediately();
                break;
            case Condensing:
                state = Condensed;
                parentUIGroup.Condense(0f);
                break;
        }
    }

    /// <summary>Only for players who asked for it.</summary>
    private void Flourish(CondensingFrom from, SoundEffectProfile sound, bool withCircle)
    {
        if (from != CondensingFrom.ToggleState)
            return;
        sound.PlaySoundEffect();
        parentUIGroup.Animate(withCircle);
    }

    private void Begin(MinimizerState next, float time)
    {
        state = next;
        // A minimized panel was made inactive at the end of its change, so it has to be active
        // again before it can grow.
        SetActiveIfNeeded();
        timer.SetNewDuration(time);
        Enabled = true;
        Frame();
    }
}
