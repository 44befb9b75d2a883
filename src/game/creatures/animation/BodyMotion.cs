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

    // Of whoever is struck, in seconds since the blow: the blade holds him, then he is thrown, then he comes back.
    private const float HeldUntil = 0.05f, ThrownUntil = 0.1f, BackAfter = 0.32f;
    private const float ShareWhileHeld = 0.35f;
    private const float LeanWhenThrown = 40f; // degrees for each unit
    private const float ShareOfHeroes = 0.5f; // whoever is played must know where he stands
    private const float ShareOfBosses = 0.2f;

    public CreatureBody creatureBody = null!;
    public Puppet puppet = null!;

    private readonly Timer toppling = new();
    private float topplingFrom; // degrees from how it lies or stands now
    private float topplingHeight; // units above where it is now

    private readonly Timer recoil = new();
    private float thrown; // units forward, at most

    private MotionPlayer player;
    private float stride; // 0 stands, 1 walks
    private float falling; // 0 stands, 1 falls

    /// <summary>One of assets/effects/motions.md.</summary>
    public void Play(string motion) => player.Play(Motion.Get(motion));

    /// <summary>A blow throws the figure away from where it came from. The body stays, so nobody gets out of reach by it.</summary>
    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="way">In units.</param>
    public void Recoil(float fromX, float way)
    {
        thrown = (creatureBody.IsFacingX(fromX) ? -way : way) * (creatureBody.BelongsToAPlayer ? ShareOfHeroes : creatureBody.IsBoss ? ShareOfBosses : 1f);
        recoil.SetNewDuration(BackAfter);
    }

    /// <summary>The body has just been turned and moved; its figure takes its time to follow.</summary>
    /// <param name="angle">How it was turned before, from how it is turned now.</param>
    /// <param name="height">How much higher it was.</param>
    public void TopplesFrom(float angle, float height)
    {
        (topplingFrom, topplingHeight) = (angle, height);
        toppling.SetNewDuration(TopplingDuration);
        Frame();
    }

    public override void Frame()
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
        player.Apply(ref pose, Clock.FrameDelta);
        BeThrown(ref pose);
        Topple(ref pose);
        HoldWeapon(ref pose);
        WindUp(ref pose);
        puppet.Show(pose);
        TakeWeaponAlong();
        TakeGlowAlong();
    }

    private void BeThrown(ref Pose pose)
    {
        if (!recoil.IsRunning)
            return;
        float seconds = recoil.PercentageDone * BackAfter;
        float share = seconds < HeldUntil ? ShareWhileHeld
            : seconds < ThrownUntil ? float.Lerp(ShareWhileHeld, 1f, (seconds - HeldUntil) / (ThrownUntil - HeldUntil))
            : (BackAfter - seconds) / (BackAfter - ThrownUntil);
        pose.Offset.X += thrown * share;
        pose.Lean -= LeanWhenThrown * thrown * share;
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
        var way = arm.Parent!.ToLocal(item.Grip.Position) - arm.LocalPosition + new Vector2(pose.ArmSlide, 0f);
        pose.ArmSlide = Math.Clamp(way.Length() - length, 0f, FarthestShoulder);
        way.X -= pose.ArmSlide;
        if (way.LengthSquared() > 0.0001f)
            pose.Arm = MathF.Atan2(way.X, -way.Y) * 180f / MathF.PI;
    }
}
