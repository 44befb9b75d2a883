/*
 * Keeps two arrays of slots, one for the ring and one for the grid, in which a slot holds the ID
 * of its weapon. The ring's array lasts as long as this object, but ReinitGridSlotDatas replaces
 * the grid's, so nobody should hold on to grid_slotDatas across that call.
 */
namespace Cindervale;

/// <summary>Which weapon a player has put where on the wheel and in the grid.</summary>
public partial class WeaponSelectorData : CinderClass
{
    public const int Radial_TotalSlots = 8;
    public const int Grid_MinSlots = WeaponSelectorPrefs.Grid_MinRows * WeaponSelectorPrefs.Grid_MinColumns;
    public const int Grid_MaxSlots = WeaponSelectorPrefs.Grid_MaxRows * WeaponSelectorPrefs.Grid_MaxColumns;

    public readonly WeaponSelectorSlotData[] radial_slotDatas = EmptySlots(WeaponSelectorLayoutID.Radial, Radial_TotalSlots);

    public WeaponSelectorSlotData[] grid_slotDatas { get; private set; } =
        EmptySlots(WeaponSelectorLayoutID.Grid, WeaponSelectorPrefs.Grid_DefaultRows * WeaponSelectorPrefs.Grid_DefaultColumns);

    public WeaponSelectorData() { }

    private static WeaponSelectorSlotData[] EmptySlots(WeaponSelectorLayoutID layoutID, int total)
    {
        var slots = new WeaponSelectorSlotData[total];
        for (int i = 0; i < total; i++)
            slots[i] = new WeaponSelectorSlotData(layoutID, (byte)i);
        return slots;
    }

    /// <summary>The grid takes another size; weapons in places that are gone leave it.</summary>
    public void ReinitGridSlotDatas(int totalSlots)
    {
        var old = grid_slotDatas;
        grid_slotDatas = EmptySlots(WeaponSelectorLayoutID.Grid, Math.Clamp(totalSlots, Grid_MinSlots, Grid_MaxSlots));
        // Written straight to the field, so no slot message goes out. Weapons keep their index,
        // not their row and column: from 2 × 4 to 3 × 3, index 4 moves from the start of the
        // second row to its middle.
        for (int i = 0; i < Math.Min(old.Length, grid_slotDatas.Length); i++)
            grid_slotDatas[i].itemNetID = old[i].itemNetID;
    }
}
