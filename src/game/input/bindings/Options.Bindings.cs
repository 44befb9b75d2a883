/*
 * Hands out the profiles of keys and buttons and finishes their resets. A profile is made when it
 * is first asked for and kept, so later callers get the same object with its changes. On a reset
 * the profile first puts its own bindings back and then calls in here, so that the files are
 * written with the defaults in place.
 */
namespace Cindervale;

// The profiles of keys and buttons. Which of them are kept in which file is the business of the option files.
public sealed partial class Options
{
    private readonly OrderedMap<KeyboardProfileID, KeyboardProfile> keyboardProfiles = new();
    private readonly OrderedMap<ControllerProfileID, ControllerProfile> controllerProfiles = new();

    public KeyboardProfile GetKeyboardProfile(KeyboardProfileID id)
    {
        if (!keyboardProfiles.TryGetValue(id, out var profile))
            keyboardProfiles.Add(id, profile = new KeyboardProfile(id));
        return profile;
    }

    public ControllerProfile GetControllerProfile(ControllerProfileID id)
    {
        // The constructor reads db.playerTemplate, so the database must be there before the first
        // request.
        if (!controllerProfiles.TryGetValue(id, out var profile))
            controllerProfiles.Add(id, profile = new ControllerProfile(id));
        return profile;
    }

    internal void OnKeyboardBindingsReset(Player? player)
    {
        keyboard_numbersNavigateTabs.ResetToDefault(saveToDisk: true); // the only setting among the keys themselves; writes all files
        TellThatBindingsAreReset("Option_KeyboardBindingsReset_Description", player);
    }

    internal void OnControllerBindingsReset(Player? player)
    {
        GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
        TellThatBindingsAreReset("Option_ControllerBindingsReset_Description", player);
    }

    /// <summary>
    /// The player is named only if one is given and more than one human plays; the string ID then
    /// ends in "PlayerX", as in "Option_KeyboardBindingsReset_DescriptionPlayerX".
    /// </summary>
    private static void TellThatBindingsAreReset(string stringID_description, Player? player) => alertBox.ShowAlert(new Alert
    {
        title = GetString("Option_BindingsReset"),
        description = player != null && game.TotalHumanPlayers > 1
            ? GetString(stringID_description + "PlayerX").Replace("[player_name]", player.LocalisedPlayerX)
            : GetString(stringID_description),
        actionA = Alert.GetAction_DismissAlert(),
        checkmarkPosition = CheckmarkPosition.Visible_Default,
    });
}
