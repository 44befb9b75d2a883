/*
 * Holds two controller rows: one switches the vibration of a controller profile, the other opens
 * the controller debugger. The vibration is a plain field of the profile, so its row flips the
 * field itself and then has the options write their files.
 */
namespace Cindervale;

/// <summary>Whether one player's pad may rumble. Who turns it on feels it.</summary>
public sealed class Action_ToggleControllerProfileVibration(ControllerProfile controllerProfile) : Action
{
    public override bool ShowCheckbox => true;
    public override bool IsChecked => controllerProfile.vibrate;
    public override string Title => GetString("Controller_Rumble");
    public override string RightPanelTitle => Option.GetRightPanelTitleWithEnabledOrDisabled(Title, IsChecked);
    public override string Description => GetString("Option_Vibration_Description");
    public override string ConfirmText => GetString(IsChecked ? "COMMON_Disable" : "COMMON_Enable");
    public override SoundEffectProfile? CustomConfirmSoundProfile => IsChecked ? canvasMenu.decreaseSoundProfile : canvasMenu.increaseSoundProfile;

    public override void ExecuteAction()
    {
        // The flip comes before the commit so that the new value is what gets written. The test
        // below also sees the new value, so only turning it on gives a rumble, and a profile
        // without a player gives none.
        controllerProfile.vibrate = !controllerProfile.vibrate;
        app.options.GenerateIniFilesAndCommitToDisk(includeSyncedFile: false);
        if (controllerProfile.vibrate)
            controllerProfile.Player?.AddVibration_LevelUp();
    }
}

public sealed class Action_ControllerDebugger_Open : Action
{
    public override string Title => GetString("Controller_ControllerDebugger");
    public override string Description => GetString("Controller_ControllerDebugger_Description");
    public override string ConfirmText => GetString("COMMON_Debug").AddThreeDots();
    public override InputDeviceGlyphProfile ConfirmButtonTouchscreenGlyphProfile => Database.GlyphOf(InputDeviceGlyphID.Touchscreen_DPad);
    public override void ExecuteAction() => game.controllerDebugger.OpenDebugger();
}
