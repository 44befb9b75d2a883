namespace Cindervale;

/// <summary>
/// How records leave, and their numbers with them. What lives in the scene is not touched: whoever removes a record sees to its body. Rooms
/// are never removed.
/// </summary>
public sealed partial class NetIDDatabase
{
    /// <summary>What a merchant holds for buying back stays, even without the merchant.</summary>
    public void RemoveCreatureStruct(NetID creatureNetID, bool removeInventoryItemStructsToo, out HashSet<NetID> itemNetIDsRemovedFromIDDB)
    {
        itemNetIDsRemovedFromIDDB = [];
        if (GetCreatureStruct(creatureNetID) is { } creature)
        {
            if (removeInventoryItemStructsToo)
                creature.RemoveAllItemStructsFromInventoryAndNetIDDatabase(false, out itemNetIDsRemovedFromIDDB);
        }
        else
        {
            Log.Warn($"WARNING: NetIDDatabase.RemoveCreatureStruct: creatureStructs does not contain entry for creatureNetID {creatureNetID}");
        }

        Remove(creatureStructs, creatureNetID);
    }

    public void RemovePlayerStruct(NetID netID)
    {
        if (!Remove(playerStructs, netID))
            Log.Warn($"WARNING: NetIDDatabase.RemovePlayerStruct >> netID not found: {netID}");
    }

    public void RemoveInventoryItemStruct(NetID netID, out bool removed) => removed = Remove(inventoryItemStructs, netID);
    public void RemoveDungeonRoomStruct(NetID netID) => Remove(dungeonRoomStructs, netID);
    public void RemoveDungeonRoomObjectStruct(NetID netID) => Remove(dungeonRoomObjectStructs, netID);
    public void RemoveProjectileStruct(NetID netID) => Remove(projectileStructs, netID);
    public void RemoveGibStruct(NetID netID) => Remove(gibStructs, netID);

    private bool Remove<T>(OrderedMap<NetID, T> table, NetID netID)
    {
        bool removed = table.Remove(netID);
        DeleteLocalNetID(netID);
        return removed;
    }
}
