namespace Cindervale;

// What weapons need to know of their kind.
public partial class InventoryItemProfile
{
    /// <summary>Seconds from one attack to the next.</summary>
    public float weapon_delayBetweenAttacks { get; init; }

    public SoundEffectProfile? weapon_swingSoundProfile { get; init; }
    public SoundEffectProfile? onEquipSound { get; init; }
    public WeaponAIProfile? weaponAI { get; init; }

    /// <summary>Both hands are needed for the shield.</summary>
    public bool hideWhenShieldIsRaised { get; init; }
}
