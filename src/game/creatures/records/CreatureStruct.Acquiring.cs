/*
 * Moves items into and out of a creature's inventory, keeping its list of IDs, the items' own
 * links to their owner and the run's database in step. Acquiring first refuses unfiled or reserved
 * items, then joins a stack or inserts the item, then equips it if asked, and last informs the
 * player's weapon selector. The other methods empty the inventory or free the hands of the live
 * creature.
 */
namespace Cindervale;

// How a creature comes to its items.
public partial class CreatureStruct
{
    /// <summary>Takes an item that the run knows. Potions and materials join the stack of their kind.</summary>
    /// <param name="item">Filed in the run.</param>
    /// <param name="equip">Weapons and shields come to hand.</param>
    /// <param name="transferringFromOtherCreature">Marks were its old owner's opinion.</param>
    /// <returns>False if it was refused; then nothing has changed.</returns>
    public bool AcquireOrEquipInventoryItemStruct(InventoryItemStruct item, bool equip, bool transferringFromOtherCreature)
    {
        if (!item.netID.HasValue)
        {
            Log.Error("ERROR: CreatureStruct.AcquireOrEquipInventoryItemStruct: Can't equip itemStruct because its itemStruct.netID is 0");
            return false;
        }

        // Both refusals come before the first write to the item or the inventory, which is what
        // lets false mean that nothing has changed.
        if (IsReservedForSomeoneElse(item))
        {
            WarnOfReservation(item);
            return false;
        }

        // The reservation is used up here; if it stayed, IsReservedForSomeoneElse would refuse the
        // item to the next player who should get it.
        item.reservedForPlayerNetID = NetID.zero;
        // A potion goes through even if its ID is already held, since each call has to count one
        // more. Anything else already held skips to equipping, so a weapon in the inventory can be
        // drawn by the same call.
        if (item.IsPotion || !inventoryStruct.ContainsItemNetID(item.netID))
        {
            if (IsMerchant)
                item.mark = ItemMark.Null;
            // Insert may hand back a copy under another ID, so the steps below must go on with its
            // result.
            if (!TryJoinStack(item))
                item = Insert(item, transferringFromOtherCreature);
        }

        if (equip)
            Equip(item);
        if (Player.Exists() && ParentPlayerStruct is { } playerStruct)
        {
            playerStruct.weaponSelectorData.OnPlayerAcquiredItem(item);
            if (item.IsPotion && game.CanPlayMinorSoundEffects)
                db.potionSound_purchase.PlaySoundEffect();
        }

        return true;
    }

    /// <summary>
    /// An item without a reservation is free to all. A reserved one is refused to every creature
    /// whose parentPlayerNetID differs.
    /// </summary>
    private bool IsReservedForSomeoneElse(InventoryItemStruct item) => item.reservedForPlayerNetID.HasValue && item.reservedForPlayerNetID != parentPlayerNetID;

    private void WarnOfReservation(InventoryItemStruct item)
    {
        Log.Warn("WARNING: CreatureStruct.AcquireOrEquipInventoryItemStruct:\n" +
            "Can't equip or acquire item struct because reservation belongs to someone else. Forcing a resync.\n\n" +
            $"itemStruct.netID: {item.netID}\nitemStruct.itemID: {item.itemID}\nitemStruct.Name: {item.Name}\n" +
            $"itemStruct.GetType().Name: {item.GetType().Name}\n" +
            $"parentPlayerNetID: {parentPlayerNetID} ({ParentPlayerStruct})\n" +
            $"itemStruct.reservedForPlayerNetID: {item.reservedForPlayerNetID} ({parentNetIDDatabase?.GetPlayerStruct(item.reservedForPlayerNetID)})");
        db?.gameState_resyncOnlineGameStruct?.BeginIfPossible();
    }

