/*
 * Pops a mark up over a creature in three timed steps: it grows, stands, then fades and is
 * switched off. CreatureBody builds the mark and starts it through DoExclamation; after that, Late
 * places, scales and tints it and moves it on to the next step when the timer has run out. The
 * step and its timer belong together, so Enter sets both.
 */
namespace Cindervale;

/// <summary>The mark that pops up over a foe that has seen somebody. Each body has its own, which waits hidden.</summary>
public sealed class CreatureExclamation : CinderBehaviour
{
    // Seconds.
    private const float EnlargingDuration = 0.15f;
    private const float ShowingDuration = 0.65f;
    private const float FadingOutDuration = 0.15f;

    private const float AirBelow = 0.55f; // units: it hangs on its middle, and horns end below it
    private const float Size = 1.15f;

    public CreatureBody creatureBody = null!;
    public Sprite spriteRenderer = null!;
    public readonly Timer timer = new();
    [Own] public CreatureExclamationState state;

    /// <summary>
    /// Called while the mark is still up, it starts over from nothing, sound included.
    /// </summary>
    public void DoExclamation()
    {
        creatureBody.profile.exclamationSoundProfile?.PlaySoundEffect();
        Object.Active = true;
        Enter(CreatureExclamationState.Enlarging, EnlargingDuration);
        // Places and shrinks it at once, or it could be seen for a moment as the last showing left
        // it.
        Late();
    }

    private void Enter(CreatureExclamationState newState, float seconds)
    {
        state = newState;
        timer.SetNewDuration(seconds);
    }

    // After everybody has moved, or it would lag behind its head.
    public override void Late()
    {
        Object.Position = creatureBody.ExclamationPointPosition.PlusY(AirBelow);
        // Smoothed from 0 to 1 within the current step: halfway through growing it is 0.5, so the
        // scale is 0.575. It is read before the step changes, so each step is drawn at its very
        // end.
        float done = timer.PercentageDoneSmoothStep;
        Object.LocalScale = new Vector2(state == CreatureExclamationState.Enlarging ? done * Size : Size);
        spriteRenderer.Tint = Color.White.WithAlpha(state == CreatureExclamationState.FadingOut ? 1f - done : 1f);
        if (!timer.IsDone)
            return;
        switch (state)
        {
            case CreatureExclamationState.Enlarging:
                Enter(CreatureExclamationState.Showing, ShowingDuration);
                break;
            case CreatureExclamationState.Showing:
                Enter(CreatureExclamationState.FadingOut, FadingOutDuration);
                break;
            default:
                Hide();
                break;
        }
    }

    /// <summary>
    /// Works in the middle of any step; the timer may run on, since Enter sets it anew.
    /// </summary>
    public void Hide()
    {
        state = CreatureExclamationState.Null;
        Object.Active = false;
    }
}

public sealed partial class CreatureBody
{
    /// <summary>Made when it is first needed.</summary>
    private CreatureExclamation? exclamation;

    /// <summary>
    /// Still true while it fades, so for about 0.95 seconds in all.
    /// </summary>
    public bool HasExclamation => exclamation is { state: not CreatureExclamationState.Null };

    private void ShowExclamation()
    {
        if (exclamation == null)
        {
            // Inactive until DoExclamation wakes it.
            var thing = new SceneObject("Exclamation", Object, active: false);
            exclamation = thing.Add(new CreatureExclamation
            {
                creatureBody = this,
                spriteRenderer = thing.Add(new Sprite
                {
                    Picture = Pictures.Get("ui/exclamation"),
                    SortingLayer = SortingLayers.WorldMarks,
                    SortingOrder = 2, // over the bars of elites
                }),
            });
        }

        exclamation.DoExclamation();
    }

    public void HideExclamation() => exclamation?.Hide();
}

public enum CreatureExclamationState : byte
{
    Null = 0,
    Enlarging = 1,
    Showing = 2,
    FadingOut = 3,
}
