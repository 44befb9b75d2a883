namespace Cindervale;

/// <summary>Fades a sound out and back in.</summary>
public sealed class AudioSourceFader : CinderBehaviour
{
    public enum Mode : byte { FadingOut = 0, FadingIn = 1 }

    public SoundSource audioSource = null!;
    [Own] public Mode mode = Mode.FadingIn;

    /// <summary>What it returns to.</summary>
    [Own] public float origVolume = 1f;
    public readonly Timer timer = new();

    public AudioSourceFader() => Enabled = false;

    public void FadeOut(float duration)
    {
        // In the middle of a fade, and after one into silence, the volume of the moment is not the one to return to.
        if (!Enabled && mode != Mode.FadingOut)
            origVolume = audioSource.Volume;
        Begin(Mode.FadingOut, duration);
    }

    public void FadeIn(float duration) => Begin(Mode.FadingIn, duration);

    public override void Frame()
    {
        float done = timer.PercentageDoneSmoothStep;
        audioSource.Volume = origVolume * (mode == Mode.FadingIn ? done : 1f - done);
        if (timer.IsDone)
            Enabled = false;
    }

    private void Begin(Mode newMode, float duration)
    {
        mode = newMode;
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }
}
