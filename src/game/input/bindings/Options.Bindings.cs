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
        if (!controllerProfiles.TryGetValue(id, out var profile))
            controllerProfiles.Add(id, profile = new ControllerProfile(id));
        return profile;
    }

    internal void OnKeyboardBindingsReset()
    {
        ResetOptionGroup(OptionGroup.Input_KeyboardBindings); // the number keys; writes all files
        TellThatBindingsAreReset("Option_KeyboardBindingsReset_Description");
    }

    internal void OnControllerBindingsReset()
    {
        GenerateIniFilesAndCommitToDisk(includeSyncedFile: true);
        TellThatBindingsAreReset("Option_ControllerBindingsReset_Description");
    }

    private static void TellThatBindingsAreReset(string stringID_description) => alertBox.ShowAlert(new Alert
    {
        title = GetString("Option_BindingsReset"),
        description = GetString(stringID_description),
    });
}
