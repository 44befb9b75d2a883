/*
 * Gives the rest of Player its input actions by name. RebuildInputActionListAndDictionary gathers
 * them from the children of inputActionContainer into a list, for going through them all, and into
 * a table, for finding one by its ID. It has to run before any of the named properties is used,
 * since they only read the table. GetInputAction does the same for an ID that is known only at run
 * time, and logs an error where the properties would quietly give null.
 */
namespace Cindervale;

// What this player can ask for, by name.
public sealed partial class Player
{
    /// <summary>
    /// Has to be set before the rebuild, which looks for one InputAction on each child.
    /// </summary>
    public SceneObject inputActionContainer = null!;

    [Own] public readonly List<InputAction> inputActions = [];
    /// <summary>
    /// Indexed by the number of the ID, with 256 places for 0 to 255. An ID beyond that would
    /// throw, as nobody checks the range.
    /// </summary>
    private readonly InputAction?[] actionsByID = new InputAction?[byte.MaxValue + 1];

    /// <summary>
    /// The exclamation mark only quiets the compiler: if no child carried this ID, the result is
    /// null and the caller fails on it. The table is read at each use, so a rebuild takes effect at
    /// once.
    /// </summary>
    public InputAction jump => actionsByID[(int)InputActionID.Creature_Jump]!;
    public InputAction moveWest => actionsByID[(int)InputActionID.Creature_MoveWest]!;
    public InputAction moveEast => actionsByID[(int)InputActionID.Creature_MoveEast]!;
    public InputAction attack => actionsByID[(int)InputActionID.Creature_Attack]!;
    public InputAction raiseShield => actionsByID[(int)InputActionID.Creature_RaiseShield]!;
    public InputAction interact => actionsByID[(int)InputActionID.Creature_Interact]!;
    public InputAction equipPreviousItem => actionsByID[(int)InputActionID.Creature_EquipPreviousItem]!;
    public InputAction equipNextItem => actionsByID[(int)InputActionID.Creature_EquipNextItem]!;
    public InputAction quickHeal => actionsByID[(int)InputActionID.Creature_QuickHeal]!;
    /// <summary>
    /// Has to stay held: UsesWeaponWheel opens the wheel with it and closes it on release.
    /// </summary>
    public InputAction showItemGrid => actionsByID[(int)InputActionID.WeaponSelector_Show]!;
    /// <summary>
    /// These four are joined into one value by ItemGridDirections, and reset when the wheel opens.
    /// </summary>
    public InputAction itemGridUp => actionsByID[(int)InputActionID.WeaponSelector_Up]!;
    public InputAction itemGridDown => actionsByID[(int)InputActionID.WeaponSelector_Down]!;
    public InputAction itemGridLeft => actionsByID[(int)InputActionID.WeaponSelector_Left]!;
    public InputAction itemGridRight => actionsByID[(int)InputActionID.WeaponSelector_Right]!;
    public InputAction weaponInfo_toggle => actionsByID[(int)InputActionID.WeaponInfo_Toggle]!;
    /// <summary>
    /// OpensPauseMenu asks for this before any creature is steered.
    /// </summary>
    public InputAction toggleMainMenu => actionsByID[(int)InputActionID.ToggleMainMenu]!;
    /// <summary>
    /// Works both ways: SteerCreature opens the inventory with it, and SteerMenu goes back with it
    /// while the inventory is viewed.
    /// </summary>
    public InputAction toggleInventoryMenu => actionsByID[(int)InputActionID.Creature_ToggleInventoryMenu]!;
    public InputAction chatPanel_open => actionsByID[(int)InputActionID.Chat_OpenPanel]!;

