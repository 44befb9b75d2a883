namespace Cindervale;

/// <summary>Who and what last hurt a creature.</summary>
/// <param name="trapID">It, or its shot.</param>
public readonly record struct LastHitInfo(InventoryItemID itemID, ElementID elementID, FactionID factionID, NetID creatureThatDealtDamageNetID = default,
    DungeonRoomObjectID trapID = DungeonRoomObjectID.Null)
{
    public override string ToString() =>
        $"LastHitInfo:\nitemID: {itemID}\nelementID: {elementID}\nfactionID: {factionID}\ncreatureThatDealtDamageNetID: {creatureThatDealtDamageNetID}";
}
