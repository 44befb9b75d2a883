using System.Runtime.CompilerServices;

namespace Cindervale;

/// <summary>
/// One hit: how much it hurts, of which element, and what else comes with it. A value without references, so that a fight makes no garbage.
/// Pass it by <c>in</c>.
/// </summary>
public partial struct DamageBlob(uint amount, InventoryItemID parentWeaponItemID = default, ElementID elementID = ElementID.Physical)
{
    /// <summary>More than a hit can ever bring along.</summary>
    public const int MaximumProfiles = 8;

    public uint amount = amount;
    public ushort extraDamageAgainstElites;

    /// <summary>A tick of a poison, not a hit.</summary>
    public bool amountIsFromPoisonDebuff;

    public ElementID elementID = elementID;
    public bool isCrit;
    public bool isDeathstrike;
    public Vector2 knockback;

    /// <summary>A little nudge if there is no other knockback.</summary>
    public bool applyGenericTinyKnockback = true;

    /// <summary>Not valid if the hit brings no debuff.</summary>
    public DamageProfile_Debuff damageProfile_debuff;

    /// <summary>Null if no weapon dealt it.</summary>
    public InventoryItemID parentWeaponItemID = parentWeaponItemID;

    /// <summary>Which of the <see cref="WeaponRow.blows"/> of that weapon it was.</summary>
    public byte blowInRow;

    /// <summary>The frame of the attack: tells which hits belong together.</summary>
    public int attackID;

    private Profiles profiles;
    private byte totalProfiles;

    [InlineArray(MaximumProfiles)]
    private struct Profiles
    {
        private DamageProfile first;
    }

    public static DamageBlob empty => new(0);

    /// <summary>The hit becomes what the profile says, too.</summary>
    public void ImportDamageProfile(DamageProfile profile)
    {
        if (totalProfiles == MaximumProfiles)
        {
            Log.Warn($"A hit has more than {MaximumProfiles} damage profiles; {profile.ProfileID} is left out.");
            return;
        }

        profiles[totalProfiles++] = profile;
        isCrit |= profile.IsCrit;
        isDeathstrike |= profile.IsDeathstrike;
        knockback += profile.Force;
        if (profile.ProfileID == DamageProfileID.PinwheelTrap)
            elementID = ElementID.Physical;
        else if (profile.ProfileID == DamageProfileID.Debuff)
            damageProfile_debuff = profile.Debuff;
    }
}
