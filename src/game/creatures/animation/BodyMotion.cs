namespace Cindervale;

/// <summary>
/// What a figure does besides walking and flinching, so that it looks alive: it breathes, swings its arms, lets its tail lag, squashes when it lands, and
/// keeps a hand on its weapon.
/// </summary>
public sealed class BodyMotion : CinderBehaviour
{
    private const float FarthestShoulder = 0.4f; // units that the shoulder comes forward at most
    private const float SwingOfArms = 0.3f; // of the angle of the legs
    private const float LeanOfFallers = 6f; // degrees

    public CreatureBody creatureBody = null!;
    public Puppet puppet = null!;

    private MotionPlayer player;
    private float stride; // 0 stands, 1 walks

    /// <summary>One of assets/effects/motions.md.</summary>
    public void Play(string motion) => player.Play(Motion.Get(motion));

    public override void Frame()
    {
        if (Clock.Scale <= 0f)
            return;
        var pose = puppet.Rest;
        pose.Breathe(Clock.Time + creatureBody.Object.Position.Y + Object.Position.X * 0.2f);
        pose.Stretch = Vector2.One; // its owner breathes already
        Walk(ref pose);
        Flap(ref pose);
        player.Apply(ref pose, Clock.FrameDelta);
        HoldWeapon(ref pose);
        puppet.Show(pose);
    }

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
        pose.Lean -= LeanOfFallers * 0.35f * stride;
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

    /// <summary>Arm and shoulder follow the weapon, wherever it is swung.</summary>
    private void HoldWeapon(ref Pose pose)
    {
        if (puppet[PuppetPart.Arm] is not { } arm || creatureBody.customWeaponPoint != null ||
            creatureBody.creature is not { instantiatedMainInventoryItem: { } item } || !item.Exists() || !item.IsActive)
        {
            return;
        }

        float length = (arm.Get<Sprite>()!.Picture!.Socket("at-hand") ?? default).Length() / 100f;
        var way = arm.Parent!.ToLocal(item.Grip.Position) - arm.LocalPosition + new Vector2(pose.ArmSlide, 0f);
        pose.ArmSlide = Math.Clamp(way.Length() - length, 0f, FarthestShoulder);
        way.X -= pose.ArmSlide;
        if (way.LengthSquared() > 0.0001f)
            pose.Arm = MathF.Atan2(way.X, -way.Y) * 180f / MathF.PI;
    }
}
