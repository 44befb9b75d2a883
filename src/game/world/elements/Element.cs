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

    private readonly string textID_damage = "Element_" + id + "Damage";

    public string NameDamage => GetString(textID_damage);

    /// <summary>The name of its sign.</summary>
    public string icon { get; } = "icon/" + id.ToString().ToPictureName();

    public bool IsAllowedInRoomNumberAsSecondaryElement(ushort roomNumber) => roomNumber >= firstRoomAsSecondaryElement;

    public static readonly Element[] All =
    [
        new(ElementID.Arcane,    sortBy_value: 8, firstRoomAsSecondaryElement: 6),
        new(ElementID.Cold,      sortBy_value: 4),
        new(ElementID.Dark,      sortBy_value: 3),
        new(ElementID.Fire,      sortBy_value: 6),
        new(ElementID.Holy,      sortBy_value: 2),
        new(ElementID.Lightning, sortBy_value: 5),
        new(ElementID.Physical,  sortBy_value: 1),
        new(ElementID.Poison,    sortBy_value: 7, firstRoomAsSecondaryElement: 3),
    ];

    private static readonly OrderedMap<ElementID, Element> byID = All.ToOrderedMap(static element => element.id);

    public static Element? Get(ElementID id) => byID.GetValueOrDefault(id);
}
