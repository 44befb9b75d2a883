namespace Cindervale;

/// <summary>A splinter of something that broke. Once it has come down, it lies behind everybody, and shines no more.</summary>
public class Gib_Debris : Gib
{
    protected override bool MayFade => true;
    private const float Weight = 0.15f;
    private const float Share = 0.7f; // of the drawing
    protected const float LightOnFloor = 0.55f;

    private static readonly PhysicsMaterial hard = new(Friction: 0.5f, Bounce: 0.4f);

    public override bool CanRotate => true;
    public override bool CanFlipSideToSide => true;
    public override bool VelocityInheritsFromParent => true;

    protected override void Assemble()
    {
        var (frame, size) = (profile.Picture.Frame, profile.size / 100f);
        thisRigidbody = Object.Add(new Engine.Body { Mass = Weight, SpinDrag = 0.5f });
        thisCollider = profile.isRound
            ? Object.Add(new CircleCollider { Radius = frame.Height * 0.5f * size * Share, Offset = frame.Centre * size, Material = hard })
            : Object.Add(new BoxCollider { Size = frame.Size * size * Share, Offset = frame.Centre * size, Material = hard });
    }

    protected virtual SortingLayer LayerInAir => SortingLayers.GibsFront;
    protected virtual float LightInAir => 1f;

    protected override void _OnGibStart() => LieLow(false);
    protected override void _OnGibResume() => LieLow(true);

    public override void OnTouchBegan(in Contact contact)
    {
        BeHeardLanding();
        LieLow(true);
    }

    private void LieLow(bool isDown)
    {
        float light = isDown ? LightOnFloor : LightInAir;
        spriteRenderer.SortingLayer = isDown ? SortingLayers.Remains : LayerInAir;
        spriteRenderer.Tint = new Color(light, light, light, spriteRenderer.Tint.A);
    }
}

/// <summary>What a shield has stopped. It hurts nobody any more, and one sees that at once, for the next one may be on its way: it is dark, and drops behind all figures.</summary>
public sealed class Gib_SpentShot : Gib_Debris
{
    public override float VelocityXMultiplier => 0.5f;
    public override float VelocityYMultiplier => -1f;
    protected override SortingLayer LayerInAir => SortingLayers.GibsBehind;
    protected override float LightInAir => LightOnFloor;
}

/// <summary>An iron churn that nobody has found a use for yet.</summary>
public sealed class Gib_Canister : Gib_Debris
{
    public override bool CanFlipSideToSide => false;
    public override bool VelocityInheritsFromParent => false;
    public override string GetName(NameScope scope) => GetString("Gib_Canister");
    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("COMMON_PickUp");
    public override void OnCreaturePressedActionToInteract(Creature creature) => Log.Warn("TODO: Make creature hold canister");
}

/// <summary>What an elite carried in itself.</summary>
public sealed class EliteOrb : Gib_Debris
{
}
