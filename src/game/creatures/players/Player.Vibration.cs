namespace Cindervale;

// What this player feels in the hands.
public sealed partial class Player
{
    /// <param name="intensity">1 is the most; several at once add up.</param>
    /// <param name="duration">In seconds, also while time stands still.</param>
    public void AddVibration(float intensity, float duration)
    {
        if (controllerProfile is { vibrate: true })
            inputDevice?.AddVibration(intensity, duration);
    }

    public void AddVibration_GenericInteraction() => AddVibration(0.4f, 0.1f);
    public void AddVibration_OpenTreasureChest(float duration) => AddVibration(0.18f, duration);

    /// <summary>The worse the player fares, the stronger.</summary>
    public void AddVibration_OnReceiveDamage(uint currentHealth, uint maxHealth) =>
        AddVibration(Math.Max(0.35f, 1f - currentHealth / (float)Math.Max(1u, maxHealth)), 0.15f);

    public void AddVibration_Stunned(float duration) => AddVibration(0.05f, duration);
    public void AddVibration_DoorOpeningGradual(float duration) => AddVibration(0.05f, duration);
    public void AddVibration_EnemySlain() => AddVibration(0.4f, 0.15f);
    public void AddVibration_KittenSacrificed() => AddVibration(0.5f, 0.15f);
    public void AddVibration_ShieldBlock() => AddVibration(0.35f, 0.15f);
    public void AddVibration_ReceiveSoul() => AddVibration(0.15f, 0.1f);
    public void AddVibration_AcquireLevelUpReward() => AddVibration(0.2f, 0.1f);
    public void AddVibration_LevelUp() => AddVibration(0.45f, 0.3f);
    public void AddVibration_GrenadeExplosion() => AddVibration(0.2f, 0.1f);
    public void AddVibration_MeleeWeaponHitSomething() => AddVibration(0.225f, 0.15f);
    public void AddVibration_RevivalHump() => AddVibration(0.375f, 0.12f);
}
