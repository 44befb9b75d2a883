namespace Cindervale;

// Half a second before a foe strikes, its whole body tells with what. Only the look does: what strikes is where the weapon says, and the pose is gone before.
public sealed partial class BodyMotion
{
    private const float LetsGoFaster = 9f; // than it winds up
    private const float FastestWindUp = 6f; // likewise, if little time is left for it

    // Seconds.
    private const float HandArrivesAfter = 0.08f;
    private const float StaysWoundUp = 0.08f; // at least, before the blow
    private const float ComesDownIn = 0.055f; // likewise: then his body comes down with what he strikes with

    private const float BracesIn = 0.08f; // seconds
    private const float StepOfBraced = 14f; // degrees
    private static readonly Vector2 breadthOfBraced = new(1.1f, 0.93f);

    private const float PlantsWeaponAfter = 0.14f, BetweenSteam = 0.17f; // seconds

    private float steamsAt = float.PositiveInfinity; // seconds since he was spent
    private float braced; // 0 to 1
    private Motion? windUp;
    private float woundUp; // seconds into it
    private Weapon? raised;
    private float letsGo; // 0 to 1: the weapon goes its own way already, and his body stays as it was wound up until it strikes
    private readonly Timer stopped = new();

    /// <summary>What he was about to strike with sinks out of his hand, and he stumbles until he has found his feet.</summary>
    public void BeStopped() => LetWeaponSink("isStopped");

    /// <summary>A blow into which he has put all his weight has hurt nobody. The great are spent, and see stars.</summary>
    public void LoseBalance()
    {
        LetWeaponSink(creatureBody.creature.IsElite ? "isSpent" : "losesBalance");
        if (!creatureBody.creature.IsElite)
            return;
        steamsAt = PlantsWeaponAfter;
        creatureBody.ShowAsSpent(stopped.Duration);
    }

    /// <summary>His weapon strikes the ground, and steam rises from him for as long as he is to be struck.</summary>
    private void ShowThatHeIsSpent()
    {
        if (stopped.SecondsElapsed < steamsAt)
            return;
        if (steamsAt == PlantsWeaponAfter && creatureBody.IsGrounded)
            game.particles.Play("greatOneFalters", creatureBody.ColliderBottomWorldPosition);
        steamsAt += BetweenSteam;
        game.particles.Play("greatOneSteams", creatureBody.headRenderer?.WorldBounds.Centre ?? creatureBody.CenterPointPosition);
    }

    private void LetWeaponSink(string motion)
    {
        (windUp, letsGo, steamsAt) = (Motion.Get(motion), 0f, float.PositiveInfinity);
        stopped.SetNewDuration(windUp.Length);
    }

    private void WindUp(ref Pose pose)
    {
        if (stopped.HasDuration && creatureBody.tell is { Threatens: true }) // he answers, and has no time to stumble
        {
            stopped.Reset();
            woundUp = 0f;
            creatureBody.StopShowingAsSpent();
        }

        if (stopped.HasDuration)
        {
            woundUp = stopped.IsRunning ? MathF.Max(stopped.SecondsElapsed, Clock.FrameDelta) : 0f;
            if (stopped.IsRunning)
                ShowThatHeIsSpent();
            else
                stopped.Reset();
        }
        else if (creatureBody.tell is { } tell && (tell.Threatens || tell.WaitsForDazed) && !creatureBody.profile.IsFlyer
            && creatureBody.creature.CurrentWeapon is { IsActive: true } weapon && (!Goes(weapon) || tell.SecondsLeft > ComesDownIn))
        {
            if (woundUp == 0f)
            {
                creatureBody.ChooseWayToStrike();
                windUp = Motion.Get(weapon.row.windUps[Math.Min(creatureBody.WayToStrike, weapon.row.windUps.Length - 1)]);
            }

            letsGo = Goes(weapon) ? MathF.Min(1f, letsGo + Clock.FrameDelta / ComesDownIn) : 0f;
            float left = MathF.Max(tell.SecondsLeft - StaysWoundUp, Clock.FrameDelta);
            woundUp += Clock.FrameDelta * Math.Clamp((windUp!.Length - woundUp) / left, 1f, FastestWindUp);
        }
        else if (woundUp > 0f)
        {
            woundUp = MathF.Max(0f, MathF.Min(woundUp, windUp!.Length) - LetsGoFaster * Clock.FrameDelta);
        }

        if (woundUp == 0f)
            letsGo = 0f;
        var (arm, slide) = (pose.Arm, pose.ArmSlide);
        if (woundUp > 0f)
            windUp!.Apply(ref pose, woundUp);
        (pose.Arm, pose.ArmSlide) = (float.Lerp(pose.Arm, arm, letsGo), float.Lerp(pose.ArmSlide, slide, letsGo)); // they follow the weapon again
        Brace(ref pose);
    }

    private static bool Goes(Weapon weapon) =>
        !weapon.IsRangedWeapon && !weapon.timer_canAttackAgain.IsDone || weapon.IsBusySwinging && weapon.SwingingIsLongAndIntense;

    /// <summary>Whom no hit will stop stands broad and low.</summary>
    private void Brace(ref Pose pose)
    {
        float change = Clock.FrameDelta / BracesIn;
        braced = Math.Clamp(creatureBody.tell is { Threatens: true, IsSure: true } ? 1f : 0f, braced - change, braced + change);
        if (braced == 0f)
            return;
        pose.Stretch *= Vector2.Lerp(Vector2.One, breadthOfBraced, braced);
        pose.Leg += StepOfBraced * braced;
        pose.FarLeg -= StepOfBraced * braced;
    }

    /// <summary>Otherwise the arm follows the weapon; now the weapon goes where the hand is.</summary>
    private void TakeWeaponAlong()
    {
        var weapon = (woundUp > 0f || onGuard > 0f || IsThrownWithWeapon) && FollowsWeapon && !WhirlsBall ? creatureBody.creature.CurrentWeapon : null;
        if (raised != weapon && raised.Exists())
            raised.wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
        raised = weapon;
        if (weapon == null || puppet[PuppetPart.Arm] is not { } arm)
            return;
        var (place, angle) = (weapon.wrist.Parent!.ToLocal(Thrown(weapon.wrist.Parent.Position)), puppet.Body.LocalAngle);
        if ((woundUp > 0f || onGuard > 0f) && letsGo < 1f)
        {
            var hand = weapon.wrist.Parent.ToLocal(arm.ToWorld(HandOf(arm))) * MathF.Min(1f, MathF.Max(woundUp / HandArrivesAfter, ShareOfGuard));
            float turned = (windUp?.At("weapon", woundUp, rest: 0f) ?? 0f) + (guard?.At("weapon", guardTime, rest: 0f) ?? 0f) * ShareOfGuard;
            (place, angle) = (Vector2.Lerp(hand, place, letsGo), float.Lerp(turned, angle, letsGo));
        }

        (weapon.wrist.LocalPosition, weapon.wrist.LocalAngle) = (place, angle);
    }
}
