namespace Cindervale;

// Whoever aims up or down with a bow looks along the arrow, and his back goes with it: without that he would seem to shoot ahead.
public sealed partial class BodyMotion
{
    // Of how steeply he aims.
    private const float ShareOfNeck = 0.34f, ShareOfBack = 0.24f;

    private void LookAlongArrow(ref Pose pose)
    {
        if (creatureBody.creature.CurrentWeapon is not Bow bow)
            return;
        float steepness = bow.Steepness * 90f;
        pose.Head += ShareOfNeck * steepness;
        pose.Lean += ShareOfBack * steepness;
    }
}
