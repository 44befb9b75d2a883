namespace Cindervale;

/// <summary>What a weapon, shot, trap or hit is made of.</summary>
/// <param name="id">Compared and stored.</param>
/// <param name="sortBy_value">Inventories that are sorted by element begin with the highest.</param>
/// <param name="firstRoomAsSecondaryElement">Enemies whose kind also comes in other elements have this one only from that room on.</param>
public sealed partial class Element(ElementID id, byte sortBy_value, ushort firstRoomAsSecondaryElement = 0) : CinderClass
{
    public ElementID id { get; } = id;
    public byte sortBy_value { get; } = sortBy_value;

    /// <summary>Of its line in the panel of a weapon.</summary>
    public ModifierColorProfile modifierColorProfile { get; } = new(id.LightColor);

    public string Name => GetString($"Element_{id}");
    public string NameDamage => GetString($"Element_{id}Damage");

    public bool IsAllowedInRoomNumberAsSecondaryElement(ushort roomNumber) => roomNumber >= firstRoomAsSecondaryElement;

    public ushort GetGoldValue(Ruleset ruleset) => ruleset.GetElementGoldValue(id);
}

public partial class Database
{
    public readonly List<Element> elements = [];
    public readonly OrderedMap<ElementID, Element> dict_elements = new();

    /// <summary>Of every hit that has no other.</summary>
    public Element element_physical => dict_elements[ElementID.Physical];

    public Element element_lightning => dict_elements[ElementID.Lightning];
    public Element element_poison => dict_elements[ElementID.Poison];
    public Element element_arcane => dict_elements[ElementID.Arcane];
    public Element element_fire => dict_elements[ElementID.Fire];

    partial void Rebuild_Elements()
    {
        elements.AddRange(
        [
            new(ElementID.Arcane,    sortBy_value: 8, firstRoomAsSecondaryElement: 6),
            new(ElementID.Cold,      sortBy_value: 4),
            new(ElementID.Dark,      sortBy_value: 3),
            new(ElementID.Fire,      sortBy_value: 6),
            new(ElementID.Holy,      sortBy_value: 2),
            new(ElementID.Lightning, sortBy_value: 5),
            new(ElementID.Physical,  sortBy_value: 1),
            new(ElementID.Poison,    sortBy_value: 7, firstRoomAsSecondaryElement: 3),
        ]);
        foreach (var element in elements)
            dict_elements.Register(element.id, element);
    }

    public Element? GetElementByID(ElementID id) => dict_elements.TryGetValue(id, out var element) ? element : null;
}
