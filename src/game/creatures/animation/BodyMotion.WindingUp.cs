namespace Cindervale;

// Half a second before a foe strikes, its whole body tells with what: it is there at once, stays there, trembling more and more, and goes furthest just before the blow.
// Only the look does: what strikes is where the weapon says, and the pose is gone before.
public sealed partial class BodyMotion
{
    private const float LetsGoFaster = 15f; // than it winds up
    private const float FastestWindUp = 6f; // likewise, if little time is left for it
    private const float SlowestWindUp = 0.25f; // likewise, once the pose is reached: however long he waits, he never stands still
    private const float Trembles = 0.035f, WeaponTrembles = 3f; // units and degrees, just before the blow
    private const float BeatOfTrembling = 88f; // radians a second

    private const float ThinnerByStretching = -0.25f; // a power: an arm that is twice as long has five sixths of its width
    private const float ReachOfTheGreat = 1.5f, SizeOfTheGreat = 1.3f; // past their heads, which are larger
    private const float ReachOfSmall = 1.3f; // what he strikes with stands out from him, and hides no face

    // Seconds.
    private const float HandArrivesAfter = 0.08f;
    private const float IsRaisedAfter = 0.12f; // from then on one sees with what he will strike
    private const float StaysWoundUp = 0.08f; // at least, before the blow
    private const float ComesDownIn = 0.034f; // with what he strikes with: two pictures lie between the deepest point and the blow
    private const float GreatStrokeComesDownIn = 0.084f; // with a scythe or a staff of the great, which one sees fall from there

    private const float BracesIn = 0.08f; // seconds
    private const float StepOfBraced = 14f; // degrees
    private static readonly Vector2 breadthOfBraced = new(1.1f, 0.93f);

    private const float StaggersAfter = 0.14f, BetweenSteam = 0.17f; // seconds

    private const float SpreadsIn = 0.1f; // seconds
    private const float WingSpread = -34f, FarWingSpread = -96f; // degrees
    private const float SizeOfSpread = 1.45f;

    private float spread; // 0 to 1: the wings of a flyer
    private float steamsAt = float.PositiveInfinity; // seconds since he was spent
    private float braced; // 0 to 1
    private Motion? windUp;
    private float woundUp; // seconds into it
    private Weapon? raised;
    private float letsGo; // 0 to 1: the weapon goes its own way already, and his body stays as it was wound up until it strikes
    private readonly Timer stopped = new();

    /// <summary>What he was about to strike with sinks out of his hand, and he stumbles until he has found his feet.</summary>
    public void BeStopped() => LetWeaponSink("isStopped");

    /// <summary>A blow into which he has put all his weight has hurt nobody. At the third, one of the great is spent, and sees stars.</summary>
    /// <param name="isParried">A shield has stopped it.</param>
    public void LoseBalance(bool isParried = false)
    {
        var ai = creatureBody.creature.ai;
        if (creatureBody.creature.IsElite)
            FlyOpen(ai.OpenFor, isParried);
        else
            LetWeaponSink("losesBalance");
        if (!ai.IsSpent)
            return;
        steamsAt = StaggersAfter;
        creatureBody.ShowAsSpent(stopped.Duration);
    }

    /// <summary>The ground shakes under his heels, and steam rises from him for as long as he is to be struck.</summary>
    private void ShowThatHeIsSpent()
    {
        if (stopped.SecondsElapsed < steamsAt)
            return;
        if (steamsAt == StaggersAfter && creatureBody.IsGrounded)
            game.particles.Play("greatOneFalters", creatureBody.ColliderBottomWorldPosition);
        steamsAt += BetweenSteam;
        var head = creatureBody.headRenderer?.WorldBounds ?? creatureBody.ColliderBounds;
        game.particles.Play("greatOneSteams", head.Centre with { Y = head.Max.Y }); // his face and the hero's blade stay free
    }

