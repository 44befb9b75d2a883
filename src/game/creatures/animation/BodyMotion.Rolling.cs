namespace Cindervale;

// The great bloat turns about its own middle: faster and faster where it stands, then as fast as the floor passes below it. After that it lies there with its feet in the air, and rights itself.
public sealed partial class BodyMotion
{
    private const float SpinsAtFirst = 240f, SpinsFaster = 2600f; // degrees a second, and so much more with each second
    private const float SpinsOnFloor = 13f; // units a second, at least
    private const float OnItsBack = 180f, Rocks = 16f, BeatOfRocking = 5.5f; // degrees, and radians a second
    private const float TurnsOver = 900f; // degrees a second
    private const float LegsInAir = 34f; // degrees
    private const float HeightOfBall = 0.95f, RadiusOfBall = 1.15f, HornsOverBall = 0.45f, HornsOverHead = 0.3f; // units: the third one as it rolls, the last one as it lies on them
    private const float LiesRolledFor = 0.14f, BetweenStars = 0.13f; // seconds

    private float rolled, spin; // degrees forwards, and a second
    private float lifted; // units
    private float untilStar; // seconds
    private WheelOfSpeed? wheel;

    private void Roll(ref Pose pose)
    {
        if (!creatureBody.IsBoulder || !creatureBody.creature.IsAlive)
        {
            rolled = 0f;
            wheel?.Enabled = false;
            return;
        }

        var ai = creatureBody.creature.ai;
        if (ai.Rolls)
        {
            float onFloor = MathF.Abs(creatureBody.thisRigidbody.Velocity.X) / RadiusOfBall * (180f / MathF.PI);
            spin = MathF.Max(onFloor, MathF.Max(spin, SpinsAtFirst) + SpinsFaster * Clock.FrameDelta);
            rolled = (rolled + MathF.Min(spin, SpinsOnFloor / RadiusOfBall * (180f / MathF.PI)) * Clock.FrameDelta) % 360f;
        }
        else if (rolled != 0f || ai.LiesOnItsBack)
        {
            spin = 0f;
            float goal = ai.LiesOnItsBack ? OnItsBack : 360f, step = TurnsOver * Clock.FrameDelta;
            if (ai.LiesOnItsBack && rolled > goal + step)
                goal += 360f;
            rolled = MathF.Min(goal, rolled + step) % 360f;
        }

        float wished = ai.Rolls ? HornsOverBall : ai.LiesOnItsBack ? HornsOverHead : 0f;
        lifted += (wished - lifted) * MathF.Min(1f, Clock.FrameDelta / LiesRolledFor);
        ShowWheel(ai.Rolls);
        if (rolled == 0f)
            return;
        if (ai.LiesOnItsBack)
            ShowStars();
        float lies = ai.LiesOnItsBack && rolled == OnItsBack ? 1f : 0f, angle = -rolled + lies * Rocks * MathF.Sin(Clock.Time * BeatOfRocking);
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180f));
        pose.Lean = angle;
        pose.Offset = new Vector2(sin, 1f - cos) * HeightOfBall + new Vector2(0f, lifted);
        (pose.Leg, pose.FarLeg) = (LegsInAir * MathF.Sin(Clock.Time * 17f) * lies, -LegsInAir * MathF.Sin(Clock.Time * 17f + 1f) * lies);
    }

    private void ShowStars()
    {
        for (untilStar -= Clock.FrameDelta; untilStar <= 0f; untilStar += BetweenStars)
            game.particles.Play("greatBloatIsDizzy", creatureBody.Object.Position + new Vector2(0f, 2f * HeightOfBall + lifted));
    }

    private void ShowWheel(bool isRolling)
    {
        if (!isRolling)
        {
            wheel?.Enabled = false;
            return;
        }

        wheel ??= creatureBody.Object.AddChild("Wheel").Add(new WheelOfSpeed { SortingLayer = SortingLayers.Danger, Radius = RadiusOfBall + HornsOverBall });
        wheel.Enabled = true;
        wheel.Centre = creatureBody.Object.Position + creatureBody.glider.Way + new Vector2(0f, HeightOfBall + lifted);
        wheel.Forwards = creatureBody.IsFacingWest ? -1f : 1f;
        wheel.Angle = rolled;
        wheel.Strength = Math.Clamp(spin / 700f, 0f, 1f);
        (wheel.Color, wheel.Core) = creatureBody.tell is { HasFlashed: true } ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(wheel.Strength * 0.6f);
        game.particles.Play(MathF.Abs(creatureBody.thisRigidbody.Velocity.X) > 1f ? "greatBloatRolls" : "greatBloatSpins", creatureBody.Object.Position);
    }
}
