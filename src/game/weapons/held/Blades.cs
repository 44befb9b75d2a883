/*
 * Gives its base class two fixed swing angles, and answers a hit on a shield with the inherited
 * knockback.
 */
namespace Cindervale;

/// <summary>Hits hard and close.</summary>
public sealed class Axe : MeleeWeapon
{
    protected override float UpRotation => 10.58f;
    protected override float DownRotation => -81.826f;
    public override bool SwingsPrimitively => true;

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);
}
