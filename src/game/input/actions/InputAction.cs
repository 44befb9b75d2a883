namespace Cindervale;

/// <summary>
/// One thing that a player can ask for, whatever device asks for it: jump, attack, go back. Screens and creatures read its flags and never a
/// device. Its rows stand in <c>Database.InputActions.cs</c>; how the flags change in <c>InputAction.Frame.cs</c>.
/// </summary>
public sealed partial class InputAction : CinderBehaviour
{
    public InputActionID id;
    public Player? player;

    #region As its row gives it

    /// <summary>Its heading in the lists of keys and buttons.</summary>
    public CategoryItemGroup? categoryItemGroup;

    /// <summary>The action exists only for players of that type.</summary>
    public PlayerType requiredPlayerType;

    public InputActionScope scope;

    /// <summary>While the player's creature is in one of these, the action is off.</summary>
    public CreatureStateID[] prohibitedCreatureStates = [];

    /// <summary>These prohibit nothing while several people play on this machine.</summary>
    public CreatureStateID[] creatureStatesAllowedInCouchCoop = [];

    /// <summary>Whoever still holds it when a screen closes need not press it anew: walking goes on, an attack does not.</summary>
    public bool persistBoolsThroughGameStateChange;

    /// <summary>A finger that lay on it while it was prohibited must be lifted first.</summary>
    public bool touchscreen_requiresIsDownAfterBeingProhibited;

    public bool keyCodeCanBeRemapped = true;
    public bool controllerButtonCanBeRemapped = true;
    public bool preventArrowKeysFromBeingAssigned;
    public bool hasDescription = true;

    /// <summary>The control on the screen that belongs to it.</summary>
    public TouchArea? touchArea;

    /// <summary>All that can fire it.</summary>
    public TouchArea[] touchAreas = [];

    /// <summary>Only a drag to that side counts.</summary>
    public bool needsWestDraggingFromTouchArea, needsEastDraggingFromTouchArea;

    #endregion

    #region In this frame

    /// <summary>It went down.</summary>
    [Own] public bool isDown;

    /// <summary>From the frame in which it went down to the one before it is let go.</summary>
    [Own] public bool isHeld;

    /// <summary>It was let go. Never told when something took the action away from the player.</summary>
    [Own] public bool isUp;

    /// <summary>It went down, or is held and repeats now.</summary>
    [Own] public bool isHeld_repeatTickThisFrame;

    /// <summary>What moves a mark through a menu.</summary>
    public bool IsDownOrHeldRepeatThisFrame => isDown || isHeld_repeatTickThisFrame;

    #endregion

    /// <summary>For states of the game in which a text is typed: letters press nothing there, only Escape still leads out.</summary>
    public static readonly InputActionID[] AllExceptGoingBack = [.. Enum.GetValues<InputActionID>().Where(static id => id != InputActionID.Menus_GoBack)];

    public string Name => GetString("InputAction_" + id);
    public string Description => hasDescription ? GetString($"InputAction_{id}_Description") : "";

    public bool AllowsKeyCodeForBinding(KeyCode key) => !preventArrowKeysFromBeingAssigned || !key.IsArrowKey();

    /// <summary>Both may fire at the same moment, so a key that they share would do two things. With the weapon wheel open, its keys do nothing else.</summary>
    public bool CountsBeside(InputAction other) => IsForWheel == other.IsForWheel
        && (scope == other.scope || scope == InputActionScope.Anywhere || other.scope == InputActionScope.Anywhere);

    private bool IsForWheel =>
        id is InputActionID.WeaponSelector_Up or InputActionID.WeaponSelector_Down or InputActionID.WeaponSelector_Left or InputActionID.WeaponSelector_Right;

    public bool IsAllowedIn(GameState? state) => scope switch
    {
        InputActionScope.Anywhere => true,
        InputActionScope.Playing => state is { allowPlayerCreatureInput: true },
        _ => state is { allowPlayerCreatureInput: false },
    };

    /// <summary>Forgets a press at once; nobody is told that it was let go.</summary>
    public void ResetStates() => isDown = isHeld = isHeld_repeatTickThisFrame = isUp = false;
}

/// <summary>In which states of the game an action may fire. The same key may so walk in the dungeon and turn pages in a menu.</summary>
public enum InputActionScope : byte
{
    Anywhere,
    /// <summary>While players steer their creatures.</summary>
    Playing,
    /// <summary>While something else than the creatures gets the input.</summary>
    Menus,
}
