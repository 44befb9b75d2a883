namespace Cindervale;

/// <summary>Hits hard and close.</summary>
public sealed class Axe : MeleeWeapon
{
    protected override float UpRotation => 10.58f;
    protected override float DownRotation => -81.826f;
    public override bool SwingsPrimitively => true;

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder) => DoOnHitShieldKnockback(hitPoint, shieldHolder);
}

/// <summary>Leaps to its victims: see <see cref="AlterantExtension_KatanaTeleport"/>.</summary>
public sealed class Katana : MeleeWeapon
{
    /// <summary>How far it leaps, in units.</summary>
    public const float Radius = 5.5f;

    protected override float UpRotation => 16.655f;
    protected override float DownRotation => -81.826f;
    public override bool SwingsPrimitively => true;
    public override bool StandingOnEnemyIsConsideredInRangeForAttacking => true;

    protected override void _Awake() => alterantExtension = new AlterantExtension_KatanaTeleport(this);

    public override void OnMeleeWeaponStartedSwinging()
    {
        if (creature is { ai: { Enabled: true } ai })
            ai.teleportBehindPlayerWithKatana = !ai.teleportBehindPlayerWithKatana;
    }

    public override void OnHitShield(Vector2 hitPoint, Creature shieldHolder)
    {
        if (creature is { ai: { Enabled: true } ai })
            ai.teleportBehindPlayerWithKatana = false;
        DoOnHitShieldKnockback(hitPoint, shieldHolder);
    }
}
