namespace Cindervale;

/// <summary>
/// A part of the screen that acts as a button for fingers and for the mouse. It follows one finger, which must have begun on it, until that is lifted or leaves.
/// </summary>
public partial class TouchArea : CinderBehaviour
{
    private const int NoFinger = -1;

    /// <summary>It works only in this state of the game; in all if there is none.</summary>
    public GameState? requiredGameState;
    public List<GameState> allowedGameStates = [];

    /// <summary>The button that it lies on.</summary>
    public Button? canvasButton;

    /// <summary>Null if it acts at once.</summary>
    public HoldToActivate? holdToActivate;

    [Own] private int fingerID = NoFinger;

    /// <summary>The finger came down in this frame.</summary>
    public bool IsDown { get; private set; }
    public bool IsHeld { get; private set; }

    /// <summary>The finger was lifted in this frame, still on the area: a click.</summary>
    public bool IsUp { get; private set; }

    public virtual bool IsDraggingWest => false;
    public virtual bool IsDraggingEast => false;

    /// <summary>Forgets the finger.</summary>
    public virtual void SetGlowsFalse() => fingerID = NoFinger;

    /// <summary>Edges included.</summary>
    public bool PositionIsInside(Vector2 pixel) => Object.Get<UIRect>() is { } rect && rect.PixelBox.Contains(pixel);

    public void Reset()
    {
        fingerID = NoFinger;
        if (IsHeld)
            canvasButton?.SetCursorIsOverButton(false);
        IsDown = IsHeld = IsUp = false;
    }

    public override void OnDisabled() => Reset();

    public override void Frame()
    {
        IsDown = IsUp = false;
        if (Touches.Count == 0 || InputPreventer.IsOn || allowedGameStates.Count > 0 && !allowedGameStates.Contains(game.GameState!))
        {
            if (IsHeld)
                Reset();
            return;
        }

        foreach (var touch in Touches.All)
        {
            if (fingerID == NoFinger)
                Begin(touch);
            else if (touch.Finger == fingerID)
                Follow(touch);
        }
    }

    private void Begin(in Touch touch)
    {
        if (touch.Phase != TouchPhase.Began || !PositionIsInside(touch.Position) || canvasButton is { GameStateCurrentlyProhibitsPressing: true })
            return;
        fingerID = touch.Finger;
        IsDown = IsHeld = true;
        canvasButton?.SetCursorIsOverButton(true);
    }

    private void Follow(in Touch touch)
    {
        bool isInside = PositionIsInside(touch.Position);
        if (isInside && touch.Phase != TouchPhase.Ended)
            return;
        Reset();
        IsUp = isInside;
    }
}
