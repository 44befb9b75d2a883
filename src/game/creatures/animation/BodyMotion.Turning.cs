namespace Cindervale;

// In the middle of a turn the whole figure is mirrored at once, which alone would look like a card that somebody turns over. So head and weapon are on the new
// side from the first picture on, the body leans after them, and the tail comes last.
public sealed partial class BodyMotion
{
    private const float LeansIntoTurn = 10f; // degrees
    private const float SinksInTurn = 0.06f; // of its height
    private const float StepOfTurn = 24f; // degrees of each leg
    private const float TailComesAfter = 0.55f; // of the way from the middle of the turn to its end
    private const float TailSwings = 50f, CapeSwings = 35f; // degrees

    private static readonly Vector2 onOtherSide = new(-1f, 1f);

    private Weapon? turnedWeapon; // its wrist is where it will be after the turn
    private bool headIsTurned, weaponIsTurned, tailIsTurned;

    /// <summary>Whoever strikes, or was struck, is seen to do nothing else.</summary>
    private bool IsSeenToTurn => creatureBody.flipper.IsFlipping && woundUp == 0f && knelt == 0f && dazed == 0f && !IsThrownWithWeapon
        && creatureBody.creature is { IsAlive: true, CurrentWeapon: not { IsBusySwinging: true } };

    private void TurnAround(ref Pose pose)
    {
        bool turns = IsSeenToTurn, isMirrored = creatureBody.flipper.IsPastMiddle;
        float done = creatureBody.flipper.ShareOfWidth; // 0 in the middle
        weaponIsTurned = turns && !isMirrored;
        headIsTurned = weaponIsTurned || headIsTurned && !isMirrored; // it never looks back
        tailIsTurned = turns && isMirrored && done < TailComesAfter;
        float turning = 1f - done;
        pose.Stretch.X = float.Lerp(pose.Stretch.X, MathF.Max(pose.Stretch.X, 1f), turning); // a leap, which stretches him, would make a sliver of him
        if (!turns)
            return;
        pose.Lean += LeansIntoTurn * (isMirrored ? -turning : turning);
        pose.Stretch.Y *= 1f - SinksInTurn * turning;
        pose.Leg += StepOfTurn * turning;
        pose.FarLeg -= StepOfTurn * turning;
        pose.Cape -= CapeSwings * turning;
        if (isMirrored && !tailIsTurned)
            pose.Tail -= TailSwings * turning;
    }

    private void TurnWeaponBack()
    {
        if (turnedWeapon.Exists())
            turnedWeapon.wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
        turnedWeapon = null;
    }

    private void TurnParts()
    {
        Mirror(creatureBody.neckRotator?.Object, headIsTurned);
        Mirror(puppet[PuppetPart.Tail], tailIsTurned);
        if (!weaponIsTurned || !FollowsWeapon || creatureBody.creature.CurrentWeapon is not ({ wrist: { Parent: { } hand } wrist } and not Flail) || puppet[PuppetPart.Arm] is not { } arm)
            return;
        turnedWeapon = creatureBody.creature.CurrentWeapon;
        arm.SetLocalPlacement(arm.LocalPosition * onOtherSide, -arm.LocalAngle, arm.LocalScale * onOtherSide);
        var up = hand.ToLocal(hand.Position + (hand.ToWorld(Vector2.UnitY) - hand.Position) * onOtherSide); // it doesn't lean with him
        wrist.SetLocalPlacement(hand.ToLocal(OnOtherSide(wrist.Position)), MathF.Atan2(-up.X, up.Y) * 180f / MathF.PI - wrist.LocalAngle, wrist.LocalScale * onOtherSide);
    }

    /// <summary>It stays as large as it is: the great have large heads.</summary>
    private static void Mirror(SceneObject? part, bool isTurned) =>
        part?.LocalScale = part.LocalScale with { X = MathF.CopySign(part.LocalScale.X, isTurned ? -1f : 1f) };

    private Vector2 OnOtherSide(Vector2 place) => puppet.Body.ToWorld(puppet.Body.ToLocal(place) * onOtherSide);
}
