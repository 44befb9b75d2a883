namespace Cindervale;

// Half a second before a foe strikes, its whole body tells with what. Only the look does: what strikes is where the weapon says, and the pose is gone before.
public sealed partial class BodyMotion
{
    private const float LetsGoFaster = 9f; // than it winds up
    private const float HandArrivesAfter = 0.08f; // seconds

    private Motion? windUp;
    private float woundUp; // seconds into it
    private Weapon? raised;

    private void WindUp(ref Pose pose)
    {
        bool isAboutToStrike = creatureBody.tell is { IsShowing: true }
            && creatureBody.creature.CurrentWeapon is { IsActive: true, timer_canAttackAgain.IsDone: true } weapon
            && !(weapon.IsBusySwinging && weapon.SwingingIsLongAndIntense);
        if (isAboutToStrike)
        {
            if (woundUp == 0f)
                windUp = Motion.Get(creatureBody.creature.CurrentWeapon!.row.windUp);
            woundUp += Clock.FrameDelta;
        }
        else if (woundUp > 0f)
        {
            woundUp = MathF.Max(0f, MathF.Min(woundUp, windUp!.Length) - LetsGoFaster * Clock.FrameDelta);
        }

        if (woundUp > 0f)
            windUp!.Apply(ref pose, woundUp);
    }

    /// <summary>Otherwise the arm follows the weapon; now the weapon goes where the hand is.</summary>
    private void TakeWeaponAlong()
    {
        var weapon = (woundUp > 0f || IsThrownWithWeapon) && FollowsWeapon ? creatureBody.creature.CurrentWeapon : null;
        if (raised != weapon && raised.Exists())
            raised.wrist.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
        raised = weapon;
        if (weapon == null || puppet[PuppetPart.Arm] is not { } arm)
            return;
        if (woundUp == 0f)
        {
            weapon.wrist.LocalPosition = weapon.wrist.Parent!.ToLocal(Thrown(weapon.wrist.Parent.Position));
            weapon.wrist.LocalAngle = puppet.Body.LocalAngle;
            return;
        }

        var hand = arm.ToWorld((arm.Get<Sprite>()!.Picture!.Socket("at-hand") ?? default) / 100f);
        weapon.wrist.LocalPosition = weapon.wrist.Parent!.ToLocal(hand) * MathF.Min(1f, woundUp / HandArrivesAfter);
        weapon.wrist.LocalAngle = windUp!.At("weapon", woundUp, rest: 0f);
    }
}
