/*
 * Keeps what a creature holds in step with its record. _EquipWeaponsAndItems creates the current
 * weapon and shield from the inventory, and then HoldTemporaryItemIfNeeded puts a key in the
 * weapon's place if the record names one. The weapon is only hidden meanwhile, so ShowMainItem can
 * bring back the same object. An old weapon must be put away and its field set to null before a
 * new one is held.
 */
namespace Cindervale;

// What it holds: a weapon, a shield, and perhaps a key in place of the weapon.
public sealed partial class Creature
{
    /// <summary>
    /// Also answers while a key is carried, since the weapon is then inactive but still kept.
    /// ShowMainItem relies on this.
    /// </summary>
    public Weapon? CurrentWeapon => instantiatedMainInventoryItem.Exists() ? instantiatedMainInventoryItem.ThisWeapon : null;
    public Shield? CurrentShield => instantiatedShield.Exists() ? instantiatedShield : null;
    public bool ShieldIsRaised => CurrentShield is { IsRaised: true };

    /// <summary>Only asked while it holds a weapon.</summary>
    public Vector2 ProjectileSpawnPosition => CurrentWeapon is { } weapon ? weapon.projectileSpawnPoint.Position : body!.projectileSpawnPoint.Position;

    public bool IsHoldingAndShowingInstantiatedTemporaryItem => instantiatedTemporaryItem.Exists() && instantiatedTemporaryItem.IsActive;

    /// <summary>
    /// Asks the record, not the object in the hand, so it can differ from
    /// IsHoldingAndShowingInstantiatedTemporaryItem. Only yellow and white keys count.
    /// </summary>
    public bool CreatureStructIsHoldingKey =>
        creatureStruct.parentNetIDDatabase?.GetGibStruct(creatureStruct.holdingImportantGibNetID) is { id: GibID.Key_Yellow or GibID.Key_White };

    /// <summary>
    /// A weapon hidden behind a key does not count by itself, and a shield counts only while
    /// raised.
    /// </summary>
    public bool IsShowingWeaponOrTempItemOrShieldOrPotion =>
        instantiatedMainInventoryItem.Exists() && instantiatedMainInventoryItem.IsActive || ShieldIsRaised
        || IsHoldingAndShowingInstantiatedTemporaryItem || IsDrinkingPotion;

    public void _EquipWeaponsAndItems(CreatureStruct record, MethodCaller methodCaller)
    {
        var inventory = record.inventoryStruct;
        foreach (var netID in inventory.itemNetIDs)
        {
            // The rest of the inventory is carried but gets no object.
            if (netID == inventory.currentMainItemNetID || netID == inventory.currentShieldNetID)
                InstantiateAndHoldInventoryItemFromItemStruct(record.parentNetIDDatabase?.GetInventoryItemStruct(netID));
        }

        // Comes last because it hides the weapon made above. The other way round, holding the
        // weapon would throw the key away when offline.
        HoldTemporaryItemIfNeeded(methodCaller);
    }

    /// <summary>
    /// A new weapon replaces the old one even if it is of the same kind, while a shield of the same
    /// kind is kept and only gets the new record.
    /// </summary>
    public void InstantiateAndHoldInventoryItemFromItemStruct(InventoryItemStruct? itemStruct)
    {
        switch (itemStruct)
        {
            case null:
                Log.Warn($"WARNING: Creature.InstantiateAndHoldInventoryItemFromItemStruct: itemStruct is null. creatureStruct.netID: {NetID}");
                return;
            case WeaponStruct weaponStruct:
                if (instantiatedMainInventoryItem.Exists())
                {
                    instantiatedMainInventoryItem.OnBecameUnequipped();
                    instantiatedMainInventoryItem.ReturnToPool();
                    // HoldInstantiatedWeapon refuses a new weapon as long as this field holds
                    // another.
                    instantiatedMainInventoryItem = null;
                }

                if (Weapon.CreateWeaponFromStruct(weaponStruct) is { } weapon)
                    HoldInstantiatedWeapon(weapon);
                break;
            case ShieldStruct shieldStruct:
                if (instantiatedShield.Exists() && instantiatedShield.itemID != shieldStruct.itemID)
                {
                    instantiatedShield.OnBecameUnequipped();
                    instantiatedShield.ReturnToPool();
                    instantiatedShield = null;
                }

                // Here the shield is either of the right kind or gone, so what is left can be used
                // again.
                var shield = instantiatedShield.Exists() ? instantiatedShield : Shield.CreateShieldFromStruct(shieldStruct);
                shield.itemStruct = shieldStruct;
                HoldInstantiatedShield(shield);
                break;
            case SimpleItemStruct:
                Log.Warn("Creature.InstantiateAndHoldInventoryItemFromItemStruct: todo: hold potion here?");
                return;
            default:
                Log.Error("Creature.InstantiateAndHoldInventoryItemFromItemStruct: ERROR: itemStruct does not have a case here.\n" +
                    $"itemStruct is {itemStruct.GetType().Name}");
                return;
        }

        // Reached only for weapons and shields, whose change can alter the attributes; the other
        // cases have returned.
        creatureStruct.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }

