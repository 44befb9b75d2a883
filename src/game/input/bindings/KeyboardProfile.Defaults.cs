/*
 * Gives a new keyboard profile its starting keys. The constructor puts each row into the profile's
 * list and its table by action; an action without a row gets no binding, so GetKeyCodeBinding
 * returns null for it. Each binding copies its keys when it is made, and ResetToDefaults goes back
 * to those copies.
 */
using static Cindervale.Engine.KeyCode;
using static Cindervale.InputActionID;

namespace Cindervale;

// One key may serve several actions: A walks west, turns the weapon wheel and pages through menus. What the game is doing decides which of them fires.
public sealed partial class KeyboardProfile
{
    /// <summary>
    /// A combo ignores modifiers it does not ask for. While Shift is held, Tab therefore fires both
    /// Menus_TabNext and Menus_TabPrevious, which is why the order of asking matters for these two.
    /// </summary>
    private static KeyCodeBinding[] Defaults() =>
    [
        Bind(ToggleControlsPanel, F1),
        Bind(Creature_MoveWest, A),
        Bind(Creature_MoveEast, D),
        Bind(Creature_Jump, Space),
        Bind(Creature_Attack, Left),
        Bind(Creature_UseSpecial, R),
        Bind(Creature_RaiseShield, Right),
        Bind(Creature_Interact, E),
        Bind(Creature_ToggleInventoryMenu, I),
        Bind(Creature_QuickHeal, Q),
        Bind(WeaponInfo_Toggle, T),
        Bind(WeaponSelector_Show, LeftShift),
        Bind(WeaponSelector_Up, W, Up),
        Bind(WeaponSelector_Down, S, Down),
        Bind(WeaponSelector_Left, A, Left),
        Bind(WeaponSelector_Right, D, Right),
        Bind(Creature_EquipPreviousItem, Up),
        Bind(Creature_EquipNextItem, Down),
        Bind(Chat_OpenPanel, Y),
        Bind(ToggleMainMenu, Escape),
        Bind(Menus_TabNext, KeyCode.Tab),
        new(Menus_TabPrevious, new KeyCodeCombo(KeyCode.Tab, usesShiftModifier: true)), // whoever reads both asks for this one first
        Bind(Menus_MoveUp, W, Up),
        Bind(Menus_MoveDown, S, Down),
        Bind(Menus_NavigateLeft, Left, A),
        Bind(Menus_NavigateRight, Right, D),
        Bind(Menus_GoBack, Escape),
        Bind(Menus_GoForward, E, Return),
        Bind(Menus_Confirm_SmallA, Left),
        Bind(Menus_Confirm_SmallB, Right),
        Bind(Menus_NPC_ConfirmMain, E, Return),
        Bind(Menus_NPC_ConfirmSecondary, M),
        Bind(Menus_Inventory_ConfirmMain, E, Return),
        Bind(Menus_Inventory_ConfirmSecondary, M),
        Bind(Menus_Refresh, R),
        new(Menus_CopyText, new KeyCodeCombo(C, usesCtrlModifier: true)),
        Bind(ToggleDebugLog, F2),
        Bind(ToggleDevBar, BackQuote),
        Bind(DevBar_MoveUp, Up),
        Bind(DevBar_MoveDown, Down),
        Bind(DevBar_Execute, Return),
        Bind(DungeonRoomEditor_MoveUp, W, Up),
        Bind(DungeonRoomEditor_MoveDown, S, Down),
        Bind(DungeonRoomEditor_MoveLeft, A, Left),
        Bind(DungeonRoomEditor_MoveRight, D, Right),
        Bind(DungeonRoomEditor_ZoomIn, C),
        Bind(DugeoonRoomEditor_ZoomOut, V),
    ];

    /// <summary>
    /// Makes new combos on each call, because reading an ini file changes a combo in place and
    /// profiles must not share one. An alt of None becomes null, not an empty combo. Rows with a
    /// modifier call the constructor themselves, as there is no place for one here.
    /// </summary>
    private static KeyCodeBinding Bind(InputActionID action, KeyCode main, KeyCode alt = None) =>
        new(action, new KeyCodeCombo(main), alt == None ? null : new KeyCodeCombo(alt));
}
