namespace Cindervale;

/// <summary>A button on a screen: the sign of the key that presses it, and what it does.</summary>
public partial class Button : CinderBehaviour
{
    public bool isOnlyForHumanPlayers;

    public void SetCursorIsOverButton(bool isOver) => Unfinished.Note($"buttons that light up ({isOver})");
}
