namespace Cindervale;

// One of the great doesn't come apart where he stands: what is left of him takes up these two poses first (see GreatFall).
public sealed partial class BodyMotion
{
    private const float LastLean = 17f, LastNod = 14f; // degrees, away from the blow
    private const float LastStep = 0.24f; // units, likewise
    private const float SinksForward = 10f, HangsHead = 16f, FarLegBelow = 16f; // degrees
    private const float ArmHangs = 24f, FarArmHangs = -8f; // likewise: there is nothing left in his hand to lean on

    /// <summary>The blow has passed through him, and he is still on his feet, or on his knee.</summary>
    /// <param name="fromX">Where it came from.</param>
    internal Pose ReelsForTheLastTime(float fromX)
    {
        float back = creatureBody.Object.Position.X >= fromX == creatureBody.IsFacingEast ? -1f : 1f; // he may have been struck from behind
        var pose = puppet.Rest;
        if (knelt > 0.5f)
            pose = OnOneKnee(seconds: 0f);
        pose.Stretch = Vector2.One;
        pose.Lean = back * LastLean;
        pose.Head = back * LastNod;
        pose.Offset.X -= back * LastStep;
        return pose;
    }

    /// <summary>Then his legs give way.</summary>
    internal Pose GoesDownForGood()
    {
        var pose = OnOneKnee(seconds: 0f);
        pose.Stretch = Vector2.One;
        pose.Lean -= SinksForward;
        pose.Head -= HangsHead;
        pose.FarLeg += FarLegBelow;
        (pose.Arm, pose.FarArm, pose.ArmSlide) = (ArmHangs, FarArmHangs, 0f);
        return pose;
    }
}
