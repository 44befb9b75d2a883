namespace Cindervale;

/// <summary>
/// How weapons are laid out for choosing: on the wheel around a hero, and on its page in the menu. Each kind knows which weapons there are, where each one
/// stands, and how one gets from one to the next.
/// </summary>
public abstract class WeaponSelectorLayout : CinderClass
{
    private static readonly WeaponSelectorLayout dynamic = new WeaponSelectorLayout_Dynamic(), radial = new WeaponSelectorLayout_Radial(),
        grid = new WeaponSelectorLayout_Grid();

    public abstract WeaponSelectorLayoutID ID { get; }

    /// <summary>The middle of the wheel is so much higher than that of the hero, in units of the room.</summary>
    public abstract float YOffset { get; }

    /// <summary>From slot to slot on the wheel, in canvas units.</summary>
    public abstract Vector2 CellSize { get; }

    public static WeaponSelectorLayout GetLayoutByID(WeaponSelectorLayoutID layoutID) => layoutID switch
    {
        WeaponSelectorLayoutID.Grid => grid,
        WeaponSelectorLayoutID.Radial => radial,
        _ => dynamic,
    };

    public static WeaponSelectorLayout Of(Player? player) =>
        GetLayoutByID(player?.playerStruct?.weaponSelectorPrefs.LayoutID ?? WeaponSelectorLayoutID.Dynamic);

    /// <summary>One for each slot; null where a slot is empty.</summary>
    public virtual void AssignWeaponStructs(PlayerStruct player, List<WeaponStruct?> into)
    {
        into.Clear();
        foreach (var slot in player.weaponSelectorData.GetSlotDataArray(ID) ?? [])
            into.Add(slot.GetInventoryItemStruct(player.parentNetIDDatabase) as WeaponStruct);
    }

    /// <summary>Where that many slots stand, in cells. Rows count from 1 at the bottom.</summary>
    /// <returns>The length of a row.</returns>
    public abstract int GetPlaces(int total, WeaponSelectorPrefs prefs, List<Vector2> into);

    /// <summary>The frame of the chosen slot points wherever one can go from there.</summary>
    public abstract string GetSlotBackgroundSelectedSprite(int totalRows);

    /// <summary>For slots that stand as <see cref="GetPlaces"/> has said.</summary>
    public virtual int GetNewSlotIndex(IReadOnlyList<Vector2> places, int columns, int currentSlotIndex, SlotDirection directions, bool isPointing,
        bool isForCanvasMenu, out bool navigateUp) =>
        SlotSelector_Grid.GetNewSlotIndex(places, columns, currentSlotIndex, directions, isForCanvasMenu, out navigateUp);
}

/// <summary>All weapons, sorted: nothing to set up.</summary>
public sealed class WeaponSelectorLayout_Dynamic : WeaponSelectorLayout
{
    public const int MaxSlots = 24;

    private const float Arch = 0.4f; // cells by which the middle of a row is lifted

    public override WeaponSelectorLayoutID ID => WeaponSelectorLayoutID.Dynamic;
    public override float YOffset => 0.4f;
    public override Vector2 CellSize => new(78f, 62f);

    /// <summary>Seven look better as five and two than as six and one.</summary>
    public static int GetMaxColumns(int totalWeapons) => totalWeapons == 7 ? 5 : 6;

    public override void AssignWeaponStructs(PlayerStruct player, List<WeaponStruct?> into)
    {
        into.Clear();
        if (player.CreatureStruct is not { } creature)
            return;
        var weapons = creature.inventoryStruct.GetWeaponStructs_Sorted(creature.parentNetIDDatabase, player.weaponSelectorPrefs.Dynamic_InventorySortBy);
        for (int i = 0; i < Math.Min(weapons.Count, MaxSlots); i++)
            into.Add(weapons[i]);
    }

    public override int GetPlaces(int total, WeaponSelectorPrefs prefs, List<Vector2> into)
    {
        into.Clear();
        int columns = GetMaxColumns(total), rows = (total + columns - 1) / columns;
        for (int i = 0; i < total; i++)
        {
            int column = i % columns, row = i / columns, length = Math.Min(columns, total - row * columns);
            float part = length > 1 ? (float)column / (length - 1) : 0f;
            into.Add(new Vector2(column - (length - 1) / 2f, rows - row + Arch * 4f * part * (1f - part)));
        }

        return columns;
    }

    public override string GetSlotBackgroundSelectedSprite(int totalRows) => totalRows < 2 ? "ui/wheel_slot_chosen_row" : "ui/wheel_slot_chosen";
}

/// <summary>Eight places in a ring, which a stick points at.</summary>
public sealed class WeaponSelectorLayout_Radial : WeaponSelectorLayout
{
    public override WeaponSelectorLayoutID ID => WeaponSelectorLayoutID.Radial;
    public override float YOffset => 0.05f;
    public override Vector2 CellSize => new(84f);

    public override int GetPlaces(int total, WeaponSelectorPrefs prefs, List<Vector2> into)
    {
        const float Radius = 1.5f; // cells

        into.Clear();
        for (int i = 0; i < total; i++)
            into.Add(Radius * Turn.Direction(90f - 360f * i / total));
        return total;
    }

    public override string GetSlotBackgroundSelectedSprite(int totalRows) => "ui/wheel_slot_chosen_plain";

    public override int GetNewSlotIndex(IReadOnlyList<Vector2> places, int columns, int currentSlotIndex, SlotDirection directions, bool isPointing,
        bool isForCanvasMenu, out bool navigateUp) =>
        SlotSelector_Radial.GetNewSlotIndex(Math.Max(0, currentSlotIndex), directions, isPointing, out navigateUp);
}

/// <summary>Rows and columns, as many as the player wants.</summary>
public sealed class WeaponSelectorLayout_Grid : WeaponSelectorLayout
{
    public override WeaponSelectorLayoutID ID => WeaponSelectorLayoutID.Grid;
    public override float YOffset => 0.1f;
    public override Vector2 CellSize => new(81f);

    public override void AssignWeaponStructs(PlayerStruct player, List<WeaponStruct?> into)
    {
        int total = player.weaponSelectorPrefs.Grid_TotalRows * player.weaponSelectorPrefs.Grid_TotalColumns;
        if (player.weaponSelectorData.grid_slotDatas.Length != total)
            player.weaponSelectorData.ReinitGridSlotDatas(total);
        base.AssignWeaponStructs(player, into);
    }

    public override int GetPlaces(int total, WeaponSelectorPrefs prefs, List<Vector2> into)
    {
        into.Clear();
        int columns = prefs.Grid_TotalColumns;
        for (int i = 0; i < total; i++)
            into.Add(new Vector2(i % columns + 0.5f - columns / 2f, prefs.Grid_TotalRows - i / columns));
        return columns;
    }

    public override string GetSlotBackgroundSelectedSprite(int totalRows) => totalRows < 2 ? "ui/wheel_slot_chosen_row" : "ui/wheel_slot_chosen";

    public override int GetNewSlotIndex(IReadOnlyList<Vector2> places, int columns, int currentSlotIndex, SlotDirection directions, bool isPointing,
        bool isForCanvasMenu, out bool navigateUp) =>
        base.GetNewSlotIndex(places, columns, Math.Max(0, currentSlotIndex), directions, isPointing, isForCanvasMenu, out navigateUp);
}
