namespace Cindervale;

// What the page on the right says about a row.
public partial class Action
{
    public virtual string RightPanelTitle => Title;
    public virtual string Description => "<Action.Description>";

    /// <summary>The value that a setting has by nature. Follows the description in grey.</summary>
    public virtual string? DefaultInfo => null;

    /// <summary>What the slider below the words offers, from the least on. Its values count from 0. Rows without one have none.</summary>
    public virtual UISliderNotchValue[] SliderNotches => [];
    public virtual int CurrentSliderNotch => 0;
    public virtual void ChooseSliderNotch(int notch) { }

    public virtual Picture? SpriteForLogoAfterRightDescription => null;

    /// <summary>What the hero below the words does again and again to show what is meant.</summary>
    public virtual StageAct ActOnStage => StageAct.Waiting;

    public virtual bool ShowPlatformIcon_RightPanelTitle => false;

    public virtual bool ShowScrollbarIfNeeded => false;

    /// <summary>A message over the buttons stays when the page turns to this row.</summary>
    public virtual bool KeepsButtonPopUpMessages => false;

    /// <summary>The menu leaves the scrollbar alone.</summary>
    public virtual bool ControlsScrollbarExclusively => false;

    /// <summary>Fills the page on the right. Rows whose page is no plain text call another <c>canvasMenu.PrepRightPanel_...</c> here.</summary>
    public virtual void PrepRightPanelForMode()
    {
        canvasMenu.PrepRightPanel_Generic(ShowPlatformIcon_RightPanelTitle);
        _PrepRightPanelForMode();
    }

    /// <summary>Adds to the plain page.</summary>
    protected virtual void _PrepRightPanelForMode() { }
}
