/*
 * Animates one word or number over the world: it swells, shrinks to normal size, holds and fades.
 * Begin sets the text, the motion and the first state; from then on Late moves it and changes
 * state whenever the timer runs out, until ReturnToFactory hides it and hands it back. The factory
 * uses the same object again for later texts, so Begin has to set anew whatever an earlier run
 * changed.
 */
namespace Cindervale;

/// <summary>A number or a word that pops out of the world, stays there for a moment and fades.</summary>
public sealed class FloatingText : CinderBehaviour
{
    private const float Drag = 5f; // of what it is thrown with, each second: it comes to rest a little above where it began

    private static readonly UIOutline outline = new(Color.Hex("#1a0f22"), 3f);

    private readonly Timer timer = new();
    private FloatingTextState state;
    private FloatingTextProfile profile = null!;
    private UIText uiText = null!;
    private UIGroup canvasGroup = null!;
    private Vector2 position;
    private Vector2 velocity;

    internal static FloatingText Make(SceneObject canvas)
    {
        var rect = UIRect.Make("FloatingText", canvas, active: false);
        return rect.Object.Add(new FloatingText
        {
            canvasGroup = rect.Object.Add(new UIGroup()),
            uiText = rect.Object.Add(new UIText { Font = UIFont.Heading, Align = UIAlign.Centre, Wraps = false, Outline = outline, MadeAtScale = 1.3f }),
        });
    }

    private void Write(FloatingTextProfile newProfile, string text)
    {
        profile = newProfile;
        uiText.Text = text;
        // Read at each writing, so a new UI scale reaches the next text and not one already shown.
        // Halves go to the even size: 20 at 1.125 is 22.5 and gives 22.
        uiText.FontSize = (int)MathF.Round(newProfile.fontSize * app.options.uiScale.UpscalePercentage, MidpointRounding.ToEven);
        uiText.Tint = newProfile.color;
    }

    public void MakeDigits(FloatingTextProfile newProfile)
    {
        Write(newProfile, "-+0123456789");
        uiText.MakeLetters();
    }

    public void Begin(Vector2 at, Vector2 newVelocity, FloatingTextProfile newProfile, string text)
    {
        // Has to come before Enter and Late, which read the profile.
        Write(newProfile, text);
        (position, velocity) = (at, newVelocity);
        // An earlier run may have faded it to 0.
        canvasGroup.Alpha = 1f;
        Enter(FloatingTextState.Enlarging, profile.enlargeDuration);
        Object.ChildIndex = int.MaxValue; // the newest is on top
        Object.Active = true;
        // Sets place and scale at once; otherwise it could be drawn where, and as large as, the
        // last run left it.
        Late();
    }

    private void Enter(FloatingTextState next, float duration)
    {
        state = next;
        // With a multiplier of 1.25, a swelling of 0.08 s takes 0.1 s.
        timer.SetNewDuration(duration * profile.strengthMultiplier);
    }

    public override void Late()
    {
        position += velocity * Clock.Delta;
        // Dividing keeps the direction however long the frame is: 0.3 s divides by 2.5, whereas
        // multiplying by 1 - 5 * 0.3 would turn the text round.
        velocity /= 1f + Drag * Clock.Delta;
        if (Camera.Main.Exists())
            Object.Position = Camera.Main.ToPixel(position);

        float largest = profile.largeScale * profile.strengthMultiplier;
        switch (state)
        {
            case FloatingTextState.Enlarging:
                Object.LocalScale = new Vector2(largest * timer.PercentageDoneSmoothStep);
                if (timer.IsDone)
                    Enter(FloatingTextState.Shrinking, profile.shrinkDuration);
                break;
            case FloatingTextState.Shrinking:
                Object.LocalScale = new Vector2(float.Lerp(largest, 1f, timer.PercentageDoneSmoothStep));
                if (timer.IsDone)
                    Enter(FloatingTextState.Showing, profile.showingDuration);
                break;
            case FloatingTextState.Showing:
                if (timer.IsDone)
                    Enter(FloatingTextState.FadingOut, profile.fadeOutDuration);
                break;
            case FloatingTextState.FadingOut:
                canvasGroup.Alpha = 1f - timer.PercentageDoneSmoothStep;
                if (timer.IsDone)
                    ReturnToFactory();
                break;
        }
    }

    public void ReturnToFactory()
    {
        Object.Active = false;
        game.floatingTextFactory.TakeBack(this);
    }
}

public enum FloatingTextState : byte
{
    Null = 0,
    Enlarging = 1,
    Shrinking = 2,
    Showing = 3,
    FadingOut = 4,
}
