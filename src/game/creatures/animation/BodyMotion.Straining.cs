namespace Cindervale;

// One of the great winds up in three steps, and his body tells them as well as his flame: he draws back, sinks deeper and deeper under what he has raised, and stretches up with it as he
// flashes. However long his way to the hero is, he never stays in one pose.
public sealed partial class BodyMotion
{
    private const float HeavesFor = 0.34f; // seconds: while there is more time than for a whole flame, he weighs what he holds
    private const float HeavesBy = 0.6f; // of how deep he sinks in the end
    private const float StretchesIn = 0.07f; // seconds, from the flash on
    private const float LeansBack = 7f, WeaponSinks = 16f, WeaponRises = 10f; // degrees
    private const float StrainsUnderRock = 0.4f; // of that: he fills the room, and hardly sinks
    private static readonly Vector2 sunk = new(1.16f, 0.8f), stretched = new(0.95f, 1.1f);

    private const float LegsOnFloor = 0.4f; // of how far he would draw them up in the air

    private const float LeapsFor = 0.24f, LeapsUpIn = 0.13f; // seconds; the first one until the blow

    private float strained; // from 0 to 1
    private float stretches; // likewise, instead of that

    private void Strain(ref Pose pose)
    {
        (strained, stretches) = (0f, 0f);
        if (stopped.HasDuration || creatureBody is not { creature.IsElite: true, IsBloat: false, tell: { Threatens: true } tell })
            return;
        float share = MathF.Min(1f, woundUp / IsRaisedAfter) * (1f - letsGo) * (HasRockOverHead ? StrainsUnderRock : 1f), left = tell.SecondsLeft - CreatureTell.FlameDuration;
        float heaves = MathF.Sin(MathF.PI * left / HeavesFor), sinks = Math.Clamp(-left / (CreatureTell.FlameDuration - CreatureTell.FlashBefore), 0f, 1f);
        strained = share * (left > 0f ? heaves * heaves * HeavesBy : sinks * (2f - sinks));
        stretches = share * Math.Clamp((CreatureTell.FlashBefore - tell.SecondsLeft) / StretchesIn, 0f, 1f);
        strained *= 1f - stretches;
        pose.Stretch *= Vector2.One + (sunk - Vector2.One) * strained + (stretched - Vector2.One) * stretches;
        pose.Lean += LeansBack * strained;
    }

    /// <summary>Both feet stay on the floor, or under him in a leap: he is never a ball in the air. Only whoever whirls a flail goes up with it as he flashes.</summary>
    private void StayOnFloor(ref Pose pose, in Pose stands)
    {
        if (pose.Offset.Y <= stands.Offset.Y || stopped.HasDuration || creatureBody is not { creature.IsElite: true, IsBloat: false })
            return;
        float up = creatureBody is { creature.CurrentWeapon: Flail, isGrounded: true, tell: { Threatens: true } tell } ? Math.Clamp((LeapsFor - tell.SecondsLeft) / LeapsUpIn, 0f, 1f) : 0f;
        pose.Offset.Y = float.Lerp(stands.Offset.Y, pose.Offset.Y, up * (2f - up));
        (pose.Leg, pose.FarLeg) = (float.Lerp(stands.Leg, pose.Leg, LegsOnFloor), float.Lerp(stands.FarLeg, pose.FarLeg, LegsOnFloor));
    }

    private float WeaponStrains => WeaponSinks * strained - WeaponRises * stretches;
}
