namespace Cindervale;

/// <summary>A chest with one item in it.</summary>
public sealed partial class DungeonRoomObjectStruct_TreasureChest(Vector2 spawnVector, NetID itemNetID)
    : DungeonRoomObjectStruct(DungeonRoomObjectID.TreasureChest, spawnVector)
{
    public TreasureChestState chestState = TreasureChestState.Closed;

    /// <summary>While it opens or closes.</summary>
    public readonly Timer timer = new();

    /// <summary>Zero once the item has been taken.</summary>
    public NetID currentItemNetID = itemNetID;

    /// <summary>The chest stays locked while this creature lives; zero for none.</summary>
    public NetID eliteCreatureNetID;

    /// <summary>Pairs the chest with its elite while a room is made; 0 for none.</summary>
    [NotSaved] public byte eliteID;

    public override DungeonRoomObjectStruct_TreasureChest ThisChestStruct => this;

    public InventoryItemStruct? ItemStruct =>
        parentNetIDDatabase != null && parentNetIDDatabase.inventoryItemStructs.TryGetValue(currentItemNetID, out var item) ? item : null;

    /// <summary>After loading, somebody new may get the number of an elite who is long dead; but he guards nothing.</summary>
    public bool IsLockedDueToElite =>
        parentNetIDDatabase != null && parentNetIDDatabase.creatureStructs.TryGetValue(eliteCreatureNetID, out var elite) && elite.IsAlive
        && elite.eliteChestNetID == netID;
}
