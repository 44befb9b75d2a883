namespace Cindervale;

/// <param name="elementID">One in which there are such items.</param>
/// <param name="projectileID">What a weapon of that element shoots; Null for none.</param>
public readonly record struct ItemNameElementPair(ElementID elementID, ProjectileID projectileID = ProjectileID.Null);

// What weapons need to know of their kind.
public partial class InventoryItemProfile
{
    public ItemNameElementPair[] itemNameElementPairs { get; init; } = [];

    /// <summary>Seconds from one attack to the next.</summary>
    public float weapon_delayBetweenAttacks { get; init; }

    public SoundEffectProfile? weapon_swingSoundProfile { get; init; }
    public SoundEffectProfile? onEquipSound { get; init; }
    public WeaponAIProfile? weaponAI { get; init; }

    /// <summary>Both hands are needed for the shield.</summary>
    public bool hideWhenShieldIsRaised { get; init; }

    public ElementID DefaultElementID => itemNameElementPairs.Length > 0 ? itemNameElementPairs[0].elementID : ElementID.Physical;

    public ItemNameElementPair? GetElementPair(ElementID elementID)
    {
        foreach (var pair in itemNameElementPairs)
        {
            if (pair.elementID == elementID)
                return pair;
        }

        return null;
    }

    public bool HasElementPairForElement(ElementID elementID) => GetElementPair(elementID) != null;
}
