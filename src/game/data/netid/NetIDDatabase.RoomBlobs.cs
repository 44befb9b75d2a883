/*
 * Brings a group of records into the database and ties them to their room. ImportRoomBlob files
 * the room first, then creatures, objects, items and gibs, and last applies changes to the kitten
 * shelves of the run. Later steps use numbers given out by earlier ones, so the order matters.
 * ImportSingleGibStruct does the same for one gib and can be called alone.
 */
namespace Cindervale;

/// <summary>New records come in groups: a whole room, or what a slain creature drops.</summary>
public sealed partial class NetIDDatabase
{
    /// <summary>Numbers and files everything that a room brings.</summary>
    /// <param name="blob">The records of the room.</param>
    /// <param name="results">A line for each kind, for the log.</param>
    public void ImportRoomBlob(NetworkedRoomStructBlob blob, out string results)
    {
        var report = new StringBuilder();
        var room = blob.roomStruct;
        // A room that already belongs to a database is not filed again: insertedRoom is then
        // False, yet the rest of the blob is still imported.
        bool insertedRoom = room.parentNetIDDatabase == null && AdoptStruct(room);
        report.Append("insertedRoom: ").Append(insertedRoom).Append('\n');

        if (blob.homeMerchantRefreshedStock)
            RefreshHomeMerchant(blob.homeMerchantInventoryStruct, report);

        int inserted = 0;
        foreach (var creature in blob.creatureStructs)
        {
            creature.parentDungeonRoomNetID = room.netID;
            inserted += InsertNewStruct(creature, NetIDType.Master) ? 1 : 0;
        }

        report.Append("totalCreaturesInserted: ").Append(inserted).Append('\n');

        inserted = 0;
        foreach (var roomObject in blob.objectStructs)
        {
            roomObject.parentDungeonRoomNetID = room.netID;
            inserted += InsertNewStruct(roomObject, NetIDType.Master) ? 1 : 0;
            if (roomObject is not DungeonRoomObjectStruct_TreasureChest chest)
                continue;
            if (GetInventoryItemStruct(chest.currentItemNetID) is { } item)
                item.parentInventoryNetID = chest.netID;
            // An eliteID of 0 means no pairing. Otherwise chest and creature with the same
            // eliteID, say 3 and 3, learn each other's number, which works only because the
            // creatures were numbered in the loop before.
            if (chest.eliteID != 0 && blob.creatureStructs.Find(creature => creature.eliteID == chest.eliteID) is { } elite)
            {
                elite.eliteChestNetID = chest.netID;
                chest.eliteCreatureNetID = elite.netID;
            }
        }

        report.Append("totalObjectsInserted: ").Append(inserted).Append('\n');

        // Count does the filing here: its predicate inserts each item and returns whether that
        // worked.
        inserted = blob.itemStructs.Count(item => InsertNewStruct(item, NetIDType.Master));
        report.Append("totalItemsInserted: ").Append(inserted).Append('\n');

        inserted = 0;
        foreach (var gib in blob.gibStructs)
        {
            ImportSingleGibStruct(gib, room.netID, out bool imported);
            inserted += imported ? 1 : 0;
        }

        report.Append("totalGibStructsAdded: ").Append(inserted).Append('\n');

        inserted = blob.kittenShelfStructChanges.Count(ChangeKittenShelf);
        report.Append("totalKittenShelfChanges: ").Append(inserted).Append('\n');
        results = report.ToString();
    }

    public void ImportSingleGibStruct(GibStruct gibStruct, NetID parentDungeonRoomNetID, out bool imported)
    {
        gibStruct.parentDungeonRoomNetID = parentDungeonRoomNetID;
        // Other records of a blob are filed as Master; a gib itself says which kind of number it
        // needs.
        imported = InsertNewStruct(gibStruct, gibStruct.AppropriateNetIDType);
    }

    private void RefreshHomeMerchant(InventoryStruct? stock, StringBuilder report)
    {
        // Without a merchant or without new stock the old stock stays as it is.
        if (GetCreatureStruct(TagID.HomeRoomMerchant) is not { } merchant || stock == null)
        {
            Log.Warn("WARNING: merchantStruct not found when importing room blob");
            return;
        }

        // The old items must go while the merchant still holds the old inventory; after the swap
        // this call would work on the new stock.
        merchant.RemoveAllItemStructsFromInventoryAndNetIDDatabase(true, out var removed);
        merchant.inventoryStruct = stock;
        report.Append("Home merchant: itemNetIDsRemovedFromIDDB.Count: ").Append(removed.Count).Append('\n');
    }

    private bool ChangeKittenShelf(KittenShelfStruct shelf)
    {
        // A negative index or a database without a run is passed over in silence; only an index
        // past the last shelf is logged.
        if (shelf.leftToRightIndex < 0 || parentGameStruct == null)
            return false;
        if (shelf.leftToRightIndex >= GameStruct.TotalKittenShelves)
        {
            Log.Warn($"WARNING: NetIDDatabase.ImportRoomBlob: there is no kitten shelf {shelf.leftToRightIndex}; the change is ignored.");
            return false;
        }

        parentGameStruct.kittenShelfStructs[shelf.leftToRightIndex] = shelf;
        return true;
    }
}
