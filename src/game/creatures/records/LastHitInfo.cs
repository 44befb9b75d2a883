namespace Cindervale;

/// <summary>Who and what last hurt a creature.</summary>
/// <param name="trapID">Whose shot it was.</param>
public readonly record struct LastHitInfo(InventoryItemID itemID, ElementID elementID, FactionID factionID, NetID creatureThatDealtDamageNetID = default,
    DungeonRoomObjectID trapID = DungeonRoomObjectID.Null)
{
    public override string ToString() =>
        $"LastHitInfo:\nitemID: {itemID}\nelementID: {elementID}\nfactionID: {factionID}\ncreatureThatDealtDamageNetID: {creatureThatDealtDamageNetID}";
}
