/*
 * Builds the lookup that tells which keys need a name of their own from the language texts.
 * Rebuild_CustomKeyCodes fills the map from the fixed table, and GetCustomKeyCode reads it for
 * GetLocalisedName. Until the rebuild has run, the map is empty and Space, for one, is called by
 * its enum name.
 */
namespace Cindervale;

public partial class Database
{
    /// <summary>
    /// Each key code stands here once, as it becomes the map's key. Only text IDs are kept;
    /// LocalisedName looks the text up at each read.
    /// </summary>
    private static readonly CustomKeyCode[] customKeyCodes =
    [
        new(KeyCode.Space, "KeyName_Space"),
        new(KeyCode.Return, "KeyName_Return"),
        new(KeyCode.KeypadEnter, "KeyName_KeypadEnter"),
        new(KeyCode.Escape, "KeyName_Escape"),
        new(KeyCode.Backspace, "KeyName_Backspace"),
        new(KeyCode.Delete, "KeyName_Delete"),
        new(KeyCode.Insert, "KeyName_Insert"),
        new(KeyCode.Tab, "KeyName_Tab"),
        new(KeyCode.CapsLock, "KeyName_CapsLock"),
        new(KeyCode.LeftShift, "KeyName_LeftShift"),
        new(KeyCode.RightShift, "KeyName_RightShift"),
        new(KeyCode.LeftControl, "KeyName_LeftControl"),
        new(KeyCode.RightControl, "KeyName_RightControl"),
        new(KeyCode.LeftAlt, "KeyName_LeftAlt"),
        new(KeyCode.RightAlt, "KeyName_RightAlt"),
        new(KeyCode.LeftCommand, "KeyName_LeftCommand"),
        new(KeyCode.RightCommand, "KeyName_RightCommand"),
        new(KeyCode.Up, "KeyName_UpArrow"),
        new(KeyCode.Down, "KeyName_DownArrow"),
        new(KeyCode.Left, "KeyName_LeftArrow"),
        new(KeyCode.Right, "KeyName_RightArrow"),
        new(KeyCode.Home, "KeyName_Home"),
        new(KeyCode.End, "KeyName_End"),
        new(KeyCode.PageUp, "KeyName_PageUp"),
        new(KeyCode.PageDown, "KeyName_PageDown"),
        new(KeyCode.MouseLeft, "KeyName_Mouse0"),
        new(KeyCode.MouseRight, "KeyName_Mouse1"),
        new(KeyCode.MouseMiddle, "KeyName_Mouse2"),
    ];

    public readonly OrderedMap<KeyCode, CustomKeyCode> dict_keyCodes_customKeyCodes = new();

    private void Rebuild_CustomKeyCodes()
    {
        // Emptied first, so that a second rebuild does not add the same keys on top of the old
        // ones.
        dict_keyCodes_customKeyCodes.Clear();
        foreach (var key in customKeyCodes)
            dict_keyCodes_customKeyCodes.Add(key.keyCode, key);
    }

    /// <summary>Null for keys that are called what is printed on them.</summary>
    public CustomKeyCode? GetCustomKeyCode(KeyCode keyCode) => dict_keyCodes_customKeyCodes.TryGetValue(keyCode, out var key) ? key : null;
}
