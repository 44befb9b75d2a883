namespace Cindervale;

/// <summary>
/// A part of the screen that acts as a button for fingers and for the mouse. It follows one finger, which must have begun on it, until that is lifted or
/// leaves.
/// </summary>
public partial class TouchArea : CinderBehaviour
{
    private const int NoFinger = -1;

    #region What sets it apart

    /// <summary>It works only in this state of the game; in all if there is none.</summary>
    public GameState? requiredGameState;
    public List<GameState> allowedGameStates = [];

    /// <summary>The button that it lies on.</summary>
    public Button? canvasButton;

    /// <summary>Null if it acts at once.</summary>
    public HoldToActivate? holdToActivate;

    /// <summary>One tap holds it, the next one lets it go.</summary>
    public bool tapToToggle;

    /// <summary>What it holds outlasts doors and pauses.</summary>
    public bool isForShield;

    /// <summary>Let go as soon as this one is touched.</summary>
    public TouchArea[] touchAreasToResetUponOnDown = [];

    /// <summary>Smaller ones that lie over this one: a finger that comes down on them is not meant for it.</summary>
    public TouchArea[] touchAreasInFront = [];

    /// <summary>While the hero is in one of these it lets go, and does not react.</summary>
    public CreatureStateID[] creatureStateIDsProhibitingTouching = [];

    #endregion

    [Own] private bool isDown, isHeld;

    /// <summary>Not null while the player wants it to be held for a moment.</summary>
    private HoldToActivate? Hold => holdToActivate is { option.IsEnabled: true } hold ? hold : null;

    /// <summary>It was pressed in this frame.</summary>
    public bool IsDown => Hold?.IsDownAndTimerIsDone ?? isDown;
    public bool IsHeld => Hold?.IsHeldAndTimerIsDone ?? isHeld;

    /// <summary>The finger was lifted in this frame, still on the area: a click.</summary>
    public bool IsUp { get; private set; }

    /// <summary>Where its finger is, or was last, in pixels.</summary>
    public Vector2 TouchPosition { get; private set; }

    /// <summary>The one that it follows; below 0 while there is none.</summary>
    public int FingerID { get; private set; } = NoFinger;

    public bool IsFollowingFinger => FingerID != NoFinger;

    public virtual bool IsDraggingWest => false;
    public virtual bool IsDraggingEast => false;

    /// <summary>Else the finger may leave it once it has come down there.</summary>
    protected virtual bool TouchNeedsToBeInsideArea => true;

    protected virtual void _OnTouchPhaseBegan(Vector2 position) { }
    protected virtual void _OnTouchPhaseMoved(Vector2 position) { }
    protected virtual void _Reset() { }

    /// <summary>Forgets the finger.</summary>
    public virtual void SetGlowsFalse() => FingerID = NoFinger;

    /// <summary>Edges included.</summary>
    public virtual bool PositionIsInside(Vector2 pixel) => Object.Get<UIRect>() is { } rect && rect.PixelBox.Contains(pixel);

    public void Reset()
    {
        FingerID = NoFinger;
        isDown = IsUp = false;
        if (KeepsShield)
            return;
        if (isHeld)
            canvasButton?.SetCursorIsOverButton(false);
        isHeld = false;
        holdToActivate?.StopHolding();
        _Reset();
    }

    /// <summary>Whoever walks through a door behind his shield comes out behind it, and a pause takes it from nobody.</summary>
    private bool KeepsShield =>
        isForShield && isHeld && game.GameState is { } state && (state == db.gameState_transitioningToDungeonRoom || state == db.gameState_usingMiniPauseMenu);

    public override void OnDisabled() => Reset();

    public override void Frame()
    {
        isDown = IsUp = false;
        if (InputPreventer.IsOn || allowedGameStates.Count > 0 && !allowedGameStates.Contains(game.GameState!) || HeroIsInProhibitingState)
        {
            if (isHeld || IsFollowingFinger)
                Reset();
        }
        else if (IsFollowingFinger)
        {
            Follow();
        }
        else if (Touches.Count > 0)
        {
            foreach (var touch in Touches.All)
            {
                if (touch.Phase == TouchPhase.Began && !IsFollowingFinger && PositionIsInside(touch.Position))
                    Begin(touch);
            }
        }
    }

    private bool HeroIsInProhibitingState
    {
        get
        {
            if (creatureStateIDsProhibitingTouching.Length == 0 || game.TotalHumanPlayers == 0 || game.activeHumanPlayers[0].creature is not { } hero)
                return false;
            foreach (var state in creatureStateIDsProhibitingTouching)
            {
                if (hero.StateStackContains(state))
                    return true;
            }

            return false;
        }
    }

    private void Begin(in Touch touch)
    {
        if (canvasButton is { GameStateCurrentlyProhibitsPressing: true })
            return;
        foreach (var area in touchAreasInFront)
        {
            if (area.Object.ActiveInTree && area.PositionIsInside(touch.Position))
                return;
        }

        (FingerID, TouchPosition) = (touch.Finger, touch.Position);
        bool wasHeld = IsHeld;
        isDown = true;
        isHeld = !(tapToToggle && wasHeld);
        if (isHeld)
            Hold?.BeginHolding();
        else
            holdToActivate?.StopHolding();
        canvasButton?.SetCursorIsOverButton(true);
        foreach (var area in touchAreasToResetUponOnDown)
            area.Reset();
        _OnTouchPhaseBegan(touch.Position);
    }

    private void Follow()
    {
        bool isThere = Touches.TryGet(FingerID, out var touch); // it may have left while nobody looked
        bool isInside = isThere && PositionIsInside(touch.Position);
        if (isThere && touch.Phase != TouchPhase.Ended && (isInside || !TouchNeedsToBeInsideArea))
        {
            TouchPosition = touch.Position;
            Hold?.UpdateCircle();
            _OnTouchPhaseMoved(touch.Position);
            return;
        }

        if (tapToToggle && (Hold == null || IsHeld))
            FingerID = NoFinger;
        else
            Reset();
        IsUp = isInside;
    }
}
