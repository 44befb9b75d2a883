namespace Cindervale;

/// <summary>Tips the head back at a hit, lets it hang while its owner is stunned, nods while he talks.</summary>
public sealed class NeckRotator : CinderBehaviour
{
    // Seconds.
    public const float FlinchNeckMoveDuration = 0.4f;
    public const float FlinchNeckReturnDuration = 0.19f;

    // Degrees; above 0 the face looks up.
    public const float FlinchZ = 30f;
    public const float DownAngle = -13f;
    private const float ChirpingAngle = 16f;

    public readonly Timer timer = new();
    [Own] public NeckRotationMode mode;
    private float angleA;
    private float angleB;
    private float levelAngle;

    public NeckRotator() => Enabled = false;

    public void Flinch() => DoRotation(NeckRotationMode.Flinching, FlinchNeckMoveDuration);

    public void DoRotation(NeckRotationMode newMode, float duration)
    {
        if (newMode == NeckRotationMode.Flinching && Enabled && mode == NeckRotationMode.BloatChirping)
            return;
        (angleA, angleB) = newMode switch
        {
            NeckRotationMode.BloatChirping => (Object.LocalAngle, ChirpingAngle),
            NeckRotationMode.ReturningToNormalPostStun => (DownAngle, 0f),
            _ => (FlinchZ, 0f),
        };
        mode = newMode;
        timer.SetNewDuration(duration);
        Enabled = true;
        Frame();
    }

    public void MakeNeckLookDown() => Object.LocalAngle = DownAngle;

    public void MakeNeckLookStraight() => Object.LocalAngle = 0f;

    /// <summary>The face stays calm while the body rocks, unless something else has turned it.</summary>
    public void StayLevel(float leanOfBody)
    {
        if (!Enabled && (Object.LocalAngle == 0f || Object.LocalAngle == levelAngle))
            Object.LocalAngle = levelAngle = -leanOfBody;
    }

    public void BobNeckForTalkingIfNeeded(Timer neckTimer)
    {
        Object.LocalAngle = Object.LocalAngle == 0f ? game.seedFactory_generic.GetRandomFloat(3f, 7f) : 0f;
        neckTimer.SetNewDuration(FloatConsts.NeckBobDuration);
    }

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        Object.LocalAngle = float.Lerp(angleA, angleB, timer.PercentageDoneSmoothStep);
        // A chirping bloat holds its head up until it bursts.
        if (mode != NeckRotationMode.BloatChirping && timer.IsDone)
            Enabled = false;
    }
}
