namespace Cindervale;

/// <summary>A part of the screen that acts as a button, a slider or a scroller for fingers.</summary>
public partial class TouchArea : CinderBehaviour
{
    /// <summary>It works only in this state of the game; in all if there is none.</summary>
    public GameState? requiredGameState;
    public List<GameState> allowedGameStates = [];

    /// <summary>The button that it lies on.</summary>
    public Button? canvasButton;

    /// <summary>Null if it acts at once.</summary>
    public HoldToActivate? holdToActivate;

    public bool IsDown => false;
    public bool IsHeld => false;
    public virtual bool IsDraggingWest => false;
    public virtual bool IsDraggingEast => false;
    public virtual void SetGlowsFalse() => Unfinished.Note("touch areas");
}
