namespace Cindervale;

// One sees by the figure alone what a blow was worth: whoever lies has lost his own, and whoever strikes all the same stays on his feet, however far he had leant back to strike.
public sealed partial class BodyMotion
{
    private const float FurthestRock = 10f, FurthestFaceOfRock = 24f; // degrees
    private const float NarrowestRock = 0.94f, BroadestRock = 1.2f, LowestRock = 0.84f, HighestRock = 1.06f; // of his own shape
    private const float LeansBackIn = 0.07f; // seconds, to go on with his blow
    private const float OnHisFeet = 24f; // degrees: from there on he stands
    private const float IsOnHisBackAt = 0.317f; // seconds into "bowledOver"
    private const float PaceOfHaste = 5f; // times the usual

    private float rock; // 0 to 1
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

    /// <summary>He has stood a blow: neither that nor his own wind-up bends him over.</summary>
    private void StandLikeRock(ref Pose pose)
    {
        rock = standsBlow.IsRunning ? 1f : MathF.Max(0f, rock - Clock.FrameDelta / LeansBackIn);
        if (rock == 0f || creatureBody.IsBoulder || creatureBody.profile.IsFlyer) // one is round, and the other dives
            return;
        float lean = Math.Clamp(pose.Lean, -FurthestRock, FurthestRock), face = Math.Clamp(pose.Lean + pose.Head, -FurthestFaceOfRock, FurthestFaceOfRock);
        var shape = new Vector2(Math.Clamp(pose.Stretch.X, NarrowestRock, BroadestRock), Math.Clamp(pose.Stretch.Y, LowestRock, HighestRock));
        pose.Head = float.Lerp(pose.Head, face - lean, rock);
        pose.Lean = float.Lerp(pose.Lean, lean, rock);
        pose.Stretch = Vector2.Lerp(pose.Stretch, shape, rock);
    }
}
