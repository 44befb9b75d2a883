namespace Cindervale;

/// <summary>The buttons of one action, by their places on a pad. Players choose the main one.</summary>
public sealed class ControllerButtonBinding(
    InputActionID inputActionID, InputDeviceButtonID main = default, InputDeviceButtonID alt = default, InputDeviceButtonID altAlt = default)
    : CinderClass
{
    public readonly InputActionID inputActionID = inputActionID;
    public readonly InputDeviceButtonID defaultMainButtonID = main;
    public readonly InputDeviceButtonID defaultAltButtonID = alt;
    public readonly InputDeviceButtonID defaultAltAltButtonID = altAlt;

    public InputDeviceButtonID mainButtonID = main;
    public InputDeviceButtonID altButtonID = alt;
    public InputDeviceButtonID altAltButtonID = altAlt;
    public ControllerProfile? controllerProfile;

    public bool UsesButtonID(InputDeviceButtonID button) => MainOrAltButtonUsesButtonID(button) || AltAltButtonUsesButtonID(button);
    public bool MainOrAltButtonUsesButtonID(InputDeviceButtonID button) =>
        button != InputDeviceButtonID.Null && (button == mainButtonID || button == altButtonID);
    public bool AltAltButtonUsesButtonID(InputDeviceButtonID button) => button != InputDeviceButtonID.Null && button == altAltButtonID;

    /// <summary>What else its button does at the same moment, because a player has given it away twice.</summary>
    public IEnumerable<ControllerButtonBinding> Rivals => controllerProfile?.buttonBindings.Where(IsRival) ?? [];

    private bool IsRival(ControllerButtonBinding other) => other != this && CanBeEdited && other.CanBeEdited && InputAction!.CountsBeside(other.InputAction!)
        && (other.MainOrAltButtonUsesButtonID(mainButtonID) || MainOrAltButtonUsesButtonID(other.mainButtonID))
        && !(other.DefaultsUse(defaultMainButtonID) || DefaultsUse(other.defaultMainButtonID));

    private bool DefaultsUse(InputDeviceButtonID button) => button == defaultMainButtonID || button == defaultAltButtonID;

    public InputAction? InputAction => db?.playerTemplate?.GetInputAction(inputActionID);
    public bool CanBeEdited => InputAction is { controllerButtonCanBeRemapped: true };
    public string ActionName => InputAction?.Name ?? "";
    public string ActionDescription => InputAction?.Description ?? "";

    public string IniKey => "Controller_" + inputActionID;
    public string ValueAsStringForIni => mainButtonID.ToString();

    /// <summary>The menu button cannot be given away: it is the one that always leads out.</summary>
    public void SetValuesFromIni(Ini ini)
    {
        if (CanBeEdited && (ini.GetString(IniKey)?.Trim() ?? "").ToButtonID() is var button
            && button is not (InputDeviceButtonID.Null or InputDeviceButtonID.Start))
        {
            mainButtonID = button;
        }
    }

    public void ResetToDefaults() => (mainButtonID, altButtonID, altAltButtonID) = (defaultMainButtonID, defaultAltButtonID, defaultAltAltButtonID);

    /// <summary>
    /// "A" confirms and "B" goes back, also on pads where the two letters have changed places; so these actions hold letters rather than places. Works in both
    /// directions.
    /// </summary>
    public InputDeviceButtonID OnPad(InputDevice? pad, InputDeviceButtonID button) =>
        !GoesByLetters || pad is not { HasLettersExchanged: true } ? button
        : button == InputDeviceButtonID.ABXY_South ? InputDeviceButtonID.ABXY_East
        : button == InputDeviceButtonID.ABXY_East ? InputDeviceButtonID.ABXY_South
        : button;

    private bool GoesByLetters => IsForOrAgainst || inputActionID is InputActionID.Menus_NPC_ConfirmMain or InputActionID.Menus_Inventory_ConfirmMain;
    private bool IsForOrAgainst => inputActionID is InputActionID.Menus_GoForward or InputActionID.Menus_GoBack;

    /// <summary>
    /// Whatever confirming or going back takes its button from gets the old one: a menu hears only one of two that share a button. Buying and equipping go
    /// along.
    /// </summary>
    public void Take(InputDeviceButtonID button)
    {
        var old = mainButtonID;
        mainButtonID = button;
        foreach (var other in IsForOrAgainst ? controllerProfile?.buttonBindings ?? [] : [])
        {
            if (other == this || other.InputAction is not { scope: InputActionScope.Menus })
                continue;
            if (other.mainButtonID == button)
                other.mainButtonID = old;
            else if (other.GoesByLetters && other.mainButtonID == old)
                other.mainButtonID = button;
        }
    }

    /// <summary>As it looks on the pad whose signs the player sees.</summary>
    public InputDeviceButton? GetButtonForPlayer(Player? player, ButtonIDType buttonIDType)
    {
        var button = buttonIDType switch
        {
            ButtonIDType.MainButtonID => mainButtonID,
            ButtonIDType.DefaultMainButtonID => defaultMainButtonID,
            ButtonIDType.DefaultAltButtonID => defaultAltButtonID,
            ButtonIDType.DefaultAltAltButtonID => defaultAltAltButtonID,
            _ => throw new ArgumentOutOfRangeException(nameof(buttonIDType), buttonIDType, "no such button of a binding"),
        };
        var pad = GamepadAPI.GetGamepadForDisplayPurposes(player);
        return pad?.GetButton(OnPad(pad, button));
    }

    public string? GetButtonNameForPlayer(Player? player, ButtonIDType buttonIDType) => GetButtonForPlayer(player, buttonIDType)?.GlyphProfile?.Name;
}
