namespace Cindervale;

// One sees by the figure alone what a blow was worth: whoever lies has lost his own, and whoever strikes all the same stays on his feet.
public sealed partial class BodyMotion
{
    private const float OnHisFeet = 24f; // degrees: from there on he stands
    private const float IsOnHisBackAt = 0.317f; // seconds into "bowledOver"
    private const float PaceOfHaste = 5f; // times the usual

    private float standsAfter; // seconds into the blow that has thrown him

    /// <summary>A blow has thrown him down, or is about to: who lies there threatens nobody.</summary>
    internal bool IsOffHisFeet => recoil.IsRunning && SecondsSinceBlow < standsAfter;

    /// <summary>For this frame: he has had enough.</summary>
    internal void HurryToHisFeet() =>
        recoil.SetDurationAndPercentageDone(push.Length, MathF.Min(1f, recoil.PercentageDone + (PaceOfHaste - 1f) * Clock.FrameDelta / push.Length));

    /// <summary>However long he flies, he turns over once, and comes down on his back.</summary>
    internal void TurnOverIn(float seconds)
    {
        if (recoil.IsRunning && push.Name == "bowledOver" && seconds > 0f)
            recoil.SetDurationAndPercentageDone(push.Length * seconds / IsOnHisBackAt, recoil.PercentageDone);
    }

    internal void ComeDownOnBack()
    {
        if (recoil.IsRunning && push.Name == "bowledOver")
            recoil.SetDurationAndPercentageDone(push.Length, MathF.Max(recoil.PercentageDone, IsOnHisBackAt / push.Length));
    }

    private void FindWhenHeStands()
    {
        const float Step = 1f / 60f; // seconds
        for (standsAfter = push.Length; standsAfter > 0f && Slope(standsAfter - Step) < OnHisFeet;)
            standsAfter -= Step;

        float Slope(float time) => MathF.Abs(MathF.IEEERemainder(push.At("lean", time, 0f) * share + push.At("turn", time, 0f), 360f));
    }
}
