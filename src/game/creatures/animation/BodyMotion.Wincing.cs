namespace Cindervale;

// Whatever wounds a hero bends him away from where it came, arms and weapon thrown along and his eyes shut, the more the more he lost. Keys end how he is thrown, and not that:
// one sees it also if he runs, leaps or strikes, and with a wall at his back.
public sealed partial class BodyMotion
{
    private const float WayOfScratch = 0.4f, WayOfGrievousWound = 1.1f; // units, at least
    private const float WinceAtScratch = 0.5f; // of the motion
    private const float LessNeckFromFront = 0.4f; // of how a hit tips his head back: his face isn't lost, and from behind he would seem to stand upright
    private const float WinceEndsIn = 0.06f; // seconds

    private readonly Timer winces = new();
    private Motion wince = null!;
    private float shareOfWince;
    private bool winceIsEast; // so he is bent, however he turns meanwhile
    private bool blade; // as long as it rests in him, it tells how he stands

    /// <summary>The impact that throws him so far that one sees what it has cost him.</summary>
    /// <param name="motion">That throws him.</param>
    /// <param name="strength">From 0 to 1, of his wound.</param>
    public static float ImpactOfWound(string motion, float strength) =>
        float.Lerp(WayOfScratch, WayOfGrievousWound, strength) / (WayForImpact * MathF.Max(1f, Motion.Get(motion).Highest("x")));

    /// <param name="fromX">Where it came from.</param>
    /// <param name="strength">From 0 to 1, of his wound.</param>
    /// <param name="byBlade">Or by anything else.</param>
    public void Wince(float fromX, float strength, bool byBlade)
    {
        wince = Motion.Get("winces");
        (winceIsEast, blade, shareOfWince) = (fromX < creatureBody.Object.Position.X, byBlade, float.Lerp(WinceAtScratch, 1f, strength));
        winces.SetNewDuration(wince.Length);
        creatureBody.headRenderer?.Object.Get<EyeBlinker>()?.Squeeze(wince.Length);
    }

    private float WinceNow => winces.IsRunning ? MathF.Min(1f, winces.SecondsRemaining / WinceEndsIn) : 0f;

    private float Lean => winces.IsRunning ? shareOfWince * wince.At("lean", winces.SecondsElapsed, 0f) : 0f;

    /// <summary>Units to the east, from above his body to where a blow has thrown his head.</summary>
    public float WayOfHead => WayNow + (winceIsEast ? HeightOfFace : -HeightOfFace) * MathF.Sin(Lean * WinceNow * MathF.PI / 180f);

    /// <summary>Whatever else bends him, he is bent at least so far.</summary>
    private void BendAway(ref Pose pose)
    {
        float now = WinceNow;
        if (now == 0f)
            return;
        float time = winces.SecondsElapsed, back = winceIsEast == creatureBody.IsFacingEast ? -1f : 1f;
        if (!blade || !recoil.IsRunning || pressed > 0f)
        {
            pose.Lean += back * MathF.Max(0f, Lean - back * pose.Lean) * now;
            // His head stays before the wall, and his feet slide out from under him.
            float lead = MathF.Max(0f, winceIsEast ? WayOfHead : -WayOfHead);
            pose.Offset.X += back * (lead - FreeWay(winceIsEast, lead));
        }

        pose.Head += back * shareOfWince * wince.At("head", time, 0f) - now * (back > 0f ? LessNeckFromFront : 1f) * (creatureBody.neckRotator?.Object.LocalAngle ?? 0f);
        float tail = back * shareOfWince * wince.At("tail", time, 0f), legs = shareOfWince * wince.At("legs", time, 0f);
        pose.Tail -= tail;
        pose.Cape -= tail;
        pose.Leg += legs;
        pose.FarLeg -= legs;
        pose.FarArm = float.Lerp(pose.FarArm, wince.At("farArm", time, pose.FarArm), shareOfWince * now);
        pose.Arm = float.Lerp(pose.Arm, wince.At("arm", time, pose.Arm), ShareOfThrownArm);
    }

    /// <summary>It doesn't stay in the air.</summary>
    private void TakeKeyAlong()
    {
        if (!creatureBody.creature.IsHoldingAndShowingInstantiatedTemporaryItem || creatureBody.creature.instantiatedTemporaryItem!.Object is not { Parent: { } hand } key)
            return;
        if (IsThrownWithWeapon)
            key.SetLocalPlacement(hand.ToLocal(Thrown(hand.Position)), puppet.Body.LocalAngle, Vector2.One);
        else
            key.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
    }

    /// <summary>What strikes is seen where it strikes.</summary>
    private float ShareOfThrownArm => creatureBody.creature is { CurrentWeapon: { IsBusySwinging: true } } or { ShieldIsRaised: true } ? 0f : shareOfWince * WinceNow;
}