    /// <summary>One more, whatever the number of the newcomer says.</summary>
    private bool TryJoinStack(InventoryItemStruct item)
    {
        // Vessels match by intensity and extension, other simple items by item ID. Weapons and
        // shields find no stack and are inserted singly. The vessel case must stand first, because
        // the plain one would match it too.
        var stack = item switch
        {
            SimpleItemStruct { vesselStruct: { } vessel } => inventoryStruct.GetPotionStruct(vessel.intensity, vessel.extensionID, parentNetIDDatabase),
            SimpleItemStruct => inventoryStruct.GetSimpleItemStructWithItemID(item.itemID, parentNetIDDatabase),
            _ => null,
        };
        if (stack == null)
            return false;
        // A newcomer of 3 that joins a stack of 2 makes 3, not 5. For kinds without a quantity
        // nothing is counted, yet the newcomer still counts as joined.
        if (stack.UsesQuantity)
        {
            stack.quantity = stack.quantity.Plus(1);
            inventoryStruct.OnChanged();
            stack.OnAcquiredByCreatureStruct(this);
        }

        // Nobody else would ever clear away its record, unless another creature still has it.
        bool isLeftOver = stack != item && (item.ParentCreatureStruct is not { } owner || owner == this);
        // A potion that is already held finds itself as its stack; without the comparison above,
        // its own record would be deleted right after it was counted.
        if (isLeftOver)
            parentNetIDDatabase?.RemoveInventoryItemStruct(item.netID, out _);
        return true;
    }

    /// <summary>
    /// Reached only when no stack took the item. Returns what really went into the inventory.
    /// </summary>
    private InventoryItemStruct Insert(InventoryItemStruct item, bool transferringFromOtherCreature)
    {
        if (transferringFromOtherCreature)
        {
            item.mark = ItemMark.Null;
            if (item.IsPotion)
                item = TakeOneOutOf((SimpleItemStruct)item);
        }

        inventoryStruct.InsertItemNetID(item);
        // The list of IDs and this link must agree: a keyboard shortcut, for one, finds a weapon
        // only while its parentInventoryNetID is the creature's.
        item.parentInventoryNetID = netID;
        switch (item)
        {
            case SimpleItemStruct simpleItem:
                bool isNew = simpleItem.IsRune;
                // A quantity of 0 becomes 1 and counts as newly acquired. An item that arrives
                // with 4 keeps 4, and OnAcquiredByCreatureStruct runs for it only if it is a rune.
                if (simpleItem is { UsesQuantity: true, quantity: 0 })
                    (simpleItem.quantity, isNew) = (1, true);
                if (isNew)
                    simpleItem.OnAcquiredByCreatureStruct(this);
                break;
            case WeaponStruct weapon when Player.Exists():
                game.account.OnAcquiredWeapon(weapon, game.currentGameStruct.gameModeID);
                break;
            case ShieldStruct shield when Player.Exists():
                game.account.OnAcquiredShield(shield, game.currentGameStruct.gameModeID);
                break;
        }

        return item;
    }

    /// <summary>The stack stays with its owner; this creature gets a copy of one potion.</summary>
    private SimpleItemStruct TakeOneOutOf(SimpleItemStruct stack)
    {
        Log.Warn("WARNING: CreatureStruct.AcquireOrEquipInventoryItemStruct: " +
            "itemStruct.IsPotion AND transferringFromOtherCreature -- this should probably be deprecated and never called");
        var copy = (SimpleItemStruct)stack.CreateCopy();
        // The copy must not share the stack's ID. It is cleared before the copy is filed, and
        // filing has to come before the return, because Insert lists the copy by its ID at once.
        copy.ResetNetIDToZero();
        // The links to the old inventory, to buying back and to a reservation belong to the source
        // and would tie the copy to its former owner.
        copy.parentInventoryNetID = copy.previousOwnerCreatureNetIDForBuyback = copy.reservedForPlayerNetID = NetID.zero;
        copy.quantity = 1;
        parentNetIDDatabase!.InsertNewStruct(copy, stack.netID.netIDType);
        return copy;
    }

