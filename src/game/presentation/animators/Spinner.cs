namespace Cindervale;

/// <summary>Head over heels, once. Behind a blade it is a lunge: one that turned with him would be no line that the eye can follow.</summary>
public sealed class Spinner : CinderBehaviour
{
    public const float SpinDuration = 0.3f; // seconds

    private const float Lunge = -15f; // degrees

    public readonly Timer timer = new();
    private bool isLunge;

    public Spinner() => Enabled = false;

    public bool IsSpinning => Enabled;

    public void Spin(bool behindBlade = false)
    {
        if (Enabled && !behindBlade)
            return;
        isLunge = behindBlade;
        timer.SetNewDuration(SpinDuration);
        Enabled = true;
    }

    public override void Frame()
    {
        Object.LocalAngle = timer.IsDone ? 0f : isLunge ? Lunge * timer.PercentageRemainingSmoothStep : -360f * timer.PercentageDoneSmoothStep;
        if (timer.IsDone)
            Enabled = false;
    }
}