    /// <summary>
    /// SteerMenu asks the menu actions in a fixed order and takes one a frame, so a new one needs a
    /// place in that chain.
    /// </summary>
    public InputAction tabNext => actionsByID[(int)InputActionID.Menus_TabNext]!;
    public InputAction tabPrevious => actionsByID[(int)InputActionID.Menus_TabPrevious]!;
    /// <summary>
    /// Read through its repeat tick, so holding the key moves on again and again.
    /// </summary>
    public InputAction menusMoveUp => actionsByID[(int)InputActionID.Menus_MoveUp]!;
    public InputAction menusMoveDown => actionsByID[(int)InputActionID.Menus_MoveDown]!;
    public InputAction menusNavigateLeft => actionsByID[(int)InputActionID.Menus_NavigateLeft]!;
    public InputAction menusNavigateRight => actionsByID[(int)InputActionID.Menus_NavigateRight]!;
    /// <summary>
    /// Counts on release, not on the press.
    /// </summary>
    public InputAction menusGoBack => actionsByID[(int)InputActionID.Menus_GoBack]!;
    /// <summary>
    /// One of the decisions that Decides watches for hasty presses. It reads them from the table
    /// without a null check, so each of those IDs needs a child in the container.
    /// </summary>
    public InputAction menusGoForward => actionsByID[(int)InputActionID.Menus_GoForward]!;
    /// <summary>
    /// Does not always stand for the small button: the menu says through GetKeysOfSmallButtons
    /// which two actions do.
    /// </summary>
    public InputAction menusConfirm_smallA => actionsByID[(int)InputActionID.Menus_Confirm_SmallA]!;
    public InputAction menusConfirm_smallB => actionsByID[(int)InputActionID.Menus_Confirm_SmallB]!;
    public InputAction menus_refresh => actionsByID[(int)InputActionID.Menus_Refresh]!;
    public InputAction menus_npc_confirmMain => actionsByID[(int)InputActionID.Menus_NPC_ConfirmMain]!;
    public InputAction menus_npc_confirmSecondary => actionsByID[(int)InputActionID.Menus_NPC_ConfirmSecondary]!;
    public InputAction menus_inventory_confirmMain => actionsByID[(int)InputActionID.Menus_Inventory_ConfirmMain]!;
    public InputAction menus_inventory_confirmSecondary => actionsByID[(int)InputActionID.Menus_Inventory_ConfirmSecondary]!;
    public InputAction copyText => actionsByID[(int)InputActionID.Menus_CopyText]!;

    public InputAction toggleControlsPanel => actionsByID[(int)InputActionID.ToggleControlsPanel]!;
    public InputAction toggleDebugLog => actionsByID[(int)InputActionID.ToggleDebugLog]!;
    public InputAction toggleDevBar => actionsByID[(int)InputActionID.ToggleDevBar]!;
    public InputAction devBar_moveUp => actionsByID[(int)InputActionID.DevBar_MoveUp]!;
    public InputAction devBar_moveDown => actionsByID[(int)InputActionID.DevBar_MoveDown]!;
    public InputAction devBar_execute => actionsByID[(int)InputActionID.DevBar_Execute]!;
    public InputAction dungeonRoomEditor_moveUp => actionsByID[(int)InputActionID.DungeonRoomEditor_MoveUp]!;
    public InputAction dungeonRoomEditor_moveDown => actionsByID[(int)InputActionID.DungeonRoomEditor_MoveDown]!;
    public InputAction dungeonRoomEditor_moveLeft => actionsByID[(int)InputActionID.DungeonRoomEditor_MoveLeft]!;
    public InputAction dungeonRoomEditor_moveRight => actionsByID[(int)InputActionID.DungeonRoomEditor_MoveRight]!;
    public InputAction dungeonRoomEditor_zoomIn => actionsByID[(int)InputActionID.DungeonRoomEditor_ZoomIn]!;
    public InputAction dungeonRoomEditor_zoomOut => actionsByID[(int)InputActionID.DugeoonRoomEditor_ZoomOut]!;

    public void RebuildInputActionListAndDictionary()
    {
        // Without this, a second rebuild would list each action twice.
        inputActions.Clear();
        foreach (var child in inputActionContainer.Children)
        {
            // Children without an InputAction may lie in the container; they are passed over.
            if (child.Get<InputAction>() is not { } action)
                continue;
            inputActions.Add(action);
            // If two children share an ID, the later one wins here, while both stay in the list
            // and are reset.
            actionsByID[(int)action.id] = action;
        }
    }

    /// <summary>
    /// Null if no action has this ID, so the caller has to be ready for it.
    /// </summary>
    public InputAction? GetInputAction(InputActionID id)
    {
        if (actionsByID[(int)id] is { } action)
            return action;
        Log.Error($"ERROR: Player.GetInputAction does not have a dictionary key for inputActionID {id}");
        return null;
    }

    /// <summary>
    /// Goes through the list rather than the table, which has empty places.
    /// </summary>
    public void ResetAllInputActionStates()
    {
        foreach (var action in inputActions)
            action.ResetStates();
    }
}
