/*
 * Gives a new controller profile its starting buttons, one row for each action listed. The
 * profile's constructor takes the rows in order, puts each into its list and its table by action,
 * and then adds a binding without buttons for those actions of the player template that have no
 * row here. The buttons of a row become both the current and the default ones, so ResetToDefaults
 * comes back to them.
 */
using static Cindervale.InputActionID;
using static Cindervale.InputDeviceButtonID;

namespace Cindervale;

public sealed partial class ControllerProfile
{
    /// <summary>
    /// Each call makes new bindings, because a binding can change and belongs to one profile. Keep
    /// one row per action: a second would stay in the list but replace the first in the table. Rows
    /// may share a button, as Creature_Jump and Menus_GoForward share ABXY_South; Rivals leaves out
    /// such pairs.
    /// </summary>
    private static ControllerButtonBinding[] Defaults() =>
    [
        new(ToggleControlsPanel, alt: RightBumper),
        new(Creature_MoveWest, LeftStickLeft),
        new(Creature_MoveEast, LeftStickRight),
        new(Creature_Jump, ABXY_South),
        new(Creature_Attack, ABXY_West),
        new(Creature_UseSpecial, RightBumper),
        new(Creature_RaiseShield, RightTrigger),
        new(Creature_Interact, ABXY_North),
        new(Creature_ToggleInventoryMenu, LeftBumper, Select),
        new(WeaponSelector_Show, ABXY_East),
        new(Creature_QuickHeal, LeftTrigger),
        new(WeaponInfo_Toggle, LeftStickButton),
        new(WeaponSelector_Up, LeftStickUp, DPadUp),
        new(WeaponSelector_Down, LeftStickDown, DPadDown),
        new(WeaponSelector_Left, LeftStickLeft, DPadLeft, LeftBumper),
        new(WeaponSelector_Right, LeftStickRight, DPadRight, RightBumper),
        new(Creature_EquipPreviousItem, DPadUp),
        new(Creature_EquipNextItem, DPadDown),
        new(ToggleMainMenu, Start),
        new(Menus_TabPrevious, LeftBumper, LeftTrigger, DPadLeft),
        new(Menus_TabNext, RightBumper, RightTrigger, DPadRight),
        new(Menus_MoveUp, LeftStickUp, DPadUp),
        new(Menus_MoveDown, LeftStickDown, DPadDown),
        new(Menus_NavigateLeft, LeftStickLeft, DPadLeft),
        new(Menus_NavigateRight, LeftStickRight, DPadRight),
        new(Menus_GoBack, ABXY_East),
        new(Menus_GoForward, ABXY_South),
        new(Menus_Confirm_SmallA, DPadLeft),
        new(Menus_Confirm_SmallB, DPadRight),
        new(Menus_NPC_ConfirmMain, ABXY_South),
        new(Menus_NPC_ConfirmSecondary, ABXY_West),
        new(Menus_Inventory_ConfirmMain, ABXY_South),
        new(Menus_Inventory_ConfirmSecondary, ABXY_West),
        new(Menus_Refresh, ABXY_North),
        new(ToggleDebugLog),
        new(TvRemoteMenu_Toggle, Select),
        new(DungeonRoomEditor_MoveUp, LeftStickUp, DPadUp),
        new(DungeonRoomEditor_MoveDown, LeftStickDown, DPadDown),
        new(DungeonRoomEditor_MoveLeft, LeftStickLeft, DPadLeft),
        new(DungeonRoomEditor_MoveRight, LeftStickRight, DPadRight),
        new(DungeonRoomEditor_ZoomIn, RightTrigger),
        new(DugeoonRoomEditor_ZoomOut, LeftTrigger),
    ];
}
