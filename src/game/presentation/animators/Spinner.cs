namespace Cindervale;

/// <summary>
/// Head over heels, once. Whoever strikes meanwhile stands up in the air, or his blow would land wherever he happens to turn. Behind a katana it is a lunge: a
/// blade that turned with him would be no line that the eye can follow.
/// </summary>
public sealed class Spinner : CinderBehaviour
{
    public const float SpinDuration = 0.3f; // seconds

    private const float Lunge = -15f; // degrees
    private const float StandsUpIn = 0.05f; // seconds: while he draws back

    public readonly Timer timer = new();
    private readonly Timer standingTimer = new();
    private bool isLunge;
    private float turnedSoFar; // degrees, when he began to stand up

    public Spinner() => Enabled = false;

    /// <summary>In the air: whoever lunges has his feet on the floor.</summary>
    public bool IsSpinning => Enabled && !isLunge;

    public void Spin(bool behindBlade = false)
    {
        if (Enabled && !behindBlade)
            return;
        isLunge = behindBlade;
        standingTimer.Reset();
        timer.SetNewDuration(SpinDuration);
        Enabled = true;
    }

    public void StandUp(bool atOnce = false)
    {
        if (!IsSpinning)
            return;
        if (!standingTimer.HasDuration)
        {
            turnedSoFar = Turned;
            standingTimer.SetNewDuration(StandsUpIn);
        }

        if (!atOnce)
            return;
        standingTimer.SetDurationAndPercentageDone(StandsUpIn, percentageDone: 1f);
        Frame();
    }

    private float Turned => -360f * timer.PercentageDoneSmoothStep;

    public override void Frame()
    {
        Object.LocalAngle = timer.IsDone ? 0f
            : isLunge ? Lunge * timer.PercentageRemainingSmoothStep
            : standingTimer.HasDuration ? float.Lerp(turnedSoFar, turnedSoFar < -180f ? -360f : 0f, standingTimer.PercentageDone)
            : Turned;
        if (timer.IsDone)
            Enabled = false;
    }
}
