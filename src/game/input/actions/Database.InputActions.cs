using static Cindervale.CreatureStateID;
using static Cindervale.InputActionID;
using static Cindervale.InputActionScope;

namespace Cindervale;

// Everything that players can ask for. The order is the order in the lists of keys and buttons.
public partial class Database
{
    private static readonly CategoryItemGroup Moving = new("MenuGroup_Input_Moving");
    private static readonly CategoryItemGroup Fighting = new("MenuGroup_Input_Fighting");
    private static readonly CategoryItemGroup Weapons = new("MenuGroup_Input_Weapons");
    private static readonly CategoryItemGroup Menu = new("MenuGroup_Input_Menus");
    private static readonly CategoryItemGroup Other = new("MenuGroup_Input_Other");

    /// <summary>With the wheel open, the keys of the hands choose weapons.</summary>
    private static readonly CreatureStateID[] whileChoosingWeapon = [UsingWeaponWheel];

    private static InputAction[] MakeInputActions() =>
    [
        Playing(Creature_MoveWest, Moving, keepsOn: true),
        Playing(Creature_MoveEast, Moving, keepsOn: true),
        Playing(Creature_Jump, Moving),
        Playing(Creature_Interact, Moving),
        Playing(Creature_Attack, Fighting),
        Playing(Creature_RaiseShield, Fighting, keepsOn: true),
        Unused(Creature_UseSpecial, Fighting),
        Playing(Creature_QuickHeal, Fighting),
        Playing(Creature_EquipPreviousItem, Weapons),
        Playing(Creature_EquipNextItem, Weapons),
        new() { id = WeaponSelector_Show, categoryItemGroup = Weapons, scope = InputActionScope.Playing },
        Pointing(WeaponSelector_Up, Weapons), // the page on which weapons are put into the wheel reads these four, too
        Pointing(WeaponSelector_Down, Weapons),
        Pointing(WeaponSelector_Left, Weapons),
        Pointing(WeaponSelector_Right, Weapons),
        new() // several players have no room for the large panel beside the open wheel, unless they ask for it
        {
            id = WeaponInfo_Toggle, categoryItemGroup = Weapons, // in the inventory it shows what else can be done with a thing
            prohibitedCreatureStates = whileChoosingWeapon, creatureStatesAllowedInCouchCoop = whileChoosingWeapon,
        },

        new() { id = Creature_ToggleInventoryMenu, categoryItemGroup = Menu }, // also closes it
        // Escape and Start cannot be given back.
        new() { id = ToggleMainMenu, categoryItemGroup = Menu, keyCodeCanBeRemapped = false, controllerButtonCanBeRemapped = false },
        Pointing(Menus_MoveUp, Menu, Menus),
        Pointing(Menus_MoveDown, Menu, Menus),
        InMenus(Menus_NavigateLeft), // here the arrow is the player's own key, and A and D come on top
        InMenus(Menus_NavigateRight),
        InMenus(Menus_GoForward),
        new() { id = Menus_GoBack, categoryItemGroup = Menu, scope = Menus, keyCodeCanBeRemapped = false },
        InMenus(Menus_TabPrevious),
        InMenus(Menus_TabNext),
        InMenus(Menus_Confirm_SmallA),
        InMenus(Menus_Confirm_SmallB),
        InMenus(Menus_NPC_ConfirmMain),
        InMenus(Menus_NPC_ConfirmSecondary),
        InMenus(Menus_Inventory_ConfirmMain),
        InMenus(Menus_Inventory_ConfirmSecondary),
        InMenus(Menus_Refresh),
        InMenus(Menus_CopyText),

        new() { id = ToggleControlsPanel, categoryItemGroup = Other },
        new() { id = Chat_OpenPanel, categoryItemGroup = Other, requiredPlayerType = PlayerType.SystemPlayer },
        Unused(QuickSave, Other),
        Unused(QuickLoad, Other),
        new() { id = TvRemoteMenu_Toggle, categoryItemGroup = Other, keyCodeCanBeRemapped = false, controllerButtonCanBeRemapped = false },

        ForDevelopers(ToggleDebugLog),
        ForDevelopers(ToggleDevBar, keyCodeCanBeRemapped: true),
        ForDevelopers(DevBar_MoveUp),
        ForDevelopers(DevBar_MoveDown),
        ForDevelopers(DevBar_Execute),
        ForDevelopers(DungeonRoomEditor_MoveUp),
        ForDevelopers(DungeonRoomEditor_MoveDown),
        ForDevelopers(DungeonRoomEditor_MoveLeft),
        ForDevelopers(DungeonRoomEditor_MoveRight),
        ForDevelopers(DungeonRoomEditor_ZoomIn),
        ForDevelopers(DugeoonRoomEditor_ZoomOut),
    ];

    private static InputAction Playing(InputActionID id, CategoryItemGroup group, bool keepsOn = false) => new()
    {
        id = id,
        categoryItemGroup = group,
        scope = InputActionScope.Playing,
        prohibitedCreatureStates = whileChoosingWeapon,
        persistBoolsThroughGameStateChange = keepsOn,
        touchscreen_requiresIsDownAfterBeingProhibited = keepsOn,
    };

    /// <summary>Profiles know them, but nothing in the game asks for them: no page offers their keys.</summary>
    private static InputAction Unused(InputActionID id, CategoryItemGroup group) =>
        new() { id = id, categoryItemGroup = group, scope = InputActionScope.Playing, keyCodeCanBeRemapped = false, controllerButtonCanBeRemapped = false };

    private static InputAction InMenus(InputActionID id) => new() { id = id, categoryItemGroup = Menu, scope = Menus };

    /// <summary>The arrow keys always do it anyway; a key of the player's choice comes on top.</summary>
    private static InputAction Pointing(InputActionID id, CategoryItemGroup group, InputActionScope scope = Anywhere) => new()
    {
        id = id,
        categoryItemGroup = group,
        scope = scope,
        preventArrowKeysFromBeingAssigned = true,
    };

    private static InputAction ForDevelopers(InputActionID id, bool keyCodeCanBeRemapped = false) => new()
    {
        id = id,
        categoryItemGroup = Other,
        hasDescription = false,
        requiredPlayerType = PlayerType.SystemPlayer,
        keyCodeCanBeRemapped = keyCodeCanBeRemapped,
        controllerButtonCanBeRemapped = false,
    };

    /// <summary>Every player is a copy of it.</summary>
    public Player playerTemplate = null!;

    private void Rebuild_PlayerTemplate()
    {
        playerTemplate?.Object.Destroy();
        playerTemplate = new SceneObject("Player", parent: null, active: false).Add<Player>();
        playerTemplate.inputActionContainer = new SceneObject("InputActions", playerTemplate.Object);
        foreach (var action in MakeInputActions())
        {
            action.player = playerTemplate;
            new SceneObject(action.id.ToString(), playerTemplate.inputActionContainer).Add(action);
        }
        playerTemplate.RebuildInputActionListAndDictionary();
    }
}
