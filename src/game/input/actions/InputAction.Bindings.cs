namespace Cindervale;

// Which keys and buttons the action listens to, by the profiles of its player.
public sealed partial class InputAction
{
    public KeyCodeCombo MainKeyCodeCombo => player?.keyboardProfile?.GetKeyCodeBinding(id)?.mainKeyCodeCombo ?? KeyCodeCombo.Empty;
    public KeyCodeCombo AltKeyCodeCombo => player?.keyboardProfile?.GetKeyCodeBinding(id)?.altKeyCodeCombo ?? KeyCodeCombo.Empty;

    public ControllerButtonBinding? ButtonBinding => player?.controllerProfile?.GetControllerButtonBinding(id);

    public InputDeviceButton MainControllerButton => ButtonOf(MainButtonID);
    public InputDeviceButton AltControllerButton => ButtonOf(AltButtonID);
    public InputDeviceButton AltAltControllerButton => ButtonOf(ButtonBinding?.altAltButtonID ?? default);
    public Picture? ControllerButtonGlyph => MainControllerButton.GlyphSprite;

    private InputDeviceButton ButtonOf(InputDeviceButtonID button) => player?.inputDevice?.GetButton(button) ?? InputDeviceButton.Null;

    private InputDeviceButtonID MainButtonID => player?.inputDevice switch
    {
        { IsTvRemote: true } when id == InputActionID.Menus_GoBack => InputDeviceButtonID.Select,
        var pad => ButtonBinding is { } binding ? binding.OnPad(pad, binding.mainButtonID) : default,
    };

    /// <summary>Menus hear only one of two actions that share a button: what the player confirms or goes back with is nobody's second one.</summary>
    private InputDeviceButtonID AltButtonID => ButtonBinding is { altButtonID: var button, controllerProfile: { } profile }
        && !(scope == InputActionScope.Menus && profile.ConfirmsOrGoesBackWith(button)) ? button : default;

    /// <summary>
    /// Only a few actions have a third button, and only now and then: the bumpers turn the weapon wheel unless one of them opens it, and on a
    /// TV remote the pad turns the pages while their row is marked.
    /// </summary>
    private bool OkayToDoThirdButtonBindingCheck => id switch
    {
        InputActionID.WeaponSelector_Left or InputActionID.WeaponSelector_Right => player is { showItemGrid.ButtonBinding: { } opening }
            && !opening.UsesButtonID(player.itemGridLeft.ButtonBinding?.altAltButtonID ?? default)
            && !opening.UsesButtonID(player.itemGridRight.ButtonBinding?.altAltButtonID ?? default),
        InputActionID.Menus_TabNext or InputActionID.Menus_TabPrevious =>
            player?.inputDevice is { IsTvRemote: true } && canvasMenu.IsShowingAndNotSliding && canvasMenu.CurrentTabIsBrightAndFocused,
        _ => false,
    };
}
