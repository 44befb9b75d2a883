/*
 * Lets a player at the keyboard take a weapon with the keys 1 to 9. PressesNumberKey finds the key
 * and whether it may act now; UseNumberKey then picks the weapon, by the player's own assignment
 * in Manual mode and by its place otherwise. What is found goes to Equip, and what is not leads to
 * a warning, if the player wants warnings.
 */
namespace Cindervale;

// Weapons on the number keys.
public sealed partial class Player
{
    public bool CanUseNumberKeysToChangeWeapons => IsUsingKeyboard && app.options.keyboard_weaponShortcuts.Value != WeaponShortcutMode.Off;

    /// <summary>True if one went down, whatever came of it.</summary>
    private bool PressesNumberKey(Creature hero)
    {
        byte number = 0;
        // Stops at the first key found, so 3 and 7 in the same frame give 3. The key 0 is not
        // asked.
        for (int i = 1; i <= 9 && number == 0; i++)
        {
            if ((KeyCode.Digit0 + i).IsDown())
                number = (byte)i;
        }

        if (number == 0)
            return false;
        var mode = app.options.keyboard_weaponShortcuts.Value;
        if (mode == WeaponShortcutMode.Off)
            WarnAboutNumberKeys("Keyboard_Warning_WeaponShortcutsAreNotEnabled");
        else if (!hero.ShieldIsRaised && playerStruct != null)
            UseNumberKey(hero, hero.creatureStruct, playerStruct, mode, number);
        // Also with a raised shield, when nothing happens: SteerCreature then skips the rest of
        // this frame.
        return true;
    }

    private static void UseNumberKey(Creature hero, CreatureStruct record, PlayerStruct playerStruct, WeaponShortcutMode mode, byte number)
    {
        if (mode == WeaponShortcutMode.Manual)
        {
            // With Alt or Control the key is assigned instead of used: Control and 4 puts the
            // weapon in hand on 4. An empty hand changes nothing.
            if (KeyCode.LeftAlt.IsHeld() || KeyCode.RightAlt.IsHeld() || KeyCode.LeftControl.IsHeld() || KeyCode.RightControl.IsHeld())
            {
                if (HeldBy(hero) is { } held)
                    playerStruct.AssignKeyboardWeaponShortcut(number, held.netID, showNotification: true);
            }
            else if (playerStruct.GetItemStructViaKeyboardWeaponShortcut(number) is WeaponStruct assigned)
            {
                Equip(hero, assigned);
            }
            else
            {
                // Also reached if what is assigned is not a weapon.
                WarnAboutNumberKeys("Keyboard_Warning_WeaponShortcutNotAssigned");
            }

            return;
        }

        // Keys count from 1, places from 0: key 1 is index 0.
        if (WeaponInPlace(record, playerStruct, number - 1) is { } weapon)
            Equip(hero, weapon);
        else
            WarnAboutNumberKeys("Keyboard_Warning_NoWeaponFoundInSlot");
    }

    private static WeaponStruct? WeaponInPlace(CreatureStruct record, PlayerStruct playerStruct, int index)
    {
        var prefs = playerStruct.weaponSelectorPrefs;
        // Once a layout has slots, they alone decide. A key past the last slot, or a slot without
        // a weapon, gives null and not a weapon from the sorted list.
        if (playerStruct.weaponSelectorData.GetSlotDataArray(prefs.LayoutID) is { } slots)
            return index < slots.Length ? record.parentNetIDDatabase?.GetInventoryItemStruct(slots[index].itemNetID) as WeaponStruct : null;
        // Sorted at each press, so a key may mean another weapon after the order or the inventory
        // changes.
        var weapons = record.inventoryStruct.GetWeaponStructs_Sorted(record.parentNetIDDatabase, prefs.Dynamic_InventorySortBy);
        return index < weapons.Count ? weapons[index] : null;
    }

    private static void WarnAboutNumberKeys(string stringID)
    {
        if (app.options.keyboard_weaponShortcuts_showWarnings.IsEnabled)
            game.ShowMiniWarning(stringID);
    }
}
