namespace Cindervale;

// Weapons on the number keys.
public partial class PlayerStruct
{
    /// <summary>No key brings that weapon.</summary>
    public const byte NoKey = byte.MaxValue;

    private const int HighestNumberKey = 9;

    /// <summary>Other keys that bring the same weapon keep it.</summary>
    public void AssignKeyboardWeaponShortcut(byte numberKey, NetID itemNetID, bool showNotification)
    {
        dict_keyboardWeaponShortcuts[numberKey] = itemNetID;
        Others.Hear(Network.message_setKeyboardWeaponShortcut, new(numberKey, itemNetID));
        if (!showNotification || game.currentGameStruct.netIDDatabase.GetInventoryItemStruct(itemNetID) is not { } item)
            return;
        NotificationSystem.CreateNotification(
            Pictures.Get("icon/plain_weapon"), GetString("Notification_ShortcutAssigned"),
            $"{item.Name}\n{GetString("Notification_NumberKey")}{Language.Current.ColonAndSpace}{numberKey}", NotificationSystem.colorProfile_default,
            duration: FloatConsts.NotificationDuration_WeaponShortcut);
        db.sound_keyboardWeaponShortcutAssigned.PlaySoundEffect();
    }

    /// <summary>Null if the key has none, or if somebody else owns that weapon by now.</summary>
    public InventoryItemStruct? GetItemStructViaKeyboardWeaponShortcut(byte numberKey) =>
        dict_keyboardWeaponShortcuts.TryGetValue(numberKey, out var itemNetID) && CreatureStruct is { } creature &&
        creature.parentNetIDDatabase?.GetInventoryItemStruct(itemNetID) is { } item && item.parentInventoryNetID == creature.netID ? item : null;

    /// <summary>The number that stands beside a weapon, or <see cref="NoKey"/>.</summary>
    public byte GetKeyboardNumberShortcutForItem(NetID itemNetID)
    {
        switch (app.options.keyboard_weaponShortcuts.Value)
        {
            case WeaponShortcutMode.Manual:
                foreach (var (numberKey, assigned) in dict_keyboardWeaponShortcuts)
                {
                    if (assigned == itemNetID)
                        return numberKey;
                }

                return NoKey;
            case WeaponShortcutMode.Automatic:
                int place = weaponSelectorPrefs.LayoutID == WeaponSelectorLayoutID.Dynamic
                    ? PlaceInOrder(itemNetID) : weaponSelectorData.GetSlotIndexForWeapon(weaponSelectorPrefs.LayoutID, itemNetID);
                return place is >= 0 and < HighestNumberKey ? (byte)(place + 1) : NoKey;
            default:
                return NoKey;
        }
    }

    /// <summary>Displays ask in every frame. Below 0 if no key reaches as far.</summary>
    private int PlaceInOrder(NetID weaponNetID)
    {
        if (CreatureStruct is not { } creature)
            return -1;
        var weapons = creature.inventoryStruct.GetWeaponStructs_Sorted(creature.parentNetIDDatabase, weaponSelectorPrefs.Dynamic_InventorySortBy);
        for (int i = Math.Min(weapons.Count, HighestNumberKey) - 1; i >= 0; i--)
        {
            if (weapons[i].netID == weaponNetID)
                return i;
        }

        return -1;
    }
}
