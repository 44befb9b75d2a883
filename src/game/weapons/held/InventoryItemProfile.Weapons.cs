namespace Cindervale;

// What only weapons have. Their rows stand in WeaponRow.cs.
public partial class InventoryItemProfile
{
    /// <summary>Seconds from one attack to the next.</summary>
    public float weapon_delayBetweenAttacks { get; internal set; }

    public SoundEffectProfile? weapon_swingSoundProfile { get; internal set; }
    public SoundEffectProfile? onEquipSound { get; internal set; }
    public WeaponAIProfile? weaponAI { get; internal set; }

    /// <summary>Both hands are needed for the shield.</summary>
    public bool hideWhenShieldIsRaised { get; internal set; }
}
