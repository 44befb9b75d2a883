namespace Cindervale;

// Whoever strikes all the same feels each blow: besides his head, the hand flies back with what he has raised, and comes forward again within some pictures. His feet stay, and
// one goes on seeing what he is about to do.
public sealed partial class BodyMotion
{
    /// <summary>Degrees, counter-clockwise while he looks to the right; none once his weapon comes down.</summary>
    private float Jolt => recoil.IsRunning ? (isEast == creatureBody.IsFacingEast ? -1f : 1f) * share * (1f - letsGo) * push.At("jolt", SecondsSinceBlow, rest: 0f) : 0f;

    private void BeJolted(ref Pose pose)
    {
        float jolt = Jolt;
        pose.Arm += jolt;
        pose.Weapon += jolt;
    }
}
