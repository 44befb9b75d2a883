namespace Cindervale;

/// <summary>An action waits for its new key. Escape, a finger or any button of a pad leave it as it was; so the alert needs no button.</summary>
public sealed class GameState_ListeningForKeyCode() : GameState_Listening(AlertID.ListeningForKeyCode)
{
    /// <summary>To be set before the state is pushed.</summary>
    public KeyCodeBinding keyCodeBinding = null!;

    protected override string Title => GetString("Keyboard_AssignKey") + Language.Current.ColonAndSpace + keyCodeBinding.ActionName;

    protected override string Description =>
        GetString("Keyboard_PressAKeyPlease") + StringConsts.DoubleNewLine + GetString("Keyboard_OrLeaveItAsItWas").WrapAsGrey();

    private static bool AnyPadIsPressed =>
        game.inputDevices.Exists(static device => device.usesGlyphs && device.Object.ActiveInTree && device.AnyMainButtonIsDown);

    /// <summary>A key counts when it is let go, so that those held with it are known.</summary>
    public override void Frame()
    {
        if (!alertBox.IsShowingFully)
            return;
        if (KeyCode.Escape.IsDown() || game.SystemPlayer is { AnyTouchIsDown: true } || AnyPadIsPressed)
        {
            LeaveAsItWas();
            return;
        }

        var action = keyCodeBinding.InputAction;
        foreach (var key in KeyLists.Bindable)
        {
            if (!key.IsUp() || action is { } asked && !asked.AllowsKeyCodeForBinding(key))
                continue;
            Take(key);
            return;
        }
    }

    private void Take(KeyCode key)
    {
        bool isModifier = key.IsModifierKey();
        var taken = new KeyCodeCombo(key,
            usesAltModifier: !isModifier && (KeyCode.LeftAlt.IsHeld() || KeyCode.RightAlt.IsHeld()),
            usesCtrlModifier: !isModifier && (KeyCode.LeftControl.IsHeld() || KeyCode.RightControl.IsHeld()),
            usesShiftModifier: !isModifier && (KeyCode.LeftShift.IsHeld() || KeyCode.RightShift.IsHeld()));
        bool isNew = taken.ValueAsStringForIni != keyCodeBinding.ValueAsStringForIni;
        if (isNew)
            keyCodeBinding.mainKeyCodeCombo = taken;
        Confirm(isNew);
    }
}
