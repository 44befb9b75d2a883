namespace Cindervale;

// What only weapons have.
public partial class InventoryItemProfile
{
    /// <summary>Null for everything else.</summary>
    public WeaponRow? Weapon { get; } = WeaponRow.Get(itemID);

    /// <summary>Where players sort by weapon, kinds come in this order.</summary>
    public byte weapon_sortBy_value => (byte)(Array.IndexOf(WeaponRow.All, Weapon) + 1);

    /// <summary>Both hands are needed for the shield.</summary>
    public bool hideWhenShieldIsRaised { get; internal set; }
}