    private void LetWeaponSink(string motion)
    {
        (windUp, letsGo, steamsAt, isOpen) = (Motion.Get(motion), 0f, float.PositiveInfinity, false);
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
            woundUp = stopped.IsRunning ? TimeStopped : 0f;
            if (stopped.IsRunning)
                ShowThatHeIsSpent();
            else
                stopped.Reset();
        }
        else if (creatureBody.tell is { Threatens: true } tell && creatureBody is { profile.IsFlyer: false, IsBoulder: false }
            && creatureBody.creature.CurrentWeapon is { IsActive: true } weapon && (!weapon.ComesDown || weapon is Flail && tell.SecondsLeft > ComesDownIn))
        {
            if (woundUp == 0f)
            {
                creatureBody.ChooseWayToStrike();
                windUp = Motion.Get((creatureBody.creature.ai.Way == WayOfTheGreat.Feat ? weapon.WindUpOfFeat : null) ?? (weapon as MeleeWeapon)?.WindUpOfTheGreat ?? (creatureBody.creature.ai.Way == WayOfTheGreat.Rush ? (weapon as RangedWeapon)?.WindUpOfHeavyShot ?? "lowersShoulder"
                    : weapon.row.windUps[Math.Min(creatureBody.WayToStrike, weapon.row.windUps.Length - 1)]));
            }

            woundUp = MathF.Max(woundUp, windsUpFrom);
            LetGo(weapon);
            float left = MathF.Max(tell.SecondsLeft - StaysWoundUp, Clock.FrameDelta);
            woundUp += Clock.FrameDelta * Math.Clamp((windUp!.Length - woundUp) / left, woundUp < IsRaisedAfter ? 1f : SlowestWindUp, FastestWindUp);
        }
        else if (woundUp > 0f && creatureBody.creature.CurrentWeapon is not { FeatGoesOn: true }) // until it is over, he stays as he is
        {
            if (creatureBody.creature.CurrentWeapon is { } weaponOnItsWay)
                LetGo(weaponOnItsWay);
            woundUp = MathF.Max(0f, MathF.Min(woundUp, windUp!.Length) - LetsGoFaster * ComesDownIn / FallOf(creatureBody.creature.CurrentWeapon) * Clock.FrameDelta);
        }

        if (woundUp == 0f)
            letsGo = 0f;
        var (arm, slide) = (pose.Arm, pose.ArmSlide);
        if (woundUp > 0f)
        {
            var stands = pose;
            windUp!.Apply(ref pose, woundUp);
            StayOnFloor(ref pose, stands);
            pose.Offset.X += Trembles * Trembling;
            Strain(ref pose);
        }

