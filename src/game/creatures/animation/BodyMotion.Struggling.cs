namespace Cindervale;

// One of the great who is down on his knee is nobody's dummy: he pulls himself up on his weapon, his face to the hero, and sinks back. Each blow presses him down again, but he
// comes up sooner and higher after each, and takes the next one behind his arm. Shortly before he is on his feet again he is up for good, so one sees him return.
public sealed partial class BodyMotion
{
    // Seconds.
    private const float IsPressedDownFor = 0.13f, IsPressedDownIn = 0.05f;
    private const float PullsHimselfUpIn = 0.34f;
    private const float BetweenPulls = 0.62f;
    private const float IsUpBefore = 0.4f; // he can strike again
    private const float HidesFaceFor = 0.24f, HidesFaceIn = 0.04f, ShowsFaceIn = 0.12f;

    private const float FirstPull = 0.4f, FurtherWithEach = 0.22f; // of his whole way up
    private const int BlowsUntilArmIsUp = 2;
    private const float WeaponBeforeFace = 58f; // degrees
    private const float ArmBeforeFace = 1.9f; // times as long: his head is larger than his arms

    private int blowsOnKnee;
    private float struckOnKneeAt = float.NegativeInfinity; // game time
    private float pulledUp, hidesFace; // 0 to 1

    private float SecondsOnKnee => MathF.Max(
        MathF.Max(stopped.IsRunning ? stopped.SecondsRemaining : 0f, creatureBody.OpenUntil - Clock.Time),
        MathF.Max(-creatureBody.creature.FreeSinceStun, WillRoar ? SecondsUntilRoar : 0f));

    /// <returns>One of assets/effects/motions.md: how he takes it.</returns>
    private string TakeBlowOnKnee()
    {
        (blowsOnKnee, struckOnKneeAt) = (blowsOnKnee + 1, Clock.Time);
        return blowsOnKnee < BlowsUntilArmIsUp ? "struckOnKnee" : "struckBehindArm";
    }

    private void Struggle(ref Pose down)
    {
        float sinceBlow = Clock.Time - struckOnKneeAt, change = Clock.FrameDelta;
        bool isPressed = sinceBlow < IsPressedDownFor || Gathers;
        float wave = 0.5f - 0.5f * MathF.Cos(MathF.Min(sinceBlow, kneelsFor) / BetweenPulls * MathF.Tau);
        float wished = isPressed ? 0f : SecondsOnKnee < IsUpBefore ? 1f : MathF.Min(1f, FirstPull + FurtherWithEach * blowsOnKnee) * wave;
        pulledUp = Math.Clamp(wished, pulledUp - change / (isPressed ? IsPressedDownIn : PullsHimselfUpIn), pulledUp + change / PullsHimselfUpIn);
        bool hides = blowsOnKnee >= BlowsUntilArmIsUp && sinceBlow < HidesFaceFor;
        hidesFace = Math.Clamp(hides ? 1f : 0f, hidesFace - change / ShowsFaceIn, hidesFace + change / HidesFaceIn);
        var up = Motion.Get("pullsHimselfUp");
        up.Apply(ref down, pulledUp * up.Length);
        down.Offset.X += Trembles * pulledUp * MathF.Sin(Clock.Time * BeatOfTrembling);
        Motion.Get("hidesFace").Apply(ref down, 0f, hidesFace);
    }

    private void StopStruggling() => (blowsOnKnee, pulledUp, hidesFace) = (0, 0f, 0f);
}
