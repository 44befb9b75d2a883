namespace Cindervale;

/// <summary>Keys by what may be done with them.</summary>
public static class KeyLists
{
    /// <summary>All of a keyboard, for "press any key".</summary>
    public static readonly KeyCode[] Keyboard =
        From([8, 127, 9, 12, 13, 19, 27, 32], (256, 296), (48, 57), (33, 47), (58, 64), (91, 126), (300, 313), (315, 319));

    public static readonly KeyCode[] MouseButtons = From([], (323, 329));
    public static readonly KeyCode[] JoystickButtons = From([], (330, 509));

    /// <summary>
    /// What players may give an action, in the order in which fresh presses are looked for. Return and Escape stay as they are, so that there is always a way
    /// to confirm and to leave.
    /// </summary>
    public static readonly KeyCode[] Bindable =
        From([8, 127, 9, 12, 19, 32], (256, 296), (48, 57), (33, 36), (38, 47), (58, 64), (91, 122), (300, 308), (313, 313), (315, 319), (323, 329));

    private static readonly HashSet<KeyCode> bindable = [.. Bindable];

    public static bool IsAllowedForBinding(this KeyCode key) => bindable.Contains(key);

    private static KeyCode[] From(int[] first, params (int First, int Last)[] ranges)
    {
        var keys = new List<KeyCode>();
        foreach (int key in first)
            keys.Add((KeyCode)key);
        foreach (var range in ranges)
        {
            for (int key = range.First; key <= range.Last; key++)
                keys.Add((KeyCode)key);
        }
        return [.. keys];
    }
}
