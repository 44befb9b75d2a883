namespace Cindervale;

// One of the great is never a ball or a smear: whatever strikes him, one sees him upright and at his full size. While he burns, arm and weapon tell which blow it is, and he stands like a
// tower. Only the blow itself bends him further.
public sealed partial class BodyMotion
{
    private const float BroadestGreat = 1.1f, NarrowestGreat = 0.88f, LowestGreat = 0.9f, HighestGreat = 1.26f; // of his own shape
    private const float FurthestLean = 22f, FurthestFace = 28f; // degrees
    private const float FurthestBurningLean = 15f, FurthestBurningFace = 18f; // likewise
    private const float FurthestLeanOfBoulder = 15f; // likewise, with its face
    private const float RightsHimselfIn = 0.06f, StrikesFor = 0.3f; // seconds

    private float upright; // 0 to 1

    private bool Strikes => !recoil.IsRunning && creatureBody.tell is { SecondsSinceBlow: < StrikesFor } or { Threatens: true };

    private void StandUpright(ref Pose pose)
    {
        if (creatureBody.IsBoulder && creatureBody.creature.IsAlive) // which is flat before its bounds, but never tips over
        {
            float leans = Math.Clamp(pose.Lean, -FurthestLeanOfBoulder, FurthestLeanOfBoulder);
            (pose.Head, pose.Lean) = (Math.Clamp(pose.Lean + pose.Head, -FurthestLeanOfBoulder, FurthestLeanOfBoulder) - leans, leans);
        }

        if (creatureBody is not { creature: { IsElite: true, IsAlive: true }, IsBloat: false, profile.IsFlyer: false })
            return;
        upright = Math.Clamp(upright + (Strikes ? -Clock.FrameDelta : Clock.FrameDelta) / RightsHimselfIn, 0f, 1f);
        var (broadest, lowest, furthest, furthestFace) = IsWideOpen ? (BroadestOpen, LowestOpen, FurthestOpenLean, FurthestOpenFace) : (BroadestGreat, LowestGreat, FurthestLean, FurthestFace);
        var shape = new Vector2(Math.Clamp(pose.Stretch.X, NarrowestGreat, broadest), Math.Clamp(pose.Stretch.Y, lowest, HighestGreat));
        float lean = Math.Clamp(pose.Lean, -furthest, furthest), face = Math.Clamp(pose.Lean + pose.Head, -furthestFace, furthestFace);
        pose.Stretch = Vector2.Lerp(pose.Stretch, shape, upright);
        pose.Head = float.Lerp(pose.Head, face - lean, upright);
        pose.Lean = float.Lerp(pose.Lean, lean, upright);
        if (letsGo > 0f || stopped.HasDuration || creatureBody is not { tell.Threatens: true, creature.CurrentWeapon: not Flail }) // who leans against his ball
            return;
        face = Math.Clamp(pose.Lean + pose.Head, -FurthestBurningFace, FurthestBurningFace);
        pose.Lean = Math.Clamp(pose.Lean, -FurthestBurningLean, FurthestBurningLean);
        pose.Head = face - pose.Lean;
    }
}
