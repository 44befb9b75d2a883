/*
 * Holds plain compile-time constants with no state or logic. The compiler copies a constant into
 * the code that uses it, so an assembly that is not rebuilt keeps the old value.
 */
namespace Cindervale;

/// <summary>Numbers that several parts of the game must agree on. Durations are in seconds.</summary>
public static class FloatConsts
{
    // Input and messages.
    public const int WebRequestTimeout = 10;
    public const float NotificationDuration_Normal = 5f;
    public const float NotificationDuration_WeaponShortcut = 7f;
    public const float NotificationDuration_Reward = 8f;
    public const float NotificationDuration_Pedestal = 9f;
    public const float NotificationDuration_SoldAllJunk = 10f;

    // HUD and menus.
    public const float PlayerHudShakeDuration = 0.3f;
    /// <summary>
    /// A factor, not a duration: 7.5 percent larger than normal.
    /// </summary>
    public const float ModifierUIScale = 1.075f;

    // Creatures.
    public const float HEALTH_PERCENTAGE_GAIN_ON_REVIVAL = 0.25f;
    public const float HealthRegenHurtDelay = 3f;
    public const float HealthRegenTickDuration = 1f;
    public const float HealthPotionTickDuration = 0.62f;
    public const float DefaultStunDuration = 1.8f;
    public const float PoisonDuration = 4f;
    /// <summary>
    /// Belongs with PoisonDuration: 4 ticks spread evenly over 4 seconds come to one a second, so
    /// changing either alters the pace.
    /// </summary>
    public const int PoisonTotalTicks = 4;
    public const float NeckBobDuration = 0.09f;

    // Projectiles, traps, things in the room.
    public const float ProjectileOwnerHitPreventionDuration = 0.5f;
    public const float PinwheelDamageCooldownDuration = 1.3f;
    public const float ElementalSpinnerTrapCooldownDuration = 1f;
    /// <summary>
    /// A length, unlike the durations around it.
    /// </summary>
    public const float TreasureRadius = 0.55f;
    /// <summary>
    /// A multiplier of 1 leaves the velocity as it is.
    /// </summary>
    public const float Gib_DefaultVelocityXMultiplier = 1f;
    public const float Gib_DefaultVelocityYMultiplier = 1f;
}
