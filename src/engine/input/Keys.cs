using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>Keys, mouse buttons and joystick buttons, and the text that was typed.</summary>
public static class Keys
{
    private const int Count = (int)KeyCode.Last + 1;

    private static readonly bool[] down = new bool[Count];
    private static readonly bool[] held = new bool[Count];
    private static readonly bool[] up = new bool[Count];
    private static readonly List<KeyCode> pressed = []; // in this frame
    private static readonly List<KeyCode> released = [];
    private static List<(KeyCode Key, bool IsDown)> later = [], fromBefore = []; // what a key did after it had gone down in that frame

    /// <summary>
    /// The characters of this frame, repeats included. A slow frame holds many, so \b and \r stand among them where Backspace and Return went down.
    /// </summary>
    public static string Typed { get; private set; } = "";

    public static bool WentDown(KeyCode key) => IsKnown(key) && down[(int)key];
    public static bool IsHeld(KeyCode key) => IsKnown(key) && held[(int)key];
    public static bool WentUp(KeyCode key) => IsKnown(key) && up[(int)key];

    public static bool AnyWentDown(IReadOnlyList<KeyCode> keys)
    {
        if (pressed.Count == 0)
            return false;
        for (int i = 0; i < keys.Count; i++)
        {
            if (WentDown(keys[i]))
                return true;
        }

        return false;
    }

    /// <summary>In the order in which they went down.</summary>
    public static ReadOnlySpan<KeyCode> AllWentDown => CollectionsMarshal.AsSpan(pressed);

    private static bool IsKnown(KeyCode key) => key is > KeyCode.None and <= KeyCode.Last;

    internal static void Update(InputReport report)
    {
        foreach (var key in pressed)
            down[(int)key] = false;
        foreach (var key in released)
            up[(int)key] = false;
        pressed.Clear();
        released.Clear();

        (later, fromBefore) = (fromBefore, later);
        foreach (var (key, isDown) in fromBefore)
            Hear(key, isDown);
        fromBefore.Clear();
        foreach (var (key, isDown) in report.Keys)
        {
            if (IsKnown(key))
                Hear(key, isDown);
        }

        Typed = report.Text.Count == 0 ? "" : string.Concat(report.Text);
    }

    /// <summary>
    /// A tap shorter than a frame still counts as one frame held, and a second one in the same frame as one in the next. Further ones don't count: whoever
    /// hammers on a key while the game stands still wants one thing.
    /// </summary>
    private static void Hear(KeyCode key, bool isDown)
    {
        if (down[(int)key] || up[(int)key] && key is >= KeyCode.MouseLeft and <= KeyCode.Mouse6) // a finger is lifted before it comes again
        {
            if (!isDown || !later.Contains((key, true)))
                later.Add((key, isDown));
        }
        else if (isDown)
        {
            Press(key);
        }
        else
        {
            Release(key);
        }
    }

    private static void Press(KeyCode key)
    {
        if (held[(int)key])
            return;
        held[(int)key] = down[(int)key] = true;
        pressed.Add(key);
    }

    private static void Release(KeyCode key)
    {
        if (!held[(int)key])
            return;
        held[(int)key] = false;
        up[(int)key] = true;
        released.Add(key);
    }

    internal static void Reset()
    {
        Array.Clear(down);
        Array.Clear(held);
        Array.Clear(up);
        pressed.Clear();
        released.Clear();
        later.Clear();
        Typed = "";
    }
}

/// <summary>The text that other programs copied, and that they can paste.</summary>
public static class Clipboard
{
    public static string Text
    {
        get => Host.Devices.Clipboard;
        set => Host.Devices.Clipboard = value;
    }
}
