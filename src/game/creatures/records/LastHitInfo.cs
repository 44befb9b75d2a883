/*
 * Keeps the item, element, faction and dealer of a hit as one immutable value; the dealer may be
 * left at its default.
 */
namespace Cindervale;

/// <summary>Who and what last hurt a creature.</summary>
public readonly record struct LastHitInfo(InventoryItemID itemID, ElementID elementID, FactionID factionID, NetID creatureThatDealtDamageNetID = default)
{
    public override string ToString() =>
        $"LastHitInfo:\nitemID: {itemID}\nelementID: {elementID}\nfactionID: {factionID}\ncreatureThatDealtDamageNetID: {creatureThatDealtDamageNetID}";
}
