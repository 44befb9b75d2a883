namespace Cindervale;

/// <summary>A short pause during a run: go on, save, leave.</summary>
public sealed partial class MiniPauseMenu : CinderBehaviour
{
    /// <summary>Its buttons are built anew when it is next seen.</summary>
    public bool miniPauseMenuIsDirty = true;

    public void HardReset() => Object.Active = false;

    public void Show() => Unfinished.Note("the pause menu");
}
