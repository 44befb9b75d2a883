/*
 * Finds the first, next or previous weapon for a player and returns it without equipping it. A
 * dynamic loadout takes the sorted list without junk from GetWeaponStructs_Sorted; otherwise the
 * player's own slots are looked up in the database one after another. Both directions share Step,
 * which differs only in the sign of its stride.
 */
namespace Cindervale;

// The weapons through which a player steps: all that are no junk, or those in the places that he has given them.
public sealed partial class InventoryStruct
{
    public WeaponStruct? GetFirstWeaponStructFromLoadout(NetIDDatabase? database, PlayerStruct? playerStruct)
    {
        if (playerStruct == null)
            return null;
        if (playerStruct.IsUsingDynamicLoadout)
            return DynamicLoadout(database, playerStruct).FirstOrDefault();
        foreach (var slot in SlotsOf(playerStruct))
        {
            // A slot that is empty, or whose item is not found or is no weapon, is passed over.
            if (slot.GetInventoryItemStruct(database) is WeaponStruct weapon)
                return weapon;
        }

        return null;
    }

    /// <summary>After the last comes the first. Null if that weapon has no place among them.</summary>
    public WeaponStruct? GetNextWeaponStructFromWeaponStruct(WeaponStruct? weaponStruct, NetIDDatabase? database, Player? parentPlayer) =>
        Step(weaponStruct, database, parentPlayer?.playerStruct, by: 1);

    /// <inheritdoc cref="GetNextWeaponStructFromWeaponStruct"/>
    public WeaponStruct? GetPreviousWeaponStructFromWeaponStruct(WeaponStruct? weaponStruct, NetIDDatabase? database, Player? parentPlayer) =>
        Step(weaponStruct, database, parentPlayer?.playerStruct, by: -1);

    internal WeaponStruct? Step(WeaponStruct? from, NetIDDatabase? database, PlayerStruct? playerStruct, int by)
    {
        if (from == null || playerStruct == null)
            return null;
        if (playerStruct.IsUsingDynamicLoadout)
        {
            var weapons = DynamicLoadout(database, playerStruct);
            int index = weapons.IndexOf(from);
            // Adding Count keeps the remainder from going negative: of 3 weapons, one back from 0
            // is (0 - 1 + 3) % 3 = 2. A lone weapon leads to itself.
            return index < 0 ? null : weapons[(index + by + weapons.Count) % weapons.Count];
        }

        var slots = SlotsOf(playerStruct);
        int start = Array.FindIndex(slots, slot => slot.itemNetID == from.netID);
        // Stops before it comes round to the start, so a lone weapon gives null here. With 4
        // slots, going back from 0, i = 3 gives (0 - 3 + 12) % 4 = 1. If the weapon has no slot,
        // the loop does not run.
        for (int i = 1; start >= 0 && i < slots.Length; i++)
        {
            if (slots[(start + i * by + i * slots.Length) % slots.Length].GetInventoryItemStruct(database) is WeaponStruct weapon)
                return weapon;
        }

        return null;
    }

    private List<WeaponStruct> DynamicLoadout(NetIDDatabase? database, PlayerStruct playerStruct) =>
        GetWeaponStructs_Sorted(database, playerStruct.weaponSelectorPrefs.Dynamic_InventorySortBy, includeJunk: false);

    private static WeaponSelectorSlotData[] SlotsOf(PlayerStruct playerStruct) =>
        playerStruct.weaponSelectorData.GetSlotDataArray(playerStruct.weaponSelectorPrefs.LayoutID) ?? [];
}
