namespace Cindervale;

/// <summary>
/// What a figure does besides walking and flinching, so that it looks alive: it breathes, swings its arms, lets its tail lag, squashes when it lands, and
/// keeps a hand on its weapon.
/// </summary>
public sealed partial class BodyMotion : CinderBehaviour
{
    private const float FarthestShoulder = 0.4f; // units that the shoulder comes forward at most
    private const float SwingOfArms = 0.3f; // of the angle of the legs
    private const float LeanOfWalkers = 2f; // degrees
    private const float TopplingDuration = 0.28f; // seconds
    private const float DepthOfFace = 0.2f; // units that a large head would sink into the floor

    // For each unit that the ball of a flail is away.
    private const float LeanAgainstBall = 3.4f; // degrees
    private const float WayFromBall = 0.03f; // units
    private const float StretchByBall = 0.02f;

    public CreatureBody creatureBody = null!;
    public Puppet puppet = null!;

    private readonly Timer toppling = new();
    private float topplingFrom; // degrees from how it lies or stands now
    private float topplingHeight; // units above where it is now

    private MotionPlayer player;
    private float stride; // 0 stands, 1 walks
    private float falling; // 0 stands, 1 falls

    /// <param name="motion">One of assets/effects/motions.md.</param>
    public void Play(string motion) => player.Play(Motion.Get(motion));

    /// <summary>The body has just been turned and moved; its figure takes its time to follow.</summary>
    /// <param name="angle">How it was turned before, from how it is turned now.</param>
    /// <param name="height">How much higher it was.</param>
    public void TopplesFrom(float angle, float height)
    {
        (topplingFrom, topplingHeight) = (angle, height);
        toppling.SetNewDuration(TopplingDuration);
        Frame();
    }

    public override void Frame() => Show(Clock.FrameDelta);

    private void Show(float duration)
    {
        if (Clock.Scale <= 0f)
            return;
        var pose = puppet.Rest;
        if (creatureBody.creature.IsAlive)
            pose.Breathe(Clock.Time + creatureBody.CreatureNetID.ushortValue * 0.7f);
        pose.Stretch = Vector2.One; // its owner breathes already
        Walk(ref pose);
        Fall(ref pose);
        Flap(ref pose);
        player.Apply(ref pose, duration);
        BeThrown(ref pose);
        PullAtBall(ref pose);
        Topple(ref pose);
        HoldWeapon(ref pose);
        WindUp(ref pose);
        puppet.Show(pose);
        TakeWeaponAlong();
    }

    /// <summary>Whoever whirls a flail leans against its ball.</summary>
    private void PullAtBall(ref Pose pose)
    {
        if (creatureBody.creature.CurrentWeapon is not Flail { IsBusySwinging: true } flail)
            return;
        var way = flail.ball.Position - flail.rotator.Position;
        float forward = creatureBody.IsFacingEast ? way.X : -way.X;
        pose.Lean += LeanAgainstBall * forward;
        pose.Offset.X -= WayFromBall * forward;
        pose.Stretch *= new Vector2(1f - StretchByBall * way.Y, 1f + StretchByBall * way.Y);
    }

    private void Topple(ref Pose pose)
    {
        bool lies = creatureBody.Object.LocalAngle != 0f;
        if (!lies && !toppling.IsRunning)
            return;
        float left = toppling.IsRunning ? 1f - toppling.PercentageDone * toppling.PercentageDone : 0f;
        pose.Lean += topplingFrom * left * (creatureBody.IsFacingWest ? -1f : 1f);
        pose.Offset += Upwards(topplingHeight * left + DepthOfFace * (lies ? 1f - left : left));
    }

    /// <summary>From the height in the room to the turned and mirrored space of the figure.</summary>
    private Vector2 Upwards(float height) => Object.ToLocal(Object.Position + new Vector2(0f, height));

    private void Walk(ref Pose pose)
    {
        var waddler = creatureBody.waddler;
        bool walks = waddler is { ShouldMoveLegs: true };
        stride += ((walks ? 1f : 0f) - stride) * MathF.Min(1f, 14f * Clock.FrameDelta);
        if (stride < 0.01f)
            return;
        float swing = waddler?.legWaddler is { legs: [var leg, ..] } ? leg.Object.LocalAngle * SwingOfArms * stride : 0f;
        pose.Arm -= swing;
        pose.FarArm += swing;
        pose.Tail -= 10f * stride;
        pose.Cape -= 12f * stride;
        pose.Lean -= LeanOfWalkers * stride;
    }

    /// <summary>Arms and legs search for hold.</summary>
    private void Fall(ref Pose pose)
    {
        bool falls = !creatureBody.isGrounded && !player.IsPlaying && !creatureBody.profile.IsFlyer && creatureBody.thisRigidbody.Velocity.Y < -1f;
        falling += ((falls ? 1f : 0f) - falling) * MathF.Min(1f, 12f * Clock.FrameDelta);
        if (falling < 0.01f)
            return;
        pose.Arm += 70f * falling;
        pose.FarArm += 50f * falling;
        pose.Leg += 16f * falling;
        pose.FarLeg -= 16f * falling;
        pose.Tail += 20f * falling;
        pose.Cape += 30f * falling;
    }

    private void Flap(ref Pose pose)
    {
        if (!creatureBody.profile.IsFlyer)
            return;
        float time = Clock.Time + creatureBody.CreatureNetID.ushortValue * 0.37f;
        float beat = MathF.Sin(time * 13f);
        pose.Wing += 2f - 18f * beat;
        pose.FarWing -= 50f + 16f * beat;
        pose.Offset.Y += 0.07f * MathF.Sin(time * 1.9f);
    }

    private bool FollowsWeapon =>
        puppet[PuppetPart.Arm] != null && puppet[PuppetPart.Weapon] == null && creatureBody.customWeaponPoint == null
        && creatureBody.creature is { instantiatedMainInventoryItem: { } item } && item.Exists() && item.IsActive;

    /// <summary>Arm and shoulder follow the weapon, wherever it is swung.</summary>
    private void HoldWeapon(ref Pose pose)
    {
        if (!FollowsWeapon || puppet[PuppetPart.Arm] is not { } arm || creatureBody.creature is not { instantiatedMainInventoryItem: { } item })
            return;
        float length = (arm.Get<Sprite>()!.Picture!.Socket("at-hand") ?? default).Length() / 100f;
        var way = arm.Parent!.ToLocal(Thrown(item.Grip.Position)) - arm.LocalPosition + new Vector2(pose.ArmSlide, 0f);
        pose.ArmSlide = Math.Clamp(way.Length() - length, 0f, FarthestShoulder);
        way.X -= pose.ArmSlide;
        if (way.LengthSquared() > 0.0001f)
            pose.Arm = MathF.Atan2(way.X, -way.Y) * 180f / MathF.PI;
    }
}