    /// <summary>
    /// Weapon and shield have separate places, so equipping one leaves the other as it is. The
    /// record changes first; the live creature follows only if there is one.
    /// </summary>
    private void Equip(InventoryItemStruct item)
    {
        if (item.IsWeapon)
        {
            inventoryStruct.currentMainItemNetID = item.netID;
        }
        else if (item.IsShield)
        {
            inventoryStruct.currentShieldNetID = item.netID;
        }
        else
        {
            // Other kinds change neither place, but the refresh below still runs for them.
            Log.Error("CreatureStruct.AcquireOrEquipInventoryItemStruct: ERROR: itemStruct is not WeaponStruct nor ShieldStruct.\n" +
                $"itemStruct is {item.GetType().Name}");
        }

        inventoryStruct.OnChanged();
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        if (!creature.Exists() || item is SimpleItemStruct)
            return;
        creature.InstantiateAndHoldInventoryItemFromItemStruct(item);
        // Others are told only if a player stands behind this creature, and only after the item is
        // in its hands.
        if (Player.Exists())
            Others.Hear(Network.message_makeCreatureEquipItem, new(netID, item.netID));
    }

    /// <summary>What an offered item would replace; null for nothing.</summary>
    public InventoryItemStruct? GetBestEquippedItemStructForComparisonAgainst(InventoryItemStruct? item) => item switch
    {
        ShieldStruct => CurrentShieldStruct,
        WeaponStruct => inventoryStruct.GetBestWeaponStruct(item.itemID, parentNetIDDatabase, excludeNetID: item.netID),
        _ => null,
    };

    /// <summary>Empties the inventory, but for what a merchant keeps for buying back if that is wanted.</summary>
    public void RemoveAllItemStructsFromInventoryAndNetIDDatabase(bool removeBuybackItems, out HashSet<NetID> itemNetIDsRemovedFromIDDB)
    {
        itemNetIDsRemovedFromIDDB = [];
        // Runs backwards because removal shortens the list: taking out index 1 of 3 moves only
        // entries that have been visited, while a forward loop would skip one.
        for (int i = inventoryStruct.itemNetIDs.Count - 1; i >= 0; i--)
        {
            var itemNetID = inventoryStruct.itemNetIDs[i];
            // An ID whose record cannot be found does not match the pattern, so it is removed like
            // the rest.
            if (!removeBuybackItems && FindItem(itemNetID) is { IsForBuyback: true })
                continue;
            // No neighbour is equipped in place of a removed item, since that one may be the next
            // to go.
            inventoryStruct.RemoveItemNetID(itemNetID, this, equipAdjacentItemIfNeeded: false, removeFromNetIDDatabase: true, out bool removed);
            if (removed)
                itemNetIDsRemovedFromIDDB.Add(itemNetID);
        }
    }

    /// <summary>Its hands are free again after it carried a key or the like.</summary>
    /// <param name="showMainItem">Otherwise the weapon only comes back if it would hold nothing at all.</param>
    public void UnassignTemporaryItem(bool showMainItem)
    {
        if (!creature.Exists())
            return;
        if (creature.instantiatedTemporaryItem.Exists())
        {
            // Must come while the item is being let go: it resets the attack and notes the frame,
            // so that the same press does not strike as well.
            if (creature.player.Exists())
                creature.player.OnTemporaryItemThrown();
            creature.instantiatedTemporaryItem.ReturnTemporaryItemToPool();
            // The pool may hand the object out again, so the creature must not keep hold of it.
            creature.instantiatedTemporaryItem = null;
        }

        // Asked only after the temporary item is gone, or that item itself could count as
        // something shown. With showMainItem false and a shield still showing, the weapon stays
        // away.
        if (showMainItem || !creature.IsShowingWeaponOrTempItemOrShieldOrPotion)
            creature.ShowMainItem();
    }
}
