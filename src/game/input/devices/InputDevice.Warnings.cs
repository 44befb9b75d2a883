/*
 * Checks whether a player's button bindings name buttons that his device lacks, and appends a
 * coloured warning about it to a text. The check looks at one device and one player; the warning
 * asks the system player and the active human players for their own flag.
 */
namespace Cindervale;

// Players who gave an action to a button that their pad lacks are told so.
public partial class InputDevice
{
    public bool HasInvalidButtons(Player? player)
    {
        if (!usesGlyphs || IsTvRemote || player?.controllerProfile is not { } profile)
            return false;
        foreach (var binding in profile.buttonBindings)
        {
            // The warning sends the player to his bindings, so one that he cannot edit must not
            // raise it.
            if (binding.mainButtonID == InputDeviceButtonID.Null || !binding.CanBeEdited)
                continue;
            // A taught joystick has what was assigned to it, as button or as axis; otherwise the
            // pad itself is asked.
            if (binding.GetButtonForPlayer(player, ButtonIDType.MainButtonID) is { } button
                && (IsCustomGamepad ? !button.ExistsOnCustomGamepad : !button.ExistsOnGamepadKitDevice))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Adds nothing if all is well.</summary>
    public static void AddWarningIfActionsAreAssignedToInvalidButtons(StringBuilder text)
    {
        if (game.SystemPlayer is not { InputDeviceHasInvalidButtons: true }
            && !game.activeHumanPlayers.Exists(static player => player.InputDeviceHasInvalidButtons))
        {
            return;
        }

        // The outer colour stays open around two inner ones, hence two closing tags at the end.
        text.Append("<color=#ff6600>")
            .Append(StringConsts.DoubleNewLine).Append(GetString("Controller_ControllerWarning")).Append(Language.Current.colon).Append('\n')
            .Append(StringConsts.TinyNewLine)
            .Append("<color=#ff9a57>").Append(GetString("Controller_ActionsAreAssignedToButtonsNotDetected")).Append('\n')
            .Append(StringConsts.TinyNewLine).Append(GetString("Controller_PleaseCheckYourBindingsWithin")).Append(StringConsts.ClosingColorTag).Append('\n')
            .Append(StringConsts.TinyNewLine)
            .Append("<color=#ffcc5e>  ").Append(GetString("Menus_Options")).Append(" > ").Append(GetString("COMMON_Input")).Append(" > ")
            .Append(GetString("Controller_ButtonBindings")).Append(StringConsts.ClosingColorTag)
            .Append(StringConsts.ClosingColorTag);
    }
}
