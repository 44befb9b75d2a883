namespace Cindervale;

/// <summary>
/// Something that the game can be doing: showing the title, romping through the dungeon, viewing an alert. Each exists once, and the top of the
/// stack in <see cref="Game"/> is what the game is doing now. What a state allows are fields, given in the row that makes it.
/// </summary>
public class GameState : CinderBehaviour
{
    #region While it is on top

    /// <summary>A player's menu press may open the main menu.</summary>
    public bool letPlayerOpenMainMenu;

    public bool allowMenuNavigation;

    /// <summary>A player's input drives its creature.</summary>
    public bool allowPlayerCreatureInput;

    public bool playerCanOpenCreatureInventory;

    /// <summary>Only the player who uses the menu may press touch buttons.</summary>
    public bool onlyAllowInputFromCanvasMenuPlayer;

    /// <summary>A fresh press of one of these on a keyboard is dropped.</summary>
    public InputActionID[] prohibitedKeyboardInputActionIDs = [];

    #endregion

    #region When it becomes the top

    public bool closeCanvasMenu;

    #endregion

    #region While it is anywhere on the stack

    /// <summary>Read through <see cref="PauseGameIfPlayingOffline"/>.</summary>
    public bool pauseGameIfPlayingOffline;
    public bool playerIsInvulnerable;

    #endregion

    #region When nobody can wait for it

    /// <summary>The run, the way into it or the way out: whatever else is open lies on these.</summary>
    public bool outlastsWhatIsOpen;

    /// <summary>Puts its screen away. Not for pages of the main menu, nor where <see cref="OnRemovedFromStack"/> does it.</summary>
    public Callback? close;

    /// <summary>
    /// Ends at once, as if the players had skipped it or had said no: see <see cref="Game.EndWhateverIsOpen"/>. What else it would have brought must be there
    /// when this returns.
    /// </summary>
    public virtual void EndNow()
    {
        canvasMenu.SlideDownIfOpenFor(this);
        close?.Invoke();
        RemoveFromStack();
    }

    #endregion

    private static SceneObject? container;

    /// <summary>Puts a state into the scene, where it stays as long as the program runs. Plain states need a name.</summary>
    internal static T Make<T>(T state, string? name = null) where T : GameState
    {
        if (!container.Exists())
            container = new SceneObject("GameStates");
        return new SceneObject(name ?? typeof(T).Name, container).Add(state);
    }

    public string Name => Object.Name;

    public virtual bool InputIsAllowedFromPlayer(Player player) => true;
    public virtual bool OnlyAllowInputFromQuasiModalCanvas => false;

    /// <summary>The camera may move while time stands still.</summary>
    public virtual bool AllowCameraMovementDuringPause => false;
    public virtual bool PauseGameIfPlayingOffline => pauseGameIfPlayingOffline;
    public virtual bool BelongsOnBottomOfStack => false;
    public virtual bool ForcePlayerHudsDisabled => false;

    public virtual void OnAddedToStack() { }
    public virtual void OnStoppedBeingCurrentState() { }

    /// <summary>Also runs when a state below this one was removed, so it must bear being run again: no sound, no counter.</summary>
    protected virtual void _OnBecameCurrentState() { }
    public virtual void OnRemovedFromStack() { }

    public bool IsOnStack => game.GameStateStackContainsGameState(this);

    /// <summary>False when it was there already.</summary>
    public bool AddToStack()
    {
        if (IsOnStack)
            return false;
        game.AddGameStateToStack(this);
        return true;
    }

    public bool AddToStackIfNeeded() => AddToStack();

    public void RemoveFromStack() => game.RemoveGameStateFromStack(this);

    /// <summary>Only the stack calls this.</summary>
    internal void OnBecameCurrentState()
    {
        game.FollowPauseRule();
        if (closeCanvasMenu)
            canvasMenu?.SlideDownIfActive();
        platform?.OnGameStateChanged(this);
        _OnBecameCurrentState();
    }
}