        (pose.Arm, pose.ArmSlide) = (float.Lerp(pose.Arm, arm, letsGo), float.Lerp(pose.ArmSlide, slide, letsGo)); // they follow the weapon again
        Brace(ref pose);
    }

    /// <summary>One sees that and nothing else: neither how he has made up his mind, nor how his weapon begins its stroke.</summary>
    private bool HoldsBack => woundUp > HandArrivesAfter && letsGo == 0f && !stopped.HasDuration && creatureBody.tell is { Threatens: true };

    /// <summary>One sees with what he is about to strike.</summary>
    internal bool IsWoundUp => woundUp > IsRaisedAfter && !stopped.HasDuration;

    private void LetGo(Weapon weapon) => letsGo = weapon.ComesDown ? MathF.Min(1f, letsGo + Clock.FrameDelta / FallOf(weapon)) : 0f;

    /// <summary>Seconds from the deepest point to where it strikes.</summary>
    private static float FallOf(Weapon? weapon) => weapon is ElementalStaff or ScytheWeapon && weapon.IsOfGreatOne ? GreatStrokeComesDownIn : ComesDownIn;

    /// <summary>From -1 to 1: it begins when he has wound up, and grows until the blow.</summary>
    private float Trembling => stopped.HasDuration || woundUp <= IsRaisedAfter ? 0f
        : MathF.Min(1f, (woundUp - IsRaisedAfter) / (windUp!.Length - IsRaisedAfter)) * (1f - letsGo) * MathF.Sin(Clock.Time * BeatOfTrembling);

    /// <summary>What a wound-up body does with arm and weapon besides turning them: how many times as long or large they are.</summary>
    /// <param name="column">Of the motion.</param>
    /// <param name="usual">What it says of whoever stands there as always.</param>
    /// <param name="ofTheGreat">How many times more for one of them.</param>
    /// <param name="ofSmall">Likewise, for all others.</param>
    private float Grown(string column, float usual, float ofTheGreat, float ofSmall = 1f) => woundUp == 0f || usual == 0f || stopped.HasDuration && !isOpen ? 1f
        : float.Lerp(1f, windUp!.At(column, woundUp, rest: usual) / usual * (creatureBody.creature.IsElite ? ofTheGreat : ofSmall), (1f - letsGo) * (1f - knelt) * MathF.Min(1f, woundUp / HandArrivesAfter));

    /// <summary>A hand that has thrown something goes after it, and is held out for it; and no hero lets go of a blade that goes after his foe.</summary>
    /// <param name="length">Of his arm.</param>
    private float Outstretched(float length) => length == 0f || !FollowsWeapon || creatureBody.creature.instantiatedMainInventoryItem is not { PartInHand: var held } ? 1f
        : float.Lerp(player.At("reach", rest: length) / length, grasps, held);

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

    /// <summary>A flyer that is about to come stands still in the air, its wings spread wide: all others flap. Its saw stays where it cuts.</summary>
    private void SpreadWings(ref Pose pose, bool falls)
    {
        float change = Clock.FrameDelta / SpreadsIn;
        spread = Math.Clamp(!falls && creatureBody is { IsBoss: false, tell.Threatens: true } ? 1f : 0f, spread - change, spread + change);
        (pose.Wing, pose.FarWing) = (float.Lerp(pose.Wing, WingSpread, spread), float.Lerp(pose.FarWing, FarWingSpread, spread));
        var size = new Vector2(float.Lerp(1f, SizeOfSpread, spread));
        puppet[PuppetPart.Wing]?.LocalScale = size;
        puppet[PuppetPart.FarWing]?.LocalScale = size;
    }

    /// <summary>Otherwise the arm follows the weapon; now the weapon goes where the hand is.</summary>
    private void TakeWeaponAlong()
    {
        if (puppet[PuppetPart.Arm] is { } stretched)
        {
            float length = HandOf(stretched).Length(), longer = hidesFace > 0f ? float.Lerp(1f, ArmBeforeFace, hidesFace) : woundUp > 0f ? Grown("reach", length, ReachOfTheGreat, ReachOfSmall) : Outstretched(length) * ReachOnGuard(length);
            stretched.LocalScale = new Vector2(MathF.Pow(longer, ThinnerByStretching), longer);
        }

        var weapon = (woundUp > 0f || onGuard > 0f || knelt > 0f || dazed > 0f || IsThrownWithWeapon) && FollowsWeapon && !WhirlsBall ? creatureBody.creature.CurrentWeapon : null;
        if (raised != weapon && raised.Exists())
            raised.wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
        raised = weapon;
        if (weapon == null || puppet[PuppetPart.Arm] is not { } arm)
            return;
        var (place, angle) = (weapon.wrist.Parent!.ToLocal(Thrown(weapon.wrist.Parent.Position)), puppet.Body.LocalAngle);
        if (weapon.KeepsAim)
            (place, angle) = (Vector2.Zero, 0f);
        if ((woundUp > 0f || onGuard > 0f) && letsGo < 1f)
        {
            var hand = weapon.wrist.Parent.ToLocal(arm.ToWorld(HandOf(arm))) * MathF.Min(1f, MathF.Max(woundUp / (IsWideOpen ? FliesUpIn : HandArrivesAfter), ShareOfGuard));
            float turned = (windUp?.At("weapon", woundUp, rest: 0f) ?? 0f) + WeaponTurnedOnGuard + (woundUp > 0f ? WeaponStrains : 0f);
            if (!stopped.HasDuration || isOpen)
                turned -= weapon.Turned * MathF.Min(1f, woundUp / HandArrivesAfter); // it is seen where he holds it, though it begins to go its own way
            (place, angle) = (Vector2.Lerp(hand, place, letsGo), float.Lerp(turned, angle, letsGo));
        }

        if (dazed > 0f)
            (place, angle) = (Vector2.Lerp(place, weapon.wrist.Parent.ToLocal(arm.ToWorld(HandOf(arm))), dazed), float.Lerp(angle, HangingWeapon - weapon.Turned, dazed));
        if (ShareOfThrownArm > 0f)
        {
            place = Vector2.Lerp(place, weapon.wrist.Parent.ToLocal(arm.ToWorld(HandOf(arm))), WinceNow);
            angle += wince.At("weapon", winces.SecondsElapsed, rest: 0f) * ShareOfThrownArm;
        }

        if (knelt > 0f)
            (place, angle) = (Vector2.Lerp(place, weapon.wrist.Parent.ToLocal(arm.ToWorld(HandOf(arm))), knelt), float.Lerp(angle, float.Lerp(PropOfKnee, WeaponBeforeFace, hidesFace) - weapon.Turned, knelt));
        weapon.wrist.SetLocalPlacement(place, angle + WeaponTrembles * Trembling + Jolt, new Vector2(Grown("size", usual: 1f, SizeOfTheGreat) * SizeOfRaised * float.Lerp(1f, WeaponOnGuard, ShareOfCrouch) * SizeOverDazed));
        if (knelt > 0f || dazed > 0f)
            PropUpOn(weapon, MathF.Max(knelt, dazed));
    }
}
