namespace Cindervale;

/// <summary>A tab above the menu.</summary>
public sealed partial class Tab : CinderBehaviour
{
    public const float DefaultWidth = 80f;

    public TabProfile? profile;

    public TabID ID => profile?.tabID ?? TabID.Null;
    public bool IsBrightAndFocused => false;
    public bool ActiveContainerIsActive => false;

    public void UpdateTabText() { }
    public void SetColors(TabID litTab, bool animate, bool makeBrightAndFocusedIfNeeded) { }
    public void SetWidth(TabGroup tabGroup) { }
}
