namespace Cindervale;

/// <summary>Embers, the burning vale, the logo, and the way into a run.</summary>
public sealed partial class TitleScreen : CinderBehaviour
{
    public bool IsVisible => Object.Active;

    /// <summary>The intro is over.</summary>
    public bool IsShowingButtons => false;

    public void HideTitleScreen() => Object.Active = false;

    public void RestartIntro()
    {
        Object.Active = true;
        Unfinished.Note("the title screen");
    }
}
