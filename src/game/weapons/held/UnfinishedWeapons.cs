namespace Cindervale;

// Parts of weapons that nobody can use yet.

/// <summary>The leap and the blow of a scythe.</summary>
public sealed partial class ScytheModule : CinderBehaviour;

/// <summary>A saw on the arm of a flyer.</summary>
public sealed partial class ZavivuBuzzsawModule : CinderBehaviour
{
    public void OnWeaponUpdate() => Unfinished.Note("saws that cut");
}

/// <summary>A ball on a chain. Until the chain swings, it strikes like an axe.</summary>
public sealed partial class Flail : MeleeWeapon
{
    protected override float UpRotation => 10f;
    protected override float DownRotation => -80f;
    public override bool SwingsPrimitively => true;
    protected override WeaponStruct NewWeaponStruct() => new WeaponStruct_Flail();
    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);
}

/// <summary>Long and heavy. Until its owner leaps with it, it strikes like an axe.</summary>
public sealed partial class ScytheWeapon : MeleeWeapon
{
    protected override float UpRotation => 10f;
    protected override float DownRotation => -80f;
    protected override Vector2 MeleeOffsetUp => new(0f, -0.2f);
    public override bool SwingsPrimitively => true;
    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);
}
