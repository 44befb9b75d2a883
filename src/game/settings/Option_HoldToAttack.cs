namespace Cindervale;

/// <summary>Who holds the attack button attacks again after these pauses, in seconds. The setting is <see cref="Options.holdToAttack"/>.</summary>
public static class Option_HoldToAttack
{
    public const float Delay_Boomerang = 0.0836f; // once it is back in the hand
    public const float Delay_LightningOrb = 0.325f;
    public const float Delay_ElementalStaff = 0.21f;
    public const float Delay_StunBomb = 0.395f;
    public const float Delay_Bow = 0.2f;
    public const float Delay_Scythe = 0.3f;
    public const float Delay_Fireball = 0.225f;
}
