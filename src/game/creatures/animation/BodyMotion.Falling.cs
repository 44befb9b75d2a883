namespace Cindervale;

// One of the great doesn't come apart where he stands: what is left of him takes up these two poses first (see GreatFall).
public sealed partial class BodyMotion
{
    private const float LastLean = 20f, MostOfLastLean = 42f, LastNod = 14f; // degrees, away from the blow
    private const float LeansAtWall = 0.35f; // of that
    private const float HangsHead = 40f; // degrees
    private const float FarLegBelow = 16f; // degrees
    private const float ArmHangs = 24f, FarArmHangs = -8f; // likewise: there is nothing left in his hand to lean on

    /// <summary>The blow has passed through him, and he is still on his feet, or on his knee. He never comes upright again.</summary>
    /// <param name="fromX">Where it came from.</param>
    internal Pose ReelsForTheLastTime(float fromX)
    {
        float back = creatureBody.Object.Position.X >= fromX == creatureBody.IsFacingEast ? -1f : 1f; // he may have been struck from behind
        var pose = puppet.Rest;
        if (knelt > 0.5f)
            pose = OnOneKnee(seconds: 0f);
        pose.Stretch = Vector2.One;
        pose.Lean = back * Math.Clamp(back * puppet.Body.LocalAngle, LastLean, MostOfLastLean);
        pose.Head = back * LastNod;
        return pose;
    }

    /// <summary>Then his legs give way.</summary>
    /// <param name="reels">As he was thrown back.</param>
    internal Pose GoesDownForGood(in Pose reels)
    {
        var pose = OnOneKnee(seconds: 0f);
        pose.Stretch = Vector2.One;
        (pose.Lean, pose.Head) = (reels.Lean, reels.Head);
        pose.FarLeg += FarLegBelow;
        (pose.Arm, pose.FarArm, pose.ArmSlide) = (ArmHangs, FarArmHangs, 0f);
        return pose;
    }

    /// <summary>There is no room to fall: he sits down against the wall behind him, and his head sinks on his chest.</summary>
    /// <param name="reels">As he was thrown back.</param>
    internal Pose SinksAgainstWall(in Pose reels)
    {
        var pose = GoesDownForGood(reels);
        pose.Lean *= LeansAtWall;
        pose.Head = -MathF.CopySign(HangsHead, reels.Lean);
        return pose;
    }
}
