namespace Cindervale;

/// <summary>A short pause during a run: go on, save, leave.</summary>
public sealed partial class MiniPauseMenu : CinderBehaviour
{
    public void Show() => Unfinished.Note("the pause menu");
}
