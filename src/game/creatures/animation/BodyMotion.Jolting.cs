namespace Cindervale;

// Whoever keeps his feet feels each blow all the same: he jerks back with head, crest and weapon, the further the heavier it was, and six pictures later he stands as before. Whoever strikes
// all the same is bent far by it for three pictures, but his weapon stays where he has raised it, and so one believes that it comes. His own blow begins where it has to.
public sealed partial class BodyMotion
{
    private const float JoltsInFull = 0.39f, LeastJolt = 0.8f, MostJolt = 1.3f; // the impact that jolts him as the motion says; and shares of it
    private const float FurthestJolted = 32f, FurthestFaceJolted = 58f; // degrees: he never looks as if he lay there
    private const float IsOverBefore = 0.034f, IsOverIn = 0.05f; // seconds before his blow

    private readonly Timer jolts = new();
    private Motion jolt = null!;
    private float jolted; // share of the motion
    private bool joltIsEast; // so he jerks, however he turns meanwhile
    private bool joltIsStood; // what he has announced, comes

    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="impact">Of his weapon; see <see cref="WeaponRow.impact"/>.</param>
    /// <param name="isStood">He strikes all the same.</param>
    internal void BeJolted(float fromX, float impact, bool isStood = false)
    {
        (jolted, joltIsStood, joltIsEast) = (Math.Clamp(impact / JoltsInFull, LeastJolt, MostJolt), isStood, creatureBody.IsFacingX(fromX) != creatureBody.IsFacingEast);
        jolt = Motion.Get(isStood ? "bendsUnderBlow" : "jolts");
        jolts.SetNewDuration(jolt.Length);
    }

    private float ShareOfJolt => !jolts.IsRunning ? 0f
        : jolted * (1f - letsGo) * (creatureBody.tell is { Threatens: true, SecondsLeft: var left } ? Math.Clamp((left - IsOverBefore) / IsOverIn, 0f, 1f) : 1f);

    /// <summary>Degrees by which arm and weapon fly back, counter-clockwise while he looks to the right.</summary>
    private float Jolt => joltIsStood || !jolts.IsRunning ? 0f : ShareOfJolt * (1f - knelt) * BackFromJolt * jolt.At("jolt", jolts.SecondsElapsed, rest: 0f);

    private float BackFromJolt => joltIsEast == creatureBody.IsFacingEast ? -1f : 1f;

    private void ShowJolt(ref Pose pose)
    {
        float share = ShareOfJolt, back = BackFromJolt;
        if (share == 0f)
            return;
        var change = new Pose();
        jolt.Apply(ref change, jolts.SecondsElapsed, share);
        var (furthest, furthestFace) = creatureBody.IsBoulder ? (FurthestLeanOfBoulder, FurthestLeanOfBoulder) : (FurthestJolted, FurthestFaceJolted);
        float face = pose.Lean + pose.Head + back * (change.Lean + change.Head);
        pose.Offset.X -= back * FreeWay(joltIsEast, change.Offset.X);
        pose.Lean = Math.Clamp(pose.Lean + back * change.Lean, -furthest, furthest);
        pose.Head = Math.Clamp(face, -furthestFace, furthestFace) - pose.Lean;
        pose.Stretch *= change.Stretch;
        pose.Arm += Jolt;
        pose.Weapon += Jolt;
    }
}