    /// <summary>
    /// Also takes the weapon that is already held: ShowMainItem calls it that way to show it again.
    /// </summary>
    public void HoldInstantiatedWeapon(Weapon weapon)
    {
        if (instantiatedMainInventoryItem.Exists() && instantiatedMainInventoryItem != weapon)
        {
            Log.Error("ERROR: Creature.HoldInstantiatedWeapon: Can't hold weapon. Need to nullify instantiatedMainInventoryItem first.");
            return;
        }

        // Both can't be in hand, so a carried key is thrown first. The main item need not be shown
        // by that, as this method does it.
        if (!device.isOnline)
            ThrowTemporaryItem(TemporaryItemThrowEvent.NewItemEquipped, showMainItem: false);
        weapon.creature = this;
        weapon.Object.SetParent(body!.customWeaponPoint ?? body.zeroPoint, keepWorldPlacement: false);
        weapon.Object.LocalPosition = Vector2.Zero;
        instantiatedMainInventoryItem = weapon;
        weapon.OnBecameEquipped();
        // Needed for a weapon that was switched off while a key was carried.
        weapon.Object.Active = true;
    }

    public void HoldInstantiatedShield(Shield shield)
    {
        if (instantiatedShield.Exists() && instantiatedShield != shield)
        {
            Log.Error("ERROR: Can't EquipShield - Need to nullify instantiatedShield first!");
            return;
        }

        shield.creature = this;
        shield.Object.SetParent(body!.shieldPointFront.Parent!, keepWorldPlacement: false);
        instantiatedShield = shield;
        shield.OnBecameEquipped();
        // A newly held shield starts lowered, also if it is the same object as before.
        shield.Lower();
    }

    /// <summary>Carries the key that its record names, if it names one.</summary>
    public void HoldTemporaryItemIfNeeded(MethodCaller methodCaller)
    {
        // The dead and those whose record names no key keep what they hold.
        if (creatureStruct is not { IsAlive: true, holdingImportantGibNetID: { HasValue: true } gibNetID } record)
            return;
        // With a key already in hand the caller decides: the mirror goes on silently, the two
        // callers named below go on with a warning, and all others stop with an error.
        if (instantiatedTemporaryItem.Exists() && methodCaller != MethodCaller.MagicMirror_ApplyCreatureBody)
        {
            switch (methodCaller)
            {
                case MethodCaller.DevCommand_HoldTemporaryItem:
                    Log.Warn("WARNING: Creature.HoldTemporaryItemIfNeeded:\n" +
                        $"instantiatedTemporaryItem needs to be null first before calling HoldTemporaryItemIfNeeded.\nmethodCaller: {methodCaller}");
                    break;
                case MethodCaller.NetworkMessage_PickUpTemporaryItem:
                    Log.Warn("WARNING: Creature.HoldTemporaryItemIfNeeded:\n" +
                        $"instantiatedTemporaryItem should be null first before calling HoldTemporaryItemIfNeeded.\nmethodCaller: {methodCaller}");
                    break;
                default:
                    Log.Error("ERROR: Creature.HoldTemporaryItemIfNeeded:\n" +
                        $"instantiatedTemporaryItem needs to be null first before calling HoldTemporaryItemIfNeeded.\nmethodCaller: {methodCaller}");
                    return;
            }
        }

        // An attack held from before must not carry over to the key, nor the note of an earlier
        // throw.
        body!.network_attackIsHeld = false;
        body.online_frameNumber_messageSentToThrowKey = 0;
        if (instantiatedMainInventoryItem.Exists())
        {
            // Switched off but not returned to the pool and not forgotten, so it can be taken up
            // again.
            instantiatedMainInventoryItem.OnBecameUnequipped();
            instantiatedMainInventoryItem.Object.Active = false;
        }

        if (record.parentNetIDDatabase?.GetGibStruct(gibNetID) is not { } gibStruct)
        {
            Log.Warn($"WARNING: Creature.HoldTemporaryItemIfNeeded: gibStruct is null for creatureStruct.holdingImportantGibNetID {gibNetID}");
        }
        else if (TemporaryItem.InstantiateTemporaryItem(gibStruct.id, body!.temporaryItemPoint) is { } item)
        {
            instantiatedTemporaryItem = item;
        }
        else
        {
            Log.Warn($"WARNING: Creature.HoldTemporaryItemIfNeeded: No temp item template exists for gibStruct.id {gibStruct.id}");
        }
    }

    /// <summary>Takes its weapon up again after it carried something else.</summary>
    public void ShowMainItem()
    {
        // Without a weapon the hands stay empty.
        if (CurrentWeapon is { } weapon)
            HoldInstantiatedWeapon(weapon);
    }

    /// <summary>Offline only: online the server says where it lands.</summary>
    internal void ThrowTemporaryItem(TemporaryItemThrowEvent throwEvent, bool showMainItem)
    {
        // May be called with nothing in hand. It does not ask whether the game is online; its
        // callers must do so.
        if (!instantiatedTemporaryItem.Exists())
            return;
        // The key is thrown while the record still names it; only then does the record let go.
        instantiatedTemporaryItem.CreateGibAndThrowGib(body!, throwEvent);
        creatureStruct.UnassignTemporaryItem(showMainItem);
    }
}
