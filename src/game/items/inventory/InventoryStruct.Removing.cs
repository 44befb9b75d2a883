namespace Cindervale;

public sealed partial class InventoryStruct
{
    /// <summary>Takes an item out, and out of the run if asked.</summary>
    /// <param name="itemNetID">The item.</param>
    /// <param name="parentCreatureStruct">Whose inventory this is.</param>
    /// <param name="equipAdjacentItemIfNeeded">If it was in hand, its neighbour takes its place.</param>
    /// <param name="removeFromNetIDDatabase">Nobody else gets it.</param>
    /// <param name="removedFromIDDB">The run knew it, and now forgets it.</param>
    public void RemoveItemNetID(
        NetID itemNetID, CreatureStruct parentCreatureStruct, bool equipAdjacentItemIfNeeded, bool removeFromNetIDDatabase, out bool removedFromIDDB)
    {
        if (equipAdjacentItemIfNeeded)
            Unfinished.Note("the next weapon comes to hand when one leaves the inventory");
        if (currentMainItemNetID == itemNetID)
            currentMainItemNetID = NetID.zero;
        if (currentShieldNetID == itemNetID)
            currentShieldNetID = NetID.zero;
        itemNetIDs.Remove(itemNetID);

        removedFromIDDB = false;
        if (removeFromNetIDDatabase)
            parentCreatureStruct.parentNetIDDatabase?.RemoveInventoryItemStruct(itemNetID, out removedFromIDDB);
        parentCreatureStruct.ParentPlayerStruct?.weaponSelectorData.RemoveWeapon(itemNetID);
    }

    /// <summary>An item got another number. It moves to the end.</summary>
    public void RemapItemNetIDs(NetID oldNetID, NetID newNetID)
    {
        if (currentMainItemNetID == oldNetID)
            currentMainItemNetID = newNetID;
        else if (currentShieldNetID == oldNetID)
            currentShieldNetID = newNetID;
        itemNetIDs.Remove(oldNetID);
        itemNetIDs.Add(newNetID);
    }
}
