namespace Cindervale;

// Whoever has slain somebody who was worth it lifts his blade, if nobody threatens him and he stands still anyway. Each key ends it.
public sealed partial class BodyMotion
{
    // Seconds.
    private const float TakesBreath = 0.5f;
    private const float WithinLast = 2.5f; // later, nobody would know why
    private const float LiftsWeapon = 0.12f, LetsGo = 0.04f;

    private readonly Timer joy = new();

    public void RejoiceSoon() => joy.SetNewDuration(WithinLast);

    private bool IsAtEase => creatureBody is { isGrounded: true, creature: { IsIncapacitated: false, CurrentWeapon: { IsBusySwinging: false } } hero }
        && hero.CurrentShield is not { IsRaised: true } && stride < 0.05f && !player.IsPlaying && !recoil.IsRunning && !FightWatch.SomebodyStrikes;

    private void Rejoice(ref Pose pose)
    {
        if (!joy.IsRunning && onGuard == 0f)
            return;
        bool rejoices = joy.IsRunning && joy.SecondsElapsed > TakesBreath && IsAtEase;
        if (rejoices && onGuard == 0f)
            (guard, guardTime) = (Motion.Get(creatureBody.creature.CurrentWeapon is MeleeWeapon { SwingsPrimitively: true } ? "rejoices" : "isGlad"), 0f);
        else if (onGuard > 0f && (!rejoices || guardTime >= guard!.Length))
            joy.Reset();
        onGuard = Math.Clamp(onGuard + (rejoices ? Clock.FrameDelta / LiftsWeapon : -Clock.FrameDelta / LetsGo), 0f, 1f);
        if (onGuard == 0f)
            return;
        guardTime = MathF.Min(guardTime + Clock.FrameDelta, guard!.Length);
        guard.Apply(ref pose, guardTime, onGuard);
    }
}
