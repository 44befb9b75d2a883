/*
 * Builds a body and a collider from the picture and size in the profile, round or square as the
 * profile asks, and passes a beginning touch on to BeHeardLanding. Both sealed classes below
 * inherit that assembly; Gib_Canister differs in its flip, its parent's velocity and what it
 * offers to a creature.
 */
namespace Cindervale;

/// <summary>A splinter of something that broke.</summary>
public class Gib_Debris : Gib
{
    protected override bool MayFade => true;
    private const float Weight = 0.15f;
    private const float Share = 0.7f; // of the drawing

    private static readonly PhysicsMaterial hard = new(Friction: 0.5f, Bounce: 0.4f);

    public override bool CanRotate => true;
    public override bool CanFlipSideToSide => true;
    public override bool VelocityInheritsFromParent => true;

    protected override void Assemble()
    {
        var (frame, size) = (profile.Picture.Frame, profile.size / 100f);
        thisRigidbody = Object.Add(new Engine.Body { Mass = Weight, SpinDrag = 0.5f });
        // Share shrinks the collider but not its offset, so it stays centred on the drawing. A
        // round piece goes by height alone: 40 high at a profile size of 1 gives 40 * 0.5 * 0.01 *
        // 0.7 = 0.14.
        thisCollider = profile.isRound
            ? Object.Add(new CircleCollider { Radius = frame.Height * 0.5f * size * Share, Offset = frame.Centre * size, Material = hard })
            : Object.Add(new BoxCollider { Size = frame.Size * size * Share, Offset = frame.Centre * size, Material = hard });
    }

    public override void OnTouchBegan(in Contact contact) => BeHeardLanding();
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
