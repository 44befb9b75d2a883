namespace Cindervale;

// What buttons ask their actions.
public abstract partial class Action
{
    /// <summary>It cannot be done now; the button stays to be seen.</summary>
    public virtual bool DimConfirmButton => false;
    public virtual bool DimConfirmButton_Secondary => false;
    public virtual bool DimRefreshButton => false;

    // Signs for fingers; nothing for the usual one.
    public virtual InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_Confirm);
    public virtual InputDeviceGlyphProfile? ConfirmButtonTouchscreenGlyphProfile_Secondary => null;

    /// <summary>Heard in place of the usual sound.</summary>
    public virtual SoundEffectProfile? CustomConfirmSoundProfile => null;
}
